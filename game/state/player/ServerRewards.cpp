/*
 * Stores each kind of waiting reward in a record of its own and removes it again. A setter calls
 * Open, which creates the record or reuses the waiting one and marks it as valid, and then
 * overwrites its data; a Clear method drops the pointer. The reward for absolute streaks lies in
 * the player's inventory instead and is reached through OwnInfo. Only ClearDieHardReward saves by
 * itself; the other methods just change the state in memory.
 */
#include "game/state/player/ServerRewards.h"

#include "framework/io/RecordTable.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/wire/service/RewardRecords.h"

namespace Olvex::Game {

using namespace Framework::IO;
using namespace Zub::Service;

namespace {

// Returns the record for this reward, created if needed and marked as valid.
template <class Reward>
Reward& Open(Saved<std::shared_ptr<Reward>>& place) {
    // A waiting record is reused with its old contents. Each setter must therefore assign all data
    // fields, or parts of the earlier reward would mix with the new one; a field added to a record
    // must be added to its setter, too.
    if (!place()) place = std::make_shared<Reward>();
    // Without this mark Validate would remove the reward again.
    place()->isValid = true;
    return *place();
}

void SetDieHard(Saved<std::shared_ptr<DieHardFinish>>& record, int place, int winstreak, int golds) {
    // Place 9 is still stored, place 10 is not. Leaving before Open means that an unrewarded place
    // neither creates a record nor touches a reward that is already waiting.
    if (place > DieHardFinish::LastRewardedPlace) return;
    DieHardFinish& finish = Open(record);
    finish.place = place;
    finish.winstreak = winstreak;
    finish.golds = golds;
}

// Needs a profile that has an inventory, as the pointer is dereferenced untested.
UserInfo& OwnInfo() { return *Game::SaveGame::profile().playerInfo(); }

} // namespace

const RecordTable& LeagueFinish::recordTable() {
    static const RecordTableOf<LeagueFinish> table({
        {"League", &LeagueFinish::league},
        {"Cash", &LeagueFinish::cash},
        {"Place", &LeagueFinish::place},
        {"IsValid", &LeagueFinish::isValid},
    });
    return table;
}

const RecordTable& DivisionFinish::recordTable() {
    static const RecordTableOf<DivisionFinish> table({
        {"SquadId", &DivisionFinish::squadId, EmptyIsNone},
        {"SquadPlace", &DivisionFinish::squadPlace},
        {"SquadGoldReward", &DivisionFinish::squadGoldReward},
        {"NewDivision", &DivisionFinish::newDivision},
        {"PreDivision", &DivisionFinish::preDivision},
        {"PlayerGoldReward", &DivisionFinish::playerGoldReward},
        {"PlayerSquadPoints", &DivisionFinish::playerSquadPoints},
        {"SquadName", &DivisionFinish::squadName, EmptyIsNone},
        {"SquadIcon", &DivisionFinish::squadIcon},
        {"IsValid", &DivisionFinish::isValid},
    });
    return table;
}

const RecordTable& ServerRewards::InviteFriends::recordTable() {
    static const RecordTableOf<InviteFriends> table({
        {"Count", &InviteFriends::count},
        {"IsValid", &InviteFriends::isValid},
    });
    return table;
}

const RecordTable& InvasionFinish::recordTable() {
    static const RecordTableOf<InvasionFinish> table({
        {"Place", &InvasionFinish::place},
        {"Reward", &InvasionFinish::reward},
        {"InvadeType", &InvasionFinish::invadeType},
        {"SenderSquadId", &InvasionFinish::senderSquadId, EmptyIsNone},
        {"SenderSquadName", &InvasionFinish::senderSquadName, EmptyIsNone},
        {"SenderSquadIcon", &InvasionFinish::senderSquadIcon},
        {"InvasionId", &InvasionFinish::invasionId, EmptyIsNone},
        {"IsValid", &InvasionFinish::isValid},
    });
    return table;
}

const RecordTable& DieHardFinish::recordTable() {
    static const RecordTableOf<DieHardFinish> table({
        {"Golds", &DieHardFinish::golds},
        {"Place", &DieHardFinish::place},
        {"Winstreak", &DieHardFinish::winstreak},
        {"IsValid", &DieHardFinish::isValid},
    });
    return table;
}

// Of the tables here only this one is given a Validate method: the outer record checks its five
// rewards, since dropping one means clearing the pointer that it holds.
const RecordTable& ServerRewards::recordTable() {
    static const RecordTableOf<ServerRewards, Framing::Plain, &ServerRewards::Validate> table({
        {"League", &ServerRewards::league},
        {"Division", &ServerRewards::division},
        {"Invite", &ServerRewards::invite},
        {"Invasion", &ServerRewards::invasion},
        {"DieHard", &ServerRewards::dieHard},
    });
    return table;
}

void ServerRewards::SetLeagueReward(LeagueId leagueId, int cash, int place) {
    LeagueFinish& finish = Open(league);
    finish.league = leagueId;
    finish.cash = cash;
    finish.place = place;
}

// Both divisions have the same type, with the new one first, and the place, the rewards and the
// points are all plain integers. The compiler won't notice swapped arguments, so keep to this
// order at every call.
void ServerRewards::SetDivisionReward(const std::string& squadId, DivisionId newDivision, DivisionId preDivision,
                                      int squadPlace, int squadReward, int playerReward, int playerSquadPoints,
                                      const std::string& squadName, int squadIcon) {
    DivisionFinish& finish = Open(division);
    finish.squadId = squadId;
    finish.newDivision = newDivision;
    finish.preDivision = preDivision;
    finish.squadPlace = squadPlace;
    finish.squadGoldReward = squadReward;
    finish.playerGoldReward = playerReward;
    finish.playerSquadPoints = playerSquadPoints;
    finish.squadName = squadName;
    finish.squadIcon = squadIcon;
}

void ServerRewards::SetInviteReward(int count) { Open(invite).count = count; }

void ServerRewards::SetInvasionReward(const InvasionRewardData& reward) {
    InvasionFinish& finish = Open(invasion);
    finish.invasionId = reward.invasionId;
    finish.invadeType = reward.invadeType;
    finish.senderSquadId = reward.senderSquadId;
    finish.senderSquadName = reward.senderSquadName;
    finish.senderSquadIcon = reward.senderSquadIcon;
    finish.place = reward.place;
    finish.reward = reward.userReward;
}

// The two rankings are judged separately: with place 3 and absPlace 12 only the first reward is
// stored. The inventory is fetched in either case, before absPlace is looked at, so a profile must
// be loaded even if that place isn't rewarded.
void ServerRewards::SetDieHardReward(const DieHardRewardData& reward) {
    SetDieHard(dieHard, reward.place, reward.winstreak, reward.userReward);
    SetDieHard(OwnInfo().absDieHard, reward.absPlace, reward.absWinstreak, reward.absUserReward);
}

void ServerRewards::ClearLeagueReward() { league = nullptr; }

void ServerRewards::ClearDivisionReward() { division = nullptr; }

void ServerRewards::ClearInviteReward() { invite = nullptr; }

void ServerRewards::ClearInvasionReward() { invasion = nullptr; }

// Both choices are fields of the same type, so the conditional expression yields the field itself
// and the assignment clears it in place, not a copy.
void ServerRewards::ClearDieHardReward(bool abs) {
    (abs ? OwnInfo().absDieHard : dieHard) = nullptr;
    // Must come after the clearing, or the saved state would still hold the reward that was just
    // taken.
    GameSaver::SaveNow(true);
}

void ServerRewards::Validate() {
    const auto dropInvalid = [](auto& reward) {
        // The pointer is tested first, since most kinds of reward may be absent and isValid can't
        // be read through null. The lambda is generic because each reward has its own class.
        if (reward() && !reward()->isValid()) reward = nullptr;
    };
    dropInvalid(league);
    dropInvalid(division);
    dropInvalid(invite);
    dropInvalid(invasion);
    // Stricter than for the others, as the amount counts too: a valid reward of 1000 golds stays,
    // one of 1001 is dropped. The reward for absolute streaks isn't checked here, because it
    // belongs to the inventory.
    if (dieHard() && !dieHard()->isCredible()) dieHard = nullptr;
}

} // namespace Olvex::Game
