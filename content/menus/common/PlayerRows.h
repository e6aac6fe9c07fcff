// Rows for lists of players, which all begin with the same widgets.
//
//     auto [view, row] = AddList(body, "Members", {}, RowHeight);
//     auto& item = row.Add<SquadMemberItem>();
//     Object& values = DressPlayerRow(item, 360);
//     item.squadPoints = &AddValue(values, {Share(0, 3)}, Pictures::Icon("Value/SquadPoints"), "");
#pragma once

#include "content/menus/common/Displays.h"
#include "game/widgets/player/OnlineState.h"
#include "game/widgets/player/PlayerRow.h"

namespace Olvex::Content::Menus {

// Adds place, portrait with an online badge, rank and name; a tap on the row opens the player's profile. Returns the
// box at its end, for the values of the particular list. The row must be at least 56 high.
Engine::Object& DressPlayerRow(Game::PlayerRow& row, float valuesWidth, bool hasPlace = true);

constexpr float TallRowHeight = 76;
// Moves the player's name up, and returns the free place below it. Only for tall rows.
Engine::Object& AddBelowName(Game::PlayerRow& row);

// A caption above a column of a list. `across` is its place within the box at the end of the rows.
struct Heading {
    Widgets::Span across;
    const char* key;
    Widgets::Side side = Widgets::Side::Middle;
};
constexpr float HeadingsHeight = 50; // for two lines
void AddHeadings(Engine::Object& parent, const Widgets::Span& down, float valuesWidth,
                 const std::vector<Heading>& headings);

Game::OnlineState& AddOnlineBadge(Engine::Object& parent, const Widgets::Spot& spot); // a coloured dot

} // namespace Olvex::Content::Menus
