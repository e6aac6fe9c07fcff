// The base of classes that react while an animator is in a certain state.
#pragma once

#include "engine/animation/Animator.h"

namespace Engine {

// Hooks are set up once in the controller, and each animator gets a copy. During a transition both states report. A
// state may be entered and left without a frame in between.
class StateHook {
public:
    virtual ~StateHook() = default;

    virtual void Entered() {}
    virtual void Frame(float /*time*/) {} // in each later frame; time: the share played so far, 1.5 in its 2nd loop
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
