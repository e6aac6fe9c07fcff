// A camera that follows its target from behind and above.
#pragma once

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

class FollowCamera : public StaticBehaviour {
public:
    Engine::Ref<Engine::Object> target;
    float distance = 10; // horizontally
    float height = 5;
    float heightDamping = 2; // higher values follow faster
    float rotationDamping = 3;
    bool ignoreTimeScale = false;

    void LateStep() override;
};

} // namespace Olvex::Framework
