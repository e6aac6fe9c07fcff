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

// It stands in the world, upright and facing as the camera does. It goes with its unit's life, or with the battle.
class ActorHealthHud : public Framework::StaticBehaviour {
public:
    Engine::Ref<Engine::Object> background; // all that is seen of it
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Image> border;
    Engine::Ref<UnitKevlarBar> kevlarBar; // may be none

    // Of the offset only the height counts.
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

// On the template of whoever may have a bar. Each time that he enters the battle, the user's options decide whether he
// gets one; the two commanders never do.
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
