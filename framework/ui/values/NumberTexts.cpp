/*
 * Turns numbers that change from frame to frame into label text. LinearText and ImageFillText
 * detect a change in FrameStep and report it to Pace, which limits how often GetText is written to
 * the label. SliderText has no such pause and writes a change in the frame that finds it.
 */
#include "framework/ui/values/NumberTexts.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/text/NumberText.h"
#include "engine/time/Time.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"

namespace Olvex::Framework {

using Engine::Label;
namespace NumberText = Engine::NumberText;
namespace Round = Engine::Round;

void PacedText::ValuesEdited() {
    if (format.empty()) format = "{0}";
}

void PacedText::Pace(bool changed, bool realTime) {
    // A change that arrives during the pause stays pending, so it is written once the pause is
    // over even if the number has stopped moving.
    pending_ |= changed;
    if (!pending_ || !pause_.isOver()) return;
    pending_ = false;
    Write();
    pause_.Begin(interval, realTime);
    if (sound) SoundManager::Play(sound);
}

void PacedText::Write() const {
    if (auto* label = Find<Label>()) label->setText(GetText());
}

// ---- LinearText ----

Label* LinearText::component() const { return Find<Label>(); }
std::string LinearText::GetText() const { return NumberText::Format(format, Format::Convert(shown_)); }

void LinearText::Reset(int value) {
    running_ = shown_ = target_ = value;
    Write();
}

void LinearText::FrameStep() {
    const double step = speed * (realTime ? Engine::Time::realFrameTime() : Engine::Time::frameTime());
    const double target = target_;
    // The limit prevents overshooting: from 98 with a step of 5 towards 100, the count stops at
    // 100 instead of 103.
    running_ = running_ > target ? std::max(running_ - step, target) : std::min(running_ + step, target);
    const int now = Round::TowardsZero(running_);
    // shown_ gets the new number before Pace runs, because GetText reads it there.
    Pace(std::exchange(shown_, now) != now, realTime);
}

// ---- ImageFillText ----

std::string ImageFillText::GetText() const {
    // A fill of 0.5 between 0 and 100 with offset 20 gives 70. Clamping turns the initial lowest
    // float into 0, so the text is usable before the first frame.
    double value = min + (max - min) * Engine::Math::Clamp01(fill_) + static_cast<double>(offset);
    if (allwaysPositive) value = std::max(value, 0.0);
    std::string_view form = format;
    if (value == 0 && form.starts_with('+')) form.remove_prefix(1);
    return castInteger ? NumberText::Format(form, Round::Down<int64_t>(value)) : NumberText::Format(form, value);
}

void ImageFillText::FrameStep() {
    // Returns before fill_ is updated, so a change that happens without a label still counts when
    // one appears.
    if (!image || !Find<Label>()) return;
    Pace(std::exchange(fill_, image->fillAmount()) != image->fillAmount());
}

// ---- SliderText ----

std::string SliderText::GetText() const {
    const float value = value_ * multiplier;
    return castInteger ? NumberText::Format(format, Round::TowardsZero(value)) : NumberText::Format(format, value);
}

void SliderText::FrameStep() {
    if (!slider || slider->value() == value_) return;
    auto* label = Find<Label>();
    if (!label) return;
    // Stored only once a label is found; otherwise the value would pass for shown.
    value_ = slider->value();
    label->setText(GetText());
}

} // namespace Olvex::Framework
