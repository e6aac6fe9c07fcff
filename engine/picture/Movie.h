// A film as an asset. What is seen and heard of it takes a MoviePlayer.
#pragma once

#include <span>
#include <string_view>

#include "engine/picture/Film.h"
#include "engine/storage/Asset.h"

namespace Engine {

class Movie : public Asset {
public:
    float length = 0; // seconds

    const Film::File& file() const { return file_; } // none of one that was made at run time

    // The length stands in the head of the file; all else is looked at only when somebody watches.
    static constexpr std::string_view fileEndings[] = {".mp4"};
    void Read(std::span<const uint8_t> file);

private:
    Film::File file_;
};

} // namespace Engine
