// Scenes and templates: what builder functions make.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace Engine {

class Object;

// A set of objects that are loaded and destroyed together. Objects that survive scene changes have a scene of their
// own, and so does each template.
class Scene {
public:
    enum class Kind : uint8_t { Ordinary, Survivors, Template };

    Scene(std::string name, Kind kind) : name_(std::move(name)), kind_(kind) {}
    Scene(const Scene&) = delete;
    Scene& operator=(const Scene&) = delete;
    ~Scene();

    const std::string& name() const { return name_; }
    Kind kind() const { return kind_; }
    bool running() const { return running_; } // false while it is being built, and always for a template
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

// The loading of a scene, to be watched and delayed. Progress stays at 0.9 until activation is allowed; then it is 1.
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

// Scenes are registered by name, and loaded by that name.
class Scenes {
public:
    using Builder = void (*)(); // makes objects with Object::Make, which become active when it returns

    static void Register(const std::string& name, Builder builder);
    static bool CanLoad(const std::string& name);

    // During a frame's steps the load waits for the end of the frame, else it happens at once. Replace destroys
    // everything but the survivors.
    static void Load(const std::string& name, SceneLoadMode mode = SceneLoadMode::Replace);
    static std::shared_ptr<SceneLoad> LoadSlowly(const std::string& name, SceneLoadMode mode = SceneLoadMode::Replace);
    static void Unload(const std::string& name);

    // Builds objects that never run, like those of a template. They are destroyed with the result.
    static std::unique_ptr<Scene> BuildApart(const std::function<void()>& builder, const std::string& name = "");

    // The scene to which new objects are added: the one that last replaced the others, or the one that SetActive chose.
    static Scene& active();
    static bool SetActive(const std::string& name); // false if it isn't loaded
    static bool IsLoaded(const std::string& name);
    static size_t count();
    static float timeSinceLoad(); // game seconds since a scene last replaced the others

    // Raised with the scene's name when it has been loaded: its objects are created and enabled, but not started.
    static Event<const std::string&>& loaded();

private:
    friend class Object;
    friend class Templates;
    friend class TreeCopy;
    friend class World;

    static Scene& target(); // the scene that is being built, or the active one
    static Scene& survivors();
    static std::vector<Scene*> running();
    static void Build(Scene& scene, const std::function<void()>& builder);
    static void Change(const std::string& name, SceneLoadMode mode);
    static void Empty(Scene& scene);
    static void Close(Scene& scene);
    static void AdvanceLoads();
    static void End();
};

// Objects that never run and are only copied.
class Templates {
public:
    // The builder makes one object without a parent. It is called when the template is first needed.
    static void Register(const std::string& name, Scenes::Builder builder);
    static Object* Find(const std::string& name); // null if it isn't registered
    static Object& at(const std::string& name);   // throws if it isn't registered

    // Makes a template without a name at once. It exists until the program ends.
    static Object& Make(const std::function<void()>& builder);

private:
    static std::unique_ptr<Scene> Build(const std::string& name, const std::function<void()>& builder);
};

} // namespace Engine
