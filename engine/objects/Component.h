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

// A component lives on one object from its making to its end; it is made with Object::Add or copied with its object.
// It overrides only the steps it needs, publicly, and only those are called. It holds values and Refs: its copy
// constructor is all that copying a template needs.
class Component : public Tracked {
public:
    Component& operator=(const Component&) = delete;
    ~Component() override = default;

    Object& object() const { return *object_; }
    Place& place() const;

    // Switching a component off stops its steps, not its events or routines.
    bool enabled() const { return enabled_; }
    void setEnabled(bool on);
    bool running() const { return running_; } // enabled on an active object in a running scene

    // The first of a class or interface on the same object, or none; Object finds those above, below and elsewhere.
    template <class T>
    T* Find() const {
        for (Component* each : siblings()) {
            if (T* found = dynamic_cast<T*>(each)) return found;
        }
        return nullptr;
    }
    const std::vector<Component*>& siblings() const; // with itself

    // The first stretch runs at once. Refused and logged when the object is not active.
    RoutineId Start(Routine&& routine);
    void Stop(RoutineId routine);
    void StopRoutines();

    // Takes this one component off its object at the end of the frame.
    void Destroy();
    bool doomed() const { return doomed_; }

    // The steps, in the order of life.
    virtual void Created() {}       // once, when the object is first active; its siblings are there already
    virtual void Enabled() {}       // each time it begins to run
    virtual void Started() {}       // once, at the head of its first frame
    virtual void PhysicsStep() {}   // before each step of the simulation
    virtual void FrameStep() {}     // once a frame
    virtual void LateStep() {}      // once a frame, after routines and animation
    virtual void DeveloperStep() {} // for each event and to draw, on the DeveloperScreen
    virtual void Disabled() {}
    virtual void Destroyed() {}

    // Reports, also to components that are switched off.
    virtual void ContactBegan(const Contact&) {}
    virtual void TriggerEntered(Collider&) {}
    virtual void TriggerStayed(Collider&) {}
    virtual void TriggerLeft(Collider&) {}
    virtual void BecameVisible() {} // a renderer of its object, to any camera
    virtual void BecameInvisible() {}

    // Reports to running components.
    virtual void FocusChanged(bool /*focused*/) {}
    virtual void PauseChanged(bool /*paused*/) {}
    virtual void Quitting() {}
    virtual void BeforeDrawing(Camera&) {} // on the camera's own object
    virtual void AfterDrawing(Camera&) {}  // on the camera's own object
    virtual void FrameDrawn() {}           // after all cameras, anywhere

    // Run after a builder has set the values, to bring them within their limits.
    virtual void ValuesEdited() {}

    // What can be reached by name at run time; see NameTable.
    virtual const NameTable* names() const { return nullptr; }

    const ComponentType& type() const { return *type_; }

protected:
    // As soon as it stands on its object, running or not, a template's too: for what takes a part of the object over.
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
    uint32_t placeInList_[ComponentType::ListCount] = {}; // from 1; 0: not in the list
    bool enabled_ = true;
    bool created_ = false;
    bool running_ = false;
    bool started_ = false;
    bool joining_ = false;  // waits for the next frame to be started and stepped
    uint16_t routines_ = 0; // running ones
    bool doomed_ = false;
};

} // namespace Engine
