/*
 * Builds the dialog about one squad in three columns: who it is, its record, and its members.
 * These go under the dialog's box for loaded content, while the panel for sending an invasion is
 * put on the body. The helpers store the widgets they make in the dialog's fields, which is how
 * the dialog reaches them later. The invasion button calls the dialog, whereas the button below
 * the members carries a component of its own.
 */
#include "content/menus/common/PlayerRows.h"
#include "content/menus/invasions/Invasions.h"
#include "content/menus/profiles/ProfileParts.h"
#include "game/menus/invasions/SendInvasionPanel.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/squad/SquadMemberItem.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::DialogButton;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float BodyHeight = 540;
constexpr TextLook Remark{.style = TextStyle::Small, .color = Hue::Muted, .side = Side::Start};
// The first two columns have fixed widths. With a padding after each, the members start at 290 +
// 344 + 2 * PanelPadding and take what is left.
constexpr float CardWidth = 290, RecordWidth = 344;

void AddIdentity(SquadInfoDialog& dialog, Object& card) {
    AddGlow(card, {Middle(280), Top(-30, 240)}, Hue::Plain.withAlpha(0.5f));
    dialog.squadIcon = &AddIconOf<SquadIcon>(card, {Middle(150), Top(PanelPadding, 150)});
    dialog.squadName =
        &AddPlayerText(card, "Squad's name", {Inside(), Top(172, 42)}, {.style = TextStyle::Title, .outlined = true});
    dialog.squadId = &AddPlayerText(card, "Squad's id", {Inside(), Top(212, 28)}, {TextStyle::Small, Hue::Muted});
    dialog.squadId->setTags(true); // in the language's digits

    Object& values = AddBox(card, "Values", {Inside(), Top(246, 76)});
    dialog.rankText = &AddCaptioned(values, Share(0, 2), "SquadRank", "Value/Level");
    dialog.memberCount = &AddCaptioned(values, Share(1, 2), "Members", "Page/Friends");
    // The message ends at 330 + 118 = 448, which leaves 92 of the 540 units for the button at the
    // bottom and its gap.
    dialog.squadMessage =
        &AddPlayerText(card, "Message", {Inside(), Top(330, 118)}, {.color = Hue::Muted, .wraps = true});

    Button& invasion =
        AddTextButton(card, "Send invasion", {Inside(), Bottom(Gap, MediumButton)}, Tone::Danger, Key{"SendInvasion"});
    invasion.clicked.Wire(&dialog, &SquadInfoDialog::SendInvasion);
    dialog.btnSendInvasion = &invasion;
}

void AddRecord(SquadInfoDialog& dialog, Object& box) {
    constexpr float divisionHeight = 84;
    dialog.division = &AddDivision(AddWell(box, {{}, Top(0, divisionHeight)}), Inset(10));

    Object& values = AddBox(box, "Values", {{}, Between(divisionHeight + Gap, 0)});
    const auto addLine = [&](int index) -> Object& { return AddBox(values, "Line", {{}, Share(index, 4)}); };
    // The labels are passed by reference, so that one call builds a line and sets two of the
    // dialog's fields.
    const auto addPair = [&](int index, Ref<Label>& first, const char* key1, const char* icon1, Ref<Label>& second,
                             const char* key2, const char* icon2) {
        Object& line = addLine(index);
        first = &AddCaptioned(line, Share(0, 2), key1, icon1);
        second = &AddCaptioned(line, Share(1, 2), key2, icon2);
    };
    addPair(0, dialog.squadPoints, "SquadPoints", "Value/SquadPoints", dialog.globalPos, "GlobalPos", "Value/Place");
    addPair(1, dialog.medals, "SeasonMedals", "Value/Medals", dialog.bestMedals, "MostMedals", "Value/Medals");
    addPair(2, dialog.battleRatio, "WinLossRatio", "Value/Accuracy", dialog.battleCount, "WonAndLost", "Page/Skirmish");
    // The last of the four lines holds a single value, which gets the full width.
    dialog.wins = &AddCaptioned(addLine(3), {}, "SquadWarWins", "Page/Squad");
}

void DressMember(Object& row) {
    constexpr float leagueSize = 48, valueWidth = 84;
    auto& item = row.Add<SquadMemberItem>();
    // The row reserves 48 + 84 = 132 units, which the league icon at the start and the two stacked
    // values at the end fill exactly.
    Object& values = DressPlayerRow(item, leagueSize + valueWidth, false);
    item.desc = &AddLabel(AddBelowName(item), {}, "", Remark);
    item.leagueIcon = &AddIconOf<LeagueIcon>(values, {Start(0, leagueSize), Middle(leagueSize)});
    item.squadPoints = &AddValue(values, {End(0, valueWidth), Share(0, 2, 4, 0)}, Icon("Value/SquadPoints"), "");
    item.medals = &AddValue(values, {End(0, valueWidth), Share(1, 2, 4, 0)}, Icon("Value/Medals"), "");
}

void AddMembers(SquadInfoDialog& dialog, Object& box) {
    auto [view, row] = AddList(box, "Members", {{}, Between(0, MediumButton + Gap)}, TallRowHeight);
    dialog.memberScrollView = &view;
    DressMember(row);

    Button& ok = AddButton(box, "Ok", {{}, Bottom(0, MediumButton)}, Tone::Go, "");
    dialog.okButton = &ok.object().Add<DialogButton>();
    // AddButton returns the button and not its label, so the label is looked up below the button's
    // object.
    dialog.okButtonText = ok.object().FindBelow<Label>(true);
}

} // namespace

SquadInfoDialog& Profiles::AddSquadInfo(Framework::MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog<SquadInfoDialog>(menu, "Squad info", {Key{"Squad"}, BodyHeight, FullWidth});
    Object& root = AddLooks(dialog, body, Key{"SquadNotFound"});
    Object& card = AddPanel(root, "Card", {Start(0, CardWidth)});
    AddIdentity(dialog, card);
    AddRecord(dialog, AddBox(root, "Record", {Start(CardWidth + PanelPadding, RecordWidth)}));
    AddMembers(dialog, AddBox(root, "Side", {Between(CardWidth + RecordWidth + 2 * PanelPadding, 0)}));
    // This goes on the body and not under root, so that hiding the loaded content does not hide
    // the panel with it.
    dialog.invasionPanel = &AddSendInvasionPanel(body);
    return dialog;
}

} // namespace Olvex::Content::Menus
