// Records with a single value, for requests that send only an id and answers that are only a text or a number.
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

// Goes along in a request that must not be carried out twice. No request has a field with its number.
struct DealNumber {
    int64_t value = 0; // 0 for all other requests

    static const WireTable& wireTable();
};

} // namespace ServerEncoding
