/*
 * Lays out the widgets that rows of players share and stores a reference to each in the PlayerRow,
 * which fills them later. DressPlayerRow places them from the start of the row and keeps a box of
 * the given width free at its end. AddBelowName changes a row that is already dressed, and
 * AddHeadings puts captions over the boxes at the end.
 */
#include "content/menus/common/PlayerRows.h"

#include "content/menus/common/Scrolling.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/controls/Button.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

Object& DressPlayerRow(PlayerRow& row, float valuesWidth, bool hasPlace) {
    constexpr float PlaceWidth = 48, PortraitSize = 48, BadgeSize = 44, DotSize = 14;
    constexpr float gap = 8; // so narrow that the widest name has room
    // Each start follows from the one before. With a place, the portrait begins at 48 + 8 = 56,
    // the badge at 56 + 48 + 8 = 112 and the name at 112 + 44 + 8 = 164. Without one, the portrait
    // moves to the row's margin and the rest follows.
    const float portraitStart = hasPlace ? PlaceWidth + gap : Gap, badgeStart = portraitStart + PortraitSize + gap;
    const float nameStart = badgeStart + BadgeSize + gap;

    Object& box = row.object();
    MakeTappable(box).clicked.Wire(&row, &PlayerRow::Click);
    row.playerBorder = &AddRow(box, "Own", {}, true);
    // Without a place, row.position stays unset.
    if (hasPlace) row.position = &AddLabel(box, {Start(6, PlaceWidth)}, "", {.style = TextStyle::Button});
    row.icon = &AddSoldierPortrait(box, {Start(portraitStart, PortraitSize), Middle(PortraitSize)});
    // Half of the dot sticks out beyond the portrait's end. It is (48 - 14) / 2 = 17 off the
    // middle, which makes it flush with the portrait's edge.
    row.online = &AddOnlineBadge(box, {Start(portraitStart + PortraitSize - DotSize / 2, DotSize),
                                       Middle(DotSize, (PortraitSize - DotSize) / 2)});
    row.rankIcon = &AddIconOf<RankIcon>(box, {Start(badgeStart, BadgeSize), Middle(BadgeSize)});
    row.name = &AddPlayerText(box, "Player", {Between(nameStart, Gap + valuesWidth + gap)});
    return AddBox(box, "Values", {End(Gap, valuesWidth)});
}

Object& AddBelowName(PlayerRow& row) {
    // Needs the name that DressPlayerRow made, so call that first. The new box takes over the
    // name's offsets to line up with it; the end's offset counts inwards as negative, hence the
    // minus.
    auto& name = row.name->object().Need<CanvasRect>();
    name.setAnchorMin({0, 0.4f});
    return AddBox(row.object(), "Below the name", {Between(name.offsetMin().x, -name.offsetMax().x), Bottom(8, 28)});
}

void AddHeadings(Object& parent, const Span& down, float valuesWidth, const std::vector<Heading>& headings) {
    // Rows lie ListMargin inside their list, and their values end a Gap before the row does. With
    // the same valuesWidth as the rows, the captions therefore stand exactly above the columns.
    Object& line = AddBox(parent, "Headings", {End(ListMargin + Gap, valuesWidth), down});
    for (const auto& [across, key, side] : headings) {
        AddText(line, {across}, Key{key}, {.color = Hue::Muted, .side = side, .wraps = true});
    }
}

OnlineState& AddOnlineBadge(Object& parent, const Spot& spot) {
    Object& badge = AddPlate(parent, spot, Plates::Disc()).object();
    badge.name = "Online";
    return badge.Add<OnlineState>();
}

} // namespace Olvex::Content::Menus
