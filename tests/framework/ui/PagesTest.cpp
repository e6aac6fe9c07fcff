// Tests pages, dialogs and the way back.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/input/Input.h"
#include "engine/sound/Sound.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/ui/FadeScreen.h"
#include "framework/ui/motion/HoleFadeScreen.h"
#include "framework/ui/pages/BlockScreen.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/InfoDialog.h"
#include "framework/ui/pages/MainMenu.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/pages/PauseMenu.h"
#include "framework/ui/tutorial/RectMask.h"
#include "framework/ui/tutorial/Tutorial.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Framework;
using namespace Engine;
using namespace Rehearsal;
using enum DialogResult;

namespace {

std::string story;
std::string Story() { return std::exchange(story, ""); } // the events since the last call

// Turns the events of the menu, its pages and the dialogs into short phrases in story, so that one
// comparison checks which events came and in what order.
class Witness : public Component {
public:
    void Shown(BasePage& page, bool again) { story += page.object().name + (again ? " returns, " : " shows, "); }
    // byDialog matters only for a covered page: one that leaves the stack is written as goes,
    // whatever byDialog says.
    void Hidden(BasePage& page, bool covered, bool byDialog) {
        story += page.object().name + (!covered ? " goes, " : byDialog ? " under dialog, " : " under page, ");
    }
    void Exited() { story += "exit, "; }
    // Answers appear by their number, so in the expected texts Cancel reads as 2 and Yes as 6.
    void Answered(DialogResult result) { story += "answer " + std::to_string(static_cast<int>(result)) + ", "; }
};

class Pages : public testing::Test {
protected:
    // Builds the menu that later calls of Make attach their pages to. A test that needs another
    // kind of menu has to call this before its first Make, which otherwise creates a plain
    // MenuManager. The block starts inactive, so nothing is dimmed at first.
    template <class Menu = MenuManager>
    Menu& MakeMenu() {
        Object& root = Object::Make("Menu");
        root.Add<Canvas>();
        Object& block = root.MakeChild("Block");
        block.setActive(false);
        block.Add<Image>().rect().FillParent();
        dimmer = &block.Add<FadeBlockScreen>();
        dimming = &block.Add<Fading>();
        Menu& made = root.Add<Menu>([&](Menu& each) { each.dialogBlockScreen = dimmer; });
        made.exit.Add(&witness, &Witness::Exited);
        menu = &made;
        return made;
    }

    // The page starts inactive and reports its shows and hides to the witness. The branch for
    // dialogs is compiled only for types derived from Dialog, since other pages need not have
    // those members. Cancel as backResult lets a step back close the dialog; with None it would
    // stay.
    template <class Page = MenuPage>
    Page& Make(const char* name) {
        if (!menu) MakeMenu();
        Object& object = menu->object().MakeChild(name);
        object.setActive(false);
        object.Add<CanvasGroup>().rect().FillParent();
        Page& page = object.Add<Page>();
        page.menu = menu;
        page.onShow.Add(&witness, &Witness::Shown);
        page.onHide.Add(&witness, &Witness::Hidden);
        if constexpr (std::derived_from<Page, Dialog>) {
            page.backResult = Cancel;
            page.message = &object.MakeChild().Add<Label>();
        }
        return page;
    }

    // Writes the answer into story, so that its place among the page events is checked too.
    Dialog::Response Tell() { return {&witness, &Witness::Answered}; }

    static void PressBack() {
        Input::Press(KeyCode::Escape);
        Input::Release(KeyCode::Escape);
        Frames(2, 0);
    }

    Witness& witness = Object::Make().Add<Witness>();
    MenuManager* menu = nullptr;
    FadeBlockScreen* dimmer = nullptr;
    Fading* dimming = nullptr;
};

TEST_F(Pages, StackAndUnstack) {
    MenuPage &a = Make("A"), &b = Make("B");
    Dialog &d = Make<Dialog>("D"), &e = Make<Dialog>("E");
    // Show takes pages and dialogs alike and passes over the null between them.
    for (BasePage* each : std::initializer_list<BasePage*>{&a, &b, nullptr, &d, &e}) menu->Show(each);
    EXPECT_EQ(Story(), "A shows, A under page, B shows, B under dialog, D shows, D under dialog, E shows, ");
    // Without visibleOnTop a covered page stays active, but its group takes no input.
    EXPECT_TRUE(a.object().active());
    EXPECT_FALSE(a.group().interactable());
    // Pages and dialogs hang under different parents, and the dimmer's place is between the two.
    EXPECT_LT(b.object().parent()->index(), dimmer->object().index());
    EXPECT_GT(d.object().parent()->index(), dimmer->object().index());
    EXPECT_EQ(e.rect().size(), Vector2(1920, 1080));

    d.Back();
    EXPECT_EQ(Story(), "") << "it is not on top";
    // Four steps take away E, D, B and A. The fourth also raises exit, and the fifth finds nothing
    // to do.
    for (int i = 0; i < 5; ++i) menu->Back();
    EXPECT_EQ(Story(), "E goes, D returns, D goes, B returns, B goes, A returns, A goes, exit, ");
    EXPECT_FALSE(a.object().active());
}

TEST_F(Pages, TransientOnesAreSkippedAndTheLastMayStay) {
    MenuPage &a = Make("A"), &b = Make("B"), &c = Make("C");
    // visibleOnTop switches A off while another page covers it, and neverEmpty keeps the last page
    // in the stack.
    a.visibleOnTop = menu->neverEmpty = true;
    // A page that is not hideable cannot wait under another one. When C comes, B leaves the stack,
    // is written as goes rather than under page, and the way back leads from C straight to A.
    b.hideable = false;
    // The last entry asks for A again, which is already in the stack and adds no event.
    for (MenuPage* each : {&a, &b, &c, &a}) menu->ShowPage(*each);
    EXPECT_EQ(Story(), "A shows, A under page, B shows, B goes, C shows, ");
    EXPECT_FALSE(a.object().active());
    c.Back();
    // Only A is left, so this step raises exit but leaves A in place.
    menu->Back(&c);
    EXPECT_EQ(Story(), "C goes, A returns, exit, ");
    EXPECT_TRUE(a.isInStack());
}

TEST_F(Pages, MisuseIsReportedAndChangesNothing) {
    struct Stubborn : MenuPage {
        bool AllowHideBy(const BasePage& other) override { return other.object().name == "D"; }
    };
    MenuPage &a = Make("A"), &b = Make<Stubborn>("B"), &c = Make("C");
    Dialog &d = Make<Dialog>("D"), &e = Make<Dialog>("E");
    // B turns down C and E but lets D cover it, and the last request for B changes nothing. Show
    // does all this without a log line, unlike the direct calls below.
    for (BasePage* each : std::initializer_list<BasePage*>{&a, &b, &c, &e, &d, &b}) menu->Show(each);
    EXPECT_EQ(Logged(), Lines());
    menu->ShowPage(c);
    EXPECT_TRUE(LoggedOnce("can not show a page(C) when showing a dialog(D).(page stack: B/A/)"));
    menu->ShowDialog(d);
    EXPECT_TRUE(LoggedOnce("This page(D) is already in stack.(page stack: B/A/, dialog stack: D/)"));
    menu->ShowDialog(e);
    // D is in the stack but covered by E. Asking again for the dialog on top was merely logged,
    // while this throws.
    EXPECT_THROW(menu->ShowDialog(d), InvalidOperation);
    EXPECT_EQ(menu->topDialog(), &e);
}

TEST_F(Pages, OneCanHaveTheScreenToItself) {
    MenuPage &a = Make("A"), &b = Make("B"), &c = Make("C");
    a.visibleOnTop = true;
    for (MenuPage* each : {&a, &b, &c}) menu->ShowPage(*each);
    menu->IsolateTopPage();
    EXPECT_TRUE(!b.object().active() && c.object().active());
    // Brings back the states from before the isolation, not every page: A stays off because C
    // still covers it.
    menu->RestorePageStates();
    EXPECT_TRUE(!a.object().active() && b.object().active());

    const Image& face = c.object().Add<Image>();
    menu->EnableTransparentBlockScreen();
    Frame();
    EXPECT_EQ(Canvas::PickFromAll({5, 5})->object().name, "TransparentBlockScreen");
    menu->DisableTransparentBlockScreen();
    Frame();
    EXPECT_EQ(Canvas::PickFromAll({5, 5}), &face);
}

TEST_F(Pages, AnimatedOnesTakeTheirTimeButNotUnderADialog) {
    auto& a = Make<InOutPage>("A");
    a.visibleOnTop = true;
    // At a time scale of 0 the animations can advance only in real time, which the steps below
    // depend on.
    Time::setScale(0);
    menu->ShowPage(a);
    // Coming in takes about a second. At 0.9 seconds A is not yet reported as shown and the step
    // back is ignored; at 1.1 it is there.
    Pass(0.9);
    menu->Back();
    EXPECT_EQ(Story(), "");
    Pass(0.2);
    // A dialog covers A without an animation in spite of visibleOnTop, so these events come at
    // once.
    menu->ShowDialog(Make<Dialog>("D"));
    menu->Back();
    EXPECT_EQ(Story(), "A shows, A under dialog, D shows, D goes, A returns, ");

    // A starts to leave for B and is called back after 0.5 seconds, so it is never written as
    // under page. Its return is not reported 0.9 seconds after the step back, but is at 1.1.
    menu->ShowPage(Make("B"));
    Pass(0.5);
    menu->Back();
    Pass(0.9);
    EXPECT_EQ(Story(), "B shows, B goes, ") << "the hide is abandoned";
    Pass(0.2);
    // Raises exit at once, while A stays visible until its animation has ended.
    menu->Back();
    EXPECT_TRUE(a.isVisible());
    Pass(1.1);
    EXPECT_EQ(Story(), "A returns, exit, A goes, ");
}

TEST_F(Pages, ShowsAskedForWhileGoingBackFollowItEvenWhenOneFails) {
    struct Broken : Dialog {
        void Show(bool) override { throw Error("broken"); }
    };
    Dialog &d = Make<Dialog>("D"), &broken = Make<Broken>("X"), &e = Make<Dialog>("E");
    broken.object().setActive(true);
    menu->ShowPage(Make("A"));
    // The answer arrives in the middle of closing D. Both shows asked for here wait until A has
    // returned and then run in this order.
    d.ShowDialog([&](DialogResult) {
        broken.ShowDialog();
        e.ShowDialog();
    });
    Pass(2);
    Story();
    d.Close(OK);
    // X is covered by E although its Show threw: the error is logged and the next show still gets
    // its turn.
    EXPECT_EQ(Story(), "D goes, A returns, A under dialog, X under dialog, E shows, ");
    EXPECT_TRUE(LoggedOnce("broken"));
    Pass(3);
    EXPECT_FLOAT_EQ(dimming->alpha(), 0.8f) << "unblocked and blocked within a frame";
}

// Hide throws while Back is taking X away. The step must still be finished, or X would stay on top
// and A would get no input.
TEST_F(Pages, APageThatFailsAsItGoesLeavesTheOneBelowItUsable) {
    struct Broken : MenuPage {
        void Hide(bool, bool) override { throw Error("broken"); }
    };
    MenuPage& a = Make("A");
    menu->ShowPage(a);
    menu->ShowPage(Make<Broken>("X"));
    menu->Back();
    EXPECT_TRUE(menu->topPage() == &a && a.group().interactable());
    EXPECT_TRUE(LoggedOnce("broken"));
}

TEST_F(Pages, ADialogGivesEachAskerItsOwnAnswerInTurn) {
    auto& d = Make<Dialog>("D");
    menu->ShowPage(Make("A"));
    // One dialog serves all these shows, and those asked for while it is up wait in line. The
    // follow-up is asked for inside the first answer, before the line moves on, and so comes ahead
    // of second.
    d.ShowDialog("", "first", [&](DialogResult) { d.ShowDialog("", "follow-up", Tell()); });
    d.ShowDialog("", "second", Tell());
    d.ShowDialog("", "third", [](DialogResult) { throw Error("broken"); });
    for (const char* message : {"first", "follow-up", "second"}) {
        EXPECT_EQ(d.message->text(), message);
        Story();
        menu->Back();
    }
    // These are the events of the last step back alone. The answer comes after D has gone but
    // before A returns, and then D opens again for third.
    EXPECT_EQ(Story(), "D goes, answer 2, A returns, A under dialog, D shows, ");

    d.backResult = None;
    menu->Back();
    EXPECT_EQ(Story(), "");
    d.Close(No);
    EXPECT_EQ(Story(), "D goes, A returns, ");
    EXPECT_TRUE(LoggedOnce("broken"));
}

TEST_F(Pages, ButtonsThatAShowLeavesOutGetTheirFirstTextsBack) {
    auto& d = Make<Dialog>("D");
    for (const DialogResult result : {Yes, No}) {
        d.buttons.push_back({result, &d.object().MakeChild().Add<Label>()});
        d.buttons.back().text->setText(result == Yes ? "yes" : "no");
    }
    // A link renames the button with the same result. An empty list leaves the texts of the show
    // before, so the second show still reads buy no. A list that names only No gives the other
    // button its first text, yes, back.
    const std::pair<Dialog::Links, std::string> shows[] = {
        {{{"buy", Yes}}, "buy no"}, {{}, "buy no"}, {{{"later", No}}, "yes later"}};
    for (const auto& [links, texts] : shows) {
        d.ShowDialog(Tell(), links);
        EXPECT_EQ(d.buttons[0].text->text() + " " + d.buttons[1].text->text(), texts);
        d.Close(OK);
    }
}

TEST_F(Pages, ASecondTapOnALeavingPageDoesNotLeadOutOfTheMenu) {
    MenuPage &a = Make("A"), &b = Make<InOutPage>("B");
    menu->neverEmpty = true;
    menu->ShowPage(a);
    menu->ShowPage(b);
    Pass(1.1);
    Story();
    b.Back();
    // B is still on its way out. Counted as a step back from A, the last page, this call would
    // raise exit.
    b.Back();
    EXPECT_EQ(Story(), "A returns, ");
    a.Back();
    EXPECT_EQ(Story(), "exit, ");
}

TEST_F(Pages, ASecondTapOnALeavingDialogDoesNothing) {
    auto& d = Make<InOutDialog>("D");
    auto& yes = d.object().MakeChild().Add<Button>();
    yes.object().Add<DialogButton>().result = Yes;
    menu->neverEmpty = true;
    menu->ShowPage(Make("A"));
    d.ShowDialog(Tell());
    Pass(1.1);
    Story();
    // The click settles the answer and starts the leaving. Close and Back then find a leaving
    // dialog, so they neither replace Yes nor step back from A.
    yes.clicked();
    EXPECT_FALSE(yes.usable());
    d.Close(No);
    d.Back();
    EXPECT_EQ(Story(), "A returns, ");
    // A returned when the leaving began, but the answer is given only after the animation.
    Pass(1.1);
    EXPECT_EQ(Story(), "D goes, answer 6, ");
}

TEST_F(Pages, ADialogThatLeavesWhileAnotherCoversItKeepsItsAnswer) {
    auto& d = Make<InOutDialog>("D");
    auto& e = Make<Dialog>("E");
    menu->ShowPage(Make("A"));
    d.ShowDialog("", "first", Tell());
    Pass(1.1);
    // Closes D from within the answer of E, which comes before the dialog below has returned.
    e.ShowDialog([&](DialogResult) { d.Close(Yes); });
    e.Close(OK);
    // D is still leaving with its first message, so this show has to wait and must not change the
    // text yet.
    d.ShowDialog("", "second", Tell());
    EXPECT_EQ(d.message->text(), "first");
    Story();
    Pass(1.1);
    // The first show has ended with its answer and the second has begun: A is covered again, but D
    // is still coming in.
    EXPECT_EQ(Story(), "D goes, answer 6, A under dialog, ");
    EXPECT_EQ(d.message->text(), "second");
}

TEST_F(Pages, ADialogThatIsClosedTooEarlyGoesAsSoonAsItCan) {
    Dialog &d = Make<InOutDialog>("D"), &e = Make<Dialog>("E");
    menu->ShowPage(Make("A"));
    Story();
    d.ShowDialog(Tell());
    // The close is kept until D has opened. Coming in and leaving take about a second each, which
    // fits into 2.2.
    d.Close(Yes);
    Pass(2.2);
    EXPECT_EQ(Story(), "A under dialog, D shows, A returns, D goes, answer 6, ") << "it was still opening";

    d.ShowDialog(Tell());
    Pass(1.1);
    e.ShowDialog();
    Story();
    // Covered by E, D cannot leave yet. The first close is remembered and the second does not
    // replace it, so the answer in the end is 6, for Yes.
    d.Close(Yes);
    d.Close(No);
    Pass(1.1);
    EXPECT_EQ(Story(), "") << "it is covered";
    menu->Back();
    EXPECT_EQ(menu->topDialog(), nullptr);
    d.Close(No);
    Pass(1.1);
    EXPECT_EQ(Story(), "E goes, D returns, A returns, D goes, answer 6, ");
}

TEST_F(Pages, EachCloseEndsOneShowOfACoveredDialog) {
    Dialog &d = Make<Dialog>("D"), &e = Make<Dialog>("E");
    std::vector<DialogResult> answers;
    const auto note = [&](DialogResult answer) { answers.push_back(answer); };
    menu->ShowPage(Make("A"));
    d.ShowDialog(note);
    e.ShowDialog();
    // This makes four shows of D: the one under E and three that wait, with the messages 0, 1 and
    // 2.
    for (int i = 0; i < 3; ++i) d.ShowDialog("", std::to_string(i), note);
    // Each close ends the oldest show that is still unclosed. Three closes for four shows leave
    // the one with message 2, which opens once E has gone.
    for (const DialogResult result : {OK, Cancel, Abort}) d.Close(result);
    e.Close(OK);
    EXPECT_EQ(answers, std::vector({OK, Cancel, Abort}));
    EXPECT_EQ(menu->topDialog(), &d);
    EXPECT_EQ(d.message->text(), "2") << "nobody has closed the last one";
}

// A second call to the service may begin and end while the sign of the first one still fades out.
TEST_F(Pages, AShowThatIsClosedWhileTheLastOneFadesOutDoesNotStay) {
    auto& d = Make<InOutDialog>("D");
    menu->ShowPage(Make("A"));
    for (int show = 0; show < 2; ++show) {
        d.ShowDialog(Tell());
        // The first show opens fully before it is closed. The second is asked for during the fade
        // and closed before any time passes.
        Pass(show == 0 ? 1.1 : 0);
        d.Close(Yes);
    }
    // Time for the first show to leave and for the second to come in and leave, about a second
    // each.
    Pass(3.3);
    EXPECT_FALSE(d.isBusy());
}

TEST_F(Pages, ATapChangesNothingOnceADialogWasClosed) {
    auto& d = Make<InOutDialog>("D");
    menu->ShowPage(Make("A"));
    d.ShowDialog(Tell());
    d.Close(Yes);
    d.Answer(No);
    Story();
    Pass(2.2);
    EXPECT_EQ(Story(), "D shows, A returns, D goes, answer 6, ");
}

TEST_F(Pages, ATapOnAnOpeningDialogIsItsAnswerToTheNextStepBack) {
    auto& d = Make<InOutDialog>("D");
    auto& yes = d.object().MakeChild().Add<Button>();
    yes.object().Add<DialogButton>().result = Yes;
    menu->ShowPage(Make("A"));
    d.ShowDialog(Tell());
    Frame();
    // Unlike Close, a click during the opening does not make the dialog leave once it is open; it
    // only stores Yes.
    yes.clicked();
    Pass(1.1);
    EXPECT_EQ(menu->topDialog(), &d);
    // The step back gives the stored Yes, so 6 arrives and not the 2 of backResult.
    menu->Back();
    Story();
    Pass(1.1);
    EXPECT_EQ(Story(), "D goes, answer 6, ");
}

TEST_F(Pages, MessagesComeOneAtATimeHoweverTheyAreClosed) {
    using enum InfoDialog::DialogSize;
    Dialog &small = Make<Dialog>("S"), &large = Make<Dialog>("L");
    // Messages asked for before an InfoDialog exists are kept for it. The last argument is a delay
    // in seconds, so late comes last although it was asked for first.
    InfoDialog::Show("", "late", Large, 3);
    InfoDialog::Show("", "dropped", Medium);
    InfoDialog::Show("", "first");
    InfoDialog::Show("", "second", Large);
    // Medium gets no dialog here, so its message is never shown.
    Object::Make().Add<InfoDialog>([&](InfoDialog& info) {
        info.smallDialog = &small;
        info.largeDialog = &large;
    });
    const auto shownAfter = [&](double seconds) {
        Pass(seconds);
        return menu->topDialog() ? menu->topDialog()->message->text() : "";
    };
    // The checks fall at 0.9, 1.4, 1.5, 2.5 and 3.5 seconds. The second message follows soon after
    // the first is closed, while late appears only between the last two checks.
    EXPECT_EQ(shownAfter(0.9), "");
    EXPECT_EQ(shownAfter(0.5), "first");
    menu->Back();
    EXPECT_EQ(shownAfter(0.1), "second");
    large.Close(OK);
    EXPECT_EQ(shownAfter(1), "");
    EXPECT_EQ(shownAfter(1), "late");
}

TEST_F(Pages, TheMainMenuStartsBehindTheFadeAndQuitsOnTheSecondPress) {
    struct Menu : MainMenu {
        void ShowExitSign() override { story += "sign, "; }
    };
    auto& veil = Object::Make().Add<Image>();
    auto& fade = veil.object().Add<FadeScreen>([&](FadeScreen& each) { each.uiElement = &veil; });
    auto& main = MakeMenu<Menu>();
    main.startPage = &Make("A");
    MenuPage& b = Make("B");
    // A page that was left active must be switched off when the menu starts.
    b.object().setActive(true);
    Pass(0.4);
    PressBack();
    EXPECT_EQ(Story(), "");
    EXPECT_TRUE(fade.alpha() == 1 && veil.catchesTouches && !b.object().active());
    Pass(2.5);
    EXPECT_TRUE(fade.alpha() == 0 && !veil.catchesTouches);

    main.ShowPage(b);
    // The key does not step back while a tutorial is showing, so B stays.
    Tutorial::isShowing = true;
    PressBack();
    Tutorial::isShowing = false;
    EXPECT_EQ(Story(), "A shows, A under page, B shows, ");
    // The first press leaves B and the second brings the sign. After 2.5 seconds that warning has
    // lapsed, so the next press brings the sign again, and only the one right after it exits.
    PressBack();
    PressBack();
    Pass(2.5);
    PressBack();
    PressBack();
    EXPECT_EQ(Story(), "B goes, A returns, sign, sign, exit, ");
    Pass(2.4);
    EXPECT_TRUE(fade.alpha() == 1 && !World::Current().quitting());
    Pass(0.2);
    EXPECT_TRUE(World::Current().quitting());
}

TEST_F(Pages, TheScreenIsUncoveredEvenWhenTheMainMenuFailsToOpen) {
    struct Menu : MainMenu {
        // The startup breaks off here, yet the fade must still open, or the screen would stay
        // covered.
        void FinishStartup() override { throw Error("broken"); }
    };
    auto& fade = Object::Make().Add<FadeScreen>();
    auto& main = MakeMenu<Menu>();
    main.startPage = &Make("A");
    Pass(4);
    EXPECT_EQ(fade.alpha(), 0);
    EXPECT_TRUE(LoggedOnce("broken"));
}

TEST_F(Pages, ThePauseMenuHoldsTheGameUntilItsLastPageHasGone) {
    auto& pause = MakeMenu<PauseMenu>();
    pause.startPage = &Make("A");
    pause.pauseTime = true;
    Time::setScale(0.5f);
    // During a cut scene the key does not open the menu. The notifications below do, although the
    // flag is still set.
    Global::cutSceneEnable = true;
    PressBack();
    EXPECT_FALSE(pause.isVisible());

    World::Current().NotifyPause(true);
    World::Current().NotifyFocus(true);
    EXPECT_TRUE(Global::isGamePaused && Sound::paused() && Time::scale() == 0);
    pause.ShowDialog(Make<Dialog>("D"));
    // The key leaves a dialog standing, so Back has to close D before the next press can close A.
    PressBack();
    ASSERT_TRUE(pause.topDialog());
    pause.Back();
    PressBack();
    EXPECT_FALSE(Global::isGamePaused || Sound::paused() || pause.isVisible());
    EXPECT_EQ(Time::scale(), 0.5f);
}

TEST_F(Pages, TheDimmingBlocksUntilItHasFadedInGameTime) {
    MakeMenu();
    dimmer->Block();
    EXPECT_EQ(dimming->alpha(), 0);
    Pass(2);
    // Only starts the fade, which makes no progress in the 3 seconds at time scale 0 and ends
    // within 2.1 once time runs again.
    dimmer->Unblock();
    Time::setScale(0);
    Pass(3);
    EXPECT_TRUE(dimmer->object().active());
    Time::setScale(1);
    Pass(2.1);
    EXPECT_FALSE(dimmer->object().active());
}

TEST(HoleFadeScreen, OpensFromAPointAndClosesOverAll) {
    Object& screen = Object::Make();
    screen.Add<Canvas>();
    screen.Add<Fading>();
    auto& mask = screen.Add<RectMask>();
    auto& hole = screen.Add<HoleFadeScreen>();
    hole.FadeIn({960, 540});
    Pass(0.25);
    // The hole is about 480 wide by now, so the middle lets touches through while points near all
    // four edges are still covered.
    EXPECT_NEAR(mask.maskedRect().width, 3840 / 8, 31);
    EXPECT_FALSE(Canvas::PickFromAll({960, 540}));
    for (const Vector2 dark : {Vector2(960, 5), Vector2(960, 1075), Vector2(5, 540), Vector2(1915, 540)}) {
        EXPECT_TRUE(Canvas::PickFromAll(dark));
    }
    Pass(2);
    EXPECT_FALSE(Canvas::PickFromAll({5, 5}) || hole.enabled());
    // The component switched itself off once the hole was open, and must work again from that
    // state.
    hole.FadeOut({960, 540});
    Pass(2.2);
    EXPECT_TRUE(Canvas::PickFromAll({960, 540}));
}

} // namespace
