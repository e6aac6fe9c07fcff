// Buttons for developers, each of which tries one thing.
#pragma once

#include <memory>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {
class Routine;
}
namespace Olvex::Framework::GUI {
class BaseControl;
class Frame;
} // namespace Olvex::Framework::GUI

namespace Olvex::Game {

class EnterLeagueDialog;
class GetInvitationCodeDialog;
class MyUnitsPage;
class MyWeaponsPage;
class ResultScreenPage;
class WelcomBackDialog;

// Opens pages and dialogs of the main menu.
class MenuTest : public Engine::Component {
public:
    Engine::Ref<MyUnitsPage> unitsPage;
    Engine::Ref<EnterLeagueDialog> enterLeague;
    Engine::Ref<MyWeaponsPage> weaponsPage;
    Engine::Ref<ResultScreenPage> results;
    Engine::Ref<GetInvitationCodeDialog> getInvitationCode;
    Engine::Ref<WelcomBackDialog> welcomBack;

    void ShowUnit();
    void ShowWeapon();
    void ShowResults();
    void ShowEnterLeague();
    void ShowInvitationCode();
    void ShowWelcomBack();
};

// Asks the web service for its text number 1, and logs it.
class TestAPI : public Engine::Component {
public:
    void GetInfo();

private:
    static Engine::Routine Ask();
};

// A button for each kind of log entry, at the top of the screen.
class TestLogger : public Engine::Component {
public:
    void Started() override;
    void FrameStep() override;
    void DeveloperStep() override;

private:
    void OnClick(Framework::GUI::BaseControl& button);

    Engine::Transient<std::shared_ptr<Framework::GUI::Frame>> frame_;
};

} // namespace Olvex::Game
