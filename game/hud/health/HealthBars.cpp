/*
 * Connects the commanders' health with the bars and the percent label. A bar waits for its
 * commander in Bind and then follows his healthChange event, while the label compares the health
 * in each frame. Both get their value from HealthShare, and both find the commander through
 * CommanderHealth, which gives null as long as there is none.
 */
#include "game/hud/health/HealthBars.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/text/NumberText.h"
#include "framework/core/battle/Health.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using Framework::Health;

Health* CommanderHealth(bool player) {
    const Actor* commander = player ? ActorManager::mainPlayer() : ActorManager::mainEnemy();
    return commander ? commander->health() : nullptr;
}

float HealthShare(const Health& health) { return health.maxHealth > 0 ? health.currentHealth() / health.maxHealth : 0; }

void HudHealthBar::setPercent(float share) {
    percent_ = share;
    auto& rect = object().Need<Engine::CanvasRect>();
    // Anchors are shares of the parent's width: 0.25 covers 0 to 0.25, or 0.75 to 1 if inverse is
    // set.
    rect.setAnchorMin({inverse ? 1 - share : 0, 0});
    rect.setAnchorMax({inverse ? 1 : share, 1});
}

void HumanHealthBar::Started() { Start(Bind()); }

Engine::Routine HumanHealthBar::Bind() {
    while (!GetHealth()) co_await Engine::NextFrame();
    Health& health = *GetHealth();
    // The health may have changed before the bar listens, and no event would report that later.
    UpdateBar(health, {});
    health.healthChange.Add(this, &HumanHealthBar::UpdateBar);
}

void HumanHealthBar::UpdateBar(Health& health, const Framework::HealthChangeEventArgs&) {
    setPercent(HealthShare(health));
}

Health* PlayerHealthBar::GetHealth() const { return CommanderHealth(true); }
Health* OpponentHealthBar::GetHealth() const { return CommanderHealth(false); }

void OppHealthPercent::Created() {
    if (!BattleManager::isInvasion()) object().setActive(false);
}

void OppHealthPercent::FrameStep() {
    const Health* health = CommanderHealth(false);
    // Since preHealth_ begins at 0, the first text appears once the health differs from 0. After
    // that the text is rebuilt only on a change.
    if (!health || health->currentHealth() == preHealth_) return;
    preHealth_ = health->currentHealth();
    // Two decimals make small hits visible: 12345 of 50000 gives 24.69.
    const std::string percent = Framework::Format::Convert(HealthShare(*health) * 100, "F2");
    object().Need<Engine::Label>().setText(
        Engine::NumberText::Format(Framework::Localization::GetText("PercentFormat"), percent));
}

} // namespace Olvex::Game
