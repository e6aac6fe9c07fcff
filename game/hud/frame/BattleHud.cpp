/*
 * Switches the intro's panels and captions on and off as the director asks; only the commanders'
 * panels can also leave by a fade. Started brings everything to the hidden state first. The panels
 * are filled at the moment of the call from GameBoard and the saved profile, so an opponent must
 * be set before ShowOpponent.
 */
#include "game/hud/frame/BattleHud.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "framework/ui/colors/FlashAnimation.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

namespace Format = Framework::Format;

namespace {

bool HasWaves() {
    // The pointer is tested before battleType() is read through it below; a daily mission without
    // data counts as one without waves.
    if (!BattleManager::isDailyMission() || !BattleManager::dailyMission) return false;
    const DailyMissionBattleType type = BattleManager::dailyMission->battleType();
    return type == DailyMissionBattleType::SurviveWaves || type == DailyMissionBattleType::SurviveWavesAndBoss;
}

} // namespace

// Needs a commander that isn't null. The root is activated before its widgets are filled.
void BattleHud::OpponentData::Show(const std::shared_ptr<UserData>& commander) const {
    root->setActive(true);
    icon->SetData(commander);
    region->setActive(false);
    const bool hasLeague = commander->currentLeague() != LeagueId::None;
    league->setShownId((hasLeague ? commander : SaveGame::profile().player())->currentLeague());
    rankIcon->setRank(commander->rank());
    rankText->setText(Format::Convert(int32_t{commander->rank()}));
    name->setText(commander->shownName());
}

void BattleHud::Started() {
    // Panels are hidden by deactivation, not by the fader, so that they are visible as soon as
    // they are activated.
    opponents->FullyVisible();
    HidePanels();
    HideFight();
}

void BattleHud::ShowOpponent() const { opponent.Show(GameBoard::opponent()); }
void BattleHud::ShowVS() const { vs->setActive(true); }
void BattleHud::ShowPlayer() const { player.Show(SaveGame::profile().player()); }
void BattleHud::HideOpponents() const { opponents->FadeToZero(false); }

void BattleHud::HidePanels() const {
    for (const auto& panel : {opponent.root, player.root, vs}) panel->setActive(false);
}

void BattleHud::ShowFight() const {
    HidePanels();
    fight->setActive(!HasWaves());
}

void BattleHud::FlashOutFight() const {
    // Enabling the waiting animation starts the flash. In battles with waves the caption was never
    // activated, so nothing happens here.
    if (fight->active()) fight->Need<Framework::FlashAnimation>().setEnabled(true);
}

void BattleHud::HideFight() const { fight->setActive(false); }

} // namespace Olvex::Game
