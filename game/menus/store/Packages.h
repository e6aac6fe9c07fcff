// The store's offers of gold, cash and loot boxes. Each fills itself when it is switched on.
#pragma once

#include "game/database/offers/MyIAPMarketDefinition.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// For real money. There is no step for the payment: its button grants it.
class CurrencyPackageItem : public Engine::Component {
public:
    size_t packageIndex = 0; // among the store's packages
    Engine::Ref<Engine::Label> count, extra, price;
    Engine::Ref<Engine::Label> prePrice, offPercent;
    Engine::Ref<Engine::Object> prePriceSign, offSign; // seen during a discount

    void Buy();

    void Enabled() override;

private:
    MyIAPMarketDefinition::CurrencyOffer package_; // as the table of prices has it today
};

// For money of the game.
class ExchangePackageItem : public Engine::Component {
public:
    size_t packageIndex = 0; // among the store's changes
    Engine::Ref<Engine::Label> extraPercent;
    Engine::Ref<Engine::Object> offSign; // seen when it gives more for the money than the smallest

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

    void Buy(); // without a question

    void Enabled() override;
};

} // namespace Olvex::Game
