// Components that lock controls for a while.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Button;
class CanvasGroup;
class Label;
} // namespace Engine

namespace Olvex::Game {

// Locks a button at first and after each click, and counts the seconds down.
class ButtonRepeatDelay : public Engine::Component {
public:
    float delay = 5; // seconds
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Label> text;

    void Click();

    void Started() override;
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
};

// A while after it was switched on, a group can be used, or no longer.
class InteractibleDelay : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> group;
    bool active = true;    // what the group is then; until then it is the opposite
    bool everyTime = true; // not only the first time
    float delay = 1;       // seconds

    void Enabled() override;
    void FrameStep() override;

private:
    Framework::TimeWatch watch_;
    bool played_ = false;
};

} // namespace Olvex::Game
