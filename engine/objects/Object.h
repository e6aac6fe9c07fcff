// The things that scenes and templates are made of.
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

// An object has a name, a tag, a layer, a place, children in order and components in order. It belongs to a scene and
// runs there, or to a template, which never runs and is there to be copied.
class Object final : public Tracked {
public:
    // An empty object in the active scene; in a builder function, in what is being built.
    static Object& Make(std::string name = "");
    Object& MakeChild(std::string name = "");

    std::string name;
    const std::string& tag() const { return tag_; } // "Untagged" when it has none
    void setTag(std::string_view tag);
    int layer() const { return layer_; } // 0 to 31
    void setLayer(int layer);
    Place& place() { return place_; }
    const Place& place() const { return place_; }

    // The object's own flag, and whether it runs: all above it are active too, in a running scene.
    bool active() const { return active_; }
    bool activeInTree() const;
    void setActive(bool on);
    uint32_t timesSwitchedOff() const { return timesSwitchedOff_; } // itself or with what is above it

    // The tree.
    Object* parent() const { return parent_; }
    void setParent(Object* parent) { SetParent(parent, true); }
    void SetParent(Object* parent, bool keepWorldPlace); // else it keeps its local place
    const std::vector<Object*>& children() const { return children_; }
    const Object& root() const;
    bool IsBelow(const Object& other) const; // or the same
    size_t index() const;                    // among its siblings
    void setIndex(size_t index);
    void MoveFirst() { setIndex(0); }
    void MoveLast() { setIndex(SIZE_MAX); }

    Scene& scene() const;
    bool isTemplate() const;
    bool atSceneRoot() const { return !parent_ && !isTemplate(); }
    void SurviveSceneChanges(); // honoured only at the root of a scene

    // Adds a component. The values that `configure` sets are there before its created step.
    template <class T>
    T& Add(const std::function<void(T&)>& configure = nullptr);
    const std::vector<Component*>& components() const { return components_; }

    // Components by class, base class or interface; none when there is none.
    template <class T>
    T* Find() const;
    template <class T>
    T& Need() const; // MissingComponent when there is none
    template <class T>
    T* FindAbove() const; // the nearest, beginning with itself
    template <class T>
    T* FindBelow(bool alsoInactive = false) const; // depth first, beginning with itself
    template <class T>
    T* FindInChildren() const; // direct children only
    template <class T>
    std::vector<T*> FindAll() const;
    template <class T>
    std::vector<T*> FindAllBelow(bool alsoInactive = false) const;

    Object* Child(std::string_view name) const;     // a direct child
    Object* FindPath(std::string_view path) const;  // names parted by slashes
    Object* FindNamed(std::string_view name) const; // breadth first, beginning with its children
    template <class Visit>
    void ForEachBelow(Visit&& visit); // depth first, beginning with itself; the visit may change the tree

    // Copies of the whole tree, alive on return: where the original stands, at a place, or under a parent.
    Object& Copy() const;
    Object& Copy(const Vector3& position, const Quaternion& rotation) const;
    Object& Copy(Object& parent, bool keepWorldPlace = false) const;
    // An inactive copy whose created steps have run: only its enabled steps wait until it is switched on.
    Object& CopyAsleep() const;

    // Takes effect at the end of the frame. Until then all of the tree can be reached, but no step of it begins and no
    // routine of it goes on.
    void Destroy();
    bool doomed() const; // it, or something above it

private:
    friend class Component;
    friend class Scene;
    friend class Scenes;
    friend class TreeCopy;
    friend class World;

    Object(std::string name, Object* parent);
    ~Object() override;

    void Attach(Component& component, const ComponentType& type);
    void Join(Component& component); // after its values have been set
    void Link(Object* parent, Scene* scene);
    void Unlink();
    std::vector<Object*>& siblings() const;
    void TellParent() const; // whose children have changed

    bool Runs() const; // active in the tree, and not a copy that is asleep
    void Enter();      // a copy begins to live
    static void Activate(std::span<Object* const> roots);
    void Activate();
    void Deactivate();
    static void Begin(Component& component);
    void Enable(Component& component);
    static void Disable(Component& component);
    static void End(Component& component);
    void End();          // all its components
    void ReleaseSlots(); // of the whole tree: from now on all of it reads as none
    void Detach(Component& component);
    static void Delete(Component& component);
    [[noreturn]] void Miss(const std::type_info& type) const;

    Place place_{*this};
    Object* parent_ = nullptr;
    Scene* scene_ = nullptr; // at a root only
    std::vector<Object*> children_;
    std::vector<Component*> components_;
    std::string tag_ = "Untagged";
    int layer_ = 0;
    uint32_t timesSwitchedOff_ = 0;
    bool active_ = true;
    bool doomed_ = false;
    bool ending_ = false; // its last steps come now
    bool asleep_ = false;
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
