/*
 * Times whole frames in which two fingers move over ten gesture detectors, and counts allocations
 * and events. The detectors are added to InputManager and listeners are hung on six of them, which
 * all end in Owner::Hear. The fingers go down once everything is listening, a hundred frames pass
 * untimed, and the fingers are lifted before the world ends.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "framework/gameplay/input/InputManager.h"
#include "framework/gameplay/input/gestures/DragGestureDetector.h"
#include "framework/gameplay/input/gestures/HoldGestureDetector.h"
#include "framework/gameplay/input/gestures/RotationGestureDetector.h"
#include "framework/gameplay/input/gestures/ScaleGestureDetector.h"
#include "framework/gameplay/input/gestures/SwipeGestureDetector.h"
#include "framework/gameplay/input/gestures/TapGestureDetector.h"
#include "tests/Allocations.h"

using namespace Olvex::Framework::IO;
using Engine::Input;
using namespace Olvex::Testing;

namespace {

struct Owner : Engine::Component {
    int events = 0;

    template <class Args>
    void Hear(GestureDetector&, const Args&) {
        // The arguments are a template parameter, so drags, rotations and scalings share one
        // counter.
        ++events;
    }
};

// A whole frame, with the fingers' way through Input. Six of the detectors report in each.
void TenDetectorsTwoFingers(benchmark::State& state) {
    Engine::Object::Make().Add<InputManager>();
    Owner& owner = Engine::Object::Make().Add<Owner>();
    // Two detectors for one finger and two for two make four. With the six below there are ten,
    // and those that have a listener are these four, the rotation and the scale.
    for (const int fingers : {1, 2}) {
        const std::shared_ptr<TranslationGestureDetector> both[] = {InputManager::Add<DragGestureDetector>(),
                                                                    InputManager::Add<TouchGestureDetector>()};
        for (const auto& each : both) {
            each->setFingerCount(fingers);
            each->drag.Add(&owner, &Owner::Hear<DragGestureEventArgs>);
        }
    }
    InputManager::Add<RotationGestureDetector>()->rotate.Add(&owner, &Owner::Hear<RotationGestureEventArgs>);
    InputManager::Add<ScaleGestureDetector>()->scale.Add(&owner, &Owner::Hear<ScaleGestureEventArgs>);
    InputManager::Add<TapGestureDetector>();
    InputManager::Add<EngineTapGestureDetector>()->setTapCount(2);
    InputManager::Add<HoldGestureDetector>();
    InputManager::Add<SwipeGestureDetector>();

    Input::PutFinger(0, {100, 100});
    Input::PutFinger(1, {300, 100});
    int frames = 0;
    const auto frame = [&] {
        Engine::World::Current().RunFrame(1.0 / 60);
        // Goes from 2 to 20, then to 1 and up again, so it differs from frame to frame and the
        // fingers never rest.
        const auto way = static_cast<float>(++frames % 20 + 1);
        Input::MoveFinger(0, {100 + way, 100 + way});
        // The first finger moves diagonally and this one straight and faster: with a way of 2 they
        // are at (102, 102) and (300, 106). So both their distance and their angle change. The
        // frame has already run, so the next one sees the move.
        Input::MoveFinger(1, {300, 100 + 3 * way});
    };
    for (int i = 0; i < 100; ++i) frame();
    // Drops the events of the warm-up, so that the average is over the timed frames alone.
    owner.events = 0;
    const size_t before = allocations();
    for (auto _ : state) frame();
    Report(state, "allocations", static_cast<double>(allocations() - before), 0);
    LimitTime(state, 2000);
    state.counters["events"] = benchmark::Counter(owner.events, benchmark::Counter::kAvgIterations);

    // The last two frames run without fingers, while the detectors and their owner still exist.
    Input::ReleaseAll();
    for (int i = 0; i < 2; ++i) Engine::World::Current().RunFrame(1);
    Engine::World::Current().End();
}
BENCHMARK(TenDetectorsTwoFingers);

} // namespace
