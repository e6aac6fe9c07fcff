// Ghosts that a dashing figure leaves behind.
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

// Freezes the pose of each skinned mesh below its object into a copy that fades, and is then used again. The copies
// are objects of their own in the scene; they vanish when the trail is switched off, and go with it.
class CharacterTrail : public Engine::Component {
public:
    // A copy.
    struct MeshLifeTime {
        float lifeTime = 0; // seconds that are left
        Engine::Ref<Engine::Mesh> mesh;
        Engine::Ref<Engine::Object> object;
        Engine::Ref<Engine::MeshRenderer> renderer;
    };

    float refreshRate = 0.1f;                    // seconds between two copies, at most
    float distanceRate = 1;                      // and metres
    float lifeTime = 1;                          // seconds in which one fades
    Engine::Ref<Engine::Object> pivot;           // where they are put; none: at its own object
    Engine::Ref<Engine::Material> material;      // one whose colour can fade
    Engine::Ref<Engine::TrailRenderer> renderer; // emits while the trail is active; may be none

    bool isActive() const { return isActive_; } // it makes copies; those that are there fade in any case
    void setIsActive(bool active);

    // For a skinned mesh, by their order below the object: at the pivot, with all its life before it.
    MeshLifeTime& GetFreeMesh(int index);

    void ValuesEdited() override;
    void Created() override;
    void FrameStep() override;
    void Disabled() override;
    void Destroyed() override;

protected:
    virtual void Fade(Engine::Material& own, float share); // from 1 to 0

private:
    struct Source {
        Engine::Ref<Engine::SkinnedRenderer> skin;
        std::vector<MeshLifeTime> copies; // the oldest first
    };

    MeshLifeTime MakeCopy(const Engine::SkinnedRenderer& skin);
    void LeaveCopies();
    void Age(std::vector<MeshLifeTime>& copies);

    Engine::Transient<std::vector<Source>> sources_;
    int meshCounter_ = 0;
    bool isActive_ = false;
    TimeWatch refreshWatch_;
    Engine::Vector3 lastPosition_; // at the last copy or switch
};

} // namespace Olvex::Framework::Effects
