#include "engine/objects/World.h"

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

// An object may have been destroyed together with another one above it.
template <class T>
std::vector<T*> TakeAll(std::vector<Ref<T>>& doomed) {
    std::vector<T*> all;
    for (const Ref<T>& each : std::exchange(doomed, {})) {
        if (each) all.push_back(each.get());
    }
    return all;
}

} // namespace

World& World::Current() {
    static auto* world = new World; // never deleted: static objects may still use it after main
    return *world;
}

void World::Run(Component& component, void (Component::*step)()) noexcept {
    const Work work;
    try {
        (component.*step)();
    } catch (const std::exception& failure) {
        Log::Exception(failure, component.type().name(), &component);
    } catch (...) {
        Log::Error("unknown exception in " + component.type().name(), &component);
    }
}

void World::RunFrame(double realSeconds, double gameSeconds) {
    Time::BeginFrame(realSeconds, gameSeconds);
    RunSteps();
    Scenes::AdvanceLoads();
}

void World::RunSteps() {
    const Work work;
    RunStage(Stage::Arrivals);
    StartNew();
    RunPhysics();
    RunStage(Stage::Navigation);
    RunStage(Stage::Pointers);
    steps_.Walk(ComponentType::Frame, &Component::FrameStep);
    routines_.ResumeFrame();
    RunStage(Stage::Animation);
    steps_.Walk(ComponentType::Late, &Component::LateStep);
    RunStage(Stage::InverseKinematics);
    RunStage(Stage::Layout);
    RunStage(Stage::Drawing);
    steps_.Walk(ComponentType::Drawn, &Component::FrameDrawn);
    routines_.ResumeEndOfFrame();
    Bury();
}

void World::SetStage(Stage stage, void (*run)()) {
    std::vector<void (*)()>& parts = stages_[static_cast<size_t>(stage)];
    if (std::find(parts.begin(), parts.end(), run) == parts.end()) parts.push_back(run);
}

void World::RunStage(Stage stage) {
    const std::vector<void (*)()>& parts = stages_[static_cast<size_t>(stage)];
    for (size_t i = 0; i < parts.size(); ++i) Log::Contain("frame", nullptr, parts[i]);
}

// Started may enable more components. Those are started now too, so that no component gets a step before it is started.
void World::StartNew() {
    const auto isToStep = [](const Component& component) {
        return component.running_ && !component.doomed_ && !component.object().doomed();
    };
    while (!joining_.empty()) {
        std::swap(joining_, starting_);
        for (const Ref<Component>& each : starting_) {
            Component* component = each.get();
            if (!component) continue;
            component->joining_ = false;
            if (!isToStep(*component)) continue;
            if (!std::exchange(component->started_, true)) Run(*component, &Component::Started);
            if (isToStep(*component)) steps_.Add(*component);
        }
        starting_.clear();
    }
}

void World::RunPhysics() {
    while (Time::BeginPhysicsStep()) {
        steps_.Walk(ComponentType::Physics, &Component::PhysicsStep);
        RunStage(Stage::Simulation);
        routines_.ResumePhysicsStep();
    }
    Time::EndPhysicsSteps();
}

// All that is destroyed can be reached until all its Disabled and Destroyed steps have run; then all Refs to it read as
// none at once. If these steps destroy more, that goes in another round. Objects that a Disabled step moves elsewhere
// survive.
void World::Bury() {
    while (!doomedObjects_.empty() || !doomedComponents_.empty()) {
        std::vector<Object*> objects = TakeAll(doomedObjects_);
        const std::vector<Component*> components = TakeAll(doomedComponents_);

        for (Object* object : objects) {
            object->ending_ = true;
            object->Deactivate();
        }
        for (Component* component : components) Object::Disable(*component);
        for (Component* component : components) Object::End(*component);
        for (size_t ended = 0; ended < AddAllBelow(objects);) {
            while (ended < objects.size()) objects[ended++]->End();
        }

        std::reverse(objects.begin(), objects.end()); // children are deleted before their parents
        for (Component* component : components) component->object_->Detach(*component);
        for (Object* object : objects) object->Unlink();
        for (Component* component : components) Slots::Release(component->slot());
        for (Object* object : objects) object->ReleaseSlots();
        for (Component* component : components) Object::Delete(*component);
        for (Object* object : objects) delete object;
    }
}

// Adds all children to the list, so that they are destroyed wherever the last steps move them. Returns the list's size.
size_t World::AddAllBelow(std::vector<Object*>& doomed) {
    const TreeList all(doomed);
    for (size_t i = 0; i < all.size(); ++i) {
        if (std::exchange(all[i].ending_, true)) continue;
        all[i].doomed_ = true;
        doomed.push_back(&all[i]);
    }
    return doomed.size();
}

void World::Notify(const std::function<void(Component&)>& notice) {
    const Work work;
    ForEachRoot([&](Object& root) {
        for (Component* component : root.FindAllBelow<Component>()) {
            if (component->running_) Log::Contain("notice", component, [&] { notice(*component); });
        }
    });
}

void World::NotifyFocus(bool focused) {
    Notify([=](Component& component) { component.FocusChanged(focused); });
}

void World::NotifyPause(bool paused) {
    Notify([=](Component& component) { component.PauseChanged(paused); });
}

void World::ForEachRoot(const std::function<void(Object&)>& visit) const {
    for (Scene* scene : Scenes::running()) {
        const std::vector<Object*> roots = scene->roots(); // a copy, since the visit may change it
        for (Object* root : roots) visit(*root);
    }
}

void World::Quit() { quitting_ = true; }

void World::End() {
    if (Work::underWay()) throw InvalidOperation("a step can't end the world; it can ask to quit");
    Notify([](Component& component) { component.Quitting(); });
    Scenes::End();
}

} // namespace Engine
