// Notices when the web service can't be reached, and when the device has no space left to save.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "game/state/saving/ServiceState.h"

namespace Olvex::Game {

class TimerText;

// Asks the service every ten seconds: in the menu, and in battles whose result the service must receive, from their
// intro on. If no answer comes within five seconds, it covers the screen and counts down. Then the battle is forfeited,
// or the game ends. While the device can't save, another cover says so and the game waits, but not during a battle.
class ConnectionCheck : public Engine::Component {
public:
    static ConnectionCheck* instance() { return instance_.get(); } // the scene's, or none
    static bool isOk() { return ServiceState::isConnectionFine; }  // true again in each new scene

    Engine::Ref<Engine::Object> content; // covers the screen while the service can't be reached
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Object> storageFull; // covers the screen while the device can't save

    void Created() override;
    void FrameStep() override;
    void PauseChanged(bool) override { wasAway_ = true; }

private:
    bool isBattleOn() const; // from the beginning of the intro to the end of the battle
    bool needsTheService() const;
    Engine::Routine Check();
    Engine::Routine Ask(float patience); // seconds
    Engine::Routine Question();
    Engine::Routine CountDown();
    Engine::Routine AwaitRoom();

    static inline Engine::Ref<ConnectionCheck> instance_;
    Framework::TimeWatch interval_;
    double awake_ = 0;       // real seconds, without the time that the game has spent in the background
    bool hasFought_ = false; // whether a battle has begun in this scene
    bool isChecking_ = false;
    bool isAnswered_ = false; // an answer has come since the check began, even to an earlier question
    bool wasAway_ = false;    // the game has been in the background since the check began
};

} // namespace Olvex::Game
