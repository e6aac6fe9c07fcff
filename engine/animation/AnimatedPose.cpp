/*
 * Blends clips into one value for each moved position, rotation or scale, and writes the results
 * to the objects. Bind turns the paths of a clip's tracks into indexes of parts, which clips that
 * move the same thing share. A frame then goes through Begin, the Mix calls and EndLayer of each
 * layer, and Write. Mix only collects changes, so all clips of a layer start from the same value,
 * and the next layer starts from the result.
 */
#include "engine/animation/AnimatedPose.h"

#include "engine/base/Log.h"

namespace Engine {

namespace {

using Kind = Clip::Track::Kind;

Vector4 ToVector(const Quaternion& rotation) { return {rotation.x, rotation.y, rotation.z, rotation.w}; }
Quaternion ToRotation(const Vector4& value) { return {value.x, value.y, value.z, value.w}; }

Vector4 Read(const Place& place, Kind kind) {
    if (kind == Kind::Position) return Vector4(place.localPosition());
    if (kind == Kind::Scale) return Vector4(place.localScale());
    return ToVector(place.localRotation());
}

Vector4 Sample(const Clip::Track& track, float time, bool loops) {
    const Vector3 value = track.at(time, loops);
    return track.kind == Kind::Rotation ? ToVector(Quaternion::Euler(value)) : Vector4(value);
}

bool Same(const Vector4& a, const Vector4& b) { return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w; }

} // namespace

void AnimatedPose::Bind(Object& root, const Clip& clip) {
    // A clip that is already bound keeps its parts, so binding it again costs only the search.
    if (clip.tracks().empty() || FindParts(clip)) return;
    Binding binding{clip.id(), {}};
    for (const Clip::Track& track : clip.tracks()) {
        Object* object = root.FindPath(track.path);
        if (!object)
            Log::Warning("\"" + root.name + "\" has no \"" + track.path + "\" for \"" + clip.name + "\" to move",
                         &root);
        // Objects that weren't found get an entry too: ForEachMoved uses one index for both the
        // tracks and the parts.
        binding.parts.push_back(object ? PartOf(*object, track.kind) : Missing);
    }
    bindings_.push_back(std::move(binding));
}

size_t AnimatedPose::PartOf(Object& object, Kind kind) {
    for (size_t i = 0; i < parts_.size(); ++i) {
        if (parts_[i].object == &object && parts_[i].kind == kind) return i;
    }
    // The present value becomes the rest value, so a part has to be bound before any clip has
    // moved it.
    parts_.push_back({&object, kind, Read(object.place(), kind), {}, {}});
    return parts_.size() - 1;
}

const std::vector<size_t>* AnimatedPose::FindParts(const Clip& clip) const {
    for (const Binding& binding : bindings_) {
        if (binding.clip == clip.id()) return &binding.parts;
    }
    return nullptr;
}

void AnimatedPose::Begin() {
    for (Part& part : parts_) {
        part.value = part.rest;
        part.change = Vector4::Zero;
    }
}

template <class Visit>
void AnimatedPose::ForEachMoved(const Clip& clip, double share, const Visit& visit) {
    const std::vector<size_t>* parts = FindParts(clip);
    if (!parts) return;
    const float time = static_cast<float>(share) * clip.length();
    for (size_t i = 0; i < parts->size(); ++i) {
        if ((*parts)[i] == Missing) continue;
        const Clip::Track& track = clip.tracks()[i];
        visit(parts_[(*parts)[i]], track, Sample(track, time, clip.loops));
    }
}

void AnimatedPose::Mix(const Clip& clip, double share, float weight) {
    ForEachMoved(clip, share, [&](Part& part, const Clip::Track&, Vector4 value) {
        // A quaternion and its negative are the same rotation, but mixing towards the one on the
        // far side would turn the long way round.
        if (part.kind == Kind::Rotation && Vector4::Dot(value, part.value) < 0) value = -value; // the shorter way
        // From 2, a clip at 6 with weight 0.25 and one at 10 with 0.75 add 1 and 6, which makes 9.
        // If the weights add up to less than 1, the rest of the value below remains.
        part.change += (value - part.value) * weight;
    });
}

// Changes the value directly, so the weight given to EndLayer doesn't scale it.
void AnimatedPose::Add(const Clip& clip, double share, float weight) {
    ForEachMoved(clip, share, [&](Part& part, const Clip::Track& track, const Vector4& value) {
        const Vector4 first = Sample(track, 0, clip.loops);
        if (part.kind == Kind::Rotation) {
            // The turn since the clip's start; a weight of 0 leaves the identity, which changes
            // nothing.
            const Quaternion turn = ToRotation(first).Inverse() * ToRotation(value);
            part.value = ToVector(ToRotation(part.value) * Quaternion::Lerp(Quaternion::Identity, turn, weight));
        } else {
            part.value += (value - first) * weight;
        }
    });
}

void AnimatedPose::EndLayer(float weight) {
    for (Part& part : parts_) {
        // Taking the change out also clears it for the next layer.
        part.value += std::exchange(part.change, Vector4::Zero) * weight;
        // Weighted sums of quaternions generally don't have length 1, which a rotation needs.
        if (part.kind == Kind::Rotation) part.value = ToVector(ToRotation(part.value).normalized());
    }
}

// Values that stay the same aren't written, since each write to a transform causes layout and drawing.
void AnimatedPose::Write() const {
    for (const Part& part : parts_) {
        if (!part.object) continue;
        Place& place = part.object->place();
        if (Same(Read(place, part.kind), part.value)) continue;
        switch (part.kind) {
            case Kind::Position:
                place.setLocalPosition(part.value.xyz());
                break;
            case Kind::Rotation:
                place.setLocalRotation(ToRotation(part.value));
                break;
            case Kind::Scale:
                place.setLocalScale(part.value.xyz());
                break;
        }
    }
}

} // namespace Engine
