// Sorting by distance.
#pragma once

#include <cmath>

namespace Olvex::Framework {

// What can be sorted by how far it is from something. Whoever sorts writes the distances first; they mean nothing
// later.
struct IDistance {
    float distance = 0;
};

// Sorts values, pointers or Refs, the nearest first.
struct IDistanceComparer {
    bool descending = false;

    template <class Item>
    bool operator()(const Item& a, const Item& b) const {
        return descending ? IsLess(DistanceOf(b), DistanceOf(a)) : IsLess(DistanceOf(a), DistanceOf(b));
    }

private:
    template <class Item>
    static float DistanceOf(const Item& item) {
        if constexpr (requires { item->distance; }) {
            return item->distance;
        } else {
            return item.distance;
        }
    }
    // Not-a-number is the least: a sort needs a place for it.
    static bool IsLess(float a, float b) { return a < b || (std::isnan(a) && !std::isnan(b)); }
};

} // namespace Olvex::Framework
