/*
 * Draws a repeating touch gesture from one clock. Add builds the arrows, rings and hand once;
 * after that, LateStep advances the time and raises `pressed`, and Show computes place, size and
 * opacity from the time. A restart therefore only needs to set the clock to 0.
 */
#include "content/hud/Hands.h"

#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Basics.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/math/Curve.h"
#include "engine/time/Time.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Huds {

namespace {

constexpr float HandSize = 124;
constexpr Vector2 Fingertip{0.9f, 0.12f}; // its place in the picture, in which it points down to the right
constexpr float ArrowSize = 52;
constexpr float Sway = 22; // how far a hand that only points draws back

// The course of one gesture, in seconds.
constexpr float Landing = 0.3f;
// Longer than the last key of Opacity, so a hand with a way is hidden from 1.55 on and jumps back
// to its start unseen.
constexpr float RoundTime = 1.7f;
const Curve Height{{0, 1.3f}, {Landing, 1}, {1.15f, 1}, {1.45f, 1.3f}};
const Curve Progress{{0.45f, 0}, {1.1f, 1}};
const Curve Opacity{{0, 0}, {0.15f, 1}, {1.3f, 1}, {1.55f, 0}}; // invisible while it moves back

Spot Around(const Vector2& point, float size) { return {Middle(size, point.x), Middle(size, -point.y)}; }

// The arrows have a dark stripe behind them, since they would be hard to see on sand.
void AddArrows(Object& hand, const Vector2& way) {
    const Vector3 turn(0, 0, std::atan2(way.y, way.x) * Math::DegreesPerRadian);
    const Spot lane{Middle(way.length() + ArrowSize, way.x / 2), Middle(ArrowSize, -way.y / 2)};
    AddPlate(hand, lane, Plates::Flat(14), Hue::Ink.withAlpha(0.5f)).place().setLocalEulerAngles(turn);

    const int count = way.length() > 3 * ArrowSize ? 4 : 2;
    // A way of 200 units is longer than 156 and gets four arrows, at 50, 100, 150 and 200; one of
    // 120 gets two, at 60 and 120.
    for (int step = 1; step <= count; ++step) {
        const float share = static_cast<float>(step) / static_cast<float>(count);
        Image& arrow = AddPicture(hand, Around(way * share, ArrowSize), Pictures::Icon("Arrow/Right"));
        arrow.setColor(Hue::Go);
        arrow.place().setLocalEulerAngles(turn);
        if (step == count) arrow.object().name = "Up";
    }
}

} // namespace

Hand& Hand::Add(Object& parent, const Vector2& at, const Vector2& way) {
    Object& object = AddBox(parent, "Hand");
    object.Need<CanvasRect>().Set(at, at);
    auto& hand = object.Add<Hand>();
    hand.way_ = way;

    if (way != Vector2::Zero) AddArrows(object, way);
    AddPlate(object, Around({}, 38), Plates::Ring(), Hue::Go).object().name = "Down";
    hand.ripple_ = &AddPlate(object, Around({}, 130), Plates::Ring());
    hand.picture_ = &AddPicture(object, Around({}, HandSize), Pictures::Icon("Sign/Hand"));
    // With the pivot at the fingertip, the hand turns and grows around the point that it touches.
    hand.picture_->object().Need<CanvasRect>().setPivot(Fingertip);
    return hand.Comes(From::LowerRight);
}

Hand& Hand::Comes(From side) {
    // The unturned picture suits UpperLeft, which is 0. Each further value turns it 90 degrees
    // clockwise, so the order of the enum matters.
    picture_->place().setLocalEulerAngles({0, 0, -90 * static_cast<float>(side)});
    return *this;
}

Hand& Hand::OnlyPoints() {
    onlyPoints_ = true;
    object().FindNamed("Down")->setActive(false);
    ripple_->object().setActive(false);
    return *this;
}

void Hand::Enabled() {
    time_ = 0;
    Show();
}

void Hand::Disabled() {
    // Silent while the object is being destroyed, so listeners only hear of a hand that was
    // switched off.
    if (!object().doomed()) gone();
}

void Hand::LateStep() {
    const float before = std::exchange(time_, Math::Repeat(time_ + Time::realFrameTime(), RoundTime));
    // True in the step that crosses 0.3, such as from 0.29 to 0.31.
    if (before < Landing && time_ >= Landing) pressed();
    Show();
}

void Hand::Show() {
    if (target) {
        const std::array<Vector3, 4> corners = target->Need<CanvasRect>().worldCorners();
        place().setPosition((corners[0] + corners[2]) / 2);
    }
    auto& rect = picture_->object().Need<CanvasRect>();
    if (onlyPoints_) {
        // Points away from where the finger points. The half sine wave is 0 at both ends of a
        // round, so the sway repeats without a jump.
        const Vector3 back = picture_->place().localRotation() * Vector3(-1, 1, 0);
        return rect.setAnchoredPosition(Vector2(back.x, back.y) * Sway * std::sin(Math::Pi * time_ / RoundTime));
    }
    rect.setAnchoredPosition(way_ * Progress.at(time_));
    picture_->place().setLocalScale(Vector3::One * Height.at(time_));
    picture_->setColor(Hue::White.withAlpha(way_ == Vector2::Zero ? 1 : Opacity.at(time_)));

    // The ripple grows and fades from 0.3 to 0.8 seconds: at 0.55 its scale is 0.65 and its
    // opacity is half.
    const float spread = Math::Clamp01((time_ - Landing) / 0.5f);
    ripple_->place().setLocalScale(Vector3::One * Math::Lerp(0.3f, 1, spread));
    ripple_->setColor(Hue::White.withAlpha(time_ < Landing ? 0 : 1 - spread));
}

} // namespace Olvex::Content::Huds
