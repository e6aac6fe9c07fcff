// A reward by chance for a watched video, once in a while.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Game {

class TimerText;

// On a Button, with the RewardGenerator that it draws from.
class GoldenCaseButton : public Engine::Component {
public:
    int interval = 15; // minutes between two
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Object> available;

    void Click();
    void Refresh();
    void GetReward(); // the video has been watched to its end

    void Enabled() override { Refresh(); }
    void FrameStep() override;

private:
    Framework::TimeWatch updateWatch_;
};

} // namespace Olvex::Game
