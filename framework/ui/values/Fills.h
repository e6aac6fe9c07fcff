// Numbers shown as bars. Each works on the image or the slider of its own object, in game time.
#pragma once

#include "engine/math/Gradient.h"
#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Smoothing.h"

namespace Engine {
class Image;
}

namespace Olvex::Framework {

// Moves what it shows towards a value at a steady speed.
class LinearValue : public Engine::Component {
public:
    float speed = 1; // a second

    float value() const { return value_.target; }
    void setValue(float value) { value_.target = value; }
    float delta() const { return value_.target - value_.current(); }
    void Reset(float value); // at once

    void FrameStep() override { Show(value_.Update(speed)); }

private:
    virtual void Show(float value) = 0;

    LinearSmoothing value_;
};

class ImageFillLinearValue : public LinearValue {
public:
    Engine::Color color() const; // white without an image
    void setColor(const Engine::Color& color);

private:
    void Show(float value) override;
};

class SliderLinearValue : public LinearValue {
    void Show(float value) override;
};

// Fills or empties its image in a given number of seconds.
class ImageFillTimer : public Engine::Component {
public:
    void Fill(float time, bool fill = true);
    void Clear(float time) { Fill(time, false); }

    Engine::Image& image() const;
    float time() const { return timer_.elapsedTime(); } // 0 at rest
    float duration() const { return timer_.length(); }

    void FrameStep() override;

private:
    void Show() const;

    TimeWatch timer_;
    bool fill_ = false;
};

// Colours its image by how full it is.
class ImageFillGradiant : public Engine::Component {
public:
    Engine::Gradient gradient;

    void FrameStep() override;

private:
    float fill_ = -1; // as last coloured
};

} // namespace Olvex::Framework
