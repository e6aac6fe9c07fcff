// Draws a scene in a lower resolution than the screen's, as the user's quality settings demand.
#pragma once

#include "engine/picture/Camera.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"

namespace Olvex::Content::Arsenal {

// Makes a second camera that shows the picture of `sceneCamera` on a plane. The scene's camera doesn't see that plane.
Framework::Modules::ScreenQualityCamera& MakeQualityCamera(Engine::Camera& sceneCamera);

} // namespace Olvex::Content::Arsenal
