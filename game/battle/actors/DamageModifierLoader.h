// Gives an object the damage modifier of its side.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class DamageModifier;
}

namespace Olvex::Game {

// Reads the side from the object's layer, which is set a moment after the battle has begun. An object without a Health
// stays as it is.
class DamageModifierLoader : public Engine::Component {
public:
    Engine::Ref<Framework::DamageModifier> player;
    Engine::Ref<Framework::DamageModifier> opponent;

    void Started() override;

private:
    Engine::Routine Load();
};

} // namespace Olvex::Game
