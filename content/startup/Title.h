// The game's name as the first screens show it.
#pragma once

#include "content/widgets/Spot.h"

namespace Engine {
class Object;
}

namespace Olvex::Content {

constexpr float TitleHeight = 190;
void AddTitle(Engine::Object& parent, const Widgets::Span& down); // with the line below it

} // namespace Olvex::Content
