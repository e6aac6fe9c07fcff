// Sorts items by distance.
#pragma once

#include <cmath>

namespace Olvex::Framework {

// The base of items that can be sorted by distance. Whoever sorts them must set the distances first, as they aren't
// kept up to date.
struct IDistance {
    float distance = 0;
};

// Compares values, pointers or Refs. The nearest comes first.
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
    // Not-a-number counts as the smallest value, since sorting needs a strict order.
    static bool IsLess(float a, float b) { return a < b || (std::isnan(a) && !std::isnan(b)); }
};

} // namespace Olvex::Framework
