// What concerns the whole application.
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

// There is one; the game derives its own from it.
class Global : public StaticBehaviour {
public:
    static Global* instance(); // none before the first scene has one

    static inline bool isGamePaused = false;   // components that work each frame then hold still
    static inline bool cutSceneEnable = false; // one is playing
    static inline int maxActiveLight = 0;      // lights of effects that are lit, for those who share a limit
    static bool appIsClosing() { return appIsClosing_; }

    // ---- The user's settings ----

    Settings& settings(); // made and loaded when they are first asked for
    virtual std::string settingsKey() const { return "KEY_SETTINGS"; }
    virtual std::string settingsFile() const;

    // Without a password they are stored in the clear. What can't be read is logged, and the settings stay as they are.
    using Password = IO::SaveUtil::Password;
    bool SaveSettingsToPlayerPrefs(Password password = {}); // false when the device refuses
    void LoadSettingsFromPlayerPrefs(Password password = {});
    void SaveSettingsToFile(Password password = {});
    void LoadSettingsFromFile(Password password = {});

    // ---- Sounds, as loud as the user wants their category ----

    virtual void PlayOneShot(Engine::SoundSource* source, const Engine::Ref<Engine::SoundClip>& clip,
                             SoundCategory category, float volumeFactor = 1);
    virtual void PlayOneShotRandom(Engine::SoundSource* source,
                                   const std::vector<Engine::Ref<Engine::SoundClip>>& clips, SoundCategory category,
                                   float volumeFactor = 1);

    // ---- Controllers ----

    // Managers stay registered for the whole run, or until they are taken out.
    static void Register(std::shared_ptr<IControllerManager> manager);
    static bool UnRegister(const IControllerManager& manager); // whether it was registered

    // Tells all managers, in the order in which they came.
    static void Register(Controller& controller);
    static bool UnRegister(Controller& controller); // whether any of them knew it

    virtual void Initialize(Dynamics::Explosive&) {} // called by each explosive when it starts

    void Created() override;
    void Quitting() override { appIsClosing_ = true; }

protected:
    virtual std::shared_ptr<Settings> CreateSettings() const; // of the game's own kind
    virtual void LoadSettings() {}                            // over the defaults of new ones

private:
    static inline bool appIsClosing_ = false;

    Engine::Transient<std::shared_ptr<Settings>> settings_;
};

} // namespace Olvex::Framework
