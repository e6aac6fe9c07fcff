// A row of tiles that seems endless.
#pragma once

#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Engine {
class Camera;
}

namespace Olvex::Framework::Modules {

// The tiles are the object's children, side by side along x. A tile that the main camera has passed is moved to the
// other end. The row must be at least two tiles longer than the visible width.
class ObjectWrapper2D : public DynamicBehaviour {
public:
    float distance = 5; // from the camera to the tiles; only for perspective cameras
    float speed = 0;    // of the whole row, in metres a second
    float width = 10;   // of a tile; 0 disables the component

    void ShiftLeft(); // moves the last tile to the front
    void ShiftRight();
    void AlignObjects();

    void Started() override;
    void FrameStep() override;

protected:
    void GetReferences() override;

private:
    bool isReady() const { return camera_ && !objectsToWrap_.empty() && width > 0; }

    std::vector<Engine::Ref<Engine::Object>> objectsToWrap_; // from left to right
    float left_ = 0;                                         // both ends of the row, in the object's local space
    float right_ = 0;
    Engine::Ref<Engine::Camera> camera_;
    ScreenSizeChange screenSizeChange_;
    float frustumHalfWidth_ = 0;
};

} // namespace Olvex::Framework::Modules
