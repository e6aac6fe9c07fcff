// The dialog in which the player changes his name.
#pragma once

#include "engine/objects/Routine.h"
#include "game/database/Economy.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class InputField;
}
namespace Olvex::Framework {
class PersianText;
}

namespace Olvex::Game {

// The web service checks the name. The first change away from the default name is free. Any other costs more gold the
// sooner it follows the last one.
class ChangeNameDialog : public FadeDialog {
public:
    Engine::Ref<Engine::InputField> input;
    Engine::Ref<Framework::PersianText> result; // shapes the typed text; the shaped form becomes the name
    Engine::Ref<Engine::Object> golds;          // this and `info` are shown if the change costs gold
    Engine::Ref<Engine::Object> info;
    Engine::Ref<Engine::Object> free; // shown if the change is free
    Engine::Ref<Engine::Label> goldCount;
    Engine::Ref<Engine::Label> warning;
    Engine::Ref<Engine::Object> warningShake; // shakes when it is activated

    static bool firstTime();

    void Change(); // called by the button

    void Show(bool wasInStack) override;
    void FrameStep() override;

private:
    void ShowCost();
    Engine::Routine MarkName();
    Engine::Routine Check(std::string typed, std::string shaped);
    void Warn(const std::string& invalidChars);
    void ConfirmChange(const std::string& typed, const std::string& shaped);
    void Charge();
    void SetChanging(bool on);

    Price cost_;
    bool isChanging_ = false; // while the service checks the name
};

} // namespace Olvex::Game
