// What all commanders share: health that grows with the rank, and a set of animation clips for each kind of weapon.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/math/Curve.h"
#include "framework/core/Singleton.h"
#include "framework/core/values/MinMax.h"
#include "game/database/Economy.h"
#include "game/database/equipment/PlayerAnimationType.h"

namespace Engine {
class AnimatorController;
}

namespace Olvex::Game {

class EntityCurves;

class PlayerEntity : public Entity, public Framework::Singleton<PlayerEntity> {
public:
    struct AnimationData {
        std::string name; // the name of the type
        PlayerAnimationType type = PlayerAnimationType::Rifle;
        Engine::Ref<Engine::AnimatorController> controller;
    };

    Framework::MinMax health{100, 300}; // from rank 0 to the last, along the curve on its object
    // For each type of mission: by his rank, the factor for his health when he plays it alone.
    std::array<Engine::Curve, 4> healthInMission;
    std::vector<AnimationData> animations;

    float minHealth() const { return health.min; }
    float maxHealth() const { return health.max; }
    float GetHealth(int rank) const;
    int BattleBallance(int rank) const; // `rank` itself, or with equal settings the lower rank of the two sides

    float playerHealth() const;
    float healthFillAmount() const; // the position of playerHealth in the range, 0 to 1

    // These two need the battle's opponent.
    float opponentHealth() const; // less at low ranks, and never far from what the player's rank gives
    float coopFriendHealth() const;

    void Created() override;
    void ValuesEdited() override;

private:
    Engine::Ref<EntityCurves> curves_;
};

} // namespace Olvex::Game
