// The input hub of a scene.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/input/KeyCode.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/gameplay/input/ITouchStateProvider.h"

namespace Olvex::Framework::IO {

class GestureDetector;
class InputButton;
struct Move;

// In each frame it copies fingers and mouse buttons into its slots, steps the gesture detectors and looks for moves of
// the keys. Gameplay code asks it, not the engine, for touches: only here is the left button finger 0 and the right
// one finger 1. A scene has one; a second destroys its own object. Switching it off switches off all touch control.
//
// Each touch has one owner until its finger lifts: the element of a canvas on which it came down, or else the control
// or the gesture that locks or uses it.
//
//     tap_ = InputManager::Add<TapGestureDetector>();     // when started
//     tap_->tap.Add(this, &TargetPicker::HandleTap);
//     InputManager::Remove(tap_);                         // when destroyed
class InputManager : public DynamicBehaviour, public ITouchStateProvider {
public:
    int maxTouchesToProcess = 2; // slots; further fingers are ignored
    float bufferTimeOut = 0.5f;  // seconds after which the presses of a move are forgotten
    float mergeInputTime = 0.1f; // seconds within which presses count as made together
    bool simulateTouchByMouse = true;

    static InputManager* instance() { return instance_.get(); } // or none

    // Without an instance nothing is registered. Handlers may call all of these. What is added is stepped from the
    // next frame on, by the priority that it has then.
    static void Add(std::shared_ptr<GestureDetector> detector);
    template <class Detector>
    static std::shared_ptr<Detector> Add();                               // a new one
    static bool Remove(const std::shared_ptr<GestureDetector>& detector); // and resets it; false when it was not there
    static void RemoveAllGestures();

    static void Add(std::shared_ptr<Move> move);
    static bool Remove(const std::shared_ptr<Move>& move);
    static void RemoveAllMoves();
    static std::shared_ptr<InputButton> CreateButton(std::string name, std::vector<Engine::KeyCode> keys);
    // One that was made before. A scene that can be loaded again keeps its buttons, or the bits would run out.
    static void Add(std::shared_ptr<InputButton> button);

    TouchQuery GetFreeTouches(Engine::TouchPhase phase, const std::optional<Engine::Rect>& boundaryFrame = {},
                              std::span<const Engine::Rect> excludes = {}) override;
    // Also those that are locked or used.
    TouchQuery GetTouches(Engine::TouchPhase phase, const std::optional<Engine::Rect>& boundaryFrame = {});
    std::span<const TouchState> touchStates() const { return *touchStates_; } // by finger

    void Created() override;
    void FrameStep() override;
    void Disabled() override;
    void Destroyed() override;

private:
    // A list that may change while it is walked: what leaves makes a gap, which the next sorting closes.
    template <class T>
    struct Register {
        std::vector<std::shared_ptr<T>> entries;
        bool needsSorting = false;

        void Add(std::shared_ptr<T> entry);
        bool Remove(const std::shared_ptr<T>& entry);
        void Clear();
        template <class Key>
        void SortByFalling(Key key);
        template <class Visit>
        void ForEach(size_t count, Visit visit); // of the first so many
    };

    void CollectTouches();
    void StepGestures();
    void Step(GestureDetector& detector);
    void ResetGesturesAfterGap();
    void ResetGestures();
    void StepMoves();
    bool BufferPresses(); // false when there are none

    static inline Engine::Ref<InputManager> instance_;

    Engine::Transient<std::vector<TouchState>> touchStates_;
    int resetsLeft_ = 0; // one in each frame after the last finger has lifted

    Engine::Transient<Register<GestureDetector>> detectors_;
    TimeWatch gapWatch_;
    bool gesturesAreReset_ = false; // since the last touch

    Engine::Transient<Register<Move>> moves_;
    Engine::Transient<std::vector<std::shared_ptr<InputButton>>> buttons_;
    std::vector<int> presses_; // oldest first, as many as the longest move has
    size_t longestMove_ = 0;
    double lastPressTime_ = 0;
};

template <class Detector>
std::shared_ptr<Detector> InputManager::Add() {
    auto detector = std::make_shared<Detector>();
    Add(detector);
    return detector;
}

} // namespace Olvex::Framework::IO
