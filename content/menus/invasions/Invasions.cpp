/*
 * Builds the dialog that frees a hostage and the one that shows the result of an invasion. Each
 * builder lays out the widgets, stores references to them in the dialog's fields and wires the
 * buttons to the dialog's methods, while labels and pictures start empty or transparent.
 * AddInvasionDialogs is the entry point and keeps both dialogs in the menu's fields, through which
 * other code reaches them.
 */
#include "content/menus/invasions/Invasions.h"

#include "content/menus/common/Standing.h"
#include "content/menus/invasions/Jail.h"
#include "engine/canvas/controls/Pointers.h"
#include "game/menus/invasions/FreeHostageDialog.h"
#include "game/menus/invasions/InvasionFinishedDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

// Hides the closed bars while the animated ones open.
class ShutGate : public Component {
public:
    // Both must be set when the component is added, since each step uses them without a check.
    Ref<Object> opening, bars;

    // The state is derived anew in each step, so the closed bars come back by themselves once the
    // animated ones are inactive again.
    void FrameStep() override { bars->setActive(!opening->active()); }
};

// The portrait, the rising bars and the closed bars all use the same cell, 220 by 220, so they lie
// exactly on each other. Moving one of them alone would show the portrait beside its bars.
FreeHostageDialog& AddFreeHostage(GameMainMenu& menu) {
    constexpr Spot cell{Middle(220), Top(0, 220)};
    auto [dialog, body] = AddMenuDialog<FreeHostageDialog>(menu, "Free hostage", {{"FreeHostageTitle"}, 400});
    dialog.userIcon = &AddSoldierPortrait(body, cell);
    dialog.jailUp = &AddJail(body, "Opening", cell, Gate::Rises);
    // As long as this jail is inactive, the gate below shows the closed bars in its place.
    dialog.jailUp->setActive(false);
    body.Add<ShutGate>([&](ShutGate& gate) {
        gate.opening = dialog.jailUp;
        gate.bars = &AddJail(body, "Jail", cell);
    });
    // Starts at 228, which leaves 8 below the cell of 220.
    AddText(body, {{}, Top(228, 64)}, Key{"HostageDefect"}, {.color = Hue::Muted, .wraps = true});

    Button& free = AddBareButton(body, "Free", {Middle(380), Bottom(0, LargeButton)}, Tone::Go);
    free.object().Add<Costly>();
    free.clicked.Wire(&dialog, &FreeHostageDialog::Free);
    dialog.freeButton = &free;
    Object& face = FaceOf(free);
    AddText(face, {Between(Gap, 170), {}}, Key{"FreeHostage"}, TextOn(Tone::Go, TextStyle::Title));
    // The plate takes 14 + 152 = 166 from the end of the face, and the text before it stops at
    // 170, so 4 stay free between them. Change both numbers together.
    Object& plate = AddPricePlate(face, {End(14, 152), {0.2f, 0.8f}});
    dialog.cost = &AddValue(plate, {}, Pictures::Icon("Currency/Gold"), "", TextOn(Tone::Plain));
    dialog.loading = &AddSpinner(body, {End(0, 64), Top(0, 64)});
    return dialog;
}

// ---- The result of an invasion ----

void AddInvader(InvasionFinishedDialog& dialog, Object& panel) {
    AddGlow(panel, Inset(8), Hue::Danger.withAlpha(0.5f));
    // The transparent icon holds the place until a picture is set through invaderIcon.
    dialog.invaderIcon = &AddPicture(panel, {Inside(), Between(Gap, 56)}, Pictures::Icon("Transparent"));
    dialog.invaderName = &AddLabel(panel, {Inside(8), Bottom(8, 44)}, "", TitleLook);
}

void AddSender(InvasionFinishedDialog& dialog, Object& body, const Spot& spot) {
    Button& sender = AddBareButton(body, "Sender", spot, Tone::Quiet);
    sender.clicked.Wire(&dialog, &InvasionFinishedDialog::ShowSquadInfo);
    Object& face = FaceOf(sender);
    dialog.squadIcon = &AddIconOf<SquadIcon>(face, {Widgets::Start(Gap, 52), Middle(52)});
    AddText(face, {Between(76, Gap), Top(8, 28)}, Key{"InvasionSender"}, CaptionLook);
    dialog.squadName = &AddPlayerText(face, "Squad", {Between(76, Gap), Bottom(4, 30)}, NameLook);
}

InvasionFinishedDialog& AddInvasionFinished(GameMainMenu& menu) {
    // The panel of the invader is 284 wide, so a start at 300 leaves 16 between it and the column
    // beside it.
    constexpr Span beside = Between(300, 0);
    auto [dialog, body] = AddMenuDialog<InvasionFinishedDialog>(menu, "Invasion finished",
                                                                {.title = {"InvasionFinished"},
                                                                 .bodyHeight = 410,
                                                                 .width = DialogWidth::Wide,
                                                                 .leaving = Framework::DialogResult::None});
    AddInvader(dialog, AddPanel(body, "Invader", {Widgets::Start(0, 284), Between(0, LargeButton + Gap)}));
    AddSender(dialog, body, {beside, Top(0, 72)});

    // The sender's button is 72 high, so the well starts 12 below it. At the bottom it leaves room
    // for the large button and a gap.
    Object& result = AddWell(body, {beside, Between(84, LargeButton + Gap)});
    dialog.rewardHeader = &AddLabel(result, {Inside(), Top(8, 36)}, "", {.color = Hue::Muted});
    Object& line = AddLine(result, {Inside(), Between(48, 12)}, Side::Middle, 40);
    dialog.placeText = &AddToLine(line, "", TitleLook);
    // The icon and the number get a line of their own within the outer one, so that both can be
    // switched as one object through rewardGolds.
    Object& golds = AddLine(line, {}, Side::Middle, 8);
    dialog.rewardGolds = &golds;
    AddToLine(golds, Pictures::Icon("Currency/Gold"), 64);
    dialog.reward = &AddToLine(golds, "", TitleLook);

    Button& take = AddButton(body, "Take", {Middle(320), Bottom(0, LargeButton)}, Tone::Go, "");
    take.clicked.Wire(&dialog, &InvasionFinishedDialog::Take);
    dialog.button = &take.object();
    // The button was made with an empty text, so its label is looked up in the face for the dialog
    // to fill.
    dialog.buttonText = FaceOf(take).FindBelow<Label>();

    Object& jail = AddBox(body, "Taken hostage");
    dialog.jail = &jail;
    // Reaches 8 beyond the box on every side and keeps touches from what lies beneath. It has to
    // be added before the portrait and the bars, or it would cover them.
    AddPlate(jail, Inset(-8), Plates::Flat(12), Hue::Night).catchesTouches = true;
    AddOwnPortrait(jail, {Middle(250), Top(16, 250)});
    AddJail(jail, "Jail", {Middle(250), Top(16, 250)}, Gate::Falls);
    AddText(jail, {Inside(), Top(280, 44)}, Key{"YouAreHostaged"}, TitleLook);
    AddText(jail, {Inside(), Top(328, 64)}, Key{"HostageDefect"}, {.color = Hue::Muted, .wraps = true});
    return dialog;
}

} // namespace

void AddInvasionDialogs(Home& home) {
    home.menu.freeHostage = &AddFreeHostage(home.menu);
    home.menu.invasionFinished = &AddInvasionFinished(home.menu);
}

} // namespace Olvex::Content::Menus
