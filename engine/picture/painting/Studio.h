// Takes pictures of objects that are in no running scene.
#pragma once

#include <functional>

#include "engine/picture/painting/Bitmap.h"

namespace Engine {

class Camera;

namespace Studio {

// `builder` makes the objects, lights and environment to be photographed, and aims the camera, whose background is
// transparent. The objects never run and are destroyed afterwards, and the running scenes are not affected. Without a
// painter `builder` isn't called, and the picture is empty.
Bitmap Photograph(int width, int height, const std::function<void(Camera&)>& builder);

} // namespace Studio

} // namespace Engine
