#include "framework/ui/gui/BaseControlCollection.h"

#include <algorithm>

#include "framework/ui/gui/panels/Panel.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

BaseControlCollection::~BaseControlCollection() {
    for (const auto& control : controls_) control->setParent(nullptr); // others may still own it
}

void BaseControlCollection::Add(std::shared_ptr<BaseControl> control) { Insert(count(), std::move(control)); }

void BaseControlCollection::Insert(size_t index, std::shared_ptr<BaseControl> control) {
    if (!control) throw MissingArgument("BaseControl is null");
    if (Contains(*control)) return;
    control->setParent(&panel_);
    controls_.insert(controls_.begin() + static_cast<std::ptrdiff_t>(index), std::move(control));
    layoutChange();
}

std::shared_ptr<BaseControl> BaseControlCollection::Remove(const BaseControl& control) {
    const int index = IndexOf(control);
    if (index < 0) return nullptr;
    std::shared_ptr<BaseControl> removed = std::move(controls_[static_cast<size_t>(index)]);
    controls_.erase(controls_.begin() + index);
    removed->setParent(nullptr);
    layoutChange();
    return removed;
}

void BaseControlCollection::Clear() {
    const auto removed = std::exchange(controls_, {});
    for (const auto& control : removed) control->setParent(nullptr);
    layoutChange();
}

void BaseControlCollection::BringToFront(const BaseControl& control) {
    const int index = IndexOf(control);
    if (index >= 0) std::rotate(controls_.begin() + index, controls_.begin() + index + 1, controls_.end());
}

void BaseControlCollection::BringToBack(const BaseControl& control) {
    const int index = IndexOf(control);
    if (index >= 0) std::rotate(controls_.begin(), controls_.begin() + index, controls_.begin() + index + 1);
}

int BaseControlCollection::IndexOf(const BaseControl& control) const {
    const auto isIt = [&](const auto& each) { return each.get() == &control; };
    const auto found = std::ranges::find_if(controls_, isIt);
    return found == controls_.end() ? -1 : static_cast<int>(found - controls_.begin());
}

BaseControlCollection::Iterator& BaseControlCollection::Iterator::operator++() {
    if (list_.count() != count_ && current_) {
        const int index = list_.IndexOf(*current_);
        if (index >= 0) next_ = static_cast<size_t>(index) + 1;
        count_ = list_.count();
    }
    current_ = next_ < list_.count() ? list_.controls_[next_] : nullptr;
    ++next_;
    return *this;
}

} // namespace Olvex::Framework::GUI
