#include "game/app/startup/Arrivals.h"

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "game/menus/store/StorePage.h"
#include "game/net/AccountCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/OpenDeal.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Zub::Service;
using ServerEncoding::Encoder;

namespace {

constexpr std::string_view UserIdKey = "CACHEDID";

template <class Record>
std::shared_ptr<Record> Read(std::span<const uint8_t> content) {
    const auto record = std::make_shared<Record>();
    Framework::IO::SaveUtil::LoadFromBinaryContent(content, *record);
    record->Validate();
    return record;
}

void TakeStandings(const PlayerLoadData& answer, UserData& player, UserInfo& info) {
    if (answer.resetLeague) {
        info.stats.leagueLoses = 0;
        info.stats.leagueBattles = 0;
    }
    player.medals = answer.medals;
    player.squadPoints = answer.squadPoints;
    player.squadId = answer.squadId;
    player.allTimeMedals = answer.totalMedals;
    player.currentLeague = answer.leagueId;
    if (answer.resetWinstreak) {
        player.winstreak = 0;
        player.absWinstreak = 0;
        info.winstreakBug = 0;
    }
}

} // namespace

// ---- The player ----

void Arrivals::MergePlayer(const PlayerLoadData& answer) {
    Profile& profile = SaveGame::profile();
    const auto received = Read<UserData>(answer.data);
    received->info = Read<UserInfo>(answer.info);
    received->userId = profile.userId();
    // The player has gone over to another account: its record replaces the device's, however old it is.
    if (const UserData& own = *profile.player(); !own.userId().empty() && own.userId() != profile.userId()) {
        received->serverVersion = std::max(received->serverVersion(), own.serverVersion() + 1);
    }

    StorePage::sendG = answer.sendG;
    profile.streakFailes = answer.streakFailes;
    profile.maxChangeNameCounter = answer.maxChangeNameCounter;
    profile.player()->xp = std::max(profile.player()->xp(), received->xp());
    SaveGame::myInstance()->LoadPlayerData(received);
    profile.maxWinStreakBug = answer.maxWinStreakBug;

    UserData& player = *profile.player();
    TakeStandings(answer, player, *profile.playerInfo());
    if (!answer.name.empty() && answer.name != player.playerName()) {
        player.playerName = answer.name;
        profile.lastChangeNameL = Framework::UniversalTime::now().toBinary();
    }
    CheckUserId(player.userId());
}

void Arrivals::CheckUserId(const std::string& userId) {
    const std::string cached = Engine::Preferences::GetText(UserIdKey);
    if (cached == userId) return;
    if (!cached.empty()) PrefsData::Reset();
    Engine::Preferences::SetText(UserIdKey, userId);
}

void Arrivals::ChargeLeftBattle() {
    Profile& profile = SaveGame::profile();
    const int64_t cost = std::abs(int64_t{PrefsData::looseReward()});
    if (cost == 0 || !profile.WinStreakLost(false)) return;
    UserData& player = *profile.player();
    for (Saved<int32_t>* medals : {&player.medals, &player.allTimeMedals}) {
        *medals = static_cast<int32_t>(std::max<int64_t>((*medals)() - cost, 0));
    }
    Statistics& stats = profile.playerInfo()->stats;
    for (auto* count : {&stats.totalBattles, &stats.leagueBattles, &stats.leagueLoses, &stats.totalLoses}) {
        *count = (*count)() + 1;
    }
    PrefsData::Save();
}

// ---- Rewards ----

namespace {

constexpr OpenDeal OpenClaim("CLAIM");

void Note(RewardData rewards, const RewardsTakedData& claim) {
    rewards.league.taked = !claim.league;
    rewards.division.taked = !claim.division;
    rewards.invite.taked = !claim.invite;
    rewards.invasion.taked = !claim.invasion;
    rewards.dieHard.taked = !claim.dieHard;
    OpenClaim.Note(Encoder::Encode(rewards));
}

void Store(const RewardData& rewards, const RewardsTakedData& claim) {
    ServerRewards& waiting = *SaveGame::profile().playerInfo()->rewards();
    const auto& [league, division, invite, invasion, dieHard] = rewards;
    if (claim.league) waiting.SetLeagueReward(league.league, league.reward, league.place);
    if (claim.division) {
        waiting.SetDivisionReward(division.squadId, division.newDivision, division.preDivision, division.squadPlace,
                                  division.squadReward, division.userReward, division.userPoints, division.squadName,
                                  division.squadIcon);
    }
    if (claim.invite) waiting.SetInviteReward(invite.count);
    if (claim.invasion) waiting.SetInvasionReward(invasion);
    if (claim.dieHard) waiting.SetDieHardReward(dieHard);
    SaveGame::myInstance()->Save(false); // the service will not name them again
}

// The service names a reward until it has heard the claim.
template <class Reward>
bool WasGiven(const Reward& claimed, const Reward& listed) {
    return !claimed.taked && Encoder::Encode(claimed) != Encoder::Encode(listed);
}

void StoreUnanswered(const RewardData& listed) {
    const std::vector<uint8_t> note = OpenClaim.Find();
    if (note.empty()) return;
    OpenClaim.Close();
    Engine::Log::Contain("reading which rewards were claimed", nullptr, [&] {
        const auto claimed = Encoder::Decode<RewardData>(note);
        Store(claimed, {
                           .league = WasGiven(claimed.league, listed.league),
                           .division = WasGiven(claimed.division, listed.division),
                           .invite = WasGiven(claimed.invite, listed.invite),
                           .invasion = WasGiven(claimed.invasion, listed.invasion),
                           .dieHard = WasGiven(claimed.dieHard, listed.dieHard),
                       });
    });
}

} // namespace

// One that the player has not taken yet would be replaced by the next of its kind: the service keeps that for later.
bool Arrivals::MarkPending(const RewardData& rewards, RewardsTakedData& claim) {
    StoreUnanswered(rewards);
    const UserInfo& info = *SaveGame::profile().playerInfo();
    const ServerRewards& waiting = *info.rewards();
    const auto isTold = [](const std::shared_ptr<DieHardFinish>& finish) { return finish && finish->isTold(); };
    claim.league = !rewards.league.taked && rewards.league.league != LeagueId::None && !waiting.league();
    claim.division = !rewards.division.taked && rewards.division.newDivision != DivisionId::None && !waiting.division();
    claim.invite = !rewards.invite.taked && rewards.invite.count > 0 && !waiting.invite();
    claim.invasion = !rewards.invasion.taked && !waiting.invasion();
    claim.dieHard = !rewards.dieHard.taked && !isTold(waiting.dieHard()) && !isTold(info.absDieHard());
    const bool isAny = claim.league || claim.division || claim.invite || claim.invasion || claim.dieHard;
    if (isAny) Note(rewards, claim);
    return isAny;
}

bool Arrivals::StoreClaimed(const RewardData& rewards, const ZubClient::RewardsTaked& claim) {
    if (!claim.success()) return false;
    OpenClaim.Close();
    if (claim.result()) Store(rewards, claim.request);
    return claim.result();
}

} // namespace Olvex::Game
