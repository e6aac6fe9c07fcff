/*
 * Places children one after another in a row or column, each as long as its factor times a
 * reference length. Measure brings the list in line with the child objects and reports the total
 * length; Arrange then sets the positions and goes on into nested item groups. A nested group's
 * factor is the sum of its items' factors and is added up again when its length is needed.
 * FrameStep asks for a new layout when the current shape differs from the one last measured.
 */
#include "framework/ui/lists/SequentialLayoutGroup.h"

#include "framework/ui/RectTransformData.h"
#include "framework/ui/layout/LayoutChildren.h"

namespace Olvex::Framework {

using Engine::Axis;
using Engine::CanvasRect;

SequentialItemGroup* SequentialItem::group() const { return Find<SequentialItemGroup>(); }

std::vector<SequentialItem*> SequentialItemGroup::items() const {
    std::vector<SequentialItem*> all;
    for (const Engine::Object* child : object().children()) {
        if (auto* item = child->Find<SequentialItem>()) all.push_back(item);
    }
    return all;
}

// Updates inner groups before reading their factors, so the sum is right at any depth. Items of 1
// and 2 beside a nested group of 0.5 + 0.5 give 4; a group without items gets 0.
void SequentialItemGroup::RebuildSize() {
    float sum = 0;
    for (const SequentialItem* item : items()) {
        if (SequentialItemGroup* inner = item->group()) inner->RebuildSize();
        sum += item->sizeFactor;
    }
    object().Need<SequentialItem>().sizeFactor = sum;
}

// ---- The list ----

void SequentialLayoutGroup::Insert(int index, CanvasRect& child, float sizeFactor) {
    // The entry carries the factor. ListChildren adds a child that has no entry with the default
    // factor of 1.
    InsertItem(index, {&child, sizeFactor});
    child.object().setParent(&object());
}

void SequentialLayoutGroup::RemoveAt(int index) {
    if (!HasIndex(index)) return;
    const SqItem item = TakeItem(index);
    // An element that has been given another parent in the meantime stays there.
    if (item.rect && item.rect->parent() == &rect()) item.rect->object().setParent(nullptr);
}

void SequentialLayoutGroup::RemoveAndDestroyAt(int index) {
    // Fetched first, since RemoveAt takes the entry out of the list.
    CanvasRect* child = HasIndex(index) ? GetItem(index) : nullptr;
    RemoveAt(index);
    if (child) child->object().Destroy();
}

bool SequentialLayoutGroup::Remove(const CanvasRect& child) {
    const int index = IndexOf(child);
    // A negative index means that the child isn't listed, and RemoveAt ignores it.
    RemoveAt(index);
    return index >= 0;
}

bool SequentialLayoutGroup::RemoveAndDestroy(const CanvasRect& child) {
    const int index = IndexOf(child);
    RemoveAndDestroyAt(index);
    return index >= 0;
}

void SequentialLayoutGroup::Clear() {
    while (count() > 0) RemoveAt(count() - 1);
}

void SequentialLayoutGroup::ClearAndDestroy() {
    while (count() > 0) RemoveAndDestroyAt(count() - 1);
}

void SequentialLayoutGroup::ListChildren() {
    // This also drops an element set by Replace if it isn't a child of this group.
    std::erase_if(items_, [this](const SqItem& item) { return !item.rect || item.rect->parent() != &rect(); });
    ForEachLaidOut(object(), false, [this](CanvasRect& child) {
        if (!Contains(child)) items_.push_back({&child});
    });
    std::ranges::sort(items_, {}, [](const SqItem& item) { return item.rect->object().index(); });
}

// ---- Layout ----

void SequentialLayoutGroup::setRefInverse(bool on) {
    if (refInverse_ == on) return;
    Write(refInverse_, on);
    PlaceItems();
}

void SequentialLayoutGroup::setIgnoreInactiveChild(bool on) {
    if (ignoreInactiveChild_ == on) return;
    Write(ignoreInactiveChild_, on);
    PlaceItems();
}

void SequentialLayoutGroup::FrameStep() {
    // Enabled sets the counter to 2, so two frames ask for a layout in any case. Later only a
    // changed shape does, again in each frame until Measure has renewed measured_.
    if (dirtyFrames_ == 0 && shape() == measured_) return;
    dirtyFrames_ = std::max(dirtyFrames_ - 1, 0);
    LayOutSoon();
}

// With a sizeRef of 200 x 50, a row uses 50, or 200 if refInverse_ is set. If the group is its own
// reference, refInverse_ is ignored: the length along the line would otherwise depend on itself.
float SequentialLayoutGroup::referenceLength() const {
    if (!sizeRef || sizeRef == &rect()) return vertical ? rect().width() : rect().height();
    return vertical != refInverse_ ? sizeRef->width() : sizeRef->height();
}

bool SequentialLayoutGroup::Counts(const SqItem& item) const {
    return item.rect && (!ignoreInactiveChild_ || item.rect->object().active());
}

// Call it only for items that pass Counts, as it needs an existing rect. The factor of a
// SequentialItem takes precedence over the one in the list.
float SequentialLayoutGroup::LengthOf(const SqItem& item) const {
    const auto* own = item.rect->Find<SequentialItem>();
    if (own && own->group()) own->group()->RebuildSize();
    return (own ? own->sizeFactor : item.sizeFactor) * referenceLength();
}

void SequentialLayoutGroup::Measure(Axis measured) {
    // The list is renewed only in the horizontal pass, even for a column, whose vertical pass then
    // relies on it.
    if (measured == Axis::Horizontal) ListChildren();
    if (measured != axis()) return;
    measured_ = shape();
    float length = static_cast<float>(padding().sum(axis()));
    float gap = 0;
    for (const SqItem& item : items_) {
        // The gap is 0 before the first counted item and `spacing` after that. Lengths of 100 and
        // 50 with a spacing of 10 and a padding of 5 at both ends give 170.
        if (Counts(item)) length += std::exchange(gap, spacing) + LengthOf(item);
    }
    WishLength(object(), axis(), length);
}

// Both axes at once, since nested groups need their widths before the heights are calculated.
void SequentialLayoutGroup::Arrange(Axis arranged) {
    PlaceItems();
    if (arranged == Axis::Vertical && shape() != measured_) LayOutSoon(); // measured before the height was set
}

void SequentialLayoutGroup::Place(const std::deque<SqItem>& items, const Line& line) const {
    const int across = vertical ? 0 : 1;
    float cursor = static_cast<float>(line.padding.start(axis()));
    for (const SqItem& item : items) {
        if (!Counts(item)) continue;
        const float length = LengthOf(item);
        auto position = RectTransformData::InLine(axis(), cursor, length, line.padding);
        position.pivot = vertical ? Engine::Vector2(rect().pivot().x, 1) : Engine::Vector2(0, rect().pivot().y);
        // Without fill, the element keeps its own anchors across the line, while those along it
        // still come from InLine.
        if (!line.fill) {
            position.anchorMin[across] = item.rect->anchorMin()[across];
            position.anchorMax[across] = item.rect->anchorMax()[across];
        }
        position.ApplyTo(*item.rect);
        cursor += length + line.spacing;

        const auto* group = item.rect->Find<SequentialItemGroup>();
        if (!group) continue;
        std::deque<SqItem> inner;
        // These entries can leave out the factor, since LengthOf reads it from the SequentialItem.
        // Nested items run along the same axis and use the same reference length.
        for (const SequentialItem* each : group->items()) inner.push_back({&each->rect()});
        Place(inner, {group->padding, group->spacing, group->fillChilds});
    }
}

} // namespace Olvex::Framework
