// Components that switch other things on: in turn, by chance, or a little later.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

// The colliders of its object, one after the other, whenever it is switched on.
class ActivateColliderSequence : public Engine::Component {
public:
    float interval = 0.1f; // seconds

    void Enabled() override;
    void Disabled() override;

private:
    Engine::Routine SwitchOnInTurn();

    Engine::RoutineId routine_;
};

// Whenever it is switched on, so is just one of its objects.
class RandomActive : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Object>> objects;

    void Enabled() override;
};

// Whenever it is switched on, its target is off for a while.
class RandomDelayEnable : public Engine::Component {
public:
    float min = 1; // seconds
    float max = 2;
    Engine::Ref<Engine::Object> target;

    void Enabled() override;
};

// Whenever it is switched on, its target is off for one frame, and so begins anew.
class Reactive : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;

    void Enabled() override;
};

// Shows the items of a list one after the other.
class SequenceActive : public Engine::Component {
public:
    float interval = 0.1f; // seconds

    void Add(Engine::Object* item); // it is off until its turn; none leaves a gap
    void Clear();
    float duration() const { return interval * static_cast<float>(objects_.size()); }

    void FrameStep() override;

private:
    std::vector<Engine::Ref<Engine::Object>> objects_;
    size_t index_ = 0;
    Framework::TimeWatch watch_;
};

// Its object is switched off as soon as it is created, in every language.
class DisableIfFa : public Engine::Component {
public:
    void Created() override;
};

} // namespace Olvex::Game
