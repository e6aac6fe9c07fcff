// The loading scene's work.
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

// Loads one scene after another while it shows its progress, covers the screen and then lets them take over. With one
// scene that is at once; with several they stand side by side, and the loading scene goes.
class Loading : public DynamicBehaviour {
public:
    float maxProgressSpeed = 0.2f; // the most that the shown progress rises in a second
    float maxLoadProgress = 0.8f;  // from here on a scene counts as loaded
    bool autoActiveScene = true;   // else it waits at full progress until this is set

    float progress() const { return progress_; } // as shown, 0 to 1
    void setProgress(float progress);

    void Started() override;
    void FrameStep() override;

protected:
    virtual LoadSceneData scenesToLoad() const;         // asked once
    virtual bool loadingEnable() const { return true; } // it begins to load when this is true
    virtual void OnProgressChanged() {}

private:
    Engine::Routine LoadScenes();
    Engine::Routine ActivateLoaded(std::string scene);
    void NormalizeLoadingPercents();
    float ReachedProgress() const;
    void Cover();
    void Activate();

    std::vector<LoadSceneData::SceneData> scenes_;
    std::vector<std::shared_ptr<Engine::SceneLoad>> loads_; // as far as they have been begun
    std::string loadingScene_;
    float progress_ = 0;
    float loadedPercent_ = 0; // of the scenes before the one that is loading
    bool allLoaded_ = false;
    bool covered_ = false; // or on the way there
    TimeWatch activation_;
};

} // namespace Olvex::Framework
