/*
 * Handles prices and payments for the screens. A price label gets a component that keeps its
 * colour in step with the player's money. Pay takes a price on the spot, whereas Payment takes it
 * through a deal with the service, whose terms carry the price in encoded form until TakePrice
 * reads them. Sell first makes sure that this device may play the account. Sell and a refused
 * Afford work through GameMainMenu, but Afford, Ask and Reward also cope with having no menu.
 */
#include "game/menus/store/Till.h"

#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/text/NumberText.h"
#include "framework/core/TimeWatch.h"
#include "framework/text/Localization.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/InfoDialog.h"
#include "game/app/Analytics.h"
#include "game/database/GameDatabase.h"
#include "game/menus/shell/Calls.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/store/TransactionDialog.h"
#include "game/net/AccountCalls.h"
#include "game/state/saving/GameSaver.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/wire/WireTable.h"

namespace Olvex::Game::Till {

using namespace Engine;
using Framework::DialogResult;
using ServerEncoding::Encoder;
using ZubClient::ActivateDevice;

namespace {

// Sits beside a label and sets its colour anew in every LateStep, so a colour set on the label
// from elsewhere doesn't last.
class PriceColor : public Component {
public:
    Price price;
    Color usual;
    Framework::TimeWatch grace;

    void Enabled() override { LateStep(); } // the money may have changed meanwhile
    void LateStep() override {
        constexpr float TimeToLeave = 0.5f; // seconds; who has just paid doesn't see red while the button goes
        const bool canPay = price.currency == CurrencyType::ValuePack || // with real money
                            price.count <= int64_t{GameDatabase::instance()->GetCurrencyCount(price.currency)};
        // Begun again as long as the player can pay, so the half second counts from the last
        // moment he could.
        if (canPay) grace.Begin(TimeToLeave, true);
        const auto* button = object().FindAbove<Button>();
        // A label that isn't below a button is treated like one on an active button.
        const bool isRed = !canPay && grace.isOver() && (!button || button->interactable());
        object().Need<Label>().setColor(isRed ? Colors::RedText.normal : usual);
    }
};

// What TermsOf encodes and TakePrice decodes. Both go through the wire table, so a changed field
// number would make terms that were encoded earlier unreadable.
struct PaymentTerms {
    int32_t count = 0;
    CurrencyType currency = CurrencyType::None;
    std::string purpose;
    std::vector<uint8_t> request; // tells two deals at the same price apart

    static const ServerEncoding::WireTable& wireTable() {
        static const ServerEncoding::WireTableOf<PaymentTerms> table({
            {1, &PaymentTerms::count},
            {2, &PaymentTerms::currency},
            {3, &PaymentTerms::purpose},
            {4, &PaymentTerms::request},
        });
        return table;
    }
};

void TakePrice(const OpenDeal::Terms& terms) {
    // The names are bound by position and must follow the order of the fields in PaymentTerms.
    const auto [count, currency, purpose, request] = Encoder::Decode<PaymentTerms>(terms);
    GameDatabase::instance()->AddCurrency(currency, -count);
    Report({count, currency}, purpose);
}

Routine AskAndSell(std::function<void()> give) {
    if (!ActivateDevice::isOwnTurn()) {
        // Lives until the end of this block, so it covers just the time of the question to the
        // service.
        const Waiting waiting(Texts::ConnectingToServer());
        co_await ActivateDevice::AskWhoseTurn();
    }
    // Has to be looked up again, as the answer may have changed it. The goods are given before the
    // save, so that the save contains them.
    if (ActivateDevice::isOwnTurn()) {
        give();
        GameSaver::SavePurchase();
    } else if (MainMenu::playerAlreadyConnected) {
        TellOtherDevice();
    } else {
        TellConnectionError();
    }
}

} // namespace

void ShowPrice(Label& label, const Price& price, std::string (*textOf)(int64_t)) {
    label.setText(textOf(price.count));
    auto* color = label.Find<PriceColor>();
    // The usual colour is taken only when the component is added. On later calls the label may be
    // red already, and red would become its usual colour.
    if (!color) color = &label.object().Add<PriceColor>([&](PriceColor& added) { added.usual = label.color(); });
    // A changed price ends the grace time, so one the player can't pay turns red without delay.
    // Showing the same price again leaves the grace time running.
    if (std::exchange(color->price, price) != price) color->grace.End();
}

bool Afford(const Price& price) { return Afford(price, price.currency); }

bool Afford(const Price& price, CurrencyType offered) {
    if (GameDatabase::instance()->CanBuy(price)) return true;
    if (GameMainMenu* menu = GameMainMenu::instance()) menu->ShowStore(offered, true);
    return false;
}

bool HasRoom(CurrencyType currency, int count) {
    const GameDatabase& database = *GameDatabase::instance();
    // Adds in 64 bits, because 2,000,000,000 + 500,000,000 would overflow an int. Reaching the
    // limit exactly is still allowed.
    if (int64_t{database.GetCurrencyCount(currency)} + count <= database.GetMaxCurrencyLimit(currency)) return true;
    const bool isGold = currency == CurrencyType::Gold;
    Framework::InfoDialog::Show(isGold ? Texts::Golds() : Texts::Cash_Currency(),
                                Framework::Localization::GetText("PurseFullMSG"));
    return false;
}

// The menu runs the routine, so the sale goes on if the screen that began it is closed. There must
// be a menu.
void Sell(std::function<void()> give) { GameMainMenu::instance()->Start(AskAndSell(std::move(give))); }

void Report(const Price& price, std::string_view purpose) {
    if (price.currency == CurrencyType::Gold && !purpose.empty()) Analytics::SpendGold(purpose, price.count);
}

bool Pay(const Price& price, std::string_view purpose) {
    if (!Afford(price)) return false;
    GameDatabase::instance()->Buy(price, 1);
    Report(price, purpose);
    return true;
}

void Reward(CurrencyType currency, int count) {
    GameDatabase::instance()->AddCurrency(currency, count);
    if (GameMainMenu* menu = GameMainMenu::instance()) menu->transaction->ShowReward(currency, count);
}

const OpenDeal Payment("PAYMENT", TakePrice);

OpenDeal::Terms TermsOf(const Price& price, const std::string& purpose, const std::vector<uint8_t>& request) {
    return Encoder::Encode(PaymentTerms{price.count, price.currency, purpose, request});
}

std::string QuestionWhetherToBuy(std::string_view goods, int gold) {
    return NumberText::Format(Texts::AUSBuy(), goods, Framework::Format::ConvertPrice(gold));
}

void Ask(std::string title, std::string question, std::function<void()> onYes) {
    const GameMainMenu* menu = GameMainMenu::instance();
    if (!menu) return onYes();
    // The new question is dropped, and its onYes is never called.
    if (menu->askSmall->isBusy()) return;
    const auto answered = [onYes = std::move(onYes)](DialogResult answer) {
        if (answer == DialogResult::Yes) onYes();
    };
    menu->askSmall->ShowDialog(std::move(title), std::move(question), answered,
                               {{Texts::Yes(), DialogResult::Yes}, {Texts::No(), DialogResult::No}});
}

void AskAndPay(const Price& price, std::string purpose, std::string title, std::string question,
               std::function<void()> grant) {
    // Checked before asking, so a player with too little money gets the offer of the store instead
    // of a question. Pay checks again after the Yes, as the money may have changed while the
    // dialog was open, and without payment nothing is granted.
    if (!Afford(price)) return;
    Ask(std::move(title), std::move(question), [price, purpose = std::move(purpose), grant = std::move(grant)] {
        if (Pay(price, purpose)) grant();
    });
}

} // namespace Olvex::Game::Till
