// Routines: coroutines that wait, and are resumed by the frame loop.
//
//     Routine Door::Open() {
//         co_await Seconds(0.5);
//         while (!open()) {
//             Turn(Time::frameTime());
//             co_await NextFrame();
//         }
//     }
//     Start(Open());
//
// A routine takes its parameters by value; only `this`, values and Refs stay valid across a wait. `co_await` must stand
// alone or initialise a local variable, with no `[`, `{` or `?` in the same statement.
#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <type_traits>
#include <utility>

#include "engine/objects/RoutineId.h"

namespace Engine {

class Component;

// What a routine waits for.
struct Wait {
    enum Kind : uint8_t { None, NextFrame, EndOfFrame, PhysicsStep, GameTime, RealTime, Condition };

    Kind kind = None;
    double due = 0;                // GameTime, RealTime
    bool (*poll)(void*) = nullptr; // Condition
    void* condition = nullptr;     // its argument
};

// A started routine, together with the routines that it awaits. Only the innermost one is resumed.
struct RoutineRun {
    std::coroutine_handle<> innermost;
    Wait wait;
    std::exception_ptr pollError;
    Component* owner = nullptr;
    bool goOn = false; // the innermost routine has changed: resume it at once
    bool running = false;
    bool stopped = false;
};

class [[nodiscard]] Routine {
public:
    struct promise_type {
        RoutineRun* run = nullptr;
        std::coroutine_handle<> caller;
        std::exception_ptr error;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct Final {
                bool await_ready() noexcept { return false; }
                void await_suspend(std::coroutine_handle<promise_type> ended) noexcept {
                    const promise_type& promise = ended.promise();
                    if (!promise.caller) return;
                    promise.run->innermost = promise.caller;
                    promise.run->goOn = true;
                }
                void await_resume() noexcept {}
            };
            return Final{};
        }
        void return_void() {}
        void unhandled_exception() { error = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    explicit Routine(Handle handle) : handle_(handle) {}
    Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
    Routine(const Routine&) = delete;
    Routine& operator=(const Routine&) = delete;
    ~Routine() {
        if (handle_) handle_.destroy();
    }

    // A routine that another one awaits runs as a part of it. The scheduler's loop switches between them; resuming one
    // directly from the other would use up the stack in builds without optimisation.
    bool await_ready() const { return false; }
    void await_suspend(Handle caller) {
        promise_type& promise = handle_.promise();
        promise.run = caller.promise().run;
        promise.caller = caller;
        promise.run->innermost = handle_;
        promise.run->goOn = true;
    }
    void await_resume() {
        if (handle_.promise().error) std::rethrow_exception(handle_.promise().error);
    }

private:
    friend class Scheduler;

    Handle handle_;
};

// ---- Waits ----

class WaitStep {
public:
    explicit WaitStep(Wait wait) : wait_(wait) {}
    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle routine) { routine.promise().run->wait = wait_; }
    void await_resume() {}

private:
    Wait wait_;
};

inline WaitStep NextFrame() { return WaitStep({Wait::NextFrame}); }
inline WaitStep EndOfFrame() { return WaitStep({Wait::EndOfFrame}); }
inline WaitStep NextPhysicsStep() { return WaitStep({Wait::PhysicsStep}); }
WaitStep Seconds(double seconds);     // of game time; with 0 it still waits for the next frame
WaitStep RealSeconds(double seconds); // of real time, independent of Time::scale

// Waits until a condition holds, which is checked at once and then once a frame. Takes a function, an object with
// `done()`, or a pointer or Ref to such an object. Unless it can be destroyed trivially, it must be a local variable of
// the routine.
template <class Poll>
class Until {
public:
    explicit Until(Poll& poll) : poll_(&poll) {}
    explicit Until(Poll&& poll) : own_(poll), poll_(nullptr) {
        static_assert(std::is_trivially_destructible_v<Poll>, "GCC 12 destroys such a temporary twice");
    }

    bool await_ready() { return Ask(); }
    void await_suspend(Routine::Handle routine) {
        run_ = routine.promise().run;
        run_->wait = {Wait::Condition, 0, [](void* self) { return static_cast<Until*>(self)->Ask(); }, this};
    }
    void await_resume() {
        if (run_ && run_->pollError) std::rethrow_exception(std::exchange(run_->pollError, {}));
    }

private:
    struct Nothing {};
    using Own = std::conditional_t<std::is_trivially_destructible_v<Poll>, Poll, Nothing>;

    bool Ask() {
        Poll* poll = poll_;
        if constexpr (std::is_trivially_destructible_v<Poll>) {
            if (!poll) poll = &own_;
        }
        if constexpr (requires { (*poll)(); }) {
            return (*poll)();
        } else if constexpr (requires { (*poll)->done(); }) {
            return (*poll)->done();
        } else {
            return poll->done();
        }
    }

    union {
        Own own_;
    };
    Poll* poll_;
    RoutineRun* run_ = nullptr;
};

// Waits until a started routine has ended, for whatever reason. For one that was never started it doesn't wait.
struct RoutineEnd {
    uint32_t number;
    bool done() const;
};
inline Until<RoutineEnd> Ended(RoutineId routine) { return Until<RoutineEnd>(RoutineEnd{routine.number()}); }

} // namespace Engine
