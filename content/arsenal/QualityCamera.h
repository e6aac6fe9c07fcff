// Lets a scene follow the user's screen quality.
#pragma once

#include "engine/picture/Camera.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"

namespace Olvex::Content::Arsenal {

// The second camera and its plane, which the scene's camera no longer sees.
Framework::Modules::ScreenQualityCamera& MakeQualityCamera(Engine::Camera& sceneCamera);

} // namespace Olvex::Content::Arsenal
