/*
 * Switches between on and off by tap or by code, both through setOn, which shows the mark and
 * reports the change.
 */
#include "engine/canvas/controls/Toggle.h"

#include "engine/canvas/Graphic.h"
#include "engine/objects/Object.h"

namespace Engine {

void Toggle::setOn(bool on) {
    if (!Replace(on_, on)) return;
    ShowMark();
    const ToggleGroup* group = on ? object().FindAbove<ToggleGroup>() : nullptr;
    if (group) {
        for (Toggle* other : group->object().FindAllBelow<Toggle>(true)) {
            // Turning off looks up no group, so this goes no deeper. The others report their
            // change before this one does.
            if (other != this) other->setOn(false);
        }
    }
    changed(on);
}

void Toggle::Enabled() {
    Selectable::Enabled();
    ShowMark();
}

void Toggle::Clicked(const Pointer&) {
    if (usable() && !(on_ && object().FindAbove<ToggleGroup>())) setOn(!on_);
}

void Toggle::ShowMark() const {
    if (mark) mark->setEnabled(on_);
}

} // namespace Engine
