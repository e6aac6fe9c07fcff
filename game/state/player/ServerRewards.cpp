#include "game/state/player/ServerRewards.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Game {

using namespace Framework::IO;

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

const RecordTable& InviteFriends::recordTable() {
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

void ServerRewards::Validate() {
    const auto dropInvalid = [](auto& reward) {
        if (reward() && !reward()->isValid()) reward = nullptr;
    };
    dropInvalid(league);
    dropInvalid(division);
    dropInvalid(invite);
    dropInvalid(invasion);
    if (dieHard() && !dieHard()->isCredible()) dieHard = nullptr;
}

} // namespace Olvex::Game
