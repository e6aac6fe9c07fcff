// The positions, rotations and scales of an animated object's children.
#pragma once

#include <vector>

#include "engine/animation/Clip.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Object.h"

namespace Engine {

// Mixes clips in layers. What no clip moves at the moment goes back to its original position.
class AnimatedPose {
public:
    // Finds the objects that the clip moves. Must be called once before the clip is mixed in.
    void Bind(Object& root, const Clip& clip);
    bool empty() const { return parts_.empty(); }

    void Begin();
    void Mix(const Clip& clip, double share, float weight); // the weights in a layer add up to 1 at most
    void Add(const Clip& clip, double share, float weight); // adds how far the clip has moved things since its start
    void EndLayer(float weight);
    void Write() const;

private:
    // A child object's position, rotation or scale.
    struct Part {
        Ref<Object> object;
        Clip::Track::Kind kind;
        Vector4 rest;
        Vector4 value;
        Vector4 change; // by the layer that is being mixed
    };
    struct Binding {
        int clip;                  // the clip's id
        std::vector<size_t> parts; // for each track
    };

    static constexpr size_t Missing = SIZE_MAX;

    const std::vector<size_t>* FindParts(const Clip& clip) const;
    size_t PartOf(Object& object, Clip::Track::Kind kind);
    // Visits each part that the clip moves, with its track and its value at this time.
    template <class Visit>
    void ForEachMoved(const Clip& clip, double share, const Visit& visit);

    std::vector<Part> parts_;
    std::vector<Binding> bindings_;
};

} // namespace Engine
