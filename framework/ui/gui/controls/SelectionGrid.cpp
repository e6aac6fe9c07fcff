/*
 * Keeps a list of options with one chosen position and draws them as a grid of buttons. Each draw
 * passes the position to the engine's control and puts the result through setSelectedIndex, so
 * clicks and calls from code take the same path. An option stores its own position, which the
 * collection keeps in step with the list so that membership can be tested without a search.
 */
#include "framework/ui/gui/controls/SelectionGrid.h"

#include "engine/developer/DeveloperControls.h"
#include "engine/text/NumberText.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

void Choice::setSelected(bool selected) {
    if (selected == isSelected_) return;
    isSelected_ = selected;
    selected ? OnSelected() : OnUnselected();
}

// ---- ChoiceCollection ----

ChoiceCollection::~ChoiceCollection() {
    for (const auto& choice : choices_) choice->index_ = -1; // others may still own it
}

void ChoiceCollection::Add(std::shared_ptr<Choice> choice) {
    if (!choice) throw MissingArgument(NumberText::Format("{0} is null", kind_));
    if (choice->index_ >= 0) {
        throw InvalidOperation(NumberText::Format("Can not add {0} to more than one collection", kind_));
    }
    // Read before the push, so it is the place the option is about to get: the third one gets 2.
    choice->index_ = count();
    choices_.push_back(choice);
    choice->setSelected(false);
}

bool ChoiceCollection::Remove(const Choice& choice) {
    if (!Contains(choice)) return false;
    const auto place = choices_.begin() + choice.index_;
    // Keeps the option alive after the erase, since the list may be its last owner and it is still
    // used below.
    const std::shared_ptr<Choice> removed = *place;
    choices_.erase(place);
    // Later options have moved down one place; with stale positions, Contains would no longer find
    // them.
    for (int i = 0; i < count(); ++i) (*this)[i].index_ = i;
    removed->index_ = -1;
    removed->setSelected(false);
    return true;
}

void ChoiceCollection::Clear() {
    const auto removed = std::exchange(choices_, {});
    // All positions are reset before the first handler runs, so a handler sees none of the removed
    // options as still belonging here.
    for (const auto& choice : removed) choice->index_ = -1;
    for (const auto& choice : removed) choice->setSelected(false);
}

std::span<const DeveloperContent> ChoiceCollection::contents() const {
    contents_.resize(choices_.size());
    for (size_t i = 0; i < choices_.size(); ++i) contents_[i] = choices_[i]->content;
    return contents_;
}

// ---- Chooser ----

void Chooser::setSelectedIndex(int index) {
    if (index == selectedIndex_) return;
    if (Choice* old = selectedOption()) old->setSelected(false);
    // Handlers of the old option still see the old position. OnSelectedChanged sees the new one,
    // but before the chosen option is marked as selected.
    selectedIndex_ = index;
    OnSelectedChanged();
    if (Choice* chosen = items.Find(index)) chosen->setSelected(true);
}

void Chooser::DrawChoices(int columns) {
    setSelectedIndex(DeveloperControls::Grid(renderArea(), selectedIndex_, items.contents(), columns, style().get()));
}

} // namespace Olvex::Framework::GUI
