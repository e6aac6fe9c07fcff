// Events at given times.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework {

// Raises its events one after another, once or again and again. A pause of the game holds it up.
class EventSequence : public DynamicBehaviour {
public:
    struct TimeEvent {
        std::string name;
        float time = 0; // seconds from the start
    };

    std::vector<TimeEvent> timeEvents; // in any order; sorted when it starts
    bool loop = false;                 // the next round begins at the last event

    Engine::Event<EventSequence&, int> event; // which of `timeEvents`

    bool finished() const { return finished_; }
    void Reset();          // back to the start
    void Seek(float time); // passes over events without raising them, never back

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
