#include "content/menus/friends/Friends.h"

#include "game/menus/friends/PlayWithFriendsPage.h"

namespace Olvex::Content::Menus {

void AddFriendsPage(Home& home) {
    auto [page, body] = AddMenuPage<Game::PlayWithFriendsPage>(home.menu, "Friends page");
    home.menu.playWithFriends = &page;
    AddHead(page, Key{"PlayWithFriends"});
    Opens(AddShortcut(home, Shortcut::Friends), page);
}

} // namespace Olvex::Content::Menus
