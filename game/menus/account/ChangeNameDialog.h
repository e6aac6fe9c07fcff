// Lets the player take another name.
#pragma once

#include "engine/objects/Routine.h"
#include "game/database/Economy.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class DateTime;
class InputField;
} // namespace Engine
namespace Olvex::Framework {
class PersianText;
}

namespace Olvex::Game {

// The service checks the name. The first one in place of the default name is free; any other costs the more gold, the
// sooner it follows the last.
class ChangeNameDialog : public FadeDialog {
public:
    Engine::Ref<Engine::InputField> input;
    Engine::Ref<Framework::PersianText> result; // shapes the input; so it becomes the name
    Engine::Ref<Engine::Object> golds;          // these two while it costs something
    Engine::Ref<Engine::Object> info;
    Engine::Ref<Engine::Object> free; // else this
    Engine::Ref<Engine::Label> goldCount;
    Engine::Ref<Engine::Label> warning;
    Engine::Ref<Engine::Object> warningShake; // shakes when it is switched on

    // The factor on the price: from `max` right after a change it falls to 1 within a week. Also for squads.
    static uint8_t GetCostCounter(const Engine::DateTime& lastChange, uint8_t max);
    static bool firstTime();

    void Change(); // for its button

    void Show(bool wasInStack) override;

private:
    void ShowCost();
    Engine::Routine MarkName();
    Engine::Routine Check(std::string typed, std::string shaped);
    void Warn(const std::string& invalidChars);
    void ConfirmChange(const std::string& typed, const std::string& shaped);
    void Charge();
    void SetChanging(bool on);

    Price cost_;
    bool isChanging_ = false; // the service is being asked
};

} // namespace Olvex::Game
