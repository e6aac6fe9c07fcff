/*
 * Turns points earned in quick succession into one rising number above the enemy hit last. The
 * event handlers only store a sum and a place; LateStep joins them and calls SpawnScore, which
 * projects the place onto the screen and lets TakeNumber find an idle number or copy the prefab.
 * From its activation a number runs on its own two watches, and its deactivation is what makes it
 * free for reuse.
 */
#include "game/hud/score/ScoreHud.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"
#include "framework/text/Format.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Engine;

// ---- One number ----

void XpScoreHud::GetReferences() {
    DynamicBehaviour::GetReferences();
    fadeOut_ = &object().Need<Framework::ColorAnimation>();
}

void XpScoreHud::SetValue(int xp) const { text->setText(Framework::Format::Convert(xp)); }

void XpScoreHud::Enabled() {
    constexpr float Life = 2, Unfaded = 1; // seconds until it disappears, and until it begins to fade
    DynamicBehaviour::Enabled();
    lifeWatch_.Begin(Life);
    fadeOutWatch_.Begin(Unfaded);
    fadeOut_->SetTime(0); // the number may have faded out at its last use
    fadeOut_->setEnabled(false);

    // Without paths there is nothing to switch, and the modulo below would divide by zero.
    if (upAnimations.empty()) return;
    for (const Ref<Object>& animation : upAnimations) animation->setActive(false);
    // The index is shared by all numbers, so three paths are used as 0, 1, 2, 0 across successive
    // numbers. It is reduced here as well, because another number may have stored it for a longer
    // list.
    upAnimations[animationIndex_ % upAnimations.size()]->setActive(true);
    animationIndex_ = (animationIndex_ + 1) % upAnimations.size();
}

void XpScoreHud::FrameStep() {
    if (lifeWatch_.isOver()) return object().setActive(false);
    if (!fadeOutWatch_.isEnabledAndOver()) return;
    // Ending the watch lets the fade start once; otherwise each later frame would replay it from
    // the beginning.
    fadeOutWatch_.End();
    fadeOut_->setEnabled(true);
    fadeOut_->Replay();
}

// ---- What the player earns ----

void ScoreHud::Started() {
    GameEvents::accolad.Add(this, &ScoreHud::OnAccolade);
    GameEvents::unitBulletHit.Add(this, &ScoreHud::OnUnitHurt);
    GameEvents::unitKilled.Add(this, &ScoreHud::OnUnitHurt);
    GameEvents::opponentHit.Add(this, &ScoreHud::OnOpponentHit);
}

void ScoreHud::OnAccolade(bool player, AccoladParameter accolade) {
    if (player) earned_ += GameBoard::GetAccoladScoreFactor(accolade);
}

void ScoreHud::OnUnitHurt(UnitActor& unit) {
    if (!unit.playerSide()) NoteVictim(unit);
}

void ScoreHud::OnOpponentHit(OpponentController& opponent) { NoteVictim(opponent); }

void ScoreHud::NoteVictim(const Actor& victim) {
    constexpr float AboveHead = 0.6f; // metres; the height of the enemy's health bar
    earnedAt_ = victim.GetTargetPosition(Framework::HitBone::Head) + Vector3::Up * AboveHead;
}

void ScoreHud::LateStep() {
    constexpr float Pause = 0.5f; // seconds between two numbers
    // Points earned before an enemy was hit, or during the pause, stay in the sum. If 50 and 100
    // come within the same half second, one number shows 150.
    if (earned_ == 0 || !earnedAt_ || !pause_.isOver()) return;
    pause_.Begin(Pause);
    SpawnScore(*earnedAt_, std::exchange(earned_, 0));
}

// ---- The numbers ----

void ScoreHud::SpawnScore(const Vector3& position, int score) {
    const Vector3 seen = camera->ToScreen(position);
    // The points are not shown later, since LateStep has already cleared its sum.
    if (seen.z <= 0) return; // behind the camera
    XpScoreHud& number = TakeNumber();
    number.object().setActive(true);
    number.SetValue(score);

    const auto* quality = Framework::Modules::ScreenQualityCamera::instance();
    const Vector2 point = quality ? quality->ToCameraSpace(seen.xy()) : seen.xy();
    const Vector2 screen = Display::area().size();
    // The rectangle is given in shares of the screen: a point at (960, 540) on 1920 by 1080 gives
    // the middle (0.5, 0.5), and a scale of 0.05 makes it reach from 0.45 to 0.55.
    const Vector2 middle(point.x / screen.x, point.y / screen.y), half(scale, scale);
    auto& rect = number.object().Need<CanvasRect>();
    rect.Set(middle - half, middle + half);
    rect.setPivot({0.5f, 0.5f});
}

// The pool grows only when every number is still active, and it never shrinks.
XpScoreHud& ScoreHud::TakeNumber() {
    const auto idle = std::ranges::find_if(scores_, [](const auto& number) { return !number->object().active(); });
    if (idle != scores_.end()) return **idle;
    return *scores_.emplace_back(&xpScorePrefab->Copy(object()).Need<XpScoreHud>());
}

} // namespace Olvex::Game
