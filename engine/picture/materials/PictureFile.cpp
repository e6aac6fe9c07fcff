/*
 * Turns PNG and JPEG files into RGBA pixels with the bottom row first, and back. Decode picks the
 * reader by the first bytes: stb for PNG, TurboJPEG for JPEG. The PNG paths reverse the rows
 * through Turned, while the JPEG paths leave that to a TurboJPEG flag and need no second copy. A
 * file that can't be read gives an empty picture, whereas the encoders throw when they get no
 * pixels.
 */
#include "engine/picture/materials/PictureFile.h"

#include <turbojpeg.h>

#include "engine/base/Errors.h"

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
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

// Called by stb with the vector given as its context; adding at the end keeps the pieces in order
// if there are several.
void Append(void* file, void* data, int size) {
    const auto* bytes = static_cast<const uint8_t*>(data);
    static_cast<std::vector<uint8_t>*>(file)->insert(static_cast<std::vector<uint8_t>*>(file)->end(), bytes,
                                                     bytes + size);
}

// Reverses the order of the rows: files begin with the top row, pictures with the bottom row.
std::vector<ByteColor> Turned(std::span<const ByteColor> pixels, int width) {
    const auto row = static_cast<size_t>(width);
    std::vector<ByteColor> turned(pixels.size());
    // With 9 pixels in rows of 3, the row at 0 goes to 6, the one at 3 stays and the one at 6 goes
    // to 0.
    for (size_t at = 0; at < pixels.size(); at += row) {
        std::copy_n(pixels.begin() + static_cast<std::ptrdiff_t>(at), row,
                    turned.end() - static_cast<std::ptrdiff_t>(at + row));
    }
    return turned;
}

Picture DecodePng(std::span<const uint8_t> file, int largestSize) {
    Picture picture;
    // stb takes the length as an int, so that of a huge file is capped instead of turning
    // negative.
    const auto size = static_cast<int>(std::min<size_t>(file.size(), std::numeric_limits<int>::max()));
    int channels = 0;
    // The header alone gives the size, so the limit is checked before any pixels are unpacked.
    if (!stbi_info_from_memory(file.data(), size, &picture.width, &picture.height, &channels)) return {};
    if (picture.width > largestSize || picture.height > largestSize) return {};
    stbi_uc* bytes = stbi_load_from_memory(file.data(), size, &picture.width, &picture.height, &channels, ChannelCount);
    if (!bytes) return {};
    const std::span<const ByteColor> pixels(reinterpret_cast<const ByteColor*>(bytes),
                                            static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height));
    picture.pixels = Turned(pixels, picture.width);
    // channels tells what the file had, although the pixels always get four: 2 is grey with alpha,
    // 4 is colour with alpha.
    picture.hasAlpha = channels == 2 || channels == 4;
    stbi_image_free(bytes);
    return picture;
}

// The pictures of adverts are JPEG files from servers, so they are read by TurboJPEG, whose security is well
// maintained.
Picture DecodeJpeg(std::span<const uint8_t> file, int largestSize) {
    constexpr uint8_t end[] = {0xFF, 0xD9}; // a file that was cut off doesn't have it
    // The marker may stand anywhere, so extra bytes after it do no harm.
    if (std::search(file.begin(), file.end(), std::begin(end), std::end(end)) == file.end()) return {};
    // Destroys the handle on whichever return is taken.
    const std::unique_ptr<void, int (*)(void*)> reader(tjInitDecompress(), &tjDestroy);
    Picture picture;
    int detail = 0;
    int space = 0;
    // Nonzero means failure. The limit is checked here because the next step takes memory for the
    // whole picture.
    if (tjDecompressHeader3(reader.get(), file.data(), file.size(), &picture.width, &picture.height, &detail, &space) ||
        picture.width > largestSize || picture.height > largestSize) {
        return {};
    }
    picture.pixels.resize(static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height));
    if (picture.pixels.empty()) return {}; // a file with tables but no picture
    // A pitch of 0 means rows without padding, width times 4 bytes. hasAlpha stays false: JPEG has
    // no alpha, and TurboJPEG fills that byte as opaque.
    const int result = tjDecompress2(reader.get(), file.data(), file.size(), &picture.pixels.data()->r, picture.width,
                                     0, picture.height, TJPF_RGBA, TJFLAG_BOTTOMUP);
    if (result != 0 && tjGetErrorCode(reader.get()) != TJERR_WARNING) return {}; // a warning leaves a usable picture
    return picture;
}

} // namespace

Picture Decode(std::span<const uint8_t> file, int largestSize) {
    // A JPEG file begins with FF D8. Anything else, even an empty file, goes to the PNG reader,
    // which refuses what isn't PNG.
    const bool isJpeg = file.size() > 2 && file[0] == 0xFF && file[1] == 0xD8;
    return isJpeg ? DecodeJpeg(file, largestSize) : DecodePng(file, largestSize);
}

std::vector<uint8_t> EncodePng(std::span<const ByteColor> pixels, int width, int height, bool withAlpha) {
    if (pixels.empty()) throw InvalidOperation("an empty picture has no file");
    const std::vector<ByteColor> turned = Turned(pixels, width);
    std::vector<uint8_t> file;
    if (withAlpha) {
        stbi_write_png_to_func(&Append, &file, width, height, 4, turned.data(), width * 4);
        return file;
    }
    // Repacked to 3 bytes a pixel, so 10 pixels take 30 bytes instead of 40, and the row length
    // below shrinks to match.
    std::vector<uint8_t> opaque;
    opaque.reserve(turned.size() * 3);
    for (const ByteColor& pixel : turned) opaque.insert(opaque.end(), {pixel.r, pixel.g, pixel.b});
    stbi_write_png_to_func(&Append, &file, width, height, 3, opaque.data(), width * 3);
    return file;
}

std::vector<uint8_t> EncodeJpeg(std::span<const ByteColor> pixels, int width, int height, int quality) {
    if (pixels.empty()) throw InvalidOperation("an empty picture has no file");
    const std::unique_ptr<void, int (*)(void*)> writer(tjInitCompress(), &tjDestroy);
    // Given null and 0, TurboJPEG allocates the output itself and sets both.
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // 4:2:0 keeps the colour at half the width and height. A quality of 0 counts as 1, and 150 as
    // 100.
    const int result = tjCompress2(writer.get(), &pixels.data()->r, width, 0, height, TJPF_RGBA, &bytes, &size,
                                   TJSAMP_420, std::clamp(quality, 1, 100), TJFLAG_BOTTOMUP);
    // Owns the buffer before the result is checked, so that it is freed on a throw as well as
    // after the return has copied it.
    const std::unique_ptr<unsigned char, void (*)(unsigned char*)> memory(bytes, &tjFree);
    if (result != 0)
        throw InvalidOperation(std::string("the picture can't be written: ") + tjGetErrorStr2(writer.get()));
    return {bytes, bytes + size};
}

} // namespace Engine::PictureFile
