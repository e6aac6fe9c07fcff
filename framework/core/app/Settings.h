// The user's options: sound, picture, controls and keys.
#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/math/Vector2.h"
#include "engine/picture/Display.h"
#include "engine/sound/Sound.h"
#include "framework/core/app/KeyMap.h"
#include "framework/core/app/QualityLevel.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::Framework {

enum class Language : int32_t;
enum class SoundCategory : int32_t;

// Global owns the one record. The game derives its own class with other defaults and gives the extra fields a meaning.
class Settings : public IO::SavedRecord<Settings> {
    template <class T>
    using Saved = IO::Saved<T>;

public:
    enum class AntiAliasingValues : int32_t { None = 0, TwoXSampling = 2, FourXSampling = 4, EightXSampling = 8 };
    enum class SkinWeightsValues : int32_t { OneBone = 1, TwoBones = 2, FourBones = 4, Unlimited = 255 };
    enum class ShadowCascadesValues : int32_t { None = 0, TwoCascades = 2, FourCascades = 4 };
    enum class VSyncCountValues : int32_t { DoNotSync, EveryVBlank, EverySecondVBlank };

    virtual ~Settings() = default;

    static Settings CreateSettings(); // with the table of keys, but without the defaults that the operations below set
    void SetDefault();                // calls the three below, in this order
    virtual void SetDefaultAudioSettings();
    virtual void SetDefaultInputSettings();
    virtual void SetDefaultQualitySettings();

    // ---- Sound ----

    float GetVolume(SoundCategory category) const; // 0 while muted
    void ApplyAudioSettings() const;
    void ReloadAudioSettings();

    Saved<bool> subtitle;
    Saved<bool> mute;
    Saved<float> fxVolume = 1; // 0 to 1, like the others
    Saved<float> voiceVolume = 1;
    Saved<float> musicVolume = 1;
    Saved<float> cinematicVolume = 1;
    Saved<float> masterVolume = 1; // a factor for all the others
    Saved<bool> smoothVolume;      // passes volumes through a curve that is flat at both ends
    Saved<Engine::Speakers> speakerMode = Engine::Speakers::Stereo;
    Saved<int32_t> outputSampleRate = 44'100;

    // ---- Picture ----

    // Applies the quality level, the shader detail and the frame rate, and then the values below that are marked in
    // `overrides`.
    void ApplyQualitySettings(bool applyExpensiveChanges = true) const;
    void ReloadQualitySettings();
    static Engine::Event<>& qualityChanged(); // raised after the quality settings were applied

    struct Overrides {
        bool anisotropicFiltering = false;
        bool antiAliasing = false;
        bool skinWeights = false;
        bool lodBias = false;
        bool masterTextureLimit = false;
        bool maximumLODLevel = false;
        bool maxQueuedFrames = false;
        bool particleRaycastBudget = false;
        bool pixelLightCount = false;
        bool shadows = false;
        bool shadowCascades = false;
        bool shadowDistance = false;
        bool shadowProjection = false;
        bool softVegetation = false;
        bool vSyncCount = false;
    };
    Overrides overrides; // the values that replace those of the quality level; not saved

    Saved<QualityLevel> qualityLevel;
    Saved<int32_t> shaderMaximumLOD = 10'000;
    Saved<int32_t> targetFPS = -1;  // -1: the screen's refresh rate
    Saved<float> screenQuality = 1; // a factor on the resolution of the picture

    // Engine::Quality explains these values.
    Saved<Engine::Quality::Filtering> anisotropicFiltering = Engine::Quality::Filtering::On;
    Saved<AntiAliasingValues> antiAliasing;
    Saved<SkinWeightsValues> skinWeights = SkinWeightsValues::TwoBones;
    Saved<float> lodBias = 1;
    Saved<int32_t> masterTextureLimit;
    Saved<int32_t> maximumLODLevel;
    Saved<int32_t> maxQueuedFrames = -1;
    Saved<int32_t> particleRaycastBudget = 256;
    Saved<int32_t> pixelLightCount = 2;
    Saved<Engine::Quality::Shadows> shadows;
    Saved<ShadowCascadesValues> shadowCascades = ShadowCascadesValues::TwoCascades;
    Saved<float> shadowDistance = 40;
    Saved<Engine::Quality::ShadowFit> shadowProjection = Engine::Quality::ShadowFit::Stable;
    Saved<bool> softVegetation;
    Saved<VSyncCountValues> vSyncCount = VSyncCountValues::EveryVBlank;

    // The effects read these themselves.
    Saved<bool> bloom = true;
    Saved<bool> dynamicShadow = true;
    Saved<bool> radialBlur = true;
    Saved<bool> hdr;
    Saved<bool> ambientOcclusion;
    Saved<int32_t> postprocessQuality = 1;

    Saved<int32_t> resolutionWidth; // pixels of the screen
    Saved<int32_t> resolutionHeight;
    Saved<int32_t> refreshRate;
    Saved<bool> fullScreen;

    // ---- Control ----

    Saved<Language> language; // Persian by default
    Saved<bool> invertMouseX;
    Saved<bool> invertMouseY;
    Saved<Engine::Vector2> mouseSensitivity = Engine::Vector2(0.5f, 0.5f);
    Saved<bool> toggleCrouch; // false: the player crouches while the key is held
    Saved<bool> toggleRun;
    Saved<bool> toggleAim;
    Saved<bool> vibration;

    // ---- Keys ----

    Saved<std::vector<KeyMap>> keys;

    KeyMap GetKey(std::string_view action) const; // an empty one if there is no such action

    // Whether one of the action's keys is held, or has gone down or up in this frame.
    bool IsKey(std::string_view action) const { return GetKey(action).isHeld(); }
    bool IsKeyDown(std::string_view action) const { return GetKey(action).wentDown(); }
    bool IsKeyUp(std::string_view action) const { return GetKey(action).wentUp(); }

    // If another action has the key, that one loses it, unless conflicts are ignored. False if there is no such action.
    bool ChangePrimaryKey(std::string_view action, Engine::KeyCode key, bool ignoreConflict = false);
    bool ChangeSecondaryKey(std::string_view action, Engine::KeyCode key, bool ignoreConflict = false);
    bool ChangeGamepadKey(std::string_view action, Engine::KeyCode key, bool ignoreConflict = false);

    // ---- For the game's own options ----

    Saved<bool> extraBool1, extraBool2, extraBool3, extraBool4, extraBool5, extraBool6, extraBool7;
    Saved<bool> extraBool8 = true;
    Saved<int32_t> extraInt1, extraInt2, extraInt3;
    Saved<float> extraFloat1, extraFloat2, extraFloat3;

    static const IO::RecordTable& recordTable();

protected:
    virtual std::vector<KeyMap> CreateInputKeys() const;

private:
    void ReadScreen();
    void ValidateKeys();
    const KeyMap* FindKey(std::string_view action) const;
    bool ChangeKey(std::string_view action, Saved<Engine::KeyCode> KeyMap::* slot, Engine::KeyCode key,
                   bool ignoreConflict);
};

} // namespace Olvex::Framework
