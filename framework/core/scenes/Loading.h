// Loads the next scenes behind the loading screen.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/scenes/LoadSceneData.h"

namespace Engine {
class SceneLoad;
}

namespace Olvex::Framework {

// Loads the scenes one after another and shows the progress. The last one is activated only once the screen is covered.
// A single scene replaces the loading scene. Several stay loaded side by side, and the loading scene is unloaded.
class Loading : public DynamicBehaviour {
public:
    float maxProgressSpeed = 0.2f; // how much the shown progress may rise in a second
    float maxLoadProgress = 0.8f;  // a scene counts as loaded from this progress on
    bool autoActiveScene = true;   // false: waits at full progress until this is set to true

    float progress() const { return progress_; } // as shown, 0 to 1
    void setProgress(float progress);

    void Started() override;
    void FrameStep() override;

protected:
    virtual LoadSceneData scenesToLoad() const;         // called once
    virtual bool loadingEnable() const { return true; } // loading begins once this is true
    virtual void OnProgressChanged() {}

private:
    Engine::Routine LoadScenes();
    Engine::Routine ActivateLoaded(std::string scene);
    void NormalizeLoadingPercents();
    float ReachedProgress() const;
    void Cover();
    void Activate();

    std::vector<LoadSceneData::SceneData> scenes_;
    std::vector<std::shared_ptr<Engine::SceneLoad>> loads_; // one for each scene that has begun to load
    std::string loadingScene_;
    float progress_ = 0;
    float loadedPercent_ = 0; // the shares of the scenes that are fully loaded
    bool allLoaded_ = false;
    bool covered_ = false; // the screen is covered or being covered
    TimeWatch activation_;
};

} // namespace Olvex::Framework
