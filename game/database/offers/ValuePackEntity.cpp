/*
 * Grants the pack's gold and VIP time once the menu can show it, and until then records the
 * purchase as Waiting in count.
 */
#include "game/database/offers/ValuePackEntity.h"

#include "engine/time/TimeSpan.h"
#include "game/database/GameDatabase.h"
#include "game/database/MainMenu.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

void ValuePackEntity::Created() {
    CollectionPackEntity::Created();
    Claim(*this);
}

bool ValuePackEntity::isBought() const {
    return count() != NotBought && GameDatabase::instance()->rank() >= unlockRank;
}

void ValuePackEntity::OnBought() {
    const MainMenu* menu = MainMenu::current.get();
    if (!menu || menu->isDialogOpen() || menu->topPageKind() == MainMenu::Page::Other) {
        if (!isBought()) setCount(Waiting);
        return;
    }
    // A waiting pack already counts as bought if the rank is reached, so needApplyBought is tested
    // as well; otherwise its gold would never be granted.
    if (!isBought() || needApplyBought()) HandOver();
    setCount(HandedOver);
    refresh();
}

void ValuePackEntity::SetState(bool isPaid) {
    // Waiting already counts as paid, so a paid record leaves it alone.
    if (isPaid != GetState()) setCount(isPaid ? HandedOver : NotBought);
}

void ValuePackEntity::HandOver() {
    GameDatabase::instance()->BuyVIP(static_cast<float>(Engine::TimeSpan::FromDays(rewardVipDays).totalSeconds()));
    database()->AddCurrency(CurrencyType::Gold, rewardGold, GameDatabase::CurrencyChangeType::Purchase);
    MainMenu::current->ShowTransaction(CurrencyType::Gold, rewardGold, Texts::ValuePackBuyCaption());
}

} // namespace Olvex::Game
