// Lists of players, which all begin alike.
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

// The row shows the player's place, his portrait with the online badge, rank and name, and opens his profile when it is
// tapped. Gives the box at its end, for what this list is about. For rows that are 56 high or more.
Engine::Object& DressPlayerRow(Game::PlayerRow& row, float valuesWidth, bool hasPlace = true);

constexpr float TallRowHeight = 76;
// Moves his name up, and gives the place below it. For tall rows.
Engine::Object& AddBelowName(Game::PlayerRow& row);

// The words over the columns of a list that stands below them. Their places are those in the box at the rows' end.
struct Heading {
    Widgets::Span across;
    const char* key;
    Widgets::Side side = Widgets::Side::Middle;
};
constexpr float HeadingsHeight = 50; // for two lines
void AddHeadings(Engine::Object& parent, const Widgets::Span& down, float valuesWidth,
                 const std::vector<Heading>& headings);

Game::OnlineState& AddOnlineBadge(Engine::Object& parent, const Widgets::Spot& spot); // a dot

} // namespace Olvex::Content::Menus
