/*
 * Scales the cash of the coin packs to the player's rank, and finds store packages by product id.
 */
#include "game/database/offers/MyIAPMarketDefinition.h"

#include "game/database/GameDatabase.h"

namespace Olvex::Game {

void MyIAPMarketDefinition::UpdateCoinPacks() {
    const int rank = GameDatabase::instance()->rank();
    if (std::exchange(preRank_, rank) == rank) return;

    const int firstCash = rank * 1500 + 2500;
    const int firstGold = changes.at(0).sourceCredits;
    // If the first pack costs 100 gold, rank 10 gives 17,500 / 100 = 175 cash per gold; a pack of
    // 500 gold with 10 percent extra then brings 96,250, cut to 96,000.
    const int64_t cashPerGold = firstGold == 0 ? 0 : firstCash / firstGold;
    for (size_t i = 0; i < CoinPacks; ++i) {
        ExchangeOffer& pack = changes.at(i);
        const int64_t plain = pack.sourceCredits * cashPerGold;
        const int64_t cash = std::min<int64_t>(plain + pack.extraPercent * plain / 100, INT32_MAX);
        constexpr int Step = 500;
        pack.destCredits = static_cast<int>(cash / Step * Step);
    }
}

const MyIAPMarketDefinition::CurrencyOffer& MyIAPMarketDefinition::GetPackage(std::string_view productId) {
    // It is static because callers receive a reference to it.
    static const CurrencyOffer none;
    if (!instance()) return none;
    const auto found = std::ranges::find(instance()->packages, productId, &CurrencyOffer::productId);
    return found == instance()->packages.end() ? none : *found;
}

} // namespace Olvex::Game
