/*
 * Builds the dialog for reporting a player and the one for sending gold, and wires their buttons
 * to the dialogs' own methods. Both begin with a portrait of 120 units at the start and the
 * player's name beside it, and both place their rows at fixed offsets in a body 330 high. The
 * parts that change later are stored in the dialog's fields. The list of reasons comes from a
 * helper that leaves it closed.
 */
#include "content/menus/profiles/ProfileParts.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/controls/DropDown.h"
#include "engine/canvas/layout/LineGroup.h"
#include "game/menus/profiles/ReportAbuseUserDialog.h"
#include "game/menus/profiles/SendCurrencyDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

// Rows beside the portrait start at Indent. Rows from 128 down can use the full width, because the
// portrait ends at 120.
constexpr float PortraitSize = 120, Indent = PortraitSize + PanelPadding;
constexpr Spot PortraitSpot{Start(0, PortraitSize), Top(0, PortraitSize)};
constexpr TextLook NameOfHim{.style = TextStyle::Title, .side = Side::Start, .outlined = true};

// A field with a list of choices, which opens below it and in front of everything else.
DropDown& AddDropDown(Object& parent, std::string name, const Spot& spot, int choices) {
    Object& box = AddBox(parent, std::move(name), spot);
    CatchTouches(box);
    AddPlate(box, {}, Plates::Flat(12), Hue::Ink.withAlpha(0.85f));
    AddPlate(box, {}, Plates::Frame(12, 2), Hue::Line);
    AddPicture(box, {End(Gap, 26), Middle(26)}, Icon("Arrow/Down"));
    auto& dropDown = box.Add<DropDown>();
    dropDown.label = &AddLabel(box, {Between(PanelPadding, 50)}, "", {.side = Side::Start});

    // The number of choices only sets how tall the list is: three give 3 * SmallButton. One choice
    // row is built below whatever the number, so the number has to match the choices that get
    // listed.
    const float height = static_cast<float>(choices) * SmallButton;
    Object& list = AddBox(box, "List", {{}, Top(FieldHeight + 4, height)});
    list.setActive(false);
    AddPlate(list, {}, Plates::Flat(12), Hue::Night); // opaque, since the panel is partly transparent
    AddPlate(list, {}, Plates::Panel(Hue::Night, Hue::Chosen, 12));
    Object& column = AddBox(list, "Column");
    column.Add<ColumnGroup>();
    Object& choice = AddBox(column, "Choice");
    MakeTappable(choice);
    AddLabel(choice, {Inside()}, "", {.side = Side::Start});
    dropDown.list = &list;
    return dropDown;
}

} // namespace

ReportAbuseUserDialog& Profiles::AddComplaint(Framework::MenuManager& menu) {
    auto [dialog, body] =
        AddMenuDialog<ReportAbuseUserDialog>(menu, "Report player", {Key{"ReportAbuse"}, 330, DialogWidth::Wide});
    dialog.userIcon = &AddSoldierPortrait(body, PortraitSpot);
    dialog.name = &AddPlayerText(body, "Reported", {Between(Indent, 0), Top(0, 44)}, NameOfHim);
    AddText(body, {Between(Indent, 0), Top(46, 26)}, Key{"AbuseReason"}, CaptionLook);
    AddText(body, {{}, Top(134, 30)}, Key{"AbuseMessage"}, CaptionLook);
    dialog.input = &AddField(body, "Message", {{}, Top(166, FieldHeight)}, "");
    dialog.input->limit = 200;
    AddShaping(*dialog.input);
    // The list opens at 74 + FieldHeight + 4 from the top of the body, towards the message's
    // caption at 134 and its field at 166.
    dialog.reasons = &AddDropDown(body, "Reason", {Between(Indent, 0), Top(74, FieldHeight)}, 3);
    AddTextButton(body, "Send", {Middle(380), Bottom(0, MediumButton)}, Tone::Danger, Key{"SendAbuse"})
        .clicked.Wire(&dialog, &ReportAbuseUserDialog::Send);
    dialog.loading = &AddSpinner(body, {End(0, MediumButton), Bottom(0, MediumButton)});
    return dialog;
}

SendCurrencyDialog& Profiles::AddGoldTransfer(Framework::MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog<SendCurrencyDialog>(menu, "Send gold", {.bodyHeight = 330});
    dialog.playerIcon = &AddSoldierPortrait(body, PortraitSpot);
    dialog.playerName = &AddPlayerText(body, "Receiver", {Between(Indent, 0), Top(0, 44)}, NameOfHim);
    // This box runs from 44 to 120 and so ends level with the portrait.
    Object& most = AddBox(body, "Most", {Between(Indent, 0), Top(44, 76)});
    dialog.transferCount = &AddCaptioned(most, {}, "Sendable", "Currency/Gold");

    AddText(body, {{}, Top(128, 30)}, Key{"SendGoldDesc"}, {.color = Hue::Muted});
    Object& amount = AddBox(body, "Amount", {Middle(340), Top(166, MediumButton)});
    dialog.btnMinus = &AddIconButton(amount, "Less", {Start(0, MediumButton)}, Tone::Plain, Icon("Sign/Minus"));
    dialog.btnAdd = &AddIconButton(amount, "More", {End(0, MediumButton)}, Tone::Plain, Icon("Sign/Plus"));
    dialog.btnMinus->clicked.Wire(&dialog, &SendCurrencyDialog::Minus);
    dialog.btnAdd->clicked.Wire(&dialog, &SendCurrencyDialog::Add);
    // A button of MediumButton stands at each end of the 340 units, so an inset of that plus Gap
    // leaves 340 - 2 * (MediumButton + Gap) for the count.
    Object& well = AddWell(amount, {Inside(MediumButton + Gap)});
    dialog.count = &AddValue(well, {}, Icon("Currency/Gold"), "", {.style = TextStyle::Title});

    Button& send = AddTextButton(body, "Send", {Middle(300), Bottom(0, MediumButton)}, Tone::Go, Key{"Send"});
    send.clicked.Wire(&dialog, &SendCurrencyDialog::Send);
    dialog.btnSend = &send;
    return dialog;
}

} // namespace Olvex::Content::Menus
