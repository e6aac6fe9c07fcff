/*
 * Keeps a copy of a texture's pixels in memory and changes it from colours, picture files or
 * render targets. Changes to pixels raise version_, by which a user of the texture can tell that
 * its own copy is old. Formats without alpha still store four channels here, so the writers set
 * alpha to 255 for them. Single pixels and rows are found through IndexOf.
 */
#include "engine/picture/materials/Texture.h"

#include "engine/picture/materials/PictureFile.h"
#include "engine/picture/materials/RenderTarget.h"

namespace Engine {

Texture::Texture(int width, int height, PixelFormat format, bool mipmaps) : mipmaps_(mipmaps) {
    // Resize comes first, since it throws for a bad size before the sides are multiplied into a
    // pixel count.
    Resize(width, height, format);
    pixels_.resize(static_cast<size_t>(width) * static_cast<size_t>(height), ByteColor(Color::White));
}

void Texture::Resize(int width, int height, PixelFormat format) {
    if (width < 1 || height < 1 || width > LargestSize || height > LargestSize) {
        throw ArgumentError("a texture can't have " + std::to_string(width) + " by " + std::to_string(height) +
                            " pixels");
    }
    width_ = width;
    height_ = height;
    format_ = format;
}

size_t Texture::IndexOf(int x, int y) const {
    if (pixels_.empty()) throw InvalidOperation("the texture '" + name + "' has no pixels");
    // The remainder of a negative number is negative in C++, so it is moved up by one size. With
    // size 4, -1 becomes 3 when the texture repeats and 0 when it is clamped; 5 becomes 1 or 3.
    const auto within = [&](int at, int size) {
        if (!repeats) return std::clamp(at, 0, size - 1);
        const int rest = at % size;
        return rest < 0 ? rest + size : rest;
    };
    return static_cast<size_t>(within(y, height_)) * static_cast<size_t>(width_) +
           static_cast<size_t>(within(x, width_));
}

Color Texture::pixel(int x, int y) const { return Color(pixels_[IndexOf(x, y)]); }

std::vector<Color> Texture::colors() const {
    std::vector<Color> colors;
    colors.reserve(pixels_.size());
    for (const ByteColor& pixel : pixels_) colors.push_back(Color(pixel));
    return colors;
}

void Texture::setPixel(int x, int y, const Color& color) {
    ByteColor& pixel = pixels_[IndexOf(x, y)];
    pixel = ByteColor(color);
    if (!HasAlpha(format_)) pixel.a = 255;
    ++version_;
}

void Texture::SetPixels(std::span<const Color> colors) {
    std::vector<ByteColor> bytes;
    bytes.reserve(colors.size());
    for (const Color& color : colors) bytes.push_back(ByteColor(color));
    SetPixels(bytes);
}

void Texture::SetPixels(std::span<const ByteColor> colors) {
    if (colors.size() != pixels_.size()) {
        throw ArgumentError(std::to_string(colors.size()) + " colours for a texture of " +
                            std::to_string(pixels_.size()) + " pixels");
    }
    // An empty texture accepts an empty span and stays as it is; the overload for a part would
    // throw, since it needs at least one row.
    if (!colors.empty()) SetPixels(0, 0, width_, colors);
}

void Texture::SetPixels(int x, int y, int width, std::span<const ByteColor> colors) {
    // The height follows from the count: 12 colours at width 4 are 3 rows. A width of zero or less
    // gives height 0, which is refused below.
    const int height = width > 0 ? static_cast<int>(colors.size()) / width : 0;
    if (height < 1 || x < 0 || y < 0 || x + width > width_ || y + height > height_) {
        throw ArgumentError("the pixels don't lie within the texture '" + name + "'");
    }
    const auto length = static_cast<size_t>(width);
    for (int row = 0; row < height; ++row) {
        const std::span<ByteColor> to = std::span(pixels_).subspan(IndexOf(x, y + row), length);
        std::ranges::copy(colors.subspan(static_cast<size_t>(row) * length, length), to.begin());
        if (HasAlpha(format_)) continue;
        for (ByteColor& pixel : to) pixel.a = 255;
    }
    ++version_;
}

void Texture::Capture(const RenderTarget& target) {
    if (target.width() != width_ || target.height() != height_) {
        throw ArgumentError("a render target is captured into a texture of its own size");
    }
    target.ReadInto(pixels_);
    if (!HasAlpha(format_)) {
        for (ByteColor& pixel : pixels_) pixel.a = 255;
    }
    ++version_;
}

bool Texture::Decode(std::span<const uint8_t> file) {
    PictureFile::Picture picture = PictureFile::Decode(file, LargestSize);
    // Nothing has been changed up to here, so a file that can't be decoded leaves the old picture
    // and version in place.
    if (picture.pixels.empty()) return false;
    Resize(picture.width, picture.height, picture.hasAlpha ? PixelFormat::Rgba8888 : PixelFormat::Rgb888);
    // A texture made by the default constructor has mipmaps off; decoding a file turns them on.
    mipmaps_ = true;
    pixels_ = std::move(picture.pixels);
    ++version_;
    return true;
}

void Texture::Read(std::span<const uint8_t> file) {
    if (!Decode(file)) throw FormatError("not a PNG or JPEG picture");
}

std::vector<uint8_t> Texture::EncodePng() const {
    return PictureFile::EncodePng(pixels_, width_, height_, HasAlpha(format_));
}

std::vector<uint8_t> Texture::EncodeJpeg(int quality) const {
    return PictureFile::EncodeJpeg(pixels_, width_, height_, quality);
}

} // namespace Engine
