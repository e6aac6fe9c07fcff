// Components that block buttons and other controls for a while.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Button;
class CanvasGroup;
class Label;
} // namespace Engine

namespace Olvex::Game {

// Blocks a button at the start and after each click, and shows the seconds that are left.
class ButtonRepeatDelay : public Engine::Component {
public:
    float delay = 5; // seconds
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> icon; // of the button; hidden while the seconds are shown

    void Click();

    void Started() override;
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

// Changes after a while whether a group can be used, beginning when its object is activated.
class InteractibleDelay : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> group;
    bool active = true;    // the state after the delay; before, the group has the opposite one
    bool everyTime = true; // false: only the first time
    float delay = 1;       // seconds

    void Enabled() override;
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
    bool played_ = false;
};

} // namespace Olvex::Game
