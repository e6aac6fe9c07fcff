// The packages of the store: gold for real money, and cash or loot boxes for gold. Its other offers, such as VIP time,
// have classes of their own.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/Singleton.h"
#include "game/database/Economy.h"

namespace Olvex::Game {

class MyIAPMarketDefinition : public Engine::Component, public Framework::Singleton<MyIAPMarketDefinition> {
public:
    // An offer for money of the game.
    struct ExchangeOffer {
        std::string productId;
        CurrencyType source = CurrencyType::Gold;
        int sourceCredits = 0;
        CurrencyType dest = CurrencyType::Cash;
        int destCredits = 0;
        int extraPercent = 0; // how much more it gives for its price than the smallest offer
    };
    // An offer for real money.
    struct CurrencyOffer {
        std::string productId;
        CurrencyType currency = CurrencyType::Gold;
        int credits = 0;
        int extra = 0; // additional credits
        int price = 0;
    };

    static constexpr size_t CoinPacks = 6;

    std::vector<ExchangeOffer> changes; // first the coin packs, which give cash for gold; then the loot boxes
    std::vector<CurrencyOffer> packages;

    void UpdateCoinPacks(); // adapts them to the player's rank; call it before they are shown

    static const CurrencyOffer& GetPackage(std::string_view productId); // an empty one when there is none
    static std::string PiggyBankId(int level) { return "PiggyBank" + std::to_string(level); }
    static std::string DailyGoldId(int level) { return "DailyGold" + std::to_string(level); }

    void Created() override { Claim(*this); }

private:
    std::optional<int> preRank_; // the rank for which the coin packs were calculated
};

} // namespace Olvex::Game
