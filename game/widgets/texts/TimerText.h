// Shows a countdown in the label of its object, updated once a second.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/SafeTimeWatch.h"

namespace Engine {
class SoundClip;
}

namespace Olvex::Game {

// Enabled only while there is time left. When it has counted down to 0, it raises GameEvents::lookAgain.
class TimerText : public Engine::Component {
public:
    // The format: the first of these options that is set applies. Without any, the time is shown as 01:02:05.
    bool justNumber = false; // only the number of seconds
    bool shortTime = true;   // for example 1h, 2m
    bool underHour = false;  // below one hour as 02:05

    // Uses the server's clock, so it stays right during a pause; otherwise it counts one second for each update.
    bool realtime = false;
    bool emptyOnZero = false;
    bool deactiveOnZero = false;                 // deactivates the object at 0
    std::string format;                          // "{0}" is replaced by the time; may be empty
    Engine::Ref<Engine::SoundClip> last4Seconds; // played at each of the last four seconds

    float elapsedTime() const { return remaining_; } // the seconds that are left
    void setElapsedTime(float seconds);              // also counts the first second at once
    void CountToEnd(float seconds);                  // counts down to the end of a season, as "Ends in 2d, 4h"

    void SetText(const std::string& text); // inserts the text into `format`
    void UpdateText();                     // counts one second and updates the text

    void FrameStep() override;

private:
    void CountDown();
    std::string TimeText() const;

    float remaining_ = 0;
    Engine::DateTime endTime_;
    Framework::SafeTimeWatch tick_;
};

} // namespace Olvex::Game
