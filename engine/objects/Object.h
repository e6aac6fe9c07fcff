// The objects that scenes and templates consist of.
#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Place.h"
#include "engine/objects/TreeList.h"

namespace Engine {

class Scene;

// An object has a name, a tag, a layer, a transform (its Place), and ordered children and components. It belongs to a
// scene, in which it runs, or to a template, which never runs and is only copied.
class Object final : public Tracked {
public:
    // Makes an empty object in the active scene, or in the scene or template that is being built.
    static Object& Make(std::string name = "");
    Object& MakeChild(std::string name = "");

    std::string name;
    const std::string& tag() const { return tag_; } // "Untagged" when it has none
    void setTag(std::string_view tag);
    int layer() const { return layer_; } // 0 to 31
    void setLayer(int layer);
    Place& place() { return place_; }
    const Place& place() const { return place_; }

    // The object's own setting, and whether it really runs: everything above it must be active too, in a running scene.
    bool active() const { return active_; }
    bool activeInTree() const;
    void setActive(bool on);
    uint32_t timesSwitchedOff() const { return timesSwitchedOff_; } // also counts deactivations of objects above it

    // The tree.
    Object* parent() const { return parent_; }
    void setParent(Object* parent) { SetParent(parent, true); }
    void SetParent(Object* parent, bool keepWorldPlace); // false: keeps its local place
    const std::vector<Object*>& children() const { return children_; }
    const Object& root() const;
    bool IsBelow(const Object& other) const; // also true for the object itself
    size_t index() const;                    // among its siblings
    void setIndex(size_t index);
    void MoveFirst() { setIndex(0); }
    void MoveLast() { setIndex(SIZE_MAX); }

    Scene& scene() const;
    bool isTemplate() const;
    bool atSceneRoot() const { return !parent_ && !isTemplate(); }
    void SurviveSceneChanges(); // has no effect on objects that have a parent

    // Adds a component. `configure` is called before its Created step, to set its values.
    template <class T>
    T& Add(const std::function<void(T&)>& configure = nullptr);
    const std::vector<Component*>& components() const { return components_; }

    // Find components by class, base class or interface. Null if there is none.
    template <class T>
    T* Find() const;
    template <class T>
    T& Need() const; // throws MissingComponent if there is none
    template <class T>
    T* FindAbove() const; // the nearest one, beginning with this object
    template <class T>
    T* FindBelow(bool alsoInactive = false) const; // depth first, beginning with this object
    template <class T>
    T* FindInChildren() const; // direct children only
    template <class T>
    std::vector<T*> FindAll() const;
    template <class T>
    std::vector<T*> FindAllBelow(bool alsoInactive = false) const;

    Object* Child(std::string_view name) const;     // a direct child
    Object* FindPath(std::string_view path) const;  // names separated by slashes
    Object* FindNamed(std::string_view name) const; // breadth first, beginning with the children
    template <class Visit>
    void ForEachBelow(Visit&& visit); // depth first, beginning with this object; the visit may change the tree

    // Copy the whole tree, to the original's position, another one, or under a parent. An active copy runs at once.
    Object& Copy() const;
    Object& Copy(const Vector3& position, const Quaternion& rotation) const;
    Object& Copy(Object& parent, bool keepWorldPlace = false) const;
    // Makes an inactive copy whose Created steps have run, so that activating it later takes less time.
    Object& CopyAsleep() const;

    // Destroys the object and everything below it at the end of the frame. Until then all of it can be reached, but its
    // routines end at once, and the only steps it still gets are Disabled and Destroyed.
    void Destroy();
    bool doomed() const; // it or something above it was destroyed

private:
    friend class Component;
    friend class Scene;
    friend class Scenes;
    friend class TreeCopy;
    friend class World;

    Object(std::string name, Object* parent);
    ~Object() override;

    void Attach(Component& component, const ComponentType& type);
    void Join(Component& component); // called after its values have been set
    void Link(Object* parent, Scene* scene);
    void Unlink();
    std::vector<Object*>& siblings() const;
    void TellParent() const; // tells the parent's layout that its children have changed

    bool Runs() const; // active in the tree, and not part of a copy that is asleep
    void Enter();      // starts a new copy, if it is active
    static void Activate(std::span<Object* const> roots);
    void Activate();
    void Deactivate();
    static void Begin(Component& component);
    void Enable(Component& component);
    static void Disable(Component& component);
    static void End(Component& component);
    void End();          // ends all its components
    void ReleaseSlots(); // for the whole tree: all Refs into it read as none then
    void Detach(Component& component);
    static void Delete(Component& component);
    [[noreturn]] void Miss(const std::type_info& type) const;

    Place place_{*this};
    Object* parent_ = nullptr;
    Scene* scene_ = nullptr; // only set for objects without a parent
    std::vector<Object*> children_;
    std::vector<Component*> components_;
    std::string tag_ = "Untagged";
    int layer_ = 0;
    uint32_t timesSwitchedOff_ = 0;
    bool active_ = true;
    bool doomed_ = false;
    bool ending_ = false; // its last steps are running
    bool asleep_ = false; // see CopyAsleep
};

template <class T>
T& Object::Add(const std::function<void(T&)>& configure) {
    const ComponentType& type = ComponentType::Of<T>();
    ComponentBlock block(type);
    T& component = *new (block.memory) T();
    block.Keep();
    Attach(component, type);
    static_cast<Component&>(component).Attached();
    if (configure) configure(component);
    Join(component);
    return component;
}

template <class T>
T* Object::Find() const {
    for (Component* each : components_) {
        if (T* found = dynamic_cast<T*>(each)) return found;
    }
    return nullptr;
}

template <class T>
T& Object::Need() const {
    T* found = Find<T>();
    if (!found) Miss(typeid(T));
    return *found;
}

template <class T>
T* Object::FindAbove() const {
    for (const Object* each = this; each; each = each->parent_) {
        if (T* found = each->Find<T>()) return found;
    }
    return nullptr;
}

template <class T>
T* Object::FindBelow(bool alsoInactive) const {
    if (!active_ && !alsoInactive) return nullptr;
    if (T* found = Find<T>()) return found;
    for (const Object* each : children_) {
        if (T* found = each->FindBelow<T>(alsoInactive)) return found;
    }
    return nullptr;
}

template <class T>
T* Object::FindInChildren() const {
    for (const Object* each : children_) {
        if (T* found = each->Find<T>()) return found;
    }
    return nullptr;
}

template <class T>
std::vector<T*> Object::FindAll() const {
    std::vector<T*> all;
    for (Component* each : components_) {
        if (T* found = dynamic_cast<T*>(each)) all.push_back(found);
    }
    return all;
}

template <class T>
std::vector<T*> Object::FindAllBelow(bool alsoInactive) const {
    std::vector<T*> all;
    const auto collect = [&](const auto& self, const Object& object) -> void {
        if (!object.active_ && !alsoInactive) return;
        for (Component* each : object.components_) {
            if (T* found = dynamic_cast<T*>(each)) all.push_back(found);
        }
        for (const Object* each : object.children_) self(self, *each);
    };
    collect(collect, *this);
    return all;
}

template <class Visit>
void Object::ForEachBelow(Visit&& visit) {
    Object* const self[] = {this};
    const TreeList all(self);
    for (size_t i = 0; i < all.size(); ++i) visit(all[i]);
}

} // namespace Engine
