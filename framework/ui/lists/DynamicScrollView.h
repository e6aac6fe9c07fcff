// A long list that makes its rows only when they come into view.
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
    Engine::Ref<Engine::Object> object = nullptr; // none until it is first shown
    float min = 0;                                // where it begins and ends, from the start of the content
    float max = 0;

    bool Holds(const RowData& data) const { return userData == data; }
};

// Stands beside a ScrollView and fills its content with one column or one line of rows. A row belongs to its item for
// good; out of view it waits switched off at the root of the scene. All changes show with the next frame.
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
    float itemSizeFactor = 0.14f; // a row's length, as a share of the content's breadth

    Engine::Event<Engine::Object&, int, const RowData&> initialize; // once for each row, when it has been made

    // ---- The items ----

    void Add(const RowData& data, float sizeFactor = 1) { Insert(count(), data, sizeFactor); }
    void Add(const RowData& data, const Engine::Ref<Engine::Object>& prefab, float sizeFactor = 1);
    void Insert(int index, const RowData& data, float sizeFactor = 1);
    void RemoveAt(int index); // nothing for a bad index
    bool Remove(const RowData& data);
    void Clear();
    void Invalidate() override { changed_ = true; }

    const RowData& at(int index) const { return items_[Checked(index)].userData; }
    void Replace(int index, RowData data) { items_[Checked(index)].userData = std::move(data); } // its row stays as is
    std::vector<RowData> entries() const;

    // An item that is not active takes no room.
    bool IsActive(const RowData& data) const;
    void SetActive(const RowData& data, bool active);

    // ---- Their rows; none for those that were never shown ----

    Engine::Object* GetObject(int index) const { return items_[Checked(index)].object.get(); }
    std::vector<Engine::Object*> Items() const;

    void ScrollTo(const RowData& data); // by the last layout: not in the frame in which the list was filled
    Engine::ScrollView* scrollView() const { return scrollView_.get(); }

    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    virtual Engine::Ref<Engine::Object> GetPrefab(const RowData&) { return itemPrefab; }

    void GetReferences() override;

private:
    struct Shape { // all that a layout depends on, but for the items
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
    Engine::Vector2 position_; // of the scroll view, as last seen
    int forcedUpdates_ = 0;    // frames in which the window is shown without scrolling
    bool changed_ = false;
};

} // namespace Olvex::Framework
