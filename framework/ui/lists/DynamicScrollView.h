// A scrollable list that creates rows only when they become visible.
#pragma once

#include "engine/base/Event.h"
#include "engine/canvas/layout/Layout.h"
#include "engine/math/Vector2.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/app/ScreenSizeChange.h"
#include "framework/ui/lists/ItemList.h"
#include "framework/ui/lists/RowData.h"

namespace Engine {
class CanvasRect;
class ScrollView;
} // namespace Engine

namespace Olvex::Framework {

struct ScrollItem {
    RowData userData;
    Engine::Ref<Engine::Object> prefab;
    float sizeFactor = 1;
    bool isActive = true;
    Engine::Ref<Engine::Object> object = nullptr; // the row; none until it is visible for the first time
    float min = 0;                                // start and end, measured from the start of the content
    float max = 0;

    bool Holds(const RowData& data) const { return userData == data; }
};

// Belongs beside a ScrollView and fills its content with rows in one column, or side by side in one line. Each item
// keeps its own row object. While it is out of view, the row is inactive at the scene's root. Changes become visible in
// the next frame.
//
//     list->initialize.Add(this, &Board::FillRow);
//     for (const auto& player : players) list->Add(player);
//     void Board::FillRow(Object& row, int index, const RowData& data) { ... data.As<Player>() ... }
class DynamicScrollView : public DynamicBehaviour, public ItemList<ScrollItem, RowData> {
public:
    Engine::Ref<Engine::Object> itemPrefab;
    Engine::Padding padding;
    int spacing = 0;
    bool vertical = true;
    float itemSizeFactor = 0.14f; // length of a row divided by the content's size across the list

    Engine::Event<Engine::Object&, int, const RowData&> initialize; // raised once for each row, after its creation

    // ---- The items ----

    void Add(const RowData& data, float sizeFactor = 1) { Insert(count(), data, sizeFactor); }
    void Add(const RowData& data, const Engine::Ref<Engine::Object>& prefab, float sizeFactor = 1);
    void Insert(int index, const RowData& data, float sizeFactor = 1);
    void RemoveAt(int index); // ignores an invalid index
    bool Remove(const RowData& data);
    void Clear();
    void MakeRowsAnew(); // keeps the items; for what a row shows only when it is made
    void Invalidate() override { changed_ = true; }

    const RowData& at(int index) const { return items_[Checked(index)].userData; }
    void Replace(int index, RowData data) { items_[Checked(index)].userData = std::move(data); } // the row stays as is
    std::vector<RowData> entries() const;

    // Inactive items take no space.
    bool IsActive(const RowData& data) const;
    void SetActive(const RowData& data, bool active);

    // ---- The rows; none for items that haven't been visible yet ----

    Engine::Object* GetObject(int index) const { return items_[Checked(index)].object.get(); }
    std::vector<Engine::Object*> Items() const;

    void ScrollTo(const RowData& data); // uses the last layout, so not in the frame in which the list was filled
    Engine::ScrollView* scrollView() const { return scrollView_.get(); }

    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    virtual Engine::Ref<Engine::Object> GetPrefab(const RowData&) { return itemPrefab; }

    void GetReferences() override;

private:
    struct Shape { // everything except the items that affects the layout
        Engine::Padding padding;
        int spacing = 0;
        bool vertical = true;
        float baseLength = 0;
        float viewLength = 0;

        bool operator==(const Shape&) const = default;
    };

    Engine::Axis axis() const { return vertical ? Engine::Axis::Vertical : Engine::Axis::Horizontal; }
    Engine::CanvasRect& content() const;
    Shape shape() const;
    void StretchContent();
    void LayOut();
    void PlaceRow(const ScrollItem& item) const;
    void ShowWindow();
    void Show(int index);

    Engine::Ref<Engine::ScrollView> scrollView_;
    ScreenSizeChange screenSize_;
    Shape shape_;
    Engine::Vector2 position_; // the scroll view's last position
    int forcedUpdates_ = 0;    // frames in which rows are updated even without scrolling
    bool changed_ = false;
};

} // namespace Olvex::Framework
