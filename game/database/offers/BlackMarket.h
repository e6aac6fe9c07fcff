// Now and then, for a few hours: a unit and a weapon ahead of their rank, and gold for a great deal of cash.
#pragma once

#include <optional>

#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/ProfileStates.h"

namespace Olvex::Game {

class UnitEntity;
class WeaponEntity;

// The offers, their period and the rate of exchange are kept in the profile. Whether new ones are due is asked once,
// when the game starts.
class BlackMarket : public Entity, public Framework::Singleton<BlackMarket> {
public:
    // The nearest to being unlocked comes first.
    struct UnitEntityRankComparer {
        bool operator()(const UnitEntity* a, const UnitEntity* b) const;
    };
    struct WeaponEntityRankComparer {
        bool operator()(const WeaponEntity* a, const WeaponEntity* b) const;
    };

    int interval = 48;   // hours between two restocks, at most
    int payDuration = 3; // hours in which the offers can be bought

    float timeLeftToFinish() const; // seconds
    bool hasSuggestion() const;     // worth pointing the player to
    bool hasMoneySug() const;       // the player has so much cash that the exchange is worth it

    void ValidateItems(); // drops the offers of what is bought or gone
    void Restock();
    std::optional<BlackMarketOffer> PickRandomUnit() const; // none when no locked one is sold for gold
    std::optional<BlackMarketOffer> PickRandomWeapon() const;

    void Created() override;
    void Started() override;

private:
    Engine::Routine Open();
    void RestockIfDue();
    std::optional<double> HoursSinceStart() const;
};

} // namespace Olvex::Game
