// The game's title for the first screens.
#pragma once

#include "content/widgets/Spot.h"

namespace Engine {
class Object;
}

namespace Olvex::Content {

constexpr float TitleHeight = 190;
void AddTitle(Engine::Object& parent, const Widgets::Span& down); // includes the line below it

} // namespace Olvex::Content
