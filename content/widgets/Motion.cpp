/*
 * Computes animations from elapsed real time. An entrance starts a routine on each activation,
 * which turns time into a part from 0 to 1 and applies it as opacity, offset or scale. A run holds
 * only numbers: its owner sets a goal, advances it and reads the value to show.
 */
#include "content/widgets/Motion.h"

#include "content/widgets/Reading.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "framework/presentation/audio/SoundManager.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

constexpr float FadeTime = 0.2f;
constexpr float GrowTime = 0.3f;
constexpr float RunTime = 0.4f;
constexpr float LongestStep = 0.05f; // seconds; the first frame of a page may take longer, and would skip the animation
constexpr float SlideLength = 40;
constexpr float TurnSpeed = 12; // degrees a second

float Slowing(float part) { return 1 - (1 - part) * (1 - part); }

// Goes a tenth too far, and then comes back.
float Overshooting(float part) {
    // Gives 0 at part 0 and 1 at part 1, with a peak of about 1.1 near part 0.58.
    const float left = part - 1;
    return 1 + left * left * (2.7f * left + 1.7f);
}

} // namespace

Entrance& Entrance::Add(Object& object, Kind kind, float delay) {
    if (!object.Find<CanvasGroup>()) object.Add<CanvasGroup>();
    return object.Add<Entrance>([=](Entrance& entrance) {
        entrance.kind_ = kind;
        entrance.delay_ = delay;
    });
}

void Entrance::Enabled() {
    if (kind_ == Kind::Slide) Framework::SoundManager::Play("Page");
    Start(Play());
}

Routine Entrance::Play() {
    // Relies on the order of Kind: Grow and Pop take longer than Fade and Slide.
    const float length = kind_ >= Kind::Grow ? GrowTime : FadeTime;
    // Time below 0 is the delay, during which the part stays 0 and the object is transparent.
    for (float time = -delay_; time < length; time += Math::Min(Time::realFrameTime(), LongestStep)) {
        Show(Math::Clamp01(time / length));
        co_await NextFrame();
    }
    Show(1);
}

void Entrance::Show(float part) {
    auto& group = object().Need<CanvasGroup>();
    group.setAlpha(Slowing(part));
    if (kind_ == Kind::Slide) {
        const float offset = (1 - Slowing(part)) * (ReadsBackwards(object()) ? -SlideLength : SlideLength);
        CanvasRect& rect = group.rect();
        rect.setAnchoredPosition({offset, rect.anchoredPosition().y});
    } else if (kind_ != Kind::Fade) {
        const float from = kind_ == Kind::Grow ? 0.9f : 0;
        place().setLocalScale(Vector3::One * (from + (1 - from) * Overshooting(part)));
    }
}

void Turning::FrameStep() { place().Turn({0, 0, -TurnSpeed * Time::realFrameTime()}); }

// part_ can pass 1, where Slowing would fall again (0.96 at 1.2), so a finished run returns the
// target itself.
double Run::shown() const { return done() ? target_ : from_ + (target_ - from_) * Slowing(part_); }

void Run::JumpTo(double value) {
    target_ = value;
    part_ = 1;
}

void Run::HeadFor(double value) {
    if (value == target_) return;
    // Must come first, since shown() reads the target and the part that change next. A run from 0
    // to 100 that is redirected halfway goes on from 75.
    from_ = shown();
    target_ = value;
    part_ = 0;
}

void Run::Advance() { part_ += Time::realFrameTime() / RunTime; }

} // namespace Olvex::Content::Widgets
