/*
 * Drives bars drawn by an Image or Slider. A linear value passes each smoothed step to the Show of
 * its subclass, the timer derives the fill from the share of time that has passed, and the
 * gradient follows whatever fill amount the image has.
 */
#include "framework/ui/values/Fills.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/objects/Object.h"

namespace Olvex::Framework {

using Engine::Image;

void LinearValue::Reset(float value) {
    value_.Reset(value);
    Show(value);
}

Engine::Color ImageFillLinearValue::color() const {
    const auto* image = Find<Image>();
    return image ? image->color() : Engine::Color::White;
}

void ImageFillLinearValue::setColor(const Engine::Color& color) {
    if (auto* image = Find<Image>()) image->setColor(color);
}

void ImageFillLinearValue::Show(float value) {
    if (auto* image = Find<Image>()) image->setFillAmount(value);
}

void SliderLinearValue::Show(float value) { object().Need<Engine::Slider>().setValue(value); }

// ---- ImageFillTimer ----

Image& ImageFillTimer::image() const { return object().Need<Image>(); }

void ImageFillTimer::Fill(float time, bool fill) {
    timer_.Begin(time, realtime);
    fill_ = fill;
    Show();
}

void ImageFillTimer::FrameStep() {
    if (!timer_.isEnabled()) return;
    Show();
    // Ends only after Show, so the frame in which the time runs out still draws the final amount.
    if (timer_.isOver()) timer_.End();
}

void ImageFillTimer::Show() const {
    const float passed = timer_.isOver() ? 1 : timer_.percent();
    // After a quarter of the time, filling gives 0.25 and emptying 0.75.
    image().setFillAmount(fill_ ? passed : 1 - passed);
}

// ---- ImageFillGradiant ----

void ImageFillGradiant::FrameStep() {
    auto* image = Find<Image>();
    // fill_ starts at -1, outside the range of fill amounts, so the first frame with an image sets
    // the colour.
    if (!image || image->fillAmount() == fill_) return;
    fill_ = image->fillAmount();
    image->setColor(gradient.at(fill_));
}

} // namespace Olvex::Framework
