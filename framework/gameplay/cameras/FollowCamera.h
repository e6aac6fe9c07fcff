// A camera that chases its target from behind and above.
#pragma once

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

class FollowCamera : public StaticBehaviour {
public:
    Engine::Ref<Engine::Object> target;
    float distance = 10; // along the ground
    float height = 5;
    float heightDamping = 2; // the share of the gap that is closed in a second
    float rotationDamping = 3;
    bool ignoreTimeScale = false;

    void LateStep() override;
};

} // namespace Olvex::Framework
