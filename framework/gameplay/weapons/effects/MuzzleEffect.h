// The base class of effects at a weapon's muzzle.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Weapons {

class Weapon;

// Needs an object of its own, which is active only while the effect is visible. In a template the object must be
// active; the effect hides itself when it is created.
class MuzzleEffect : public DynamicBehaviour {
public:
    Engine::Ref<Weapon> weapon;
    std::vector<Engine::Ref<Engine::Object>> particle; // a template for each slot; spawned whenever the effect appears

    void Created() override;
    void Enabled() override;
    void Disabled() override;

protected:
    void Show(bool shown);
};

} // namespace Olvex::Framework::Weapons
