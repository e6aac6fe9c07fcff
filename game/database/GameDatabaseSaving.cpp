// Copies the player's belongings from the catalogue's items into his record, which the web service keeps, and back.
#include "engine/base/Log.h"
#include "framework/core/UniversalTime.h"
#include "framework/managers/Task.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/UpgradeTaskKind.h"
#include "game/database/army/AllPower.h"
#include "game/database/army/Soldiers.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/database/offers/BlackMarket.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Engine::Ref;

namespace {

// The single instance of a class. Throws if the catalogue has none.
template <class T>
T& The() {
    // Going through Ref turns a missing instance into an exception. Dereferencing the bare pointer
    // would be undefined behaviour instead.
    return *Ref<T>(T::instance());
}

// ---- From the catalogue into the record ----

void CollectMoney(UserData&, UserInfo& info) {
    info.cash = The<GameDatabase>().GetCurrencyCount(CurrencyType::Cash);
    info.golds = The<GameDatabase>().GetCurrencyCount(CurrencyType::Gold);
}

// PlayerEntity::BattleBallance() compares this stored rank with the opponent's, while
// GameDatabase::rank() works from the experience.
void CollectRank(UserData& player, UserInfo&) { player.rank = CappedByte(The<GameDatabase>().rank()); }

void CollectFigure(UserData& player, UserInfo&) {
    // An empty slot is stored as id 0. The soldier needs no such case, because equippedCharacter()
    // is used without a check and so has to give one.
    const auto idOf = [](const MultipartEntity* item) { return item ? item->localId : uint8_t{0}; };
    player.selectedCharacter = The<Soldiers>().equippedCharacter().localId;
    player.selectedHelmet = idOf(The<Helmets>().equippedHelmet());
    player.selectedGlasses = idOf(The<Glasses>().equippedItem());
    player.selectedAccessory = idOf(The<Accessories>().equippedItem1());
    player.selectedAccessory2 = idOf(The<Accessories>().equippedItem2());
    player.selectedAccessory3 = idOf(The<Accessories>().equippedItem3());
}

// The four slots are read without a check for an empty one, so the code relies on a weapon being
// equipped in each of them.
void CollectEquippedWeapons(UserData& player, UserInfo&) {
    const auto& weapons = The<Weapons>();
    player.primaryWeapon = weapons.primary().weaponId;
    player.specialWeapon = weapons.special().weaponId;
    player.explosiveWeapon = weapons.explosive().weaponId;
    player.handGunWeapon = weapons.handGun().weaponId;
}

// Counterpart of the first four calls in AdoptArmy(): what GetStates() gives here is handed to
// UpdateStates() there. A new kind of item has to be added on both sides.
void CollectParts(UserData&, UserInfo& info) {
    info.characters = The<Soldiers>().GetStates();
    info.helmets = The<Helmets>().GetStates();
    info.accessories = The<Accessories>().GetStates();
    info.glasses = The<Glasses>().GetStates();
}

void CollectUnits(UserData&, UserInfo& info) {
    info.units = The<Units>().GetStateOfBoughtUnits();
    // A list indexed by unit id, with 0 for a unit without a skin. Unit 2 with material 3 and unit
    // 5 with material 1 give {0, 0, 3, 0, 0, 1}.
    std::vector<uint8_t> skins;
    for (const Ref<UnitEntity>& unit : The<Units>()) {
        if (unit->materialIndex() <= 0) continue;
        // The list grows just far enough for this id, and the gap is filled with zeros. The
        // maximum keeps it from shrinking when a unit with a lower id follows one with a higher
        // id.
        skins.resize(std::max(skins.size(), unit->unitId + size_t{1}));
        skins[unit->unitId] = CappedByte(unit->materialIndex());
    }
    // The list is assigned even when it is empty, so that a skin taken off since the last saving
    // also disappears from the record.
    info.skins = std::move(skins);
}
void CollectWeapons(UserData&, UserInfo& info) { info.weapons = The<Weapons>().GetStatesOfBoughtWeapons(); }

// AllPower() calculates its sum anew from the catalogue. The two figures below are parts of that
// sum; the rest is the power of the rank.
void CollectPower(UserData& player, UserInfo& info) {
    player.allPower = AllPower();
    info.stats.weaponsPower = The<Weapons>().currentPower();
    info.stats.unitsPower = The<Units>().currentPower();
}

// Each favourite is wrapped in a Ref, so a missing one throws instead of reading through null. The
// favourites after it then keep the values that the record had before.
void CollectFavorites(UserData&, UserInfo& info) {
    info.stats.favoriteUnit = Ref(The<Units>().GetFavorite())->unitId;
    info.stats.favoriteWeapon = Ref(The<Weapons>().GetFavorite())->weaponId;
    info.stats.favoriteWarcard = The<Warcards>().GetFavoriteId();
}

void CollectWarcards(UserData& player, UserInfo& info) {
    // SaveDeck() writes into an existing object, so a player without deck data gets one first.
    if (!player.warcardDeck()) player.warcardDeck = WarcardDeckData::CreateWarcardDeckData();
    The<Warcards>().SaveDeck(*player.warcardDeck());
    info.deckCode = The<Warcards>().GetDeckCode();
}

void CollectOffers(UserData&, UserInfo& info) {
    info.piggyBank = The<PiggyBankEntity>().GetState();
    info.piggyBankFullSince = The<PiggyBankEntity>().fullSince();
    info.dailyGold = The<DailyGoldEntity>().GetState();
    info.valuePack = The<ValuePackEntity>().GetState();
    The<GameDatabase>().SavePackStates(info);
    // The other offers are already written when this line is reached, so a catalogue without a
    // subscription card does not cost them their state.
    info.subsEndTime = The<SubscriptionCardEntity>().endTime().toBinary();
}

void CollectAssignments(UserData&, UserInfo& info) {
    info.assignmentReferenceTime = The<Assignments>().slotsReferenceTime();
    info.assState = The<Assignments>().GetState();
    std::vector<AchievementState> progress;
    for (const AssignmentEntity* each : The<Assignments>().object().FindAllBelow<AssignmentEntity>()) {
        AchievementState& state = progress.emplace_back();
        state.id = each->id;
        state.count = each->count();
        state.upgradeLevel = each->level();
    }
    // The progress of the single assignments goes into the current profile and not into `info`.
    // AdoptGoals() reads it from the same place.
    SaveGame::profile().assignments = std::move(progress);
}

void CollectAchievements(UserData&, UserInfo& info) { info.achievements = The<Achievements>().GetSaveState(); }

void CollectTickets(UserData&, UserInfo& info) {
    info.dogtags = CappedByte(The<Dogtags>().count());
    info.invasionDogtags = CappedByte(The<InvasionDogtags>().count());
    info.skirmishes = CappedByte(The<Skirmishes>().count());
}

void CollectUpgrades(UserData&, UserInfo& info) {
    std::vector<std::shared_ptr<TaskData>> upgrades;
    for (const std::shared_ptr<UpgradeTask>& task : The<GameDatabase>().GetAllActiveTasks()) {
        // Only tasks named in UpgradeTaskKinds are stored; others are passed over. "Upgrade Unit"
        // is saved as "UU", which ResumeUpgrade() turns back into the full name and the tag.
        const auto kind = std::ranges::find(UpgradeTaskKinds, task->name(), &UpgradeTaskKind::name);
        if (kind == std::end(UpgradeTaskKinds)) continue;
        // The reference is to the TaskData itself and not to the pointer in the list, so it would
        // stay valid even if the list moved its elements.
        TaskData& saved = *upgrades.emplace_back(std::make_shared<TaskData>());
        saved.name = std::string(kind->shortName);
        saved.itemId = task->itemId();
        saved.duration = task->duration();
        saved.startTime = task->startTime().toBinary();
    }
    info.tasks = std::move(upgrades);
}

struct CollectStep {
    const char* name; // for the log
    void (*run)(UserData& player, UserInfo& info);
};
// No step reads what another one has written, so each can fail or be moved without spoiling the
// rest. A new part of the record needs a function and a line here, and usually a counterpart in
// Adopt().
constexpr CollectStep CollectSteps[] = {
    {"saving the money", &CollectMoney},
    {"saving the rank", &CollectRank},
    {"saving the figure", &CollectFigure},
    {"saving the equipped weapons", &CollectEquippedWeapons},
    {"saving the parts", &CollectParts},
    {"saving the units", &CollectUnits},
    {"saving the weapons", &CollectWeapons},
    {"saving the power", &CollectPower},
    {"saving the favourites", &CollectFavorites},
    {"saving the warcards", &CollectWarcards},
    {"saving the offers", &CollectOffers},
    {"saving the assignments", &CollectAssignments},
    {"saving the achievements", &CollectAchievements},
    {"saving the tickets", &CollectTickets},
    {"saving the running upgrades", &CollectUpgrades},
};

// ---- From the record into the catalogue ----

void AdoptMoney(UserInfo& info) {
    // SetCurrencyCount counts a lower amount as spending. The bought gold must not change by that.
    const int32_t boughtGold = info.transferGold();
    The<GameDatabase>().SetCurrencyCount(CurrencyType::Cash, info.cash());
    The<GameDatabase>().SetCurrencyCount(CurrencyType::Gold, info.golds());
    // Going from 80 gold to a record with 50 counts as 30 spent. Writing back the amount kept from
    // before both calls undoes what this did to the bought gold.
    info.transferGold = boughtGold;
}

// Adopt() takes the army from these states alone. The ids that CollectFigure() and
// CollectEquippedWeapons() write are not read back by it.
void AdoptArmy(const UserInfo& info) {
    The<Soldiers>().UpdateStates(info.characters());
    The<Helmets>().UpdateStates(info.helmets());
    The<Accessories>().UpdateStates(info.accessories());
    The<Glasses>().UpdateStates(info.glasses());
    The<Units>().UpdateStates(info.units());
    The<Weapons>().UpdateStates(info.weapons());
}

void AdoptSkins(const UserInfo& info) {
    if (info.memory().empty()) return; // the record comes from an earlier version, which tells nothing of them
    for (const Ref<UnitEntity>& unit : The<Units>()) {
        // The list ends with the highest unit id that has a skin, so a shorter list is normal:
        // with six entries, unit 7 gets 0. A unit that has a skin now but 0 in the record loses
        // it.
        const int skin = unit->unitId < info.skins().size() ? info.skins()[unit->unitId] : 0;
        if (skin != unit->materialIndex()) unit->setMaterialIndex(skin);
    }
}

void AdoptWarcards(const UserData& player) {
    // The code comes first because the update from the deck data depends on the cards that it puts
    // into the deck. Without deck data the code alone restores the deck.
    The<Warcards>().UpdateDeck(player.info->deckCode());
    if (player.warcardDeck()) The<Warcards>().UpdateDeck(*player.warcardDeck()); // has to know what lies in the deck
}

void AdoptOffers(const UserInfo& info) {
    The<PiggyBankEntity>().SetState(info.piggyBank(), info.piggyBankFullSince());
    The<DailyGoldEntity>().SetState(info.dailyGold());
    The<ValuePackEntity>().SetState(info.valuePack());
    The<GameDatabase>().LoadPackStates(info);
    // Here a missing card is passed over, while a missing instance of the other offers throws.
    if (auto* card = SubscriptionCardEntity::instance()) card->RestoreEndTime(info.subsEndTime());
}

void AdoptGoals(const UserInfo& info) {
    The<Achievements>().LoadState(info.achievements());
    The<Assignments>().setSlotsReferenceTime(info.assignmentReferenceTime());
    The<Assignments>().LoadState(info.assState());
    for (const AchievementState& state : SaveGame::profile().assignments()) { // none if an earlier version has saved
        AssignmentEntity* assignment = The<Assignments>().GetAssignment(state.id());
        // An id that the catalogue does not know is skipped, and the remaining assignments still
        // get their progress.
        if (!assignment) continue;
        assignment->setCount(state.count());
        assignment->setLevel(state.upgradeLevel());
    }
    The<Dogtags>().Load(info.dogtags());
    The<InvasionDogtags>().Load(info.invasionDogtags());
    The<Skirmishes>().SetCount(info.skirmishes());
    The<Dogtags>().GoOn();
    The<InvasionDogtags>().GoOn();
    The<Skirmishes>().GoOn();
}

// The upgrade was paid for when it began, so it is resumed in any case. With an invalid start time it begins again.
void ResumeUpgrade(const TaskData& saved) {
    auto& database = The<GameDatabase>();
    const auto kind = std::ranges::find(UpgradeTaskKinds, saved.name(), &UpgradeTaskKind::shortName);
    // An item that already has a task with this tag keeps it, so a record that lists the same
    // upgrade twice starts it once. An unknown short name is ignored.
    if (kind == std::end(UpgradeTaskKinds) || database.GetTaskById(saved.itemId(), kind->tag)) return;
    // The saved start is kept, so time spent outside the game counts: an upgrade of one hour that
    // began two hours ago is over at once and waits for the player.
    const Engine::DateTime start =
        Engine::DateTime::TryFromBinary(saved.startTime()).value_or(Framework::UniversalTime::now());
    // The name and tag have to match those of UpgradeTaskKind::Create(), because Find() searches
    // by tag and CollectUpgrades() by name. The price is zero so that BuyAtBegin does not charge a
    // second time.
    database.CreateSavedTask({.name = std::string(kind->name),
                              .itemId = saved.itemId(),
                              .startTime = Framework::IO::DateTime(start),
                              .interval = saved.duration(),
                              .repeatCount = 1,
                              .actionValue = 1,
                              .action = GameDatabase::TaskAction::UpgradeEntity,
                              .priceMode = GameDatabase::TaskPriceMode::BuyAtBegin,
                              .tag = std::string(kind->tag),
                              .repeatPrice = {0, CurrencyType::None},
                              .reducible = true});
}

} // namespace

// Each step has its own Contain() call instead of one around the loop, which ties a failure to the
// step's name. The record is also dereferenced inside, anew for each step.
void GameDatabase::Collect(Profile& profile) const {
    for (const CollectStep& step : CollectSteps) {
        Engine::Log::Contain(step.name, instance(), [&] { step.run(*profile.player(), *profile.playerInfo()); });
    }
}

void GameDatabase::Adopt(const UserData& received) {
    UserInfo& info = *received.info;
    // A reference to the saved field, so the assignment near the end writes to the profile. The
    // value itself is copied on the next line, before anything can change it.
    Saved<int64_t>& lastUpgrade = SaveGame::profile().lastUpdateActivityTimeL;
    const int64_t lastRealUpgrade = lastUpgrade(); // to take over a level is none
    // Old tasks have to go first. ResumeUpgrade() would otherwise find a running task for the same
    // item and keep its start time instead of the record's.
    RemoveAllTasks();
    AdoptMoney(info);
    AdoptArmy(info);
    AdoptSkins(info);
    AdoptWarcards(received);
    AdoptOffers(info);
    AdoptGoals(info);
    for (const std::shared_ptr<Game::TaskData>& task : info.tasks()) {
        if (task) ResumeUpgrade(*task);
    }
    // Has to come after everything above that can raise a level, or the time would be overwritten
    // again.
    lastUpgrade = lastRealUpgrade;
    DailyRewards::BeginVisit();
    The<BlackMarket>().BeginVisit();
}

// ---- The economy's own text ----

void GameDatabase::BeginNewPlayer(int dogtags) {
    ClearAllData();
    OnLoaded();
    // The money and the dogtags follow ClearAllData(), which would otherwise wipe them.
    AdoptMoney(*SaveGame::profile().playerInfo()); // his record was made with some
    The<Dogtags>().Add(dogtags);
}

void GameDatabase::RebuildEconomy(const UserData& player) {
    // Adopt() alone would leave old values wherever the record is silent, such as skins when its
    // memory is empty or assignments that it does not list.
    ClearAllData();
    OnLoaded();
    Adopt(player);
}

// The shorter upgrade times of the subscription card are not stored, so they are set again after loading.
void GameDatabase::OnLoaded() {
    if (auto* card = SubscriptionCardEntity::instance()) card->Check();
}

void GameDatabase::ValidateActiveUnits() { The<Units>().ValidateActiveUnits(); }

bool GameDatabase::isSubscriptionCardWorking() const { return SubscriptionCardEntity::isWorkEnable(); }

} // namespace Olvex::Game
