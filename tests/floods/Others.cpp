#include "tests/floods/Others.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <csignal>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "framework/core/plugins/SettingsManager.h"
#include "game/net/AccountCalls.h"
#include "game/net/GameSettings.h"
#include "game/wire/relay/BattleMessages.h"
#include "game/wire/relay/LobbyMessages.h"
#include "tests/SharedValues.h"

namespace Olvex::Floods {

using namespace Zub::MPServer;

double Now() {
    using namespace std::chrono;
    return duration<double>(steady_clock::now().time_since_epoch()).count();
}

void ServerAddresses::Use() const {
    Engine::Log::setEcho(false);
    Plugins::SettingsManager::instance().Read(Engine::Files::ReadBytes(settingsFile));
    Game::GameSettings::instance().serverAddress = "http://127.0.0.1:" + std::to_string(webPort) + "/";
}

double Delays::Quantile(double share) const {
    if (all_.empty()) return 0;
    std::vector<double> sorted = all_;
    std::ranges::sort(sorted);
    return sorted[std::min(static_cast<size_t>(share * static_cast<double>(sorted.size())), sorted.size() - 1)];
}

// ---- Two who fight ----

Fighters::Fighters(uint16_t relayPort) : lines_(relayPort, 2) {
    lines_.heard = [this](size_t line, MessageType type, RelayLines::Bytes body) { Hear(line, type, body); };
    const double end = Now() + 10;
    for (double next = 0; !isPrepared_[0] || !isPrepared_[1]; lines_.Serve(1)) {
        if (Now() > end) throw std::runtime_error("the two don't get into a battle");
        if (Now() < next) continue;
        InviteToBattleMSG invitation;
        invitation.invitedId = "2";
        lines_.Say(0, invitation);
        next = Now() + 0.2;
    }
}

void Fighters::Hear(size_t line, MessageType type, RelayLines::Bytes body) {
    if (type == MessageType::PlayerInfo) {
        lines_.Say(line, PlayerInfoMSG{std::to_string(line + 1), "Fighter"});
    } else if (type == MessageType::InviteToBattle) {
        lines_.Say(line, InviteBattleAnswerMSG{MessageEncoder::Read<InviteToBattleMSG>(body),
                                               InviteBattleAnswerMSG::InvittationResult::Accepted});
    } else if (type == MessageType::PrepareForBattle) {
        isPrepared_[line] = true;
    } else if (type == MessageType::BulletDead) {
        double sent = 0;
        std::ranges::copy(body.first(sizeof sent), reinterpret_cast<uint8_t*>(&sent));
        delays_.Add((Now() - sent) * 1'000);
        lastHeard_[line] = sent;
    }
}

Delays Fighters::delays() const {
    Delays delays = delays_;
    for (const double last : lastHeard_) delays.Add((Now() - last) * 1'000); // messages that are still on their way
    return delays;
}

void Fighters::Forget() { delays_ = {}; }

void Fighters::Step() {
    lines_.Serve();
    if (Now() < next_) return;
    next_ = Now() + Pause;
    const double sent = Now(); // the relay passes on any content
    const RelayLines::Bytes body(reinterpret_cast<const uint8_t*>(&sent), sizeof sent);
    for (const size_t line : {0, 1}) lines_.Say(line, MessageType::BulletDead, body);
    lines_.Flush();
}

// ---- One who comes and goes ----

void Newcomer::Step() {
    if (!line_) {
        // A new id each time, as the relay may not have noticed yet that the last one has left.
        id_ = "newcomer " + std::to_string(++visits_);
        start_ = Now();
        isSeen_ = false;
        line_.emplace(relayPort_, 1);
        line_->heard = [this](size_t, MessageType type, RelayLines::Bytes body) { Hear(type, body); };
    }
    line_->Serve();
    if (!isSeen_) return;
    delays_.Add((Now() - start_) * 1'000);
    line_.reset();
}

Delays Newcomer::delays() const {
    Delays delays = delays_;
    if (line_) delays.Add((Now() - start_) * 1'000); // he still isn't visible
    return delays;
}

void Newcomer::Forget() {
    delays_ = {};
    line_.reset();
}

void Newcomer::Hear(MessageType type, RelayLines::Bytes body) {
    if (type == MessageType::PlayerInfo) {
        line_->Say(0, PlayerInfoMSG{id_, "Newcomer"});
    } else if (type == MessageType::PlayersState) {
        isSeen_ = MessageEncoder::Read<PlayersStateMSG>(body).states == std::vector{true};
    }
    if (!isSeen_) line_->Say(0, PlayersStateMSG{{id_}, {}});
}

// ---- One who calls the web service ----

Caller::Caller(const ServerAddresses& servers)
    : milliseconds_(Testing::MakeSharedValues<std::atomic<double>>(100'000)),
      failures_(Testing::MakeSharedValues<std::atomic<int>>(1)),
      process_(fork()) {
    if (process_ != 0) return;
    servers.Use();
    Call();
}

Caller::~Caller() {
    kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
}

void Caller::Call() {
    for (std::atomic<double>& milliseconds : milliseconds_) {
        const double start = Now();
        ZubClient::GetServerBusyState call;
        while (!call.done()) {
            usleep(200);
            milliseconds = (Now() - start) * 1'000;
        }
        milliseconds = (Now() - start) * 1'000;
        if (!call.success()) ++failures_[0];
        usleep(20'000);
    }
    _exit(0);
}

Delays Caller::delays() const {
    Delays delays;
    for (const std::atomic<double>& each : milliseconds_) {
        if (each == 0) break;
        delays.Add(each);
    }
    return delays;
}

} // namespace Olvex::Floods
