// Numbers shown in the label of their own object. Their formats are those of NumberText, with one place.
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

// Changes its text once in an interval at most, and always ends on the last value.
class PacedText : public Engine::Component {
public:
    std::string format = "{0}";
    float interval;                       // seconds
    Engine::Ref<Engine::SoundClip> sound; // at each change; or none

    virtual std::string GetText() const = 0;

    void ValuesEdited() override;

protected:
    explicit PacedText(float seconds) : interval(seconds) {}

    void Pace(bool changed, bool realTime = false); // once a frame
    void Write() const;

private:
    TimeWatch pause_;
    bool pending_ = false;
};

// Counts to a whole number, in the digits of the selected language.
class LinearText : public PacedText {
public:
    LinearText() : PacedText(0.05f) {}

    float speed = 100; // a second
    bool realTime = false;

    int value() const { return target_; }
    void setValue(int value) { target_ = value; }
    int64_t delta() const { return int64_t{target_} - shown_; }
    void Reset(int value); // at once

    Engine::Label* component() const; // or none
    std::string GetText() const override;

    void Created() override { Write(); }
    void FrameStep() override;

private:
    double running_ = 0; // a float would stall on large sums
    int shown_ = 0;
    int target_ = 0;
};

// How full an image is, always in Latin digits. A format that begins with "+" shows a zero without it.
class ImageFillText : public PacedText {
public:
    ImageFillText() : PacedText(0.2f) {}

    Engine::Ref<Engine::Image> image;
    double min = 0;   // for an empty one
    double max = 100; // and a full one
    int64_t offset = 0;
    bool castInteger = true;      // rounds down
    bool allwaysPositive = false; // 0 in place of less

    std::string GetText() const override;

    void FrameStep() override;

private:
    float fill_ = std::numeric_limits<float>::lowest(); // as last seen
};

// The value of a slider, always in Latin digits.
class SliderText : public Engine::Component {
public:
    Engine::Ref<Engine::Slider> slider;
    float multiplier = 1;
    std::string format = "{0:F2}";
    bool castInteger = false; // rounds towards zero

    virtual std::string GetText() const;

    void FrameStep() override;

private:
    float value_ = std::numeric_limits<float>::lowest(); // as last shown
};

} // namespace Olvex::Framework
