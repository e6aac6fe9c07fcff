/*
 * Draws a cell of bars from plates and, depending on the gate, lets them fall into place or rise
 * out of sight. The bars share one box that moves as a whole, while the cell around it stays and
 * masks them.
 */
#include "content/menus/invasions/Jail.h"

#include "content/hud/Moving.h"
#include "content/pictures/Plates.h"
#include "engine/canvas/Mask.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Menus {

Object& AddJail(Object& parent, std::string name, const Spot& spot, Gate gate) {
    constexpr int BarCount = 6;
    constexpr float BarWidth = 14, RailHeight = 16;
    constexpr float MoveTime = 1.2f;
    constexpr float Above = 400; // so far that the bars are outside the cell

    Object& cell = AddBox(parent, std::move(name), spot);
    // Without the mask the bars would be visible above the cell while they move.
    cell.Add<Mask>();
    Object& bars = AddBox(cell, "Bars");
    const auto addBar = [&](const Spot& place) {
        AddPlate(bars, place, Plates::Flat(5), Hue::Ink);
        // Trims 3 from each edge and keeps the shares, so a bar of 14 gets a silver core of 8 with
        // a dark rim.
        const auto within = [](const Span& span) {
            return Span{span.beginShare, span.endShare, span.begin + 3, span.end - 3};
        };
        AddPlate(bars, {within(place.across), within(place.down)}, Plates::Flat(3), Hue::Darker(Hue::Silver, 0.25f));
    };
    for (int i = 0; i < BarCount; ++i) {
        // The half step centres each bar in its sixth of the width: the first is at 0.5 / 6 =
        // 0.083, the last at 5.5 / 6 = 0.917.
        const float middle = (static_cast<float>(i) + 0.5f) / BarCount;
        addBar({{middle, middle, -BarWidth / 2, BarWidth / 2}, {}});
    }
    addBar({{}, Top(24, RailHeight)});
    addBar({{}, Bottom(24, RailHeight)});

    // A shut gate matches neither case, so its bars never move.
    if (gate == Gate::Falls) Huds::AddRise(bars, Above, 0, MoveTime);
    if (gate == Gate::Rises) Huds::AddRise(bars, 0, Above, MoveTime);
    return cell;
}

} // namespace Olvex::Content::Menus
