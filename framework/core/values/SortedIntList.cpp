/*
 * Keeps integers unique and ascending in one vector, so a binary search finds a value or the place
 * for it, while inserting and erasing shift the elements behind that place.
 */
#include "framework/core/values/SortedIntList.h"

#include <algorithm>

#include "engine/base/Errors.h"

namespace Olvex::Framework {

void SortedIntList::Add(int value) {
    const auto place = std::lower_bound(values_.begin(), values_.end(), value);
    if (place != values_.end() && *place == value) throw Engine::ArgumentError("adding duplicate");
    // lower_bound gives the first element that isn't smaller, so inserting there keeps the order:
    // 5 goes into {2, 4, 7} just before the 7.
    values_.insert(place, value);
}

void SortedIntList::AddRange(const std::vector<int>& values) {
    // A duplicate throws midway, and the values before it stay added.
    for (const int value : values) Add(value);
}

bool SortedIntList::Remove(int value) {
    const int index = IndexOf(value);
    if (index < 0) return false;
    RemoveAt(index);
    return true;
}

void SortedIntList::RemoveAt(int index) {
    Check(index);
    values_.erase(values_.begin() + index);
}

int SortedIntList::IndexOf(int value) const {
    const auto place = std::lower_bound(values_.begin(), values_.end(), value);
    return place != values_.end() && *place == value ? static_cast<int>(place - values_.begin()) : -1;
}

int SortedIntList::operator[](int index) const {
    Check(index);
    return values_[static_cast<size_t>(index)];
}

void SortedIntList::Check(int index) const {
    if (index < 0 || index >= count()) throw Engine::OutOfRange("index is out of range");
}

} // namespace Olvex::Framework
