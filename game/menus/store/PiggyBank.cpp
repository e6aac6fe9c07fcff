/*
 * Shows the piggy bank's state in the store and, after a ranked battle was won, a short animated
 * note about the gold that went into it. Both read the shared PiggyBankEntity, and asking it for
 * the time left or whether it is full may empty it, so those questions come before its gold is
 * read. The store item redraws itself when the values differ from those it showed last. A purchase
 * goes through Till, while a click on the note leads back to the start page and from there to the
 * store.
 */
#include "game/menus/store/PiggyBank.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Format.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/values/Fills.h"
#include "framework/ui/values/NumberTexts.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/Till.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"
#include "game/widgets/texts/TimerText.h"

namespace Olvex::Game {

using namespace Engine;
namespace Format = Framework::Format;

namespace {

// Seconds.
constexpr float LookInterval = 1;
constexpr float Beat = 1; // seconds between two steps of a PiggyBankNote
constexpr float ShortWait = 0.2f;

PiggyBankEntity& bank() { return *PiggyBankEntity::instance(); }
bool IsUnlocked() { return GameDatabase::instance()->rank() >= PiggyBankEntity::UnlockAtRank; }

// The menu owns this routine, because the PiggyBankNote is deactivated with its page, and that ends its own routines.
Routine ShowStore() {
    GameMainMenu& menu = *GameMainMenu::instance();
    // Goes back one page per round. While a dialog is open it only waits, so the store opens after
    // the player has closed that dialog.
    while (menu.topPage() != menu.startPage.get()) {
        if (!menu.topDialog()) menu.Back();
        co_await Seconds(ShortWait);
    }
    menu.ShowStore(CurrencyType::Gold, false);
}

} // namespace

// ---- In the store ----

void PiggyBankItem::Created() { GameEvents::lookAgain.Add(this, &PiggyBankItem::Refresh); }

void PiggyBankItem::Refresh() {
    const int timeLeft = bank().TimeLeftToReset(); // must come first: it may empty the bank
    look_.Begin(LookInterval);
    preLevel_ = bank().level();
    preGolds_ = bank().golds();
    checkForTimer_ = timeLeft > 0;

    locked->setActive(!IsUnlocked());
    buyButton->setActive(IsUnlocked());
    unlockAt->setText(TextFormat::GetUnlockAtRank(PiggyBankEntity::UnlockAtRank));
    goldsCount->setText(Format::Convert(preGolds_));
    fillText->setText(Format::Convert(preGolds_) + " / " + Format::Convert(bank().capcacity()));
    fill->setFillAmount(bank().fillPercent());
    price->setText(Format::ConvertMoney(bank().price()));
    perWin->setText(NumberText::Format(Texts::GoldPerBattle(), Format::Convert(bank().step())));
    full->setActive(bank().IsFull());
    timer->object().setActive(checkForTimer_);
    // The timer is given the seconds left, and FrameStep refreshes once its value has dropped
    // below 0.1. With no time left the timer stays hidden and isn't checked.
    if (checkForTimer_) timer->setElapsedTime(static_cast<float>(timeLeft));
}

void PiggyBankItem::FrameStep() {
    if (checkForTimer_ && timer->elapsedTime() < 0.1f) Refresh();
    if (!look_.isOver()) return;
    look_.Begin(LookInterval);
    bank().IsFull(); // also empties the bank if its time is over
    if (bank().level() != preLevel_ || bank().golds() != preGolds_) Refresh();
}

void PiggyBankItem::Buy() {
    const bool isFull = bank().IsFull(); // must come first, since it may empty the bank
    if (bank().golds() == 0) return Framework::InfoDialog::Show(Texts::PiggyBank(), Texts::PiggyBankHint());
    // Holds a Ref to the item, which may be gone when the sale goes through. The bank is marked as
    // bought in either case, only the redraw is skipped.
    const auto breakIt = [item = Ref(this)] {
        Till::Sell([item] {
            bank().Bought(true);
            if (item) item->Refresh();
        });
    };
    // Checked before the question, so that the player isn't asked about gold he has no room for.
    if (!Till::HasRoom(CurrencyType::Gold, bank().golds())) return;
    if (isFull) return breakIt();
    const std::string question = NumberText::Format(Texts::PiggyNotFilledBuyDesc(), Format::Convert(bank().golds()),
                                                    Format::Convert(bank().capcacity()));
    AskBefore(Texts::PiggyBank(), question, breakIt, icon->sprite());
}

// ---- After a battle ----

void PiggyBankNote::Enabled() {
    io->OutNow();
    io->object().setActive(false);
}

void PiggyBankNote::Show() {
    if (IsUnlocked() && PiggyBankEntity::WasRankedBattleWon()) Start(ShowCoroutine());
}

Routine PiggyBankNote::ShowCoroutine() {
    const auto capacity = static_cast<float>(bank().capcacity());
    io->object().setActive(true);
    io->OutNow();
    object().setIndex(object().parent()->children().size() - 1);
    full->setActive(false);
    goldsCount->Reset(0);
    // Starts at the level before the last win. With 120 golds, a step of 20 and a capacity of 400
    // that is (120 - 20) / 400 = 0.25. The lower bound of 0 matters when the bank holds less than
    // one step.
    fill->Reset(static_cast<float>(std::max(bank().golds() - bank().step(), 0)) / capacity);
    fillText->min = 0;
    fillText->max = capacity;
    io->In();
    // The values start to run only after the panel has faded in, or the player would miss the
    // beginning.
    co_await Seconds(io->fading()->fadeInTime + ShortWait);

    goldsCount->setValue(bank().step());
    fill->setValue(bank().fillPercent());
    co_await Seconds(Beat);
    full->setActive(bank().IsFull());
    co_await Seconds(Beat);
    io->Out();
    // Leaves the panel time to go out before it is deactivated.
    co_await Seconds(Beat);
    io->object().setActive(false);
}

void PiggyBankNote::Click() {
    GameMainMenu& menu = *GameMainMenu::instance();
    if (menu.topDialog()) return;
    io->Out();
    menu.Start(ShowStore());
}

void ShowPiggyNote::Enabled() {
    // The flag is set on the first activation even if Show then decides to show nothing, so later
    // activations don't try again.
    if (!std::exchange(showed_, true)) note->Show();
}

} // namespace Olvex::Game
