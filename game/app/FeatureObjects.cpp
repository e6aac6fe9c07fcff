/*
 * Switches scene objects on or off from component callbacks, according to build features, the
 * store, boot camp progress or the kind of battle. Optional references go through SetActive, which
 * skips those that are not set.
 */
#include "game/app/FeatureObjects.h"

#include "ads/AppSetting.h"
#include "game/battle/flow/BattleManager.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Advertisement::AppSetting;

namespace {

void SetActive(const Engine::Ref<Engine::Object>& object, bool active) {
    if (object) object->setActive(active);
}

} // namespace

void WarcardObject2::Show() const { SetActive(Features::warcards ? yes : no, true); }

// During Created the scene's AppSetting may not exist yet, so a missing one hides nothing here. Enabled is stricter.
void MarketObject::Created() {
    if (AppSetting::instance() && AppSetting::market() != market) object().setActive(false);
}

void MarketObject::Enabled() {
    if (!AppSetting::instance() || AppSetting::market() != market) object().setActive(false);
}

void BootcampDisableObject::Started() {
    // With maxBootCamp 2, state 2 still hides the object, while state 3 leaves it as it is.
    if (static_cast<int>(SaveGame::profile().bootcamp()) <= maxBootCamp) object().setActive(false);
}

void SplitAppObject::Created() {
    SetActive(defaultObject, !isApplicationBinarySplitted);
    SetActive(splitted, isApplicationBinarySplitted);
}

void DailyMissionDisableObject::Created() {
    // Enabled hands target to SetActive, which would ignore an empty reference, so the fallback is
    // stored here.
    if (!target) target = &object();
}

void DailyMissionDisableObject::Enabled() { SetActive(target, !BattleManager::isDailyMission()); }

} // namespace Olvex::Game
