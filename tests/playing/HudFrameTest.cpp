#include "game/battle/actors/Hud.h"
#include "game/battle/flow/BattleManager.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {
namespace {

using namespace Game;

class HudFrameTest : public GameTest {};

TEST_F(HudFrameTest, ABattleBeginsUnderIt) {
    game.Prepare({.hasArmy = true});
    game.OpenBattle();
    player.Wait(5);
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the battle has begun");
    EXPECT_TRUE(Hud::current);
}

} // namespace
} // namespace Olvex::Testing
