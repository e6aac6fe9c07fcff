/*
 * Copies the stored options into the controls and writes the player's changes back through one
 * handler for each kind of control. Started fills the controls before it connects the handlers, so
 * the first fill reaches none of them. Later fills, as after DefaultSettings, are held off by
 * `ignoreChanges_` in the handlers that check it. Changes go into the options at once, but
 * SaveChanges stores them, when the page is hidden without being pushed to the stack.
 */
#include "game/menus/account/SettingsPage.h"

#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/objects/Object.h"
#include "engine/outside/Device.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "framework/text/Localization.h"
#include "framework/ui/localized/OptionBox.h"
#include "game/app/GlobalSettings.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

namespace {

constexpr int DisableLootboxRank = 40;
// The aim mode is stored as the index in its option box, so this has to match the position of that
// option.
constexpr int AdvancedAiming = 1;
// In the order of the options in the `screenQuality` box, whose index selects the entry.
constexpr float ScreenQualities[] = {0.5f, 0.75f, 1};

Framework::Settings& Options() { return GlobalSettings::instance()->settings(); }

// The reverse of ScreenQualities, with limits between its entries, so that an inexact value still
// finds an option: 0.75 gives 1, and so does 0.8, while 0.5 gives 0.
int IndexOfScreenQuality(float quality) {
    if (quality >= 0.9f) return 2;
    return quality >= 0.7f ? 1 : 0;
}

// The switches that only store their option and change nothing else at once.
struct Switch {
    // A pointer to a member, so that one constant table serves any instance of the page.
    Engine::Ref<Engine::Toggle> SettingsPage::* control;
    bool (*read)();
    void (*write)(bool);
};
constexpr Switch Switches[] = {
    {&SettingsPage::autoAimDown, GlobalSettings::autoAimDown, GlobalSettings::setAutoAimDown},
    {&SettingsPage::opponentHealthbar, GlobalSettings::opUnitsHB, GlobalSettings::setOpUnitsHB},
    {&SettingsPage::playerHealthbar, GlobalSettings::myUnitsHB, GlobalSettings::setMyUnitsHB},
    {&SettingsPage::blood, GlobalSettings::blood, GlobalSettings::setBlood},
    {&SettingsPage::unitSpeech, GlobalSettings::unitSpeech, GlobalSettings::setUnitSpeech},
    {&SettingsPage::lootbox, GlobalSettings::lootBox, GlobalSettings::setLootBox},
    {&SettingsPage::googleAutoLogin, [] { return PrefsData::autoSignIn(); },
     [](bool on) { PrefsData::autoSignIn = on; }},
};

} // namespace

void SettingsPage::Started() {
    FadeDialog::Started();
    ReloadSettings();
    // The switches share one handler, so a new one needs only a field and a row in the table.
    for (const Switch& each : Switches) (this->*each.control)->changed.Add(this, &SettingsPage::OnSwitched);
    vibration->changed.Add(this, &SettingsPage::OnVibrationChanged);
    musicVolume->changed.Add(this, &SettingsPage::OnMusicVolumeChanged);
    soundVolume->changed.Add(this, &SettingsPage::OnSoundVolumeChanged);
    sensitivity->changed.Add(this, &SettingsPage::OnSensitivityChanged);
    aimAsist->changed.Add(this, &SettingsPage::OnAimAssistChanged);
    aimMode->selectionChanged.Add(this, &SettingsPage::OnAimModeChanged);
    coverMode->selectionChanged.Add(this, &SettingsPage::OnCoverModeChanged);
    screenQuality->selectionChanged.Add(this, &SettingsPage::OnScreenQualityChanged);
    gameQuality->selectionChanged.Add(this, &SettingsPage::OnGameQualityChanged);
    language->selectionChanged.Add(this, &SettingsPage::OnLanguageChanged);
}

void SettingsPage::Hide(bool pushToStack, bool byDialog) {
    FadeDialog::Hide(pushToStack, byDialog);
    // A page that goes onto the stack will come back, so saving waits until it is really left.
    if (!pushToStack) SaveChanges();
}

void SettingsPage::ReloadSettings() {
    ignoreChanges_ = true;
    for (const Switch& each : Switches) (this->*each.control)->setOn(each.read());
    vibration->setOn(Options().vibration());
    musicVolume->setValue(Options().musicVolume());
    soundVolume->setValue(Options().fxVolume());
    // Reading one axis is enough, since OnSensitivityChanged writes the same value to both.
    sensitivity->setValue(Options().mouseSensitivity().x);
    // The slider runs against the stored value: MinAimAsist puts it at 1 and MaxAimAsist at 0.
    // OnAimAssistChanged turns it round in the same way, and the two have to stay in step.
    aimAsist->setValue(1 - Engine::Math::InverseLerp(MinAimAsist, MaxAimAsist, GlobalSettings::aimAsist()));
    aimAsist->setInteractable(GlobalSettings::aiming() == AdvancedAiming);
    aimMode->setSelectedIndex(GlobalSettings::aiming());
    coverMode->setSelectedIndex(GlobalSettings::smartCover() ? 0 : 1);
    screenQuality->setSelectedIndex(IndexOfScreenQuality(Options().screenQuality()));
    gameQuality->setSelectedIndex(static_cast<int>(Options().qualityLevel()));
    const GameDatabase* database = GameDatabase::instance();
    // Hides the whole parent of the switch, not just the toggle. It appears from rank 40 on; at
    // rank 39, or without a database, it stays hidden.
    lootbox->object().parent()->setActive(database && database->rank() >= DisableLootboxRank);
    ignoreChanges_ = false;
}

void SettingsPage::DefaultSettings() {
    Options().SetDefault();
    ReloadSettings();
}

void SettingsPage::SaveChanges() {
    // The scene may have no such camera; the chosen quality is then just stored.
    if (auto* camera = Framework::Modules::ScreenQualityCamera::instance()) camera->Apply();
    Options().ApplyQualitySettings(GlobalSettings::isInMainMenu());
    GlobalSettings::myInstance()->SaveSettings();
    PrefsData::Save();
}

// ---- The controls ----

void SettingsPage::OnSwitched(bool) {
    if (ignoreChanges_) return;
    // The handler isn't told which switch was changed, so it writes all of them. This is harmless
    // as long as each control shows its stored option, which ReloadSettings ensures.
    for (const Switch& each : Switches) each.write((this->*each.control)->on());
}

void SettingsPage::OnBloomChanged(bool on) {
    if (!ignoreChanges_) Options().bloom = on;
}

void SettingsPage::OnVibrationChanged(bool on) {
    if (ignoreChanges_) return;
    Options().vibration = on;
    // Lets the player feel at once what he has switched on.
    if (on) Engine::Device::Vibrate();
}

void SettingsPage::OnMusicVolumeChanged(float volume) {
    if (!ignoreChanges_) Options().musicVolume = volume;
}

void SettingsPage::OnSoundVolumeChanged(float volume) {
    // One slider sets three volumes, and ReloadSettings reads back only `fxVolume`, so they have
    // to be written together.
    if (ignoreChanges_) return;
    Options().fxVolume = volume;
    Options().cinematicVolume = volume;
    Options().voiceVolume = volume;
}

void SettingsPage::OnSensitivityChanged(float value) {
    if (!ignoreChanges_) Options().mouseSensitivity = Engine::Vector2(value, value);
}

void SettingsPage::OnAimAssistChanged(float value) {
    if (!ignoreChanges_) GlobalSettings::setAimAsist(Engine::Math::Lerp(MinAimAsist, MaxAimAsist, 1 - value));
}

void SettingsPage::OnAimModeChanged() {
    // Without a check of `ignoreChanges_`, a reload at most writes back the index that was just
    // read from the same option.
    GlobalSettings::setAiming(aimMode->selectedIndex());
    aimAsist->setInteractable(aimMode->selectedIndex() == AdvancedAiming);
}

// Doesn't check ignoreChanges_: when the defaults are restored, the player's record has to change as well.
void SettingsPage::OnCoverModeChanged() {
    // Option 0 means that smart cover is on, as in ReloadSettings.
    GlobalSettings::setSmartCover(coverMode->selectedIndex() == 0);
    SaveGame::profile().playerInfo()->smartCover = GlobalSettings::smartCover();
}

void SettingsPage::OnScreenQualityChanged() {
    if (!ignoreChanges_) Options().screenQuality = ScreenQualities[screenQuality->selectedIndex()];
}

void SettingsPage::OnGameQualityChanged() {
    if (ignoreChanges_) return;
    Options().qualityLevel = static_cast<Framework::QualityLevel>(gameQuality->selectedIndex());
    GlobalSettings::ApplyQuality();
}

void SettingsPage::OnLanguageChanged() {
    using Framework::LanguageNames;
    const auto name = std::ranges::find(LanguageNames, language->selectedOption());
    if (ignoreChanges_ || name == std::end(LanguageNames)) return;
    // The position in LanguageNames is the enum value, so both have to keep the same order. A name
    // that isn't in the list changes nothing.
    Options().language = static_cast<Framework::Language>(name - std::begin(LanguageNames));
    Framework::Localization::setSelectedLanguage(Options().language());
}

} // namespace Olvex::Game
