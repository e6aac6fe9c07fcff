// A film as an asset. A MoviePlayer shows it and plays its sound.
#pragma once

#include <span>
#include <string_view>

#include "engine/picture/Film.h"
#include "engine/storage/Asset.h"

namespace Engine {

class Movie : public Asset {
public:
    float length = 0; // seconds

    const Film::File& file() const { return file_; } // none for a movie that was made at run time

    // Reads only the length, from the head of the file. The rest is decoded when the movie is shown.
    static constexpr std::string_view fileEndings[] = {".mp4"};
    void Read(std::span<const uint8_t> file);

private:
    Film::File file_;
};

} // namespace Engine
