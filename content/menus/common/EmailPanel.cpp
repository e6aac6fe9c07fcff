/*
 * Builds a panel with two boxes, one for the address and one for the code, and hands their widgets
 * to the EmailDialog that runs them. AddEntry gives either box the same field, cancel button and
 * send button; only the hint, the caption and the dialog's method behind the send button differ.
 * The panel starts inactive, and the dialog gets references to the panel and to both boxes, so
 * that it can switch between them.
 */
#include "content/menus/common/EmailPanel.h"

#include "content/menus/Screens.h"
#include "content/pictures/Plates.h"
#include "engine/objects/Scene.h"
#include "game/menus/account/EmailDialog.h"

namespace Olvex::Content::Menus {

using namespace Engine;
using namespace Widgets;
using Game::EmailDialog;

namespace {

constexpr Spot TitleSpot{Inside(), Top(PanelPadding, 70)};
constexpr Spot FieldSpot{Inside(), Top(96, FieldHeight)};
constexpr Span Foot = Bottom(PanelPadding, MediumButton);

// Disables a button while its field is empty, and while the web service is asked.
class SendsWhatIsTyped : public Component {
public:
    // AddEntry sets both references right after it adds the component. FrameStep uses them without
    // a test, so neither may stay empty.
    Ref<EmailDialog> dialog;
    Ref<InputField> field;

    void FrameStep() override {
        // Both conditions are read anew at each step, so nobody has to tell the button when the
        // text changes or a request ends.
        object().Need<Button>().setInteractable(!dialog->isInProgress() && !field->text().empty());
    }
};

InputField& AddEntry(EmailDialog& dialog, Object& step, const char* hint, const char* send,
                     void (EmailDialog::*operation)()) {
    AddTextButton(step, "Cancel", {Share(0, 2, PanelPadding), Foot}, Tone::Quiet, Key{"Cancel"})
        .clicked.Wire(&dialog, &EmailDialog::CancelEmail);
    Button& button = AddTextButton(step, "Send", {Share(1, 2, PanelPadding), Foot}, Tone::Go, Key{send});
    button.clicked.Wire(&dialog, operation);
    InputField& field = Keyed(AddField(step, hint, FieldSpot, ""), Key{hint});
    auto& sending = button.object().Add<SendsWhatIsTyped>();
    sending.dialog = &dialog;
    sending.field = &field;
    return field;
}

} // namespace

void AddEmailPanel(EmailDialog& dialog, Object& body) {
    Object& panel = AddBox(body, "E-mail");
    AddPlate(panel, {}, Plates::Flat(16), Hue::Night).catchesTouches = true;
    panel.setActive(false);
    dialog.emailOptions = &panel;

    Object& request = AddBox(panel, "Address");
    AddText(request, TitleSpot, Key{"EnterEmailAddress"}, {.wraps = true});
    dialog.email = &AddEntry(dialog, request, "EmailAddress", "RequestVerificationCode", &EmailDialog::RequestVCode);
    dialog.requestOptions = &request;

    Object& verify = AddBox(panel, "Code");
    dialog.codeTitle = &AddPlayerText(verify, "Sent to", TitleSpot, {.wraps = true});
    dialog.code = &AddEntry(dialog, verify, "EnterCode", "Send", &EmailDialog::CheckVCode);
    dialog.verifyOptions = &verify;

    // Belongs to the panel and not to one of the boxes, so it serves both. It stands one gap above
    // their row of buttons.
    dialog.loading = &AddBox(panel, "Waiting", {Middle(56), Bottom(PanelPadding + MediumButton + Gap, 56)});
    Templates::at("Menus/Spinner").Copy(*dialog.loading);
    // Must come last: the search finds just the buttons that exist by now, including the two of
    // each box above. A button that is added to the dialog later isn't in the list.
    for (Button* button : dialog.object().FindAllBelow<Button>(true)) dialog.dialogButtons.emplace_back(button);
}

} // namespace Olvex::Content::Menus
