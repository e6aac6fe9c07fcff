// Settings for an object of a canvas and everything below it.
#pragma once

#include "engine/canvas/CanvasComponent.h"

namespace Engine {

class CanvasGroup : public CanvasComponent {
public:
    float alpha() const { return alpha_; } // multiplies the opacity of the object and all below
    void setAlpha(float alpha);

    bool interactable() const { return interactable_; } // whether controls below it react
    void setInteractable(bool on);

    bool catchesTouches = true;  // false: neither the object nor anything below it catches touches
    bool ignoresParents = false; // groups further up don't count for anything below this one

    static bool IsInteractable(const Object& object); // by its own group and those above it

private:
    float alpha_ = 1;
    bool interactable_ = true;
};

} // namespace Engine
