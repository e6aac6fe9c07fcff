// Lists all that the player owns in the running game, one item a line, so that a failing comparison shows the
// difference.
#pragma once

#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/AllPower.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/achievements/AchievementEntity.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

// Builds the text in a fixed order, so two results can be compared as plain strings and the first
// line that differs names the item. The singletons are dereferenced without a check, so the
// lasting objects and the profile must exist before the call, and no reference taken here outlives
// it.
inline std::string Holdings() {
    using namespace Olvex::Game;
    using Engine::NumberText::Format;
    const GameDatabase& database = *GameDatabase::instance();
    const Profile& profile = SaveGame::profile();
    std::string all =
        Format("{0} cash, {1} gold ({2} bought), power {3}, {4} points\n",
               database.GetCurrencyCount(CurrencyType::Cash), database.GetCurrencyCount(CurrencyType::Gold),
               profile.playerInfo()->transferGold(), AllPower(), profile.assignmentPoints());
    const VIPState vip = profile.playerInfo()->vip();
    all += Format("{0} XP, VIP {1} from {2} for {3}\n", profile.player()->xp(), vip.enable(), vip.startTime(),
                  vip.duration());
    // A unit takes one line although three calls write it. Only the last of them ends the line, so
    // a further value belongs before the ability.
    for (const auto& unit : *Units::instance()) {
        all += Format("unit {0}: {1} {2} {3} {4}", unit->unitId, unit->isBought(), unit->isEquipped(), unit->tier(),
                      unit->currentLevel());
        all += Format(", skin {0}", unit->materialIndex());
        all += Format(", ability {0} {1}\n", unit->ability()->tier(), unit->ability()->currentLevel());
    }
    for (const auto& gun : *Weapons::instance()) {
        all +=
            Format("weapon {0}: {1} {2} {3}\n", gun->weaponId, gun->isBought(), gun->isEquipped(), gun->currentLevel());
    }
    // These items are not kept in a list of their own but are searched for below the database
    // object. Their lines start with the bare id, without a word for the kind.
    for (const MultipartEntity* item : database.object().FindAllBelow<MultipartEntity>()) {
        all += Format("{0}: {1} {2} {3}\n", item->id, item->count(), item->isLocked(), item->isEquipped());
    }
    for (const auto& card : Warcards::instance()->allCards()) {
        all += Format("card {0}: {1} {2}\n", card->id, card->count(), Warcards::instance()->IsInDeck(*card));
    }
    // Buddy cards are a separate list and are told apart by the user id, so the same card from two
    // users gives two different lines.
    for (const auto& buddy : Warcards::instance()->buddyCards()) {
        all += Format("card {0} of {1}\n", buddy->id, buddy->userId());
    }
    for (const auto& each : *Achievements::instance()) {
        all += Format("achievement {0}: {1} {2}\n", each->id, each->count(), each->upgrade().currentLevel());
    }
    // Running upgrades are looked up by the tag of their kind, so a kind without a running task
    // adds no line. The end is written in ticks, so even a tiny shift in time makes the texts
    // differ.
    for (const UpgradeTaskKind& kind : UpgradeTaskKinds) {
        for (const auto& task : database.GetTasksByTag(kind.tag)) {
            all += Format("{0} {1} until {2}\n", task->name(), task->itemId(), task->completeTime().ticks());
        }
    }
    Assignments& assignments = *Assignments::instance();
    all += Format("assignment {0}, {1} left\n", assignments.GetActiveAssignmentId(0),
                  assignments.GetNumberOfAvailableInSlot(1));
    for (const AssignmentEntity* each : assignments.object().FindAllBelow<AssignmentEntity>()) {
        all += Format("assignment {0}: {1} {2}\n", each->id, each->count(), each->level());
    }
    // The three instances have different types, and a braced list in a loop needs a single one,
    // hence the casts to the common base.
    for (const Tickets* tickets :
         {static_cast<const Tickets*>(Dogtags::instance()), static_cast<const Tickets*>(InvasionDogtags::instance()),
          static_cast<const Tickets*>(Skirmishes::instance())}) {
        // There may be no refill task. The line then ends in 0 instead of reading through a null
        // pointer.
        const auto refill = tickets->GetTask();
        all += Format("tickets {0}, the next at {1}\n", tickets->count(), refill ? refill->completeTime().ticks() : 0);
    }
    const PiggyBankEntity& bank = *PiggyBankEntity::instance();
    all += Format("piggy bank {0} {1}, full since {2}\n", bank.level(), bank.golds(), bank.fullSince());
    all += Format("daily gold {0} {1}\n", DailyGoldEntity::instance()->isActive(),
                  DailyGoldEntity::instance()->claimedDay());
    all += Format("boost until {0}, name from {1}, opponents {2}\n", profile.damagePW().endTime().toSystem().ticks(),
                  profile.lastChangeNameL(), profile.extraSmartFactor());
    all += Format("{0} offers, {1} missions won, faithful {2}, streak from {3}\n", profile.blackItems().size(),
                  profile.dailyMissions.completeSolo(), profile.continuousDR(), profile.winstreakTimeL());
    // This name comes from the preferences and not from the profile, so the comparison covers both
    // places where data is stored.
    all += Format("typed {0}\n", PrefsData::originalPlayerName());
    // The last line is joined to the result here, so anything added to the list must go above this
    // return.
    return all + Format("card until {0}\n", SubscriptionCardEntity::instance()->endTime().ticks());
}
