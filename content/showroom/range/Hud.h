// The range's display on the screen, with its buttons.
#pragma once

#include "content/showroom/range/Cameras.h"
#include "engine/canvas/controls/Button.h"
#include "framework/core/sequences/Fading.h"
#include "framework/presentation/effects/rain/RainController.h"
#include "framework/presentation/modules/ScreenShot.h"

namespace Olvex::Content::Range {

class Hud : public Engine::Component {
public:
    static Hud& Make(Shooter& shooter, Cameras& cameras, Framework::Effects::RainController& rain);

    Engine::Ref<Engine::Component> layoutEditor; // switched on and off by a button

    void Say(const std::string& text); // for some seconds, in place of the help; the cut-scene calls it by name

    // In pixels from the screen's lower left corner.
    Engine::Rect weaponCard() const { return AreaOf(*card_); }

    void Created() override;
    void LateStep() override;
    const Engine::NameTable* names() const override;

private:
    using Handler = void (Hud::*)();

    void AddScore(Engine::Object& page);
    void AddToolbar(Engine::Object& page);
    void AddWeaponCard(Engine::Object& page);
    void AddCrosshair(Engine::Object& page);
    void AddLine(Engine::Object& canvas);
    Engine::Image& AddButton(Engine::Object& page, const char* name, const char* text, Handler handler);
    Engine::Rect AreaOf(const Engine::Graphic& graphic) const;

    template <View view>
    void Choose() {
        cameras_->Choose(view);
    }
    void ToggleLayout();
    void ToggleRain();
    void NextQuality();
    void TakePhoto() { cameras_->Find<Framework::Modules::ScreenShot>()->TakeShot(); }
    void PreviousGun() { shooter_->ChangeGun(-1); }
    void NextGun() { shooter_->ChangeGun(1); }
    void DropGun();
    void HandleDrew(Gun& gun);
    void HandlePhoto(Framework::Modules::ScreenShot& shot);
    void HandleDamage(const Engine::Vector3&, float, Framework::HitEventArgs&) { hurt_->FadeToZero(0.5f, 0.3f, false); }

    void ShowScore();
    void ShowWeapon(const Gun& gun);
    void ShowCrosshair();
    void ShowSwitches();

    Engine::Ref<Shooter> shooter_;
    Engine::Ref<Cameras> cameras_;
    Engine::Ref<Framework::Effects::RainController> rain_;

    Engine::Ref<Engine::Object> page_;                // everything that a cut-scene hides
    Engine::Ref<Engine::Object> bars_;                // black bars that the cut-scene shows instead
    std::vector<Engine::Ref<Engine::Image>> buttons_; // the buttons of the views come first
    Engine::Ref<Engine::Image> layoutButton_, rainButton_, qualityButton_;
    Engine::Ref<Engine::Image> card_, reload_, health_, streakBar_, crosshair_;
    Engine::Ref<Engine::Label> gunName_, ammo_, score_, streak_, line_;
    Engine::Ref<Framework::Fading> hurt_;
    Framework::TimeWatch lineWatch_;

    // The numbers that the texts show: a text is written only when its numbers change.
    std::array<int, 2> shownScore_{-1};
    std::array<int, 4> shownWeapon_{};
};

} // namespace Olvex::Content::Range
