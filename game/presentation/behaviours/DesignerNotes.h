// Components by which designers mark objects and store references. None of them does anything in the running game.
#pragma once

#include <vector>

#include "engine/objects/Object.h"
#include "framework/core/EventManager.h"

namespace Engine {
class Mesh;
}
namespace Olvex::Framework {
class Localization;
}

namespace Olvex::Game {

class SoldierEntity;
class WeaponEntity;

class IgnoreMirrorPos : public Engine::Component {};

class PostProcessChecker : public Engine::Component {};

class MirrorManager : public Engine::Component {
public:
    Engine::Ref<Engine::Object> source;
    Engine::Ref<Engine::Object> destination;
    bool ignorePos = false;
};

class BodyColliderAssign : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root;            // by default the component's own object
    Engine::Ref<Framework::EventManager> health; // by default the one above the object
    Engine::Ref<Engine::Object> colliders;

    void ValuesEdited() override {
        if (!root) root = &object();
        if (!health) health = object().FindAbove<Framework::EventManager>();
    }
};

class LocalizationRef : public Engine::Component {
public:
    Engine::Ref<Framework::Localization> localization;
};

class ShuffleMesh : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Mesh>> meshes;
};

class UpgradeGenerator : public Engine::Component {
public:
    int maxLevel = 100;
};

class SwitchCharacter : public Engine::Component {
public:
    void Switch(const SoldierEntity&) {}
};

class SwitchWeapon : public Engine::Component {
public:
    void Switch(const WeaponEntity&) {}
};

} // namespace Olvex::Game
