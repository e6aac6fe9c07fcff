#include "game/app/tools/TestUser.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Game {

const RecordTable& TestUser::recordTable() {
    static const Framework::IO::RecordTableOf<TestUser> table({
        {"BPD", "BattlePerDay", &TestUser::battlePerDay},
        {"Pf", "Profile", &TestUser::profile},
    });
    return table;
}

} // namespace Olvex::Game
