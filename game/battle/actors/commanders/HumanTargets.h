// The bones of a figure at which others aim.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class UnitActor;

class HumanTargets : public Engine::Component {
public:
    Engine::Ref<Engine::Object> head;
    Engine::Ref<Engine::Object> chest;
    Engine::Ref<Engine::Object> neck; // none: the chest's child "Neck"
    Engine::Ref<Engine::Object> leftFoot;
    Engine::Ref<Engine::Object> rightFoot;
    Engine::Ref<UnitActor> unit; // of the same object; a commander has none

    Engine::Object& middleNeck(); // kept half way between chest and neck, from the first call on

    void Created() override;
    void FrameStep() override;
    void ValuesEdited() override;

private:
    Engine::Ref<Engine::Object> middleNeck_;
};

} // namespace Olvex::Game
