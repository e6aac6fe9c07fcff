// Shakes all cameras whenever its object appears.
#pragma once

#include "framework/core/StaticBehaviour.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"

namespace Olvex::Framework::Modules {

class ShakeOnEnable : public StaticBehaviour {
public:
    CameraShakeParams shake;

    void Enabled() override;
    void ValuesEdited() override { shake.Validate(); }
};

} // namespace Olvex::Framework::Modules
