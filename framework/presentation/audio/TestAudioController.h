// Shows developers the triggers and states of an AudioController.
#pragma once

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/ui/gui/Frame.h"

namespace Olvex::Framework {

namespace GUI {
class Label;
}

// Belongs on the AudioController's object. Shows a button for each trigger, the current state and the next one.
class TestAudioController : public Engine::Component {
public:
    void Started() override;
    void FrameStep() override;
    void DeveloperStep() override;

private:
    void AddTriggers();
    void AddStates();
    void SetTrigger(GUI::BaseControl& button);

    Engine::Ref<AudioController> controller_;
    Engine::Transient<std::unique_ptr<GUI::Frame>> frame_;
    Engine::Ref<GUI::Panel> buttons_; // each button's tag is its trigger
    Engine::Ref<GUI::Label> clock_, currentState_, nextState_;
};

} // namespace Olvex::Framework
