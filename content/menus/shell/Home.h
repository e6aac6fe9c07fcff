// The main page and the top bar, with a place for the way to each screen. A place stays empty until it is asked for.
//
//     void AddUnitScreens(Home& home) {
//         auto [page, body] = AddMenuPage<UnitsPage>(home.menu, "Units page");
//         AddHead(page, Key{"Units"}); // the rest of that bar is the top bar's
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
    Engine::Object& column; // at its end: the league, the shortcuts and the way into battle
    Engine::Object& bar;    // the inside of the top bar, which lies over all pages
    int extras = 0;         // so far
};
Home AddHome(Game::GameMainMenu& menu);

// ---- The bottom row. Each is named as here ----

enum class Tile : uint8_t { Units, Weapons, Soldiers, Warcards, Squad, Store };
Engine::Button& AddTile(Home& home, Tile tile);

// ---- The column at the start ----

enum class Entry : uint8_t { Missions, Assignments, LootBoxes, Offer };
struct EntryParts {
    Engine::Button& button; // named as its entry
    Engine::Label& title;
    Engine::Object& line; // below the title, for its progress or its time: 190 by 32
};
EntryParts AddEntry(Home& home, Entry entry);

// A square button beside that column, below the one before; five have room.
Engine::Button& AddExtra(Home& home, std::string name, const Widgets::Picture& icon);

// ---- The column at the end ----

enum class Shortcut : uint8_t { Friends, Inbox, Leaderboards };
Engine::Button& AddShortcut(Home& home, Shortcut shortcut); // named as here

// Of what the ways into battle put there: in the column, and in the top bar.
inline constexpr Widgets::Span DogtagsSpan = Widgets::End(456, 184);
inline constexpr float BattleButtonHeight = 118;
inline constexpr Widgets::Spot LocationSpot{{}, Widgets::Bottom(BattleButtonHeight + Widgets::Gap, 60)};

// ---- What is shown anyway, and becomes a button of that name ----

enum class Showing : uint8_t { Profile, League, Cash, Gold }; // the purses get their plus
Engine::Button& MakeButtonOf(Home& home, Showing showing);

Engine::Button& AddSettingsButton(Home& home); // "Settings", at the end of the top bar

} // namespace Olvex::Content::Menus
