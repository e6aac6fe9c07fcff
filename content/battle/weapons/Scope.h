// The picture of a sniper rifle's scope.
#pragma once

#include "engine/picture/materials/Sprite.h"

namespace Olvex::Content {

// A square picture: black around a transparent circle with cross hairs. It is painted when it is first drawn.
Engine::Ref<Engine::Sprite> ScopePicture();

} // namespace Olvex::Content
