// The small health bars that float over units.
#pragma once

#include "engine/base/Transient.h"
#include "engine/math/Color.h"
#include "engine/math/Vector3.h"
#include "framework/core/StaticBehaviour.h"

namespace Engine {
class Image;
}
namespace Olvex::Framework {
class Health;
struct HealthChangeEventArgs;
} // namespace Olvex::Framework

namespace Olvex::Game {

class UnitKevlarBar;

// Follows its unit in the world, upright and facing the same way as the camera. Removes itself when the unit dies or
// the battle ends.
class ActorHealthHud : public Framework::StaticBehaviour {
public:
    Engine::Ref<Engine::Object> background; // the parent of all that is visible
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Image> border;
    Engine::Ref<UnitKevlarBar> kevlarBar; // may be none

    // Only the height of `offset` counts.
    void SetHealth(Framework::Health& health, Engine::Object& reference, const Engine::Vector3& offset,
                   const Engine::Color& color);

    void Enabled() override;
    void LateStep() override { Follow(); }

private:
    void OnChange(Framework::Health&, const Framework::HealthChangeEventArgs&) { UpdateFill(); }
    void UpdateFill();
    void Follow();

    Engine::Ref<Framework::Health> health_;
    Engine::Ref<Engine::Object> reference_;
    Engine::Vector3 offset_;
};

// Gives its actor a health bar whenever he enters the battle, if the player's options ask for one. The two commanders
// never get one. Belongs on the actors' templates.
class ActorHealthHudSpawner : public Engine::Component {
public:
    Engine::Ref<Engine::Object> prefab; // a template with an ActorHealthHud
    Engine::Ref<Engine::Object> head;
    Engine::Vector3 offset{0, 0.4f, 0};

    void Enabled() override;

private:
    Engine::Routine Spawn();

    Engine::Transient<Engine::Ref<ActorHealthHud>> bar_;
};

} // namespace Olvex::Game
