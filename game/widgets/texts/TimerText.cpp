/*
 * Counts down and writes the remaining time into a label. setElapsedTime starts the count and runs
 * UpdateText at once; after that FrameStep repeats it whenever tick_ is over. At 0 the component
 * disables itself, which ends the updates.
 */
#include "game/widgets/texts/TimerText.h"

#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundClip.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameEvents.h"
#include "game/text/Texts.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace Olvex::Game {

void TimerText::setElapsedTime(float seconds) {
    remaining_ = seconds;
    endTime_ = UniversalTime::now() + TimeSpan::FromSeconds(std::max(seconds, 0.0f));
    // Must come before UpdateText, which disables the component again if the first step already
    // reaches 0.
    setEnabled(seconds > 0);
    UpdateText();
}

void TimerText::CountToEnd(float seconds) {
    const bool fromRight = Localization::isRightToLeft();
    format = seconds <= 0 ? "{0}" : fromRight ? "{0} " + Texts::EndsIn() : Texts::EndsIn() + " {0}";
    setElapsedTime(seconds);
}

void TimerText::SetText(const std::string& text) {
    if (auto* label = Find<Label>()) label->setText(format.empty() ? text : NumberText::Format(format, text));
}

void TimerText::UpdateText() {
    CountDown();
    // Comparing with exactly 0 works because CountDown replaces everything below it by 0.
    SetText(remaining_ == 0 && emptyOnZero ? "" : TimeText());
    if (remaining_ > 0) return;
    if (deactiveOnZero) object().setActive(false);
    setEnabled(false);
}

void TimerText::FrameStep() {
    if (!tick_.isOver()) return;
    UpdateText();
    // Raised only here, so a timer that is set straight to 0 doesn't trigger it.
    if (remaining_ == 0) GameEvents::RaiseLookAgain();
}

void TimerText::CountDown() {
    remaining_ = realtime ? static_cast<float>((endTime_ - UniversalTime::now()).totalSeconds()) : remaining_ - 1;
    if (remaining_ <= 0) {
        remaining_ = 0;
        tick_.End();
        return;
    }
    // With 0.4 seconds left the next tick comes after 0.4 seconds, so a realtime timer doesn't
    // overrun its end.
    tick_.Begin(std::min(remaining_, 1.0f));
    if (remaining_ < 5) SoundManager::Play(last4Seconds);
}

std::string TimerText::TimeText() const {
    if (justNumber) return Format::Convert(Round::TowardsZero(remaining_));
    if (shortTime) return Format::TimeShort(TimeSpan::FromSeconds(remaining_));
    return underHour && remaining_ < 3600 ? Format::TimeUnderHour(remaining_) : Format::Time(remaining_);
}

} // namespace Olvex::Game
