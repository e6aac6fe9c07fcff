// Components that activate other objects: in turn, at random, or after a delay.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// Enables the colliders of its object one after the other, whenever the object is activated.
class ActivateColliderSequence : public Engine::Component {
public:
    float interval = 0.1f; // seconds between two colliders

    void Enabled() override;
    void Disabled() override;

private:
    Engine::Routine SwitchOnInTurn();

    Engine::RoutineId routine_;
};

// Activates one of its objects at random and deactivates the others, whenever its own object is activated.
class RandomActive : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> objects;

    void Enabled() override;
};

// Deactivates its target for a random time, whenever its own object is activated.
class RandomDelayEnable : public Engine::Component {
public:
    float min = 1; // seconds
    float max = 2;
    Engine::Ref<Engine::Object> target;

    void Enabled() override;
};

// Deactivates its target for one frame, whenever its own object is activated. This restarts whatever the target does
// when it is activated.
class Reactive : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;

    void Enabled() override;
};

// Activates the objects of a list one after the other.
class SequenceActive : public Engine::Component {
public:
    float interval = 0.1f; // seconds between two objects

    void Add(Engine::Object* item); // `item` is inactive until its turn; none: a pause of one interval
    void Clear();
    float duration() const { return interval * static_cast<float>(objects_.size()); }

    void FrameStep() override;

private:
    std::vector<Engine::Ref<Engine::Object>> objects_;
    size_t index_ = 0;
    Framework::TimeWatch watch_;
};

// Deactivates its object as soon as it is created, whatever the language is.
class DisableIfFa : public Engine::Component {
public:
    void Created() override;
};

} // namespace Olvex::Game
