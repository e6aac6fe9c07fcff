// Tests battles in snow and in rain: the HUD must stay in front of the weather and usable.
#include "engine/objects/World.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/presentation/effects/rain/RainController.h"
#include "game/battle/flow/BattleManager.h"
#include "game/presentation/surroundings/Weather.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {
namespace {

using namespace Engine;
using Framework::Effects::RainController;
using Game::BattleScene;

// Both tests open a battle on a map through Fight, turn the weather on themselves so that they
// needn't wait for it, and count the particles. Then LookAndPause takes the picture and uses the
// HUD.
class WeatherTest : public GameTest {
protected:
    void Fight(BattleScene map) {
        game.Prepare({.rank = 30, .hasArmy = true});
        game.OpenBattle(map);
        player.patience = 15;
        player.WaitUntil([] { return Game::BattleManager::battleEnable; }, "the fight begins");
    }

    void LookAndPause(const std::string& weather) {
        player.Look(weather);
        // The taps go through the HUD while the weather is falling, so a layer that caught them
        // would stop the test here.
        player.Tap("Pause");
        player.Tap("Continue");
    }
};

TEST_F(WeatherTest, Snow) {
    Fight(BattleScene::SnowField);
    player.Wait(6);
    auto* snow = World::Current().Find<Game::SnowController>();
    ASSERT_TRUE(snow);
    snow->setWeight(1);
    player.Wait(6);
    // More than 100 particles prove that the picture isn't taken under a clear sky.
    EXPECT_GT(snow->particle->particles().size(), 100u);
    LookAndPause("Snow");
}

TEST_F(WeatherTest, Rain) {
    Fight(BattleScene::Port);
    ASSERT_TRUE(RainController::instance());
    RainController::instance()->StartRain();
    player.Wait(6);
    EXPECT_GT(RainController::instance()->particle->particles().size(), 100u);
    LookAndPause("Rain");
}

} // namespace
} // namespace Olvex::Testing
