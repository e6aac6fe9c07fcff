// Shows developers what an audio controller does.
#pragma once

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/ui/gui/Frame.h"

namespace Olvex::Framework {

namespace GUI {
class Label;
}

// For the object of a controller: fills the screen with a button for each of its triggers, and with the states that
// play now and next.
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
    Engine::Ref<GUI::Panel> buttons_; // tagged with their triggers
    Engine::Ref<GUI::Label> clock_, currentState_, nextState_;
};

} // namespace Olvex::Framework
