// The application's settings, sounds and registered controllers.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "framework/core/StaticBehaviour.h"
#include "framework/io/SaveUtil.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine

namespace Olvex::Framework::Dynamics {
class Explosive;
}

namespace Olvex::Framework {

class Controller;
class IControllerManager;
class Settings;
enum class SoundCategory : int32_t;

// There is one instance; the game derives its own class from this one.
class Global : public StaticBehaviour {
public:
    static Global* instance(); // none before the first scene has one

    static inline bool isGamePaused = false;   // components that work each frame check this and do nothing
    static inline bool cutSceneEnable = false; // a cut-scene is playing
    static inline int maxActiveLight = 0;      // how many effect lights are on; effects limit this number
    static bool appIsClosing() { return appIsClosing_; }

    // ---- The user's settings ----

    Settings& settings(); // created and loaded on first use
    virtual std::string settingsKey() const { return "KEY_SETTINGS"; }
    virtual std::string settingsFile() const;

    // Without a password the settings are stored unencrypted. If loading fails, the error is logged and nothing
    // changes.
    using Password = IO::SaveUtil::Password;
    bool SaveSettingsToPlayerPrefs(Password password = {}); // false when the device can't store them
    void LoadSettingsFromPlayerPrefs(Password password = {});
    void SaveSettingsToFile(Password password = {});
    void LoadSettingsFromFile(Password password = {});

    // ---- Sounds, played with the volume that the user has set for their category ----

    virtual void PlayOneShot(Engine::SoundSource* source, const Engine::Ref<Engine::SoundClip>& clip,
                             SoundCategory category, float volumeFactor = 1);
    virtual void PlayOneShotRandom(Engine::SoundSource* source,
                                   const std::vector<Engine::Ref<Engine::SoundClip>>& clips, SoundCategory category,
                                   float volumeFactor = 1);

    // ---- Controllers ----

    // The list keeps a manager alive until it is unregistered.
    static void Register(std::shared_ptr<IControllerManager> manager);
    static bool UnRegister(const IControllerManager& manager); // whether it was registered

    // Tells all managers, in the order of their registration.
    static void Register(Controller& controller);
    static bool UnRegister(Controller& controller); // whether any manager knew the controller

    virtual void Initialize(Dynamics::Explosive&) {} // called by each explosive when it starts

    void Created() override;
    void Quitting() override { appIsClosing_ = true; }

protected:
    virtual std::shared_ptr<Settings> CreateSettings() const; // override to return the game's own class
    virtual void LoadSettings() {}                            // called for newly created settings, after their defaults

private:
    static inline bool appIsClosing_ = false;

    Engine::Transient<std::shared_ptr<Settings>> settings_;
};

} // namespace Olvex::Framework
