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

// Each control writes its option at once. Closing the dialog stores the options and applies those for the picture.
class SettingsPage : public FadeDialog {
public:
    static constexpr float MinAimAsist = 0.25f, MaxAimAsist = 0.9f; // the values at the slider's end and at its start

    Engine::Ref<Engine::Slider> musicVolume, soundVolume, sensitivity, aimAsist;
    Engine::Ref<Engine::Toggle> vibration, autoAimDown, blood, googleAutoLogin, unitSpeech;
    Engine::Ref<Engine::Toggle> opponentHealthbar, playerHealthbar;
    Engine::Ref<Engine::Toggle> lootbox;        // its parent is hidden until the player may use the option
    Engine::Ref<Framework::OptionBox> language; // the options are the languages' names
    Engine::Ref<Framework::OptionBox> aimMode, coverMode, screenQuality, gameQuality;

    void ReloadSettings(); // shows the stored options in the controls
    void DefaultSettings();
    void SaveChanges();
    void OnBloomChanged(bool on); // for a dialog with a switch for bloom; the game's own has none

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

    bool ignoreChanges_ = false; // true while the controls are being filled
};

} // namespace Olvex::Game
