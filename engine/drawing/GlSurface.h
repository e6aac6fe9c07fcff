// A framebuffer: a picture that can be drawn into, with its depths.
#pragma once

#include <cstdint>
#include <span>

#include "engine/math/ByteColor.h"
#include "engine/picture/materials/PixelFormat.h"

namespace Engine {

class GlSurface {
public:
    // With more than one sample a pixel there is no texture to read from: copy it to another surface first.
    GlSurface(int width, int height, PixelFormat format, int samples = 0);
    struct OfWindow {};
    GlSurface(OfWindow, int width, int height); // the window's own picture
    GlSurface(const GlSurface&) = delete;
    GlSurface& operator=(const GlSurface&) = delete;
    ~GlSurface();

    static int mostSamples(); // on this device

    bool complete() const { return complete_; } // false: the device can't draw into this format
    int width() const { return width_; }
    int height() const { return height_; }
    PixelFormat format() const { return format_; }
    int samples() const { return samples_; }
    uint32_t texture() const { return texture_; }
    bool isWindow() const { return framebuffer_ == 0; }

    void Begin() const;                        // makes it the target of all drawing
    void CopyTo(const GlSurface& other) const; // to a surface of the same size
    void Show(int width, int height) const;    // copies it to the window, stretched over all of it
    void Read(std::span<ByteColor> pixels) const;

private:
    int width_;
    int height_;
    PixelFormat format_;
    int samples_;
    bool complete_ = false;
    uint32_t framebuffer_ = 0;
    uint32_t texture_ = 0;
    uint32_t colors_ = 0; // used instead of the texture if there are several samples
    uint32_t depths_ = 0;
};

} // namespace Engine
