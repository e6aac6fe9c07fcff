#include "game/app/tools/TestButtons.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Display.h"
#include "framework/ui/gui/Frame.h"
#include "framework/ui/gui/controls/Button.h"
#include "framework/ui/gui/panels/Panels.h"
#include "framework/ui/pages/MenuManager.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/menus/account/InvitationDialogs.h"
#include "game/menus/results/EnterLeagueDialog.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/menus/welcome/WelcomeDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/state/WeaponNames.h"

namespace Olvex::Game {

using namespace Engine;

// ---- MenuTest ----

void MenuTest::ShowUnit() {
    unitsPage->Select(Units::instance()->GetUnit(UnitNames::ExplosiveRpgSoldier));
    unitsPage->menu->ShowPage(*unitsPage);
}

void MenuTest::ShowWeapon() {
    weaponsPage->Select(Weapons::instance()->GetWeapon(WeaponNames::CornerShot));
    weaponsPage->menu->ShowPage(*weaponsPage);
}

void MenuTest::ShowResults() { results->menu->ShowPage(*results); }
void MenuTest::ShowEnterLeague() { enterLeague->ShowDialog(); }
void MenuTest::ShowInvitationCode() { getInvitationCode->ShowDialog(); }
void MenuTest::ShowWelcomBack() { welcomBack->Give(); }

// ---- TestAPI ----

void TestAPI::GetInfo() { Start(Ask()); }

Routine TestAPI::Ask() {
    ZubClient::GetInfo info(1);
    co_await Answered(info);
    Log::Plain(info.result());
}

// ---- TestLogger ----

void TestLogger::Started() {
    using namespace Framework::GUI;
    constexpr const char* Kinds[] = {"Error", "Assert", "Warning", "Log", "Exception"}; // in the order of LogKind
    frame_ = std::make_shared<Frame>("F");
    GridPanel& grid = (*frame_)->grid();
    for (const float height : {10.0f, 20.0f}) grid.rowDefinitions().Add(height, GridUnitType::Pixel);
    grid.rowDefinitions().Add(1, GridUnitType::Star);
    grid.columnDefinitions().Add(10, GridUnitType::Pixel);
    grid.columnDefinitions().Add(1, GridUnitType::Star);
    grid.columnDefinitions().Add(10, GridUnitType::Pixel);

    auto& row = grid.controls().Add<UniformGrid>();
    row.SetCell(1, 1);
    row.setRows(1);
    row.setColumns(std::size(Kinds));
    for (size_t kind = 0; kind < std::size(Kinds); ++kind) {
        auto& button = row.controls().Add<Framework::GUI::Button>();
        button.setColumn(static_cast<int>(kind));
        button.setText(Kinds[kind]);
        button.userData = static_cast<LogKind>(kind);
        button.click.Add(this, &TestLogger::OnClick);
    }
}

void TestLogger::FrameStep() { (*frame_)->Update(); }

void TestLogger::DeveloperStep() {
    (*frame_)->setPosition(Display::area());
    (*frame_)->OnGUI();
}

void TestLogger::OnClick(Framework::GUI::BaseControl& button) {
    switch (std::any_cast<LogKind>(button.userData)) {
        case LogKind::Error:
            return Log::Error("This is an error log", this);
        case LogKind::Assert:
            return;
        case LogKind::Warning:
            return Log::Warning("This is a warning log", this);
        case LogKind::Plain:
            return Log::Plain("This is a log log", this);
        case LogKind::Exception:
            return Log::Exception(Error("This is a exception log"), "a test", this);
    }
}

} // namespace Olvex::Game
