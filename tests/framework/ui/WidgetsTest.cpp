// Tests the framework's widgets: colours, bars, counters, tabs and tutorials.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/text/Label.h"
#include "engine/input/Input.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Dictionary.h"
#include "framework/text/Localization.h"
#include "framework/ui/colors/BatchModifiers.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/colors/ColorBank.h"
#include "framework/ui/colors/FlashAnimation.h"
#include "framework/ui/colors/StateLooks.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/pages/Dialog.h"
#include "framework/ui/pages/MenuManager.h"
#include "framework/ui/pages/ScoreboardPage.h"
#include "framework/ui/tabs/NavigationPage.h"
#include "framework/ui/tabs/TabPanel.h"
#include "framework/ui/tutorial/RectMask.h"
#include "framework/ui/tutorial/Tutorial.h"
#include "framework/ui/tutorial/TutorialManager.h"
#include "framework/ui/tutorial/TutorialPage.h"
#include "framework/ui/values/Fills.h"
#include "framework/ui/values/NumberTexts.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Framework;
using namespace Engine;
using namespace Rehearsal;

namespace {

// A menu on a screen of 1000 by 1000, with English texts.
class Widgets : public testing::Test {
protected:
    // Runs after root and menu are made. Both languages use the dictionary en, so switching to
    // Persian changes how numbers are written without needing other texts.
    Widgets() {
        Display::SetSize(1000, 1000);
        Assets::Register<Dictionary>("en", [](Dictionary& texts) { texts.SetKeys({{"Tap", "Tap here"}}); });
        Assets::Register<Localization>("Localization", [](Localization& table) {
            table.languages = {{Language::English, {"en"}, {}, false}, {Language::Persian, {"en"}, {}, true}};
        });
        Localization::setSelectedLanguage(Language::English);
    }

    // Adds the CanvasRect before T, so that T finds one on its object.
    template <class T>
    static T& Make(Object& parent, std::string name = "") {
        Object& object = parent.MakeChild(std::move(name));
        object.Add<CanvasRect>();
        return object.Add<T>();
    }
    // The page starts inactive and gets its menu in the callback given to Add; a test brings it up
    // through the menu.
    template <class Page>
    Page& MakePage() {
        Object& object = root.MakeChild();
        object.setActive(false);
        object.Add<CanvasGroup>().rect().FillParent();
        return object.Add<Page>([this](Page& page) { page.menu = &menu; });
    }
    // A button of 100 by 100 at this x coordinate, in the middle of the screen's height.
    static Button& MakeButton(Object& parent, float x) {
        auto& image = Make<Image>(parent);
        // Positions count from the middle of the parent, so on this screen x = 100 becomes -400.
        image.rect().setAnchoredPosition({x - 500, 0});
        return image.object().Add<Button>();
    }
    // Puts the finger down and lifts it before the frames run. The height of 500 is the row where
    // MakeButton places its buttons.
    static void Tap(float x) {
        Input::PutFinger(0, {x, 500});
        Input::LiftFinger(0);
        Frames(3, 0);
    }
    static void Press(KeyCode key) {
        Input::Press(key);
        Input::Release(key);
        Frames(2, 0);
    }

    Object& root = Object::Make().Add<Canvas>().object();
    MenuManager& menu = root.Add<MenuManager>();
};

// ---- Colours ----

TEST_F(Widgets, CurvesDriveColours) {
    auto& image = Make<Image>(root);
    // Sets the animation to time 0 with value as its offset, so a test picks the point of the
    // curve directly.
    const auto drive = [](ComponentAnimation& animation, float value) {
        animation.offset = value;
        animation.SetTime(0);
    };
    auto& channels = image.object().Add<ColorAnimation>();
    using enum ComponentAnimation::ColorAnimationComponent;
    // Channels outside the chosen component keep what they had, such as the alpha of 0.5 with RG
    // and GB.
    for (const auto& [component, color] :
         {std::pair{RG, Color(0.25f, 0.25f, 1, 0.5f)}, {GB, {1, 0.25f, 0.25f, 0.5f}}, {A, {1, 1, 1, 0.25f}}}) {
        image.setColor({1, 1, 1, 0.5f});
        channels.component = component;
        drive(channels, 0.25f);
        EXPECT_EQ(image.color(), color);
    }
    auto& blend = image.object().Add<ColorBlendAnimation>();
    blend.colorEnd = Color::Red;
    // 2 lies past the end of the blend and must give exactly the end colour.
    drive(blend, 2);
    EXPECT_EQ(image.color(), Color::Red);

    auto& gradient = Make<ColorGradientAnimation>(root);
    gradient.color.colors = {{0, Color::Black}, {1, Color::White}};
    // The gradient wraps round instead: 1.25 is read as 0.25, a quarter of the way from black to
    // white.
    drive(gradient, 1.25f);
    EXPECT_FLOAT_EQ(gradient.currentColor().r, 0.25f);

    auto& group = Make<CanvasGroup>(root);
    drive(group.object().Add<CanvasAlphaAnimation>(), 0.5f);
    EXPECT_EQ(group.alpha(), 0.5f);
}

TEST_F(Widgets, AFlashEndsInItsState) {
    auto& image = Make<Image>(root);
    auto& flash = image.object().Add<FlashAnimation>();
    flash.target = &image;
    // The image blinks before it settles: off at once, on at 0.15 seconds, off again at 0.26 and
    // on at the end.
    flash.FlashIn();
    EXPECT_FALSE(image.enabled());
    Pass(0.15);
    EXPECT_TRUE(image.enabled());
    Pass(0.11);
    EXPECT_FALSE(image.enabled());
    Pass(1);
    EXPECT_TRUE(image.enabled());
    // FlashOut has to work even when called on a disabled component.
    flash.setEnabled(false);
    flash.FlashOut();
    Pass(1.1);
    EXPECT_FALSE(image.enabled());
}

TEST_F(Widgets, KeysTakeTheirColourFromTheBank) {
    Assets::Register<ColorBank>("ColorBank", [](ColorBank& bank) {
        bank.colors = {{7, "Red", {.normal = Color::Red}}, {3, "Blue", {.normal = Color::Blue}}};
    });
    auto& image = Make<Image>(root, "Badge");
    auto& shadow = image.object().Add<ShadowEffect>();
    // The key has no colour chosen yet, which is logged with the name of its object.
    auto& key = image.object().Add<ColorKey>();
    EXPECT_TRUE(LoggedOnce("invalid Color for ColorKey 'Badge'"));
    key.colorName = "Blue";
    key.Refresh();
    // The id wins over the name, which still says Blue, so the shadow turns red. The image keeps
    // its blue because the key now drives the shadow.
    key.colorId = 7;
    key.component = ColorKey::ComponentSelection::Shadow;
    ColorBank::UpdateScene();
    EXPECT_EQ(image.color(), Color::Blue);
    EXPECT_EQ(shadow.color(), Color::Red);
    // One more than the highest id, 7, and not a count of the colours.
    EXPECT_EQ(ColorBank::instance().GetNewColorId(), 8);
}

TEST_F(Widgets, LooksFollowAToggle) {
    auto& toggle = Make<Toggle>(root);
    Object& lamp = root.MakeChild();
    toggle.object().Add<ToggleObject>([&](auto& each) { each.on = &lamp; });
    auto& drawer = Make<Fading>(root).object().Add<InOutTransform>();
    // The drawer is 40 wide when out and 0 when in, so its width tells its state.
    drawer.outData.offsetMax = {40, 40};
    toggle.object().Add<ToggleInOut>([&](auto& each) { each.target = &drawer; });
    auto& color = toggle.object().Add<ToggleColor>();
    color.target = &Make<Image>(root);
    color.on = Color::Red;
    auto& icon = Make<Image>(root);
    icon.object().Add<ButtonImage>().button = &toggle;
    auto& caption = Make<Label>(root);
    caption.object().Add<InteractiveColor>().link = &toggle;
    Frame();
    EXPECT_FALSE(lamp.active());
    EXPECT_EQ(drawer.Find<CanvasRect>()->width(), 40);

    toggle.setOn(true);
    Pass(3);
    EXPECT_TRUE(lamp.active());
    EXPECT_EQ(drawer.Find<CanvasRect>()->width(), 0);
    EXPECT_EQ(color.target->color(), Color::Red);
    EXPECT_EQ(caption.color().a, 1);

    toggle.setInteractable(false);
    Frame();
    // The target is caught on its way from full red, while icon and caption already have their
    // lower alpha.
    Pass(0.25);
    EXPECT_NEAR(color.target->color().r, 0.75f, 0.001f);
    EXPECT_EQ(icon.color().a, 0.4f);
    EXPECT_EQ(caption.color().a, 0.3f);
}

TEST_F(Widgets, BatchesSkipWhatIsGone) {
    auto& image = Make<Image>(root);
    auto& colors = Make<BatchColorModifier>(root);
    colors.color = Color::Red;
    // The null comes first, so a batch that stopped at it would leave the image unchanged.
    colors.graphics = {nullptr, &image};
    colors.Validate();
    EXPECT_EQ(image.color(), Color::Red);

    auto& layout = Make<BatchTransformModifier>(root);
    layout.Find<CanvasRect>()->FillParent();
    layout.place().setLocalScale({2, 2, 2});
    // With this off the anchors are still copied, but not the scale of 2.
    layout.scale = false;
    layout.transforms = {nullptr, &image.rect()};
    layout.Validate();
    EXPECT_EQ(image.rect().anchorMax(), Vector2::One);
    EXPECT_EQ(image.place().localScale().x, 1);
}

// ---- Values ----

TEST_F(Widgets, FillsMoveInGameTimeAndEndExactly) {
    auto &bar = Make<Image>(root), &clock = Make<Image>(root);
    auto& fill = bar.object().Add<ImageFillLinearValue>();
    bar.object().Add<ImageFillGradiant>().gradient.colors = {{0, Color::Black}, {1, Color::White}};
    auto& timer = clock.object().Add<ImageFillTimer>();
    fill.Reset(1);
    // The bar heads from 1 to 0.25, while the clock below runs from full to empty in 2 seconds.
    fill.setValue(0.25f);
    timer.Clear(2);
    Pass(0.5);
    Time::setScale(0);
    Pass(1);
    // Only the first 0.5 seconds count, as time stood still after that. The bar is at 0.5 and has
    // 0.25 - 0.5 = -0.25 to go; the clock has 1.5 of its 2 seconds left, which is 0.75.
    EXPECT_EQ(fill.delta(), -0.25f);
    EXPECT_FLOAT_EQ(bar.color().r, 0.5f);
    EXPECT_EQ(clock.fillAmount(), 0.75f);
    Time::setScale(1);
    // More time than either needs, so both must stop on their ends and not run past them.
    Pass(2);
    EXPECT_EQ(bar.fillAmount(), 0.25f);
    EXPECT_EQ(clock.fillAmount(), 0);
    EXPECT_EQ(timer.time(), 0);
    EXPECT_EQ(timer.duration(), 2);

    Time::setScale(0);
    // Lets the timer go on at time scale 0: 1 of 2 seconds fills half.
    timer.realtime = true;
    timer.Fill(2);
    Pass(1);
    EXPECT_FLOAT_EQ(clock.fillAmount(), 0.5f);
    Time::setScale(1);
}

TEST_F(Widgets, TextsTellOfFillsAndSliders) {
    auto& label = Make<Label>(root);
    auto& text = label.object().Add<ImageFillText>();
    text.image = &Make<Image>(root);
    text.format = "+{0}";
    text.allwaysPositive = true;
    // The fill is spread over the range from min to 100 and cut to a whole number, so 0.456 gives
    // 45. With min at -50, a fill of 0.2 gives -50 + 0.2 * 150 = -20, which allwaysPositive raises
    // to 0. Zero is written without the plus of the format.
    for (const auto& [fill, min, shown] :
         {std::tuple{0.456f, 0, "+45"}, {0, 0, "0"}, {1, 0, "+100"}, {0.2f, -50, "0"}}) {
        text.image->setFillAmount(fill);
        text.min = min;
        Pass(0.25);
        EXPECT_EQ(label.text(), shown);
    }
    auto& slider = Make<Slider>(root);
    slider.object().Add<SliderLinearValue>().setValue(0.5f);
    label.object().Add<SliderText>().slider = &slider;
    Pass(1);
    EXPECT_EQ(label.text(), "0.50");
}

TEST_F(Widgets, ACountIsPacedAndArrives) {
    auto& label = Make<Label>(root);
    auto& count = label.object().Add<LinearText>();
    count.setValue(100);
    std::set<std::string> seen;
    // 80 frames of 1/64 second make 1.25 seconds, yet only 17 different texts appear: the count
    // moves in paced steps and not on every frame.
    for (int i = 0; i < 80; ++i) {
        Pass(1.0 / 64);
        seen.insert(label.text());
    }
    EXPECT_EQ(label.text(), "100");
    EXPECT_EQ(seen.size(), 17u);

    // Near 100 million neighbouring floats are 8 apart, so a count kept as a float could not end
    // on 100000003.
    count.Reset(100'000'010);
    count.setValue(100'000'003);
    count.realTime = true;
    Time::setScale(0);
    Pass(1);
    EXPECT_EQ(label.text(), "100000003");
    Localization::setSelectedLanguage(Language::Persian);
    // Writes the text at once, without a frame, and in the digits of the chosen language.
    count.Reset(3);
    EXPECT_EQ(label.text(), "٣");
}

// ---- Tabs, keys and scores ----

struct Counter : Component {
    void Count() { ++count; }
    int count = 0;
};

TEST_F(Widgets, TabsFollowTheirButtons) {
    auto& page = MakePage<MenuPage>();
    auto& panel = page.object().Add<TabPanel>();
    panel.startTab = 2;
    for (int i = 0; i < 3; ++i) {
        panel.tabs.push_back(&page.object().MakeChild());
        auto& button = MakeButton(page.object(), 100 + 200 * i).object().Add<TabButton>();
        button.tabIndex = i;
        button.selectedState = &button.object().MakeChild();
        button.disabledState = &button.object().MakeChild();
    }
    menu.ShowPage(page);
    // Joins after ShowPage, so it counts only the changes made while the page settles on tab 2.
    auto& changes = Make<Counter>(root);
    panel.selectedTabChanged.Add(&changes, &Counter::Count);
    Pass(0.4);
    EXPECT_TRUE(panel.tabs[2]->active());
    EXPECT_EQ(changes.count, 2);

    panel.buttons[1]->setEnabled(false);
    // The first tap selects tab 0. The second hits the tab that is already selected and the third
    // a disabled button, so the count goes from 2 to 3.
    for (const float x : {100, 100, 300}) Tap(x);
    EXPECT_EQ(changes.count, 3);
    EXPECT_TRUE(panel.tabs[0]->active() && panel.buttons[0]->selectedState->active());
    EXPECT_FALSE(panel.tabs[2]->active() || panel.buttons[2]->selectedState->active());
    EXPECT_TRUE(panel.buttons[1]->disabledState->active());
    panel.buttons[0]->setEnabled(false);
    EXPECT_FALSE(panel.buttons[0]->selectedState->active());
    panel.buttons[0]->setEnabled(true);
    EXPECT_TRUE(panel.buttons[0]->selectedState->active()) << "its tab is still the one that is shown";
    // This button has no panel above it, which is logged.
    Make<TabButton>(root);
    EXPECT_TRUE(LoggedOnce("TabButton must be a child of TabPanel"));
}

TEST_F(Widgets, TheTabKeyWalksThePageOnTop) {
    auto& page = MakePage<MenuPage>();
    Object& first = MakeButton(page.object(), 100).object();
    // Being inactive, this button is stepped over on the way to the field.
    MakeButton(page.object(), 300).object().setActive(false);
    auto& field = Make<InputField>(page.object());
    field.label = &Make<Label>(field.object());
    page.object().Add<NavigationPage>().defaultSelectedGameObject = &first;
    menu.ShowPage(page);
    EXPECT_EQ(Selection::current(), &first);
    Press(KeyCode::Tab);
    EXPECT_TRUE(field.editing());

    auto& dialog = MakePage<Dialog>();
    Object& ok = MakeButton(dialog.object(), 500).object();
    dialog.object().Add<NavigationPage>().defaultSelectedGameObject = &ok;
    dialog.ShowDialog();
    Pass(1);
    // With the dialog on top the key stays among its controls, and with a single button it ends on
    // ok again. Closing the dialog gives the selection back to the field.
    Press(KeyCode::Tab);
    EXPECT_EQ(Selection::current(), &ok);
    dialog.Close(DialogResult::OK);
    EXPECT_EQ(Selection::current(), &field.object());
    // Added after the page was opened and still found, so the walk cannot rest on a list made at
    // the opening. After the last control it starts again at the first.
    const Object& added = MakeButton(page.object(), 700).object();
    Press(KeyCode::Tab);
    EXPECT_EQ(Selection::current(), &added);
    Press(KeyCode::Tab);
    EXPECT_EQ(Selection::current(), &first);
}

// The two addresses differ so that the test's handler can tell a post from a fetch.
struct Board : Scoreboard {
    std::string security() const override { return "salt"; }
    std::string postUrl() const override { return "http://post"; }
    std::string getUrl() const override { return "http://get"; }
};

// Writes each instruction to the page into story, which shows their order.
struct BoardPage : ScoreboardPage {
    std::string boardId() const override { return "1"; }
    std::optional<std::vector<Scoreboard::Field>> GetPostFields() override { return std::vector<Scoreboard::Field>(1); }
    void EnablePage(bool enable) override { story += enable ? "free " : "locked "; }
    void UpdateList(const std::string& scores) override { story += scores; }
    void ShowError(const std::string&) override { story += "error"; }
    std::string story;
};

TEST_F(Widgets, ScoresAreFetchedAtFirstAndAfterAPost) {
    Http::Answer fetched{200, "Ali"};
    // The handler holds a reference to fetched, so a later assignment changes what the next fetch
    // gets. For the same reason it has to be taken out before the test ends.
    Http::Replace([&](const Http::Question& asked) {
        return asked.address == "http://post" ? Http::Answer{200, "ok"} : fetched;
    });
    auto& page = MakePage<BoardPage>();
    page.scoreboard = &root.Add<Board>();
    page.loadingIndicator = &page.object().MakeChild();
    menu.ShowPage(page);
    EXPECT_TRUE(page.loadingIndicator->active());
    Pass(0.1);
    // Covering the page and coming back to it starts no second fetch, so the story holds just one.
    menu.ShowPage(MakePage<MenuPage>());
    menu.Back();
    Pass(0.1);
    EXPECT_EQ(std::exchange(page.story, ""), "locked free Ali");
    fetched = {500, "Oh"};
    page.Submit();
    Pass(0.1);
    // The first free belongs to the post. The fetch after it locks the page, frees it and, with
    // status 500, reports an error in place of a list.
    EXPECT_EQ(page.story, "free locked free error");
    Http::Replace(nullptr);
}

// ---- Tutorials ----

struct Lesson : Tutorial {
    bool IsAvailable() override { return available; }
    bool available = true;
};

// Keeps the viewed ids in memory, where a test can set them beforehand and read them.
struct Teacher : TutorialManager {
    void SetAsViewed(int tutorialId) override { seen.insert(tutorialId); }
    bool IsViewed(int tutorialId) const override { return seen.contains(tutorialId); }
    std::set<int> seen;
};

class Lessons : public Widgets {
protected:
    // The mask has to span the screen to cover what lies around its hole. The time scale of 0 lets
    // the tests see that a lesson stops the game and releases it.
    Lessons() {
        mask.Find<CanvasRect>()->FillParent();
        lesson.mask = &mask;
        lesson.timeScale = 0;
    }

    // The pages are components of the lesson's own object and come up in the order they are added.
    // Each gets its own panel, whose active state is what IsUp reads.
    TutorialPage& AddPage(Lesson& to) {
        auto& page = to.object().Add<TutorialPage>();
        page.info = &Make<TutorialInfoPanel>(root);
        to.pages.push_back(&page);
        return page;
    }
    static bool IsUp(const TutorialPage& page) { return page.info->object().active(); }

    Button& button = MakeButton(root, 100);
    RectMask& mask = Make<RectMask>(root);
    Lesson& lesson = Make<Lesson>(root);
};

TEST_F(Lessons, EachKindOfPageWaitsForItsOwn) {
    // press waits for its button, touch and click for a press at their masked target, while
    // skipped and read have no target.
    TutorialPage &press = AddPage(lesson), &touch = AddPage(lesson), &click = AddPage(lesson);
    TutorialPage &skipped = AddPage(lesson), &read = AddPage(lesson);
    press.targetButton = &button;
    press.targetMask = touch.targetMask = click.targetMask = &button.rect();
    press.texts = {{"Tap"}};
    press.info->texts = {&Make<Label>(press.info->object())};
    press.info->texts[0]->catchesTouches = false;
    touch.maskAlpha = 0.75f;
    lesson.interval = 0.5f;
    lesson.Show();
    EXPECT_EQ(press.info->texts[0]->text(), "Tap here");
    Pass(6);
    EXPECT_TRUE(IsUp(press));
    // Three requests to go on arrive before the next page is up and must count as one step. During
    // the interval of 0.5 seconds neither page is showing.
    Tap(100);
    Tap(100);
    lesson.ShowNext();
    EXPECT_FALSE(IsUp(press) || IsUp(touch));

    Pass(6);
    EXPECT_EQ(mask.object().Child("Top")->Need<Image>().color().a, 0.75f);
    // Moves the button to x = 500 + 400 = 900, and the hole follows: a tap at the old place, 100,
    // is ignored and one at 900 goes on.
    button.rect().setAnchoredPosition({400, 0});
    Pass(1.1);
    Tap(100);
    EXPECT_TRUE(IsUp(touch));
    Tap(900);
    Pass(1);
    EXPECT_TRUE(IsUp(click));
    // A mouse click on the target does the same as a touch.
    Input::MoveMouse({900, 500});
    Press(KeyCode::MouseLeft);

    // The page came up after the interval of 0.5 seconds, so a tap at 0.55 is too early and is
    // ignored. The same tap 0.2 seconds later goes on.
    Pass(0.55);
    Tap(500);
    EXPECT_TRUE(IsUp(skipped));
    Pass(0.2);
    Tap(500);
    // read gets no input and ends by itself, still up after 5 seconds and gone after 6. The lesson
    // ends with it and sets the time scale back to 1.
    Pass(5);
    EXPECT_TRUE(IsUp(read));
    EXPECT_EQ(Time::scale(), 0);
    Pass(1);
    EXPECT_FALSE(Tutorial::isShowing || IsUp(read));
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_EQ(Logged(), Lines{});
}

TEST_F(Lessons, OneThatIsDestroyedLetsTheGameGoOn) {
    AddPage(lesson).targetMask = &button.rect();
    lesson.Show();
    // Takes effect by the next frame and must undo what Show did, or time would stand still and
    // the mask would go on covering the screen.
    lesson.object().Destroy();
    Frame();
    EXPECT_FALSE(Tutorial::isShowing);
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_FALSE(mask.object().Child("Top")->active());
}

TEST_F(Lessons, TheManagerShowsThoseThatAreDueInTurn) {
    Object& school = root.MakeChild();
    std::vector<Lesson*> all;
    // Each id equals the place in all. Lesson 0 counts as seen, 2 is unavailable and 4 waits for
    // its page, which leaves 1 and 3.
    for (int id = 0; id < 5; ++id) {
        all.push_back(&school.MakeChild().Add<Lesson>());
        all[id]->tutorialId = id;
        // Lets each lesson end without input after a second.
        AddPage(*all[id]).maxDuration = 1;
    }
    all[2]->available = false;
    all[4]->startPage = &MakePage<MenuPage>();
    // Added once the lessons exist below it, which it switches off until their turn.
    auto& teacher = school.Add<Teacher>([](Teacher& each) { each.seen = {0}; });
    EXPECT_FALSE(all[0]->object().active());
    Pass(1);
    teacher.ShowIfAvailable();
    // A lesson counts as seen when it starts, so 1 is in the set before its second is over.
    EXPECT_EQ(teacher.seen, (std::set{0, 1}));
    // When 1 has ended, 3 follows without another call.
    Pass(3);
    EXPECT_EQ(teacher.seen, (std::set{0, 1, 3}));
    EXPECT_FALSE(teacher.isShowing());

    // Once its page is open lesson 4 is due too, while 2 is still left out.
    menu.ShowPage(*all[4]->startPage);
    Pass(1);
    teacher.ShowIfAvailable();
    EXPECT_EQ(teacher.seen, (std::set{0, 1, 3, 4}));
}

} // namespace
