// What the store sells.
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
    // For money of the game.
    struct ExchangeOffer {
        std::string productId;
        CurrencyType source = CurrencyType::Gold;
        int sourceCredits = 0;
        CurrencyType dest = CurrencyType::Cash;
        int destCredits = 0;
        int extraPercent = 0; // that it gives more than the smallest one
    };
    // For real money.
    struct CurrencyOffer {
        std::string productId;
        CurrencyType currency = CurrencyType::Gold;
        int credits = 0;
        int extra = 0; // credits on top
        int price = 0;
    };

    static constexpr size_t CoinPacks = 6;

    std::vector<ExchangeOffer> changes; // first the coin packs, which give cash for gold; then the loot boxes
    std::vector<CurrencyOffer> packages;

    void UpdateCoinPacks(); // to the player's rank: to be called before they are shown

    static const CurrencyOffer& GetPackage(std::string_view productId); // an empty one when there is none
    static std::string PiggyBankId(int level) { return "PiggyBank" + std::to_string(level); }
    static std::string DailyGoldId(int level) { return "DailyGold" + std::to_string(level); }

    void Created() override { Claim(*this); }

private:
    std::optional<int> preRank_; // that the coin packs were worked out for
};

} // namespace Olvex::Game
