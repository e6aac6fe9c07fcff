// Sorts objects by name.
#pragma once

#include <string>

namespace Olvex::Framework {

// Compares pointers or Refs to objects, or to components by the names of their objects, in the language's order.
struct ObjectNameComparer {
    bool descending = false;

    template <class Item>
    bool operator()(const Item& a, const Item& b) const {
        return descending ? IsBefore(NameOf(b), NameOf(a)) : IsBefore(NameOf(a), NameOf(b));
    }

private:
    template <class Item>
    static const std::string& NameOf(const Item& item) {
        if constexpr (requires { item->object(); }) {
            return item->object().name;
        } else {
            return item->name;
        }
    }
    static bool IsBefore(const std::string& a, const std::string& b);
};

} // namespace Olvex::Framework
