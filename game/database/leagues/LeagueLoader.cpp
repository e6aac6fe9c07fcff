#include "game/database/leagues/LeagueLoader.h"

#include "engine/base/Log.h"
#include "engine/time/Time.h"
#include "framework/core/BusyFlag.h"
#include "game/net/Relay.h"
#include "game/net/ServiceCall.h"
#include "game/state/player/UserData.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/SquadRecords.h"

namespace Olvex::Game {

using Engine::Routine;

// ---- Loading ----

void LeagueLoaderBase::Reload() {
    if (isBusy_) return;
    isLoaded_ = false;
    loadSuccess_ = false;
    Start(Load());
}

Routine LeagueLoaderBase::Load() {
    const Framework::BusyFlag busy(isBusy_);
    co_await Fetch();
    if (isLoaded_) {
        Process();
        OnLeagueLoaded();
    } else {
        OnLeagueLoadFailed();
    }
}

template <class T>
Routine LeagueLoader<T>::Fetch() {
    const Call call = GetLoader();
    if (!call) co_return;
    co_await Answered(*call);
    if (!call->success()) co_return;
    loadSuccess_ = true;
    if (!Engine::Log::Contain("reading standings", this, [&] { isLoaded_ = LoadData(call->result()); })) {
        Engine::Log::Warning("invalid server data", this);
    }
}

template class LeagueLoader<Zub::Service::LeagueData>;
template class LeagueLoader<Zub::Service::DivisionData>;

void LeagueLoaderBase::Process() {
    lastLoadTime_ = Engine::Time::exactNow();
    ++version_;
    const std::vector<std::string> online = GetOnlineUsers();
    const Engine::Ref<Relay>& relay = Relay::current;
    if (relay && relay->isConnected() && !online.empty()) relay->GetPlayerState(online);
}

void LeagueLoaderBase::Unload() {
    if (std::exchange(isLoaded_, false)) ++version_;
}

bool LeagueLoaderBase::isExpired() const { return Engine::Time::exactNow() - lastLoadTime_ > expireDuration(); }

void LeagueLoaderBase::UpdateOnlineState(const std::vector<std::string>&, const std::vector<bool>&) {
    onlineStateUpdated();
}

// ---- Orders ----

bool LeagueLoaderBase::UDMedalComparer::operator()(const std::shared_ptr<UserData>& left,
                                                   const std::shared_ptr<UserData>& right) const {
    const auto keys = [this](const UserData& user) {
        return std::tuple(allTime ? user.allTimeMedals() : user.medals(), user.xp(), user.allPower(),
                          user.allTimeMedals());
    };
    return keys(*left) > keys(*right);
}

bool LeagueLoaderBase::UDSquadPointComparer::operator()(const std::shared_ptr<UserData>& left,
                                                        const std::shared_ptr<UserData>& right) const {
    const auto keys = [](const UserData& user) { return std::tuple(user.squadPoints(), user.xp(), user.allPower()); };
    return keys(*left) > keys(*right);
}

} // namespace Olvex::Game
