/*
 * Forwards the calls of the Hud interface to widgets and keeps no battle state of its own. Widgets
 * are reached in three ways: through static members, through instances that may be null, and
 * through the references intro and mission. Created stores the object in current, so the display
 * is registered only from then on.
 */
#include "game/hud/BattleDisplay.h"

#include "game/hud/controls/MainPlayerInput.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/hud/frame/BattleHud.h"
#include "game/hud/frame/WinLoseUI.h"
#include "game/hud/modes/ModeHuds.h"
#include "game/hud/score/ScoreStreakHud.h"
#include "game/hud/warcards/WarcardsHud.h"
#include "game/hud/weapons/WeaponSigns.h"

namespace Olvex::Game {

void BattleDisplay::Created() { current = this; }

// ---- The player's aim ----

Actor* BattleDisplay::selectedEnemy() const { return TargetPicker::selectedEnemy(); }

Engine::Vector3 BattleDisplay::target() const { return TargetPicker::target(); }

float BattleDisplay::lockPercent() const {
    // Without an input widget the result is 1.
    return MainPlayerInput::instance() ? MainPlayerInput::instance()->lockPercent() : 1;
}

// ---- Buddies ----

std::shared_ptr<UserData> BattleDisplay::playerBuddy() const { return WarcardsHud::playerBuddy; }
// The shared pointer keeps the user's data alive for the caller even if the HUD drops it.
std::shared_ptr<UserData> BattleDisplay::opponentBuddy() const { return WarcardsHud::opponentBuddy; }

// ---- The intro's captions ----

void BattleDisplay::ShowOpponent() { intro->ShowOpponent(); }
void BattleDisplay::ShowVS() { intro->ShowVS(); }
void BattleDisplay::ShowPlayer() { intro->ShowPlayer(); }
void BattleDisplay::HideOpponents() { intro->HideOpponents(); }
void BattleDisplay::ShowFight() { intro->ShowFight(); }
void BattleDisplay::FlashOutFight() { intro->FlashOutFight(); }
void BattleDisplay::HideFight() { intro->HideFight(); }

// ---- During the battle, and after ----

void BattleDisplay::ShowBonus(BonusType type, int value, bool player) {
    // Without the streak widget the bonus is not shown, and the battle's rules need not check for
    // it.
    if (const ScoreStreakHud* crates = ScoreStreakHud::instnace()) crates->ShowBonus(type, value, player);
}

void BattleDisplay::ShowWinLose() {
    if (WinLoseUI* banner = WinLoseUI::instance()) banner->Show();
}

void BattleDisplay::HighlightReloading() { ReloadingHud::ShowHighlight(); }
void BattleDisplay::HighlightNoTarget() { NoTargetHud::ShowHighlight(); }

// ---- The banner of a mission's waves ----

void BattleDisplay::ShowFirstWave() { mission->ShowFirstWave(); }
// The four wave calls use mission without a test, so they may be called only in battles that have
// waves.
void BattleDisplay::ShowNextWave() { mission->ShowNextWave(); }
void BattleDisplay::PlayTimeStep() { mission->PlayTimeStep(); }
void BattleDisplay::ResumeWave() { mission->ResumeWave(); }

} // namespace Olvex::Game
