// Records of a single value: requests that send one id, answers that are one text or number.
#pragma once

#include <cstdint>
#include <string>

namespace ServerEncoding {

class WireTable;

struct TextData {
    std::string text;

    static const WireTable& wireTable();
};

struct BooleanData {
    bool value = false;

    static const WireTable& wireTable();
};

struct IntData {
    int32_t value = 0;

    static const WireTable& wireTable();
};

} // namespace ServerEncoding
