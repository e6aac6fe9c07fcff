// The store's offers of gold, cash and loot boxes. Each is refreshed when its object is activated.
#pragma once

#include "game/database/offers/MyIAPMarketDefinition.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// An offer for real money. There is no payment in this build: the button gives the package at once.
class CurrencyPackageItem : public Engine::Component {
public:
    size_t packageIndex = 0; // the index in the store's `packages`
    Engine::Ref<Engine::Label> count, extra, price;
    Engine::Ref<Engine::Label> prePrice, offPercent;
    Engine::Ref<Engine::Object> prePriceSign, offSign; // shown during a discount

    void Refresh();
    void Buy();

    void Created() override;
    void Enabled() override { Refresh(); }

private:
    MyIAPMarketDefinition::CurrencyOffer package_; // with the values of today's price table
};

// An offer to be paid with gold.
class ExchangePackageItem : public Engine::Component {
public:
    size_t packageIndex = 0; // the index in the store's `changes`
    Engine::Ref<Engine::Label> extraPercent;
    Engine::Ref<Engine::Object> offSign; // shown if the offer is cheaper than the smallest one

    void Enabled() override;

protected:
    const MyIAPMarketDefinition::ExchangeOffer& package() const;
};

class ChangeCurrencyPackageItem : public ExchangePackageItem {
public:
    Engine::Ref<Engine::Label> coins, golds;

    void Buy();

    void Enabled() override;
};

class LootBoxPackageItem : public ExchangePackageItem {
public:
    Engine::Ref<Engine::Label> count, price;

    void Buy(); // buys without asking

    void Enabled() override;
};

} // namespace Olvex::Game
