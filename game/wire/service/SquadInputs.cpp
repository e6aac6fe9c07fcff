#include "game/wire/service/SquadInputs.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& SquadSearchInput::wireTable() {
    static const WireTableOf<SquadSearchInput> table({
        {1, &SquadSearchInput::name},
        {2, &SquadSearchInput::longitude},
        {3, &SquadSearchInput::latitude},
        {4, &SquadSearchInput::page},
    });
    return table;
}

const WireTable& SquadSearchResult::wireTable() {
    static const WireTableOf<SquadSearchResult> table({
        {1, &SquadSearchResult::squads, "DS_"},
    });
    return table;
}

const WireTable& NewSquadInput::wireTable() {
    static const WireTableOf<NewSquadInput> table({
        {1, &NewSquadInput::leaderUserId},
        {2, &NewSquadInput::name},
        {3, &NewSquadInput::longitude},
        {4, &NewSquadInput::latitude},
        {5, &NewSquadInput::icon},
        {6, &NewSquadInput::minAllTimeMedals},
        {7, &NewSquadInput::memberNeedAccepted},
        {8, &NewSquadInput::message},
    });
    return table;
}

const WireTable& CreateSquadOutput::wireTable() {
    static const WireTableOf<CreateSquadOutput> table({
        {1, &CreateSquadOutput::result},
        {2, &CreateSquadOutput::squadId},
    });
    return table;
}

const WireTable& ModifySquadInput::wireTable() {
    static const WireTableOf<ModifySquadInput> table({
        {1, &ModifySquadInput::leaderUserId},
        {2, &ModifySquadInput::squadId},
        {3, &ModifySquadInput::name},
        {4, &ModifySquadInput::icon},
        {5, &ModifySquadInput::minAllTimeMedals},
        {6, &ModifySquadInput::memberNeedAccepted},
        {7, &ModifySquadInput::message},
        {8, &ModifySquadInput::coAuthority, CoLeaderAuthority::All},
        {9, &ModifySquadInput::changeCounter},
    });
    return table;
}

const WireTable& LeaveJoinSquadInput::wireTable() {
    static const WireTableOf<LeaveJoinSquadInput> table({
        {1, &LeaveJoinSquadInput::squadId},
        {2, &LeaveJoinSquadInput::userId},
        {3, &LeaveJoinSquadInput::leaderId},
    });
    return table;
}

const WireTable& JoinSquadOutput::wireTable() {
    static const WireTableOf<JoinSquadOutput> table({
        {1, &JoinSquadOutput::state},
        {2, &JoinSquadOutput::squadId},
        {3, &JoinSquadOutput::squadName},
    });
    return table;
}

const WireTable& AnswerJoinSquadInput::wireTable() {
    static const WireTableOf<AnswerJoinSquadInput> table({
        {1, &AnswerJoinSquadInput::leaderUserId},
        {2, &AnswerJoinSquadInput::squadId},
        {3, &AnswerJoinSquadInput::requestedUserId},
        {4, &AnswerJoinSquadInput::accepted},
    });
    return table;
}

const WireTable& SquadState::wireTable() {
    static const WireTableOf<SquadState> table({
        {1, &SquadState::squadId},
        {2, &SquadState::state},
        {3, &SquadState::squadName},
    });
    return table;
}

} // namespace Zub::Service
