// The running world: its scenes and the frame loop.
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
    Arrivals,          // at the head of the frame: input, answers from outside
    Simulation,        // in each physics step, after the step handlers
    Navigation,        // after the physics steps: agents walk
    Pointers,          // before frame steps: touches act on the canvases
    Animation,         // after frame steps and routines
    InverseKinematics, // after late steps
    Layout,
    Drawing,
    Count
};

class World {
public:
    static World& Current();

    // One frame: starts, physics steps, navigation, touches, frame steps, routines, animation, late steps, inverse
    // kinematics, layout, drawing, end-of-frame routines, destruction, scene changes. An exception in any of it is
    // logged and contained.
    void RunFrame(double seconds) { RunFrame(seconds, seconds); }
    void RunFrame(double realSeconds, double gameSeconds); // game time lags after a stall

    // Adds to what a stage does. The parts of the engine that share one run in the order in which they first came.
    void SetStage(Stage stage, void (*run)());

    // The components that ask for a step, for a part that calls it itself. None stands where one leaves meanwhile.
    const std::vector<Component*>& TakersOf(ComponentType::List step) { return steps_.All(step); }

    // Quitting is a request that the main loop sees.
    void Quit();
    bool quitting() const { return quitting_; }

    // Notices from outside to all running components.
    void NotifyFocus(bool focused);
    void NotifyPause(bool paused);

    // All of a class or interface in the running scenes.
    template <class T>
    std::vector<T*> FindAll(bool alsoInactive = false) const;
    template <class T>
    T* Find(bool alsoInactive = false) const;
    void ForEachRoot(const std::function<void(Object&)>& visit) const;

    Scheduler& routines() { return routines_; }

    // Ends everything: each object is disabled and destroyed. Called before main returns, never by a step.
    void End();

private:
    friend class Component;
    friend class Object;
    friend class Scenes;
    friend class Scheduler;
    friend class StepLists;

    // While one lives, steps may be under way: nothing is deleted, so no scene comes or goes.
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
    std::vector<Ref<Component>> joining_; // enabled since the last frame began: stepped from the next one on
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
