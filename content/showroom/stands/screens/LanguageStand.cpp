/*
 * Shows components that change with the chosen language or its direction of reading, one example
 * to a cell. BuildLanguages selects English, fills the cells and adds a button outside them. A
 * press on it makes LanguageChooser select the next language and then switch all cells off and on,
 * so that components which read the language only on activation catch up. The examples fall into
 * two kinds: some hold one setting for each direction of reading, others a list of settings by
 * language.
 */
#include "content/menus/Screens.h"
#include "content/showroom/screens/ScreenSheet.h"
#include "content/showroom/stands/screens/Board.h"
#include "content/showroom/stands/screens/Stands.h"
#include "framework/text/persian/Persian.h"
#include "framework/ui/localized/LocalizedLooks.h"
#include "framework/ui/localized/Mirroring.h"
#include "game/widgets/controls/InfoButton.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using Olvex::Content::Pictures::Icon;

namespace Olvex::Content {

namespace {

class LanguageChooser : public Component {
public:
    Ref<Object> cells;

    void Next() {
        // The order must begin with the language that BuildLanguages selects, since index_ starts
        // at 0. The first press thus goes to Persian, and after Japanese (3 + 1) % 4 leads back to
        // English.
        constexpr Language Shown[] = {Language::English, Language::Persian, Language::German, Language::Japanese};
        index_ = (index_ + 1) % std::size(Shown);
        Localization::setSelectedLanguage(Shown[index_]);
        cells->setActive(false); // some components read the language only when they are switched on
        cells->setActive(true);
    }

private:
    size_t index_ = 0;
};

// ---- Components that follow the direction of reading ----

void ShowImage(Object& cell) {
    Image& image = AddPicture(cell, {}, Icon("Arrow/Right"));
    image.object().Add<RtlImage>([](RtlImage& module) {
        module.ltr = Icon("Arrow/Right");
        module.rtl = Icon("Arrow/Left");
    });
}

void ShowTurn(Object& cell) {
    Image& image = AddPicture(cell, {}, Icon("Sign/Hand"));
    image.object().Add<RtlRotationScale>([](RtlRotationScale& module) {
        // Both directions keep the same rotation, so the picture isn't turned. The difference lies
        // in the scale below, where -1 on the x axis mirrors it for right-to-left languages.
        module.ltr.rotation = module.rtl.rotation = Quaternion::Identity;
        module.rtl.localScale = {-1, 1, 1};
    });
}

void ShowSlider(Object& cell) {
    Slider& slider = AddSlider(cell, "Slider", {}, 0.3f);
    slider.object().Add<RtlSlider>();
    // The slider and the fill of its bar are separate objects, and each gets its own component for
    // the direction. The fill is found through the Bar that AddSlider has put below the slider.
    slider.object().FindBelow<Bar>()->fill->object().Add<RtlImageFill>();
}

void ShowFill(Object& cell) { AddBar(cell, {{}, Middle(ThickBar)}, 0.35f).fill->object().Add<RtlImageFill>(); }

void ShowOrder(Object& cell) {
    Object& line = AddLine(cell, {}, Side::Middle, 16);
    std::vector<Ref<Object>> numbers;
    for (const char* number : {"1", "2", "3"}) {
        numbers.push_back(&AddToLine(line, number, {.style = TextStyle::Title}).object());
    }
    // The function refers to the local list, so it has to run before ShowOrder returns. The
    // children are given in both orders: 1, 2, 3 and, read from the back, 3, 2, 1.
    line.Add<RtlArrange>([&](RtlArrange& module) {
        module.ltrChilds = numbers;
        module.rtlChilds.assign(numbers.rbegin(), numbers.rend());
    });
}

void ShowHelp(Object& cell) {
    Menus::AddHelp(cell, "Help", {Middle(56), Middle(56)}, {"Units"}, {"ChooseVIP"}, Side::Start);
    // The button is looked up below the cell, so AddHelp has to come first; the result is used
    // without a check.
    cell.FindBelow<Game::InfoButton>()->object().Add<Game::RtlInfoButton>([](Game::RtlInfoButton& module) {
        module.ltrPivot = Alignment::UpperLeft;
        module.rtlPivot = Alignment::UpperRight;
    });
}

// ---- One form for each language ----

void ShowTexts(Object& cell) {
    Label& label = AddLabel(cell, {}, "", {.style = TextStyle::Title});
    label.object().Add<IndependentLocalizedText>([](IndependentLocalizedText& module) {
        // Only the Persian text goes through Persian::Convert; the others are handed over as they
        // are written. The label itself starts empty, so a language needs an entry here to have a
        // text.
        module.locals = {{Language::English, "Take cover!", {}},
                         {Language::Persian, Persian::Convert("پناه بگیر!"), {}},
                         {Language::German, "In Deckung!", {}},
                         {Language::Japanese, "隠れろ！", {}}};
    });
}

void ShowTextAlignment(Object& cell) {
    Label& label = AddLabel(AddWell(cell, {}), {Inside(8)}, "M4", {.side = Side::Start});
    // English and Japanese have no entry; the label was made with Side::Start.
    label.object().Add<LocalizedTextAlignment>().alignments = {{Language::Persian, Alignment::MiddleRight},
                                                               {Language::German, Alignment::MiddleCenter}};
}

void ShowGroupAlignment(Object& cell) {
    Object& line = AddLine(AddWell(cell, {}), {Inside(8)}, Side::Start);
    for (const char* icon : {"Value/Attack", "Value/Health"}) AddToLine(line, Icon(icon), 36);
    line.Add<LocalizedChildAlignmentLayoutGroup>().alignments = {{Language::Persian, Alignment::MiddleRight},
                                                                 {Language::German, Alignment::MiddleCenter}};
}

void ShowPictures(Object& cell) {
    // The picture is made without an icon, as the component supplies it. English and Japanese have
    // no entry of their own and rely on defaultImage.
    AddPicture(cell, {}, nullptr).object().Add<LocalizedImage>([](LocalizedImage& module) {
        module.defaultImage = Icon("Value/Medals");
        module.images = {{Language::Persian, Icon("Value/Crown")}, {Language::German, Icon("Value/Crate")}};
    });
}

void ShowPlaces(Object& cell) {
    Image& image = AddPicture(cell, {Start(0, 48), Middle(48)}, Icon("Value/Cover"));
    image.object().Add<LocalizedTransform>([&](LocalizedTransform& module) {
        RectTransformData there;
        // Copying the present place first keeps height and offsets, so the new place differs only
        // in what is set next.
        there.CopyFrom(image.rect());
        // With both anchors at the same x, the width comes from the offsets alone and stays 48.
        // The picture moves to 70 per cent of the cell's width instead of being stretched.
        there.anchorMin.x = there.anchorMax.x = 0.7f;
        module.positions = {{Language::Persian, there}};
    });
}

} // namespace

void BuildLanguages() {
    // In place before the stand selects its first language in the next line.
    Object::Make("Language").Add<BorrowedLanguage>();
    // Must be the first entry of the chooser's list, or the first press would be out of step.
    Localization::setSelectedLanguage(Language::English);
    Board board("What differs from language to language", "The button goes from English to Persian, German, Japanese.",
                4, 3);
    ShowImage(board.Next("RtlImage"));
    ShowTurn(board.Next("RtlRotationScale"));
    ShowSlider(board.Next("RtlSlider"));
    ShowFill(board.Next("RtlImageFill"));
    ShowOrder(board.Next("RtlArrange"));
    ShowHelp(board.Next("RtlInfoButton"));
    ShowTexts(board.Next("IndependentLocalizedText"));
    ShowTextAlignment(board.Next("LocalizedTextAlignment"));
    ShowGroupAlignment(board.Next("LocalizedChildAlignmentLayoutGroup"));
    ShowPictures(board.Next("LocalizedImage"));
    ShowPlaces(board.Next("LocalizedTransform"));

    // The corner hangs on the canvas and not below the cells. The chooser switches the cells off
    // and on, and its own button must not go with them.
    Object& corner = AddBox(board.canvas, "Corner");
    corner.Add<KeepsSides>();
    Button& next = AddButton(corner, "Next", {End(Margin, 260), Top(24, MediumButton)}, Tone::Go, "Next language");
    auto& chooser = next.object().Add<LanguageChooser>();
    chooser.cells = &board.cells;
    next.clicked.Wire(&chooser, &LanguageChooser::Next);
}

} // namespace Olvex::Content
