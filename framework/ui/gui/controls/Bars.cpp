/*
 * Implements a slider and two progress bars. The slider draws itself and feeds the result back
 * into its value, while the bars place child controls to match theirs. A change of value, size or
 * appearance leads to Refresh(), which calls PlaceParts() with the unscaled size. Value changes
 * then raise valueChanged, after the parts have been placed.
 */
#include "framework/ui/gui/controls/Bars.h"

#include "engine/developer/DeveloperControls.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

// ---- Slider ----

void Slider::setValue(float value) {
    // Render() passes its result here on every pass, so without this check the event would be
    // raised constantly.
    if (value == value_) return;
    value_ = value;
    OnValueChanged();
}

void Slider::setMinValue(float value) {
    minValue_ = value;
    // Keeps the range ordered: a minimum of 150 with a maximum of 100 raises the maximum to 150.
    // The current value isn't adjusted.
    maxValue_ = Math::Max(maxValue_, value);
}

void Slider::setMaxValue(float value) {
    maxValue_ = value;
    minValue_ = Math::Min(minValue_, value);
}

void Slider::Render() {
    NameNext();
    Rect area = renderArea();
    if (drawCenter > 0 && orientation == Orientation::Vertical) {
        // An area 40 wide with drawCenter 10 moves x by 15, which leaves 15 on either side.
        area = {area.x + (area.width - drawCenter) / 2, area.y, drawCenter, area.height};
    } else if (drawCenter > 0) {
        area = {area.x, area.y + (area.height - drawCenter) / 2, area.width, drawCenter};
    }
    setValue(
        DeveloperControls::Slider(area, orientation, value_, minValue_, maxValue_, style().get(), thumbStyle.get()));
}

bool Slider::HandleCommand(const UICommand& command) {
    const bool isVertical = orientation == Orientation::Vertical;
    // The minimum is at the top or left, so Up and Left decrease the value. Arrow keys of the
    // other direction go to the base class.
    if (command.key == (isVertical ? KeyCommand::Up : KeyCommand::Left)) {
        setValue(value_ - keyStep);
    } else if (command.key == (isVertical ? KeyCommand::Down : KeyCommand::Right)) {
        setValue(value_ + keyStep);
    } else if (command.key == KeyCommand::Home) {
        setValue(minValue_);
    } else if (command.key == KeyCommand::End) {
        setValue(maxValue_);
    } else {
        return FocusableControl::HandleCommand(command);
    }
    return true;
}

// ---- Bars ----

void ValueBar::SetValue(float min, float max, float value) { setValue(min == max ? 0 : (value - min) / (max - min)); }

void ValueBar::OnRenderAreaChanged() {
    Refresh();
    CanvasPanel::OnRenderAreaChanged();
}

void ValueBar::OnValueChanged() {
    Refresh();
    valueChanged(*this);
}

ProgressBar::ProgressBar() : background_(controls().Add<Box>()), fill_(controls().Add<Image>()) {
    fill_.scale = Image::Fit::Stretch;
    // PlaceParts() is pure in the base class, so this call belongs in this constructor, after both
    // children exist.
    Refresh();
}

void ProgressBar::setValue(float value) {
    if (value == value_) return;
    value_ = Math::Clamp01(value);
    OnValueChanged();
}

void ProgressBar::setFillMargin(const Thickness& margin) {
    fillMargin_ = margin;
    Refresh();
}

void ProgressBar::PlaceParts(const Vector2& size) {
    background_.setPosition({Vector2::Zero, size});
    // A bar of 200 x 20 with margins of 2 has room for 196 x 16. At value 0.5 the fill is 98 x 16
    // and starts at (2, 2).
    const Vector2 room = size - fillMargin_.start() - fillMargin_.end();
    fill_.setPosition({fillMargin_.start(), {room.x * value_, room.y}});
}

// ---- RoundSidedProgressBar ----

RoundSidedProgressBar::RoundSidedProgressBar(const Ref<Texture>& texture, Orientation orientation, float roundSize)
    : orientation_(orientation), roundSize_(roundSize) {
    if (roundSize < 0) throw ArgumentError("BorderInPixels can not be lower than i pixel");
    // The parts must exist before setTexture(), which writes to each of them and then places them.
    for (auto& part : parts_) part = &controls().Add<ImageWithTexCoords>();
    setTexture(texture);
}

void RoundSidedProgressBar::setTexture(const Ref<Texture>& texture) {
    // PlaceParts() reads the texture's size, so a missing one is rejected before any part changes.
    if (!texture) throw MissingArgument("Invalid texture for RoundSidedImage");
    for (ImageWithTexCoords* part : parts_) part->texture = texture;
    Refresh();
}

void RoundSidedProgressBar::setOrientation(Orientation orientation) {
    orientation_ = orientation;
    Refresh();
}

void RoundSidedProgressBar::setRoundSize(float size) {
    if (size < 1) throw ArgumentError("BorderInPixels can not be lower than i pixel");
    roundSize_ = size;
    Refresh();
}

void RoundSidedProgressBar::setValue(float value) {
    value_ = Math::Clamp01(value);
    // Runs on each call, so the event is raised even if the value stays the same.
    OnValueChanged();
}

void RoundSidedProgressBar::PlaceParts(const Vector2& size) {
    const bool isRow = orientation_ == Orientation::Horizontal;
    const float length = isRow ? size.x : size.y;
    const auto texels = static_cast<float>(isRow ? texture()->width() : texture()->height());
    // Where the round ends meet the middle: `first` and `last` as parts of the texture, `end` as a part of the bar.
    const float first = roundSize_ / texels;
    const float last = 1 - first;
    // The length can be 0, and the check avoids dividing by it.
    const float end = length > 0 ? roundSize_ / length : 0;

    struct Piece {
        float from;       // shown if the value is above this
        float start, cut; // in parts of the texture
        float at, reach;  // in pixels
    };
    // With 100 texels, a round size of 10, a bar of 200 and value 0.5, first is 0.1, last 0.9 and
    // end 0.05. The first end covers 10 pixels. The middle shows 0.4 of the texture on (0.5 -
    // 0.05) * 200 = 90 pixels, and the second end is hidden. Together that is 100 pixels, half the
    // bar.
    const float middle = Math::Max(first, Math::Min(value_, last));
    const Piece pieces[] = {
        {0, 0, Math::Min(value_, first), 0, Math::Min(value_ * length, roundSize_)},
        {first, first, middle - first, roundSize_, Math::Max(Math::Min(value_, 1 - end) - end, 0) * length},
        {last, last, Math::Max(last, value_) - last, length - roundSize_, Math::Max(value_ - 1 + end, 0) * length}};
    for (size_t i = 0; i < parts_.size(); ++i) {
        const Piece& piece = pieces[i];
        ImageWithTexCoords& part = *parts_[i];
        // The comparison is strict, so at value 0 the first end is hidden too.
        part.setVisibility(value_ > piece.from ? Visibility::Visible : Visibility::Hidden);
        if (isRow) {
            part.textureCoordinate = {piece.start, 0, piece.cut, 1};
            part.setPosition({piece.at, 0, piece.reach, size.y});
        } else { // the texture's v coordinate starts at the bottom
            // A piece from 0.1 with a cut of 0.4 gets v = 0.5 and reaches up to 0.9, which is the
            // same part counted from the top.
            part.textureCoordinate = {0, 1 - piece.start - piece.cut, 1, piece.cut};
            part.setPosition({0, piece.at, size.x, piece.reach});
        }
    }
}

} // namespace Olvex::Framework::GUI
