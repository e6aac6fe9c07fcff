// How every screen takes the player's money.
//
//     if (Till::Pay(tags.refillPrice, "Dogtag")) tags.RefillAll();
//     Till::AskAndPay(price, "Cash", title, Texts::AUSBuy(), [offer] { Grant(offer); });
#pragma once

#include <functional>
#include <string>

#include "game/database/Economy.h"

namespace Olvex::Game::Till {

bool Afford(const Price& price); // else the store is offered, with the packages of that currency
bool Afford(const Price& price, CurrencyType offered);

void Report(const Price& price, std::string_view purpose); // tells the analytics what gold was spent on

// Takes it, reports gold as spent on that purpose (on none: not at all), and has the game saved. Else the store is
// offered.
bool Pay(const Price& price, std::string_view purpose = {});

// The same for an upgrade of a unit, an ability or a weapon: its task takes the price itself as it is created.
template <class Item>
bool BeginUpgrade(Item& item, std::string_view purpose, CurrencyType offered) {
    const Price price = item.upgrade().price();
    if (!Afford(price, offered)) return false;
    item.CreateUpgradeTask();
    Report(price, purpose);
    return true;
}

// Nothing happens while another question is open. The function holds values and Refs.
void Ask(std::string title, std::string question, std::function<void()> onYes);
void AskAndPay(const Price& price, std::string purpose, std::string title, std::string question,
               std::function<void()> grant);

} // namespace Olvex::Game::Till
