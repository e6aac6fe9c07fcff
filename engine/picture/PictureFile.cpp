/*
 * Turns PNG and JPEG files into four-channel pixels and back with the stb libraries, compiled in
 * here as static functions. Decode unpacks a file and passes the pixels through Turned; the
 * encoders go the other way, through Turned to an stb writer that delivers its bytes to Append.
 * Reversing the rows twice restores them, so both directions share Turned.
 */
#include "engine/picture/PictureFile.h"

#include "engine/base/Errors.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_WRITE_NO_STDIO
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace Engine::PictureFile {

namespace {

constexpr int ChannelCount = 4;

// The writers' callback: file is the vector passed beside it. A writer may deliver its output in
// several pieces, so each is added at the end.
void Append(void* file, void* data, int size) {
    const auto* bytes = static_cast<const uint8_t*>(data);
    static_cast<std::vector<uint8_t>*>(file)->insert(static_cast<std::vector<uint8_t>*>(file)->end(), bytes,
                                                     bytes + size);
}

// Files begin with the top row.
std::vector<ByteColor> Turned(std::span<const ByteColor> pixels, int width) {
    const auto row = static_cast<size_t>(width);
    std::vector<ByteColor> turned(pixels.size());
    // With 6 pixels in rows of 2, the row at 0 goes to 4, the one at 2 stays and the one at 4 goes
    // to 0. The number of pixels has to be a multiple of the width.
    for (size_t at = 0; at < pixels.size(); at += row) {
        std::copy_n(pixels.begin() + static_cast<std::ptrdiff_t>(at), row,
                    turned.end() - static_cast<std::ptrdiff_t>(at + row));
    }
    return turned;
}

} // namespace

Picture Decode(std::span<const uint8_t> file, int largestSize) {
    Picture picture;
    const auto size = static_cast<int>(std::min<size_t>(file.size(), std::numeric_limits<int>::max()));
    int channels = 0;
    // Reads only the header, so a picture that is too large is refused before memory is taken for
    // its pixels.
    if (!stbi_info_from_memory(file.data(), size, &picture.width, &picture.height, &channels)) return {};
    if (picture.width > largestSize || picture.height > largestSize) return {};
    stbi_uc* bytes = stbi_load_from_memory(file.data(), size, &picture.width, &picture.height, &channels, ChannelCount);
    // Not the local picture, which has its width and height already: callers get an empty one.
    if (!bytes) return {};
    const std::span<const ByteColor> pixels(reinterpret_cast<const ByteColor*>(bytes),
                                            static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height));
    picture.pixels = Turned(pixels, picture.width);
    // These are the file's own channels, not the four asked for: 2 is grey with alpha, 4 is colour
    // with alpha.
    picture.hasAlpha = channels == 2 || channels == 4;
    stbi_image_free(bytes);
    return picture;
}

std::vector<uint8_t> EncodePng(std::span<const ByteColor> pixels, int width, int height, bool withAlpha) {
    if (pixels.empty()) throw InvalidOperation("an empty picture has no file");
    const std::vector<ByteColor> turned = Turned(pixels, width);
    std::vector<uint8_t> file;
    if (withAlpha) {
        stbi_write_png_to_func(&Append, &file, width, height, 4, turned.data(), width * 4);
        return file;
    }
    std::vector<uint8_t> opaque;
    opaque.reserve(turned.size() * 3);
    for (const ByteColor& pixel : turned) opaque.insert(opaque.end(), {pixel.r, pixel.g, pixel.b});
    stbi_write_png_to_func(&Append, &file, width, height, 3, opaque.data(), width * 3);
    return file;
}

std::vector<uint8_t> EncodeJpeg(std::span<const ByteColor> pixels, int width, int height, int quality) {
    if (pixels.empty()) throw InvalidOperation("an empty picture has no file");
    std::vector<uint8_t> file;
    // The turned copy is a temporary that lives until this call is over. The alpha is dropped, as
    // JPEG has none.
    stbi_write_jpg_to_func(&Append, &file, width, height, ChannelCount, Turned(pixels, width).data(),
                           std::clamp(quality, 1, 100));
    return file;
}

} // namespace Engine::PictureFile
