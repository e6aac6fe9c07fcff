#include "game/app/GlobalSettings.h"

#include "engine/objects/Scene.h"
#include "engine/time/DeviceClock.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/GameDatabase.h"

namespace Olvex::Game {

using Framework::QualityLevel;

namespace {

constexpr int VeteranRank = 40;
constexpr int DevicesOwnFrameRate = -1;

int ShaderDetailOf(QualityLevel level) {
    switch (level) {
        case QualityLevel::VeryHigh:
            return 1000;
        case QualityLevel::High:
            return 400;
        case QualityLevel::Medium:
            return 300;
        default:
            return 150;
    }
}

} // namespace

void GlobalSettings::MySettings::SetDefaultAudioSettings() {
    Settings::SetDefaultAudioSettings();
    musicVolume = 1;
    fxVolume = 1;
    voiceVolume = 1;
    vibration = false;
    smoothVolume = true;
    extraFloat1 = 0.25f; // aimAsist
    extraInt1 = 0;       // aiming
    extraBool4 = true;   // smartCover
    extraBool5 = true;   // unitSpeech
    extraBool6 = false;  // autoAimDown
    extraBool8 = true;   // lootBox
}

void GlobalSettings::MySettings::SetDefaultQualitySettings() {
    Settings::SetDefaultQualitySettings();
    qualityLevel = QualityLevel::High;
    shaderMaximumLOD = ShaderDetailOf(qualityLevel());
    screenQuality = 1;
    targetFPS = DevicesOwnFrameRate;
    dynamicShadow = false;
    bloom = false;
    overrides.vSyncCount = false;
    extraBool1 = true;  // blood
    extraBool2 = true;  // opUnitsHB
    extraBool3 = false; // myUnitsHB
}

GlobalSettings* GlobalSettings::myInstance() { return dynamic_cast<GlobalSettings*>(instance()); }

bool GlobalSettings::isServerUpdating() {
    const int hour = Engine::DeviceClock::localNow().hour();
    return hour >= ServerUpdateStartTime && hour <= ServerUpdateEndTime;
}

bool GlobalSettings::isInMainMenu() { return Engine::Scenes::active().name() == "MainMenu"; }

bool GlobalSettings::lootBox() {
    const GameDatabase* database = GameDatabase::instance();
    if (!database || database->rank() < VeteranRank) setLootBox(true);
    return Record().extraBool8();
}

int GlobalSettings::aiming() {
    setAiming(std::clamp(Record().extraInt1(), 0, 1));
    return Record().extraInt1();
}

void GlobalSettings::ApplyQuality() {
    Record().shaderMaximumLOD = ShaderDetailOf(Record().qualityLevel());
    Record().targetFPS = DevicesOwnFrameRate;
}

// If the device refuses to store the settings, they stay marked as changed, so the next call tries again.
void GlobalSettings::SaveSettings() {
    if (settings().isDirty() && SaveSettingsToPlayerPrefs()) settings().ClearDirtyAll();
}

void GlobalSettings::Created() {
    Global::Created();
    if (instance() != this) return;
    LoadSettingsFromPlayerPrefs();
    Register(std::make_shared<GameActorManager>());
}

// A phone may end the game while it is hidden. After a battle the volumes are faded, and must not be stored so: the
// next start would have no sound.
void GlobalSettings::PauseChanged(bool paused) {
    if (!paused) return Engine::Display::setOrientation(Engine::Display::Orientation::Landscape);
    if (!BattleManager::isOver()) SaveSettings();
}

} // namespace Olvex::Game
