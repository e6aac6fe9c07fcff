/*
 * Opens and closes the scope view as the player's weapon and zoom level change, and lays out the
 * view's three parts. Each frame works out whether the view should be open and compares this with
 * isScopped_; only a change replays the flash and switches the scope object. The hint is kept up
 * to date in every frame with a weapon, because its text depends on the picked target.
 */
#include "game/hud/weapons/SniperScopeHud.h"

#include "engine/canvas/Image.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/Sprite.h"
#include "framework/core/sequences/ComponentAnimation.h"
#include "framework/ui/localized/LocalizedText.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/flow/BattleManager.h"
#include "game/hud/controls/TargetPicker.h"

namespace Olvex::Game {

using Engine::CanvasRect;

namespace {

// A tap fires once an enemy is picked; before that it must meet one.
void Explain(Engine::Object& hint) {
    hint.setActive(GlobalSettings::aiming() == 0);
    auto& text = *Engine::Ref(hint.FindBelow<Framework::LocalizedText>(true));
    const char* key = TargetPicker::hasTarget() ? "ScopeHint" : "Tut_HotToPickTarget";
    // std::exchange stores the new key and returns the old one, so the text is rebuilt only when
    // the key changes.
    if (std::exchange(text.key, key) != key) text.UpdateText();
}

} // namespace

void SniperScopeHud::Created() {
    scope->setActive(false);
    // Puts the flash at time 1 and switches it off, so that it waits until FrameStep replays it at
    // the first change.
    flash->SetTime(1);
    flash->setEnabled(false);
}

void SniperScopeHud::FrameStep() {
    if (!BattleManager::battleEnable) {
        // Forgetting the state makes a scope that is open in the next battle count as a change,
        // which activates the view again.
        isScopped_ = false;
        return scope->setActive(false);
    }
    const PlayerController* commander = GameActorManager::player();
    const GameWeapon* weapon = Glance::WeaponOf(commander);
    if (!weapon) return;

    WalkerInput& input = commander->walker().input();
    // Has to come before isScoped is worked out, which needs a level above 1. This is what keeps
    // the scope in use in standard aiming.
    if (weapon->scope && GlobalSettings::aiming() == 0 && input.zoomLevel() == 1) input.setZoomLevel(2);
    const bool isScoped = weapon->scope && input.zoomLevel() > 1;
    Explain(*hint);
    if (std::exchange(isScopped_, isScoped) == isScoped) return;
    flash->setEnabled(true);
    flash->Replay();
    scope->setActive(isScoped);
    if (isScoped) scopeImage->setSprite(weapon->scope);
}

void SniperScopeLayout::Arrange(Engine::Axis axis) {
    if (axis == Engine::Axis::Vertical) {
        // Every child gets the full height; its horizontal anchors, which the other axis sets, are
        // kept.
        for (CanvasRect* child : children()) child->Set({child->anchorMin().x, 0}, {child->anchorMax().x, 1});
        return;
    }
    if (children().size() != 3) return;
    const Engine::Rect screen = Engine::Display::area();
    // The width of each side part as a share of the screen. At 2000 x 1000 pixels it is (1 - 0.5)
    // / 2 = 0.25, so the edges are 0, 0.25, 0.75 and 1, and the middle part is 1000 pixels wide,
    // as much as the height. The screen must not be higher than wide, or the band would be
    // negative.
    const float band = (1 - screen.height / screen.width) / 2;
    const float edges[] = {0, band, 1 - band, 1};
    for (size_t i = 0; i < 3; ++i) {
        CanvasRect& child = *children()[i];
        child.Set({edges[i], child.anchorMin().y}, {edges[i + 1], child.anchorMax().y});
    }
}

} // namespace Olvex::Game
