// Small animations for the screens.
#pragma once

#include "engine/math/Color.h"
#include "framework/core/battle/AnimatorManager.h"

namespace Engine {
class CanvasRect;
class Image;
} // namespace Engine
namespace Olvex::Framework {
class ComponentAnimation;
class Fading;
class InOutTransform;
} // namespace Olvex::Framework

namespace Olvex::Game {

// Screens set its trigger to make an element jump.
class PoundSmallController : public Framework::AnimatorManager {
public:
    Engine::Ref<Framework::TriggerParameter> pound;

protected:
    void CreateParameters() override { pound = &CreateTriggerParameter("Pound"); }
};

class ShineSpeedController : public Framework::AnimatorManager {
public:
    float speedFactor = 1;
    Engine::Ref<Framework::FloatParameter> speed;

    void Started() override;

protected:
    void CreateParameters() override { speed = &CreateFloatParameter("Speed"); }
};

// Shows two or more targets in turn: one disappears, and a little later the next one appears.
class ScheduledSwitch : public Engine::Component {
public:
    using Animations = std::vector<Engine::Ref<Framework::ComponentAnimation>>;

    float interval = 2; // seconds
    float inDelay = 0;
    Animations in, out;
    std::vector<Engine::Ref<Engine::Object>> targets;

    size_t targetIndex() const { return targetIndex_; }

    void Started() override;
    void FrameStep() override;

private:
    size_t targetIndex_ = 0;
    Framework::TimeWatch switching_;
    Framework::TimeWatch comingIn_;
};

// Slides one panel out and then another one in.
class InOutSchedule : public Engine::Component {
public:
    void Schedule(Framework::InOutTransform& out, Framework::InOutTransform* in);
    void Finish(); // leaves the panels where they are
    void Cancel(); // puts both panels in at once

    void FrameStep() override;

private:
    Engine::Ref<Framework::InOutTransform> in_, out_;
    Framework::TimeWatch goingOut_;
};

// Lets a wave of light run along the arrows below its object. There must be at least two, each with a Fading on its
// graphic.
class SwipeArrows : public Engine::Component {
public:
    float minAlpha = 0.4f;
    float interval = 0.3f;  // seconds from one arrow to the next
    bool localized = false; // runs in the direction of reading
    Engine::Color enabledColor = Engine::Color::White;
    Engine::Color disabledColor = Engine::Color::White;

    void Created() override;
    void Enabled() override;
    void FrameStep() override;
    void Disabled() override { Rest(disabledColor); }

private:
    void FindArrows();
    void Rest(const Engine::Color& color);
    void Fade(size_t index, float alpha);

    std::vector<Engine::Ref<Framework::Fading>> fadings_;
    size_t dimming_ = 0; // both may be one beyond the last arrow, which makes a pause
    size_t lighting_ = 0;
    Framework::TimeWatch step_;
};

// Gives a pointing hand the same relative size on every screen.
class UIHandScale : public Engine::Component {
public:
    float factor = 0.2f; // of the screen's height
    Engine::Ref<Engine::CanvasRect> hand;

    void Enabled() override { rescales_ = 3; } // repeated for three frames, as its parent may not be laid out yet
    void FrameStep() override;

private:
    int rescales_ = 0;
};

// Copies the colour of another image to the one on its object.
class ColorSync : public Engine::Component {
public:
    Engine::Ref<Engine::Image> source;

    void FrameStep() override;
};

// Disables the button on its object for a while after each click.
class ButtonClickInterval : public Engine::Component {
public:
    float delay = 1; // seconds

    void Created() override;
    void Enabled() override;

private:
    void Clicked();
    Engine::Routine Rest();
};

} // namespace Olvex::Game
