// Raises events at given times.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework {

// Raises its events in the order of their times, once or in a loop. Pausing the game also pauses the sequence.
class EventSequence : public DynamicBehaviour {
public:
    struct TimeEvent {
        std::string name;
        float time = 0; // seconds from the start
    };

    std::vector<TimeEvent> timeEvents; // in any order; sorted at the start
    bool loop = false;                 // the next round begins at the time of the last event

    Engine::Event<EventSequence&, int> event; // the argument is an index in `timeEvents`

    bool finished() const { return finished_; }
    void Reset();          // back to the start
    void Seek(float time); // moves forwards only; skipped events aren't raised

    void Started() override;
    void FrameStep() override;

protected:
    virtual void OnEvent(int index) { event(*this, index); }

private:
    void Pass(bool raise);

    float elapsed_ = 0;
    size_t next_ = 0;
    bool finished_ = false;
};

} // namespace Olvex::Framework
