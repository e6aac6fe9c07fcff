/*
 * Loads the listed scenes one by one in a coroutine, while FrameStep lets the shown progress creep
 * after the real one. LoadScenes fills loads_ and loadedPercent_, from which ReachedProgress works
 * out the target. Once everything is loaded and the shown value is nearly full, Cover starts the
 * fade and a watch, and when that watch is over Activate releases the held scene.
 */
#include "framework/core/scenes/Loading.h"

#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/time/Time.h"
#include "framework/core/scenes/SceneLoadManager.h"
#include "framework/ui/FadeScreen.h"

namespace Olvex::Framework {

using Engine::Routine;
using Engine::SceneLoadMode;
using Engine::Scenes;

LoadSceneData Loading::scenesToLoad() const { return SceneLoadManager::scenesToLoad(); }

void Loading::setProgress(float progress) {
    if (progress == progress_) return;
    progress_ = progress;
    OnProgressChanged();
}

void Loading::Started() {
    DynamicBehaviour::Started();
    // Noted before other scenes load beside this one, so that exactly this scene can be unloaded
    // later.
    loadingScene_ = Scenes::active().name();
    scenes_ = scenesToLoad().scenes();
    if (FadeScreen* screen = FadeScreen::instance()) screen->FadeToZero(true);
    Start(LoadScenes());
    progress_ = 0;
    OnProgressChanged();
}

// ---- Loading ----

Routine Loading::LoadScenes() {
    constexpr float TimeBetweenQuestions = 0.5f;
    constexpr float TimeBetweenLooks = 0.1f;

    co_await Engine::Seconds(FadeScreen::inTime());
    while (!loadingEnable()) co_await Engine::Seconds(TimeBetweenQuestions);

    NormalizeLoadingPercents();
    const SceneLoadMode mode = scenes_.size() == 1 ? SceneLoadMode::Replace : SceneLoadMode::Beside;
    for (size_t i = 0; i < scenes_.size(); ++i) {
        loads_.push_back(Scenes::LoadSlowly(scenes_[i].name(), mode));
        loads_[i]->activationAllowed = i + 1 < scenes_.size();
        while (loads_[i]->progress() < maxLoadProgress) co_await Engine::Seconds(TimeBetweenLooks);
        loadedPercent_ += scenes_[i].percent();
    }
    allLoaded_ = true;
}

// Scales the scenes' shares so that their sum is 1.
void Loading::NormalizeLoadingPercents() {
    float sum = 0;
    for (const LoadSceneData::SceneData& scene : scenes_) sum += scene.percent();
    for (LoadSceneData::SceneData& scene : scenes_) {
        // Shares of 1, 1 and 2 become 0.25, 0.25 and 0.5. If the sum isn't positive, each scene
        // gets the same share, which also avoids a division by zero.
        scene.percent = sum > 0 ? scene.percent() / sum : 1 / static_cast<float>(scenes_.size());
    }
}

float Loading::ReachedProgress() const {
    if (allLoaded_) return 1;
    // With two equal shares, the first loaded and the second at 0.4, this is 0.5 + 0.4 * 0.5 =
    // 0.7. It needs at least one load, which FrameStep checks beforehand.
    const float reached = loadedPercent_ + loads_.back()->progress() * scenes_[loads_.size() - 1].percent();
    return reached > maxLoadProgress ? 1 : reached;
}

// ---- Activating the scenes ----

void Loading::FrameStep() {
    constexpr float FullProgress = 0.99f;

    if (loads_.empty()) return;
    const float reached = ReachedProgress();
    // The target is approached in small steps: at a speed of 0.2, a frame of 0.05 seconds adds at
    // most 0.01.
    if (reached > progress_) setProgress(std::min(reached, progress_ + maxProgressSpeed * Engine::Time::frameTime()));
    if (autoActiveScene && allLoaded_ && progress_ > FullProgress && !covered_) Cover();
    if (activation_.isEnabledAndOver()) {
        activation_.End();
        Activate();
    }
}

void Loading::Cover() {
    constexpr float ExtraTime = 0.2f;

    covered_ = true;
    activation_.Begin(FadeScreen::outTime() + ExtraTime);
    if (FadeScreen* screen = FadeScreen::instance()) screen->FadeToOne(false);
}

void Loading::Activate() {
    for (const std::shared_ptr<Engine::SceneLoad>& load : loads_) load->activationAllowed = true;
    if (scenes_.size() == 1) return;
    auto chosen = std::ranges::find_if(scenes_, [](const auto& scene) { return scene.setAsActive(); });
    if (chosen == scenes_.end()) chosen = scenes_.begin();
    // Only the last scene was held back, so only it still has to activate before it can become the
    // active one; the earlier ones were allowed to do so while loading.
    if (chosen == scenes_.end() - 1) {
        Start(ActivateLoaded(chosen->name()));
    } else {
        Scenes::Unload(loadingScene_);
        Scenes::SetActive(chosen->name());
    }
}

// The last scene's activation was held back until now. It becomes active at the end of this frame.
Routine Loading::ActivateLoaded(std::string scene) {
    co_await Engine::EndOfFrame();
    co_await Engine::EndOfFrame();
    Scenes::Unload(loadingScene_);
    Scenes::SetActive(scene);
}

} // namespace Olvex::Framework
