/*
 * Presents the outcome of a battle: Show picks the sound clip, writes the two words and, except in
 * daily missions and invasions, names whoever dealt the final hit. The name is sought in steps:
 * the actor named by the host, the actor traced from the fallen commander's last hit, the unit
 * data carried by that hit, and at last the winning commander. Show reads the result from
 * GameBoard, so it must be settled before the call. Created has to run first, because it sets the
 * instance and hides the panel.
 */
#include "game/hud/frame/WinLoseUI.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/outside/Device.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/battle/Health.h"
#include "framework/text/Localization.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/ai/commanders/BuddyController.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/SoldierIconLoader.h"

namespace Olvex::Game {

using Framework::HitEventArgs;

namespace {

// The commander who has died, or none.
const Actor* FallenCommander() {
    // If both commanders are dead, the player's own is found first, and his last hit is the one
    // that counts.
    for (const Actor* commander : {ActorManager::mainPlayer(), ActorManager::mainEnemy()}) {
        if (commander && commander->isDead()) return commander;
    }
    return nullptr;
}

void Write(const WinLoseUI::Words& labels, const std::string& word, const Engine::Color& outline) {
    for (const auto& label : labels) {
        label->setText(word);
        label->object().Need<Engine::OutlineEffect>().setColor(outline);
    }
}

} // namespace

// Null can mean two things here: no commander has fallen, or his last hit leads to no actor.
Actor* WinLoseUI::FindFinalHit() {
    const Actor* fallen = FallenCommander();
    return fallen ? Actor::FindHitter(fallen->health()->lastHit()) : nullptr;
}

void WinLoseUI::Created() {
    instance_ = this;
    // This field is static and outlasts the component. Without the reset, an actor named in an
    // earlier battle could get the credit in this one.
    finalActorForceByServer = nullptr;
    panel->setActive(false);
    finalHitImage->setSprite(nullptr);
}

void WinLoseUI::Show() {
    const bool won = GameBoard::instance()->results.isLocalPlayerWon;
    sound->setClip(won ? winSound : lostSound);
    WriteOutcome(won);
    panel->setActive(true);
    if (!BattleManager::isDailyMissionOrInvasion()) ShowFinalHit(won);
}

// An invasion can't be lost, since the damage dealt counts in any case. So "You lose" is not shown.
void WinLoseUI::WriteOutcome(bool won) const {
    std::string left = Texts::You(), right = won ? Texts::Win() : Texts::Lose();
    if (!won && BattleManager::isInvasion()) left = right = "";
    // The words are swapped, not the labels: after a victory in a right-to-left language, the left
    // label gets the word for winning and the right one the word for the player.
    if (Framework::Localization::isRightToLeft()) std::swap(left, right);
    Write(leftTexts, left, won ? winColor : loseColor);
    Write(rightTexts, right, won ? winColor : loseColor);
}

// ---- The final hit ----

void WinLoseUI::ShowFinalHit(bool won) {
    auto& portrait = finalHitImage->object().Need<SoldierIconLoader>();
    // The portrait belongs to the winning side, so after a defeat it is an enemy's. This must be
    // set before any naming, since the overload of Name for units reads the flag back to choose
    // the icon.
    portrait.asEnemy = !won;
    portrait.SetData(nullptr);
    const Actor* fallen = FallenCommander();
    finalHit->setActive(fallen != nullptr); // must come first: the loader hides its image when it is created

    bool isNamed = false;
    if (fallen) {
        // If the naming breaks off before the assignment, isNamed stays false and NameWinner still
        // fills in a name and a portrait.
        Engine::Log::Contain("naming the final hit", this, [&] { isNamed = NameHitter(fallen->health()->lastHit()); });
        if (Framework::Global::instance()->settings().vibration()) Engine::Device::Vibrate();
    }
    // This also runs when nobody has fallen. The final hit is then hidden, but listeners still
    // learn of the winner through the event.
    if (!isNamed) NameWinner(won);
    Start(RevealPicture());
}

bool WinLoseUI::NameHitter(const HitEventArgs* hit) const {
    // On a guest's device the host's choice goes before the device's own trace of the hit.
    const bool isNamedByHost = !BattleManager::isServer() && finalActorForceByServer;
    Actor* hitter = isNamedByHost ? finalActorForceByServer.get() : Actor::FindHitter(hit);
    // A hit without a traceable actor may still carry the unit's data. That is enough for a name
    // and an icon, but there is no actor to raise the event with.
    if (!hitter) return hit && Name(dynamic_cast<const UnitEntity*>(hit->userData.get()));
    GameEvents::RaiseFinalHitter(hitter);
    return Name(*hitter);
}

// BuddyController derives from OpponentController, so it has to be asked first.
bool WinLoseUI::Name(const Actor& hitter) const {
    if (dynamic_cast<const PlayerController*>(&hitter)) return Name(SaveGame::profile().player());
    if (const auto* buddy = dynamic_cast<const BuddyController*>(&hitter)) return Name(buddy->record());
    if (dynamic_cast<const OpponentController*>(&hitter)) return Name(GameBoard::opponent());
    const auto* unit = dynamic_cast<const UnitActor*>(&hitter);
    return unit && Name(unit->entity());
}

void WinLoseUI::NameWinner(bool won) const {
    Name(won ? SaveGame::profile().player() : GameBoard::opponent());
    GameEvents::RaiseFinalHitter(won ? ActorManager::mainPlayer() : ActorManager::mainEnemy());
}

bool WinLoseUI::Name(const std::shared_ptr<UserData>& commander) const {
    if (!commander) return false;
    finalHitImage->object().Need<SoldierIconLoader>().SetData(commander);
    finalHitName->setText(commander->shownName());
    return true;
}

bool WinLoseUI::Name(const UnitEntity* unit) const {
    if (!unit) return false;
    const bool isEnemy = finalHitImage->object().Need<SoldierIconLoader>().asEnemy;
    // A unit's icon goes straight to the image, while a commander's portrait goes through the
    // loader and may arrive later.
    finalHitImage->setSprite(isEnemy ? IconHost::GetEnemyIcon(*unit) : unit->icon.Load());
    finalHitName->setText(unit->uiName());
    return true;
}

// The portrait may be loaded a little later. Until then the image is hidden, since without a sprite it is a white box.
Engine::Routine WinLoseUI::RevealPicture() {
    finalHitImage->setEnabled(finalHitImage->sprite() != nullptr);
    co_await Engine::EndOfFrame();
    co_await Engine::EndOfFrame();
    finalHitImage->setEnabled(finalHitImage->sprite() != nullptr);
}

} // namespace Olvex::Game
