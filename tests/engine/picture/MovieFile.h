// The smallest valid movie file.
#pragma once

#include <string>

inline std::string BoxOf(const std::string& kind, const std::string& content) {
    return std::string(3, '\0') + static_cast<char>(content.size() + 8) + kind + content;
}

// A film of 90 seconds with a time scale of 10 per second.
inline std::string MovieFile() {
    const std::string times(12, '\0');
    const std::string scale{0, 0, 0, 10, 0, 0, 3, static_cast<char>(900 - 3 * 256)};
    return BoxOf("ftyp", "mp42") + BoxOf("moov", BoxOf("free", "") + BoxOf("mvhd", times + scale));
}
