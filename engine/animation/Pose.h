// Where the child objects of an animated object stand.
#pragma once

#include <vector>

#include "engine/animation/Clip.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Object.h"

namespace Engine {

// Mixes clips in layers. What no clip moves at the moment returns to where it stood at first.
class Pose {
public:
    // Finds what the clip moves. Needed once, before it is mixed in.
    void Bind(Object& root, const Clip& clip);
    bool empty() const { return parts_.empty(); }

    void Begin();
    void Mix(const Clip& clip, double share, float weight); // the weights in a layer add up to 1 at most
    void Add(const Clip& clip, double share, float weight); // how far the clip is from its beginning, on top
    void EndLayer(float weight);
    void Write() const;

private:
    // A child object's position, rotation or scale.
    struct Part {
        Ref<Object> object;
        Clip::Track::Kind kind;
        Vector4 rest;
        Vector4 value;
        Vector4 change; // by the layer at hand
    };
    struct Binding {
        int clip;                  // its id
        std::vector<size_t> parts; // for each track
    };

    static constexpr size_t Missing = SIZE_MAX;

    const std::vector<size_t>* FindParts(const Clip& clip) const;
    size_t PartOf(Object& object, Clip::Track::Kind kind);
    // Visits each part that the clip moves, with its track and the value that this has at the time.
    template <class Visit>
    void ForEachMoved(const Clip& clip, double share, const Visit& visit);

    std::vector<Part> parts_;
    std::vector<Binding> bindings_;
};

} // namespace Engine
