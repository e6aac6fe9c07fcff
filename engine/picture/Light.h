// A light in the scene.
#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {

class Light : public Component {
public:
    enum class Kind : uint8_t { Sun, Lamp, Spot }; // a sun shines along its z axis everywhere, a spot in a cone

    Kind kind = Kind::Lamp;
    Color color = Color::White;
    float intensity = 1;
    float range = 10;     // of a lamp or spot
    float spotAngle = 30; // across the cone, in degrees

    static const std::vector<Light*>& all() { return all_; } // the running ones

    void Enabled() override;
    void Disabled() override;
    const NameTable* names() const override;

private:
    static inline std::vector<Light*> all_;
};

} // namespace Engine
