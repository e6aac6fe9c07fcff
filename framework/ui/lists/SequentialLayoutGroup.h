// Arranges its children in a row or column. Their lengths are multiples of a reference length.
#pragma once

#include "engine/canvas/layout/LayoutGroup.h"
#include "framework/ui/lists/ItemList.h"

namespace Olvex::Framework {

class SequentialItemGroup;

// Defines the length of a child of a SequentialLayoutGroup.
class SequentialItem : public Engine::CanvasComponent {
public:
    float sizeFactor = 1;

    SequentialItemGroup* group() const; // on the same object, or none
};

// Belongs beside a SequentialItem. Arranges the items among its own children inside it, and adds up their lengths.
class SequentialItemGroup : public Engine::Component {
public:
    bool fillChilds = true;
    Engine::Padding padding; // padding and spacing don't change the total length
    float spacing = 0;

    std::vector<SequentialItem*> items() const;
    void RebuildSize();

    void Enabled() override { RebuildSize(); }
};

struct SqItem {
    Engine::Ref<Engine::CanvasRect> rect;
    float sizeFactor = 1; // ignored if the child has a SequentialItem

    bool Holds(const Engine::CanvasRect& child) const { return rect == &child; }
};

// Sets the length of the LayoutElement on its object. Children are added to the list by Add, or automatically. Each
// layout sorts the list by the order of the child objects, so moving an item in the list has no visible effect.
class SequentialLayoutGroup : public Engine::LayoutGroup, public ItemList<SqItem, Engine::CanvasRect> {
public:
    bool vertical = false;
    bool fillChilds = true; // fill the group across the line; false: keep the anchors
    float spacing = 0;
    Engine::Ref<Engine::CanvasRect> sizeRef; // its size across the line is the reference length; none: the group's

    bool refInverse() const { return refInverse_; } // use the size of sizeRef along the line instead
    void setRefInverse(bool on);
    bool ignoreInactiveChild() const { return ignoreInactiveChild_; }
    void setIgnoreInactiveChild(bool on);

    // ---- The list. Added elements become children; removed ones move to the scene's root ----

    void Add(Engine::CanvasRect& child, float sizeFactor = 1) { Insert(count(), child, sizeFactor); }
    void Insert(int index, Engine::CanvasRect& child, float sizeFactor = 1);
    void RemoveAt(int index); // ignores an invalid index
    void RemoveAndDestroyAt(int index);
    bool Remove(const Engine::CanvasRect& child);
    bool RemoveAndDestroy(const Engine::CanvasRect& child);
    void Clear();
    void ClearAndDestroy();
    void Invalidate() override { LayOutSoon(); }

    Engine::CanvasRect* GetItem(int index) const { return items_[Checked(index)].rect.get(); }
    void Replace(int index, Engine::CanvasRect& child) { items_[Checked(index)].rect = &child; } // only in the list

    void Measure(Engine::Axis axis) override;
    void Arrange(Engine::Axis axis) override;
    void Enabled() override { dirtyFrames_ = 2; }
    void FrameStep() override;

private:
    struct Line {
        Engine::Padding padding;
        float spacing = 0;
        bool fill = true;

        bool operator==(const Line&) const = default;
    };
    struct Shape { // everything except the children that affects the layout
        Line line;
        bool vertical = false;
        float reference = 0;

        bool operator==(const Shape&) const = default;
    };

    Engine::Axis axis() const { return vertical ? Engine::Axis::Vertical : Engine::Axis::Horizontal; }
    Shape shape() const { return {{padding(), spacing, fillChilds}, vertical, referenceLength()}; }
    float referenceLength() const;
    bool Counts(const SqItem& item) const;
    float LengthOf(const SqItem& item) const;
    void ListChildren();
    void PlaceItems() const { Place(items_, shape().line); }
    void Place(const std::deque<SqItem>& items, const Line& line) const;

    Shape measured_;
    int dirtyFrames_ = 0; // frames with a new layout, since sizes may still change after a screen has opened
    bool refInverse_ = false;
    bool ignoreInactiveChild_ = false;
};

} // namespace Olvex::Framework
