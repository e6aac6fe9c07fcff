#include "content/menus/squad/Squad.h"

#include "content/menus/boards/Boards.h"
#include "content/menus/cardpool/CardPool.h"
#include "content/menus/chat/Chat.h"
#include "content/menus/invasions/Invasions.h"
#include "game/menus/squad/SquadPage.h"

using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

void AddSquadPage(Home& home) {
    auto [page, body] = AddMenuPage<SquadPage>(home.menu, "Squad page");
    home.menu.squad = &page;
    AddHead(page, Key{"Squad"});
    Opens(AddTile(home, Tile::Squad), page);

    page.loaded = &AddBox(body, "Own squad");
    page.joinRequested = &AddBox(body, "Requested");
    page.noSquad = &AddBox(body, "No squad");
    page.tabs = &AddTabPanel(*page.loaded, {},
                             {{"Members"}, {"Chat"}, {"CardPool"}, {"Best"}, {"Emblem"}, {"Settings"}, {"Invasion"}});
    AddSquadChat(*page.tabs->tabs[1]);
    AddCardPool(*page.tabs->tabs[2], page);
    AddSquadBests(*page.tabs->tabs[3]);
    AddSquadInvasion(*page.tabs->tabs[SquadPage::InvasionTab], home.menu);
}

} // namespace Olvex::Content::Menus
