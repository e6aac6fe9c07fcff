#include "content/menus/profiles/Profiles.h"

#include "game/menus/profiles/SearchPlayerDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/profiles/UserInfoDialog.h"

namespace Olvex::Content::Menus {

void AddProfiles(Home& home) {
    home.menu.userInfo = &AddMenuDialog<Game::UserInfoDialog>(home.menu, "User info", {}).page;
    home.menu.squadInfo = &AddMenuDialog<Game::SquadInfoDialog>(home.menu, "Squad info", {}).page;
}

Game::SearchPlayerDialog& AddPlayerSearch(Framework::MenuManager& menu, std::string name) {
    return AddMenuDialog<Game::SearchPlayerDialog>(menu, std::move(name), {}).page;
}

void AddSquadSearch(Engine::Object&, Game::SquadInfoDialog&) {}

} // namespace Olvex::Content::Menus
