#include "game/app/tools/TestButtons.h"

#include "engine/developer/DeveloperControls.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Display.h"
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
void MenuTest::ShowWelcomBack() { welcomBack->ShowDialog(); }

// ---- TestAPI ----

void TestAPI::GetInfo() { Start(Ask()); }

Routine TestAPI::Ask() {
    ZubClient::GetInfo info(1);
    co_await Until(info);
    Log::Plain(info.result());
}

// ---- TestLogger ----

void TestLogger::DeveloperStep() {
    constexpr const char* Kinds[] = {"Error", "Assert", "Warning", "Log", "Exception"}; // in the order of LogKind
    constexpr float Edge = 10, Height = 20;
    const float width = (static_cast<float>(Display::width()) - 2 * Edge) / std::size(Kinds);
    float left = Edge;
    for (size_t kind = 0; kind < std::size(Kinds); ++kind, left += width) {
        if (DeveloperControls::Button({left, Edge, width, Height}, {Kinds[kind]})) Write(static_cast<LogKind>(kind));
    }
}

void TestLogger::Write(LogKind kind) {
    switch (kind) {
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
