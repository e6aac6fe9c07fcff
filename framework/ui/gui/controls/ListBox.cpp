#include "framework/ui/gui/controls/ListBox.h"

#include <algorithm>

#include "engine/developer/DeveloperControls.h"
#include "engine/input/Input.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

namespace {

constexpr float TapTolerance = 5; // pixels that a finger may move during a tap

} // namespace

ListBox::ListBox() {
    handleScrollWheel = true;
    background.setVisibility(Visibility::Hidden);
    for (Box* each : {&background, &focusedBackground}) each->setParent(this);
}

void ListBox::setOrientation(Orientation orientation) {
    StackPanel::setOrientation(orientation);
    Invalidate();
}

// ---- The selection ----

bool ListBox::IsSelected(const BaseControl& item) const {
    return std::ranges::any_of(selection_, [&](const auto& each) { return each.get() == &item; });
}

BaseControl* ListBox::selectedItem() const {
    return selectionMode == SelectionMode::Single && !selection_.empty() ? selection_.front().get() : nullptr;
}

int ListBox::selectedIndex() const {
    const BaseControl* item = selectedItem();
    return item ? controls().IndexOf(*item) : -1;
}

const std::vector<Ref<BaseControl>>& ListBox::selectedItems() const {
    if (selectionMode == SelectionMode::Single) {
        throw InvalidOperation("The ListBox.SelectionMode property is set to SelectionMode.Single");
    }
    return selection_;
}

void ListBox::setSelectedItem(const BaseControl* item) {
    if (selectionMode != SelectionMode::Single) return;
    if (item) {
        const int index = controls().IndexOf(*item);
        if (index < 0 || index == selectedIndex()) return;
        SelectOnly(ItemAt(index));
    } else {
        if (selection_.empty()) return;
        selection_.clear();
    }
    OnSelectionChanged();
}

void ListBox::setSelectedIndex(int index) {
    index = std::min(index, lastIndex());
    setSelectedItem(index < 0 ? nullptr : &ItemAt(index));
}

bool ListBox::DropVanished() {
    return std::erase_if(selection_, [&](const auto& item) { return !item || !controls().Contains(*item); }) > 0;
}

bool ListBox::SelectOnly(BaseControl& item) {
    if (selection_.size() == 1 && IsSelected(item)) return false;
    selection_ = {&item};
    return true;
}

bool ListBox::Toggle(BaseControl& item) {
    if (std::erase(selection_, &item) == 0) selection_.push_back(&item);
    return true;
}

// Selects from this item to the nearest selected one, preferably one after it.
bool ListBox::SelectUpTo(int index) {
    const auto isSelected = [&](int at) { return IsSelected(ItemAt(at)); };
    for (const int step : {1, -1}) {
        int end = index + step;
        while (end >= 0 && end <= lastIndex() && !isSelected(end)) end += step;
        if (end < 0 || end > lastIndex()) continue;
        selection_.clear();
        return Append(index, std::abs(end - index) + 1, step);
    }
    return false;
}

bool ListBox::Append(int index, int count, int step) {
    for (int i = 0; i < count; ++i) selection_.push_back(&ItemAt(index + i * step));
    return count > 0;
}

// ---- Mouse and finger ----

// Called during the drawing, when the items are at their visible positions.
bool ListBox::HandlePointer(const DeveloperEvent& event) {
    using Kind = DeveloperEvent::Kind;
    if (event.kind == Kind::MouseDown) {
        isPressed_ = false; // another control may have used the last release
        tapped_ = nullptr;
    }
    if (event.used || event.button != 0 || !DeveloperScreen::enabled()) return false;
    if (event.kind == Kind::MouseDown) return Press(event);
    if (event.kind == Kind::MouseDrag) Drag(event.delta);
    return event.kind == Kind::MouseUp && Release(event.position);
}

bool ListBox::Press(const DeveloperEvent& event) {
    int index = 0;
    while (index <= lastIndex() && !DeveloperScreen::IsOver(ItemAt(index).renderArea())) ++index;
    if (index > lastIndex()) return false;
    isPressed_ = true;
    travel_ = 0;
    BaseControl& pressed = ItemAt(index);
    if (selectionMode == SelectionMode::Single) {
        PressSingle(pressed, event.position);
        return false;
    }
    const bool onlyShift = event.shift && !event.control && !event.alt;
    const bool onlyControl = event.control && !event.shift && !event.alt;
    if (selectionMode == SelectionMode::Multiple || onlyControl) return Toggle(pressed);
    return onlyShift ? SelectUpTo(index) : SelectOnly(pressed);
}

void ListBox::PressSingle(BaseControl& item, const Vector2& position) {
    const bool isSecond = doubleClick_.isEnabledButNotOver();
    if (IsSelected(item) && isSecond) return OnSelectedDoubleClick();
    doubleClick_.Begin(doubleClickInterval, true);
    if (IsSelected(item)) return OnSelectedClick();
    tapped_ = &item;
    pressPosition_ = position;
}

void ListBox::OnSelectedDoubleClick() {
    doubleClick_.End();
    selectedDoubleClick(*this);
}

void ListBox::Drag(const Vector2& step) {
    if (!isPressed_ || Input::touches().empty()) return;
    scrollPosition -= step;
    travel_ += std::abs(step[along()]);
    if (travel_ > TapTolerance) tapped_ = nullptr;
}

bool ListBox::Release(const Vector2& position) {
    isPressed_ = false;
    const Ref<BaseControl> item = std::exchange(tapped_, nullptr);
    if (!item || !controls().Contains(*item)) return false;
    const float moved = std::abs((position - pressPosition_)[along()]);
    return moved < item->position().size()[along()] / 2 && SelectOnly(*item);
}

// ---- Keys ----

bool ListBox::HandleCommand(const UICommand& command) {
    movedByKey_ = lastIndex() >= 0 &&
                  (selectionMode == SelectionMode::Single ? MoveSelection(command.key) : GrowSelection(command));
    if (!movedByKey_) return StackPanel::HandleCommand(command);
    if (!isFocused()) Focus();
    return true;
}

namespace {

bool LeadsBack(KeyCommand key, Orientation along) {
    return key == (along == Orientation::Vertical ? KeyCommand::Up : KeyCommand::Left);
}

bool LeadsOn(KeyCommand key, Orientation along) {
    return key == (along == Orientation::Vertical ? KeyCommand::Down : KeyCommand::Right);
}

} // namespace

bool ListBox::MoveSelection(KeyCommand key) {
    const int now = selectedIndex();
    if (LeadsBack(key, orientation())) {
        setSelectedIndex(std::max(now - 1, 0));
    } else if (LeadsOn(key, orientation())) {
        setSelectedIndex(now + 1);
    } else if (key == KeyCommand::End) {
        setSelectedIndex(lastIndex());
    } else if (key == KeyCommand::Home) {
        setSelectedIndex(std::min(now, 0));
    } else {
        return false;
    }
    return true;
}

bool ListBox::GrowSelection(const UICommand& command) {
    if (!command.shift) return false;
    int first = -1;
    int last = -1;
    for (int i = 0; i <= lastIndex(); ++i) {
        if (!IsSelected(ItemAt(i))) continue;
        if (first < 0) first = i;
        last = i;
    }
    const bool isOne = first >= 0 && first == last;
    const int after = last < 0 ? 0 : lastIndex() - last; // the number of items after the last selected one
    bool changed = false;
    if (LeadsBack(command.key, orientation())) {
        changed = Append(first - 1, std::min(first, 1), -1);
    } else if (LeadsOn(command.key, orientation())) {
        changed = Append(last + 1, std::min(after, 1), 1);
    } else if (command.key == KeyCommand::End && isOne) {
        changed = Append(last + 1, after, 1);
    } else if (command.key == KeyCommand::Home && isOne) {
        changed = Append(first - 1, first, -1);
    } else {
        return false;
    }
    if (changed) OnSelectionChanged();
    return true;
}

// ---- Drawing ----

void ListBox::BeginRender() {
    StackPanel::BeginRender();
    DrawBackground(background);
    if (isFocused()) DrawBackground(focusedBackground);
    const Rect area = RenderAreaShrinksByPadding();
    if (std::exchange(movedByKey_, false) && autoScroll) ScrollToSelected(area);
    Vector2 size = Vector2::Max(area.size(), desiredSize().max() - area.min());
    size[1 - along()] -= scrollbarThickness;
    BeginScroll(area, {area.min(), size});
}

void ListBox::EndRender() {
    EndScroll();
    StackPanel::EndRender();
}

void ListBox::DrawBackground(Box& box) {
    box.setRenderArea(renderArea());
    box.OnGUI();
}

// Doesn't scroll if more than half of the item is visible.
void ListBox::ScrollToSelected(const Rect& area) {
    const BaseControl* item = selectedItem();
    if (!item) return;
    const float length = item->renderArea().size()[along()];
    const float room = area.size()[along()];
    const float start = item->renderArea().min()[along()] - area.min()[along()];
    const float middle = start + length / 2;
    float& scroll = scrollPosition[along()];
    if (scroll > middle) {
        scroll = start;
    } else if (middle > scroll + room) {
        scroll = start + length - room;
    }
}

void ListBox::Render() {
    bool changed = DropVanished();
    DeveloperEvent* event = DeveloperScreen::event();
    if (event && HandlePointer(*event)) changed = true;
    if (changed) {
        Focus();
        OnSelectionChanged();
    }
    DrawSelection();
    StackPanel::Render();
    if (event && event->kind == DeveloperEvent::Kind::MouseDown && isPressed_) event->used = true;
}

void ListBox::DrawSelection() const {
    const Rect area = RenderAreaShrinksByPadding();
    const int across = 1 - along();
    for (const Ref<BaseControl>& item : selection_) {
        if (!item) continue; // removed by a handler
        Vector2 from = item->renderArea().min() - item->margin().start();
        Vector2 to = item->renderArea().max() + item->margin().end();
        from[across] = area.min()[across] + 1;
        to[across] = area.max()[across] - 1;
        DeveloperControls::Box(Rect::FromCorners(from, to), {}, selectedStyle.get());
    }
}

} // namespace Olvex::Framework::GUI
