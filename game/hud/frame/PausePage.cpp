/*
 * Measures real time from the moment the page is enabled, and gives the battle up when forfeitTime
 * has passed or the player has asked for it. Both ways lead through FrameStep to GiveUp, which
 * closes the menu before it forfeits. In an invasion only the player's request counts.
 */
#include "game/hud/frame/PausePage.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/presentation/audio/SoundManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/hud/frame/GamePauseMenu.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

void PausePage::Enabled() {
    MenuPage::Enabled();
    // The clock and the flag start anew with each opening, so time spent in an earlier pause
    // doesn't count.
    starTime_ = Engine::Time::exactRealNow();
    isForfeitAsked_ = false;
    const bool isInvasion = BattleManager::isInvasion();
    timer->setElapsedTime(isInvasion ? 0 : forfeitTime);
    forfeitText->setText(isInvasion ? Texts::Forfeit() : Texts::ForfeitAndPenalty());
    invasionInfo->setActive(isInvasion);
}

void PausePage::FrameStep() {
    const bool isTimeUp = !BattleManager::isInvasion() && Engine::Time::exactRealNow() - starTime_ > forfeitTime;
    if (isForfeitAsked_ || isTimeUp) GiveUp();
}

void PausePage::GiveUp() {
    auto& pauseMenu = menu->object().Need<GamePauseMenu>();
    pauseMenu.Close();
    // After a timeout the flag is still false, so no click is heard.
    if (isForfeitAsked_) Framework::SoundManager::Play("Click"); // the button's own fell into the pause
    pauseMenu.object().setActive(false);
    BattleManager::instance()->Forfeit();
}

} // namespace Olvex::Game
