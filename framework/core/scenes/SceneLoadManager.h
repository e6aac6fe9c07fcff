// Changes scenes and quits the program, after fading out.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework {

class LoadSceneData;

// Fades out screen and sounds before it loads another scene. Each scene contains its own manager. If a scene has two,
// the second destroys its own object.
class SceneLoadManager : public DynamicBehaviour {
public:
    static SceneLoadManager* instance(); // or none

    float extraDelay = 0.5f; // seconds between the end of the fade and the change, at least 0.2

    // A call during the fade-out replaces the earlier call.
    void Load(const std::string& sceneName);
    void Loading(const LoadSceneData& data); // through the loading scene, which shows the progress
    void Loading(const std::vector<std::string>& sceneNames);
    bool isLeaving() const { return load_.isEnabled(); } // whether another scene is about to take the place of this one
    virtual void Quit();
    bool isQuiting() const { return isQuiting_; }

    Engine::Event<const std::vector<std::string>&> prepareLoadScene; // the names of the scenes that will be loaded
    Engine::Event<> prepareQuit;

    float GetFadeoutTime() const;
    void FadeOut();

    // The scenes that the loading scene has to load. Stored in the preferences. If nothing is stored: the active scene.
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
