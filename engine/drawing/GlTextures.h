// The pictures that the device holds.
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

    // For a texture unit. A picture that has changed is given to the device again; none is white. On surfaces in the
    // scene the player's quality decides how sharp it is.
    void Bind(const Texture* texture, uint32_t unit, bool onSurface);

    const GlSurface& SurfaceOf(const RenderTarget& target);
    // The one that cameras draw into. Where the target has several samples it is another, to be copied to the first.
    const GlSurface& DrawnSurfaceOf(const RenderTarget& target);
    void ForgetUnloaded();

private:
    struct Held {
        Ref<const Texture> asset;
        uint32_t texture = 0;
        uint32_t version = 0;
        std::unique_ptr<GlSurface> surface; // of a render target: the texture is its own
        std::unique_ptr<GlSurface> sampled; // of one with several samples

        // As the device was told last.
        bool told = false;
        bool repeats = false;
        bool smooth = false;
        int timesHalved = 0;
        bool sharpAtASlant = false;
    };

    Held& Find(const Texture& texture);
    static void Upload(const Texture& from);
    void Sample(Held& held, bool onSurface) const;

    std::unordered_map<int, Held> held_;
    uint32_t white_ = 0;
    bool canSharpen_ = false;
};

} // namespace Engine
