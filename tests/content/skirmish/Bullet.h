// A bullet that flies along its z axis until it hits something.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Content {

class Bullet : public Engine::Component {
public:
    float speed = 50;
    float range = 30;

    void Enabled() override;
    void FrameStep() override;

private:
    float rest_ = 0; // metres until the end of its range
    float fade_ = 0; // seconds until its trail has disappeared
};

} // namespace Olvex::Content
