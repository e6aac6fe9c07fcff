// Leaves fading copies of a moving figure behind.
#pragma once

#include <vector>

#include "engine/base/Transient.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Material;
class Mesh;
class MeshRenderer;
class SkinnedRenderer;
class TrailRenderer;
} // namespace Engine

namespace Olvex::Framework::Effects {

// Copies the present pose of each skinned mesh below its object. The copies fade and are then used again. They are
// separate objects in the scene. They are hidden when the trail is disabled, and destroyed with it.
class CharacterTrail : public Engine::Component {
public:
    // One copy of a mesh.
    struct MeshLifeTime {
        float lifeTime = 0; // remaining seconds
        Engine::Ref<Engine::Mesh> mesh;
        Engine::Ref<Engine::Object> object;
        Engine::Ref<Engine::MeshRenderer> renderer;
    };

    float refreshRate = 0.1f;                    // seconds until the next copy
    float distanceRate = 1;                      // or metres, if they are covered earlier
    float lifeTime = 1;                          // seconds until a copy has faded
    Engine::Ref<Engine::Object> pivot;           // gives the copies their position and rotation; none: its own object
    Engine::Ref<Engine::Material> material;      // its colour's opacity must have an effect
    Engine::Ref<Engine::TrailRenderer> renderer; // emits only while the trail is active; may be none

    bool isActive() const { return isActive_; } // whether new copies are made; existing ones fade in any case
    void setIsActive(bool active);

    // A copy for the skinned mesh with this index, placed at the pivot with its full lifetime.
    MeshLifeTime& GetFreeMesh(int index);

    void ValuesEdited() override;
    void Created() override;
    void FrameStep() override;
    void Disabled() override;
    void Destroyed() override;

protected:
    virtual void Fade(Engine::Material& own, float share); // `share` falls from 1 to 0

private:
    struct Source {
        Engine::Ref<Engine::SkinnedRenderer> skin;
        std::vector<MeshLifeTime> copies; // oldest first
    };

    MeshLifeTime MakeCopy(const Engine::SkinnedRenderer& skin);
    void LeaveCopies();
    void Age(std::vector<MeshLifeTime>& copies);

    Engine::Transient<std::vector<Source>> sources_;
    int meshCounter_ = 0;
    bool isActive_ = false;
    TimeWatch refreshWatch_;
    Engine::Vector3 lastPosition_; // at the last copy, or when it was last switched
};

} // namespace Olvex::Framework::Effects
