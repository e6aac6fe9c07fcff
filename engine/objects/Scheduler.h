// Resumes routines.
#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Routine.h"

namespace Engine {

// Routines are resumed in the order in which they were started. An exception ends only its routine and is logged.
class Scheduler {
public:
    RoutineId Start(Component& owner, Routine&& routine);
    void Stop(uint32_t number);
    void StopAll(Component& owner);
    bool IsRunning(uint32_t number) const;
    size_t count() const;
    Component* owner() const { return owner_; } // of the routine that is at work, or none

    void ResumeFrame();
    void ResumePhysicsStep();
    void ResumeEndOfFrame();

private:
    struct Entry {
        explicit Entry(Routine&& routine) : routine(std::move(routine)) {}
        Routine routine;
        RoutineRun run;
    };
    // What the walk needs of a waiting routine, side by side: most of them wait on, untouched.
    struct Waiting {
        Wait::Kind kind;
        uint32_t number; // each higher than the one before
        double due;
        uint64_t since; // the frame in which the wait began
    };

    template <class IsDue>
    void Resume(IsDue isDue);
    bool Poll(size_t at);
    void Run(size_t at);
    void Cancel(size_t at);
    void End(size_t at);
    void Compact();
    size_t Find(uint32_t number) const;

    std::vector<std::unique_ptr<Entry>> entries_; // none where a routine has ended
    std::vector<Waiting> waiting_;
    size_t ended_ = 0;
    uint32_t lastNumber_ = 0;
    Component* owner_ = nullptr;
    int busy_ = 0; // places in `entries_` must stay
};

} // namespace Engine
