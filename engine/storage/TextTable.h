// An ordered table of texts by key, from which dictionaries and settings are filled.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/Asset.h"

namespace Engine {

// In a file each row is a line, with tabs between the key and its texts. \n, \t and \\ stand for a line feed, a tab and
// a backslash. Empty lines are skipped.
class TextTable : public Asset {
public:
    struct Row {
        std::string key;
        std::vector<std::string> texts; // at least one

        bool operator==(const Row&) const = default;
    };

    static constexpr std::string_view fileEndings[] = {".tsv"};
    void Read(std::span<const uint8_t> bytes);
    std::string Write() const;

    std::vector<Row> rows;
    std::vector<int> lines; // the line number of each row in the file, from 1
};

} // namespace Engine
