/*
 * Moves the user's options between the saved record and the engine and keeps the table of keys in
 * order. Defaults come from the member initialisers of a fresh Settings; the Apply methods copy
 * fields into the engine, and the Reload methods copy the engine's values back. ExchangeQuality
 * pairs the quality fields with the engine's values once, for both directions. ValidateKeys
 * rebuilds the keys from CreateInputKeys, and key lookups and changes then go through FindKey by
 * the action's name.
 */
#include "framework/core/app/Settings.h"

#include "framework/core/app/SoundCategory.h"
#include "framework/io/RecordTable.h"
#include "framework/text/Language.h"

namespace Olvex::Framework {

using Engine::Display;
using Engine::KeyCode;

namespace {

// Sets the given fields to their defaults.
template <class... Values>
void Reset(Settings& settings, IO::Saved<Values> Settings::*... fields) {
    // This is a plain Settings even when `settings` belongs to a derived class, so the values are
    // those of the initialisers in the header. A derived class sets other defaults in its
    // overrides of the SetDefault methods.
    const Settings fresh;
    ((settings.*fields = fresh.*fields), ...);
    settings.SetDirty();
}

// Leaves the gamepad key, the index and the valid mark untouched; ValidateKeys fills in the last
// two.
KeyMap MakeKey(const char* name, KeyCode primary, KeyCode secondary = KeyCode::None) {
    KeyMap map;
    map.name = name;
    map.primaryKey = primary;
    map.secondaryKey = secondary;
    return map;
}

// Calls `exchange` for each quality value except `shadows`. The arguments are the saved value, whether it overrides the
// quality level, and the engine's value.
template <class Record, class Exchange>
void ExchangeQuality(Record& settings, bool alsoExpensive, Exchange exchange) {
    // A reference, because applying writes straight into the engine's values. Record is const
    // Settings when applying and Settings when reloading, so one list of pairs serves both.
    Engine::Quality& quality = Display::quality();
    const Settings::Overrides& overrides = settings.overrides;
    // With false, these two keep whatever the engine has now, even if they are marked in
    // `overrides`.
    if (alsoExpensive) {
        exchange(settings.anisotropicFiltering, overrides.anisotropicFiltering, quality.filtering);
        exchange(settings.antiAliasing, overrides.antiAliasing, quality.antiAliasing);
    }
    exchange(settings.skinWeights, overrides.skinWeights, quality.skinWeights);
    exchange(settings.lodBias, overrides.lodBias, quality.detailBias);
    exchange(settings.masterTextureLimit, overrides.masterTextureLimit, quality.textureLimit);
    exchange(settings.maximumLODLevel, overrides.maximumLODLevel, quality.maximumDetail);
    exchange(settings.maxQueuedFrames, overrides.maxQueuedFrames, quality.queuedFrames);
    exchange(settings.particleRaycastBudget, overrides.particleRaycastBudget, quality.particleRays);
    exchange(settings.pixelLightCount, overrides.pixelLightCount, quality.pixelLights);
    exchange(settings.shadowCascades, overrides.shadowCascades, quality.shadowCascades);
    exchange(settings.shadowDistance, overrides.shadowDistance, quality.shadowDistance);
    exchange(settings.shadowProjection, overrides.shadowProjection, quality.shadowFit);
    exchange(settings.softVegetation, overrides.softVegetation, quality.softPlants);
    exchange(settings.vSyncCount, overrides.vSyncCount, quality.verticalSync);
}

} // namespace

Settings Settings::CreateSettings() {
    Settings settings;
    // The new record has no keys yet, so all ten entries come from CreateInputKeys, with the
    // indices 0 to 9.
    settings.ValidateKeys();
    return settings;
}

void Settings::SetDefault() {
    SetDefaultAudioSettings();
    SetDefaultInputSettings();
    SetDefaultQualitySettings();
}

// ---- Sound ----

void Settings::SetDefaultAudioSettings() {
    // Only the fields named here are reset, so a new sound option must be added to this list to be
    // covered.
    Reset(*this, &Settings::subtitle, &Settings::mute, &Settings::fxVolume, &Settings::voiceVolume,
          &Settings::musicVolume, &Settings::cinematicVolume, &Settings::masterVolume, &Settings::speakerMode,
          &Settings::outputSampleRate);
}

// Multiplies the master volume by that of the category: 0.5 and 0.8 give 0.4. The smoothing curve
// is applied once, to the product, not to the two factors. The category None gets the master
// volume alone.
float Settings::GetVolume(SoundCategory category) const {
    if (mute()) return 0;
    float volume = masterVolume();
    switch (category) {
        case SoundCategory::FX:
            volume *= fxVolume();
            break;
        case SoundCategory::Music:
            volume *= musicVolume();
            break;
        case SoundCategory::Voice:
            volume *= voiceVolume();
            break;
        case SoundCategory::Cinematic:
            volume *= cinematicVolume();
            break;
        case SoundCategory::None:
            break;
    }
    return smoothVolume() ? Engine::Math::SmoothStep(0, 1, volume) : volume;
}

// Only the output format is passed on here; the volumes and `mute` take effect through GetVolume.
void Settings::ApplyAudioSettings() const {
    Engine::Sound::setOutputRate(outputSampleRate());
    Engine::Sound::setSpeakers(speakerMode());
}

void Settings::ReloadAudioSettings() {
    outputSampleRate = Engine::Sound::outputRate();
    speakerMode = Engine::Sound::speakers();
}

// ---- Picture ----

void Settings::SetDefaultQualitySettings() {
    Reset(*this, &Settings::qualityLevel, &Settings::shaderMaximumLOD, &Settings::targetFPS, &Settings::screenQuality,
          &Settings::anisotropicFiltering, &Settings::antiAliasing, &Settings::skinWeights, &Settings::lodBias,
          &Settings::masterTextureLimit, &Settings::maximumLODLevel, &Settings::maxQueuedFrames,
          &Settings::particleRaycastBudget, &Settings::pixelLightCount, &Settings::shadowCascades,
          &Settings::shadowDistance, &Settings::shadowProjection, &Settings::softVegetation, &Settings::vSyncCount,
          &Settings::bloom, &Settings::dynamicShadow, &Settings::radialBlur, &Settings::hdr,
          &Settings::ambientOcclusion, &Settings::postprocessQuality, &Settings::fullScreen);
    // The resolution and the refresh rate have no fixed default, so they take the screen's present
    // values.
    ReadScreen();
}

void Settings::ApplyQualitySettings(bool applyExpensiveChanges) const {
    // The level comes first because it brings values of its own, which the marked fields then
    // replace. In the reverse order it would undo them.
    Display::SetLevel(static_cast<int>(qualityLevel()), applyExpensiveChanges);
    ExchangeQuality(*this, applyExpensiveChanges, [](const auto& saved, bool overrides, auto& engine) {
        // The cast carries enumerators over by number, so the numbers in Settings must be those
        // that the engine expects. The lambda's `engine` is a reference, which has to be stripped
        // to name the value type.
        if (overrides) engine = static_cast<std::remove_reference_t<decltype(engine)>>(saved());
    });
    // Handled apart because ExchangeQuality leaves shadows out; a reload therefore keeps the saved
    // choice.
    if (overrides.shadows) Display::quality().shadows = shadows();
    Display::setShaderDetail(shaderMaximumLOD());
    Display::setFrameRate(targetFPS());
    // Comes last, so that handlers find the engine already changed.
    qualityChanged()();
}

// Reads the quality values back from the engine, except `shadows`.
void Settings::ReloadQualitySettings() {
    // The override flag is ignored: unmarked fields are read too, and afterwards hold what the
    // quality level has set.
    ExchangeQuality(*this, true,
                    []<class T>(Saved<T>& saved, bool, const auto& engine) { saved = static_cast<T>(engine); });
    // The counterpart of the cast in ApplyQualitySettings: the numbers of QualityLevel are the
    // engine's level numbers.
    qualityLevel = static_cast<QualityLevel>(Display::level());
    fullScreen = Display::fullScreen();
    ReadScreen();
}

void Settings::ReadScreen() {
    resolutionWidth = Display::width();
    resolutionHeight = Display::height();
    refreshRate = Display::refreshRate();
}

// One event serves all Settings objects, so handlers need not be attached again when the record is
// replaced.
Engine::Event<>& Settings::qualityChanged() {
    static auto* changed = new Engine::Event<>; // never deleted: components may still remove handlers at exit
    return *changed;
}

// ---- Control and keys ----

void Settings::SetDefaultInputSettings() {
    Reset(*this, &Settings::invertMouseX, &Settings::invertMouseY, &Settings::mouseSensitivity, &Settings::toggleCrouch,
          &Settings::toggleRun, &Settings::toggleAim);
    // Set here and not by an initialiser, because the header merely declares Language and cannot
    // name its values.
    language = Language::Persian;
    // The list must be emptied first: ValidateKeys keeps entries it finds, so the user's own keys
    // would otherwise survive the reset.
    keys = std::vector<KeyMap>();
    ValidateKeys();
}

// The order decides the indices, and the names are what ValidateKeys matches saved entries by.
// After a renaming, the user's keys for that action are lost. Names must be unique, since FindKey
// returns the first match.
std::vector<KeyMap> Settings::CreateInputKeys() const {
    return {
        MakeKey("Horizontal+", KeyCode::A),
        MakeKey("Horizontal-", KeyCode::D),
        MakeKey("Vertical+", KeyCode::W),
        MakeKey("Vertical-", KeyCode::S),
        MakeKey("Fire1", KeyCode::MouseLeft, KeyCode::LeftControl),
        MakeKey("Fire2", KeyCode::MouseRight, KeyCode::LeftAlt),
        MakeKey("Fire3", KeyCode::MouseMiddle, KeyCode::LeftCommand),
        MakeKey("Jump", KeyCode::Space),
        MakeKey("Action", KeyCode::E),
        MakeKey("Crouch", KeyCode::C),
    };
}

// Brings a loaded list of keys in line with the game's actions and their order, keeping the user's choices.
void Settings::ValidateKeys() {
    std::vector<KeyMap> validated;
    for (const KeyMap& fresh : CreateInputKeys()) {
        // A saved entry wins over the fresh one. If the saved list holds Jump with a changed key
        // and an action the game no longer has, Jump keeps its key and gets index 7, while the
        // other entry is dropped.
        const KeyMap* own = FindKey(fresh.name());
        KeyMap& map = validated.emplace_back(own ? *own : fresh);
        map.index = static_cast<int32_t>(validated.size() - 1);
        map.isValid = true;
    }
    // Replaced only now, because FindKey searches the old list throughout the loop.
    keys.Edit() = std::move(validated);
}

// The pointer leads into the list itself, so it must not be kept across a call of ValidateKeys,
// which replaces the list.
const KeyMap* Settings::FindKey(std::string_view action) const {
    const auto found =
        std::ranges::find(keys(), action, [](const KeyMap& map) { return std::string_view(map.name()); });
    return found == keys().end() ? nullptr : &*found;
}

KeyMap Settings::GetKey(std::string_view action) const {
    const KeyMap* found = FindKey(action);
    return found ? *found : KeyMap();
}

bool Settings::ChangePrimaryKey(std::string_view action, KeyCode key, bool ignoreConflict) {
    return ChangeKey(action, &KeyMap::primaryKey, key, ignoreConflict);
}
bool Settings::ChangeSecondaryKey(std::string_view action, KeyCode key, bool ignoreConflict) {
    return ChangeKey(action, &KeyMap::secondaryKey, key, ignoreConflict);
}
bool Settings::ChangeGamepadKey(std::string_view action, KeyCode key, bool ignoreConflict) {
    return ChangeKey(action, &KeyMap::gamepadKey, key, ignoreConflict);
}

// Takes the key away from all slots that have it, then assigns it. Giving E to Crouch as its
// primary key leaves Action, which had E, with None. The action's own other slots are cleared as
// well, so the key ends up in one place.
bool Settings::ChangeKey(std::string_view action, Saved<KeyCode> KeyMap::* slot, KeyCode key, bool ignoreConflict) {
    const KeyMap* found = FindKey(action);
    // Tested before the loop, so that an unknown action costs no other action its key.
    if (!found) return false;
    if (!ignoreConflict) {
        for (KeyMap& map : keys.Edit()) {
            for (const auto each : {&KeyMap::primaryKey, &KeyMap::secondaryKey, &KeyMap::gamepadKey}) {
                if ((map.*each)() == key) map.*each = KeyCode::None;
            }
        }
    }
    // FindKey gives a pointer to const, so its distance from the start serves as the index for
    // editing. It still fits, because the loop alters entries without adding or removing any.
    keys.Edit()[static_cast<size_t>(found - keys().data())].*slot = key;
    return true;
}

// The binary and the XML form both store the fields in this order.
const IO::RecordTable& Settings::recordTable() {
    // Built at the first call and shared by all records. Inserting, removing or moving an entry
    // changes the stored layout. `overrides` is left out on purpose, as it is not saved.
    static const IO::RecordTableOf<Settings, IO::Framing::Plain, &Settings::ValidateKeys> table({
        {"Subtitle", &Settings::subtitle},
        {"Mute", &Settings::mute},
        {"FxVolume", &Settings::fxVolume},
        {"VoiceVolume", &Settings::voiceVolume},
        {"MusicVolume", &Settings::musicVolume},
        {"CinematicVolume", &Settings::cinematicVolume},
        {"MasterVolume", &Settings::masterVolume},
        {"SpeakerMode", &Settings::speakerMode},
        {"OutputSampleRate", &Settings::outputSampleRate},
        {"AnisotropicFiltering", &Settings::anisotropicFiltering},
        {"AntiAliasing", &Settings::antiAliasing},
        {"SkinWeights", &Settings::skinWeights},
        {"LodBias", &Settings::lodBias},
        {"MasterTextureLimit", &Settings::masterTextureLimit},
        {"MaximumLODLevel", &Settings::maximumLODLevel},
        {"MaxQueuedFrames", &Settings::maxQueuedFrames},
        {"ParticleRaycastBudget", &Settings::particleRaycastBudget},
        {"PixelLightCount", &Settings::pixelLightCount},
        {"Shadows", &Settings::shadows},
        {"ShadowCascades", &Settings::shadowCascades},
        {"ShadowDistance", &Settings::shadowDistance},
        {"ShadowProjection", &Settings::shadowProjection},
        {"SoftVegetation", &Settings::softVegetation},
        {"VSyncCount", &Settings::vSyncCount},
        {"Bloom", &Settings::bloom},
        {"DynamicShadow", &Settings::dynamicShadow},
        {"RadialBlur", &Settings::radialBlur},
        {"HDR", &Settings::hdr},
        {"AmbientOcclusion", &Settings::ambientOcclusion},
        {"PostprocessQuality", &Settings::postprocessQuality},
        {"ResolutionWidth", &Settings::resolutionWidth},
        {"ResolutionHeight", &Settings::resolutionHeight},
        {"RefreshRate", &Settings::refreshRate},
        {"FullScreen", &Settings::fullScreen},
        {"QualityLevel", &Settings::qualityLevel},
        {"ScreenQuality", &Settings::screenQuality},
        {"InvertMouseX", &Settings::invertMouseX},
        {"InvertMouseY", &Settings::invertMouseY},
        {"MouseSensitivity", &Settings::mouseSensitivity},
        {"ToggleCrouch", &Settings::toggleCrouch},
        {"ToggleRun", &Settings::toggleRun},
        {"ToggleAim", &Settings::toggleAim},
        {"Vibration", &Settings::vibration},
        {"Keys", &Settings::keys},
        {"ExtraBool1", &Settings::extraBool1},
        {"ExtraBool2", &Settings::extraBool2},
        {"ExtraBool3", &Settings::extraBool3},
        {"ExtraBool4", &Settings::extraBool4},
        {"ExtraBool5", &Settings::extraBool5},
        {"ExtraBool6", &Settings::extraBool6},
        {"ExtraBool7", &Settings::extraBool7},
        {"ExtraBool8", &Settings::extraBool8},
        {"ExtraInt1", &Settings::extraInt1},
        {"ExtraInt2", &Settings::extraInt2},
        {"ExtraInt3", &Settings::extraInt3},
        {"ExtraFloat1", &Settings::extraFloat1},
        {"ExtraFloat2", &Settings::extraFloat2},
        {"ExtraFloat3", &Settings::extraFloat3},
        {"Language", &Settings::language},
        {"SmoothVolume", &Settings::smoothVolume},
        {"TargetFPS", &Settings::targetFPS},
        {"ShaderMaximumLOD", &Settings::shaderMaximumLOD},
    });
    return table;
}

} // namespace Olvex::Framework
