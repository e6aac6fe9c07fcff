// The base of the controls that a player uses.
#pragma once

#include "engine/canvas/CanvasComponent.h"
#include "engine/canvas/controls/Pointer.h"
#include "engine/canvas/controls/Selection.h"
#include "engine/math/Color.h"
#include "engine/objects/RoutineId.h"

namespace Engine {

class Graphic;

// The colours of a control's states. They multiply the colour of its graphic.
struct ControlColors {
    Color normal = Color::White;
    Color highlighted{0.95f, 0.95f, 0.95f}; // the mouse is over it
    Color pressed{0.8f, 0.8f, 0.8f};
    Color selected = Color::Clear; // Clear: a selected control looks like the others
    Color disabled{0.8f, 0.8f, 0.8f, 0.5f};
    float multiplier = 1;  // multiplies all these colours
    float fadeTime = 0.1f; // seconds from one to the next

    bool operator==(const ControlColors&) const = default;
};

// For a component on a control's object that shows the state by more than a colour.
class ControlLook {
public:
    enum class State : uint8_t { Resting, Pressed, Disabled };

    virtual void Show(State state) = 0; // called whenever the state may have changed

protected:
    ~ControlLook() = default;
};

class Selectable : public CanvasComponent, public PressTarget, public SelectionTarget {
public:
    bool interactable() const { return interactable_; } // its own setting
    void setInteractable(bool on);
    bool usable() const; // whether it and all groups around it are interactable

    const ControlColors& colors() const { return colors_; }
    void setColors(const ControlColors& colors);
    Ref<Graphic> colored; // the graphic that shows the state; none: the one on the same object

    void ShowState(bool atOnce = false);

    void Enabled() override;
    void Disabled() override;
    void PointerCame() override;
    void PointerLeft() override;
    void Pressed(const Pointer& pointer) override;
    void Released(const Pointer& pointer) override;
    void Selected() override { ShowState(); }
    void Deselected() override { ShowState(); }

private:
    struct State {
        int over = 0;    // number of pointers over it
        int pressed = 0; // number of pointers that press it
        Color shown = Color::White;
        RoutineId fading;
    };

    bool heldDown() const { return state_->pressed && state_->over; }
    const Color& stateColor() const;
    void ShowColor(bool atOnce);
    Routine Fade(Ref<Graphic> graphic, Color to);

    bool interactable_ = true;
    ControlColors colors_;
    Transient<State> state_;
};

} // namespace Engine
