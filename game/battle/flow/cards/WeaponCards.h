// Warcards that act on the commanders' weapons.
#pragma once

#include "game/battle/flow/cards/WarcardEntity.h"

namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

class Actor;

// More ammunition for all weapons.
class AmmoBox : public WarcardEntity {
public:
    // So much of what each slot had at first goes to its spare. Nothing happens to none, or to the dead.
    static void AddAmmo(Actor* actor, int percent);
};

// Three explosive rounds for the handgun.
class ExplosivePistol : public WarcardEntity {
public:
    static bool isEnabledForOp(); // the opponent has some left

private:
    static inline Engine::Ref<Framework::Weapons::Weapon> opWeapon_; // that got them; none once they are gone
};

} // namespace Olvex::Game
