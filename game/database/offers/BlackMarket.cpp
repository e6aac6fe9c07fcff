#include "game/database/offers/BlackMarket.h"

#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::DateTime;
using Engine::Random;
using Engine::TimeSpan;
using Framework::MinMax;
using Framework::UniversalTime;

namespace {

constexpr int FirstSuggestedRank = 6;
constexpr float OfferChance = 0.7f;      // that a unit is offered, and that a weapon is
constexpr float ExchangeOnlyMiss = 0.4f; // chance that it stays closed if it has only the exchange
constexpr int WorthwhileExchange = 700;  // gold
constexpr Framework::MinMaxInt ExchangeFactors{85'076, 127'540};

// The offer is drawn from the `nearest` items that will be unlocked soonest. Its price is multiplied by `markup`.
struct Terms {
    int nearest;
    MinMax markup;
};
constexpr Terms UnitTerms{3, {1.8f, 2.2f}};
constexpr Terms WeaponTerms{5, {1.6f, 2.0f}};

template <class Item, class Comparer>
const Item* PickLocked(const std::vector<Engine::Ref<Item>>& items, const Terms& terms, const Comparer& nearerFirst) {
    std::vector<const Item*> candidates;
    for (const Engine::Ref<Item>& item : items) {
        const bool isForGold = item->buyPrice.currency == CurrencyType::Gold;
        if (isForGold && item->isLocked() && !item->isValuePack()) candidates.push_back(item.get());
    }
    if (candidates.empty()) return nullptr;
    std::ranges::stable_sort(candidates, nearerFirst);
    const int choices = std::min(static_cast<int>(candidates.size()), terms.nearest);
    return candidates[static_cast<size_t>(Random::Range(0, choices))];
}

int MarkUp(int price, const Terms& terms) {
    return Engine::Round::HalfToEven(static_cast<float>(price) * terms.markup.Random());
}

bool IsStillForSale(const BlackMarketOffer& offer) {
    const Entity* entity = GameDatabase::instance()->GetEntityInChildren(offer.id());
    // Unlike a weapon, a unit comes without trained levels. So once the rank has opened it, its own page sells the same
    // for half the price.
    if (const auto* unit = dynamic_cast<const UnitEntity*>(entity)) return !unit->isBought() && unit->isLocked();
    if (const auto* weapon = dynamic_cast<const WeaponEntity*>(entity)) return !weapon->isBought();
    return entity != nullptr;
}

void StartIn(double hours) {
    SaveGame::profile().blackMarketStartTime = (UniversalTime::now() + TimeSpan::FromHours(hours)).toBinary();
}

} // namespace

bool BlackMarket::UnitEntityRankComparer::operator()(const UnitEntity* a, const UnitEntity* b) const {
    return a->unlockRank < b->unlockRank;
}

bool BlackMarket::WeaponEntityRankComparer::operator()(const WeaponEntity* a, const WeaponEntity* b) const {
    return a->realUnlockRank() < b->realUnlockRank();
}

void BlackMarket::Created() {
    Claim(*this);
    Entity::Created();
}

Engine::Routine BlackMarket::RestockIfDue() {
    while (!SaveGame::myInstance() || !SaveGame::myInstance()->isDatabaseLoaded()) co_await Engine::Seconds(1);
    if (SaveGame::profile().blackMarketStartTime() == 0) StartIn(interval);
    const std::optional<double> hours = HoursSinceStart();
    if (!hours) co_return;
    const double hoursToGo = Random::Range(interval - interval / 4, interval) - *hours;
    if (hoursToGo > 2 * interval) { // the clock has been set back
        StartIn(interval);
    } else if (hoursToGo < 0) {
        Restock();
    }
}

// None if the stored start is no valid date. Then the period counts as over, and its offers are removed.
std::optional<double> BlackMarket::HoursSinceStart() const {
    Profile& profile = SaveGame::profile();
    if (const auto start = DateTime::TryFromBinary(profile.blackMarketStartTime())) {
        return (UniversalTime::now() - *start).totalHours();
    }
    StartIn(-payDuration);
    profile.blackItems = std::vector<BlackMarketOffer>();
    return std::nullopt;
}

float BlackMarket::timeLeftToFinish() const {
    const double hours = HoursSinceStart().value_or(payDuration);
    if (hours < 0) return 0; // it hasn't opened yet
    return static_cast<float>(std::max(payDuration - hours, 0.0) * 3600);
}

bool BlackMarket::hasSuggestion() const {
    return GameDatabase::instance()->rank() >= FirstSuggestedRank && timeLeftToFinish() > 0 &&
           (!SaveGame::profile().blackItems().empty() || hasMoneySug());
}

bool BlackMarket::hasMoneySug() const {
    const int64_t factor = SaveGame::profile().exchangeFactor();
    return factor >= 1 && database()->GetCurrencyCount(CurrencyType::Cash) > factor * WorthwhileExchange;
}

void BlackMarket::ValidateItems() {
    Profile& profile = SaveGame::profile();
    std::vector<BlackMarketOffer> offers = profile.blackItems();
    if (std::erase_if(offers, std::not_fn(IsStillForSale)) > 0) profile.blackItems = std::move(offers);
}

void BlackMarket::Restock() {
    std::vector<BlackMarketOffer> offers;
    for (const auto pick : {&BlackMarket::PickRandomUnit, &BlackMarket::PickRandomWeapon}) {
        if (Random::value() >= OfferChance) continue;
        if (const auto offer = (this->*pick)()) offers.push_back(*offer);
    }
    Profile& profile = SaveGame::profile();
    profile.exchangeFactor = ExchangeFactors.Random();
    profile.blackItems = offers;

    // Without anything to sell it stays closed, and tries again after half the time.
    const bool opens = !offers.empty() || (hasMoneySug() && Random::value() > ExchangeOnlyMiss);
    StartIn(opens ? 0 : -0.5 * interval);
}

std::optional<BlackMarketOffer> BlackMarket::PickRandomUnit() const {
    const UnitEntity* unit = PickLocked(Units::instance()->normalUnits(), UnitTerms, UnitEntityRankComparer());
    if (!unit) return std::nullopt;
    BlackMarketOffer offer;
    offer.id = unit->id;
    offer.price = MarkUp(unit->buyPrice.count, UnitTerms);
    offer.tier = unit->baseTier;
    offer.level = Units::GetUnitMaxUpgradeInTier(unit->baseTier - 1);
    return offer;
}

std::optional<BlackMarketOffer> BlackMarket::PickRandomWeapon() const {
    const WeaponEntity* weapon = PickLocked(Weapons::instance()->weapons(), WeaponTerms, WeaponEntityRankComparer());
    if (!weapon) return std::nullopt;
    BlackMarketOffer offer;
    offer.id = weapon->id;
    offer.price = MarkUp(weapon->buyPrice2(), WeaponTerms);
    offer.tier = 1;
    const int level = (weapon->currentLevel() + Random::Range(1, 30)) / 10 * 10 + 10; // 10, 20 or 30 for a new one
    offer.level = std::min(level, weapon->upgrade().levelCount());
    return offer;
}

} // namespace Olvex::Game
