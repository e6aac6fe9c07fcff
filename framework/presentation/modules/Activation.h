// Components that activate and deactivate objects or other components.
#pragma once

#include <vector>

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework::Modules {

// Disables the behaviours, colliders and body of a tree of objects while no camera sees the renderer on its own object.
class ActiveOnVisible : public StaticBehaviour {
public:
    Engine::Ref<Engine::Component> root; // any component on the tree's topmost object
    bool deactive = true;                // disable again when out of sight; false: stay enabled after being seen once

    void Created() override;
    void BecameVisible() override;
    void BecameInvisible() override;

private:
    void Switch(bool on);

    std::vector<Engine::Ref<StaticBehaviour>> behaviours_;
    std::vector<Engine::Ref<Engine::Component>> colliders_;
    bool isActivated_ = false;
    bool isKinematic_ = false; // settings of the body while it is active
    bool useGravity_ = false;
};

// Activates and deactivates other objects together with its own.
class LinkActivation : public Engine::Component {
public:
    bool inverse = false; // activate them when its own object is deactivated, and the other way round
    std::vector<Engine::Ref<Engine::Object>> links;

    void Enabled() override { Follow(); }
    void Disabled() override { Follow(); }

private:
    void Follow() const;
};

// Marks an object that only helps to lay out the scene. It is deactivated in the game.
class EditorObject : public Engine::Component {
public:
    bool disableOnAwake = false; // only read by tools; the object is always deactivated

    void Created() override;
};

} // namespace Olvex::Framework::Modules
