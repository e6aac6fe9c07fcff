/*
 * Works out what can be done next with one unit, shows it as one of the row's faces, and does it
 * on a press. The state is never stored: each question is answered anew from the unit's own data.
 * Press ends by telling the page about the change, and Refresh brings texts and face up to date.
 * While a training runs, FrameStep moves the bar and calls Refresh when the shown second changes.
 */
#include "content/start/UnitRow.h"

#include "content/pictures/Pictures.h"
#include "content/start/StartPage.h"
#include "content/widgets/Values.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/text/Texts.h"

namespace Olvex::Content {

using namespace Game;
using namespace Framework::Format;
using Engine::NumberText::Format;

UnitEntity& UnitRow::unit() const { return *Units::instance()->GetUnit(unitId); }

// The order of the questions matters: owned, then in training, then levels left, then promotion.
// Locked covers both a unit that can't be bought yet and an owned one with no step open.
UnitRow::State UnitRow::state() const {
    if (!unit().isBought()) return unit().isLocked() ? State::Locked : State::ForSale;
    if (unit().GetUpgradeTask()) return UnitUpgrades.IsDue(unit().upgrade()) ? State::Trained : State::Training;
    if (unit().currentLevel() < unit().maxAvailableUpgrades()) return State::Trainable;
    return unit().upgrade().canLevelUp() && unit().canTierUp() ? State::Promotable : State::Locked;
}

Price UnitRow::price() const { return unit().isBought() ? unit().upgrade().price() : unit().buyPrice; }

// While one unit trains, no other is trained or bought.
bool UnitRow::canPress() const {
    // Only buying and training cost something. Locked and Training pass here as well, but Press
    // does nothing in those states.
    if (state() != State::ForSale && state() != State::Trainable) return true;
    return UnitUpgrades.Count() == 0 && GameDatabase::instance()->CanBuy(price());
}

void UnitRow::Press() {
    if (!canPress()) return;
    switch (state()) {
        case State::ForSale:
            GameDatabase::instance()->Buy(unit(), price());
            Units::instance()->ValidateActiveUnits();
            break;
        case State::Trainable:
            unit().CreateUpgradeTask();
            break;
        case State::Trained:
            unit().GetUpgradeTask()->FinishNow();
            break;
        case State::Promotable:
            unit().TierUp();
            break;
        default:
            // Leaves before page->Changed, since nothing has happened.
            return;
    }
    page->Changed();
}

std::string UnitRow::ValueText() const {
    if (training_) return TimeUnderHour(secondsShown_);
    if (state() != State::Locked) return ConvertPrice(price().count);
    if (!unit().upgrade().canLevelUp()) return Texts::MaxLower();
    // An owned unit waits for the rank at which its next tier starts, so one in tier 2 asks for
    // the start of tier 3.
    const int rank = unit().isBought() ? Units::GetTierStartRank(unit().tier() + 1) : unit().unlockRank;
    return Format(Texts::RankFormat(), Convert(rank));
}

void UnitRow::Refresh() {
    training_ = state() == State::Training ? unit().GetUpgradeTask() : nullptr;
    // Must be set before ValueText below reads it.
    if (training_) secondsShown_ = Engine::Round::Up(training_->timeLeftToComplete());

    title->setText(unit().uiName());
    level->setText(Format(Texts::ShortLevelFormat(), Convert(unit().currentLevel())));
    power->setText(Convert(unit().currentPower()));
    const Face& shown = face(state());
    for (const Face& each : faces) each.object->setActive(&each == &shown);
    if (shown.button) shown.button->setInteractable(canPress());
    if (shown.value) shown.value->setText(ValueText());
    if (shown.currency) {
        shown.currency->setSprite(
            Pictures::Icon(price().currency == CurrencyType::Gold ? "Currency/Gold" : "Currency/Cash"));
    }
}

void UnitRow::FrameStep() {
    if (!training_) return;
    progress->Show(training_->totalProgress());
    // Rounded up, 4.2 seconds show as 5 until 4.0 are left. Once the state is no longer Training,
    // this Refresh also drops training_, and the steps end.
    if (Engine::Round::Up(training_->timeLeftToComplete()) != secondsShown_) Refresh();
}

} // namespace Olvex::Content
