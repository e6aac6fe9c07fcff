/*
 * Builds the list of a squad's members and the dialog in which a new leader is chosen. A row
 * starts as a common player row, which gives back an area for values and buttons. The row's
 * component receives references to the parts and is the target of the button clicks. DressMember
 * depends on its order: the component comes first, then the common row, then the actions, and the
 * captivity marks last because they build on the earlier parts.
 */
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

constexpr float ActionsWidth = 272, ButtonStep = SmallButton + 8;

// Adds the member's role in the squad below his name, and a crown for the best ones.
void AddDegree(SquadMemberItem& item) {
    Object& line = AddLine(AddBelowName(item), {}, Side::Start, Gap);
    item.desc = &AddToLine(line, "", {.style = TextStyle::Small, .color = Hue::Muted});
    item.crown = &AddToLine(line, Icon("Value/Crown"), 28).object();
    item.crownText = &AddLabel(*item.crown, {Start(34, 90)}, "",
                               {.style = TextStyle::Small, .color = Hue::Gold, .side = Side::Start});
}

// The method to call is a template argument, so the wiring is settled when compiling. The slots
// are counted from the end of the area: 0 touches the edge, and 2 leaves room for two buttons with
// their gaps of 8.
template <auto Action>
Ref<Object> AddAction(SquadMemberItem& item, Object& actions, std::string name, int fromEnd, Tone tone,
                      const char* icon) {
    const Spot spot{End(static_cast<float>(fromEnd) * ButtonStep, SmallButton), Middle(SmallButton)};
    Button& button = AddIconButton(actions, std::move(name), spot, tone, Icon(icon));
    button.clicked.Wire(&item, Action);
    return &button.object();
}

// Two of these buttons and the gap of 8 fill the area exactly: (272 - 8) / 2 = 132, and 132 + 8 +
// 132 = 272.
template <auto Action>
Ref<Object> AddWordAction(SquadMemberItem& item, Object& line, std::string name, Tone tone, const char* key) {
    Button& button = AddLineButton(line, std::move(name), (ActionsWidth - 8) / 2, tone, Key{key});
    button.clicked.Wire(&item, Action);
    return &button.object();
}

// Shows on the button "Free" how long the member remains a hostage, and bars over his portrait.
void AddCaptivity(SquadMemberItem& item) {
    // Needs freeButton and the portrait, so it must run after AddActions and DressPlayerRow. The
    // word's lower anchor moves up to 0.45 to make room for the timer beneath it.
    auto& word = Ref(item.freeButton->FindBelow<Label>(true))->object().Need<CanvasRect>();
    word.setAnchorMin({0, 0.45f});
    item.hostageTimer =
        &AddTextOf<TimerText>(*word.object().parent(), {{}, Bottom(3, 27)}, TextOn(Tone::Buy, TextStyle::Small));
    item.hostageTimer->realtime = true;
    item.jail = &AddPicture(item.icon->object(), Inset(2), Icon("Value/Captive")).object();
}

// The buttons that change a member's role have fixed places, so that they are below each other in all rows. The others
// move together.
void AddActions(SquadMemberItem& item, Object& actions) {
    using Item = SquadMemberItem;
    item.kickPlayerButton = AddAction<&Item::KickPlayer>(item, actions, "Remove", 0, Tone::Danger, "Sign/Delete");
    item.downMember = AddAction<&Item::Downgrade>(item, actions, "Downgrade", 1, Tone::Quiet, "Arrow/Down");
    // Raise and Promote share slot 2 and call the same method; they differ in name and tone. Since
    // they cover each other, a row should show one of them at most.
    item.raiseMember = AddAction<&Item::RaiseUp>(item, actions, "Raise", 2, Tone::Plain, "Arrow/Up");
    item.promoteButton = AddAction<&Item::RaiseUp>(item, actions, "Promote", 2, Tone::Buy, "Arrow/Up");

    constexpr Spot lineSpot{{}, Middle(64)};
    Object& line = AddLine(actions, lineSpot, Side::End, 8);
    item.freeButton = AddWordAction<&Item::FreeHostage>(item, line, "Free", Tone::Buy, "FreeHostage");
    item.leaveSquadButton = AddWordAction<&Item::LeaveSquad>(item, line, "Leave squad", Tone::Quiet, "Leave");
    // Accept and Reject are switched together through their line, so the objects that
    // AddWordAction returns aren't kept. This line has the same spot as the one above, so buttons
    // from both shouldn't be visible at once.
    item.acceptToSquad = &AddLine(actions, lineSpot, Side::End, 8);
    AddWordAction<&Item::AcceptMembership>(item, *item.acceptToSquad, "Accept", Tone::Buy, "Accept");
    AddWordAction<&Item::RejectMembership>(item, *item.acceptToSquad, "Reject", Tone::Quiet, "Reject");
}

constexpr float LeagueSize = 48;
// A span is given by its start and its width: the medals run from 180 to 330, and the power from
// 331 to 440. The headings use the same spans, which keeps them above their values.
constexpr Span PointsSpan = Start(42, 128), MedalsSpan = Start(180, 150), PowerSpan = Start(331, 109),
               ReputationSpan = Start(440, 120);
// The 560 is the end of the last span, 440 + 120. With the actions this makes 832, so a new or
// wider column has to be added here too.
constexpr float ValuesWidth = 560 + ActionsWidth;

void DressMember(Object& row) {
    auto& item = row.Add<SquadMemberItem>();
    Object& values = DressPlayerRow(item, ValuesWidth);
    AddDegree(item);
    item.leagueIcon = &AddIconOf<LeagueIcon>(values, {Start(0, LeagueSize), Middle(LeagueSize)});
    item.squadPoints = &AddValue(values, {PointsSpan}, Icon("Value/SquadPoints"), "");
    item.medals = &AddValue(values, {MedalsSpan}, Icon("Value/Medals"), "");
    item.power = &AddValue(values, {PowerSpan}, Icon("Value/Power"), "");
    item.reputation = &AddValue(values, {ReputationSpan}, Icon("Currency/Reputation"), "");

    // The actions take the last 272 of the 832, directly after the reputation.
    AddActions(item, AddBox(values, "Actions", {End(0, ActionsWidth)}));
    AddCaptivity(item);
}

} // namespace

void AddSquadMembers(Object& tab, LoadedSquadScreen& screen) {
    // Gets the same total width as the rows, because the spans count from the start of that area.
    AddHeadings(tab, Top(0, HeadingsHeight), ValuesWidth,
                {{PointsSpan, "SquadPoints"},
                 {MedalsSpan, "SeasonMedals"},
                 {PowerSpan, "Power"},
                 {ReputationSpan, "Reputation"}});
    auto [view, row] = AddList(tab, "List", {{}, Between(HeadingsHeight, 0)}, TallRowHeight);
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
    auto [view, row] = AddList(body, "Co-leaders", {}, TallRowHeight);
    dialog.memberScrollView = &view;
    auto& item = row.Add<SelectLeaderItem>();
    // Gives the row a way back to the dialog, since the click arrives at the item.
    item.dialog = &dialog;
    Object& values = DressPlayerRow(item, 190, false);
    AddOwnSquadName(AddBelowName(item), {}, {.style = TextStyle::Small, .color = Hue::Muted, .side = Side::Start});
    AddTextButton(values, "Promote", {{}, Middle(SmallButton)}, Tone::Buy, Key{"Promote"})
        .clicked.Wire(&item, &SelectLeaderItem::Click);
    // Stands in for the list when there is no one to choose. The picture and the text each take
    // one half of the box and meet at 0.5.
    dialog.noColeader = &AddBox(body, "Nobody");
    AddPicture(*dialog.noColeader, {{}, {0, 0.5f, 30, 0}}, Icon("Page/Friends")).setColor(Hue::Line);
    AddText(*dialog.noColeader, {Inside(40), {0.5f, 1, 10, -40}}, Key{"NoColeaderExists"},
            {.color = Hue::Muted, .wraps = true});
    return dialog;
}

} // namespace Olvex::Content::Menus
