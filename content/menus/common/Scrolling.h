// What lists are made of that are longer than their box.
#pragma once

#include <string>

#include "content/pictures/Plates.h"
#include "content/widgets/Spot.h"
#include "engine/canvas/layout/Layout.h"

namespace Engine {
class Object;
}

namespace Olvex::Content::Menus {

// Gives the content, which has no length yet.
Engine::Object& MakeScroll(Engine::Object& box, Engine::Axis axis);

// Rows below each other that are all there at once, each as high as it needs to be. Gives their parent.
Engine::Object& AddColumn(Engine::Object& parent, std::string name, const Widgets::Spot& spot);

// Around the rows: the mask must not cut the edge of a plate.
inline constexpr int ListMargin = static_cast<int>(Plates::Overhang);
inline constexpr Engine::Padding ListPadding{ListMargin, ListMargin, ListMargin, ListMargin};

} // namespace Olvex::Content::Menus
