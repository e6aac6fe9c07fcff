// Decodes the pictures and the sound of a movie file.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/sound/SoundClip.h"

namespace Engine {

class Texture;

// Reads MP4 files from memory. Since they come from outside, they can open no other file or address, and no picture may
// be larger than a texture. Damaged parts are skipped.
class Film {
public:
    using File = std::shared_ptr<const std::vector<uint8_t>>;

    explicit Film(File file); // throws FormatError when it has no pictures that can be shown
    Film(const Film&) = delete;
    Film& operator=(const Film&) = delete;
    ~Film();

    int width() const;
    int height() const;

    // Writes the picture of that time, in seconds, into the texture, scaled to its size. Does nothing while the picture
    // is the same as at the last call. Going back in time is slow, since decoding starts again at the beginning.
    void Show(double seconds, Texture& on);

    static Samples Sound(const File& file); // up to ten minutes of it; empty when there is none

private:
    struct Stream;

    std::unique_ptr<Stream> pictures_;
};

} // namespace Engine
