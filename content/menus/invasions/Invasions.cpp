#include "content/menus/invasions/Invasions.h"

#include "game/menus/invasions/FreeHostageDialog.h"
#include "game/menus/invasions/InvasionFinishedDialog.h"
#include "game/menus/invasions/SendInvasionPanel.h"

namespace Olvex::Content::Menus {

void AddInvasionDialogs(Home& home) {
    home.menu.freeHostage = &AddMenuDialog<Game::FreeHostageDialog>(home.menu, "Free hostage", {}).page;
    home.menu.invasionFinished = &AddMenuDialog<Game::InvasionFinishedDialog>(home.menu, "Invasion finished", {}).page;
}

void AddSquadInvasion(Engine::Object&, Game::GameMainMenu&) {}

Game::SendInvasionPanel& AddSendInvasionPanel(Engine::Object& body) {
    Engine::Object& panel = Widgets::AddBox(body, "Send invasion");
    panel.setActive(false);
    return panel.Add<Game::SendInvasionPanel>();
}

} // namespace Olvex::Content::Menus
