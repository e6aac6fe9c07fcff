// Every change of scene, and the end of the program.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class LoadSceneData;

// Fades screen and sounds out before it opens another scene. Each scene has its own; one that finds another there
// destroys its object.
class SceneLoadManager : public DynamicBehaviour {
public:
    static SceneLoadManager* instance(); // or none

    float extraDelay = 0.5f; // seconds between the end of the fade and the change, at least 0.2

    // A later call takes the place of one whose fade is under way.
    void Load(const std::string& sceneName);
    void Loading(const LoadSceneData& data); // through the loading scene, which shows how far it is
    void Loading(const std::vector<std::string>& sceneNames);
    virtual void Quit();
    bool isQuiting() const { return isQuiting_; }

    Engine::Event<const std::vector<std::string>&> prepareLoadScene; // the scenes that will be loaded
    Engine::Event<> prepareQuit;

    float GetFadeoutTime() const;
    void FadeOut();

    // What the loading scene loads. It is stored, and the active scene when nothing else is known.
    static const LoadSceneData& scenesToLoad();
    static void setScenesToLoad(LoadSceneData data);

    void ValuesEdited() override { extraDelay = std::max(extraDelay, 0.2f); }
    void Created() override;
    void FrameStep() override;

protected:
    virtual std::string loadingSceneName() const { return "Loading"; }
    virtual void OnPrepareLoadScene(const std::vector<std::string>& sceneNames) { prepareLoadScene(sceneNames); }
    virtual void OnPrepareQuit() { prepareQuit(); }

private:
    void Leave(const std::string& targetScene, const LoadSceneData& data);

    static inline Engine::Ref<SceneLoadManager> instance_;

    TimeWatch quit_;
    TimeWatch load_;
    std::string targetScene_;
    bool isQuiting_ = false;
};

} // namespace Olvex::Framework
