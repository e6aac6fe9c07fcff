// A set of integers in ascending order.
#pragma once

#include <vector>

namespace Olvex::Framework {

class SortedIntList {
public:
    void Add(int value); // throws ArgumentError if it is already there
    void AddRange(const std::vector<int>& values);
    bool Remove(int value); // false if it wasn't there
    void RemoveAt(int index);
    void Clear() { values_.clear(); }

    int count() const { return static_cast<int>(values_.size()); }
    bool Contains(int value) const { return IndexOf(value) >= 0; }
    int IndexOf(int value) const; // -1 if it isn't there
    int operator[](int index) const;

    const std::vector<int>& values() const { return values_; }
    auto begin() const { return values_.begin(); }
    auto end() const { return values_.end(); }

private:
    void Check(int index) const;

    std::vector<int> values_;
};

} // namespace Olvex::Framework
