// Offers that come now and then for a few hours: a unit and a weapon ahead of their rank, and gold for much cash.
#pragma once

#include <optional>

#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/ProfileStates.h"

namespace Olvex::Game {

class UnitEntity;
class WeaponEntity;

// The profile stores the offers, the start of their period and the exchange rate. Whether new offers are due is checked
// only when the game starts, or has taken over the player from another device.
class BlackMarket : public Entity, public Framework::Singleton<BlackMarket> {
public:
    // Items that will be unlocked soonest come first.
    struct UnitEntityRankComparer {
        bool operator()(const UnitEntity* a, const UnitEntity* b) const;
    };
    struct WeaponEntityRankComparer {
        bool operator()(const WeaponEntity* a, const WeaponEntity* b) const;
    };

    int interval = 48;   // longest time between two restocks, in hours
    int payDuration = 3; // hours in which the offers can be bought

    void BeginVisit() { Start(RestockIfDue()); }

    float timeLeftToFinish() const; // seconds
    bool hasSuggestion() const;     // something that the player should be told about
    bool hasMoneySug() const;       // the player has enough cash for a worthwhile exchange

    void ValidateItems(); // removes offers of items that are bought, sold for less elsewhere, or no longer exist
    void Restock();
    std::optional<BlackMarketOffer> PickRandomUnit() const; // none if no locked unit is sold for gold
    std::optional<BlackMarketOffer> PickRandomWeapon() const;

    void Created() override;
    void Started() override { BeginVisit(); }

private:
    Engine::Routine RestockIfDue();
    std::optional<double> HoursSinceStart() const;
};

} // namespace Olvex::Game
