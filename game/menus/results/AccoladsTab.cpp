/*
 * Builds the rows that compare both sides' accolades and counts their numbers up. AccoladsTab
 * copies a row for the sum and one for each accolade and hands them to the SequenceActive, after
 * the portraits. A row starts its own routine when it is enabled; that routine reads the results
 * of the GameBoard and sets the texts and bars going.
 */
#include "game/menus/results/AccoladsTab.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "framework/ui/values/Fills.h"
#include "framework/ui/values/NumberTexts.h"
#include "game/battle/flow/GameBoard.h"
#include "game/presentation/behaviours/Activation.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

// Both loops run from 0 to this value, so an accolade placed after ArmyPlayerHit gets no row and
// is missing from the sum until Last is moved.
constexpr int Last = static_cast<int>(AccoladParameter::ArmyPlayerHit);

// Counts from 0 to `target` in one second.
template <class Display, class Value>
void RunUp(Display& display, Value target) {
    display.speed = static_cast<float>(target);
    display.setValue(target);
}

} // namespace

void AccoladsTab::Started() {
    playerIcon->SetData(SaveGame::profile().player());
    enemyIcon->SetData(GameBoard::opponent());

    auto& sequence = object().Need<SequenceActive>();
    sequence.Add(characterInfo.get());
    sequence.Add(&MakeItem(AccoladParameter::AllAccolads));
    for (int each = 0; each <= Last; ++each) {
        sequence.Add(&MakeItem(static_cast<AccoladParameter>(each)));
    }
}

Object& AccoladsTab::MakeItem(AccoladParameter accolade) const {
    Object& item = prefab->Copy(*items);
    item.name = NameOf(accolade);
    item.Need<AccoladResultItem>().parameter = accolade;
    return item;
}

// ---- AccoladResultItem ----

void AccoladResultItem::Enabled() {
    if (!isComplete_) Start(Play());
}

Routine AccoladResultItem::Play() {
    // Clears what an interrupted run left, before the first wait, so that the row stands at zero
    // for that second.
    Reset();
    co_await Seconds(1);

    const GameBoardResults& results = GameBoard::instance()->results;
    const int own = PointsOf(results.playerAccolads), his = PointsOf(results.enemyAccolads);
    // 30 points against 10 give 0.75. Without own points the share is 0, which also avoids 0 / 0
    // when neither side has any.
    const float share = own > 0 ? static_cast<float>(own) / static_cast<float>(own + his) : 0;
    RunUp(*playerXValue, CountOf(results.playerAccolads));
    RunUp(*opponentXValue, CountOf(results.enemyAccolads));
    RunUp(*playerValue, own);
    RunUp(*opponentValue, his);
    RunUp(*whiteBar, share);
    co_await Seconds(0.5);

    RunUp(*blueBar, share);
    // Both comparisons are strict, so a draw marks neither side.
    playerBest->setActive(own > his);
    opponentBest->setActive(his > own);
    isComplete_ = true;
}

void AccoladResultItem::Reset() const {
    for (const auto& counter : {playerXValue, opponentXValue, playerValue, opponentValue}) counter->Reset(0);
    for (const auto& bar : {whiteBar, blueBar}) bar->Reset(0);
    for (const auto& best : {playerBest, opponentBest}) best->setActive(false);
    icon->setParameter(parameter);
    icon->object().setActive(icon->isLoaded());
    title->setText(Framework::Localization::GetText(NameOf(parameter)));
}

int AccoladResultItem::CountOf(const AccoladsState& side) const {
    if (parameter != AccoladParameter::AllAccolads) return side.Read(parameter);
    int count = 0;
    for (int each = 0; each <= Last; ++each) count += side.Read(static_cast<AccoladParameter>(each));
    return count;
}

int AccoladResultItem::PointsOf(const AccoladsState& side) const {
    // The sum takes the side's score as it is; a single accolade earned 3 times with a factor of
    // 50 gives 150.
    if (parameter == AccoladParameter::AllAccolads) return side.score();
    return side.Read(parameter) * GameBoard::GetAccoladScoreFactor(parameter);
}

} // namespace Olvex::Game
