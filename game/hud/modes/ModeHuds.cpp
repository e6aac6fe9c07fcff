/*
 * Copies the values that the mission and invasion managers prepare into the widgets, once per
 * frame in LateStep. The values flow one way, and without a manager the widgets stay as they are.
 * The banner's animation is driven separately, through calls that set its triggers.
 */
#include "game/hud/modes/ModeHuds.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/hud/health/HealthBars.h"
#include "game/hud/modes/WaveWidgets.h"

namespace Olvex::Game {

namespace {

using Display = DailyMissionManager::Display;

void Show(DailyMissionWave& wave, const Display::Marker& marker, const Engine::Ref<Engine::Sprite>& boss) {
    wave.object().setActive(marker.isShown);
    wave.setIsPassed(marker.isPassed);
    // A boss's marker has the icon in place of the number.
    wave.number->object().setActive(!marker.isBoss);
    wave.icon->setSprite(boss);
    wave.icon->setEnabled(marker.isBoss && boss);
}

} // namespace

// ---- Missions ----

void DailyMissionHud::Started() {
    // The order of the list gives the numbers: the first marker gets index 0.
    for (int index = 0; const auto& wave : waves) wave->setIndex(index++);
}

void DailyMissionHud::Refresh() {
    if (!DailyMissionManager::instance()) return;
    const Display& display = DailyMissionManager::instance()->display();
    state->setText(display.state);
    bar->setPercent(display.bar);
    redFill->setActive(display.fill == Display::Fill::Red);
    whiteFill->setActive(display.fill == Display::Fill::White);

    // The banner also disappears as soon as the battle is disabled, whatever the manager wants.
    waveAnimator->object().setActive(display.isBannerShown && BattleManager::battleEnable);
    waveNumber->setText(display.waveNumber);
    waveLeft->setText(display.waveLeft);
    waveRight->setText(display.waveRight);
    waveCenter->setText(display.waveCenter);
    // Loaded once and then kept, so there is no loading in every frame.
    if (display.bossIcon && !bossIcon->sprite()) bossIcon->setSprite(display.bossIcon->Load());
    bossIcon->setEnabled(bossIcon->sprite() != nullptr);

    // The manager must provide a marker for each widget, as at() throws otherwise. Surplus markers
    // are ignored.
    for (size_t i = 0; i < waves.size(); ++i) Show(*waves[i], display.waves.at(i), bossIcon->sprite());
}

void DailyMissionHud::ShowFirstWave() {
    Refresh(); // activates the animator
    waveAnimator->first->Set();
}

// Unlike ShowFirstWave this doesn't refresh, so the animator's object should already be active.
void DailyMissionHud::ShowNextWave() const { waveAnimator->next->Set(); }
void DailyMissionHud::PlayTimeStep() const { waveAnimation->PlayTimeStep(); }
void DailyMissionHud::ResumeWave() const { waveAnimator->Resume(); }

// ---- Invasions ----

void InvasionHud::LateStep() {
    if (!InvasionManager::instance()) return;
    const InvasionManager::Display& display = InvasionManager::instance()->display();
    incomingBarContent->setActive(display.isIncomingShown);
    incomingBar->setPercent(display.incoming);
    damageContent->setActive(display.isDamageShown);
    damage->setText(display.damage);
}

} // namespace Olvex::Game
