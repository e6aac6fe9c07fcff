// A small table of texts by name.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Framework {

// Kept as a plain list that a designer fills. Where a name stands in it twice, the first one counts.
class ObjectDictionary {
public:
    struct Pair {
        std::string name;
        std::string value;
    };
    std::vector<Pair> values;

    const std::string* Find(std::string_view name) const;    // none when the name is not there
    void Set(std::string_view name, std::string_view value); // in its place, or at the end when it is new
    bool Remove(std::string_view name);                      // false when it was not there
};

} // namespace Olvex::Framework
