// Components that show numbers as bars. They change the Image or Slider on their own object, in game time.
#pragma once

#include "engine/math/Gradient.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Smoothing.h"

namespace Engine {
class Image;
}

namespace Olvex::Framework {

// Moves the displayed value towards the target at a constant speed.
class LinearValue : public Engine::Component {
public:
    float speed = 1; // change in a second

    float value() const { return value_.target; }
    void setValue(float value) { value_.target = value; }
    float delta() const { return value_.target - value_.current(); }
    void Reset(float value); // sets the displayed value at once

    void FrameStep() override { Show(value_.Update(speed)); }

private:
    virtual void Show(float value) = 0;

    LinearSmoothing value_;
};

class ImageFillLinearValue : public LinearValue {
public:
    Engine::Color color() const; // white if there is no image
    void setColor(const Engine::Color& color);

private:
    void Show(float value) override;
};

class SliderLinearValue : public LinearValue {
    void Show(float value) override;
};

// Fills or empties the image within a given time.
class ImageFillTimer : public Engine::Component {
public:
    bool realtime = false; // goes on while the game is paused

    void Fill(float time, bool fill = true);
    void Clear(float time) { Fill(time, false); }

    Engine::Image& image() const;
    float time() const { return timer_.elapsedTime(); } // 0 while it isn't running
    float duration() const { return timer_.length(); }

    void FrameStep() override;

private:
    void Show() const;

    TimeWatch timer_;
    bool fill_ = false;
};

// Sets the image's colour depending on its fill amount.
class ImageFillGradiant : public Engine::Component {
public:
    Engine::Gradient gradient;

    void FrameStep() override;

private:
    float fill_ = -1; // the amount for which the colour was set last
};

} // namespace Olvex::Framework
