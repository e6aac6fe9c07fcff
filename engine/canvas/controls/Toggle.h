// A control that taps turn on and off.
#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selectable.h"

namespace Engine {

class Toggle : public Selectable {
public:
    bool on() const { return on_; }
    void setOn(bool on);
    Event<bool> changed;

    Ref<Graphic> mark; // shown while it is on

    void Enabled() override;
    void Clicked(const Pointer& pointer) override;

private:
    void ShowMark() const;

    bool on_ = false;
};

// At most one toggle below a group is on: turning it on turns off the others, and a tap doesn't turn it off.
class ToggleGroup : public Component {};

} // namespace Engine
