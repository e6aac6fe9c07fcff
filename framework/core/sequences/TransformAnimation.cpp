#include "framework/core/sequences/TransformAnimation.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework {

namespace {

using Engine::Place;
using Engine::Vector3;

struct Property {
    Vector3 (*read)(const Place& place);
    void (Place::*write)(const Vector3& value);
};

constexpr Property Scale{[](const Place& place) { return place.localScale(); }, &Place::setLocalScale};
constexpr Property LocalPosition{[](const Place& place) { return place.localPosition(); }, &Place::setLocalPosition};
constexpr Property LocalRotation{[](const Place& place) { return place.localEulerAngles(); },
                                 &Place::setLocalEulerAngles};
constexpr Property Position{[](const Place& place) { return place.position(); }, &Place::setPosition};
constexpr Property Rotation{[](const Place& place) { return place.eulerAngles(); }, &Place::setEulerAngles};

// Indexed by TransformAnimationComponent.
constexpr struct {
    const Property& property;
    bool x, y, z;
} Components[] = {
    {Scale, true, true, true},           {Scale, true, false, false},         {Scale, false, true, false},
    {Scale, false, false, true},         {LocalPosition, true, true, true},   {LocalPosition, true, false, false},
    {LocalPosition, false, true, false}, {LocalPosition, false, false, true}, {LocalRotation, true, true, true},
    {LocalRotation, true, false, false}, {LocalRotation, false, true, false}, {LocalRotation, false, false, true},
    {Position, true, true, true},        {Position, true, false, false},      {Position, false, true, false},
    {Position, false, false, true},      {Rotation, true, true, true},        {Rotation, true, false, false},
    {Rotation, false, true, false},      {Rotation, false, false, true},      {Scale, true, true, false},
    {Scale, true, false, true},          {Scale, false, true, true},
};

} // namespace

void TransformAnimation::Attached() {
    if (!target) target = &object();
}

void TransformAnimation::EvaluateValue(float value) {
    const auto index = static_cast<size_t>(component);
    if (index >= std::size(Components) || !target) return;
    const auto& [property, x, y, z] = Components[index];
    Place& driven = target->place();
    Vector3 next = property.read(driven);
    if (x) next.x = value;
    if (y) next.y = value;
    if (z) next.z = value;
    (driven.*property.write)(next);
}

} // namespace Olvex::Framework
