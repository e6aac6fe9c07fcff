// The running world: all scenes, and the frame loop.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scheduler.h"
#include "engine/objects/StepLists.h"

namespace Engine {

// What other parts of the engine do in a frame, in this order.
enum class Stage : uint8_t {
    Arrivals,          // at the beginning of the frame: input, and answers from the network
    Simulation,        // in each physics step, after the components' PhysicsStep
    Navigation,        // after the physics steps: moves agents
    Pointers,          // before FrameStep: passes touches on to canvases
    Animation,         // after FrameStep and the routines
    InverseKinematics, // after LateStep
    Layout,
    Drawing,
    Count
};

class World {
public:
    static World& Current();

    // Runs one frame: starts, physics steps, navigation, touches, frame steps, routines, animation, late steps, inverse
    // kinematics, layout, drawing, end-of-frame routines, destruction, scene changes. Exceptions are caught and logged.
    void RunFrame(double seconds) { RunFrame(seconds, seconds); }
    void RunFrame(double realSeconds, double gameSeconds); // after a stall game time advances less

    // Adds a function to a stage. Functions of the same stage run in the order in which they were first added.
    void SetStage(Stage stage, void (*run)());

    // The components that override a step, for code that calls it itself. An entry becomes null if its component is
    // removed.
    const std::vector<Component*>& TakersOf(ComponentType::List step) { return steps_.All(step); }

    // Asks the main loop to end the program.
    void Quit();
    bool quitting() const { return quitting_; }

    // Tell all running components of something that happened outside.
    void NotifyFocus(bool focused);
    void NotifyPause(bool paused);

    // Search the running scenes for components of a class or interface.
    template <class T>
    std::vector<T*> FindAll(bool alsoInactive = false) const;
    template <class T>
    T* Find(bool alsoInactive = false) const;
    void ForEachRoot(const std::function<void(Object&)>& visit) const;

    Scheduler& routines() { return routines_; }

    // Disables and destroys all objects. Called before main returns, never by a step.
    void End();

private:
    friend class Component;
    friend class Object;
    friend class Scenes;
    friend class Scheduler;
    friend class StepLists;

    // While an object of this class exists, steps may be running: scenes are neither loaded nor unloaded then.
    class Work {
    public:
        Work() { ++count_; }
        Work(const Work&) = delete;
        ~Work() { --count_; }
        static bool underWay() { return count_ > 0; }

    private:
        static inline int count_ = 0;
    };

    World() = default;

    static void Run(Component& component, void (Component::*step)()) noexcept;
    void RunStage(Stage stage);
    void RunSteps();
    void StartNew();
    void RunPhysics();
    void Bury();
    static size_t AddAllBelow(std::vector<Object*>& doomed);
    void Notify(const std::function<void(Component&)>& notice);

    StepLists steps_;
    Scheduler routines_;
    std::vector<Ref<Component>> joining_; // enabled since the last frame began; they get steps from the next one on
    std::vector<Ref<Component>> starting_;
    std::vector<Ref<Object>> doomedObjects_;
    std::vector<Ref<Component>> doomedComponents_;
    std::vector<void (*)()> stages_[static_cast<size_t>(Stage::Count)];
    bool quitting_ = false;
};

template <class T>
std::vector<T*> World::FindAll(bool alsoInactive) const {
    std::vector<T*> all;
    ForEachRoot([&](Object& root) {
        const std::vector<T*> found = root.FindAllBelow<T>(alsoInactive);
        all.insert(all.end(), found.begin(), found.end());
    });
    return all;
}

template <class T>
T* World::Find(bool alsoInactive) const {
    T* found = nullptr;
    ForEachRoot([&](Object& root) {
        if (!found) found = root.FindBelow<T>(alsoInactive);
    });
    return found;
}

} // namespace Engine
