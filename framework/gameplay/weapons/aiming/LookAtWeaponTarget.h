// Makes an object face the target of a weapon at once, without limits.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework::Weapons {

class Weapon;

class LookAtWeaponTarget : public Engine::Component {
public:
    Engine::Ref<Weapon> weapon;

    void FrameStep() override;
};

} // namespace Olvex::Framework::Weapons
