// A small table that maps names to texts.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Olvex::Framework {

// A plain list, so that a designer can fill it in. If a name occurs twice, the first entry counts.
class ObjectDictionary {
public:
    struct Pair {
        std::string name;
        std::string value;
    };
    std::vector<Pair> values;

    const std::string* Find(std::string_view name) const;    // none if there is no such name
    void Set(std::string_view name, std::string_view value); // replaces the text, or adds the name at the end
    bool Remove(std::string_view name);                      // false if there was no such name
};

} // namespace Olvex::Framework
