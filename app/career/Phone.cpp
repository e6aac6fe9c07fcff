#include "app/career/Phone.h"

#include "app/career/UnseenMenu.h"
#include "content/catalogue/Catalogue.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Preferences.h"
#include "framework/core/UniversalTime.h"
#include "game/database/LogicChecker.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "servers/Servers.h"

namespace Olvex::App {

using namespace Engine;
using namespace Game;
using Framework::UniversalTime;

namespace {

constexpr const char* SceneName = "Economy alone";

// Seconds of game time. Everything in the economy that waits for game time is done by then. A longer frame would only
// cost time for physics.
constexpr double LongestFrame = 4;

} // namespace

// The service begins its seasons at the hour at which it is first used, so it needs the simulated clock, too.
Phone::Phone(const DateTime& time) : clock_(time) {
    Servers::Use();
    Scenes::Register(SceneName, &Content::BuildLastingObjects);
}

Phone::~Phone() { World::Current().End(); }

void Phone::OpenGame() {
    Preferences::Reload();
    Scenes::Load(SceneName);
    isGameOpen_ = true;
    UniversalTime::instance()->Sync();
    Pass(0);
    SaveGame::myInstance()->LoadDatabase();
    if (!SaveGame::myInstance()->isDatabaseLoaded()) throw InvalidOperation("the player could not be loaded");

    World::Current().Find<GameSaver>()->setEnabled(false); // it would save in every long frame
    LogicChecker::Disable(1);
    Object::Make("Menu").Add<UnseenMenu>();
    for (int frame = 0; frame < 3; ++frame) Pass(LongestFrame); // until the dogtags are counted again
}

void Phone::CloseGame() {
    if (!SaveGame::myInstance()->Save(false)) throw InvalidOperation("the player could not be saved");
    World::Current().End();
    Preferences::Flush();
    isGameOpen_ = false;
}

// Runs one frame, and a few more if the game has to ask for the server's time again.
void Phone::Pass(double seconds) {
    clock_.Advance(seconds);
    if (!isGameOpen_) return;
    World::Current().RunFrame(seconds, std::min(seconds, LongestFrame));
    for (int frame = 0; frame < 5 && UniversalTime::instance()->isSyncing(); ++frame) World::Current().RunFrame(0);
}

} // namespace Olvex::App
