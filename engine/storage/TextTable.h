// Texts by key, in order: what text dictionaries and settings are filled from.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/Asset.h"

namespace Engine {

// As a file: a line for each row, with tabs between the key and its texts; \n, \t and \\ stand for a line end, a tab
// and a backslash. Empty lines are skipped.
class TextTable : public Asset {
public:
    struct Row {
        std::string key;
        std::vector<std::string> texts; // one at least

        bool operator==(const Row&) const = default;
    };

    static constexpr std::string_view fileEndings[] = {".tsv"};
    void Read(std::span<const uint8_t> bytes);
    std::string Write() const;

    std::vector<Row> rows;
    std::vector<int> lines; // in which each row stood when it was read, from 1
};

} // namespace Engine
