// Tests the components that follow the language, the screen or a curve.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LineGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"
#include "framework/core/sequences/Fading.h"
#include "framework/text/Dictionary.h"
#include "framework/ui/layout/MultiTransform.h"
#include "framework/ui/layout/ScreenAdapters.h"
#include "framework/ui/layout/ScreenShape.h"
#include "framework/ui/localized/LocalizationResolutionCheck.h"
#include "framework/ui/localized/LocalizedLooks.h"
#include "framework/ui/localized/LocalizedText.h"
#include "framework/ui/localized/Mirroring.h"
#include "framework/ui/localized/OptionBox.h"
#include "framework/ui/motion/CircularAnimation.h"
#include "framework/ui/motion/InOutTransform.h"
#include "framework/ui/motion/RectTransformAnimation.h"
#include "framework/ui/motion/RectTransformShake.h"
#include "framework/ui/tutorial/RectMask.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Framework;
using namespace Engine;
using namespace Rehearsal;

namespace {

// The order is pivot, anchorMin, anchorMax, offsetMin, offsetMax. The strip covers the left
// quarter of its parent, and the unequal offsets 10 and -4 reveal when two sides are mixed up.
const RectTransformData AtLeft{{0.25f, 0}, {0, 0}, {0.25f, 1}, {10, 1}, {-4, 2}};

// An element of a canvas, with English texts. Its components are created together in Show.
class Element : public testing::Test {
protected:
    Element() {
        Assets::Register<Dictionary>("en", [](Dictionary& texts) { texts.SetKeys({{"Yes", "yes"}}); });
        Assets::Register<Dictionary>("fa", [](Dictionary& texts) { texts.SetKeys({{"Yes", "بله"}}); });
        Assets::Register<Localization>("Localization", [](Localization& table) {
            // English and Persian differ in what the tests look at: the English font is scaled by
            // 0.1, the Persian one is limited to 50, and only Persian runs from right to left.
            table.languages = {{Language::English, {"en"}, {{.scale = 0.1f}}, false},
                               {Language::Persian, {"fa"}, {{.name = "Body", .id = 5, .maxFontSize = 50}}, true}};
        });
        // Sets the language anew for each test, since the tests change it and it belongs to no
        // object.
        Localization::setSelectedLanguage(Language::English);
        element.setActive(false);
    }

    void Show() { element.setActive(true); }
    static void Persian() { Localization::setSelectedLanguage(Language::Persian); }
    static void English() { Localization::setSelectedLanguage(Language::English); }

    // These are created in this order, before the body of the constructor, and each needs the one
    // above it. The tests count on the rect starting with its anchors at 0.5 and a size of 100 by
    // 100, so that its left offset is -50.
    Canvas& canvas = Object::Make().Add<Canvas>();
    Object& element = canvas.object().MakeChild();
    CanvasRect& rect = element.Add<CanvasRect>();
};

// ---- Language ----

TEST_F(Element, IsMirroredInPersian) {
    auto& layout = element.Add<RtlTransform>();
    layout.ltr = AtLeft;
    // Mirrors only the x values and swaps the two sides: the anchors 0 and 0.25 become 0.75 and 1,
    // and the offsets 10 and -4 become 4 and -10.
    layout.rtl = RtlTransform::CalcOtherSide(AtLeft);
    auto& image = element.Add<Image>();
    element.Add<RtlImageFill>();
    auto& slider = element.Add<Slider>();
    element.Add<RtlSlider>();
    auto& arrow = element.MakeChild().Add<RtlRotationScale>();
    arrow.ltr.CopyFrom(arrow.place());
    arrow.rtl = {Quaternion::Identity, {-1, 1, 1}};
    Object& second = element.MakeChild();
    // The arrow was made first, so the second child starts at index 1 and has to come to the front
    // in Persian.
    element.Add<RtlArrange>().rtlChilds = {&second};
    Show();
    Persian();
    EXPECT_EQ(rect.anchorMin(), Vector2(0.75f, 0));
    EXPECT_EQ(rect.offsetMin(), Vector2(4, 1));
    EXPECT_EQ(rect.offsetMax(), Vector2(-10, 2));
    EXPECT_EQ(rect.pivot(), Vector2(0.75f, 0));
    EXPECT_EQ(image.fillOrigin(), Image::FillOrigin::Right);
    EXPECT_EQ(slider.direction(), Slider::Direction::Left);
    EXPECT_EQ(arrow.place().localScale().x, -1);
    EXPECT_EQ(second.index(), 1);
    // The children are put in order when the element is activated, not when the language changes,
    // so it is switched off and on again.
    element.setActive(false);
    Show();
    EXPECT_EQ(second.index(), 0);

    // From here the layout stays on its Persian side, while the slider still turns back.
    layout.ignoreLocalization = true;
    English();
    EXPECT_EQ(rect.anchorMin().x, 0.75f);
    EXPECT_EQ(slider.direction(), Slider::Direction::Right);
}

TEST_F(Element, TakesTextFontAndSideFromTheLanguageAndTheScreen) {
    auto& label = element.Add<Label>();
    label.setAlignment(Alignment::MiddleCenter);
    auto& text = element.Add<LocalizedText>();
    text.key = "Yes";
    text.fontName = "Body";
    // Rtl puts the text at the side where the language begins, whatever the first alignment was,
    // and InverseRtl at the opposite side. The vertical part stays Middle.
    text.mode = RtlMode::Rtl;
    element.Add<LocalizationResolutionCheck>();
    Show();
    const auto look = [&] { return std::tuple(label.text(), label.fontSize(), label.alignment()); };
    EXPECT_EQ(look(), std::tuple("yes", 30, Alignment::MiddleLeft));
    Persian();
    EXPECT_EQ(look(), std::tuple("بله", 50, Alignment::MiddleRight));

    // Without a key the label keeps its own text, but font and side are still looked after.
    text.key = "";
    text.mode = RtlMode::InverseRtl;
    label.setText("own");
    Frame();
    // The language stays the same here, so the Frame alone has to bring the new font size. It
    // comes to 40, which is below the Persian limit of 50.
    Display::SetSize(1280, 720);
    Frame();
    EXPECT_EQ(look(), std::tuple("own", 40, Alignment::MiddleLeft));
}

TEST_F(Element, BreaksAPersianTextToItsWidth) {
    auto& label = element.Add<Label>();
    auto& text = element.Add<IndependentLocalizedText>();
    // English isn't listed, so the first text stands in for it and both languages show the same
    // words.
    text.locals = {{Language::Persian, "بله بله بله بله بله بله بله بله بله بله بله بله", {}}};
    text.wordWrap = true;
    Show();
    EXPECT_EQ(label.text().find('\n'), std::string::npos) << "in English the label wraps by itself";
    Persian();
    // This component doesn't follow a change of language by itself, so the text is updated by
    // hand.
    text.UpdateText();
    EXPECT_NE(label.text().find('\n'), std::string::npos);
}

TEST_F(Element, HasItsFirstLookInLanguagesThatAreNotListed) {
    auto& label = element.Add<Label>();
    label.setAlignment(Alignment::LowerCenter);
    element.Add<LocalizedTextAlignment>().alignments = {{Language::Persian, Alignment::UpperRight}};
    element.Add<LocalizedTransform>().positions = {{Language::Persian, AtLeft}};
    element.Add<IndependentLocalizedText>().locals = {{Language::French, "oui", {}}, {Language::Persian, "بله", {}}};
    Show();
    const auto look = [&] { return std::tuple(label.text(), label.alignment(), rect.anchorMin().x); };
    Persian();
    // The alignment and the place have changed with the language, but the text waits for an
    // update.
    EXPECT_EQ(look(), std::tuple("oui", Alignment::UpperRight, 0.0f));
    English();
    // English has no entry in the lists, so the alignment and the place return to what they were
    // before the first change.
    EXPECT_EQ(look(), std::tuple("oui", Alignment::LowerCenter, 0.5f));
    Display::SetSize(1024, 768);
    Persian();
    IndependentLocalizedText::UpdateAll();
    // On this narrower screen the place listed for Persian isn't used and the anchor stays at 0.5,
    // while the alignment still changes.
    EXPECT_EQ(look(), std::tuple("بله", Alignment::UpperRight, 0.5f));
}

TEST_F(Element, StepsThroughOptions) {
    auto& box = element.Add<OptionBox>();
    box.options = {"Yes", "b", "c"};
    box.localized = true;
    box.optionLabel = &element.Add<Label>();
    Show();
    Frame();
    // Without loop a step to the left of the first option does nothing. With loop the same step
    // leads to the last one.
    box.Left();
    Persian();
    EXPECT_EQ(box.optionLabel->text(), "بله");
    box.loop = true;
    box.Left();
    // "c" has no entry in the dictionary and is shown as it is.
    EXPECT_EQ(box.optionLabel->text(), "c");
    box.Right();
    EXPECT_EQ(box.selectedIndex(), 0);
    // An index beyond the end is brought back to the last option, whereas an unknown option
    // throws.
    box.setSelectedIndex(9);
    EXPECT_EQ(box.selectedOption(), "c");
    EXPECT_THROW(box.setSelectedOption("d"), ArgumentError);
    EXPECT_EQ(element.Add<LanguageOptionBox>().selectedOption(), "Persian");
}

// ---- Screen ----

TEST_F(Element, TakesItsSizesFromTheScreen) {
    auto& label = element.Add<Label>();
    auto& font = element.Add<DynamicTextFontSize>();
    font.overrides = {{Language::Persian, 1.5f}};
    auto& row = element.Add<RowGroup>();
    element.Add<DynamicLayoutGroupPadding>();
    element.Add<DynamicLayoutGroupSpace>();
    auto& wish = element.Add<LayoutElement>();
    element.Add<DynamicPreferredSize>().screenWidthFactor = 0.5f;
    element.Add<DynamicItemHeight>().target = &rect;
    Show();
    Frame();
    // The numbers agree with sizes taken from the width plus the height: 2 percent of 1920 + 1080
    // is 60, and of 1280 + 720 it is 40.
    EXPECT_EQ(label.fontSize(), 60);
    // The sides take 2 percent of the width and the others 2 percent of the height: 38.4 gives 38
    // and 21.6 gives 22. At a width of 1280 it is 25.6, which gives 26.
    EXPECT_EQ(row.padding(), (Padding{38, 38, 22, 22}));
    EXPECT_FLOAT_EQ(row.spacing(), 60);
    // Half of 1920. The height has no factor and stays at -1, which means not set.
    EXPECT_EQ(Vector2(wish.minWidth(), wish.minHeight()), Vector2(960, -1));

    Display::SetSize(1280, 720);
    Frame();
    EXPECT_NEAR(rect.height(), 40, 0.01);
    EXPECT_EQ(label.fontSize(), 60) << "until the scene is refreshed";
    Persian();
    EXPECT_EQ(row.padding().left, 26);
    font.screenFactor = 0.105f;
    Frame();
    // 0.105 x 200 x 1.5 is 31.5, cut to 31. The 200 is a tenth of 1280 + 720, and 1.5 is the
    // override for Persian.
    EXPECT_EQ(label.fontSize(), 31);

    element.Add<DynamicHandleSize>();
    EXPECT_TRUE(LoggedOnce("DynamicHandleSize needs a Slider"));
}

TEST_F(Element, AnswersToTheShapeOfTheScreen) {
    element.Add<WidescreenAspectRatio>();
    element.Add<AdOffset>();
    // The scale is the shape of the screen divided by 16:9, so 2400 by 1080 gives 1.25 and 1024 by
    // 768 gives 0.75. At 16:10 it stays 1 instead of becoming 0.9.
    for (const auto& [width, height, scale] : {std::tuple(1920, 1200, 1.0f), {2400, 1080, 1.25f}, {1024, 768, 0.75f}}) {
        element.setActive(false);
        Display::SetSize(width, height);
        Show();
        EXPECT_FLOAT_EQ(element.place().localScale().y, scale);
    }
    // Takes effect at once on an element that is already shown: the lower anchor moves up by 0.08
    // and the upper one stays.
    AdOffset::setIsEnable(true);
    EXPECT_EQ(Vector2(rect.anchorMin().y, rect.anchorMax().y), Vector2(0.58f, 0.5f));
}

TEST_F(Element, KeepsItsSpotlightWhenTheScreenChanges) {
    Show();
    // The rect covers half the width and a quarter of the height of the canvas, so its size in
    // pixels changes with the screen. The mask has to follow it without a second call of Mask.
    rect.Set({0, 0}, {0.5f, 0.25f});
    auto& mask = canvas.object().Add<RectMask>();
    mask.Mask(&rect);
    EXPECT_EQ(mask.maskedRect(), Rect(0, 0, 960, 270));
    Display::SetSize(1280, 720);
    Frame();
    EXPECT_EQ(mask.maskedRect(), Rect(0, 0, 640, 180));
}

// ---- Motion ----

TEST_F(Element, ReturnsToASavedLayout) {
    auto& slots = element.Add<MultiTransform>();
    slots.transforms = {{"left", AtLeft}, {"first", {}}};
    // Overwrites the slot with the present layout, whose anchor is at 0.5.
    slots.SaveTo("first");
    slots.Restore("left");
    // Slot names heed the letter case. An unknown name is logged and leaves the layout as the last
    // Restore made it.
    slots.Restore("First");
    EXPECT_TRUE(LoggedOnce("can not find slot 'First' to restore transform"));
    EXPECT_EQ(rect.anchorMin().x, 0);
    slots.Restore("first");
    EXPECT_EQ(rect.anchorMin().x, 0.5f);
}

TEST_F(Element, SlidesAndTurnsBackFromWhereItStands) {
    auto& slide = element.Add<InOutTransform>();
    slide.inData = slide.outData = AtLeft;
    slide.outData.anchorMin.x = -1;
    slide.rtl = true;
    element.Add<Fading>();
    Show();
    EXPECT_EQ(rect.anchorMin().x, -1);
    slide.In();
    // The way from -1 to 0 is half done after one second.
    Pass(1);
    EXPECT_NEAR(rect.anchorMin().x, -0.5f, 0.02);
    // Turning back starts at -0.5 and takes only as long as the way in has taken so far, so 1.1
    // seconds are enough.
    slide.Out();
    Pass(1.1);
    EXPECT_EQ(rect.anchorMin().x, -1);
    slide.InNow();
    Persian();
    // With rtl set, the place is mirrored in Persian: 1 - 0.25 = 0.75.
    EXPECT_EQ(rect.anchorMin().x, 0.75f);
}

TEST_F(Element, FollowsACurve) {
    using enum RectTransformAnimation::RectTransformAnimationComponent;
    auto& animation = element.Add<RectTransformAnimation>();
    animation.curve = Curve::Linear(0, 0, 1, 1);
    animation.delta = 0.25f;
    animation.component = AnchorX;
    Show();
    animation.SetTime(0.5f);
    // The right anchor is the value of the curve plus delta, 0.5 + 0.25.
    EXPECT_EQ(rect.anchorMax(), Vector2(0.75f, 0.5f));
    animation.component = OffsetY;
    animation.SetTime(1);
    // For an offset the value of the curve is used for both edges without delta, and the x values
    // keep their start.
    EXPECT_EQ(rect.offsetMin(), Vector2(-50, 1));
    EXPECT_EQ(rect.offsetMax(), Vector2(50, 1));
}

TEST_F(Element, ShakesToBothSidesAndComesToRest) {
    auto& shake = element.Add<RectTransformShake>();
    Show();
    const auto corners = rect.worldCorners();
    const RectTransformShake::ShakeParams strong{
        .priority = 1, .frequency = 2, .intensity = {{0, 1}, {1, 1}}, .deltaOffsets = {{16, 0}}, .deltaScales = {}};
    shake.Shake(strong);
    // At two swings a second, one swing lasts 0.5 seconds. A quarter of a second is the middle of
    // its stay on one side, and 0.75 is the middle of the stay on the other.
    Pass(0.25);
    EXPECT_NEAR(rect.offsetMin().x, -50 + 16, 1.1);
    // The default priority is lower than 1, so this call must not disturb the running shake.
    shake.Shake({});
    Pass(0.5);
    EXPECT_NEAR(rect.offsetMin().x, -50 - 16, 1.1) << "a weaker one is ignored";
    // A shake of the same priority starts afresh. When it is over, the rect is exactly where it
    // was and the component switches itself off.
    shake.Shake(strong);
    Pass(1.1);
    EXPECT_EQ(rect.worldCorners(), corners);
    EXPECT_FALSE(shake.enabled());
}

TEST_F(Element, StaysLongerAtEachSideOfAShakeInSlowMotion) {
    auto& shake = element.Add<RectTransformShake>();
    Show();
    Time::setScale(0.5f);
    shake.Shake({.duration = 2, .frequency = 1, .intensity = {{0, 1}, {1, 1}}, .deltaOffsets = {{16, 0}}});
    // The passes add up to 0.3, 0.45, 1.05 and 1.4 seconds. Two looks at each side show that the
    // shake stays there instead of just passing by.
    for (const auto& [seconds, offset] : {std::pair{0.3, 16}, {0.15, 16}, {0.6, -16}, {0.35, -16}}) {
        Pass(seconds);
        EXPECT_NEAR(rect.offsetMin().x, -50 + offset, 1.1);
    }
}

TEST_F(Element, TurnsItsChildrenRoundAndRound) {
    std::vector<CanvasRect*> slides;
    for (int i = 0; i < 3; ++i) slides.push_back(&element.MakeChild().Add<CanvasRect>());
    auto& carousel = element.Add<CircularAnimation>();
    Show();
    const auto places = [&] {
        return Vector3(slides[0]->anchorMin().x, slides[1]->anchorMin().x, slides[2]->anchorMin().x);
    };
    // By now the children have moved on and rest in their places. The short time in reverse that
    // follows isn't enough to make them leave.
    Pass(2.25);
    EXPECT_TRUE(Near(places(), {0.5f, 1, 0}));
    carousel.scale = -1;
    Pass(0.25);
    EXPECT_TRUE(Near(places(), {0.5f, 1, 0}));
}

} // namespace
