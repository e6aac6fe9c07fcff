/*
 * Lets the player choose an amount of gold in steps and starts the errand that sends it.
 * ShowDialog() works out the limit, and Add() and Minus() move the amount between zero and that
 * limit. Both go through SetCount(), which keeps the text and the buttons in line with the amount.
 */
#include "game/menus/profiles/SendCurrencyDialog.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/menus/shell/Errands.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using Framework::Format::Convert;

constexpr int Step = 10;

void SendCurrencyDialog::ShowDialog(std::shared_ptr<UserData> user) {
    if (isBusy()) return;
    data_ = std::move(user);
    FadeDialog::ShowDialog(Texts::SendPackage(), "");
    playerName->setText(data_->shownName());
    playerIcon->SetData(data_);
    const auto owned = static_cast<int>(GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold));
    // Neither the transferable gold nor the gold in hand may be exceeded: with 50 transferable and
    // 35 owned, the limit is 35.
    max_ = std::min(SaveGame::profile().playerInfo()->transferGold(), owned);
    transferCount->setText(Convert(max_));
    // Add() builds on the current amount, so it is reset first. The dialog then opens with 10, or
    // with the limit if that is smaller.
    count_ = 0;
    Add();
}

void SendCurrencyDialog::Add() {
    const int more = count_ + Step;
    // The last step may be a short one: with a limit of 25 the amounts are 10, 20 and 25.
    SetCount(more > max_ ? max_ : more - more % Step);
}

void SendCurrencyDialog::Minus() {
    const int less = std::max(count_ - Step, 0);
    // Rounding down leads back to full steps: 25 becomes 15 and then 10, and the next step gives
    // 0.
    SetCount(less - less % Step);
}

void SendCurrencyDialog::SetCount(int gold) {
    count_ = gold;
    count->setText(Convert(count_));
    btnAdd->setInteractable(count_ < max_);
    btnMinus->setInteractable(count_ > 0);
    btnSend->setInteractable(count_ > 0);
}

void SendCurrencyDialog::Send() {
    if (count_ > 0) {
        // The price equals the gift, so the player pays as much gold as the other one is sent.
        const Price price{count_, CurrencyType::Gold};
        GameMainMenu::instance()->Start(Errands::SendGift(data_->userId(), price.currency, count_, price));
    }
    Close(Framework::DialogResult::OK);
}

} // namespace Olvex::Game
