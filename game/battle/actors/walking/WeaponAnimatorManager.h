// The parameters of the animator of a weapon that has moving parts.
#pragma once

#include "framework/core/battle/AnimatorManager.h"

namespace Olvex::Game {

class WeaponAnimatorManager : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::TriggerParameter> reload;
    Engine::Ref<Framework::BooleanParameter> cancelReload;

protected:
    void CreateParameters() override {
        reload = &CreateTriggerParameter("Reload");
        cancelReload = &CreateBooleanParameter("CancelReload");
    }
};

} // namespace Olvex::Game
