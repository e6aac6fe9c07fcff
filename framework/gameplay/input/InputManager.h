// Distributes touches and keys to gesture detectors, controls and combinations of keys.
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

// In each frame it copies fingers and mouse buttons into its touch slots, updates the gesture detectors and looks for
// key combinations. Game code must read touches here and not from the engine, since only here the mouse buttons also
// count as fingers: left is 0, right is 1. There is one in a scene; a second one destroys its own object. Disabling it
// disables all touch control.
//
// Each touch has one owner until the finger lifts: the canvas element on which it began, or the control or gesture that
// locks or uses it.
//
//     tap_ = InputManager::Add<TapGestureDetector>();     // when started
//     tap_->tap.Add(this, &TargetPicker::HandleTap);
//     InputManager::Remove(tap_);                         // when destroyed
class InputManager : public DynamicBehaviour, public ITouchStateProvider {
public:
    int maxTouchesToProcess = 2; // the number of touch slots; further fingers are ignored
    float bufferTimeOut = 0.5f;  // seconds after which the key presses of an unfinished combination are forgotten
    float mergeInputTime = 0.1f; // key presses within this time count as simultaneous
    bool simulateTouchByMouse = true;

    static InputManager* instance() { return instance_.get(); } // or none

    // These do nothing without an instance. Handlers may call all of them. What is added takes part from the manager's
    // next FrameStep on; its priority is read then.
    static void Add(std::shared_ptr<GestureDetector> detector);
    template <class Detector>
    static std::shared_ptr<Detector> Add();                               // creates one
    static bool Remove(const std::shared_ptr<GestureDetector>& detector); // also resets it; false if it wasn't there
    static void RemoveAllGestures();

    static void Add(std::shared_ptr<Move> move);
    static bool Remove(const std::shared_ptr<Move>& move);
    static void RemoveAllMoves();
    static std::shared_ptr<InputButton> CreateButton(std::string name, std::vector<Engine::KeyCode> keys);
    // Adds an existing button. A scene that can be loaded again must reuse its buttons, since only 32 can ever be
    // created.
    static void Add(std::shared_ptr<InputButton> button);

    TouchQuery GetFreeTouches(Engine::TouchPhase phase, const std::optional<Engine::Rect>& boundaryFrame = {},
                              std::span<const Engine::Rect> excludes = {}) override;
    // Includes locked and used touches.
    TouchQuery GetTouches(Engine::TouchPhase phase, const std::optional<Engine::Rect>& boundaryFrame = {});
    std::span<const TouchState> touchStates() const { return *touchStates_; } // the index is the finger's number

    void Created() override;
    void FrameStep() override;
    void Disabled() override;
    void Destroyed() override;

private:
    // A list that may change during a loop: removed entries become null and are erased at the next sorting.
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
        void ForEach(size_t count, Visit visit); // of the first `count` entries
    };

    void CollectTouches();
    void StepGestures();
    void Step(GestureDetector& detector);
    void ResetGesturesAfterGap();
    void ResetGestures();
    void StepMoves();
    bool BufferPresses(); // false if no button was pressed

    static inline Engine::Ref<InputManager> instance_;

    Engine::Transient<std::vector<TouchState>> touchStates_;
    int resetsLeft_ = 0; // frames in which the slots are still reset after the last finger has lifted

    Engine::Transient<Register<GestureDetector>> detectors_;
    TimeWatch gapWatch_;
    bool gesturesAreReset_ = false; // there was no touch since the last reset

    Engine::Transient<Register<Move>> moves_;
    Engine::Transient<std::vector<std::shared_ptr<InputButton>>> buttons_;
    std::vector<int> presses_; // oldest first; as many as the longest combination needs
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
