// All screens show their prices and take the player's money with these functions.
//
//     Till::ShowPrice(*label, tags.refillPrice);
//     if (Till::Pay(tags.refillPrice, "Dogtag")) tags.RefillAll();
//     Till::AskAndPay(price, "Cash", title, question, [offer] { Grant(offer); });
#pragma once

#include <functional>
#include <string>

#include "framework/text/Format.h"
#include "game/database/Economy.h"
#include "game/net/OpenDeal.h"
#include "game/wire/Encoder.h"

namespace Engine {
class Label;
}

namespace Olvex::Game::Till {

// Writes the price into the label, which from then on is red while the player has too little. On a button that is off
// it isn't, but as grey as the button.
void ShowPrice(Engine::Label& label, const Price& price, std::string (*textOf)(int64_t) = Framework::Format::Convert);

// Returns whether the player has enough money. If not, asks him whether to open the store, on the tab that sells the
// price's currency (or `offered`).
bool Afford(const Price& price);
bool Afford(const Price& price, CurrencyType offered);

// Returns whether the player can have so much more of this money. If not, tells him so: there is a limit, and what he
// got above it would be lost.
bool HasRoom(CurrencyType currency, int count);

// Gives the player what he buys for real money, and has it uploaded at once. When the device has just woken, another
// one may be playing the account, and the goods would be lost with this device's record. So the service is asked first,
// and the player is told if he can't buy. `give` must capture values and Refs only.
void Sell(std::function<void()> give);

void Report(const Price& price, std::string_view purpose); // tells the analytics what gold was spent on

// Takes the price, reports spent gold under `purpose` (unless that is empty), and has the game saved. If the player has
// too little, offers the store like Afford and returns false.
bool Pay(const Price& price, std::string_view purpose = {});

// Gives the player money as a reward, and shows it to him if he is in the menu.
void Reward(CurrencyType currency, int count);

extern const OpenDeal Payment;
OpenDeal::Terms TermsOf(const Price& price, const std::string& purpose, const std::vector<uint8_t>& request);

// Sends a call by which the service does something for the price, and takes the price once that is done, as Pay does.
// If the player has spent his money meanwhile, takes what is left.
template <class Call>
Engine::Routine PayFor(std::shared_ptr<Call> call, Price price, std::string purpose = {}) {
    if (price.count > 0) {
        co_await Payment.Strike(call, TermsOf(price, purpose, ServerEncoding::Encoder::Encode(call->request)));
    } else {
        co_await Answered(*call);
    }
}

// Begins an upgrade of a unit, an ability or a weapon if the player can pay for it. The upgrade's task takes the price
// itself when it is created.
template <class Item>
bool BeginUpgrade(Item& item, std::string_view purpose, CurrencyType offered) {
    const Price price = item.upgrade().price();
    if (!Afford(price, offered)) return false;
    item.CreateUpgradeTask();
    Report(price, purpose);
    return true;
}

// The question whether to buy these goods for so much gold. The question's title says what kind of goods they are.
std::string QuestionWhetherToBuy(std::string_view goods, int gold);

// Asks the player for a Yes or No. Does nothing while another question is open. Outside the menu the answer is Yes. The
// function must capture values and Refs only.
void Ask(std::string title, std::string question, std::function<void()> onYes);
void AskAndPay(const Price& price, std::string purpose, std::string title, std::string question,
               std::function<void()> grant);

} // namespace Olvex::Game::Till
