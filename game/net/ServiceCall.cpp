/*
 * Unwraps answers that are a single value: each overload decodes a record and copies its one field
 * out, and the text overload skips decoding if there is no content.
 */
#include "game/net/ServiceCall.h"

namespace ZubClient {

using ServerEncoding::Encoder;

void ReadAnswer(std::span<const uint8_t> content, bool& answer) {
    answer = Encoder::Decode<BooleanData>(content).value;
}

void ReadAnswer(std::span<const uint8_t> content, int32_t& answer) {
    answer = Encoder::Decode<ServerEncoding::IntData>(content).value;
}

void ReadAnswer(std::span<const uint8_t> content, std::string& answer) {
    answer = content.empty() ? "" : Encoder::Decode<TextData>(content).text;
}

} // namespace ZubClient
