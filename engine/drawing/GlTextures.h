// The textures and render targets that have been uploaded to the graphics device.
#pragma once

#include <memory>
#include <unordered_map>

#include "engine/base/Ref.h"
#include "engine/drawing/GlSurface.h"
#include "engine/picture/materials/Texture.h"

namespace Engine {

class GlTextures {
public:
    GlTextures();

    // Whether canvases, too, mix the two nearest mipmaps. A software renderer takes only the nearest one, which is
    // twice as fast.
    bool mixesOnCanvas = true;

    // Binds a texture to a texture unit, white for none. A texture that has changed is uploaded again. On surfaces in
    // the scene the player's quality settings decide how sharp it is.
    void Bind(const Texture* texture, uint32_t unit, bool onSurface);

    const GlSurface& SurfaceOf(const RenderTarget& target);
    // The surface that cameras draw into. For a target with several samples it has to be copied to SurfaceOf
    // afterwards.
    const GlSurface& DrawnSurfaceOf(const RenderTarget& target);
    void ForgetUnloaded();

private:
    struct Held {
        Ref<const Texture> asset;
        uint32_t texture = 0;
        uint32_t version = 0;
        std::unique_ptr<GlSurface> surface; // for a render target, whose texture it owns
        std::unique_ptr<GlSurface> sampled; // for a render target with several samples

        // The parameters that were last set on the device.
        bool told = false;
        bool repeats = false;
        bool smooth = false;
        int timesHalved = 0;
        bool sharpAtASlant = false;
        bool mixes = false;
    };

    Held& Find(const Texture& texture);
    static void Upload(const Texture& from);
    void Sample(Held& held, bool onSurface) const;

    std::unordered_map<int, Held> held_;
    uint32_t white_ = 0;
    bool canSharpen_ = false;
};

} // namespace Engine
