/*
 * Turns the alpha of a Fading into the size of a rectangle for a RectMask. FadeIn and FadeOut aim
 * the hole, start the fade and enable the component; FrameStep resizes the hole, sets the final
 * state when the fade ends and disables the component again.
 */
#include "framework/ui/motion/HoleFadeScreen.h"

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/app/Global.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/tutorial/RectMask.h"

namespace Olvex::Framework {

using Engine::Vector2;

void HoleFadeScreen::Created() {
    fading_ = &object().Need<Fading>();
    mask_ = &object().Need<RectMask>();
    Aim(Engine::Display::area().center(), !fading_->fadeInOnAwake);
}

void HoleFadeScreen::Aim(const Vector2& position, bool closes) {
    position_ = position;
    closes_ = closes;
    const Engine::Rect screen = Engine::Display::area();
    const Vector2 offCenter = position - screen.center();
    const float width = screen.width + 2 * std::abs(offCenter.x);
    const float height = screen.height + 2 * std::abs(offCenter.y);
    // The smallest box around the position that covers the screen, fitted to the aspect ratio and
    // doubled. On a 1000 by 500 screen with ratio 1, the centre gives 2000 by 2000; a point in the
    // middle of the left edge gives 4000 by 4000.
    openSize_ = Vector2(aspectRatio, 1) * (2 * std::max(width / aspectRatio, height));
}

void HoleFadeScreen::FadeIn(const Vector2& screenPosition) {
    Aim(screenPosition, false);
    fading_->FadeIn(true);
    setEnabled(true);
}

void HoleFadeScreen::FadeOut(const Vector2& screenPosition) {
    Aim(screenPosition, true);
    fading_->FadeOut(true);
    setEnabled(true);
}

void HoleFadeScreen::FadeInWorldPosition(const Engine::Vector3& worldPosition) {
    if (const Engine::Camera* camera = Engine::Camera::Main()) FadeIn(camera->ToScreen(worldPosition).xy());
}

void HoleFadeScreen::FadeOutWorldPosition(const Engine::Vector3& worldPosition) {
    if (const Engine::Camera* camera = Engine::Camera::Main()) FadeOut(camera->ToScreen(worldPosition).xy());
}

void HoleFadeScreen::FrameStep() {
    if (Global::isGamePaused) return;
    if (fading_->isFading()) {
        const Vector2 size = openSize_ * (1 - fading_->alpha());
        return mask_->Mask(Engine::Rect(position_ - size * 0.5f, size));
    }
    // The last alpha seen during the fade may leave a partial hole, so the end state is set
    // explicitly.
    if (closes_) {
        mask_->Mask(Engine::Rect());
    } else {
        mask_->Unmask();
    }
    setEnabled(false);
}

} // namespace Olvex::Framework
