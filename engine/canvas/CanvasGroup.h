// Settings for everything below an object of a canvas.
#pragma once

#include "engine/canvas/CanvasComponent.h"

namespace Engine {

class CanvasGroup : public CanvasComponent {
public:
    float alpha() const { return alpha_; } // multiplies that of all below it
    void setAlpha(float alpha);

    bool interactable() const { return interactable_; } // whether controls below it can be used
    void setInteractable(bool on);

    bool catchesTouches = true;  // whether anything below it does
    bool ignoresParents = false; // the groups above it don't count for what is below

    static bool IsInteractable(const Object& object); // by its own group and those above it

private:
    float alpha_ = 1;
    bool interactable_ = true;
};

} // namespace Engine
