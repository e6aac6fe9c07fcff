/*
 * Holds the user's settings, plays sounds at the volumes set there and passes controllers on to
 * the registered managers. settings() creates and loads the settings on demand, and the sound,
 * save and load methods go through it. The managers sit in a static list, so registering them
 * needs no Global instance.
 */
#include "framework/core/app/Global.h"

#include "engine/base/Log.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/Singleton.h"
#include "framework/core/Utility.h"
#include "framework/core/app/Settings.h"
#include "framework/core/battle/IControllerManager.h"
#include "framework/io/SecurePlayerPrefs.h"

namespace Olvex::Framework {

using IO::SaveUtil;

namespace {

using Managers = std::vector<std::shared_ptr<IControllerManager>>;

Managers& managers() {
    static auto* managers = new Managers; // never deleted: controllers may still unregister at exit
    return *managers;
}

// Compares addresses, not contents; gives end() for a manager that isn't in the list.
Managers::iterator PlaceOf(const IControllerManager* manager) {
    return std::ranges::find(managers(), manager, &std::shared_ptr<IControllerManager>::get);
}

// Loads the settings. If that fails, logs the error and restores the old values.
void Read(Global& global, const std::function<void(Settings&)>& read) {
    Settings& settings = global.settings();
    // The copy is needed because read fills the settings in place and may fail after changing some
    // of them.
    const Settings before = settings;
    if (!Engine::Log::Contain("reading the settings", &global, [&] { read(settings); })) settings = before;
}

} // namespace

Global* Global::instance() { return Singleton<Global>::instance(); }

void Global::Created() {
    // A Global that can't claim the place stops here, so it doesn't reset the pause, the cut-scene
    // flag or the time scale of the running game.
    if (!Singleton<Global>::Claim(*this)) return;
    StaticBehaviour::Created();
    isGamePaused = false;
    cutSceneEnable = false;
    Engine::Time::setScale(1);
    settings();
}

// ---- The user's settings ----

Settings& Global::settings() {
    std::shared_ptr<Settings>& settings = *settings_;
    if (!settings) {
        // Stored before loading: a LoadSettings that calls LoadSettingsFromFile comes back to
        // settings() through Read, and with an empty pointer it would create settings again
        // without end.
        settings = CreateSettings();
        if (!settings) {
            throw Engine::InvalidOperation(
                "Invalid Settings. you have to return valid setting by CreateSettings() method");
        }
        // The defaults come first, so they are what Read restores when this first loading fails.
        settings->SetDefault();
        LoadSettings();
    }
    return *settings;
}

std::shared_ptr<Settings> Global::CreateSettings() const { return std::make_shared<Settings>(); }

std::string Global::settingsFile() const { return Engine::Files::persistentFolder() + "/Settings.xml"; }

bool Global::SaveSettingsToPlayerPrefs(Password password) {
    return SaveUtil::SaveXmlToPlayerPrefs(settings(), settingsKey(), password);
}

void Global::LoadSettingsFromPlayerPrefs(Password password) {
    const std::string key = settingsKey();
    // The password decides which of the two stores is asked; without a saved entry the current
    // settings stay.
    if (!(password ? IO::SecurePlayerPrefs::HasKey(key) : Engine::Preferences::Has(key))) return;
    Read(*this, [&](Settings& settings) { SaveUtil::LoadXmlFromPlayerPrefs(settings, key, password); });
}

void Global::SaveSettingsToFile(Password password) { SaveUtil::SaveToXmlFile(settings(), settingsFile(), password); }

void Global::LoadSettingsFromFile(Password password) {
    const std::string file = settingsFile();
    if (!Engine::Files::IsAvailable(file)) return;
    Read(*this, [&](Settings& settings) { SaveUtil::LoadFromXmlFile(settings, file, password); });
}

// ---- Sounds ----

void Global::PlayOneShot(Engine::SoundSource* source, const Engine::Ref<Engine::SoundClip>& clip,
                         SoundCategory category, float volumeFactor) {
    if (!source || !clip) return;
    // A category volume of 0.5 and a factor of 0.5 play at 0.25; at 0 nothing is played.
    const float volume = settings().GetVolume(category) * volumeFactor;
    if (volume > 0) source->PlayOnce(clip, volume);
}

void Global::PlayOneShotRandom(Engine::SoundSource* source, const std::vector<Engine::Ref<Engine::SoundClip>>& clips,
                               SoundCategory category, float volumeFactor) {
    const Engine::Random::ForShow chance;
    if (!clips.empty()) PlayOneShot(source, Utility::Random(clips), category, volumeFactor);
}

// ---- Controllers ----

void Global::Register(std::shared_ptr<IControllerManager> manager) {
    // Null and repeated managers are ignored, so a controller isn't passed twice to the same one.
    if (manager && PlaceOf(manager.get()) == managers().end()) managers().push_back(std::move(manager));
}

bool Global::UnRegister(const IControllerManager& manager) {
    const auto found = PlaceOf(&manager);
    if (found == managers().end()) return false;
    // This destroys the manager if the list held the last reference, so the parameter mustn't be
    // used afterwards.
    managers().erase(found);
    return true;
}

void Global::Register(Controller& controller) {
    for (const auto& manager : managers()) manager->Register(controller);
}

bool Global::UnRegister(Controller& controller) {
    bool known = false;
    // Uses |= rather than stopping at the first match, so that each manager is told.
    for (const auto& manager : managers()) known |= manager->UnRegister(controller);
    return known;
}

} // namespace Olvex::Framework
