// Tests the search for faults on a screen.
#include "tests/player/ScreenCheck.h"

#include "content/menus/Screens.h"
#include "content/models/figures/Puppet.h"
#include "content/scenes/SceneParts.h"
#include "content/widgets/Widgets.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/localized/LocalizedText.h"
#include "tests/player/Tour.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Testing;

namespace {

// Wide has room for the short texts below, while a longer text leaves Narrow or has to wrap there.
constexpr Spot Wide{Middle(600), Middle(100)};
constexpr Spot Narrow{Middle(90), Middle(300)};

Label& AddText(Object& parent, std::string_view text, const Spot& spot = Wide) { return AddLabel(parent, spot, text); }
Button& AddGo(Object& parent, const Spot& spot = Wide) { return AddBareButton(parent, "Go", spot, Tone::Go); }

// Returns the masked box for the caller to fill: a text in the spot Wide is 600 units across, of
// which this mask leaves 90.
Object& AddMasked(Object& parent) {
    Object& box = AddBox(parent, "Window", Narrow);
    box.Add<Mask>();
    return box;
}

class Lesson : public Tutorial {
public:
    bool IsAvailable() override { return true; }
};

// A soldier in the middle of the screen, or shifted to the right by some metres.
void AddSoldier(Object& parent, float shift = 0, float distance = 5) {
    Object& soldier = parent.MakeChild("Soldier");
    soldier.place().Set({shift, -1, distance}, Quaternion::Euler(0, 180, 0));
    Olvex::Content::Puppet::Make(soldier,
                                 Olvex::Content::FigureModel::Of(Olvex::Game::UnitNames::DefenderRifleSoldier));
}

class TheScreenCheck : public ScreenTest {
protected:
    // Builds one case in a box of its own, gives it time to settle, and checks the whole screen.
    // The box is destroyed and a frame passes before the return, so that no case can overlap the
    // next. The faults hold their own strings and outlive the box. Only a lambda without captures
    // converts to the pointer.
    std::vector<Fault> FaultsOf(void (*build)(Object&)) {
        Object& screen = AddBox(canvas, "Wrong");
        build(screen);
        player.Wait(0.4);
        const std::vector<Fault> faults = CheckScreen();
        screen.Destroy();
        player.Frame();
        return faults;
    }

    // Googletest makes a new fixture for each test, so none inherits another's canvas. Its name
    // begins the paths that the tests expect.
    Object& canvas = Olvex::Content::MakeCanvas("Screen").object();
    Camera& camera = Olvex::Content::MakeMainCamera();
};

TEST_F(TheScreenCheck, FindsEachKindOfFaultAndNamesTheOffender) {
    using enum Fault::Kind;
    // Each case may have one flaw only, as a second fault fails the test. "Low" doesn't fit into a
    // height of 18, whereas "Tiny" may shrink to font size 4, so it fits into 16 but becomes too
    // small.
    const std::pair<Fault::Kind, void (*)(Object&)> cases[] = {
        {TextLeavesBox, [](Object& on) { AddText(on, "Far too long for it", Narrow); }},
        {TextLeavesBox, [](Object& on) { AddText(on, "Low", {Middle(200), Middle(18)}); }},
        {TextCutByMask, [](Object& on) { AddText(AddMasked(on), "Far too long for it"); }},
        {WordBroken, [](Object& on) { AddText(on, "Quartermasters", Narrow).setWraps(true); }},
        {TextTooSmall, [](Object& on) { AddText(on, "Tiny", {Middle(200), Middle(16)}).setMinFontSize(4); }},
        {KeyWithoutText, [](Object& on) { AddText(on, "").object().Add<LocalizedText>().key = "NoSuchKey"; }},
        {KeyShown, [](Object& on) { AddText(on, "ExitBattleMSG"); }},
        {PlaceholderShown, [](Object& on) { AddText(on, "Get {0}"); }},
        {TagShown, [](Object& on) { AddText(on, "<color=red>Sale"); }},
        {CharacterMissing, [](Object& on) { AddText(on, "\U00013000"); }},
        {PersianUnshaped, [](Object& on) { AddText(on, "سلام"); }},
        {PersianBrokenByLabel,
         [](Object& on) { AddText(on, Persian::Convert("روی دشمن ضربه بزنید"), Narrow).setWraps(true); }},
        {ControlOffScreen, [](Object& on) { AddGo(on, {End(-20, 200), Middle(60)}); }},
        {ControlsOverlap, [](Object& on) { AddGo(on), AddGo(on, Narrow); }},
        {TextsOverlap, [](Object& on) { AddText(on, "One thing"), AddText(on, "Another"); }},
        {FigureCut, [](Object& on) { AddSoldier(on), AddPanel(on, "List", {Start(0, 600), {}}); }},
        {FigureCut, [](Object& on) { AddSoldier(on), AddPanel(on, "Foot", {{}, Bottom(0, 300)}); }},
        {FigureCut, [](Object& on) { AddSoldier(on, 5); }}, // at the screen's edge
    };
    for (const auto& [kind, build] : cases) {
        // The cases share the lines below, so the trace tells which of them failed. The second
        // pair of parentheses keeps the commas in the braces from splitting the macro's argument.
        SCOPED_TRACE((Fault{kind, "Expected: it", ""}.ToString()));
        const std::vector<Fault> faults = FaultsOf(build);
        EXPECT_EQ(faults.size(), 1u);
        for (const Fault& fault : faults) {
            EXPECT_EQ(fault.kind, kind) << fault.ToString();
            EXPECT_TRUE(fault.path.starts_with("Screen/Wrong/")) << fault.path;
        }
    }
}

TEST_F(TheScreenCheck, PassesWhatOnlyLooksLikeAFault) {
    // Each case comes close to a fault: "1 < 2" has a bracket but no tag, two buttons may share a
    // spot if one can't be used, and a text at opacity 0 isn't seen. The panel of 300 units leaves
    // the soldier whole, while one of 600 cuts him in the test above.
    void (*const cases[])(Object&) = {
        [](Object& on) { AddText(on, "<b>Music</b> <color=#FF0000>1 < 2</color>"); },
        [](Object& on) { AddText(on, "Music"); }, // "Music" is a key, but also the text of a key
        [](Object& on) { AddText(on, "<b>{0}").setTags(false); },
        [](Object& on) { AddText(on, Persian::Convert("درب را باز کن، ۱۲ بار؟")); },
        [](Object& on) { AddGo(on), AddGo(on).setInteractable(false); },
        [](Object& on) { AddGo(AddGo(on).object(), Inset(10)); },
        [](Object& on) { AddText(on, "Get {0}").object().Add<CanvasGroup>().setAlpha(0); },
        [](Object& on) { AddField(on, "Name", Narrow, "").setText("Far too long for it"); },
        [](Object& on) {
            // Both buttons have the spot Wide, but the second hangs below the dialog's root, so
            // the dialog's shade parts them.
            AddButton(on, "Behind", Wide, Tone::Go, "Behind");
            AddButton(AddDialog(on, "Question", "Sure?", 300).root, "Before", Wide, Tone::Go, "Before");
        },
        [](Object& on) { AddSoldier(on), AddPanel(on, "List", {Start(0, 300), {}}); },
        [](Object& on) { AddSoldier(on), AddDialog(on, "Question", "Sure?", 300); },
        [](Object& on) { // a close-up
            AddSoldier(on, 0, 1.5f), AddPanel(on, "Foot", {{}, Bottom(0, 100)});
        },
    };
    for (const auto build : cases) {
        for (const Fault& fault : FaultsOf(build)) ADD_FAILURE() << fault.ToString();
    }
}

TEST_F(TheScreenCheck, KeepsTheSidesOfALongPhoneFree) {
    // On a long phone only the first button and the text count, since a control as wide as the
    // screen can't keep clear of its sides. The text is aligned to the right so that its letters,
    // and not just its box, reach the edge.
    const auto build = [](Object& on) {
        AddGo(on, {Start(Margin, 300), Middle(100)});
        AddGo(on, {{}, Top(0, 100)}); // as wide as the screen
        AddText(on, "Far out", {End(0, 300), Bottom(0, 60)}).setAlignment(Alignment::MiddleRight);
    };
    EXPECT_TRUE(FaultsOf(build).empty());
    // The same screen has just passed at the usual size, so what is found now comes from the long
    // shape. 3 % of its width are 48 pixels.
    Display::SetSize(1600, 720);
    const std::vector<Fault> faults = FaultsOf(build);
    EXPECT_EQ(faults.size(), 2u);
    for (const Fault& fault : faults) EXPECT_EQ(fault.kind, Fault::Kind::BehindNotch) << fault.ToString();
}

TEST_F(TheScreenCheck, FindsAHintThatCoversWhatItExplains) {
    using namespace Olvex::Content::Menus;
    Button& low = AddGo(canvas, {Middle(300), Bottom(Margin, 100)});
    auto& lesson = MakeTutorial<Lesson>("Lesson");
    // Both steps explain the same button at the bottom, so only the place of the text differs. The
    // order matters: the first check needs the text at the top, away from the button, and ShowNext
    // then brings the one that covers it.
    for (const Edge textAt : {Edge::Top, Edge::Bottom}) AddStep(lesson, low.object(), Key{"Buy"}, textAt);
    lesson.Show();
    player.Wait(0.5);
    for (const Fault& fault : CheckScreen()) ADD_FAILURE() << fault.ToString();
    lesson.ShowNext();
    player.Wait(0.5);
    const std::vector<Fault> faults = CheckScreen();
    // Has to stop the test, since front() of an empty vector is undefined.
    ASSERT_FALSE(faults.empty());
    EXPECT_EQ(faults.front().kind, Fault::Kind::HintCoversTarget) << faults.front().ToString();
}

} // namespace
