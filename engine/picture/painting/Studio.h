// Takes pictures of things that stand in no scene.
#pragma once

#include <functional>

#include "engine/picture/painting/Bitmap.h"

namespace Engine {

class Camera;

namespace Studio {

// The builder makes what is to be seen, with its lights and its environment, and aims the camera, whose background is
// clear. None of it ever runs, and it is gone afterwards: the picture and the running scenes know nothing of each
// other. Without a painter nothing is built, and the picture is empty.
Bitmap Photograph(int width, int height, const std::function<void(Camera&)>& builder);

} // namespace Studio

} // namespace Engine
