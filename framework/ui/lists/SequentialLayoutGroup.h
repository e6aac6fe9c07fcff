// Stacks its children, each as long as its share of a reference length.
#pragma once

#include "engine/canvas/layout/LayoutGroup.h"
#include "framework/ui/lists/ItemList.h"

namespace Olvex::Framework {

class SequentialItemGroup;

// Gives a child of a SequentialLayoutGroup a length of its own.
class SequentialItem : public Engine::CanvasComponent {
public:
    float sizeFactor = 1;

    SequentialItemGroup* group() const; // on the same object, or none
};

// Beside a SequentialItem: the items among its children are stacked inside it, and it is as long as they are together.
class SequentialItemGroup : public Engine::Component {
public:
    bool fillChilds = true;
    Engine::Padding padding; // neither this nor the spacing makes it longer
    float spacing = 0;

    std::vector<SequentialItem*> items() const;
    void RebuildSize();

    void Enabled() override { RebuildSize(); }
};

struct SqItem {
    Engine::Ref<Engine::CanvasRect> rect;
    float sizeFactor = 1; // unless it has a SequentialItem

    bool Holds(const Engine::CanvasRect& child) const { return rect == &child; }
};

// Its length goes to the LayoutElement on its object. Children are listed by Add or by just being there. Each layout
// sorts the list by the order of the children, so moving an item in the list doesn't move it on the screen.
class SequentialLayoutGroup : public Engine::LayoutGroup, public ItemList<SqItem, Engine::CanvasRect> {
public:
    bool vertical = false;
    bool fillChilds = true; // across the line; else they keep their anchors there
    float spacing = 0;
    Engine::Ref<Engine::CanvasRect> sizeRef; // its breadth is the reference length; none: that of the group

    bool refInverse() const { return refInverse_; } // the length of `sizeRef` in place of its breadth
    void setRefInverse(bool on);
    bool ignoreInactiveChild() const { return ignoreInactiveChild_; }
    void setIgnoreInactiveChild(bool on);

    // ---- The list. What is added becomes a child, what is removed goes to the root of the scene ----

    void Add(Engine::CanvasRect& child, float sizeFactor = 1) { Insert(count(), child, sizeFactor); }
    void Insert(int index, Engine::CanvasRect& child, float sizeFactor = 1);
    void RemoveAt(int index); // nothing for a bad index
    void RemoveAndDestroyAt(int index);
    bool Remove(const Engine::CanvasRect& child);
    bool RemoveAndDestroy(const Engine::CanvasRect& child);
    void Clear();
    void ClearAndDestroy();
    void Invalidate() override { LayOutSoon(); }

    Engine::CanvasRect* GetItem(int index) const { return items_[Checked(index)].rect.get(); }
    void Replace(int index, Engine::CanvasRect& child) { items_[Checked(index)].rect = &child; } // in the list only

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
    struct Shape { // all that a layout depends on, but for the children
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
    int dirtyFrames_ = 0; // in which it is laid out again, as a screen that has just opened settles
    bool refInverse_ = false;
    bool ignoreInactiveChild_ = false;
};

} // namespace Olvex::Framework
