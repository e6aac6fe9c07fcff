/*
 * Fills the tab about the opponent from GameBoard::opponent(), which has to exist by then.
 * EnemyTab writes his portrait, league, rank and numbers once, at its start. EnemyUnits makes the
 * list of his units and leaves showing them to the SequenceActive.
 */
#include "game/menus/results/EnemyTab.h"

#include <algorithm>

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Format.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/menus/profiles/ReportAbuseUserDialog.h"
#include "game/presentation/behaviours/Activation.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/widgets/items/ArmyItems.h"
#include "game/widgets/leagues/LeagueWidgets.h"

namespace Olvex::Game {

using Framework::Format::Convert;

void EnemyTab::Started() {
    const UserData& opponent = *GameBoard::opponent();
    // At least 1, as in the battle's intro.
    const int hisRank = std::max(GameDatabase::instance()->RankOfXp(opponent.xp()), 1);
    icon->SetData(GameBoard::opponent());
    league->setShownId(opponent.currentLeague());
    rank->setRank(hisRank);
    rankNumber->setText(Convert(hisRank));
    allTimeMedals->setText(Convert(opponent.allTimeMedals()));
    power->setText(Convert(opponent.allPower()));
}

void EnemyTab::ReportAbuse() {
    if (abuseDialog) abuseDialog->Show(GameBoard::opponent());
}

void EnemyUnits::Started() {
    const UserInfo* inventory = GameBoard::opponent()->info.get();
    // Without the opponent's details the list stays empty.
    if (!inventory) return;
    for (const UnitState& unit : inventory->units()) {
        // A unit that Units does not know gets no item, though the opponent owns it.
        if (!Units::instance()->GetUnit(unit.id())) continue;
        Engine::Object& item = itemPrefab->Copy(object());
        // Filled before it joins the sequence, so that the item already has its data when its turn
        // comes.
        item.Need<EnemyUnitItem>().SetData(unit);
        object().Need<SequenceActive>().Add(&item);
    }
}

} // namespace Olvex::Game
