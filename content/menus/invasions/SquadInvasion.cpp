/*
 * Builds the tab for the invasion against the player's squad, with one panel for the time without
 * an invader and one for the fight. Both start inactive and are stored in the tab as inactive and
 * active, beside a spinner that belongs to neither. The fight has three columns: the invader, the
 * player's own part, and the members who did most damage with the squad that sent him. The helpers
 * store their widgets in the tab's fields and wire the buttons to its methods.
 */
#include "game/menus/invasions/SquadInvasion.h"

#include "content/menus/common/Standing.h"
#include "content/menus/invasions/Invasions.h"
#include "content/menus/invasions/Jail.h"
#include "content/menus/search/Dogtags.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LineGroup.h"
#include "game/menus/dogtags/DogtagsDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float DamagersWidth = 394;
constexpr float OwnWidth = 452;
constexpr TextLook Note{.wraps = true};

// ---- Without an invader: the rules ----

void AddRule(Object& panel, int index, const char* icon, const char* key) {
    // The three wells share the width equally, so index runs from 0 to 2.
    Object& well = AddWell(panel, {Share(index, 3, PanelPadding), Bottom(PanelPadding, 150)});
    AddPicture(well, {{}, Top(Gap, 52)}, Icon(icon));
    AddText(well, {Inside(8), Between(66, 4)}, Key{key}, Note);
}

void AddWaiting(SquadInvasion& tab) {
    Object& panel = AddPanel(tab.object(), "No invader", {});
    panel.setActive(false);
    tab.inactive = &panel;
    // Ends 250 above the bottom. The timer below reaches up to 190 + 52 = 242, so 8 stay free.
    Object& sign = AddBox(panel, "Sign", {Middle(170), Between(52, 250)});
    // The shares go beyond the sign: from -0.5 to 1.5 is twice its width, here 340 for a sign of
    // 170.
    AddGlow(sign, {{-0.5f, 1.5f}, {-0.2f, 1.2f}}, Hue::Danger.withAlpha(0.45f));
    AddPicture(sign, {}, Icon("Page/Invasion"));
    tab.nextInvasionTimer = &AddTimer(panel, {Inside(), Bottom(190, 52)}, TitleLook);
    AddRule(panel, 0, "Value/Attack", "InvasionDamageDetailInfo");
    AddRule(panel, 1, "Currency/Gold", "InvasionRewardSplitDesc");
    AddRule(panel, 2, "Value/Locked", "HostageDefect");
}

// ---- With an invader ----

void AddInvader(SquadInvasion& tab, Object& panel) {
    // The part below the picture is stacked from the bottom: the bar starts at 112, the title
    // takes 152 to 184 and the name 184 to 228, just under the picture's edge at 230. A higher
    // line needs the ones above it moved as well.
    constexpr float foot = 230;
    AddGlow(panel, {Inside(8), Between(8, 130)}, Hue::Danger.withAlpha(0.5f));
    tab.invaderIcon = &AddPicture(panel, {Inside(), Between(Gap, foot)}, Icon("Transparent"));
    StandOnFoot(*tab.invaderIcon);
    Object& weapon = AddPanel(panel, "Weapon", {End(Gap, 108), Bottom(foot, 54)}); // beside his chest, not his face
    tab.weaponIcon = &AddPicture(weapon, Inset(4), Icon("Transparent"));

    tab.invaderName = &AddLabel(panel, {Inside(), Bottom(184, 44)}, "", TitleLook);
    tab.invaderTitle = &AddLabel(panel, {Inside(), Bottom(152, 32)}, "", {.color = Hue::Muted});
    // Only the fill is kept, since it is the part that changes with the invader's health.
    tab.hpFill = &AddGauge(panel, {Inside(), Bottom(112, ThickBar)}, Hue::Danger).fill;
    Object& numbers = AddBox(panel, "Numbers", {Inside(), Bottom(PanelPadding, 80)});
    tab.damage = &AddCaptioned(numbers, Share(0, 2), "DamageDealt", "Value/Attack");
    tab.totalHP = &AddCaptioned(numbers, Share(1, 2), "Health", "Value/Health");
}

void AddOwnPart(SquadInvasion& tab, Object& panel) {
    // The description ends at 48 + 56 = 104, so this starts 4 below it. The own part and the
    // notice for late members share the spot and would overlap if both were active.
    constexpr Spot below{Inside(), Between(108, PanelPadding)};
    tab.timeLeft =
        &AddTimer(panel, {Inside(), Top(Gap, 34)}, {.style = TextStyle::Value, .color = Hue::Chosen, .outlined = true});
    tab.desc = &AddLabel(panel, {Inside(), Top(48, 56)}, "", Note);

    Object& info = AddBox(panel, "Own part", below);
    tab.infoPanel = &info;
    AddInvasionDogtags(AddWell(info, {{}, Between(0, LargeButton + Gap)}), Inset(8));
    tab.btnAttack = &AddTextButton(info, "Attack", {{}, Bottom(0, LargeButton)}, Tone::Go, Key{"AttackInvader"});
    tab.btnAttack->object().Add<Costly>();
    tab.btnAttack->clicked.Wire(&tab, &SquadInvasion::AttackInvader);

    // Lies within the own part, so it disappears together with infoPanel. Its plate catches
    // touches, so the attack button beneath cannot be tapped while the box is active.
    Object& jail = AddBox(info, "Taken hostage");
    tab.jail = &jail;
    AddPlate(jail, Inset(-4), Plates::Flat(12), Hue::Night).catchesTouches = true;
    AddOwnPortrait(jail, {Middle(170), Top(0, 170)});
    // Without a gate argument the bars are shut and stand still over the portrait, which has the
    // same spot.
    AddJail(jail, "Jail", {Middle(170), Top(0, 170)});
    AddText(jail, {{}, Top(180, 40)}, Key{"YouAreHostaged"}, {.style = TextStyle::Button, .color = Hue::TooDear});
    AddText(jail, {{}, Between(224, 0)}, Key{"HostageDefect"}, Note);

    tab.playerDisable = &AddBox(panel, "Too late", below);
    AddPicture(*tab.playerDisable, {{}, {0.1f, 0.4f}}, Icon("Value/Time"));
    AddText(*tab.playerDisable, {{}, {0.45f, 0.8f}}, Key{"JoinedAfterInvasion"}, Note);
}

void AddSender(SquadInvasion& tab, Object& column) {
    Button& sender = AddBareButton(column, "Sender", {}, Tone::Quiet);
    // The column places its children itself, so the button gives its height here and not in its
    // spot.
    sender.object().Add<LayoutElement>().setPreferredHeight(MediumButton);
    sender.clicked.Wire(&tab, &SquadInvasion::ShowSquadInfo);
    tab.sender = &sender.object();
    Object& face = FaceOf(sender);
    tab.senderSquadIcon = &AddIconOf<SquadIcon>(face, {Widgets::Start(Gap, 48), Middle(48)});
    AddText(face, {Between(72, Gap), Top(5, 28)}, Key{"InvasionSender"}, CaptionLook);
    tab.senderSquadName = &AddPlayerText(face, "Squad", {Between(72, Gap), Bottom(3, 30)}, NameLook);
}

// The members who did most damage. If there is no sender to show, the list also takes his place.
void AddDamagers(SquadInvasion& tab, Object& panel) {
    constexpr float titleHeight = 56;
    tab.topDamagersTitle = &AddText(panel, {Inside(), Top(Gap, 40)}, Key{"TopDamagers"}, TitleLook).object();
    Object& column = AddBox(panel, "Column", {Inside(), Between(titleHeight, PanelPadding)});
    auto& stack = column.Add<ColumnGroup>();
    // The list alone asks for the spare height, through its flexible height of 1, and the sender
    // keeps the height that it prefers.
    stack.fillsHeight = false;
    stack.setSpacing(Gap);

    Object& list = AddBox(column, "List");
    list.Add<LayoutElement>().setFlexibleHeight(1);
    tab.topDamagers = &AddGrid(list, "Damagers", {Inside(-8)}, {DamagersWidth, RowHeight});
    // Shares the list's box with the grid, as the text for a list that is still empty.
    tab.beFirstDamager = &AddText(list, {}, Key{"InvasionEmptyLogInfo"}, Note).object();
    // The pattern belongs to the panel and not to the grid, so it does not take a place among the
    // rows.
    Object& row = AddPattern(panel, "Damager");
    AddRow(row, "Plate", {});
    DressTopDamageMember(row);
    tab.topDamagerItemPrefab = &row;
    // Comes after the list, because the column stacks its children in the order in which they are
    // added.
    AddSender(tab, column);
}

void AddFight(SquadInvasion& tab) {
    // The panel is 394 + 40 = 434 wide, which leaves room around the rows. The invader gets what
    // this, the own part of 452 and two gaps leave over.
    constexpr float damagers = DamagersWidth + 40;
    Object& box = AddBox(tab.object(), "Invader");
    box.setActive(false);
    tab.active = &box;
    AddInvader(tab, AddPanel(box, "Invader", {Between(0, OwnWidth + damagers + 2 * Gap)}));
    AddOwnPart(tab, AddPanel(box, "Fight", {End(damagers + Gap, OwnWidth)}));
    AddDamagers(tab, AddPanel(box, "Damage", {End(0, damagers)}));
}

} // namespace

void AddSquadInvasion(Object& box, GameMainMenu&) {
    auto& tab = box.Add<SquadInvasion>();
    box.Add<LeagueListener>().leagueType = LeagueType::Squad;
    // Has to run before morePlayers is made below, since that text is added to the panel that this
    // call stores in tab.inactive.
    AddWaiting(tab);
    AddFight(tab);
    tab.morePlayers =
        &AddText(*tab.inactive, {Inside(), Top(Gap, 36)}, Key{"InviteMorePlayers"}, {.color = Hue::Gold}).object();
    // Added to the box itself, so it can show while both panels are inactive.
    tab.loading = &AddSpinner(box, {Middle(120), Middle(120)});
}

} // namespace Olvex::Content::Menus
