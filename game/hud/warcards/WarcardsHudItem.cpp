/*
 * Plays the warcards that the player taps and shows those that the opponent plays, with one item
 * class for both. A click asks the bar, which may refuse; the animation's clip later calls
 * Execute, which plays the entity and removes the object. The opponent's cards arrive by an event
 * after their execution, so their copies run the same clip with executeWarcard off.
 */
#include "game/hud/warcards/WarcardsHudItem.h"

#include "engine/animation/Animator.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/ui/RectTransformData.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/hud/warcards/WarcardsHud.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

void WarcardsHudItem::Click() {
    // A refused click leaves isClicked_ false, so the card can be tapped again later.
    if (hud && !isClicked_) isClicked_ = hud->Select(*this);
}

void WarcardsHudItem::ShowExecuteAnimation() { object().Need<Engine::Animator>().Trigger("Execute"); }

// If the battle has ended since the tap, the card can't change anything any more, and stays in the deck.
void WarcardsHudItem::Execute() {
    // Started before the test, so that the object also disappears when the card isn't played.
    Start(DestroySelf());
    if (entity() && executeWarcard && BattleManager::battleEnable) entity()->Play();
}

Engine::Routine WarcardsHudItem::DestroySelf() {
    co_await Engine::Seconds(2);
    object().Destroy();
}

void OpponentWarcardsHud::Created() { GameEvents::warcardExecuted.Add(this, &OpponentWarcardsHud::OnWarcardExecuted); }

void OpponentWarcardsHud::OnWarcardExecuted(WarcardEntity& card, bool player) {
    if (player) return;
    auto& item = prefab->Copy(object()).Need<WarcardsHudItem>();
    Framework::RectTransformData place;
    place.CopyFrom(*reference);
    place.ApplyTo(item.object().Need<Engine::CanvasRect>());
    item.holder = GameBoard::opponent();
    item.icon->object().Need<SoldierIconLoader>().asEnemy = true;
    item.SetData(&card);
    item.executeWarcard = false;
    item.ShowExecuteAnimation();
}

} // namespace Olvex::Game
