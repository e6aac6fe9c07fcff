// A control that reports taps.
#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/controls/Selectable.h"

namespace Engine {

class Button : public Selectable {
public:
    Event<> clicked;

    void Clicked(const Pointer&) override {
        if (usable()) clicked();
    }
};

} // namespace Engine
