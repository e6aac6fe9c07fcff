// Resumes routines.
#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Routine.h"

namespace Engine {

// Routines are resumed in the order in which they were started. An exception ends only its own routine, and is logged.
class Scheduler {
public:
    RoutineId Start(Component& owner, Routine&& routine);
    void Stop(uint32_t number);
    void StopAll(Component& owner);
    bool IsRunning(uint32_t number) const;
    size_t count() const;
    Component* owner() const { return owner_; } // of the routine that runs at present, or null

    void ResumeFrame();
    void ResumePhysicsStep();
    void ResumeEndOfFrame();

private:
    struct Entry {
        explicit Entry(Routine&& routine) : routine(std::move(routine)) {}
        Routine routine;
        RoutineRun run;
    };
    // The data that Resume looks at, in a list of its own: most routines go on waiting and aren't touched.
    struct Waiting {
        Wait::Kind kind;
        uint32_t number; // ascending
        double due;
        uint64_t since; // frame in which the wait began
    };

    template <class IsDue>
    void Resume(IsDue isDue);
    bool Poll(size_t at);
    void Run(size_t at);
    void Cancel(size_t at);
    void End(size_t at);
    void Compact();
    size_t Find(uint32_t number) const;

    std::vector<std::unique_ptr<Entry>> entries_; // null where a routine has ended
    std::vector<Waiting> waiting_;
    size_t ended_ = 0;
    uint32_t lastNumber_ = 0;
    Component* owner_ = nullptr;
    int busy_ = 0; // above 0: indices in `entries_` must not change
};

} // namespace Engine
