/*
 * Moves an index through keys sorted by time. A step forward fires the keys it passes and updates
 * those still running, while a step backwards only moves the index. A seek sets the index and
 * forgets running keys. The keys must stay sorted: Insert sees to that, but a changed fire time
 * needs SortKeys.
 */
#include "framework/presentation/tracks/EventOrientedTrack.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Framework::Sequence {

EventOrientedKey& EventOrientedTrack::Insert(float time, OwnedKey added) {
    added->setFireTime(time);
    return **keys_.insert(keys_.begin() + (FindMaxIndexBeforeTime(keys_, time) + 1), std::move(added));
}

void EventOrientedTrack::SortKeys() { ArrayUtil::Sort(keys_, TrackKeyComparer()); }

MinMax EventOrientedTrack::GetTimeBounds() {
    if (!object().scene().running()) SortKeys();
    if (keys_.empty()) return {0, ShortestSpan};
    return {std::min(keys_.front()->fireTime(), 0.0f),
            keys_.back()->fireTime() + std::max(keys_.back()->length(), ShortestSpan)};
}

void EventOrientedTrack::MoveTo(float time) {
    previousTime_ = std::exchange(currentTime_, time);
    deltaTime_ = currentTime_ - previousTime_;
}

void EventOrientedTrack::Seek(float time) {
    MoveTo(time);
    index_ = FindMaxIndexBeforeTime(keys_, time);
    updatingKeys_->clear();
    sought_ = true;
}

// If the time doesn't change, as in a freeze, nothing is rewound: a key that has just fired must not fire again.
void EventOrientedTrack::Evaluate(float time) {
    MoveTo(time);
    const bool afterSeek = std::exchange(sought_, false);
    if (deltaTime_ > 0) {
        FirePassedKeys();
        UpdateKeys();
    } else if (deltaTime_ < 0 || afterSeek) {
        Rewind();
    }
}

// A key may call Seek, which ends the loop.
void EventOrientedTrack::FirePassedKeys() {
    // The index is -1 if a seek or a rewind found no earlier key.
    index_ = std::max(index_, 0);
    while (!sought_ && index_ < keyCount() && key(index_).fireTime() <= currentTime_) {
        // The index moves on first, so that a seek by the key isn't overwritten.
        EventOrientedKey& passed = key(index_++);
        // After a seek to 1.5 s, the index is at a key already passed, say at 1 s, which is
        // skipped here.
        if (passed.fireTime() < previousTime_ || !(executeInEditMode() || object().scene().running())) continue;
        InitializeEvent(passed);
        if (passed.isSingleExecution()) {
            passed.FireEvent();
        } else {
            // Added before the start: if StartEvent seeks, the list is cleared of this key too.
            updatingKeys_->push_back(&passed);
            passed.StartEvent();
        }
    }
}

void EventOrientedTrack::UpdateKeys() {
    for (size_t i = 0; i < updatingKeys_->size();) {
        EventOrientedKey& running = *(*updatingKeys_)[i];
        // A key at 1 s with length 0.1 starts and finishes in a step from 0.9 to 1.2 s, without an
        // update.
        if (currentTime_ >= running.fireTime() + running.length()) {
            ArrayUtil::RemoveAt(*updatingKeys_, static_cast<int>(i));
            running.FinishEvent();
        } else {
            ++i;
            if (currentTime_ > running.fireTime()) running.UpdateEvent(currentTime_);
        }
    }
}

void EventOrientedTrack::Rewind() {
    // After the last key has fired, the index equals the number of keys.
    index_ = std::min(index_, keyCount() - 1);
    while (index_ >= 0 && key(index_).fireTime() >= currentTime_) --index_;
}

} // namespace Olvex::Framework::Sequence
