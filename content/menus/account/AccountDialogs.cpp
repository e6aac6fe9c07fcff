/*
 * Builds the dialogs for changing the name, saving to the cloud, inviting friends and entering an
 * invitation code. Each public function creates an empty dialog in the given menu, fills its body
 * from top to bottom, and stores pointers to the created parts in the dialog's component. Buttons
 * are wired to methods of that component, so this code decides only the layout and the
 * connections. The returned reference lets the caller attach the dialog to whatever opens it.
 */
#include "content/menus/account/AccountDialogs.h"

#include "content/menus/common/Displays.h"
#include "content/menus/common/EmailPanel.h"
#include "framework/text/persian/PersianText.h"
#include "framework/ui/motion/RectTransformShake.h"
#include "game/menus/account/ChangeNameDialog.h"
#include "game/menus/account/CloudSaveDialog.h"
#include "game/menus/account/InvitationDialogs.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::Dialog;
using Olvex::Framework::MenuManager;

namespace Olvex::Content::Menus {

namespace {

constexpr int LongestName = 15; // characters
constexpr Spot Foot{Middle(380), Bottom(0, MediumButton)};
constexpr TextLook NoteLook{.style = TextStyle::Small, .color = Hue::Muted, .wraps = true};
constexpr TextLook ErrorLook{.color = Hue::TooDear, .wraps = true};

// Introduces a dialog with an icon in front of turning rays, and a text beside it.
void AddPitch(Object& body, const char* icon, const Key& text, float height) {
    // The rays go in before the picture, so they are drawn behind it. The icon box starts at Gap
    // and is as wide as it is high, so the text at height + 3 * Gap keeps 2 * Gap clear of it.
    const Spot spot{Start(Gap, height), Top(0, height)};
    AddRays(body, spot);
    AddPicture(AddBox(body, "Icon", spot), Inset(height / 8), Pictures::Icon(icon));
    AddText(body, {Between(height + 3 * Gap, Gap), Top(0, height)}, text, {.side = Side::Start, .wraps = true});
}

void AddWarning(ChangeNameDialog& dialog, Object& body, const Spot& spot) {
    dialog.warningShake = &AddBox(body, "Warning", spot);
    // The box is hidden before its shaker is added and configured. The shaker sits on the box but
    // moves the text inside it, 12 sideways and without roll.
    dialog.warningShake->setActive(false);
    dialog.warning = &AddPlayerText(*dialog.warningShake, "Text", {}, ErrorLook);
    auto& shaker = dialog.warningShake->Add<Framework::RectTransformShaker>();
    shaker.rectShake = &dialog.warning->object().Add<Framework::RectTransformShake>();
    shaker.params = {.duration = 0.5f, .roll = 0, .deltaOffsets = {{12, 0}}};
    shaker.shakeOnAwake = true;
}

} // namespace

Dialog& AddChangeNameDialog(MenuManager& menu) {
    auto [dialog, body] =
        AddMenuDialog<ChangeNameDialog>(menu, "Change name", {Key{"ChangeName"}, 350, DialogWidth::Wide});
    AddText(body, {{}, Top(0, 40)}, Key{"EnterNewNameMax15"});
    dialog.input = &Keyed(AddField(body, "New name", {Middle(480), Top(48, FieldHeight)}, ""), Key{"EnterName"});
    // The key of the prompt above names the same 15, so the limit and that text have to change
    // together.
    dialog.input->limit = LongestName;
    dialog.result = &AddShaping(*dialog.input);
    AddText(body, {{}, Top(110, 30)}, Key{"BadNameWarn"}, NoteLook);
    AddWarning(dialog, body, {{}, Top(144, 52)});

    // The price and the "free" text share this spot and would overlap if both were shown, so the
    // dialog gets a separate handle to each. The spot starts just below the warning (144 + 52 =
    // 196) and ends at 242, where the info begins.
    constexpr Spot priceSpot{{}, Top(198, 44)};
    dialog.golds = &AddBox(body, "Price", priceSpot);
    dialog.goldCount = &AddValue(*dialog.golds, {}, Pictures::Icon("Currency/Gold"), "");
    dialog.free = &AddText(body, priceSpot, Key{"FirstTimeFree"}, {TextStyle::Value, Hue::Buy}).object();
    dialog.info = &AddText(body, {{}, Top(242, 30)}, Key{"ChangePriceInfo"}, NoteLook).object();
    AddTextButton(body, "Confirm", Foot, Tone::Go, Key{"Confirm"}).clicked.Wire(&dialog, &ChangeNameDialog::Change);
    return dialog;
}

Dialog& AddCloudSaveDialog(MenuManager& menu) {
    auto [dialog, body] =
        AddMenuDialog<CloudSaveDialog>(menu, "Cloud save dialog", {Key{"CloudSave"}, 330, DialogWidth::Wide});
    AddPitch(body, "Page/CloudSave", Key{"CloudSaveMSG"}, 230);
    AddTextButton(body, "By e-mail", {Middle(380), Bottom(Gap, MediumButton)}, Tone::Go, Key{"EnableByEmail"})
        .clicked.Wire(&dialog, &EmailDialog::TryEnableByEmail);
    AddEmailPanel(dialog, body);

    // This "No" is made by hand to carry the danger tone, and stands between the two ready-made
    // answers.
    const Answer deletes{Framework::DialogResult::No, "No", Tone::Danger};
    dialog.question = &AddQuestion(menu, "Other save", {Answers::Cancel, deletes, Answers::Yes}, DialogWidth::Wide);
    return dialog;
}

Dialog& AddInviteFriendsDialog(MenuManager& menu) {
    auto [dialog, body] =
        AddMenuDialog<InviteFriendsDialog>(menu, "Invite", {Key{"InviteFriends"}, 350, DialogWidth::Wide});
    AddPitch(body, "Page/Friends", Key{"InviteFriendsDesc"}, 150);
    AddText(body, {{}, Top(156, 30)}, Key{"InvitationCode"}, NoteLook);
    Object& well = AddWell(body, {Middle(380), Top(190, 72)});
    dialog.code = &AddPlayerText(well, "Own code", Inset(6), {TextStyle::Title, Hue::Gold});
    // The spinner lies over the code in the same well. At 100 it is taller than the well's 72, so
    // it reaches out by 14 above and below.
    dialog.loading = &AddSpinner(well, {Middle(100), Middle(100)});
    AddTextButton(body, "Share", Foot, Tone::Go, Key{"ShareGame"}).clicked.Wire(&dialog, &InviteFriendsDialog::Share);
    return dialog;
}

Dialog& AddInvitationCodeDialog(MenuManager& menu) {
    auto [dialog, body] = AddMenuDialog<GetInvitationCodeDialog>(menu, "Invitation code",
                                                                 {Key{"InvitationCode"}, 350, DialogWidth::Wide});
    AddPitch(body, "Currency/Gold", Key{"UseInviteCodeDesc"}, 150);
    const Spot field{Middle(380), Top(162, FieldHeight)};
    dialog.input = &Keyed(AddField(body, "Code", field, ""), Key{"EnterInvitationCode"});
    // The error and the spinner share this strip under the field, so they would cover each other
    // if shown together.
    constexpr Span belowField = Top(224, 52);
    dialog.error = &AddLabel(body, {{}, belowField}, "", ErrorLook);
    dialog.error->object().name = "Error";
    dialog.loading = &AddSpinner(AddBox(body, "Waiting", {{}, belowField}), {Middle(90), Middle(90)});
    AddTextButton(body, "Register", Foot, Tone::Go, Key{"Register"})
        .clicked.Wire(&dialog, &GetInvitationCodeDialog::Register);
    // This has to stay last. It collects the buttons that exist by now below the whole dialog, not
    // just in the body, and one added later would be missing from btns.
    for (Button* button : dialog.object().FindAllBelow<Button>(true)) dialog.btns.emplace_back(button);
    return dialog;
}

} // namespace Olvex::Content::Menus
