// A picture that surfaces and canvases show.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/math/ByteColor.h"
#include "engine/picture/materials/PixelFormat.h"
#include "engine/storage/Asset.h"

namespace Engine {

class RenderTarget;

// Pixels lie row by row from the bottom left, as texture coordinates do.
class Texture : public Asset {
public:
    static constexpr int LargestSize = 8192; // of a side

    Texture() = default; // empty: 0 by 0
    Texture(int width, int height, PixelFormat format = PixelFormat::Rgba8888, bool mipmaps = true);

    int width() const { return width_; }
    int height() const { return height_; }
    PixelFormat format() const { return format_; }
    bool mipmaps() const { return mipmaps_; }

    bool repeats = true; // texture coordinates outside 0..1 repeat the picture, else its edge
    bool smooth = true;  // interpolates between pixels

    std::span<const ByteColor> pixels() const { return pixels_; } // empty for a render target: use Capture
    Color pixel(int x, int y) const;                              // x and y outside wrap or are clamped, see `repeats`
    std::vector<Color> colors() const;
    void setPixel(int x, int y, const Color& color);
    void SetPixels(std::span<const Color> colors); // for all pixels
    void SetPixels(std::span<const ByteColor> colors);
    void SetPixels(int x, int y, int width, std::span<const ByteColor> colors); // for a part, whose bottom left is x, y
    void Capture(const RenderTarget& target); // copies the pixels of a target of the same size

    // Pictures in the form of PNG or JPEG files.
    static constexpr std::string_view fileEndings[] = {".png", ".jpg", ".jpeg"};
    bool Decode(std::span<const uint8_t> file); // if it can't be read: false, and no change
    void Read(std::span<const uint8_t> file);   // like Decode, but throws if it can't be read
    std::vector<uint8_t> EncodePng() const;
    std::vector<uint8_t> EncodeJpeg(int quality = 75) const; // 1..100

    uint32_t version() const { return version_; } // changes with the pixels

protected:
    void Resize(int width, int height, PixelFormat format);

private:
    size_t IndexOf(int x, int y) const;

    int width_ = 0;
    int height_ = 0;
    PixelFormat format_ = PixelFormat::Rgba8888;
    bool mipmaps_ = false;
    std::vector<ByteColor> pixels_;
    uint32_t version_ = 0;
};

} // namespace Engine
