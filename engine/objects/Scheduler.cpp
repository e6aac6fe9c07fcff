/*
 * Runs routines up to their next wait and resumes each when that wait is over. Start runs a new
 * routine at once; later the Resume functions scan waiting_ and pass what is due to Run, which
 * writes the next wait back there. An index means the same routine in entries_ and waiting_, and
 * numbers ascend, so both lists must keep their order. A routine that ends may leave a null entry,
 * which is removed at the end of a frame.
 */
#include "engine/objects/Scheduler.h"

#include "engine/base/Log.h"
#include "engine/objects/Component.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"

namespace Engine {

// The due time is fixed by this call, not when the wait begins: Seconds(2.5) at game time 10 is
// due at 12.5.
WaitStep Seconds(double seconds) { return WaitStep({Wait::GameTime, Time::exactNow() + seconds}); }
WaitStep RealSeconds(double seconds) { return WaitStep({Wait::RealTime, Time::exactRealNow() + seconds}); }

bool RoutineEnd::done() const { return !World::Current().routines().IsRunning(number); }

RoutineId Scheduler::Start(Component& owner, Routine&& routine) {
    auto entry = std::make_unique<Entry>(std::move(routine));
    RoutineRun& run = entry->run;
    run.innermost = entry->routine.handle_;
    run.owner = &owner;
    entry->routine.handle_.promise().run = &run;
    ++owner.routines_;
    // Taken before Run, since the routine may start others, which raise lastNumber_.
    const RoutineId id(++lastNumber_);
    entries_.push_back(std::move(entry));
    waiting_.push_back({Wait::None, lastNumber_, 0, Time::frame()});
    Run(entries_.size() - 1);
    return id;
}

// Returns entries_.size() for a routine that has ended or is unknown. Ended entries keep their
// number in waiting_, so the binary search still works: among 3, 5, 8, a search for 6 stops at 8,
// which differs, and yields 3, the size.
size_t Scheduler::Find(uint32_t number) const {
    const auto found = std::lower_bound(waiting_.begin(), waiting_.end(), number,
                                        [](const Waiting& each, uint32_t sought) { return each.number < sought; });
    const auto at = static_cast<size_t>(found - waiting_.begin());
    return at < entries_.size() && found->number == number && entries_[at] ? at : entries_.size();
}

void Scheduler::Stop(uint32_t number) {
    const size_t at = Find(number);
    if (at < entries_.size()) Cancel(at);
}

void Scheduler::StopAll(Component& owner) {
    for (size_t i = 0; i < entries_.size() && owner.routines_; ++i) {
        if (entries_[i] && entries_[i]->run.owner == &owner) Cancel(i);
    }
}

bool Scheduler::IsRunning(uint32_t number) const { return Find(number) < entries_.size(); }

size_t Scheduler::count() const { return entries_.size() - ended_; }

void Scheduler::ResumeFrame() {
    const uint64_t frame = Time::frame();
    const double now = Time::exactNow();
    const double realNow = Time::exactRealNow();
    Resume([=](const Waiting& waiting) {
        // A wait that began in this frame is due in the next one at the earliest, even if its time
        // is already up.
        if (waiting.since >= frame) return false;
        switch (waiting.kind) {
            case Wait::NextFrame:
            case Wait::Condition:
                return true;
            case Wait::GameTime:
                return now >= waiting.due;
            case Wait::RealTime:
                return realNow >= waiting.due;
            default:
                return false;
        }
    });
}

// The frame in which the wait began doesn't count here, since one frame can have several physics
// steps.
void Scheduler::ResumePhysicsStep() {
    Resume([](const Waiting& waiting) { return waiting.kind == Wait::PhysicsStep; });
}

void Scheduler::ResumeEndOfFrame() {
    Resume([](const Waiting& waiting) { return waiting.kind == Wait::EndOfFrame; });
    if (ended_) Compact();
}

template <class IsDue>
void Scheduler::Resume(IsDue isDue) {
    const size_t count = waiting_.size(); // routines that start meanwhile run up to their first wait at once
    ++busy_;
    for (size_t i = 0; i < count; ++i) {
        if (!isDue(waiting_[i])) continue;
        if (waiting_[i].kind == Wait::Condition && !Poll(i)) continue;
        Run(i);
    }
    --busy_;
}

// Tells whether Run should follow. If the condition throws, `holds` stays true, so the routine is
// resumed with the error in pollError. If the condition stops its own routine, that is ended here,
// and false keeps Run away from the null entry.
bool Scheduler::Poll(size_t at) {
    RoutineRun& run = entries_[at]->run;
    bool holds = true;
    Component* const outer = std::exchange(owner_, run.owner);
    run.running = true;
    try {
        holds = run.wait.poll(run.wait.condition);
    } catch (...) {
        run.pollError = std::current_exception();
    }
    run.running = false;
    owner_ = outer;
    if (!run.stopped) return holds;
    End(at);
    return false;
}

void Scheduler::Run(size_t at) {
    const World::Work work;
    // Entries are on the heap, so these references outlast growth of entries_ when the routine
    // starts others. Elements of waiting_ do move, so they are indexed afresh.
    Entry& entry = *entries_[at];
    RoutineRun& run = entry.run;
    waiting_[at].kind = Wait::None;
    Component* const outer = std::exchange(owner_, run.owner);
    run.running = true;
    ++busy_;
    do {
        run.goOn = false;
        run.wait.kind = Wait::None;
        run.innermost.resume();
    } while (run.goOn && !run.stopped);
    run.running = false;
    owner_ = outer;
    // Lowered before End, which can only shorten the lists when no caller further out relies on
    // indices.
    --busy_;
    if (entry.routine.handle_.done()) {
        if (const std::exception_ptr error = entry.routine.handle_.promise().error) {
            Log::Contain("routine", run.owner, [&] { std::rethrow_exception(error); });
        }
        End(at);
    } else if (run.stopped) {
        End(at);
    } else {
        waiting_[at] = {run.wait.kind, waiting_[at].number, run.wait.due, Time::frame()};
    }
}

void Scheduler::Cancel(size_t at) {
    // A coroutine can't be destroyed while it executes, so it is only marked.
    if (entries_[at]->run.running) {
        entries_[at]->run.stopped = true; // ends at its next wait
    } else {
        End(at);
    }
}

void Scheduler::End(size_t at) {
    const World::Work work;
    const std::unique_ptr<Entry> ended = std::move(entries_[at]); // destroying it may start and stop other routines
    --ended->run.owner->routines_;
    waiting_[at].kind = Wait::None;
    ++ended_;
    // Only the last entry can go without shifting others: of three, ending the one at 2 shortens
    // the lists, ending the one at 1 leaves a null until Compact.
    if (busy_ || at + 1 != entries_.size()) return;
    entries_.pop_back();
    waiting_.pop_back();
    --ended_;
}

void Scheduler::Compact() {
    if (busy_) return;
    size_t to = 0;
    for (size_t i = 0; i < entries_.size(); ++i) {
        if (!entries_[i]) continue;
        if (to != i) {
            entries_[to] = std::move(entries_[i]);
            waiting_[to] = waiting_[i];
        }
        ++to;
    }
    entries_.resize(to);
    waiting_.resize(to);
    ended_ = 0;
}

} // namespace Engine
