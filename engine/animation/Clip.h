// A motion, and the calls that go with it.
#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/storage/Asset.h"

namespace Engine {

struct ClipKey {
    float time; // seconds
    Vector3 value;
};

// Shared by all components that play it: a clip names the child objects to move and the operations to call, and each
// component looks for them on its own object.
class Clip : public Asset {
public:
    explicit Clip(float length = 1, bool loops = false);

    float length() const { return length_; } // seconds
    bool loops;

    // Moves a child object, given by its path, smoothly through local positions, angles (in degrees) or scales. The
    // movement slows down to a stop at turning points, and at the ends of a clip that doesn't loop.
    void Move(const std::string& path, const std::vector<ClipKey>& keys) { Add(path, Track::Position, keys); }
    void Turn(const std::string& path, const std::vector<ClipKey>& keys) { Add(path, Track::Rotation, keys); }
    void Scale(const std::string& path, const std::vector<ClipKey>& keys) { Add(path, Track::Scale, keys); }

    // Calls an operation of a component on the animated object; nothing happens if there is no such component. A
    // state that fades out still makes its calls. A clip that plays backwards makes none.
    template <class T>
    void Call(float time, void (T::*operation)()) {
        Call(time, [operation](Component& player) {
            if (T* component = player.Find<T>()) (component->*operation)();
        });
    }
    template <class T, class Argument>
    void Call(float time, void (T::*operation)(Argument), std::type_identity_t<std::decay_t<Argument>> argument) {
        Call(time, [operation, argument](Component& player) {
            if (T* component = player.Find<T>()) (component->*operation)(argument);
        });
    }

    struct Event {
        double share; // when: as a share of the clip's length
        std::function<void(Component& player)> call;
    };
    const std::vector<Event>& events() const { return events_; }

    // An event to be called. If an earlier event has unloaded its clip, nothing is called.
    struct Due {
        Ref<const Clip> clip;
        const Event* event = nullptr;

        void Call(Component& player) const {
            if (clip) event->call(player);
        }
    };

    // Visits the events between two times, each with the number of its loop. Times are shares of the length and count
    // on from loop to loop. An event at the time `from` is visited, one at `to` isn't, so that successive calls visit
    // each event once. Only for events at the clip's end it is the other way round: so a clip that stops there has made
    // its last call, but none of the next loop.
    template <class Visit>
    void ForEachEvent(double from, double to, bool loops, Visit&& visit) const;

    struct Track {
        enum Kind : uint8_t { Position, Rotation, Scale };

        std::string path;
        Kind kind;
        std::vector<ClipKey> keys; // in order of time

        Vector3 at(float time, bool loops) const;
    };
    const std::vector<Track>& tracks() const { return tracks_; }

private:
    void Add(const std::string& path, Track::Kind kind, const std::vector<ClipKey>& keys);
    void Call(float time, std::function<void(Component&)> call);

    float length_;
    std::vector<Event> events_; // in order of time
    std::vector<Track> tracks_;
};

template <class Visit>
void Clip::ForEachEvent(double from, double to, bool loops, Visit&& visit) const {
    if (events_.empty()) return;
    const double lastLoop = loops ? std::floor(to) : 0;
    for (double loop = loops ? std::floor(from) : 0; loop <= lastLoop; ++loop) {
        for (const Event& event : events_) {
            const double at = loop + event.share;
            if (event.share < 1 ? from <= at && at < to : from < at && at <= to) visit(event, loop);
        }
    }
}

} // namespace Engine
