// What the effects at a weapon's muzzle share.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Weapons {

class Weapon;

// Has an object of its own, which is active only while the effect is seen. A builder leaves it active: it hides itself
// when it is created.
class MuzzleEffect : public DynamicBehaviour {
public:
    Engine::Ref<Weapon> weapon;
    std::vector<Engine::Ref<Engine::Object>> particle; // templates by slot, spawned whenever it appears

    void Created() override;
    void Enabled() override;
    void Disabled() override;

protected:
    void Show(bool shown);
};

} // namespace Olvex::Framework::Weapons
