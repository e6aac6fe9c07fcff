// Components that follow the bones of a figure, or adjust its poser.
#pragma once

#include <string>
#include <vector>

#include "engine/math/Vector3.h"
#include "framework/core/EventManager.h"

namespace Engine {
class BodyPoser;
}

namespace Olvex::Game {

// Copies local places once a frame: after the poser above it has posed, or without one in its late step.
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

// Gives the LinkTransform of its object the links from the parent's skeleton to its own.
class LinkTransformFinder : public Engine::Component {
public:
    std::string rootName = "Root";      // of both skeletons
    std::vector<std::string> childPath; // from the roots; a bone that one of them lacks is left out

    void Started() override;
};

// From Resync until its soldier dies or is pooled, its object is out of his tree and follows the target after each
// pose.
class BippedIkSyncPosition : public Engine::Component {
public:
    Engine::Ref<Engine::Object> target;

    void Resync(); // nothing happens without a poser above it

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

// Says which way the second bone of the spine faces when the poser of its object looks at something.
class BipedIkModifier : public Engine::Component {
public:
    Engine::Vector3 lookAtSpine1Axis;

    void Created() override;
    void FrameStep() override;

private:
    Engine::Ref<Engine::BodyPoser> poser_;
};

} // namespace Olvex::Game
