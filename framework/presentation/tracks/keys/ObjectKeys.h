// Keys that create, move, activate and animate objects.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Object.h"
#include "framework/presentation/tracks/EventOrientedKey.h"

namespace Olvex::Framework::Sequence {

// The child keeps its position and rotation in world space.
class AttachToParent : public EventKey {
public:
    AttachToParent(Engine::Object* child, Engine::Object* parent) : child(child), parent(parent) {}

    Engine::Ref<Engine::Object> child;
    Engine::Ref<Engine::Object> parent; // none: the scene's root

    void FireEvent() override;
};

class WarpToObject : public EventKey {
public:
    WarpToObject(Engine::Object* wrappingObject, Engine::Object* objectToWarpTo, bool useObjectRotation = false)
        : wrappingObject(wrappingObject), objectToWarpTo(objectToWarpTo), useObjectRotation(useObjectRotation) {}

    Engine::Ref<Engine::Object> wrappingObject; // the object to move
    Engine::Ref<Engine::Object> objectToWarpTo;
    bool useObjectRotation;

    void FireEvent() override;
};

class ToggleObject : public EventKey {
public:
    explicit ToggleObject(std::vector<Engine::Ref<Engine::Object>> objects, bool active = true)
        : objects(std::move(objects)), active(active) {}

    std::vector<Engine::Ref<Engine::Object>> objects;
    bool active;

    void FireEvent() override;
};

// Takes a copy from the template's pool, if it has one.
class SpawnPrefab : public EventKey {
public:
    SpawnPrefab(Engine::Object* prefab, Engine::Object* position) : prefab(prefab), position(position) {}

    Engine::Ref<Engine::Object> prefab;
    Engine::Ref<Engine::Object> position; // also defines the rotation

    void FireEvent() override;
};

class PlayAnimationEvent : public EventKey {
public:
    explicit PlayAnimationEvent(Engine::ClipPlayer* animation, std::string animationName = "Idle")
        : animation(animation), animationName(std::move(animationName)) {}

    Engine::Ref<Engine::ClipPlayer> animation;
    std::string animationName;
    float fadeLength = 0.3f; // seconds
    Engine::PlayMode playMode = Engine::PlayMode::StopAll;

    void FireEvent() override;
};

} // namespace Olvex::Framework::Sequence
