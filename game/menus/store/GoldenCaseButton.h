// A button that gives a random reward for watching a video, once in a while.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class TimerText;

// Needs a Button and a RewardGenerator on the same object.
class GoldenCaseButton : public Engine::Component {
public:
    int interval = 15; // minutes between two rewards
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Object> available;

    void Click();
    void Refresh();
    void GetReward(); // called after the video

    void Enabled() override { Refresh(); }
    void FrameStep() override;

private:
    Framework::TimeWatch updateWatch_;
};

} // namespace Olvex::Game
