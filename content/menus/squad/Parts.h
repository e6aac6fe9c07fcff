// Helpers for the squad's page, one for each of its screens and tabs.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Game {
class LoadedSquadScreen;
class SelectLeadershipDialog;
class SquadPage;
} // namespace Olvex::Game

namespace Olvex::Content::Menus {

// A button that is as high as its line. When it is hidden, the others of the line move together.
Engine::Button& AddLineButton(Engine::Object& line, std::string name, float width, Widgets::Tone tone, const Key& key);

// ---- Without a squad ----

Engine::Object& AddNoSquadScreen(Engine::Object& body, Game::SquadPage& page, Home& home);
Engine::Object& AddJoinRequestedScreen(Engine::Object& body, Game::SquadPage& page);

// ---- Tabs of the own squad ----

void AddSquadMembers(Engine::Object& tab, Game::LoadedSquadScreen& screen);
void AddSquadEmblems(Engine::Object& tab);
void AddSquadSettings(Engine::Object& tab, Game::LoadedSquadScreen& screen, Framework::MenuManager& menu);

Game::SelectLeadershipDialog& AddLeadershipDialog(Framework::MenuManager& menu);

} // namespace Olvex::Content::Menus
