/*
 * Delays a scene change or the end of the program until screen and sounds have had time to fade.
 * Load, Loading and Quit start a watch and the fade; FrameStep acts when the watch is over. The
 * list of scenes is kept in a static variable and in the preferences, so it outlives this manager
 * and the next scene can read it.
 */
#include "framework/core/scenes/SceneLoadManager.h"

#include "engine/base/Log.h"
#include "engine/canvas/Graphic.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/scenes/LoadSceneData.h"
#include "framework/io/SaveUtil.h"
#include "framework/presentation/audio/DynamicSoundVolume.h"
#include "framework/ui/FadeScreen.h"

namespace Olvex::Framework {

using Engine::Scenes;

namespace {

constexpr std::string_view ScenesKey = "NLToL";

std::optional<LoadSceneData>& storedScenes() {
    static std::optional<LoadSceneData> scenes;
    return scenes;
}

LoadSceneData ReadScenes() {
    LoadSceneData scenes;
    if (Engine::Preferences::Has(ScenesKey)) {
        const auto read = [&] { IO::SaveUtil::LoadXmlFromPlayerPrefs(scenes, ScenesKey); };
        if (Engine::Log::Contain("reading the scenes to load", nullptr, read) && !scenes.scenes().empty())
            return scenes;
    }
    // Reached if nothing is stored, if reading fails or if the stored list is empty, so the result
    // has at least one scene.
    return LoadSceneData({Scenes::active().name()});
}

} // namespace

SceneLoadManager* SceneLoadManager::instance() { return instance_.get(); }

void SceneLoadManager::Created() {
    if (instance_) return object().Destroy();
    instance_ = this;
    DynamicBehaviour::Created();
}

// ---- The scenes to load ----

const LoadSceneData& SceneLoadManager::scenesToLoad() {
    std::optional<LoadSceneData>& scenes = storedScenes();
    // Read once in a run; later calls get the list from memory until setScenesToLoad replaces it.
    if (!scenes) scenes = ReadScenes();
    return *scenes;
}

void SceneLoadManager::setScenesToLoad(LoadSceneData data) {
    if (data.scenes().empty()) data = LoadSceneData({Scenes::active().name()});
    // emplace returns the new value in the static variable, so memory and preferences receive the
    // same list.
    IO::SaveUtil::SaveXmlToPlayerPrefs(storedScenes().emplace(std::move(data)), ScenesKey);
}

// ---- Changes ----

void SceneLoadManager::Load(const std::string& sceneName) { Leave(sceneName, LoadSceneData({sceneName})); }

void SceneLoadManager::Loading(const LoadSceneData& data) { Leave(loadingSceneName(), data); }

void SceneLoadManager::Loading(const std::vector<std::string>& sceneNames) { Loading(LoadSceneData(sceneNames)); }

void SceneLoadManager::Leave(const std::string& targetScene, const LoadSceneData& data) {
    const std::vector<std::string> names = data.names();
    Engine::Time::setScale(1);
    Global::isGamePaused = false;
    Global::cutSceneEnable = false;
    targetScene_ = targetScene;
    setScenesToLoad(data);
    FadeOut();
    load_.Begin(GetFadeoutTime(), true);
    OnPrepareLoadScene(names);
}

void SceneLoadManager::Quit() {
    // Must begin before FadeOut, which asks this watch whether sounds that otherwise ignore the
    // manager should fade too.
    quit_.Begin(GetFadeoutTime(), true);
    FadeOut();
    isQuiting_ = true;
    OnPrepareQuit();
}

float SceneLoadManager::GetFadeoutTime() const { return extraDelay + FadeScreen::outTime(); }

void SceneLoadManager::FadeOut() {
    if (FadeScreen* screen = FadeScreen::instance()) {
        screen->FadeToOne(false);
        if (screen->uiElement) screen->uiElement->catchesTouches = true;
    }
    for (DynamicSoundVolume* sound : Engine::World::Current().FindAll<DynamicSoundVolume>()) {
        if (sound->ignoreSceneLoadManager && !quit_.isEnabled()) continue;
        sound->fadingEnable = true;
        // With a delay of 0.5 and a fade of 1 second, GetFadeoutTime is 1.5, so the sounds get
        // 0.75.
        sound->fading = {SmoothType::Damp, GetFadeoutTime() / 2};
        sound->Relink();
        sound->volumeFactor = 0;
    }
}

void SceneLoadManager::FrameStep() {
    if (quit_.isEnabledAndOver()) {
        quit_.End();
        Engine::World::Current().Quit();
    }
    if (load_.isEnabledAndOver()) {
        load_.End();
        // Set again, since other code may have changed the scale during the frames of the
        // fade-out.
        Engine::Time::setScale(1);
        Scenes::Load(targetScene_);
    }
}

} // namespace Olvex::Framework
