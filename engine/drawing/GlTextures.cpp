/*
 * Keeps GL's counterpart of each texture and render target, made at first use and found by id.
 * Bind leads through all of it: Find looks up or makes the entry, Upload sends the pixels if their
 * version has changed, and Sample sets the filters if something that they depend on has changed.
 * Upload and Sample act on whatever is bound to the active unit, so they have to follow the
 * binding. A render target's picture is the texture of its surface, and nothing is uploaded for
 * it.
 */
#include "engine/drawing/GlTextures.h"

#include <GLES3/gl3.h>

#include <GLES2/gl2ext.h> // needs gl3.h before it

#include <bit>

#include "engine/picture/Display.h"
#include "engine/picture/materials/RenderTarget.h"

namespace Engine {

namespace {

constexpr float Sharpness = 4; // samples of anisotropic filtering

void Fill(int width, int height, const void* pixels) {
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
}

} // namespace

GlTextures::GlTextures() {
    // Stands in where a material has no texture: multiplying by white leaves the colour as it is.
    // A GL context has to be current by now.
    glGenTextures(1, &white_);
    glBindTexture(GL_TEXTURE_2D, white_);
    constexpr uint8_t white[] = {255, 255, 255, 255};
    Fill(1, 1, white);
    // The same filter as the textures of painted surfaces: for another one a software renderer would compile their
    // program once more.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    const auto* extensions = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    canSharpen_ = std::string_view(extensions).find("GL_EXT_texture_filter_anisotropic") != std::string_view::npos;
}

void GlTextures::Bind(const Texture* texture, uint32_t unit, bool onSurface) {
    glActiveTexture(GL_TEXTURE0 + unit);
    if (!texture || texture->width() == 0) {
        glBindTexture(GL_TEXTURE_2D, white_);
        return;
    }
    Held& held = Find(*texture);
    // Has to come after Find, which may make a surface and leave its texture bound to this unit.
    glBindTexture(GL_TEXTURE_2D, held.texture);
    if (!held.surface && held.version != texture->version()) {
        held.version = texture->version();
        // The filter also depends on whether there are mipmaps, which Sample doesn't compare, so
        // new pixels make it set everything again.
        held.told = false;
        Upload(*texture);
    }
    Sample(held, onSurface);
}

GlTextures::Held& GlTextures::Find(const Texture& texture) {
    Held& held = held_[texture.id()];
    if (held.texture) return held;
    // ForgetUnloaded relies on this becoming null once the texture is unloaded.
    held.asset = &texture;
    if (const auto* target = dynamic_cast<const RenderTarget*>(&texture)) {
        held.surface = std::make_unique<GlSurface>(target->width(), target->height(), target->format());
        // Not every device can draw into every format, such as half floats, so the picture falls
        // back to 8 bits.
        if (!held.surface->complete()) {
            held.surface = std::make_unique<GlSurface>(target->width(), target->height(), PixelFormat::Rgba8888);
        }
        // Only borrowed: the surface owns this name and deletes it.
        held.texture = held.surface->texture();
    } else {
        glGenTextures(1, &held.texture);
        // Any version but the current one makes the first Bind upload the pixels.
        held.version = texture.version() - 1;
    }
    return held;
}

const GlSurface& GlTextures::SurfaceOf(const RenderTarget& target) { return *Find(target).surface; }

const GlSurface& GlTextures::DrawnSurfaceOf(const RenderTarget& target) {
    Held& held = Find(target);
    // A surface that turned out incomplete is kept as well, so the attempt isn't repeated at each
    // call. It takes the format of the plain surface, possibly the fallback, because resolving
    // needs equal formats. A wish for 8 samples becomes 4 where the device has no more.
    if (target.samples > 1 && !held.sampled) {
        held.sampled = std::make_unique<GlSurface>(target.width(), target.height(), held.surface->format(),
                                                   std::min(target.samples, GlSurface::mostSamples()));
    }
    return held.sampled && held.sampled->complete() ? *held.sampled : *held.surface;
}

void GlTextures::Upload(const Texture& from) {
    // Says how many mipmaps will follow: else the driver would take memory for the picture alone, and then for all.
    const auto side = static_cast<uint32_t>(std::max(from.width(), from.height()));
    // A side of 1024 has a bit width of 11, so the last level is 10: eleven levels from 1024 down
    // to 1.
    if (from.mipmaps()) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, std::bit_width(side) - 1);
    Fill(from.width(), from.height(), from.pixels().data());
    if (from.mipmaps()) glGenerateMipmap(GL_TEXTURE_2D);
}

void GlTextures::Sample(Held& held, bool onSurface) const {
    const Texture& texture = *held.asset;
    const Quality& quality = Display::quality();
    // Leaves out the largest levels: a limit of 1 shows a texture of 1024 texels with 512 at most.
    // Canvases keep the full size.
    const int timesHalved = onSurface && texture.mipmaps() ? quality.textureLimit : 0;
    // Without mipmaps it changes next to nothing, and would slow down the scene that is shown at a lower resolution.
    const bool sharpAtASlant =
        onSurface && texture.smooth && texture.mipmaps() && quality.filtering != Quality::Filtering::Off;
    const bool mixes = onSurface || mixesOnCanvas;
    // These settings belong to the texture and not to the unit, so one that is used both on
    // surfaces and on canvases is set again whenever the two need different values.
    if (held.told && held.repeats == texture.repeats && held.smooth == texture.smooth &&
        held.timesHalved == timesHalved && held.sharpAtASlant == sharpAtASlant && held.mixes == mixes) {
        return;
    }
    held.told = true;
    held.repeats = texture.repeats;
    held.smooth = texture.smooth;
    held.timesHalved = timesHalved;
    held.sharpAtASlant = sharpAtASlant;
    held.mixes = mixes;

    const GLint wrap = texture.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
    const GLint filter = texture.smooth ? GL_LINEAR : GL_NEAREST;
    const GLint smallFilter = !texture.smooth ? GL_NEAREST_MIPMAP_NEAREST
                              : mixes         ? GL_LINEAR_MIPMAP_LINEAR
                                              : GL_LINEAR_MIPMAP_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    // A filter that expects mipmaps would leave a texture without them incomplete, and it would be
    // sampled as black.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, texture.mipmaps() ? smallFilter : filter);
    glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MIN_LOD, static_cast<float>(timesHalved));
    if (canSharpen_) glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MAX_ANISOTROPY_EXT, sharpAtASlant ? Sharpness : 1);
}

void GlTextures::ForgetUnloaded() {
    std::erase_if(held_, [](const auto& each) {
        const Held& held = each.second;
        if (held.asset) return false;
        // A surface deletes its own texture when the entry goes, so only plain textures are
        // deleted here.
        if (!held.surface) glDeleteTextures(1, &held.texture);
        return true;
    });
}

} // namespace Engine
