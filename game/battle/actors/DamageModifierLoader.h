// Gives an object the damage modifier of the side that it turns out to be on.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Framework {
class DamageModifier;
}

namespace Olvex::Game {

// It goes by the object's layer, which is settled a moment after the battle has begun. It leaves an object without a
// Health alone.
class DamageModifierLoader : public Engine::Component {
public:
    Engine::Ref<Framework::DamageModifier> player;
    Engine::Ref<Framework::DamageModifier> opponent;

    void Started() override;

private:
    Engine::Routine Load();
};

} // namespace Olvex::Game
