// Components that show a number in the label on their object. Formats are those of NumberText; {0} is the number.
#pragma once

#include <limits>
#include <string>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Image;
class Label;
class Slider;
class SoundClip;
} // namespace Engine

namespace Olvex::Framework {

// Changes its text at most once in each interval. The last value is always shown.
class PacedText : public Engine::Component {
public:
    std::string format = "{0}";
    float interval;                       // seconds
    Engine::Ref<Engine::SoundClip> sound; // played at each change; may be none

    virtual std::string GetText() const = 0;

    void ValuesEdited() override;

protected:
    explicit PacedText(float seconds) : interval(seconds) {}

    void Pace(bool changed, bool realTime = false); // to be called once a frame
    void Write() const;

private:
    TimeWatch pause_;
    bool pending_ = false;
};

// Counts towards an integer, with the digits of the selected language.
class LinearText : public PacedText {
public:
    LinearText() : PacedText(0.05f) {}

    float speed = 100; // change in a second
    bool realTime = false;

    int value() const { return target_; }
    void setValue(int value) { target_ = value; }
    int64_t delta() const { return int64_t{target_} - shown_; }
    void Reset(int value); // shows the value at once

    Engine::Label* component() const; // may be none
    std::string GetText() const override;

    void Created() override { Write(); }
    void FrameStep() override;

private:
    double running_ = 0; // a double, since adding small steps to a large float has no effect
    int shown_ = 0;
    int target_ = 0;
};

// Shows the fill amount of an image, always with Latin digits. If the format begins with "+", 0 is shown without it.
class ImageFillText : public PacedText {
public:
    ImageFillText() : PacedText(0.2f) {}

    Engine::Ref<Engine::Image> image;
    double min = 0;   // shown if the image is empty
    double max = 100; // shown if the image is full
    int64_t offset = 0;
    bool castInteger = true;      // round down
    bool allwaysPositive = false; // show 0 instead of negative numbers

    std::string GetText() const override;

    void FrameStep() override;

private:
    float fill_ = std::numeric_limits<float>::lowest(); // the last known amount
};

// Shows the value of a slider, always with Latin digits.
class SliderText : public Engine::Component {
public:
    Engine::Ref<Engine::Slider> slider;
    float multiplier = 1;
    std::string format = "{0:F2}";
    bool castInteger = false; // round towards zero

    virtual std::string GetText() const;

    void FrameStep() override;

private:
    float value_ = std::numeric_limits<float>::lowest(); // the value shown last
};

} // namespace Olvex::Framework
