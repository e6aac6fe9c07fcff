#include "framework/ui/gui/controls/OptionBox.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

OptionBox::OptionBox(Orientation orientation) : orientation_(orientation) {
    const bool isRow = orientation == Orientation::Horizontal;
    isRow ? setHeight(32) : setWidth(32);
    for (int i = 0; i < 3; ++i) definitions(orientation).Add(1, GridUnitType::Star);
    setButtonPercent(30);
    background = AddPart<Box>(0, 3);
    focusedBackground = AddPart<Box>(0, 3);
    focusedBackground->setVisibility(Visibility::Hidden);
    downButton = AddPart<Button>(isRow ? 0 : 2);
    optionLabel = AddPart<Label>(1);
    upButton = AddPart<Button>(isRow ? 2 : 0);
    downButton->click.Add(this, &OptionBox::GoDown);
    upButton->click.Add(this, &OptionBox::GoUp);
}

OptionBox::OptionBox(Orientation orientation, std::vector<Content> options) : OptionBox(orientation) {
    if (options.size() < 2) throw ArgumentError("Invalid options");
    options_ = std::move(options);
    ShowOption();
}

namespace {

std::vector<DeveloperContent> ContentsOf(std::initializer_list<std::string> texts) {
    std::vector<DeveloperContent> contents;
    for (const std::string& text : texts) contents.push_back({text, {}, {}});
    return contents;
}

} // namespace

OptionBox::OptionBox(Orientation orientation, std::initializer_list<std::string> options)
    : OptionBox(orientation, ContentsOf(options)) {}

// ---- Parts ----

template <class Part>
Ref<Part> OptionBox::AddPart(int cell, int span) {
    auto& part = controls().Add<Part>();
    PlaceAlong(part, cell, span);
    return &part;
}

void OptionBox::PlaceAlong(BaseControl& part, int cell, int span) const {
    orientation_ == Orientation::Horizontal ? part.SetCell(0, cell, 1, span) : part.SetCell(cell, 0, span, 1);
}

float OptionBox::buttonPercent() { return definitions(orientation_)[0].length().value(); }

void OptionBox::setButtonPercent(float percent) {
    percent = Math::Clamp(percent, 0.0f, 50.0f);
    DefinitionCollection& cells = definitions(orientation_);
    const float shares[] = {percent, 100 - 2 * percent, percent};
    for (size_t i = 0; i < std::size(shares); ++i) cells[i].setLength({shares[i], GridUnitType::Star});
}

bool OptionBox::fillBackground() const {
    const bool isRow = orientation_ == Orientation::Horizontal;
    return (isRow ? background->column() : background->row()) == 0 &&
           (isRow ? background->columnSpan() : background->rowSpan()) == 3;
}

void OptionBox::setFillBackground(bool fill) {
    if (fill != fillBackground()) fill ? PlaceAlong(*background, 0, 3) : PlaceAlong(*background, 1, 1);
}

// ---- The options ----

void OptionBox::setSelectedIndex(int index) {
    index = std::max(std::min(index, static_cast<int>(options_.size()) - 1), 0);
    if (index == selectedIndex_) return;
    selectedIndex_ = index;
    ShowOption();
    OnSelectionChanged();
}

void OptionBox::setSelectedOption(const Content* option) {
    if (!option) throw MissingArgument("Invalid option. SelectedOption can not be null");
    for (size_t i = 0; i < options_.size(); ++i) {
        if (&options_[i] == option) return setSelectedIndex(static_cast<int>(i));
    }
    throw MissingArgument("Invalid option. Option does not exist");
}

void OptionBox::ShowOption() { optionLabel->content = options_[at(selectedIndex_)]; }

void OptionBox::Step(int step) {
    const int count = static_cast<int>(options_.size());
    if (count == 0) return;
    const int next = selectedIndex_ + step;
    setSelectedIndex(loop ? (next + count) % count : next);
}

bool OptionBox::HandleCommand(const UICommand& command) {
    if (command.key != KeyCommand::Left && command.key != KeyCommand::Right) return false;
    Step(command.key == KeyCommand::Left ? -1 : 1);
    return true;
}

// ---- Focus ----

void OptionBox::OnGotFocus() {
    focusedBackground->setVisibility(Visibility::Visible);
    IFocusable::OnGotFocus();
}

void OptionBox::OnLostFocus() {
    focusedBackground->setVisibility(Visibility::Hidden);
    IFocusable::OnLostFocus();
}

} // namespace Olvex::Framework::GUI
