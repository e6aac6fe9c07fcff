// Scenes and templates: what builder functions make.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace Engine {

class Object;

// A set of objects that come and go together. The objects that survive scene changes stand in one of their own, and so
// does each template.
class Scene {
public:
    enum class Kind : uint8_t { Ordinary, Survivors, Template };

    Scene(std::string name, Kind kind) : name_(std::move(name)), kind_(kind) {}
    Scene(const Scene&) = delete;
    Scene& operator=(const Scene&) = delete;
    ~Scene();

    const std::string& name() const { return name_; }
    Kind kind() const { return kind_; }
    bool running() const { return running_; } // not yet while it is being built, a template never
    const std::vector<Object*>& roots() const { return roots_; }

private:
    friend class Object;
    friend class Scenes;

    std::string name_;
    Kind kind_;
    bool running_ = false;
    std::vector<Object*> roots_;
};

enum class SceneLoadMode : uint8_t { Replace, Beside };

// A load that can be watched and held back: progress rests at 0.9 until activation is allowed, then it reaches 1.
class SceneLoad {
public:
    float progress() const { return progress_; }
    bool done() const { return progress_ == 1; }
    bool activationAllowed = true;

private:
    friend class Scenes;

    std::string name_;
    SceneLoadMode mode_ = SceneLoadMode::Replace;
    float progress_ = 0;
};

// The scenes that content registers by name, and those that are loaded.
class Scenes {
public:
    using Builder = void (*)(); // makes objects with Object::Make; they come alive when it returns

    static void Register(const std::string& name, Builder builder);
    static bool CanLoad(const std::string& name);

    // While a step is under way the change comes at the end of the frame, else at once. Replacing destroys everything
    // but the survivors.
    static void Load(const std::string& name, SceneLoadMode mode = SceneLoadMode::Replace);
    static std::shared_ptr<SceneLoad> LoadSlowly(const std::string& name, SceneLoadMode mode = SceneLoadMode::Replace);
    static void Unload(const std::string& name);

    // Objects that never run, as those of a template, and go with the result.
    static std::unique_ptr<Scene> BuildApart(const std::function<void()>& builder, const std::string& name = "");

    // Where new objects go: the scene that last replaced the others, unless another one is made active.
    static Scene& active();
    static bool SetActive(const std::string& name); // false when it is not loaded
    static bool IsLoaded(const std::string& name);
    static size_t count();
    static float timeSinceLoad(); // game seconds since a scene last replaced the others

    // A scene has been loaded, by name: its objects are created and enabled, not yet started.
    static Event<const std::string&>& loaded();

private:
    friend class Object;
    friend class Templates;
    friend class TreeCopy;
    friend class World;

    static Scene& target(); // what is being built, or the active scene
    static Scene& survivors();
    static std::vector<Scene*> running();
    static void Build(Scene& scene, const std::function<void()>& builder);
    static void Change(const std::string& name, SceneLoadMode mode);
    static void Empty(Scene& scene);
    static void Close(Scene& scene);
    static void AdvanceLoads();
    static void End();
};

// Objects that never run and are there to be copied.
class Templates {
public:
    // The builder makes one object without a parent; it runs when the template is first asked for.
    static void Register(const std::string& name, Scenes::Builder builder);
    static Object* Find(const std::string& name); // none when it isn't registered
    static Object& at(const std::string& name);   // an error when it isn't registered

    // One without a name, made on the spot. It lives as long as the program.
    static Object& Make(const std::function<void()>& builder);

private:
    static std::unique_ptr<Scene> Build(const std::string& name, const std::function<void()>& builder);
};

} // namespace Engine
