// Counts a time down on the label of its object, once a second.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/SafeTimeWatch.h"

namespace Engine {
class SoundClip;
}

namespace Olvex::Game {

// It runs only while there is time left.
class TimerText : public Engine::Component {
public:
    // The first of these that is set decides; with none it shows 01:02:05.
    bool justNumber = false; // of seconds
    bool shortTime = true;   // 1h, 2m
    bool underHour = false;  // 02:05, below an hour

    bool realtime = false; // it asks the server's clock, and so is right after a pause; else each tick takes a second
    bool emptyOnZero = false;
    bool deactiveOnZero = false;                 // its object
    std::string format;                          // "{0}" stands for the time; may be empty
    Engine::Ref<Engine::SoundClip> last4Seconds; // at each of their ticks

    float elapsedTime() const { return remaining_; } // the seconds that are left
    void setElapsedTime(float seconds);              // ticks at once
    void CountToEnd(float seconds);                  // of a season: "Ends in 2d, 4h"

    void SetText(const std::string& text); // through the format
    void UpdateText();                     // one tick

    void FrameStep() override;

private:
    void CountDown();
    std::string TimeText() const;

    float remaining_ = 0;
    Engine::DateTime endTime_;
    Framework::SafeTimeWatch tick_;
};

} // namespace Olvex::Game
