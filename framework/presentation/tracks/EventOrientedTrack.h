// The base class of tracks with keys that fire.
#pragma once

#include <concepts>
#include <memory>
#include <vector>

#include "engine/base/Transient.h"
#include "framework/presentation/tracks/EventOrientedKey.h"
#include "framework/presentation/tracks/Track.h"

namespace Olvex::Framework::Sequence {

// A key fires in the first step that reaches or passes its time. No key fires when playing backwards. After a seek to a
// time with several keys, only the last of them fires.
//
//     track.At(0, PlayAudio(&speaker, fanfare));
//     track.At(1.5f, ToggleObject({&door}, false));
//     track.At(2, AddForce(&crate, {0, 5, 0}, ForceMode::Impulse)).relative = true;
class EventOrientedTrack : public Track {
public:
    // Adds a copy of the key after those with the same time, and returns the copy.
    template <std::derived_from<EventOrientedKey> Key>
    Key& At(float time, const Key& key) {
        return static_cast<Key&>(Insert(time, OwnedKey(key)));
    }

    int keyCount() const { return static_cast<int>(keys_.size()); }
    EventOrientedKey& key(int index) const { return *keys_.at(static_cast<size_t>(index)); } // sorted by time

    float currecntTime() const { return currentTime_; }
    float previousTime() const { return previousTime_; }
    float deltaTime() const { return deltaTime_; }
    int index() const { return index_; } // of the next key to check

    void Evaluate(float time) override;
    void Seek(float time) override; // doesn't finish keys that have been started
    void SortKeys() override;
    void Stop() override { previousTime_ = currentTime_; }
    float maxTime() const override { return keys_.empty() ? 0 : keys_.back()->fireTime(); }
    MinMax GetTimeBounds() override;

protected:
    virtual bool executeInEditMode() const { return true; } // also fire keys while the scene isn't running, for tools
    virtual void InitializeEvent(EventOrientedKey&) {}      // called just before the key fires or starts

private:
    // Contains a key of any class and can be copied.
    class OwnedKey {
    public:
        template <std::derived_from<EventOrientedKey> Key>
        explicit OwnedKey(const Key& key) : copy_(&CopyAs<Key>), key_(copy_(key)) {}
        OwnedKey(const OwnedKey& other) : copy_(other.copy_), key_(copy_(*other)) {}
        OwnedKey(OwnedKey&&) noexcept = default;
        OwnedKey& operator=(OwnedKey&&) noexcept = default;

        EventOrientedKey& operator*() const { return *key_; }
        EventOrientedKey* operator->() const { return key_.get(); }
        operator const ITrackKey&() const { return *key_; }

    private:
        using Pointer = std::unique_ptr<EventOrientedKey>;

        template <class Key>
        static Pointer CopyAs(const EventOrientedKey& key) {
            return std::make_unique<Key>(static_cast<const Key&>(key));
        }

        Pointer (*copy_)(const EventOrientedKey&);
        Pointer key_;
    };

    EventOrientedKey& Insert(float time, OwnedKey added);
    void MoveTo(float time);
    void FirePassedKeys();
    void UpdateKeys();
    void Rewind();

    std::vector<OwnedKey> keys_;
    Engine::Transient<std::vector<Engine::Ref<EventOrientedKey>>> updatingKeys_; // started, but not finished
    float currentTime_ = 0;
    float previousTime_ = 0;
    float deltaTime_ = 0;
    int index_ = 0;
    bool sought_ = false; // there was no Evaluate since the last seek
};

// A track for EventKeys.
class EventTrack : public EventOrientedTrack {
public:
    TrackType trackType() const override { return TrackType::Event; }

protected:
    bool executeInEditMode() const override { return false; }
};

} // namespace Olvex::Framework::Sequence
