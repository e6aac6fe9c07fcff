// What switches objects and their components on and off.
#pragma once

#include <vector>

#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework::Modules {

// Lets a tree of objects rest while no camera sees the renderer beside this component: behaviours, colliders and body.
class ActiveOnVisible : public StaticBehaviour {
public:
    Engine::Ref<Engine::Component> root; // on the object at the head of the tree
    bool deactive = true;                // else it stays on, once it has been seen

    void Created() override;
    void BecameVisible() override;
    void BecameInvisible() override;
    void Destroyed() override;

private:
    void Switch(bool on);

    std::vector<Engine::Ref<StaticBehaviour>> behaviours_;
    std::vector<Engine::Ref<Engine::Component>> colliders_;
    bool isActivated_ = false;
    bool isKinematic_ = false; // of the body, while it is on
    bool useGravity_ = false;
};

// Other objects follow its own.
class LinkActivation : public Engine::Component {
public:
    bool inverse = false; // they are on while it is off
    std::vector<Engine::Ref<Engine::Object>> links;

    void Enabled() override { Follow(); }
    void Disabled() override { Follow(); }

private:
    void Follow() const;
};

// Its object is only there for whoever lays out the scene.
class EditorObject : public Engine::Component {
public:
    bool disableOnAwake = false; // for tools; in the game it is never seen

    void Created() override;
};

} // namespace Olvex::Framework::Modules
