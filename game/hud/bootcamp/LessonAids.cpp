#include "game/hud/bootcamp/LessonAids.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/sequences/Fading.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/ActorManager.h"
#include "game/hud/controls/CoverSelectPlayerInput.h"

namespace Olvex::Game {

using Engine::Vector2;
using Engine::Vector3;

// ---- The panel ----

void InfoPanel::Created() {
    if (!fading) fading = Find<Framework::Fading>();
}

void InfoPanel::Show() {
    TutorialInfoPanel::Show();
    disableWatch_.End();
    fading->FullyVisible();
}

void InfoPanel::Hide() {
    if (!object().activeInTree()) return TutorialInfoPanel::Hide();
    fading->FadeToZero(false);
    disableWatch_.Begin(fading->fadeInTime + 0.1f, fading->realtime);
}

void InfoPanel::FrameStep() {
    if (!disableWatch_.isEnabledAndOver()) return;
    disableWatch_.End();
    TutorialInfoPanel::Hide();
}

// ---- The hands ----

void PlaceHandOnTarget::Place() {
    if (!enemy_ || enemy_->isDead()) enemy_ = ActorManager::GetRandomAliveEnemyFriend();
    if (!enemy_) return;
    const Vector3 seen = Engine::Camera::Main()->ToScreen(enemy_->place().position() + Vector3::Up);
    Vector2 tip =
        Framework::MathHelper::Divide(qualityCamera->ToCameraSpace({seen.x, seen.y}), Engine::Display::area().size());
    // Behind the camera left and right are swapped, so the hand is moved off the screen at the opposite side.
    if (seen.z <= 0) tip.x = tip.x < 0.5f ? 2.0f : -1.0f;
    targetUI->Set(tip + Vector2(0, -0.12f), tip + Vector2(0.12f, 0.08f));
}

void ChangeCoverTutorial::OpenCovers() {
    if (!GlobalSettings::smartCover()) coverSelect->Open(true);
}

void ChangeCoverTutorial::CloseCovers() {
    if (!GlobalSettings::smartCover()) coverSelect->Close();
}

} // namespace Olvex::Game
