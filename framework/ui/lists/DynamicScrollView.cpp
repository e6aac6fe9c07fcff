/*
 * Lays out a list of items along one axis and keeps row objects in the content only for those near
 * the visible part. Changes to the items just set a flag; FrameStep then runs LayOut, which gives
 * each item its start and end, followed by ShowWindow, which compares these with the scroll
 * position. Without a change, scrolling alone leads to ShowWindow. Show creates a row or attaches
 * an existing one, and Release detaches it but leaves it with its item for reuse.
 */
#include "framework/ui/lists/DynamicScrollView.h"

#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/Object.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework {

using Engine::CanvasRect;
using Engine::Object;
using Engine::Ref;
using Engine::Vector2;

namespace {

constexpr float WindowScale = 1.05f;  // times the visible length, so that rows exist slightly before they appear
constexpr float LeastScroll = 1e-10f; // the square of the smallest movement

// A row without a parent counts as released already, so repeated calls do nothing.
void Release(const Ref<Object>& row) {
    if (!row || !row->parent()) return;
    row->setActive(false);
    row->SetParent(nullptr, false);
}

void Discard(const Ref<Object>& row) {
    if (!row) return;
    row->SetParent(nullptr, false);
    row->Destroy();
}

} // namespace

// ---- The items ----

void DynamicScrollView::Add(const RowData& data, const Ref<Object>& prefab, float sizeFactor) {
    InsertItem(count(), {data, prefab, sizeFactor});
}

void DynamicScrollView::Insert(int index, const RowData& data, float sizeFactor) {
    InsertItem(index, {data, GetPrefab(data), sizeFactor});
}

void DynamicScrollView::RemoveAt(int index) {
    if (HasIndex(index)) Discard(TakeItem(index).object);
}

bool DynamicScrollView::Remove(const RowData& data) {
    const int index = IndexOf(data);
    // An unknown entry gives index -1, which RemoveAt ignores.
    RemoveAt(index);
    return index >= 0;
}

void DynamicScrollView::Clear() {
    // The exchange empties the list first, so code that runs while the rows are discarded finds no
    // items.
    for (const ScrollItem& item : std::exchange(items_, {})) Discard(item.object);
    Invalidate();
}

void DynamicScrollView::MakeRowsAnew() {
    // With the reference cleared, Show makes a new row and raises initialize again.
    for (ScrollItem& item : items_) Discard(std::exchange(item.object, nullptr));
    Invalidate();
}

std::vector<RowData> DynamicScrollView::entries() const {
    std::vector<RowData> all;
    for (const ScrollItem& item : items_) all.push_back(item.userData);
    return all;
}

bool DynamicScrollView::IsActive(const RowData& data) const {
    const int index = IndexOf(data);
    return index >= 0 && items_[index].isActive;
}

void DynamicScrollView::SetActive(const RowData& data, bool active) {
    const int index = IndexOf(data);
    if (index < 0) return;
    items_[index].isActive = active;
    Invalidate();
}

// The result has one entry for each item, in order, and null where there is no row yet.
std::vector<Object*> DynamicScrollView::Items() const {
    std::vector<Object*> rows;
    for (const ScrollItem& item : items_) rows.push_back(item.object.get());
    return rows;
}

void DynamicScrollView::ScrollTo(const RowData& data) {
    const int index = IndexOf(data);
    if (index < 0 || !scrollView_ || items_.back().max <= 0) return;
    const ScrollItem& item = items_[index];
    // The end of the last item serves as the total length.
    const float total = items_.back().max;
    const float center = (item.min + item.max) / 2;
    // Items in the first half are aligned by their start, those in the second half by their end.
    // With a total of 1000, an item from 700 to 800 has its centre at 750, so the target is 800
    // and the vertical position 1 - 0.8 = 0.2.
    const float target = center > total / 2 ? item.max : center < total / 2 ? item.min : center;
    scrollView_->SetScrollPosition(axis(), vertical ? 1 - target / total : target / total);
}

// ---- Steps ----

void DynamicScrollView::GetReferences() {
    DynamicBehaviour::GetReferences();
    scrollView_ = Find<Engine::ScrollView>();
}

void DynamicScrollView::Enabled() {
    DynamicBehaviour::Enabled();
    // The frame with the layout doesn't use these up, so rows are updated in that frame and in the
    // two after it.
    forcedUpdates_ = 2;
    Invalidate();
}

void DynamicScrollView::FrameStep() {
    if (!scrollView_ || !scrollView_->content) return;
    // Padding, spacing and the other public settings can change without Invalidate, so the shape
    // is compared each frame.
    if (screenSize_.IsChanged() || changed_ || shape() != shape_) {
        LayOut();
        return ShowWindow();
    }
    const Vector2 step = scrollView_->scrollPosition() - position_;
    if (Vector2::Dot(step, step) < LeastScroll && forcedUpdates_ == 0) return;
    forcedUpdates_ = std::max(forcedUpdates_ - 1, 0);
    ShowWindow();
}

void DynamicScrollView::Destroyed() {
    // Rows out of view have no parent and wouldn't be destroyed along with the content.
    for (const ScrollItem& item : items_) {
        if (item.object && !item.object->doomed()) item.object->Destroy();
    }
    DynamicBehaviour::Destroyed();
}

// ---- Layout ----

CanvasRect& DynamicScrollView::content() const { return *scrollView_->content; }

DynamicScrollView::Shape DynamicScrollView::shape() const {
    const float breadth = vertical ? content().width() : content().height();
    // Used as an index, vertical selects y when true and x when false. A vertical content 500 wide
    // with a factor of 0.14 gives a base length of 70.
    return {padding, spacing, vertical, breadth * itemSizeFactor, scrollView_->rect().size()[vertical]};
}

void DynamicScrollView::StretchContent() {
    Vector2 min = content().anchorMin();
    Vector2 max = content().anchorMax();
    min[!vertical] = 0;
    max[!vertical] = 1;
    content().setAnchorMin(min);
    content().setAnchorMax(max);
}

void DynamicScrollView::LayOut() {
    // Must precede shape(), since the anchors across the list can change the breadth that the base
    // length depends on.
    StretchContent();
    // Cleared before ShowWindow runs, so that a change made by an initialize handler remains noted
    // for the next frame.
    changed_ = false;
    shape_ = shape();
    float cursor = static_cast<float>(padding.start(axis()));
    float end = cursor;
    // With padding 10, spacing 5 and base length 70, items with factors 1 and 2 lie at 10 to 80
    // and 85 to 225. The content gets 225 + 10 = 235, without spacing after the last active item.
    // An inactive item has no length.
    for (ScrollItem& item : items_) {
        item.min = item.max = cursor;
        if (!item.isActive) continue;
        end = item.max = cursor + item.sizeFactor * shape_.baseLength;
        cursor = end + static_cast<float>(spacing);
        // Detached rows are placed by Show when they return.
        if (item.object && item.object->parent()) PlaceRow(item);
    }
    Vector2 size = content().anchoredSize();
    size[vertical] = end + static_cast<float>(padding.end(axis()));
    content().setAnchoredSize(size);
}

void DynamicScrollView::PlaceRow(const ScrollItem& item) const {
    RectTransformData::InLine(axis(), item.min, item.max - item.min, padding).ApplyTo(item.object->Need<CanvasRect>());
}

void DynamicScrollView::ShowWindow() {
    position_ = scrollView_->scrollPosition();
    const float window = WindowScale * shape_.viewLength;
    // With a view of 600 and a content of 1030, the window is 630 and 400 remain hidden. Position
    // 0.5 then gives a window from 200 to 830. If hidden is negative, everything fits.
    const float hidden = content().size()[vertical] - window;
    const float start = hidden * Engine::Math::Clamp01(vertical ? 1 - position_.y : position_.x);
    // Creating or releasing a row may change the list. The remaining rows are then updated after the next layout.
    for (int index = 0; index < count() && !changed_; ++index) {
        const ScrollItem& item = items_[index];
        const bool inWindow = hidden < 0 || (item.max >= start && item.min <= start + window);
        if (item.isActive && inWindow) {
            Show(index);
        } else if (item.object) {
            // Passes a copy of the reference, since the item itself may vanish if deactivating the
            // row changes the list.
            Release(Ref(item.object));
        }
    }
}

void DynamicScrollView::Show(int index) {
    // Works on a copy, because making a row can run code that changes items_.
    ScrollItem item = items_[index];
    if (!item.object) {
        item.object = &item.prefab->Copy(content().object());
        // If the index now belongs to different data or is gone, the new row has no item and is
        // discarded.
        if (!HasIndex(index) || !items_[index].Holds(item.userData)) return Discard(item.object);
        // Stored and placed before initialize, so handlers can already get the row from the list.
        items_[index].object = item.object;
        PlaceRow(item);
        initialize(*item.object, index, item.userData);
    } else if (!item.object->parent()) {
        item.object->SetParent(&content().object(), false);
        PlaceRow(item);
    }
    item.object->setActive(true);
}

} // namespace Olvex::Framework
