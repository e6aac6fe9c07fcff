// Helpers for lists that are longer than their box.
#pragma once

#include <string>

#include "content/pictures/Plates.h"
#include "content/widgets/Spot.h"
#include "engine/canvas/layout/Layout.h"

namespace Engine {
class Object;
}

namespace Olvex::Content::Menus {

// Makes a box scroll. Returns its content, whose length the caller must set.
Engine::Object& MakeScroll(Engine::Object& box, Engine::Axis axis);

// A scrolling list whose rows all exist at once, each as high as it needs. Returns their parent.
Engine::Object& AddColumn(Engine::Object& parent, std::string name, const Widgets::Spot& spot);

// The space around the rows, so that the mask doesn't cut off the edges of their plates.
inline constexpr int ListMargin = static_cast<int>(Plates::Overhang);
inline constexpr Engine::Padding ListPadding{ListMargin, ListMargin, ListMargin, ListMargin};

} // namespace Olvex::Content::Menus
