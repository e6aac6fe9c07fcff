// Tests the scripted player himself, on a small screen.
#include <gtest/gtest-spi.h>

#include "content/scenes/SceneParts.h"
#include "content/widgets/Widgets.h"
#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/controls/ScrollView.h"
#include "tests/player/Tour.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Testing;

namespace {

struct Taps : Component {
    int count = 0;
    void Count() { ++count; }
};

class ThePlayer : public ScreenTest {
protected:
    ThePlayer() { player.patience = 1.2; }

    Taps& AddCounted(Object& parent, const std::string& name, const Spot& spot = {Middle(200), Middle(60)}) {
        Button& button = AddButton(parent, name, spot, Tone::Go, "Do " + name);
        // Taps sits on the button's own object, so a test reaches the button through the returned
        // reference, by `object()` or `Find<Button>()`.
        auto& taps = button.object().Add<Taps>();
        button.clicked.Add(&taps, &Taps::Count);
        return taps;
    }

    // Passes only if the tap throws Stuck and `why` stands in the message before the list of
    // controls, which might hold the same words. If `why` is missing, find gives npos, which is
    // less than nothing, and the check fails.
    void ExpectStuckAt(std::string_view control, std::string_view why) {
        try {
            player.Tap(control);
            ADD_FAILURE() << "he tapped " << control;
        } catch (const Stuck& stuck) {
            const std::string_view said = stuck.what();
            EXPECT_LT(said.find(why), said.find("Controls on the screen")) << said;
        }
    }

    Object& canvas = Olvex::Content::MakeCanvas("Screen").object();
};

TEST_F(ThePlayer, TapsByNameOrTextWithEitherHandOnceTheControlRests) {
    const DialogParts dialog = AddDialog(canvas, "Question", "Sure?", 200);
    const Taps& taps = AddCounted(dialog.body, "Buy");
    player.Tap("Buy");
    // The parent of the dialog's body must have reached its full scale before the tap went
    // through, so this is read right after the first tap.
    EXPECT_EQ(dialog.body.parent()->place().localScale(), Vector3::One);
    player.hand = Player::Hand::Mouse;
    player.Tap("Do Buy");
    player.Tap("Question/Buy");
    EXPECT_EQ(taps.count, 3);
    EXPECT_EQ(player.Read("Question/Title"), "Sure?");
    EXPECT_TRUE(player.Sees("Sure?"));
    EXPECT_FALSE(player.Sees("Sell"));
}

TEST_F(ThePlayer, TapsNothingThatAPersonCouldNotAndSaysWhy) {
    AddCounted(canvas, "Off").object().setActive(false);
    AddCounted(canvas, "Grey", {Start(0, 100), Top(0, 60)}).Find<Button>()->setInteractable(false);
    AddCounted(canvas, "Faint", {Start(0, 100), Top(100, 60)}).object().Add<CanvasGroup>().setAlpha(0.1f);
    // Begins 300 before the edge and is 100 wide, so it ends 200 short of the screen.
    AddCounted(canvas, "Far", {Start(-300, 100)});
    AddCounted(canvas, "Twin", {End(0, 100), Top(0, 60)});
    AddCounted(canvas, "Twin", {End(0, 100), Top(100, 60)});
    AddCounted(canvas, "Dizzy", {End(0, 200), Bottom(100, 60)}).object().Add<Turning>();
    const Taps& taps = AddCounted(canvas, "Buy");
    ExpectStuckAt("Off", "there is none");
    ExpectStuckAt("Grey", "can't be used");
    ExpectStuckAt("Faint", "is transparent");
    ExpectStuckAt("Far", "is outside the screen");
    ExpectStuckAt("Twin", "More than one");
    ExpectStuckAt("Dizzy", "does not come to rest");
    // Comes last, because the dialog covers the screen and would change the reasons expected
    // above.
    AddDialog(canvas, "Question", "Sure?", 200);
    ExpectStuckAt("Buy", "is covered by Screen/Question");
    EXPECT_EQ(taps.count, 0);
    EXPECT_THROW(player.WaitUntil([] { return false; }, "the end of days"), Stuck);
}

TEST_F(ThePlayer, ScrollsToARowAndTapsNoOtherOnHisWay) {
    Object& list = AddBox(canvas, "List", {Middle(400), Middle(300)});
    list.Add<Mask>();
    CatchTouches(list);
    Object& rows = AddBox(list, "Rows", {{}, Top(0, 20 * RowHeight)});
    list.Add<ScrollView>().content = &rows.Need<CanvasRect>();
    for (int row = 0; row < 20; ++row) AddCounted(rows, std::to_string(row), {{}, Top(row * RowHeight, RowHeight)});
    player.Tap("18");
    EXPECT_FALSE(player.Sees("Rows/2"));
    player.Tap("2");
    for (const Taps* taps : rows.FindAllBelow<Taps>()) {
        // The bool counts as 0 or 1: rows 18 and 2 must have been tapped exactly once and the
        // others not at all, although he scrolled across them.
        EXPECT_EQ(taps->count, taps->object().name == "18" || taps->object().name == "2") << taps->object().name;
    }
}

TEST_F(ThePlayer, FailsTheTestForAFaultyScreenAndForAnErrorThatIsNotExpected) {
    Log::setEcho(false);
    // One expected error covers one occurrence: the first frame accepts the message, and the same
    // message fails the test in the second.
    player.ExpectError("no ammunition");
    Log::Error("There is no ammunition left");
    player.Frame();
    Log::Error("There is no ammunition left");
    EXPECT_NONFATAL_FAILURE(player.Frame(), "no ammunition");

    AddLabel(canvas, {}, "Get {0}");
    EXPECT_NONFATAL_FAILURE(player.Look("Wrong"), "Screen/Text shows a placeholder");
}

TEST_F(ThePlayer, HearsOfAKeyWithoutATextWhoeverAsksForIt) {
    AddLabel(canvas, {}, "Unit: " + Olvex::Framework::Localization::GetText("NoSuchKey"));
    // The label shows the result of GetText and has no key itself, so the fault comes from the
    // listener in MissingKeys, which forgets a key once it has handed it out. The second Look is
    // therefore silent.
    EXPECT_NONFATAL_FAILURE(player.Look("Wrong"), "has a key without a text: NoSuchKey");
    player.Look("Once is enough");
}

TEST(APlayer, FailsTheTestWhenAnExpectedErrorNeverComes) {
    // The temporary Player is destroyed at the end of this statement, still within the macro and
    // with the error outstanding.
    EXPECT_NONFATAL_FAILURE(Player().ExpectError("never"), "never");
}

} // namespace
