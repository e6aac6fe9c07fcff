// The game's application object, which also holds the player's options.
#pragma once

#include <string>

#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"

namespace Olvex::Game {

// The options are kept in spare fields of the framework's settings and are stored by SaveSettings. All of them throw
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

    std::string privacyUrl; // empty: the button is hidden
    std::string termsUrl;
    Engine::Ref<Engine::Object> wpDisarmSlot; // a slot for put-away weapons that have none on the body

    static GlobalSettings* myInstance(); // or none
    static bool isServerUpdating();
    static bool isInMainMenu();

    // ---- Options ----

    static bool blood() { return Record().extraBool1(); }
    static void setBlood(bool on) { Record().extraBool1 = on; }
    static bool opUnitsHB() { return Record().extraBool2(); } // health bars over the opponent's units
    static void setOpUnitsHB(bool on) { Record().extraBool2 = on; }
    static bool myUnitsHB() { return Record().extraBool3(); } // health bars over the player's own units
    static void setMyUnitsHB(bool on) { Record().extraBool3 = on; }
    static bool smartCover() { return Record().extraBool4(); }
    static void setSmartCover(bool on) { Record().extraBool4 = on; }
    static bool unitSpeech() { return Record().extraBool5(); }
    static void setUnitSpeech(bool on) { Record().extraBool5 = on; }
    static bool autoAimDown() { return Record().extraBool6(); }
    static void setAutoAimDown(bool on) { Record().extraBool6 = on; }
    static bool lootBox(); // whether loot boxes are offered; always on below rank 40
    static void setLootBox(bool on) { Record().extraBool8 = on; }
    static int aiming(); // 0: standard, 1: advanced
    static void setAiming(int mode) { Record().extraInt1 = mode; }
    static float aimAsist() { return Record().extraFloat1(); } // the strength of the aim assist
    static void setAimAsist(float strength) { Record().extraFloat1 = strength; }

    static void ApplyQuality(); // sets the options that depend on the quality level; the caller has to apply them
    void SaveSettings();        // only if something has changed

    void Created() override;
    void PauseChanged(bool paused) override;

protected:
    std::shared_ptr<Framework::Settings> CreateSettings() const override { return std::make_shared<MySettings>(); }

private:
    static Framework::Settings& Record() { return Engine::Ref<Global>(instance())->settings(); }
};

} // namespace Olvex::Game
