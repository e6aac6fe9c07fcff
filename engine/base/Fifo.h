// A queue that doesn't allocate once it has grown large enough.
#pragma once

#include <vector>

namespace Engine {

template <class T>
class Fifo {
public:
    size_t size() const { return items_.size() - head_; }
    bool empty() const { return size() == 0; }

    void Push(T item) {
        // Moves the items to the front instead of allocating. This is seldom needed, so it costs next to nothing.
        if (items_.size() == items_.capacity() && head_ > items_.size() / 2) {
            items_.erase(items_.begin(), items_.begin() + static_cast<std::ptrdiff_t>(head_));
            head_ = 0;
        }
        items_.push_back(std::move(item));
    }
    T Pop() {
        T item = std::move(items_[head_++]);
        if (empty()) Clear();
        return item;
    }
    void Clear() {
        items_.clear();
        head_ = 0;
    }
    void Reserve(size_t size) { items_.reserve(size); }

private:
    std::vector<T> items_;
    size_t head_ = 0;
};

} // namespace Engine
