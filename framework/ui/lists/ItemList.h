// The common part of lists: finding items and changing their order.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Errors.h"

namespace Olvex::Framework {

// Item::Holds(key) returns whether the item belongs to a key; the first such item is used. The Move and Switch
// operations throw IndexError for an invalid index and InvalidOperation for an unknown key.
template <class Item, class Key>
class ItemList {
public:
    int count() const { return static_cast<int>(items_.size()); }
    bool Contains(const Key& key) const { return IndexOf(key) >= 0; }
    int IndexOf(const Key& key) const { // -1 if there is none
        const auto found = std::ranges::find_if(items_, [&](const Item& item) { return item.Holds(key); });
        return found == items_.end() ? -1 : static_cast<int>(found - items_.begin());
    }

    // "Up" means towards the end of the list. At the end, items don't move further.
    void MoveUp(int index) { Exchange(index, std::min(index, count() - 2) + 1, "move up"); }
    void MoveDown(int index) { Exchange(index, std::max(index, 1) - 1, "move down"); }
    void Switch(int first, int second) { Exchange(first, second, "switch"); }
    void MoveUp(const Key& key) { MoveUp(Locate(key, "move up")); }
    void MoveDown(const Key& key) { MoveDown(Locate(key, "move down")); }
    void Switch(const Key& first, const Key& second) { Switch(Locate(first, "switch"), Locate(second, "switch")); }

    virtual void Invalidate() = 0; // requests a new layout

protected:
    ~ItemList() = default;

    bool HasIndex(int index) const { return index >= 0 && index < count(); }
    size_t Checked(int index) const {
        if (!HasIndex(index)) throw Engine::IndexError("the list has no item " + std::to_string(index));
        return static_cast<size_t>(index);
    }
    void InsertItem(int index, Item item) {
        items_.insert(index == count() ? items_.end() : items_.begin() + Checked(index), std::move(item));
        Invalidate();
    }
    Item TakeItem(int index) {
        Item item = std::move(items_[Checked(index)]);
        items_.erase(items_.begin() + index);
        Invalidate();
        return item;
    }

    std::deque<Item> items_; // a deque, since long lists grow without being moved in memory

private:
    int Locate(const Key& key, const std::string& purpose) const {
        const int index = IndexOf(key);
        if (index < 0) throw Engine::InvalidOperation("can not find specified object to " + purpose);
        return index;
    }
    void Exchange(int first, int second, const std::string& purpose) {
        if (!HasIndex(first) || !HasIndex(second)) {
            throw Engine::IndexError("can not " + purpose + " specified object index");
        }
        std::iter_swap(items_.begin() + first, items_.begin() + second);
        Invalidate();
    }
};

} // namespace Olvex::Framework
