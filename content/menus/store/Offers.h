// The contents of the store's tabs.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus::Offers {

constexpr Widgets::TextLook Amount{.style = TextStyle::Title, .outlined = true};

// A button with a label for the price. `currency` is one of the game's; none stands for real money.
struct Buying {
    Engine::Button& button;
    Engine::Label& price;
};
Buying AddBuying(Engine::Object& parent, const Widgets::Spot& spot, const char* currency = nullptr);

void AddShowpiece(Engine::Object& parent, const Widgets::Spot& spot, const std::string& icon,
                  const Engine::Color& glow = Hue::Gold);

void AddGoldPackages(Engine::Object& parent);
void AddCashPackages(Engine::Object& parent);
Engine::Object& AddPiggyBank(Engine::Object& parent, const Widgets::Spot& spot);
Engine::Object& AddValuePack(Engine::Object& parent, const Widgets::Spot& spot);
Engine::Object& AddSubscription(Engine::Object& parent, const Widgets::Spot& spot);
void AddBlackMarket(Engine::Object& tab);
void AddVIPPage(Home& home);

} // namespace Olvex::Content::Menus::Offers
