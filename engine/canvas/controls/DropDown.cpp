/*
 * Opens a copy of the list template on a cover over the whole canvas, with one row for each
 * choice. A tap on a row or beside the list reaches a Choice, which closes the list and, for a
 * row, passes its index to setChosen. That method clamps the index, updates the label and reports
 * the change.
 */
#include "engine/canvas/controls/DropDown.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"

namespace Engine {

namespace {

class Choice : public Component, public PressTarget {
public:
    Ref<DropDown> dropDown;
    std::optional<int> index; // none: the area beside the list

    void Clicked(const Pointer&) override {
        if (!dropDown) return;
        // Closed first, so that listeners of `changed` already find the list closed.
        dropDown->Close();
        if (index) dropDown->setChosen(*index);
    }
};

} // namespace

void DropDown::setChoices(std::vector<std::string> choices) {
    Close();
    choices_ = std::move(choices);
    setChosen(chosen_);
    // The same index may now stand for another text, which setChosen doesn't notice.
    ShowChosen();
}

void DropDown::setChosen(int index) {
    const int last = static_cast<int>(choices_.size()) - 1;
    // With three choices, 7 becomes 2 and -1 becomes 0. Without choices `last` is -1, and the
    // result is still 0.
    if (!Replace(chosen_, std::max(std::min(index, last), 0))) return;
    ShowChosen();
    changed(chosen_);
}

void DropDown::ShowChosen() const {
    if (label) label->setText(choices_.empty() ? "" : choices_[static_cast<size_t>(chosen_)]);
}

void DropDown::Enabled() {
    Selectable::Enabled();
    ShowChosen();
}

void DropDown::Disabled() {
    // The cover lies below the canvas, not below this object, so it wouldn't vanish with it.
    Close();
    Selectable::Disabled();
}

void DropDown::Clicked(const Pointer&) {
    if (usable()) Open();
}

void DropDown::Open() {
    const Canvas* canvas = Canvas::Of(*this);
    if (opened() || !canvas || !list || !list->parent()) return;
    Object& cover = canvas->object().MakeChild("Choices");
    opened_ = &cover;
    // Invisible, but it fills the canvas, so that taps beside the list land on the cover, whose
    // Choice has no index.
    auto& background = cover.Add<Image>();
    background.setColor(Color::Clear);
    background.rect().FillParent();
    cover.Add<Choice>().dropDown = this;

    Object& copy = list->Copy(*list->parent()); // copied beside the original, so that it keeps its position
    copy.setParent(&cover);
    const Button* first = copy.FindBelow<Button>(true);
    if (!first) return;
    for (size_t i = 0; i < choices_.size(); ++i) {
        Object& row = first->object().Copy(*first->object().parent());
        if (Label* text = row.FindBelow<Label>(true)) text->setText(choices_[i]);
        auto& choice = row.Add<Choice>();
        choice.dropDown = this;
        choice.index = static_cast<int>(i);
    }
    // It was the pattern for the rows, so it is hidden only after the last copy.
    first->object().setActive(false);
    copy.setActive(true);
}

void DropDown::Close() {
    if (!opened()) return;
    (*opened_)->setActive(false);
    (*opened_)->Destroy();
    opened_ = nullptr;
}

} // namespace Engine
