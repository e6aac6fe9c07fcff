// Components that copy the transforms of bones, or adjust the inverse kinematics of a figure.
#pragma once

#include <string>
#include <vector>

#include "engine/math/Vector3.h"
#include "framework/core/EventManager.h"

namespace Engine {
class BodyPoser;
}

namespace Olvex::Game {

// Copies local transforms once a frame: after the BodyPoser above it has posed the figure, or in the late step if there
// is none.
class LinkTransform : public Engine::Component {
public:
    struct Link {
        Engine::Ref<Engine::Object> source;
        Engine::Ref<Engine::Object> destination;
    };

    std::vector<Link> links;

    void UpdateLinks();

    void Started() override;
    void LateStep() override;

private:
    Engine::Ref<Engine::BodyPoser> poser_;
};

// Fills the LinkTransform on the same object with links from the bones of the parent's skeleton to those of its own.
class LinkTransformFinder : public Engine::Component {
public:
    std::string rootName = "Root";      // the root bone's name in both skeletons
    std::vector<std::string> childPath; // paths of the bones below the root; bones missing in one skeleton are left out

    void Started() override;
};

// Makes its object follow the target after each pose. For that Resync removes the object from its soldier's tree, until
// the soldier dies or returns to the pool.
class BippedIkSyncPosition : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;

    void Resync(); // does nothing if there is no BodyPoser above it

    void Created() override;

private:
    void Sync();
    void HandleDie(Framework::EventManager::Sender) { Release(); }
    void HandleCached(Framework::EventManager::Sender, const Framework::CacheEventArgs&) { Release(); }
    void Release();

    Engine::Ref<Engine::BodyPoser> poser_;
    Engine::Ref<Framework::EventManager> events_;
    Engine::Ref<Engine::Object> firstParent_;
};

// Sets the direction in which the second bone of the spine faces while the BodyPoser on the same object looks at
// something.
class BipedIkModifier : public Engine::Component {
public:
    Engine::Vector3 lookAtSpine1Axis;

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Engine::BodyPoser> poser_;
};

} // namespace Olvex::Game
