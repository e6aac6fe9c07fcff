#include "game/app/startup/Arrivals.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/SaveUtil.h"
#include "game/app/startup/Lessons.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/OpenDeal.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/LastPlayer.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Zub::Service;
using Framework::IO::BinaryLoadStream;
using ServerEncoding::Encoder;

namespace {

template <class Record>
std::shared_ptr<Record> ReadWhole(std::span<const uint8_t> content) {
    if (content.empty() || content[0] != 1) throw Engine::FormatError("not a saved record");
    BinaryLoadStream stream(content);
    stream.needsWholeRecords = true;
    const auto record = stream.Read<std::shared_ptr<Record>>();
    if (stream.left() > 0) throw Engine::FormatError("more than one record");
    return record;
}

// Reads the player's record and inventory from the service's answer. None if it is damaged or another player's: using
// an incomplete record would delete what the player owns.
std::shared_ptr<UserData> Read(const PlayerLoadData& answer, const std::string& userId) {
    std::shared_ptr<UserData> received;
    Engine::Log::Contain("reading the player's record at the service", nullptr, [&] {
        const auto player = ReadWhole<UserData>(answer.data);
        player->info = ReadWhole<UserInfo>(answer.info);
        if (!player->userId().empty() && player->userId() != userId)
            throw Engine::FormatError("it is another player's");
        player->userId = userId;
        received = player;
    });
    return received;
}

// Reads a damaged record, too, as far as possible.
uint32_t VersionIn(std::span<const uint8_t> data) {
    UserData record;
    try {
        Framework::IO::SaveUtil::LoadFromBinaryContent(data, record);
    } catch (const Engine::Error&) { // already logged
    }
    return record.serverVersion();
}

// Takes over the numbers that the service counts. If the service still has the number that the device sent last, the
// device's own one stays, because a battle may have changed it since. Returns whether any of the device's numbers
// stays.
bool TakeStandings(const PlayerLoadData& answer, const UserData* sent, UserData& player) {
    const auto take = [&](Saved<int32_t>& own, int32_t counted, const Saved<int32_t> UserData::* number,
                          bool hasEnded) {
        const bool isBehind = sent && !hasEnded && counted == (sent->*number)() && counted != own();
        if (!isBehind) own = counted;
        return isBehind;
    };
    const bool isOtherSquad = answer.squadId != player.squadId();
    bool isBehind = take(player.medals, answer.medals, &UserData::medals, answer.resetLeague);
    isBehind |= take(player.allTimeMedals, answer.totalMedals, &UserData::allTimeMedals, false);
    isBehind |= take(player.squadPoints, answer.squadPoints, &UserData::squadPoints, isOtherSquad);
    player.squadId = answer.squadId;
    player.currentLeague = answer.leagueId;
    return isBehind;
}

void ResetWhatHasEnded(const PlayerLoadData& answer, UserData& player, UserInfo& info) {
    if (answer.resetLeague) {
        info.stats.leagueLoses = 0;
        info.stats.leagueBattles = 0;
    }
    if (answer.resetWinstreak) {
        player.winstreak = 0;
        player.absWinstreak = 0;
        info.winstreakBug = 0;
    }
}

// Keeps the newer of the two records. Returns whether that is the device's.
bool Adopt(const std::shared_ptr<UserData>& received, bool isOwn) {
    const Profile& profile = SaveGame::profile();
    UserData& own = *profile.player();
    const uint32_t version = received->serverVersion();
    if (!isOwn) received->serverVersion = own.serverVersion() + 1; // the versions of two players can't be compared
    own.xp = std::max(own.xp(), received->xp());
    SaveGame::myInstance()->LoadPlayerData(received);
    if (profile.player() != received) return true;
    received->serverVersion = version;
    return false;
}

} // namespace

// ---- The player ----

bool Arrivals::MergePlayer(const PlayerLoadData& answer) {
    Profile& profile = SaveGame::profile();
    const std::string& userId = profile.userId();
    const std::string& owner = profile.player()->userId();
    const bool isOwn = owner.empty() || owner == userId; // false: the player is new on this device
    const std::shared_ptr<UserData> received = Read(answer, userId);
    if (!received && !isOwn) return false;

    if (isOwn) LastPlayer::userId = userId; // even if the stored id was damaged, it was this player's
    CheckUserId(userId);                    // before the record brings the new player's name as he has typed it
    if (!isOwn && received->xp() > 0) Lessons::PassBootCamp(); // otherwise the boot camp would reset his experience
    const bool ownGoesOn = !received || Adopt(received, isOwn);
    if (!received)
        profile.player()->serverVersion = std::max(profile.player()->serverVersion(), VersionIn(answer.data));

    UserData& player = *profile.player();
    // With an older version, the service hasn't got the last upload.
    const bool isCurrent = received && received->serverVersion() >= player.serverVersion();
    const bool isUploadOwed = ownGoesOn && (!isCurrent || PrefsData::isUploadOwed());
    const bool isBehind = TakeStandings(answer, ownGoesOn ? received.get() : nullptr, player);
    ResetWhatHasEnded(answer, player, *profile.playerInfo());
    if (!answer.name.empty() && answer.name != player.playerName() && !(isOwn && isUploadOwed)) {
        player.playerName = answer.name;
        PrefsData::originalPlayerName = "";
        profile.lastChangeNameL = Framework::UniversalTime::now().toBinary();
    }
    StorePage::sendG = answer.sendG;
    profile.streakFailes = answer.streakFailes;
    profile.maxChangeNameCounter = answer.maxChangeNameCounter;
    profile.maxWinStreakBug = answer.maxWinStreakBug;

    LastPlayer::damagedFile = "";
    PrefsData::isUploadOwed = false;
    if (isBehind || isUploadOwed) GameSaver::SaveNow(true);
    return true;
}

void Arrivals::CheckUserId(const std::string& userId) {
    const std::string last = LastPlayer::userId();
    if (last == userId) return;
    if (!last.empty()) PrefsData::Reset();
    LastPlayer::userId = userId;
}

void Arrivals::ForgetAccount() {
    ZubClient::ActivateDevice::ForgetAccount();
    MessageManager::ForgetAccount();
    LeagueManager::ForgetAccount();
    StartUpDialogs::ForgetAccount();
    if (GameBoard* board = GameBoard::instance()) board->results = {};
    if (ClientManager* relay = ClientManager::instance()) relay->ForgetAccount();
}

void Arrivals::ChargeLeftBattle() {
    Profile& profile = SaveGame::profile();
    const int64_t cost = std::abs(int64_t{PrefsData::looseReward()});
    PrefsData::looseReward = 0;
    if (cost == 0 || !profile.WinStreakLost(false)) return;
    UserData& player = *profile.player();
    for (Saved<int32_t>* medals : {&player.medals, &player.allTimeMedals}) {
        *medals = static_cast<int32_t>(std::max<int64_t>((*medals)() - cost, 0));
    }
    Statistics& stats = profile.playerInfo()->stats;
    for (auto* count : {&stats.totalBattles, &stats.leagueBattles, &stats.leagueLoses, &stats.totalLoses}) {
        *count = (*count)() + 1;
    }
}

// ---- Rewards ----

namespace {

void StoreRewards(const OpenDeal::Terms& terms) {
    const auto [league, division, invite, invasion, dieHard] = Encoder::Decode<RewardData>(terms);
    ServerRewards& waiting = *SaveGame::profile().playerInfo()->rewards();
    if (!league.taked) waiting.SetLeagueReward(league.league, league.reward, league.place);
    if (!division.taked) {
        waiting.SetDivisionReward(division.squadId, division.newDivision, division.preDivision, division.squadPlace,
                                  division.squadReward, division.userReward, division.userPoints, division.squadName,
                                  division.squadIcon);
    }
    if (!invite.taked) waiting.SetInviteReward(invite.count);
    if (!invasion.taked) waiting.SetInvasionReward(invasion);
    if (!dieHard.taked) waiting.SetDieHardReward(dieHard);
}

const OpenDeal Claim("CLAIM", StoreRewards);

// Sets in `claim` which of the listed rewards are to be claimed now. Returns the terms of that deal, or nothing if
// there is none. Doesn't claim a kind of which the player still has an untaken reward, because the new one would
// replace it. The service keeps the new one for later.
OpenDeal::Terms MarkPending(RewardData rewards, RewardsTakedData& claim) {
    const UserInfo& info = *SaveGame::profile().playerInfo();
    const ServerRewards& waiting = *info.rewards();
    const auto isTold = [](const std::shared_ptr<DieHardFinish>& finish) { return finish && finish->isTold(); };
    auto& [league, division, invite, invasion, dieHard] = rewards;
    claim.league = !league.taked && league.league != LeagueId::None && !waiting.league();
    claim.division = !division.taked && division.newDivision != DivisionId::None && !waiting.division();
    claim.invite = !invite.taked && invite.count > 0 && !waiting.invite();
    claim.invasion = !invasion.taked && !waiting.invasion();
    claim.dieHard = !dieHard.taked && !isTold(waiting.dieHard()) && !isTold(info.absDieHard());
    league.taked = !claim.league;
    division.taked = !claim.division;
    invite.taked = !claim.invite;
    invasion.taked = !claim.invasion;
    dieHard.taked = !claim.dieHard;
    const bool isAny = claim.league || claim.division || claim.invite || claim.invasion || claim.dieHard;
    return isAny ? Encoder::Encode(rewards) : OpenDeal::Terms();
}

} // namespace

Engine::Routine Arrivals::RewardClaim::Run() {
    using ZubClient::ActivateDevice;
    ZubClient::GetRewards rewards;
    co_await Answered(rewards);
    if (!rewards.success()) co_return;
    co_await ActivateDevice::AskWhoseTurn();
    isOwnTurn = ActivateDevice::isOwnTurn();
    if (!isOwnTurn) co_return;

    co_await Claim.Settle();
    const auto claim = std::make_shared<ZubClient::RewardsTaked>();
    const OpenDeal::Terms pending = MarkPending(rewards.result(), claim->request);
    isDone = pending.empty() || Claim.isOpen(); // an open one is settled later
    if (isDone) co_return;
    co_await Claim.Strike(claim, pending);
    isDone = claim->result();
    hasInvasion = isDone && claim->request.invasion;
}

} // namespace Olvex::Game
