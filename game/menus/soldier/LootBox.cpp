/*
 * Moves a loot box's lid, lets the box rise with its sounds, and shows how near the player is to
 * the next box. Nothing here stores that progress: both texts work it out from the profile's
 * battle counter and the database's number of battles per box whenever Follow runs. The lid
 * animator is optional, but the cube must have a TransformAnimation.
 */
#include "game/menus/soldier/LootBox.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/sound/SoundClip.h"
#include "engine/text/NumberText.h"
#include "framework/core/sequences/TransformAnimation.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::SoundManager;
using Framework::TransformAnimation;
using Framework::Format::Convert;

namespace {

// At least 1, because battlesFought() takes a remainder by this number, and a setting of 0 would
// divide by zero.
int BattlesPerBox() { return std::max(GameDatabase::instance()->lootBoxBattleCount, 1); }

} // namespace

float LootBox::upDuration() const { return cube->Need<TransformAnimation>().duration(); }

void LootBox::ReUp() {
    if (auto* lid = Find<LootBoxAnimatorManager>()) lid->Close();
    cube->Need<TransformAnimation>().Replay();
    // The same box is shown repeatedly, so the turn left over from the last time is undone.
    place().setRotation(Quaternion::Identity);
    SoundManager::Play(upSound);
}

void LootBox::Open() {
    if (auto* lid = Find<LootBoxAnimatorManager>()) lid->Open();
    SoundManager::Play(openSound);
}

// ---- The next loot box ----

int LootBoxState::battlesFought() { return SaveGame::profile().battleCounter() % BattlesPerBox(); }
// With 4 battles per box and a counter of 10, 2 are fought and 2 are left. At 12 the cycle starts
// again with 0 fought and 4 left.
int LootBoxState::battlesLeft() { return BattlesPerBox() - battlesFought(); }

void LootBoxState::Follow() {
    const int fought = battlesFought();
    if (text) {
        text->setText(
            NumberText::Format(Texts::LootStateFormat(), "00A7FF", Convert(fought), Convert(BattlesPerBox())));
    }
    // With 2 battles fought, the first two marks get the normal colour and the others the disabled
    // one.
    for (int i = 0; const Ref<Image>& part : parts) {
        part->setColor(i++ < fought ? Colors::PlayerColor.normal : Colors::PlayerColor.disabled);
    }
}

void NextLootBoxText::Follow() {
    if (auto* label = Find<Label>()) {
        label->setText(NumberText::Format(Texts::NewLootboxFormat2(), Convert(LootBoxState::battlesLeft())));
    }
}

} // namespace Olvex::Game
