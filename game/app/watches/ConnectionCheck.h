// Notices when the web service can't be reached, and when the device has no room to save.
#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "game/state/saving/ServiceState.h"

namespace Olvex::Game {

class TimerText;

// It asks every ten seconds: in the menu, and in the battles whose result the service has to hear of, from their intro
// on. Without an answer within five it covers the screen and counts down; then the battle is forfeited, or the game
// ends. While the device can't save, another cover says so, though not during a battle, and the game waits.
class ConnectionCheck : public Engine::Component {
public:
    static ConnectionCheck* instance() { return instance_.get(); } // of the scene, or none
    static bool isOk() { return ServiceState::isConnectionFine; }  // each new one begins with true

    Engine::Ref<Engine::Object> content; // the cover
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Object> storageFull; // the other cover

    void Created() override;
    void FrameStep() override;

private:
    bool isBattleOn() const; // from the beginning of its intro to its end
    bool needsTheService() const;
    Engine::Routine Check();
    Engine::Routine Ask(float patience); // seconds
    Engine::Routine Question();
    Engine::Routine CountDown();
    Engine::Routine AwaitRoom();

    static inline Engine::Ref<ConnectionCheck> instance_;
    Framework::TimeWatch interval_;
    bool hasFought_ = false; // in this scene
    bool isChecking_ = false;
    bool isAnswered_ = false; // since the check began, if only an earlier question
};

} // namespace Olvex::Game
