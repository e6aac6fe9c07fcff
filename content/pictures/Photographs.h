// Pictures that are taken of the models, on nothing and all in one light. Without a painter they are empty.
#pragma once

#include "engine/math/Vector2.h"
#include "engine/picture/painting/Bitmap.h"

namespace Olvex::Content::Pictures {

Engine::Bitmap PhotographBuddy(int index, const Engine::Vector2& size); // of the soldiers, from the belt up

} // namespace Olvex::Content::Pictures
