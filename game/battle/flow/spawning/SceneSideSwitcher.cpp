#include "game/battle/flow/spawning/SceneSideSwitcher.h"

#include "engine/picture/Light.h"
#include "framework/core/Utility.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/battle/flow/spawning/SceneSpawners.h"

namespace Olvex::Game {

void SceneSideSwitcher::ValidateScene(bool switchSide) {
    for (Cover* cover : Framework::Utility::FindObjectsOfTypeAll<Cover>()) {
        if (switchSide) cover->playerSide = !cover->playerSide;
        CoverHost::Register(*cover);
    }
    if (!switchSide) return;
    if (PlayerStart::instance()) PlayerStart::instance()->SwitchSide();
    if (SceneSpawners::instance()) SceneSpawners::instance()->SwitchSide();
    if (sunLight) sunLight->intensity = sunLightIntensity;
    switched();
}

} // namespace Olvex::Game
