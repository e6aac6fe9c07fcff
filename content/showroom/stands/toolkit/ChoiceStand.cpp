/*
 * Builds a page with four choice controls and a flag that shows their combined result. Each
 * control has a handler that reads the current selection and writes it to one part of the flag:
 * cloth, badge, name or badge size. Started first creates controls and flag, and then makes or
 * shows the first selections, because the handlers need the flag's parts to exist.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/stands/toolkit/KeyPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/objects/Object.h"
#include "framework/ui/gui/controls/OptionBox.h"
#include "framework/ui/gui/controls/SelectionGrid.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

// The order matters: the toolbar gets its buttons in this order, and ShowCloth uses a button's
// index to find the colour here.
constexpr struct {
    const char* name;
    Color color;
} Cloths[] = {
    {"Sea", Hue::Rusher}, {"Moss", Hue::Buy}, {"Rust", Hue::Explosive}, {"Dusk", Hue::Offer}, {"Coal", Hue::Ink}};

// Fifteen figures at five in a row fill three rows. Figure must have a picture for each index from
// 0 to 14.
constexpr int FiguresOffered = 15;
constexpr int FiguresInRow = 5;

// A page for designing a squad's flag. Each control decides about one part of it.
class FlagPage : public KeyPage {
public:
    void Started() override {
        frame = std::make_shared<GUI::Frame>("Choices");
        AddHeading(*frame, "Choices", "Make a flag for the squad. Left and right also change the name.");
        auto& halves = frame->controls().Add<GUI::GridPanel>();
        halves.setRow(1);
        // The first two columns share what the fixed third one leaves, five parts to six. Of a
        // width of 1176, they get 500 and 600 beside the 76 for the sizes.
        for (const float share : {5, 6}) halves.columnDefinitions().Add(share, GUI::GridUnitType::Star);
        halves.columnDefinitions().Add(76);
        AddControls(halves.controls().Add<GUI::StackPanel>());
        AddFlag(halves.controls().Add<GUI::GridPanel>());
        AddSizes(halves);
        // Selecting an entry here is meant to run the handlers, which fill in cloth and badge.
        // Name and size already have their selection, so their handlers are called directly below.
        toolbar_->setSelectedIndex(0);
        figures_->setSelectedIndex(0);
        ShowName(*name_);
        ShowSize(*size_);
        // With the focus on the name, the left and right keys change it from the start, as the
        // heading promises.
        name_->Focus();
    }

private:
    void AddControls(GUI::Panel& panel) {
        panel.setMargin({0, 0, 30, 0});
        AddText(panel, "Toolbar: the cloth", ToolText::Heading, 40);
        toolbar_ = &panel.controls().Add<GUI::Toolbar>();
        toolbar_->setHeight(40);
        toolbar_->setStyle(ButtonStyle());
        for (const auto& cloth : Cloths) {
            auto& button = toolbar_->items.Add<GUI::ToolbarButton>();
            button.content.text = cloth.name;
            // Here the buttons report their own selection, whereas the grid below reports for all
            // its items through one event.
            button.selected.Add(this, &FlagPage::ShowCloth);
        }

        AddText(panel, "Selection grid: the badge", ToolText::Heading, 56);
        figures_ = &panel.controls().Add<GUI::SelectionGrid>();
        figures_->setHeight(250);
        figures_->setStyle(ButtonStyle());
        figures_->xCount = FiguresInRow;
        for (int i = 0; i < FiguresOffered; ++i) {
            // The items have no text, just a picture, and ShowFigure later copies that picture
            // from the selected item.
            figures_->items.Add<GUI::SelectionGridItem>("").content.picture = Figure(i);
        }
        figures_->selectedChanged.Add(this, &FlagPage::ShowFigure);

        AddText(panel, "Option box: the name", ToolText::Heading, 56);
        name_ = &AddOptions(panel, GUI::Orientation::Horizontal,
                            {"Night Falcons", "Desert Foxes", "Iron Wolves", "Red Scorpions", "Silent Owls"}, "<", ">");
        name_->setHeight(44);
        name_->setButtonPercent(15);
        // Stepping past the last name leads back to the first.
        name_->loop = true;
        name_->selectionChanged.Add(this, &FlagPage::ShowName);
    }

    // Shared by the name and size boxes. It connects no handler, so callers add their own to
    // selectionChanged.
    static GUI::OptionBox& AddOptions(GUI::Panel& panel, GUI::Orientation orientation,
                                      std::initializer_list<std::string> options, const char* down, const char* up) {
        auto& box = panel.controls().Add<GUI::OptionBox>(orientation, options);
        box.background->setStyle(ToolStyle(Hue::Night));
        box.focusedBackground->setStyle(ToolStyle(Hue::OwnRow));
        box.optionLabel->setStyle(Centered(ToolText::Plain));
        box.downButton->setText(down);
        box.upButton->setText(up);
        return box;
    }

    // The style leaves gaps between buttons that lie side by side.
    static GUI::Style ButtonStyle() {
        // A copy, so that the change below does not reach the skin's own button style.
        const auto style = std::make_shared<DeveloperStyle>(ToolSkin()->button);
        // Negative values draw a button 2 smaller on each side, which leaves 4 between two
        // neighbours.
        style->overflow = {-2, -2, -2, -2};
        return style;
    }

    void AddFlag(GUI::GridPanel& panel) {
        panel.setColumn(1);
        panel.setMargin({0, 0, 0, 40});
        flag_ = &panel.controls().Add<GUI::Box>();
        panel.rowDefinitions().Add(1, GUI::GridUnitType::Star);
        panel.rowDefinitions().Add(90);
        // The cloth covers both rows, so it lies under the badge in the first and the name in the
        // second.
        flag_->setRowSpan(2);
        badge_ = &panel.controls().Add<GUI::Label>();
        title_ = &AddText(panel, "", ToolText::Title);
        title_->setRow(1);
        title_->setStyle(Centered(ToolText::Title));
    }

    static GUI::Style Centered(ToolText text) {
        // The style is changed in place, so ToolStyle has to give one that other controls do not
        // share.
        const auto style = ToolStyle(text);
        style->alignment = Alignment::MiddleCenter;
        return style;
    }

    void AddSizes(GUI::Panel& panel) {
        size_ = &AddOptions(panel, GUI::Orientation::Vertical, {"Small", "Middle", "Large"}, "-", "+");
        size_->setColumn(2);
        size_->setMargin({12, 0, 0, 40});
        // Set before the handler is connected, so nothing is shown yet. Started calls ShowSize
        // once everything is there.
        size_->setSelectedIndex(1);
        size_->selectionChanged.Add(this, &FlagPage::ShowSize);
    }

    void ShowCloth(GUI::Choice& cloth) { flag_->setStyle(ToolStyle(Cloths[cloth.index()].color)); }
    void ShowFigure(GUI::BaseControl&) { badge_->content.picture = figures_->selectedOption()->content.picture; }
    void ShowName(GUI::BaseControl&) { title_->setText(name_->selectedOption()->text); }
    // A wider margin leaves less room for the badge: 130 for "Small", 80 for "Middle" and 30 for
    // "Large". A fourth size would already give -20.
    void ShowSize(GUI::BaseControl&) { badge_->setMargin(130 - 50 * static_cast<float>(size_->selectedIndex())); }

    // Filled in by the Add methods during Started. The handlers use them without checking.
    Ref<GUI::Toolbar> toolbar_;
    Ref<GUI::SelectionGrid> figures_;
    Ref<GUI::OptionBox> name_, size_;
    Ref<GUI::Box> flag_;
    Ref<GUI::Label> badge_, title_;
};

} // namespace

void BuildChoices() {
    MakeNightSky();
    // Only the page is made here; its controls follow in Started.
    Object::Make("Choices").Add<FlagPage>();
}

} // namespace Olvex::Content
