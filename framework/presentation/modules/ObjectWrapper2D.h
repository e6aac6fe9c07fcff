// A strip of tiles that never ends.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Engine {
class Camera;
}

namespace Olvex::Framework::Modules {

// Its children are the tiles, side by side along x. Those that the main camera has left behind come back ahead of it.
// The strip must be longer than what the camera sees, by two tiles.
class ObjectWrapper2D : public DynamicBehaviour {
public:
    float distance = 5; // from the camera, unless that is orthographic
    float speed = 0;    // of the whole strip, a second
    float width = 10;   // of a tile; without any nothing happens

    void ShiftLeft(); // the last tile becomes the first
    void ShiftRight();
    void AlignObjects();

    void Started() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    bool isReady() const { return camera_ && !objectsToWrap_.empty() && width > 0; }

    std::vector<Engine::Ref<Engine::Object>> objectsToWrap_; // from left to right
    float left_ = 0;                                         // the ends, from the object's place
    float right_ = 0;
    Engine::Ref<Engine::Camera> camera_;
    ScreenSizeChange screenSizeChange_;
    float frustumHalfWidth_ = 0;
};

} // namespace Olvex::Framework::Modules
