// The game's own application object, with the options that the player sets.
#pragma once

#include <string>

#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"

namespace Olvex::Game {

// The options lie in spare fields of the framework's settings; a change lasts from the next SaveSettings on. They throw
// NullReference while there is no instance.
class GlobalSettings : public Framework::Global {
public:
    class MySettings : public Framework::Settings {
    public:
        void SetDefaultAudioSettings() override;
        void SetDefaultQualitySettings() override;
    };

    // The hours of the device's local time in which the web service is maintained, both included.
    static constexpr int ServerUpdateStartTime = 3;
    static constexpr int ServerUpdateEndTime = 6;

    std::string privacyUrl; // empty: there is no button for it
    std::string termsUrl;
    Engine::Ref<Engine::Object> wpDisarmSlot; // for a weapon that is put away and has no place on the body

    static GlobalSettings* myInstance(); // or none
    static bool isServerUpdating();
    static bool isInMainMenu();

    // ---- Options ----

    static bool blood() { return Record().extraBool1(); }
    static void setBlood(bool on) { Record().extraBool1 = on; }
    static bool opUnitsHB() { return Record().extraBool2(); } // health bars over the opponent's units
    static void setOpUnitsHB(bool on) { Record().extraBool2 = on; }
    static bool myUnitsHB() { return Record().extraBool3(); } // and over the player's
    static void setMyUnitsHB(bool on) { Record().extraBool3 = on; }
    static bool smartCover() { return Record().extraBool4(); }
    static void setSmartCover(bool on) { Record().extraBool4 = on; }
    static bool unitSpeech() { return Record().extraBool5(); }
    static void setUnitSpeech(bool on) { Record().extraBool5 = on; }
    static bool autoAimDown() { return Record().extraBool6(); }
    static void setAutoAimDown(bool on) { Record().extraBool6 = on; }
    static bool lootBox(); // they are offered; only a veteran can switch that off
    static void setLootBox(bool on) { Record().extraBool8 = on; }
    static int aiming(); // 0: standard, 1: advanced
    static void setAiming(int mode) { Record().extraInt1 = mode; }
    static float aimAsist() { return Record().extraFloat1(); } // its strength
    static void setAimAsist(float strength) { Record().extraFloat1 = strength; }

    static void ApplyQuality(); // fits the other settings to the quality level; the caller then applies them all
    void SaveSettings();        // if something has changed

    void Created() override;
    void PauseChanged(bool paused) override;

protected:
    std::shared_ptr<Framework::Settings> CreateSettings() const override { return std::make_shared<MySettings>(); }

private:
    static Framework::Settings& Record() { return Engine::Ref<Global>(instance())->settings(); }
};

} // namespace Olvex::Game
