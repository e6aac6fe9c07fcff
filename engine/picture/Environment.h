// A scene's sky, ambient light, shadows and fog.
#pragma once

#include <optional>

#include "engine/math/Box.h"
#include "engine/objects/Component.h"
#include "engine/picture/materials/Material.h"

namespace Engine {

class Environment : public Component {
public:
    Ref<Material> sky;                // none: cameras show their background colour instead
    Color ambient{0.4f, 0.4f, 0.45f}; // light from everywhere
    std::optional<Color> groundLight; // replaces `ambient` on surfaces that face down
    Box shadowArea;                   // the sun casts shadows only in this box; none while its size is 0

    // Surfaces fade into the fog between these distances from the camera. With a fogEnd of 0 there is no fog.
    Color fogColor = Color::Grey;
    float fogStart = 0;
    float fogEnd = 0;

    // The environment that was enabled last, or none.
    static Environment* Current() { return all_.empty() ? nullptr : all_.back(); }

    void Enabled() override;
    void Disabled() override;

private:
    static inline std::vector<Environment*> all_;
};

} // namespace Engine
