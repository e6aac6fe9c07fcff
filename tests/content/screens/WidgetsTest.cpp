// Tests the builders of controls, pages and dialogs, also in Persian.
#include "content/widgets/Widgets.h"

#include <gtest/gtest.h>

#include "content/Content.h"
#include "content/scenes/SceneParts.h"
#include "content/showroom/sheets/Families.h"
#include "engine/base/Log.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Display.h"
#include "engine/text/Text.h"
#include "engine/time/Time.h"
#include "framework/text/persian/Persian.h"
#include "tests/engine/canvas/Finger.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Content::Widgets;
namespace Framework = Olvex::Framework;
using Olvex::Framework::Language;
using Olvex::Framework::Localization;

namespace {

// Builds widgets on a canvas of 1280 x 720, works them with a simulated finger and reads back
// places, sprites, texts and fill amounts. The fixture prepares display, canvas, language and game
// time; a test adds its widgets, touches them or switches the language, runs frames so that this
// takes effect, and then checks. The selected language and the time scale are static state that
// outlives a test, so the fixture sets them anew each time. Counter is the listener that tells how
// often a button was clicked.
struct Counter : Component {
    int count = 0;
    void Count() { ++count; }
};

// Game time stands still, which must make no difference for widgets.
class Widget : public testing::Test {
protected:
    // The members are initialized before this body runs, so display and canvas already exist when
    // Register is called. English has to be set, because a test before this one may have ended in
    // Persian.
    Widget() {
        Register();
        Localization::setSelectedLanguage(Language::English);
        Time::setScale(0);
    }
    ~Widget() override { World::Current().End(); }

    // Runs one frame for each 0.02 s: 0.1 gives 5 frames, 0.24 gives 12. Rounding matters, as a
    // quotient such as 0.06f / 0.02f may come out just below 3 and would lose a frame if it were
    // cut off.
    static void Pass(float seconds) {
        for (int frame = 0; frame < std::lround(seconds / 0.02f); ++frame) Finger::RunFrame();
    }
    // Corners 0 and 2 lie opposite each other, so their mean is the middle, whichever way the
    // rectangle is mirrored or scaled.
    static Vector2 MiddleOf(const Object& object) {
        const auto corners = object.Need<CanvasRect>().worldCorners();
        return ((corners[0] + corners[2]) / 2).xy();
    }
    Counter& CounterOf(Button& button) {
        auto& counter = canvas.Add<Counter>();
        button.clicked.Add(&counter, &Counter::Count);
        return counter;
    }

    // The comma expression sets the size while the members are initialized. It must stay declared
    // before canvas, which is made for this size.
    const bool sized = (Display::SetSize(1280, 720), true);
    Object& canvas = MakeCanvas("Screen").object();
};

TEST_F(Widget, AButtonSinksAtOnceAndIsGreyWhileItsGroupCannotBeUsed) {
    Object& group = AddBox(canvas, "Group");
    Button& button = AddButton(group, "Go", {Middle(200), Middle(SmallButton)}, Tone::Go, "Go");
    const Image& plate = *FaceOf(button).parent()->FindInChildren<Image>();
    // Measured before the first touch, as the reference for both the sunken and the released
    // button.
    const float resting = MiddleOf(FaceOf(button)).y;
    Input::PutFinger(0, {640, 360});
    Finger::RunFrame();
    // One frame after the touch the face is already the full 4 units lower; there is no gradual
    // movement.
    EXPECT_EQ(MiddleOf(FaceOf(button)).y, resting - 4);
    EXPECT_EQ(plate.sprite(), Plates::PressedButton(Hue::Go));

    // The button reaches from 540 to 740 across, so x = 100 is well outside while the finger stays
    // down.
    Input::MoveFinger(0, {100, 100});
    Finger::RunFrame();
    EXPECT_EQ(MiddleOf(FaceOf(button)).y, resting) << "the finger has slid off";

    group.Add<CanvasGroup>().setInteractable(false);
    // No frame runs in between, so the group has to reach the plate within setInteractable itself.
    EXPECT_EQ(plate.sprite(), Plates::Button(Hue::Off));
}

TEST_F(Widget, SmallControlsCatchAFingerAndOrnamentsNone) {
    Counter& taps =
        CounterOf(AddIconButton(canvas, "Info", {Middle(30), Middle(30)}, Tone::Quiet, Pictures::Icon("Sign/Info")));
    // The panel with its value and bar is added after the button and so lies above it. If one of
    // them caught fingers, the first tap would be lost.
    Object& panel = AddPanel(canvas, "Over it", {});
    AddValue(panel, {}, Pictures::Icon("Value/Time"), "3");
    AddBar(panel, {}, 1);
    // The icon ends 15 units from the middle. A tap 27 away, in both directions, still counts and
    // one 30 away doesn't, so the area that catches fingers is larger than the picture but ends
    // between the two.
    Finger::Tap({640 + 27, 360 - 27});
    Finger::Tap({640 + 30, 360});
    EXPECT_EQ(taps.count, 1);

    AddDialog(canvas, "Question", "Sure?", 200);
    Finger::Tap({640, 360});
    EXPECT_EQ(taps.count, 1) << "a dialog shades it";
}

TEST_F(Widget, PersianMirrorsPlacesFillsAndArrowsAlsoOfWhatWasHiddenOrIsCopied) {
    Object& row = AddRow(canvas, "Row", {Start(100, 400), Top(0, RowHeight)});
    const Label& name = AddLabel(row, {Start(10, 100)}, "Name", {.style = TextStyle::Title, .side = Side::Start});
    const PriceTag& price = AddPrice(row, {End(0, 200)}, Pictures::Icon("Currency/Gold"), 2500);
    const Bar& bar = AddBar(row, {}, 0.3f);
    const Image& arrow = AddArrow(row, {}, Side::Start);
    Object& controls = AddBox(canvas, "Controls");
    // Keeps the stick at the left in Persian too: its middle stays at 0 + 100 / 2 = 50, while the
    // row beside it is mirrored.
    controls.Add<KeepsSides>();
    const Object& stick = AddBox(controls, "Stick", {Start(0, 100)});
    // Runs a frame first, so that a change of language has reached the widgets. The name's middle
    // is 100 + 10 + 100 / 2 = 160 from the side where reading starts, thus at 1120 when turned.
    // The arrow is mirrored by a negative scale, but the currency's picture must not be, and the
    // digits keep their order.
    const auto expectTurned = [&](bool turned) {
        Finger::RunFrame();
        EXPECT_EQ(MiddleOf(name.object()).x, turned ? 1280 - 160 : 160);
        EXPECT_EQ(name.alignment(), turned ? Alignment::MiddleRight : Alignment::MiddleLeft);
        EXPECT_EQ(name.font(), FontOf(TextStyle::Title, Localization::selectedLanguage()).font);
        EXPECT_EQ(MiddleOf(price.currency->object()).x > MiddleOf(price.amount->object()).x, turned);
        EXPECT_EQ(price.amount->Find<Label>()->text(), "2,500");
        EXPECT_EQ(bar.fill->fillOrigin(), turned ? Image::FillOrigin::Right : Image::FillOrigin::Left);
        EXPECT_EQ(arrow.place().localScale().x, turned ? -1 : 1);
        EXPECT_EQ(price.currency->place().localScale().x, 1);
        EXPECT_EQ(MiddleOf(stick).x, 50);
    };
    expectTurned(false);
    Localization::setSelectedLanguage(Language::Persian);
    expectTurned(true);
    // The copy is made of a row that is already mirrored. It must land on the same spot and not be
    // mirrored a second time.
    EXPECT_EQ(MiddleOf(row.Copy(canvas)), MiddleOf(row));

    // The row misses the switch to English while it is inactive, and has to catch up once it is
    // active again.
    row.setActive(false);
    Localization::setSelectedLanguage(Language::English);
    row.setActive(true);
    expectTurned(false);
}

// Scores that a player has typed keep their order. In a Persian sentence the first words stand at the end.
TEST_F(Widget, ALongTextBeginsInItsFirstLineWhateverItsDirection) {
    Localization::setSelectedLanguage(Language::Persian);
    // The second string of a case is the first word as the label's characters hold it, after
    // conversion: the letters have their joined shapes and stand in reverse order.
    const struct {
        const char *typed, *firstWord;
    } cases[] = {{"۵۵ - ۳۳ - ۲۲ - ۱۱ - ۴۴", "٥٥"}, {"سلام خوبی فردا بازی می کنی", "ﻡﻼﺳ"}};
    for (const auto& [typed, firstWord] : cases) {
        Label& label =
            AddLabel(canvas, {Start(0, 90), Top(0, 200)}, Framework::Persian::ConvertTyped(typed), {.wraps = true});
        Pass(0.1f);
        // std::tie binds references, so the two lists aren't copied.
        const auto& [lines, characters] = std::tie(label.block().lines(), label.block().characters());
        // Must stop the test here, because lines[1] is read below.
        ASSERT_GT(lines.size(), 1) << typed;
        std::string first;
        // The first line reaches up to the beginning of the second. Its character codes are put
        // together to a string again, to search it for the word.
        for (size_t i = lines[0].begin; i < lines[1].begin; ++i) AppendCharacter(first, characters[i].code);
        EXPECT_NE(first.find(firstWord), first.npos) << first;
    }
}

TEST_F(Widget, ASliderGrowsInTheDirectionOfReading) {
    Slider& slider = AddSlider(canvas, "Music", {Middle(428), Middle(56)}, 0.5f);
    // The same spot is tapped in both languages, and the handle goes there both times; only the
    // value differs. 100 units from the middle make a quarter, so the handle travels 400 units,
    // less than the slider's width of 428.
    for (const auto& [language, value] : {std::pair(Language::English, 0.75f), {Language::Persian, 0.25f}}) {
        Localization::setSelectedLanguage(language);
        Finger::Tap({640 + 100, 360});
        EXPECT_NEAR(slider.value(), value, 0.001);
        EXPECT_NEAR(slider.object().FindBelow<Bar>()->value(), value, 0.001);
        EXPECT_NEAR(MiddleOf(slider.handle->object()).x, 740, 0.1);
    }
}

TEST_F(Widget, NumbersAndBarsRunAndAFreshLossStaysWhite) {
    Number& number = *AddPrice(canvas, {}, Pictures::Icon("Currency/Cash"), 1000).amount;
    Bar& bar = AddBar(canvas, {}, 0.8f);
    // This number is too large for a signed 32-bit integer, and a float can't hold it exactly, so
    // its last digit shows whether the end of the run is exact.
    number.RunTo(4'000'000'001);
    bar.RunTo(0.2f);
    Pass(0.2f);
    EXPECT_NE(number.Find<Label>()->text(), "1,000");
    EXPECT_NE(number.Find<Label>()->text(), "4,000,000,001");
    // After 10 frames the fill already shows the new value, while the loss still marks part of
    // what was taken away.
    EXPECT_FLOAT_EQ(bar.fill->fillAmount(), 0.2f);
    EXPECT_GT(bar.loss->fillAmount(), 0.25f);

    Pass(0.24f);
    EXPECT_EQ(number.Find<Label>()->text(), "4,000,000,001");
    EXPECT_EQ(bar.loss->fillAmount(), 0);
    // 7 is beyond the range and counts as 1. A gain runs up gradually, but value() tells the goal
    // at once.
    bar.RunTo(7);
    Pass(0.1f);
    EXPECT_LT(bar.fill->fillAmount(), 0.9f);
    EXPECT_EQ(bar.value(), 1);
}

TEST_F(Widget, AmountsShrinkOnlyWhenTheyOutgrowTheirRoom) {
    const Picture cash = Pictures::Icon("Currency/Cash");
    for (Label* amount : {&AddValue(canvas, {Middle(170), Middle(40)}, cash, ""),
                          &AddPurse(canvas, "Purse", Middle(190), cash, "").amount}) {
        // The last text is the largest unsigned 32-bit number. The shorter ones must keep the full
        // font size.
        for (const auto& [text, isShrunk] : {std::pair("8,888", false), {"888,888", false}, {"4,294,967,295", true}}) {
            amount->setText(text);
            Finger::RunFrame();
            const auto size = static_cast<float>(amount->shownSize());
            EXPECT_EQ(amount->shownSize() < amount->maxFontSize(), isShrunk) << text;
            // The block's width is measured for a font size of 1, so it is multiplied by the size
            // shown.
            EXPECT_LE(amount->block().width() * size, amount->rect().width() + 0.1f) << text;
        }
    }
}

TEST_F(Widget, PagesAndDialogsComeToRestAlsoWhenTheirEntranceWasBrokenOff) {
    const PageParts page = AddPage(canvas, "Page");
    const DialogParts dialog = AddDialog(canvas, "Dialog", "Title", 200);
    Pass(0.06f);
    // Breaks the entrance off after 3 frames. Reactivating must start it afresh, 40 units to the
    // right and transparent, and not continue from halfway.
    page.root.setActive(false);
    page.root.setActive(true);
    EXPECT_EQ(MiddleOf(page.root).x, 640 + 40);
    EXPECT_EQ(page.root.Need<CanvasGroup>().alpha(), 0);
    float largest = 0;
    // 20 frames are 0.4 s. The largest scale is kept, because the dialog swells a little beyond
    // its size before it settles at exactly 1.
    for (int frame = 0; frame < 20; ++frame) {
        Finger::RunFrame();
        largest = Math::Max(largest, dialog.body.parent()->place().localScale().x);
    }
    EXPECT_EQ(MiddleOf(page.root).x, 640);
    EXPECT_EQ(page.root.Need<CanvasGroup>().alpha(), 1);
    EXPECT_GT(largest, 1.005f);
    EXPECT_EQ(dialog.body.parent()->place().localScale(), Vector3::One);

    EXPECT_EQ(page.body.Need<CanvasRect>().width(), 1280 - 2 * 24);
    // The margins depend on the display: 24 on both sides leave 1232 of 1280, and 64 leave 1472 of
    // 1600.
    Display::SetSize(1600, 720);
    Pass(0.04f);
    EXPECT_EQ(page.body.Need<CanvasRect>().width(), 1600 - 2 * 64);
}

TEST_F(Widget, TabsShowWhichOneIsChosen) {
    const std::vector<Toggle*> tabs = AddTabs(canvas, {{}, Top(0, SmallButton)}, {{"A", "A"}, {"B", "B"}, {"C", "C"}});
    Finger::Tap(*tabs[2]);
    for (const Toggle* tab : tabs) {
        EXPECT_EQ(tab->on(), tab == tabs[2]);
        EXPECT_EQ(tab->object().Child("Plate")->active(), tab == tabs[2]);
    }
}

TEST_F(Widget, AHundredOfThemTakeFewDrawCalls) {
    const OffScreen device;
    AddBackdrop(canvas);
    for (int i = 0; i < 20; ++i) {
        Object& row = AddRow(canvas, "Row", {Share(i % 2, 2), Share(i / 2, 10)});
        // i % 19 keeps the index below 19, so the last row shows the first soldier again.
        AddPortrait(row, {Start(8, 48), Middle(48)}, Pictures::Named(Pictures::Names("Icons/Soldier/").at(i % 19)));
        AddPicture(row, {Start(64, 48), Middle(48)}, Pictures::Emblem(i + 1));
        AddPrice(row, {Start(120, 160)}, Pictures::Icon("Value/Medals"), 1000 * i);
        AddButton(row, "Join", {End(8, 160), Inside(4)}, Tone::Plain, "Join");
    }
    Finger::RunFrame(); // also renders the portraits
    // Draws the same picture without the portraits' own rendering, so that the count covers the
    // widgets alone.
    Finger::RunFrame();
    EXPECT_LT(device.painter().effort().drawCalls, 20u);
}

// Checks each line in all fourteen languages.
TEST_F(Widget, OnTheSheetsNoLetterIsMissingAndNoTextLeavesItsBox) {
    for (const auto family : {&WidgetSheets, &PageSheets}) {
        for (const Sheet& sheet : family()) {
            Kit::Choose(sheet.name);
            Scenes::Load("Kit");
            Pass(0.06f);
            const std::vector<Label*> labels = World::Current().FindAll<Label>();
            // Guards against an empty sheet, for which the loop below would pass without checking
            // a thing.
            EXPECT_GT(labels.size(), 30u) << sheet.name;
            for (const Label* label : labels) {
                SCOPED_TRACE(sheet.name + ": " + label->text());
                for (const auto& character : label->block().characters()) {
                    // Characters without an advance take no room, so the font may lack them.
                    EXPECT_TRUE(label->font()->Has(character.code) || character.advance == 0)
                        << std::hex << +character.code;
                }
                EXPECT_LE(label->block().lines().front().width, label->rect().width() + 0.01f);
            }
        }
    }
    EXPECT_TRUE(Log::recent().empty());
}

} // namespace
