// Short forms of common operations on lists.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/time/Random.h"

namespace Olvex::Framework::ArrayUtil {

template <class T, class Item>
int IndexOf(const std::vector<T>& list, const Item& item) { // the first that is equal; -1 if there is none
    const auto found = std::find(list.begin(), list.end(), item);
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

template <class T, class Item>
bool Contains(const std::vector<T>& list, const Item& item) {
    return IndexOf(list, item) >= 0;
}

template <class T, class Item>
void Remove(std::vector<T>& list, const Item& item) { // the first that is equal, if any
    const auto found = std::find(list.begin(), list.end(), item);
    if (found != list.end()) list.erase(found);
}

template <class T>
void RemoveAt(std::vector<T>& list, int index) {
    if (index < 0 || static_cast<size_t>(index) >= list.size()) throw Engine::OutOfRange("index is out of range");
    list.erase(list.begin() + index);
}

template <class T>
T TakeAny(std::vector<T>& list) { // a random item; throws OutOfRange for an empty list
    if (list.empty()) throw Engine::OutOfRange("nothing to take");
    const int index = Engine::Random::Range(0, static_cast<int>(list.size()));
    T taken = std::move(list[static_cast<size_t>(index)]);
    RemoveAt(list, index);
    return taken;
}

// The comparer returns whether its first argument comes first. Equal items keep their order.
template <class T, class Comparer>
void Sort(std::vector<T>& list, const Comparer& comparer) {
    std::stable_sort(list.begin(), list.end(), comparer);
}

template <class T>
void Shuffle(std::vector<T>& list) {
    for (size_t left = list.size(); left > 1; --left) {
        const int chosen = Engine::Random::Range(0, static_cast<int>(left));
        std::swap(list[left - 1], list[static_cast<size_t>(chosen)]);
    }
}

std::string Reverse(std::string_view text); // by characters, not bytes

// Joins texts with "|" into one, and splits them again. The texts must not contain "|".
std::string Serialize(const std::vector<std::string>& texts);
std::vector<std::string> Deserialize(std::string_view text); // an empty text gives an empty list

} // namespace Olvex::Framework::ArrayUtil
