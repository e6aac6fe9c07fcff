// What happens to an object while its animator is in a state.
#pragma once

#include "engine/animation/Animator.h"

namespace Engine {

// Set up once in the controller; each animator has a copy of its own. While one state goes over into another, both
// report. A state may be entered and left without a frame in between.
class StateHook {
public:
    virtual ~StateHook() = default;

    virtual void Entered() {}
    virtual void Frame(float /*time*/) {} // each later frame; the share of the state played so far, 1.5 in its 2nd loop
    virtual void Left() {}

protected:
    Animator& animator() const { return *animator_; }
    template <class T>
    T* Find() const { // on the animator's object
        return animator_->Find<T>();
    }

private:
    friend class Animator;

    Animator* animator_ = nullptr;
};

} // namespace Engine
