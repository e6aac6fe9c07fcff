#include "content/menus/common/PlayerRows.h"
#include "content/menus/common/Standing.h"
#include "content/menus/squad/Parts.h"
#include "game/menus/squad/LoadedSquadScreen.h"
#include "game/menus/squad/SelectLeadershipDialog.h"
#include "game/menus/squad/SquadMembers.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float MemberRowHeight = 76;
constexpr float ActionsWidth = 256, ButtonStep = SmallButton + 8;

// The name moves up. Gives the place below it.
Object& AddBelowName(PlayerRow& row) {
    auto& name = row.name->object().Need<CanvasRect>();
    name.setAnchorMin({0, 0.4f});
    return AddBox(row.object(), "Below the name", {Between(name.offsetMin().x, -name.offsetMax().x), Bottom(8, 28)});
}

// With the crown of the best behind it.
void AddDegree(SquadMemberItem& item) {
    Object& line = AddLine(AddBelowName(item), {}, Side::Start, Gap);
    item.desc = &AddToLine(line, "", {.style = TextStyle::Small, .color = Hue::Muted});
    item.crown = &AddToLine(line, Icon("Value/Crown"), 28).object();
    item.crownText = &AddLabel(*item.crown, {Start(34, 90)}, "",
                               {.style = TextStyle::Small, .color = Hue::Gold, .side = Side::Start});
}

Button& AddAction(Object& actions, std::string name, int fromEnd, Tone tone, const char* icon) {
    const Spot spot{End(static_cast<float>(fromEnd) * ButtonStep, SmallButton), Middle(SmallButton)};
    return AddIconButton(actions, std::move(name), spot, tone, Icon(icon));
}

void AddCaptivity(SquadMemberItem& item, Object& actions) {
    item.jail = &AddPicture(item.icon->object(), Inset(2), Icon("Value/Captive")).object();
    Button& free = AddBareButton(actions, "Free", {End(0, 200), Middle(SmallButton)}, Tone::Buy);
    free.clicked.Wire(&item, &SquadMemberItem::FreeHostage);
    AddText(FaceOf(free), {Start(Gap, 84)}, Key{"FreeHostage"}, TextOn(Tone::Buy, TextStyle::Value));
    item.hostageTimer = &AddTextOf<TimerText>(FaceOf(free), {End(Gap, 88)}, TextOn(Tone::Buy, TextStyle::Small));
    item.hostageTimer->realtime = true;
    item.freeButton = &free.object();
}

void AddActions(SquadMemberItem& item, Object& actions) {
    Button& kick = AddAction(actions, "Remove", 0, Tone::Danger, "Sign/Delete");
    kick.clicked.Wire(&item, &SquadMemberItem::KickPlayer);
    item.kickPlayerButton = &kick.object();
    Button& down = AddAction(actions, "Downgrade", 1, Tone::Quiet, "Arrow/Down");
    down.clicked.Wire(&item, &SquadMemberItem::Downgrade);
    item.downMember = &down.object();
    Button& raise = AddAction(actions, "Raise", 2, Tone::Plain, "Arrow/Up");
    raise.clicked.Wire(&item, &SquadMemberItem::RaiseUp);
    item.raiseMember = &raise.object();
    Button& promote = AddAction(actions, "Promote", 2, Tone::Buy, "Arrow/Up");
    promote.clicked.Wire(&item, &SquadMemberItem::RaiseUp);
    item.promoteButton = &promote.object();

    constexpr Span middle = Middle(SmallButton);
    Button& leave = AddTextButton(actions, "Leave squad", {End(0, 150), middle}, Tone::Quiet, Key{"Leave"});
    leave.clicked.Wire(&item, &SquadMemberItem::LeaveSquad);
    item.leaveSquadButton = &leave.object();

    item.acceptToSquad = &AddBox(actions, "Answers");
    AddTextButton(*item.acceptToSquad, "Accept", {Share(0, 2, 0, 8), middle}, Tone::Buy, Key{"Accept"})
        .clicked.Wire(&item, &SquadMemberItem::AcceptMembership);
    AddTextButton(*item.acceptToSquad, "Reject", {Share(1, 2, 0, 8), middle}, Tone::Quiet, Key{"Reject"})
        .clicked.Wire(&item, &SquadMemberItem::RejectMembership);
}

void DressMember(Object& row) {
    constexpr float LeagueSize = 48, ValueWidth = 108;
    constexpr float ValuesWidth = LeagueSize + 4 * ValueWidth + ActionsWidth + Gap;
    auto& item = row.Add<SquadMemberItem>();
    Object& values = DressPlayerRow(item, ValuesWidth);
    AddDegree(item);
    item.leagueIcon = &AddIconOf<LeagueIcon>(values, {Start(0, LeagueSize), Middle(LeagueSize)});
    const auto add = [&](int index, const char* icon) {
        const Span across = Start(LeagueSize + static_cast<float>(index) * ValueWidth, ValueWidth);
        return &AddValue(values, {across}, Icon(icon), "");
    };
    item.squadPoints = add(0, "Value/SquadPoints");
    item.medals = add(1, "Value/Medals");
    item.power = add(2, "Value/Power");
    item.reputation = add(3, "Currency/Reputation");

    Object& actions = AddBox(values, "Actions", {End(0, ActionsWidth)});
    AddActions(item, actions);
    AddCaptivity(item, actions);
}

} // namespace

void AddSquadMembers(Object& tab, LoadedSquadScreen& screen) {
    auto [view, row] = AddList(tab, "List", {}, MemberRowHeight);
    DressMember(row);
    auto& members = tab.Add<SquadMembers>();
    members.screen = &screen;
    members.scrollView = &view;
    members.loading = &AddSpinner(tab, {Middle(160), Middle(160)});
    tab.Add<LeagueListener>().leagueType = LeagueType::Squad;
}

SelectLeadershipDialog& AddLeadershipDialog(Framework::MenuManager& menu) {
    auto [dialog, body] =
        AddMenuDialog<SelectLeadershipDialog>(menu, "Leadership", {Key{"SelectNewSqLeader"}, 380, DialogWidth::Wide});
    auto [view, row] = AddList(body, "Co-leaders", {}, MemberRowHeight);
    dialog.memberScrollView = &view;
    auto& item = row.Add<SelectLeaderItem>();
    item.dialog = &dialog;
    Object& values = DressPlayerRow(item, 190);
    AddOwnSquadName(AddBelowName(item), {}, {.style = TextStyle::Small, .color = Hue::Muted, .side = Side::Start});
    AddTextButton(values, "Promote", {{}, Middle(SmallButton)}, Tone::Buy, Key{"Promote"})
        .clicked.Wire(&item, &SelectLeaderItem::Click);
    dialog.noColeader = &AddBox(body, "Nobody");
    AddPicture(*dialog.noColeader, {{}, {0, 0.5f, 30, 0}}, Icon("Page/Friends")).setColor(Hue::Line);
    AddText(*dialog.noColeader, {Inside(40), {0.5f, 1, 10, -40}}, Key{"NoColeaderExists"},
            {.color = Hue::Muted, .wraps = true});
    return dialog;
}

} // namespace Olvex::Content::Menus
