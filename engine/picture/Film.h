// The pictures and the sound of a movie's file.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/sound/SoundClip.h"

namespace Engine {

class Texture;

// Reads MP4 files from memory. They come from outside: they can name no other file or address, and no picture may be
// larger than a texture. What is damaged is passed over.
class Film {
public:
    using File = std::shared_ptr<const std::vector<uint8_t>>;

    explicit Film(File file); // throws FormatError when it has no pictures that can be shown
    Film(const Film&) = delete;
    Film& operator=(const Film&) = delete;
    ~Film();

    int width() const;
    int height() const;

    // Puts the picture of that time, in seconds, on a texture of this size. Nothing happens while it is still the last
    // one; it is quick as long as the time goes on.
    void Show(double seconds, Texture& on);

    static Samples Sound(const File& file); // all of it; empty when it is silent

private:
    struct Stream;

    std::unique_ptr<Stream> pictures_;
};

} // namespace Engine
