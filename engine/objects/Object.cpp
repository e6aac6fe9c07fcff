/*
 * Maintains the tree of objects and leads components through their steps as parts of the tree
 * begin or cease to run. Whether something runs isn't stored per object but found by climbing to
 * the root, so setActive and SetParent compare Runs before and after a change and then call
 * Activate or Deactivate. Created precedes Enabled, and Disabled precedes Destroyed. Steps may
 * change the tree, so loops that call them go by index and check the state again each time.
 * Destroy only marks, queues and silences; End calls the last steps, and the destructor frees the
 * memory.
 */
#include "engine/objects/Object.h"

#include "engine/base/Readable.h"
#include "engine/objects/Scene.h"
#include "engine/objects/TreeCopy.h"
#include "engine/objects/World.h"

namespace Engine {

Object::Object(std::string name, Object* parent) : Tracked(Slots::Take(this)), name(std::move(name)), parent_(parent) {}

Object::~Object() {
    for (Object* child : children_) delete child;
    for (size_t i = components_.size(); i-- > 0;) Delete(*components_[i]);
}

Object& Object::Make(std::string name) {
    auto* made = new Object(std::move(name), nullptr);
    made->Link(nullptr, &Scenes::target());
    return *made;
}

Object& Object::MakeChild(std::string name) {
    // The constructor gets no parent, because Link sets it and also enters the object in the
    // parent's list.
    auto* made = new Object(std::move(name), nullptr);
    made->layer_ = layer_;
    made->Link(this, nullptr);
    return *made;
}

// ---- Properties ----

void Object::setTag(std::string_view tag) { tag_ = tag.empty() ? "Untagged" : tag; }

void Object::setLayer(int layer) {
    if (layer < 0 || layer > 31) throw OutOfRange("a layer lies between 0 and 31, not at " + std::to_string(layer));
    layer_ = layer;
    place_.TellWatchers();
}

// ---- The tree ----

const Object& Object::root() const {
    const Object* root = this;
    while (root->parent_) root = root->parent_;
    return *root;
}

Scene& Object::scene() const { return *root().scene_; }

bool Object::isTemplate() const { return scene().kind() == Scene::Kind::Template; }

bool Object::IsBelow(const Object& other) const {
    for (const Object* each = this; each; each = each->parent_) {
        if (each == &other) return true;
    }
    return false;
}

// For a root this needs `scene_`, so Link sets both pointers before it calls this.
std::vector<Object*>& Object::siblings() const { return parent_ ? parent_->children_ : scene_->roots_; }

void Object::Link(Object* parent, Scene* scene) {
    parent_ = parent;
    // Only a root stores its scene. Objects below find it by climbing, so a whole tree changes
    // scene with one pointer.
    scene_ = parent ? nullptr : scene;
    siblings().push_back(this);
    TellParent();
}

void Object::Unlink() {
    std::vector<Object*>& all = siblings();
    // `base()` lies one past the element found: for index 2 it is begin + 3, and minus 1 leads
    // back to 2. The object must be in the list.
    all.erase(std::find(all.rbegin(), all.rend(), this).base() - 1); // from the end: later ones are removed more often
    TellParent();
}

void Object::TellParent() const {
    if (parent_ && parent_->place_.layout()) parent_->place_.layout()->ContentChanged();
}

void Object::SetParent(Object* parent, bool keepWorldPlace) {
    if (parent == parent_) return;
    if (parent && parent->IsBelow(*this)) {
        throw InvalidOperation("\"" + name + "\" can't become a child of itself or of what is below it");
    }
    const bool ran = Runs();
    const bool wasDoomed = doomed(); // if so, `ran` is false although its components still run
    // Read before Unlink, like the place below. An object that loses its parent becomes a root of
    // this same scene; with a new parent, Link ignores it.
    Scene& scene = this->scene();
    const Vector3 position = place_.position();
    const Quaternion rotation = place_.rotation();
    const Vector3 scale = place_.scale();
    PlaceLayout* layout = place_.layout();
    const Vector2 size = layout ? layout->size() : Vector2::Zero;
    Unlink();
    Link(parent, &scene);
    place_.Touch();
    if (keepWorldPlace) {
        if (layout) layout->setSize(size);
        place_.SetScale(scale);
        place_.Set(position, rotation);
    }
    const bool runs = Runs();
    // What runs both before and after the move gets no steps at all.
    if ((ran && !runs) || wasDoomed) Deactivate();
    // Something moved out from below a doomed object may run again. Its `running_` is still set,
    // so Enable skips Enabled and only queues it for the steps that Destroy took away.
    if (runs && !ran) Activate();
}

size_t Object::index() const {
    const std::vector<Object*>& all = siblings();
    return static_cast<size_t>(std::find(all.begin(), all.end(), this) - all.begin());
}

void Object::setIndex(size_t index) {
    std::vector<Object*>& all = siblings();
    // Removed first, so `index` counts without the object: in a, b, c, moving a to 1 gives b, a,
    // c. Indices past the end put it last.
    std::erase(all, this);
    all.insert(all.begin() + static_cast<std::ptrdiff_t>(std::min(index, all.size())), this);
    TellParent();
}

void Object::SurviveSceneChanges() {
    // A child can't leave its root's scene on its own, so the call does nothing for it.
    if (!atSceneRoot() || scene_->kind() == Scene::Kind::Survivors) return;
    Unlink();
    Link(nullptr, &Scenes::survivors());
}

Object* Object::Child(std::string_view name) const {
    for (Object* child : children_) {
        if (child->name == name) return child;
    }
    return nullptr;
}

Object* Object::FindPath(std::string_view path) const {
    const Object* found = this;
    while (found && !path.empty()) {
        // For "a/b" this is 1: "a" is looked up and two characters go. For the remaining "b" both
        // values are clamped to 1, which empties the path. An empty path gives the object itself.
        const size_t slash = std::min(path.find('/'), path.size());
        found = found->Child(path.substr(0, slash));
        path.remove_prefix(std::min(slash + 1, path.size()));
    }
    return const_cast<Object*>(found);
}

Object* Object::FindNamed(std::string_view name) const {
    std::vector<Object*> all = children_;
    // Goes level by level, so the nearest match wins; the object itself isn't tested. Uses an
    // index because the list grows during the loop.
    for (size_t i = 0; i < all.size(); ++i) {
        if (all[i]->name == name) return all[i];
        all.insert(all.end(), all[i]->children_.begin(), all[i]->children_.end());
    }
    return nullptr;
}

// ---- Components ----

void Object::Attach(Component& component, const ComponentType& type) {
    component.object_ = this;
    component.type_ = &type;
    components_.push_back(&component);
    if (place_.layout()) place_.layout()->ComponentsChanged();
}

void Object::Join(Component& component) {
    if (!scene().running()) return;
    World::Run(component, &Component::ValuesEdited);
    // On an inactive object the component has only had ValuesEdited; Created and Enabled follow
    // when Activate reaches it.
    if (!activeInTree()) return;
    Begin(component);
    Enable(component);
}

void Object::Miss(const std::type_info& type) const {
    throw MissingComponent("\"" + name + "\" has no " + Readable(type));
}

// ---- Life ----

bool Object::doomed() const {
    for (const Object* each = this; each; each = each->parent_) {
        if (each->doomed_) return true;
    }
    return false;
}

bool Object::activeInTree() const {
    const Object* each = this;
    while (each->active_ && !each->doomed_) {
        // Only the root knows the scene, and nothing is active while that scene isn't running.
        if (!each->parent_) return each->scene_->running_;
        each = each->parent_;
    }
    return false;
}

// Stricter than activeInTree by `asleep_`. Created depends on activeInTree and Enabled on this, so
// components in a sleeping tree are created but not enabled.
bool Object::Runs() const {
    if (!activeInTree()) return false;
    for (const Object* each = this; each; each = each->parent_) {
        if (each->asleep_) return false;
    }
    return true;
}

void Object::setActive(bool on) {
    if (active_ == on) return;
    const bool ran = Runs();
    active_ = on;
    TellParent();
    if (ran) {
        // If it ran, the flag can only have gone from on to off, so Runs needn't be asked again.
        Deactivate();
    } else if (Runs()) {
        Activate();
    }
}

void Object::Begin(Component& component) {
    if (component.created_ || component.doomed_) return;
    // Set before the call, so that a step which activates the tree again can't cause a second
    // Created.
    component.created_ = true;
    World::Run(component, &Component::Created);
}

void Object::Enable(Component& component) {
    if (!component.enabled_ || !component.created_ || component.doomed_ || !Runs()) return;
    if (!component.running_) {
        component.running_ = true;
        if (place_.layout()) place_.layout()->ContentChanged();
        World::Run(component, &Component::Enabled);
    }
    // Outside the block above, since a component can have lost its steps while `running_` stayed
    // set. `joining_` prevents a second entry in the queue.
    if (!std::exchange(component.joining_, true)) World::Current().joining_.push_back(&component);
}

void Object::Disable(Component& component) {
    if (!component.running_) return;
    // Cleared before the call, so that a Disabled step which leads here again returns at once.
    component.running_ = false;
    if (PlaceLayout* layout = component.object_->place_.layout()) layout->ContentChanged();
    World::Current().steps_.Remove(component);
    World::Run(component, &Component::Disabled);
}

// First all components are created, then all are enabled. Any of these steps may deactivate parts of the tree again.
void Object::Activate(std::span<Object* const> roots) {
    const TreeList all(roots);
    const auto forEachRunning = [&](auto step) {
        for (size_t at = 0; at < all.size(); ++at) {
            Object& object = all[at];
            // Both conditions are evaluated for each component: a step may add components, which
            // are then included, or deactivate the object, whose remaining components are then
            // skipped.
            for (size_t i = 0; i < object.components_.size() && object.activeInTree(); ++i) {
                step(object, *object.components_[i]);
            }
        }
    };
    forEachRunning([](Object&, Component& component) { Begin(component); });
    forEachRunning([](Object& object, Component& component) { object.Enable(component); });
}

void Object::Activate() {
    Object* const self[] = {this};
    Activate(self);
}

// Disables everything that no longer runs. Any of these steps may activate parts of the tree again.
void Object::Deactivate() {
    ForEachBelow([](Object& object) {
        if (!object.Runs()) ++object.timesSwitchedOff_;
        // If a Disabled step makes the object run again, the remaining components are left as they
        // are.
        for (size_t i = 0; i < object.components_.size() && !object.Runs(); ++i) {
            Component& component = *object.components_[i];
            Disable(component);
            // Done here and not in Disable, because a component that is merely disabled keeps its
            // routines.
            component.StopRoutines();
        }
    });
}

void Object::End(Component& component) {
    Disable(component); // in case a step has moved the object here since Deactivate
    // Without Created there is no Destroyed. Clearing the flag also keeps a repeated End from
    // calling it twice.
    if (!std::exchange(component.created_, false)) return;
    World::Run(component, &Component::Destroyed);
    component.StopRoutines();
}

void Object::End() {
    for (size_t i = 0; i < components_.size(); ++i) End(*components_[i]);
}

// Frees no memory: the objects and components still exist until they are deleted.
void Object::ReleaseSlots() {
    ForEachBelow([](Object& object) {
        for (Component* component : object.components_) Slots::Release(component->slot());
        Slots::Release(object.slot());
    });
}

void Object::Detach(Component& component) {
    std::erase(components_, &component);
    if (PlaceLayout* layout = place_.layout()) {
        layout->ComponentsChanged();
        // The cast to void* gives the start of the whole object. Pointers to two bases of one
        // component can differ, so comparing them directly wouldn't do.
        if (dynamic_cast<void*>(layout) == dynamic_cast<void*>(&component)) place_.LayOut(nullptr);
    }
}

void Object::Delete(Component& component) {
    // Must be found before the destructor runs. With several bases the Component part needn't lie
    // at the start of the memory, which is what operator delete needs.
    void* block = dynamic_cast<void*>(&component);
    component.~Component();
    ::operator delete(block);
}

void Object::Destroy() {
    if (doomed_) return;
    World& world = World::Current();
    // Only the top object is marked; those below it notice by climbing. `running_` isn't touched,
    // so their Disabled is still to come.
    doomed_ = true;
    world.doomedObjects_.push_back(this);
    ForEachBelow([&](Object& object) {
        for (size_t i = 0; i < object.components_.size(); ++i) {
            world.steps_.Remove(*object.components_[i]);
            object.components_[i]->StopRoutines();
        }
    });
}

// ---- Copies ----

Object& Object::Copy() const {
    Object& copy = TreeCopy::Make(*this, nullptr);
    // The copy becomes a root and no longer gets its place through the parent, so position and
    // rotation are set explicitly.
    if (parent_) copy.place_.Set(place_.position(), place_.rotation());
    copy.Enter();
    return copy;
}

Object& Object::Copy(const Vector3& position, const Quaternion& rotation) const {
    Object& copy = TreeCopy::Make(*this, nullptr);
    copy.place_.Set(position, rotation);
    copy.Enter();
    return copy;
}

Object& Object::Copy(Object& parent, bool keepWorldPlace) const {
    Object& copy = TreeCopy::Make(*this, &parent);
    if (keepWorldPlace) copy.place_.Set(place_.position(), place_.rotation());
    copy.Enter();
    return copy;
}

Object& Object::CopyAsleep() const {
    Object& copy = TreeCopy::Make(*this, nullptr);
    if (parent_) copy.place_.Set(place_.position(), place_.rotation());
    copy.asleep_ = true;
    copy.Enter();
    // Must come before setActive: the copy then counts as running, so Deactivate is called and
    // stops routines that Created has started. If it were still asleep, they would go on.
    copy.asleep_ = false;
    copy.setActive(false);
    return copy;
}

void Object::Enter() {
    // Asks activeInTree rather than Runs, so that a sleeping copy gets Created too.
    if (activeInTree()) Activate();
}

} // namespace Engine
