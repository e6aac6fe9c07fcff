// The base of everything that is attached to an object.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/objects/ComponentType.h"
#include "engine/objects/RoutineId.h"

namespace Engine {

class Camera;
class Collider;
class NameTable;
class Object;
class Place;
class Routine;
struct Contact;

// A component belongs to one object for its whole life. It is made with Object::Add, or copied with its object. Derived
// classes override only the steps that they need, as public members; no others are called. Their members are values and
// Refs, so that the copy constructor is enough to copy a template.
class Component : public Tracked {
public:
    Component& operator=(const Component&) = delete;
    ~Component() override = default;

    Object& object() const { return *object_; }
    Place& place() const;

    // Disabling a component stops its steps, but not its events and routines.
    bool enabled() const { return enabled_; }
    void setEnabled(bool on);
    bool running() const { return running_; } // enabled on an active object in a running scene

    // The first component of a class or interface on the same object, or none. Object searches above, below and
    // elsewhere.
    template <class T>
    T* Find() const {
        for (Component* each : siblings()) {
            if (T* found = dynamic_cast<T*>(each)) return found;
        }
        return nullptr;
    }
    const std::vector<Component*>& siblings() const; // including this one

    // Runs the routine up to its first wait. If the object isn't active, this is refused and logged.
    RoutineId Start(Routine&& routine);
    void Stop(RoutineId routine);
    void StopRoutines();

    // Removes only this component from its object, at the end of the frame.
    void Destroy();
    bool doomed() const { return doomed_; }

    // The steps, in the order in which they happen.
    virtual void Created() {}       // once, when the object is first active; all its components exist by then
    virtual void Enabled() {}       // whenever it begins to run
    virtual void Started() {}       // once, at the beginning of its first frame
    virtual void PhysicsStep() {}   // before each step of the simulation
    virtual void FrameStep() {}     // once a frame
    virtual void LateStep() {}      // once a frame, after routines and animation
    virtual void DeveloperStep() {} // on the DeveloperScreen: for each event, and to draw
    virtual void Disabled() {}
    virtual void Destroyed() {}

    // Reports that disabled components get too.
    virtual void ContactBegan(const Contact&) {}
    virtual void TriggerEntered(Collider&) {}
    virtual void TriggerStayed(Collider&) {}
    virtual void TriggerLeft(Collider&) {}
    virtual void BecameVisible() {} // a renderer of its object is seen by some camera
    virtual void BecameInvisible() {}

    // Reports to running components.
    virtual void FocusChanged(bool /*focused*/) {}
    virtual void PauseChanged(bool /*paused*/) {}
    virtual void Quitting() {}
    virtual void BeforeDrawing(Camera&) {} // on the camera's own object
    virtual void AfterDrawing(Camera&) {}  // on the camera's own object
    virtual void FrameDrawn() {}           // after all cameras, for components on any object

    // Called after a builder has set the values, to correct those outside their limits.
    virtual void ValuesEdited() {}

    // The members that can be used by name at run time; see NameTable.
    virtual const NameTable* names() const { return nullptr; }

    const ComponentType& type() const { return *type_; }

protected:
    // Called as soon as the component is on its object, even if it is disabled or part of a template.
    virtual void Attached() {}

    Component() : Tracked(ComponentBlock::Adopt()) {}
    Component(const Component& other) : Tracked(ComponentBlock::Adopt()), enabled_(other.enabled_) {}

private:
    friend class Object;
    friend class Scenes;
    friend class Scheduler;
    friend class StepLists;
    friend class TreeCopy;
    friend class World;

    Object* object_ = nullptr;
    const ComponentType* type_ = nullptr;
    uint32_t placeInList_[ComponentType::ListCount] = {}; // index in each list, plus 1; 0: not in the list
    bool enabled_ = true;
    bool created_ = false;
    bool running_ = false;
    bool started_ = false;
    bool joining_ = false;  // will be started and get steps from the next frame on
    uint16_t routines_ = 0; // number of running ones
    bool doomed_ = false;
};

} // namespace Engine
