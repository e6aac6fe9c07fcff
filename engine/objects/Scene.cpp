/*
 * Keeps the loaded scenes, the templates and the builder functions registered for both by name. A
 * load makes an empty scene, lets its builder fill it and only then sets it running and activates
 * its objects; a close destroys the objects before the scene itself goes. While world work is
 * under way, loads and unloads are queued, and AdvanceLoads carries them out later. Templates are
 * filled by the same Build step, but into scenes of their own that are not in the list of loaded
 * ones. All of it shares one State.
 */
#include "engine/objects/Scene.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

struct State {
    std::map<std::string, Scenes::Builder> sceneBuilders;
    std::map<std::string, Scenes::Builder> templateBuilders;
    std::vector<std::unique_ptr<Scene>> scenes;
    std::map<std::string, std::unique_ptr<Scene>> templates;
    std::vector<std::unique_ptr<Scene>> namelessTemplates;
    // Not in `scenes`, so a Replace load doesn't close it, and neither lookups by name nor count()
    // include it.
    Scene survivors{"Survivors", Scene::Kind::Survivors};
    Scene* active = nullptr;
    Scene* building = nullptr;
    std::vector<std::shared_ptr<SceneLoad>> loads; // not finished, in the order of the calls
    std::vector<std::string> unloads;
    double loadedAt = 0;
    bool ending = false; // objects that are made from now on never run
    Event<const std::string&> loaded;
};

State& state() {
    static auto* state = new State; // never deleted: static objects may still use it after main
    return *state;
}

// If several scenes have the same name, the one loaded first is found.
Scene* FindScene(const std::string& name) {
    for (const auto& scene : state().scenes) {
        if (scene->name() == name) return scene.get();
    }
    return nullptr;
}

} // namespace

// ---- Scene ----

Scene::~Scene() {
    // All trees give up their slots before the first is deleted, so a Ref from one tree into
    // another already reads as none while the objects are being deleted.
    for (Object* root : roots_) root->ReleaseSlots();
    for (Object* root : roots_) delete root;
}

// ---- Scenes ----

void Scenes::Register(const std::string& name, Builder builder) { state().sceneBuilders[name] = builder; }

bool Scenes::CanLoad(const std::string& name) { return state().sceneBuilders.contains(name); }

void Scenes::Load(const std::string& name, SceneLoadMode mode) {
    if (World::Work::underWay()) {
        // Starting at 0.9 skips the first of the two AdvanceLoads passes that a slow load takes.
        // An unknown name throws here too, inside LoadSlowly.
        LoadSlowly(name, mode)->progress_ = 0.9f;
    } else if (CanLoad(name)) {
        Change(name, mode);
    } else {
        throw ArgumentError("there is no scene \"" + name + "\"");
    }
}

std::shared_ptr<SceneLoad> Scenes::LoadSlowly(const std::string& name, SceneLoadMode mode) {
    if (!CanLoad(name)) throw ArgumentError("there is no scene \"" + name + "\"");
    auto load = std::make_shared<SceneLoad>();
    load->name_ = name;
    load->mode_ = mode;
    state().loads.push_back(load);
    return load;
}

void Scenes::Unload(const std::string& name) {
    if (World::Work::underWay()) {
        state().unloads.push_back(name);
    } else if (Scene* scene = FindScene(name)) {
        Close(*scene);
    }
}

std::unique_ptr<Scene> Scenes::BuildApart(const std::function<void()>& builder, const std::string& name) {
    auto scene = std::make_unique<Scene>(name, Scene::Kind::Template);
    Build(*scene, builder);
    return scene;
}

Scene& Scenes::active() {
    State& all = state();
    // Made on demand, so that objects can be made before a scene is loaded.
    if (!all.active) {
        all.active = all.scenes.emplace_back(std::make_unique<Scene>("", Scene::Kind::Ordinary)).get();
        all.active->running_ = !all.ending;
    }
    return *all.active;
}

bool Scenes::SetActive(const std::string& name) {
    Scene* scene = FindScene(name);
    if (scene) state().active = scene;
    return scene;
}

bool Scenes::IsLoaded(const std::string& name) { return FindScene(name); }

size_t Scenes::count() { return state().scenes.size(); }

float Scenes::timeSinceLoad() { return static_cast<float>(Time::exactNow() - state().loadedAt); }

Event<const std::string&>& Scenes::loaded() { return state().loaded; }

Scene& Scenes::target() { return state().building ? *state().building : active(); }

Scene& Scenes::survivors() {
    // Set on each call, because Empty leaves it false after End.
    state().survivors.running_ = !state().ending;
    return state().survivors;
}

std::vector<Scene*> Scenes::running() {
    std::vector<Scene*> running{&survivors()};
    for (const auto& scene : state().scenes) {
        if (scene->running_) running.push_back(scene.get());
    }
    return running;
}

void Scenes::Build(Scene& scene, const std::function<void()>& builder) {
    // Builds can nest, as when a scene's builder looks up a template that isn't built yet. The
    // outer target comes back even if the inner builder throws.
    struct Restore {
        Scene* outer = state().building;
        ~Restore() { state().building = outer; }
    } restore;
    state().building = &scene;
    builder();
    // Runs after the whole builder, so that ValuesEdited finds the finished tree; components of
    // inactive objects are included.
    for (Object* root : scene.roots_) {
        for (Component* component : root->FindAllBelow<Component>(true)) {
            World::Run(*component, &Component::ValuesEdited);
        }
    }
}

void Scenes::Change(const std::string& name, SceneLoadMode mode) {
    const World::Work work;
    State& all = state();
    if (mode == SceneLoadMode::Replace) {
        // While no scene is active, an object made by the last steps can get a new nameless scene
        // from active(). The loop closes that one as well, because it tests the list again each
        // time.
        all.active = nullptr;
        while (!all.scenes.empty()) Close(*all.scenes.front());
        all.loadedAt = Time::exactNow();
    }
    Scene& scene = *all.scenes.emplace_back(std::make_unique<Scene>(name, Scene::Kind::Ordinary));
    if (!all.active) all.active = &scene;
    Log::Contain(("scene " + name).c_str(), nullptr, [&] { Build(scene, all.sceneBuilders.at(name)); });
    scene.running_ = true;
    Object::Activate(std::vector<Object*>(scene.roots_)); // steps may add more
    Log::Contain("scene loaded", nullptr, [&] { all.loaded(name); });
}

// The last steps of the objects may make new ones, which the next round destroys. Objects that are made after the first
// round never run, so they make no others and the loop ends.
void Scenes::Empty(Scene& scene) {
    do {
        for (Object* root : std::vector<Object*>(scene.roots_)) root->Destroy();
        World::Current().Bury();
        scene.running_ = false;
    } while (!scene.roots_.empty());
}

void Scenes::Close(Scene& scene) {
    Empty(scene);
    State& all = state();
    // Up to here the scene stays in the list, so last steps can still find it by name. The erase
    // below deletes it, and the reference must not be used after that.
    if (all.active == &scene) all.active = nullptr;
    std::erase_if(all.scenes, [&](const auto& each) { return each.get() == &scene; });
    if (!all.active && !all.scenes.empty()) all.active = all.scenes.front().get();
}

void Scenes::AdvanceLoads() {
    State& all = state();
    for (const std::string& name : std::exchange(all.unloads, {})) Unload(name);
    // The loop runs on a copy, as the erase below and loads requested by a new scene's steps
    // change the list.
    for (const std::shared_ptr<SceneLoad>& load : std::vector(all.loads)) {
        if (load->progress_ < 0.9f) {
            load->progress_ = 0.9f;
        } else if (load->activationAllowed) {
            std::erase(all.loads, load);
            Change(load->name_, load->mode_);
            load->progress_ = 1;
        }
    }
}

void Scenes::End() {
    State& all = state();
    all.ending = true;
    while (!all.scenes.empty()) Close(*all.scenes.front());
    Empty(all.survivors);
    while (!all.scenes.empty()) Close(*all.scenes.front()); // made by the last steps of the survivors
    all.loads.clear();
    all.unloads.clear();
    all.ending = false;
    // Templates go after all the scenes, so that last steps can still copy them.
    all.templates.clear();
    all.namelessTemplates.clear();
}

// ---- Templates ----

std::unique_ptr<Scene> Templates::Build(const std::string& name, const std::function<void()>& builder) {
    std::unique_ptr<Scene> scene = Scenes::BuildApart(builder, name);
    if (scene->roots().size() != 1) {
        throw InvalidOperation("the template \"" + name + "\" needs one object without a parent");
    }
    return scene;
}

void Templates::Register(const std::string& name, Scenes::Builder builder) { state().templateBuilders[name] = builder; }

Object* Templates::Find(const std::string& name) {
    State& all = state();
    const auto made = all.templates.find(name);
    // A template whose root object is gone counts as not made and is built again. That is why the
    // result is stored with insert_or_assign: a plain insert would keep the empty scene.
    if (made != all.templates.end() && !made->second->roots().empty()) return made->second->roots().front();
    const auto builder = all.templateBuilders.find(name);
    if (builder == all.templateBuilders.end()) return nullptr;
    return all.templates.insert_or_assign(name, Build(name, builder->second)).first->second->roots().front();
}

Object& Templates::at(const std::string& name) {
    Object* found = Find(name);
    if (!found) throw ArgumentError("there is no template \"" + name + "\"");
    return *found;
}

// Each call builds a new template, which is kept until End.
Object& Templates::Make(const std::function<void()>& builder) {
    return *state().namelessTemplates.emplace_back(Build("", builder))->roots().front();
}

} // namespace Engine
