#include "content/menus/common/PlayerRows.h"

#include "engine/canvas/controls/Button.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

Object& DressPlayerRow(PlayerRow& row, float valuesWidth) {
    constexpr float PlaceWidth = 48, PortraitSize = 48, BadgeSize = 44, DotSize = 14;
    constexpr float PortraitStart = PlaceWidth + 12, BadgeStart = PortraitStart + PortraitSize + Gap;
    constexpr float NameStart = BadgeStart + BadgeSize + Gap;

    Object& box = row.object();
    CatchTouches(box);
    box.Add<Button>().clicked.Wire(&row, &PlayerRow::Click);
    row.playerBorder = &AddRow(box, "Own", {}, true);
    row.position = &AddLabel(box, {Start(6, PlaceWidth)}, "", {.style = TextStyle::Button});
    row.icon = &AddSoldierPortrait(box, {Start(PortraitStart, PortraitSize), Middle(PortraitSize)});
    row.online = &AddOnlineBadge(
        box, {Start(PortraitStart + PortraitSize - DotSize / 2, DotSize), Middle(DotSize, (PortraitSize - DotSize) / 2)});
    row.rankIcon = &AddIconOf<RankIcon>(box, {Start(BadgeStart, BadgeSize), Middle(BadgeSize)});
    row.name = &AddPlayerText(box, "Player", {Between(NameStart, valuesWidth + 2 * Gap)});
    return AddBox(box, "Values", {End(Gap, valuesWidth)});
}

OnlineState& AddOnlineBadge(Object& parent, const Spot& spot) {
    Object& badge = AddPlate(parent, spot, Plates::Flat(7)).object();
    badge.name = "Online";
    return badge.Add<OnlineState>();
}

} // namespace Olvex::Content::Menus
