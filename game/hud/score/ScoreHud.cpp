#include "game/hud/score/ScoreHud.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/text/Format.h"
#include "framework/ui/colors/ColorAnimations.h"

namespace Olvex::Game {

using namespace Engine;

// ---- One number ----

void XpScoreHud::GetReferences() {
    DynamicBehaviour::GetReferences();
    fadeOut_ = &object().Need<Framework::ColorAnimation>();
}

void XpScoreHud::SetValue(int xp) const { text->setText(Framework::Format::Convert(xp)); }

void XpScoreHud::Enabled() {
    constexpr float Life = 2, Unfaded = 1; // seconds
    DynamicBehaviour::Enabled();
    lifeWatch_.Begin(Life);
    fadeOutWatch_.Begin(Unfaded);
    fadeOut_->SetTime(0); // its last life has left it faded
    fadeOut_->setEnabled(false);

    if (upAnimations.empty()) return;
    for (const Ref<Object>& animation : upAnimations) animation->setActive(false);
    upAnimations[animationIndex_ % upAnimations.size()]->setActive(true);
    animationIndex_ = (animationIndex_ + 1) % upAnimations.size();
}

void XpScoreHud::FrameStep() {
    if (lifeWatch_.isOver()) return object().setActive(false);
    if (!fadeOutWatch_.isEnabledAndOver()) return;
    fadeOutWatch_.End();
    fadeOut_->setEnabled(true);
    fadeOut_->Replay();
}

// ---- All of them ----

void ScoreHud::SpawnScore(const Vector3& position, int score) {
    XpScoreHud& number = TakeNumber();
    number.object().setActive(true);
    number.SetValue(score);

    const Vector3 point = camera->ToScreen(position);
    const Vector2 screen = Display::area().size();
    const Vector2 middle(point.x / screen.x, point.y / screen.y), half(scale, scale);
    auto& rect = number.object().Need<CanvasRect>();
    rect.Set(middle - half, middle + half);
    rect.setPivot({0.5f, 0.5f});
}

XpScoreHud& ScoreHud::TakeNumber() {
    const auto idle = std::ranges::find_if(scores_, [](const auto& number) { return !number->object().active(); });
    if (idle != scores_.end()) return **idle;
    return *scores_.emplace_back(&xpScorePrefab->Copy(object()).Need<XpScoreHud>());
}

} // namespace Olvex::Game
