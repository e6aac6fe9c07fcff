/*
 * Switches and fills the small widgets around the warcards by the player's rank and the battle
 * mode. They share one rank test, and the number in the texts comes from the same constant, so
 * lock and text can't disagree. The counter of squad mates' cards also listens to the database,
 * because its number can change while it is visible.
 */
#include "game/menus/warcards/WarcardLocks.h"

#include "engine/canvas/text/Label.h"
#include "framework/text/Format.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

bool HasTheRank() { return GameDatabase::instance()->rank() >= Warcards::UnlockAtRank; }

std::string InPurple(int number) { return "<color=#EF3DF7>" + Framework::Format::Convert(number) + "</color>"; }

} // namespace

void MyWarcardsPanel::Enabled() {
    const bool modeHasCards = !BattleManager::isDailyMissionOrInvasion();
    unlocked->setActive(modeHasCards && HasTheRank());
    // Reads back the state set just above, so exactly one of the two is shown. A daily mission
    // shows the locked one even at a sufficient rank.
    locked->setActive(!unlocked->active());
    for (const Ref<Object>& text : texts) text->setActive(modeHasCards);
}

void WarcardsButton::Follow() {
    lock->setActive(!HasTheRank());
    unlock->setText(TextFormat::GetUnlockAtRank(Warcards::UnlockAtRank));
}

void WarcardLockTitle::Follow() {
    object().Need<Label>().setText(NumberText::Format(Texts::WarcardsUnlockAtRank(), InPurple(Warcards::UnlockAtRank)));
}

void BuddyCardsCountText::Started() {
    GameDatabase::instance()->entityCountChanged.Add(this, &BuddyCardsCountText::OnCountChanged);
}

void BuddyCardsCountText::OnCountChanged(Framework::Managers::Database&, int entityId) {
    // Changes of other entities are ignored.
    if (running() && dynamic_cast<BuddyCardEntity*>(Warcards::instance()->GetEntityInChildren(entityId))) Follow();
}

void BuddyCardsCountText::Follow() {
    // Shows zero as long as there is no Warcards instance.
    const int held = Warcards::instance() ? Warcards::instance()->GetWarcardCount(WarcardType::Buddy) : 0;
    object().Need<Label>().setText(InPurple(held) + " / " + InPurple(BuddyCardEntity::MaxBuddyCard));
}

} // namespace Olvex::Game
