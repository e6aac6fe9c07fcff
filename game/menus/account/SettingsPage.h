// The dialog in which the player sets his options.
#pragma once

#include "game/widgets/FadePage.h"

namespace Engine {
class Slider;
class Toggle;
} // namespace Engine
namespace Olvex::Framework {
class OptionBox;
}

namespace Olvex::Game {

// Each control writes its option at once; they are applied to the picture and stored when the dialog closes.
class SettingsPage : public FadeDialog {
public:
    static constexpr float MinAimAsist = 0.25f, MaxAimAsist = 0.9f; // at the slider's end and at its start

    Engine::Ref<Engine::Slider> musicVolume, soundVolume, sensitivity, aimAsist;
    Engine::Ref<Engine::Toggle> vibration, autoAimDown, blood, googleAutoLogin, unitSpeech;
    Engine::Ref<Engine::Toggle> opponentHealthbar, playerHealthbar;
    Engine::Ref<Engine::Toggle> lootbox;        // hidden with its parent, until the player may use it
    Engine::Ref<Framework::OptionBox> language; // its options are the names of languages
    Engine::Ref<Framework::OptionBox> aimMode, coverMode, screenQuality, gameQuality;

    void ReloadSettings(); // fills the controls
    void DefaultSettings();
    void SaveChanges();
    void OnBloomChanged(bool on); // for a scene that has such a switch

    void Started() override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    void OnSwitched(bool);
    void OnVibrationChanged(bool on);
    void OnMusicVolumeChanged(float volume);
    void OnSoundVolumeChanged(float volume);
    void OnSensitivityChanged(float value);
    void OnAimAssistChanged(float value);
    void OnAimModeChanged();
    void OnCoverModeChanged();
    void OnScreenQualityChanged();
    void OnGameQualityChanged();
    void OnLanguageChanged();

    bool ignoreChanges_ = false; // while the controls are filled
};

} // namespace Olvex::Game
