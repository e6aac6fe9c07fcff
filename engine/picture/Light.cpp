/*
 * Keeps the list of running lights and names the settings of a light.
 */
#include "engine/picture/Light.h"

#include "engine/objects/NameTable.h"

namespace Engine {

void Light::Enabled() { all_.push_back(this); }
void Light::Disabled() { std::erase(all_, this); }

const NameTable* Light::names() const {
    // Built at the first call and shared by all lights; it starts with the names of Component.
    static const NameTable table = NameTable(Component::names())
                                       .Property("Color", &Light::color)
                                       .Property("Intensity", &Light::intensity)
                                       .Property("Range", &Light::range)
                                       .Property("SpotAngle", &Light::spotAngle);
    return &table;
}

} // namespace Engine
