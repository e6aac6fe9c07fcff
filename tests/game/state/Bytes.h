// Converts stored bytes from a readable form: hexadecimal digits, with spaces between groups.
#pragma once

#include <string>

#include "framework/io/Encoding.h"
#include "framework/io/SaveUtil.h"

namespace Olvex::Game {

// For those who read that the bytes of a record have changed.
inline constexpr char OnlyNewFields[] = "only a new field may change these bytes: add its own ones here, too";

template <class T>
std::string BytesOf(const T& record) {
    return Framework::IO::SaveUtil::SaveToBinaryString(record);
}

inline std::string Plain(std::string bytes) {
    std::erase(bytes, ' ');
    return bytes;
}

// A field of a record: its number, its length and its value.
inline std::string Field(int number, const std::string& value) {
    const std::string bytes = Plain(value);
    const size_t length = bytes.size() / 2;
    const auto hex = [](size_t byte) {
        const auto value = static_cast<uint8_t>(byte);
        return Framework::IO::ToHex({&value, 1});
    };
    const std::string lengthBytes = length < 255 ? hex(length) : "00" + hex(length) + hex(length >> 8);
    return hex(static_cast<size_t>(number)) + lengthBytes + bytes;
}

// Loads a record from such a text.
template <class T>
void LoadBytes(T& record, const std::string& bytes) {
    const std::string plain = Plain(bytes);
    std::vector<uint8_t> data;
    for (size_t i = 0; i < plain.size(); i += 2) {
        data.push_back(static_cast<uint8_t>(std::stoi(plain.substr(i, 2), nullptr, 16)));
    }
    Framework::IO::SaveUtil::LoadFromBinaryContent(data, record);
}

} // namespace Olvex::Game
