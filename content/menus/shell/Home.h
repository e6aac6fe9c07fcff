// The main page and the top bar. Each screen adds its own button with one of the functions below; the places of the
// buttons are fixed.
//
//     void AddUnitScreens(Home& home) {
//         auto [page, body] = AddMenuPage<UnitsPage>(home.menu, "Units page");
//         AddHead(page, Key{"Units"}); // the top bar takes the free part of this bar
//         Opens(AddTile(home, Tile::Units), page);
//     }
#pragma once

#include "content/menus/Screens.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/shell/MainPage.h"

namespace Olvex::Content::Menus {

struct Home {
    Game::GameMainMenu& menu;
    Game::MainPage& page;
    Engine::Object& body;   // of the main page
    Engine::Object& column; // at the end of the page: the league, the shortcuts and the battle button
    Engine::Object& bar;    // the top bar, which is in front of all pages
    int extras = 0;         // the number of extra buttons so far
};
Home AddHome(Game::GameMainMenu& menu);

// ---- The bottom row. The buttons are named like these values ----

enum class Tile : uint8_t { Units, Weapons, Soldiers, Warcards, Squad, Store };
Engine::Button& AddTile(Home& home, Tile tile);

// ---- The column at the start ----

enum class Entry : uint8_t { Missions, Assignments, LootBoxes, Offer };
struct EntryParts {
    Engine::Button& button; // named like its Entry
    Engine::Label& title;
    Engine::Object& line; // below the title, for a progress or a time; 190 by 32
};
EntryParts AddEntry(Home& home, Entry entry);

// Adds a square button beside that column, below the last one. There is space for five, and they are taken.
Engine::Button& AddExtra(Home& home, std::string name, const Widgets::Picture& icon);

// ---- The column at the end ----

enum class Shortcut : uint8_t { Friends, Inbox, Leaderboards };
Engine::Button& AddShortcut(Home& home, Shortcut shortcut); // named like the value

// Places for the buttons of the battle: in the top bar for the dogtags, and in the column.
inline constexpr Widgets::Span DogtagsSpan = Widgets::End(476, 184);
inline constexpr float BattleButtonHeight = 118;
inline constexpr Widgets::Spot LocationSpot{{}, Widgets::Bottom(BattleButtonHeight + Widgets::Gap, 60)};

// ---- Parts of the page that can also become a button ----

enum class Showing : uint8_t { Profile, League, Cash, Gold }; // Cash and Gold also get a plus sign
Engine::Button& MakeButtonOf(Home& home, Showing showing);

Engine::Button& AddSettingsButton(Home& home); // called "Settings", at the end of the top bar

} // namespace Olvex::Content::Menus
