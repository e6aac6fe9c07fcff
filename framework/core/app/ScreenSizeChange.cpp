/*
 * Compares the display's size with a stored copy; a change is reported once, because noticing it
 * also updates the copy.
 */
#include "framework/core/app/ScreenSizeChange.h"

#include "engine/picture/Display.h"

namespace Olvex::Framework {

using Engine::Display;

bool ScreenSizeChange::IsChanged() {
    if (width_ == Display::width() && height_ == Display::height()) return false;
    Reset();
    return true;
}

void ScreenSizeChange::Reset() {
    width_ = Display::width();
    height_ = Display::height();
}

} // namespace Olvex::Framework
