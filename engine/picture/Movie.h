// A film. There is nothing to see of it here: it lasts as long as it would.
#pragma once

#include <span>
#include <string_view>

#include "engine/storage/Asset.h"

namespace Engine {

class Movie : public Asset {
public:
    float length = 0; // seconds

    // The length stands in the head of the file.
    static constexpr std::string_view fileEndings[] = {".mp4"};
    void Read(std::span<const uint8_t> file);
};

} // namespace Engine
