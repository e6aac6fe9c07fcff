// A stretch of motion and the calls that go with it.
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

// Shared by all that play it: it says which child objects move and which operations are called, and the player finds
// them at its own object.
class Clip : public Asset {
public:
    explicit Clip(float length = 1, bool loops = false);

    float length() const { return length_; } // seconds
    bool loops;

    // Takes a child object, found by its path, smoothly through local positions, angles (in degrees) or scales. It
    // rests at a turning point, and slows down at the ends of a clip that does not loop.
    void Move(const std::string& path, const std::vector<ClipKey>& keys) { Add(path, Track::Position, keys); }
    void Turn(const std::string& path, const std::vector<ClipKey>& keys) { Add(path, Track::Rotation, keys); }
    void Scale(const std::string& path, const std::vector<ClipKey>& keys) { Add(path, Track::Scale, keys); }

    // Calls an operation of the component that stands beside the player; where there is none, nobody minds. A state on
    // its way out still makes its calls. A clip that is played backwards makes none.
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
        double share; // of the clip's length
        std::function<void(Component& player)> call;
    };
    const std::vector<Event>& events() const { return events_; }

    // An event that has come. Others before it may have unloaded its clip: then nothing is called.
    struct Due {
        Ref<const Clip> clip;
        const Event* event = nullptr;

        void Call(Component& player) const {
            if (clip) event->call(player);
        }
    };

    // Visits what lies between two times, with the number of its loop. Times are shares of the length and go on
    // counting from loop to loop. An event belongs to the move that begins at its time or passes it, one at the clip's
    // end to the move that comes there: none is lost or doubled, and who leaves at the end does not begin the next
    // loop.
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
