/*
 * Chooses covers and times the pauses for the machine gunner, while his tree decides when each is
 * asked for. The pause comes before each burst, so its length depends on whether the belt is still
 * full.
 */
#include "game/battle/ai/soldiers/ShooterLMGSoldier.h"

#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/ai/soldiers/ShooterLMGSoldierBTree.h"

namespace Olvex::Game {

namespace {
constexpr float FirstPause = 0.5f; // seconds, if the belt is full
}

ShooterLMGSoldier::Tree ShooterLMGSoldier::TakeTree() {
    return TreePool<ShooterLMGSoldierBTree<ShooterLMGSoldier>>::Create(*this);
}

// Without a cover he tries the middle row, then the back.
ShooterLMGSoldier::Result ShooterLMGSoldier::SelectCover() {
    if (const Cover* current = walker().currentCover()) return GoTo(current->GetRandomNearVisible());
    Cover* cover = CoverHost::GetRandomVisible(playerSide(), nullptr, {CoverPosition::Middle});
    return GoTo(cover ? cover : CoverHost::GetRandomVisible(playerSide(), nullptr, {CoverPosition::Back}));
}

ShooterLMGSoldier::Result ShooterLMGSoldier::WaitFireInterval(bool begin) {
    return begin ? BeginPause(pauseTime()) : ContinuePause();
}

float ShooterLMGSoldier::pauseTime() const {
    if (walker().isClipFull()) return FirstPause;
    // With an interval of 2 seconds and an ability share of 0.25 he pauses 1.5 seconds.
    return isOverrided() ? fireInterval : fireInterval * (1 - abilityShare());
}

bool ShooterLMGSoldier::isAboutFiring() const { return isInBurst() || IsNearlyOver(pauseWatch()); }

} // namespace Olvex::Game
