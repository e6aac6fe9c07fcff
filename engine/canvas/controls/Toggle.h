// Is switched on and off by taps.
#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selectable.h"

namespace Engine {

class Toggle : public Selectable {
public:
    bool on() const { return on_; }
    void setOn(bool on);
    Event<bool> changed;

    Ref<Graphic> mark; // seen while it is on

    void Enabled() override;
    void Clicked(const Pointer& pointer) override;

private:
    void ShowMark() const;

    bool on_ = false;
};

// Of the toggles below it, one at most is on: switching it on switches the others off, and taps don't switch it off.
class ToggleGroup : public Component {};

} // namespace Engine
