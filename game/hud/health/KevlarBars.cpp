/*
 * Reads the wearer's kevlar in each frame and shows it as a share of the highest amount seen since
 * it was last used up.
 */
#include "game/hud/health/KevlarBars.h"

#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "game/hud/health/HealthBars.h"

namespace Olvex::Game {

using Framework::Health;

void KevlarBar::FrameStep() {
    if (const Health* wearer = health()) Show(wearer->kevlar());
}

void KevlarBar::Show(float kevlar) {
    const bool hasSome = kevlar > 0;
    // After 50, a kevlar of 30 fills 0.6 of the bar. At 0 the peak is forgotten, so a new 30 fills
    // it completely.
    maxKevlar_ = hasSome ? std::max(maxKevlar_, kevlar) : 0;
    panel->setActive(hasSome);
    fill->setFillAmount(hasSome ? kevlar / maxKevlar_ : 0);
}

Health* PlayerKevlarBar::health() const { return CommanderHealth(true); }
Health* OpponentKevlarBar::health() const { return CommanderHealth(false); }

void UnitKevlarBar::SetHealth(Health& health) { health_ = &health; }
Health* UnitKevlarBar::health() const { return health_.get(); }

} // namespace Olvex::Game
