/*
 * Builds made-up players from random numbers and a catalogue of items. CreateRandomUser fills the
 * public record, validates it and then attaches an inventory from CreateRandomInfo, which uses
 * CreateRandomLootState for the characters and the things they wear. OfTheGame reads the catalogue
 * from the loaded game database; the creating functions take it as a parameter.
 */
#include "game/state/player/RandomPlayers.h"

#include "engine/time/Random.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/wire/LeagueId.h"

namespace Olvex::Game {
namespace {

using Engine::Random;

// The upper bound is excluded, so Byte(1, 10) gives 1 to 9. Results must fit into eight bits, as
// the cast would cut off the rest.
uint8_t Byte(int from, int below) { return static_cast<uint8_t>(Random::Range(from, below)); }

// A map has no access by index, so an iterator walks a random number of steps from the first item:
// 0, 1 or 2 with three items. This needs the excluded upper bound, or the end could be
// dereferenced. An empty map gives 0, the id of the empty item.
uint8_t AnyOf(const RandomPlayers::Catalogue::Parts& items) {
    return items.empty() ? 0 : std::next(items.begin(), Random::Range(0, static_cast<int>(items.size())))->first;
}

RandomPlayers::Catalogue::Parts PartsOf(const MultipartEntityContainer& container) {
    RandomPlayers::Catalogue::Parts parts;
    for (const Engine::Ref<MultipartEntity>& item : container) {
        // Leaves out the empty item, so that AnyOf can't draw it from a filled map and no loot
        // state is made for it. If two items shared a localId, the later one's number of parts
        // would stay.
        if (item->localId != 0) parts[item->localId] = item->parts();
    }
    return parts;
}

std::vector<UnitState> MakeUnits() {
    std::vector<UnitState> units;
    // Some of these ids have no unit, as in a record from another version: its readers skip them.
    for (const uint8_t id : {1, 2, 3, 7, 8, 9, 13, 14, 15, 19, 20, 21}) {
        UnitState& unit = units.emplace_back();
        unit.id = id;
        unit.abilityLevel = Byte(1, 10);
        unit.tier = Byte(1, 6);
        unit.level = Byte(1, 10);
        unit.abilityTier = Byte(1, 6);
    }
    return units;
}

std::vector<WeaponState> MakeWeapons() {
    std::vector<WeaponState> weapons(30);
    for (size_t i = 0; i < weapons.size(); ++i) {
        // Ids count from 1, the index from 0: the 30 entries get the ids 1 to 30.
        weapons[i].id = static_cast<uint8_t>(i + 1);
        weapons[i].upgradeLevel = Byte(1, 10);
        weapons[i].power = Random::Range(100, 500);
    }
    return weapons;
}

void FillStatistics(Statistics& stats) {
    stats.leagueLoses = Random::Range(0, 50);
    stats.bestMedals = Random::Range(0, 100);
    // Needs bestMedals to be drawn before, because the range starts there: 40 medals give 40 to
    // 139 battles, never fewer battles than medals.
    stats.totalBattles = Random::Range(stats.bestMedals(), stats.bestMedals() + 100);
    stats.kills = Random::Range(10, 300);
    stats.unitDeployed = Random::Range(50, 200);
    stats.warcardsPlayed = Random::Range(50, 200);
    stats.scoreStreaks = Random::Range(2, 30);
    stats.cratesStolen = Random::Range(2, 300);
    stats.accuracy = Random::Range(40, 100);
    // Pointers let one loop write to the fields themselves. Each count is drawn on its own, so the
    // kills by weapon needn't add up to stats.kills.
    for (auto* count : {&stats.vehicleDestroyed, &stats.assaultRifleKills, &stats.smgKills, &stats.lmgKills,
                        &stats.minigunKills, &stats.sniperKills, &stats.shotgunKills, &stats.grenadeKills,
                        &stats.rocketLauncherKills, &stats.grenadeLauncherKills, &stats.handgunKills}) {
        *count = Random::Range(0, 100);
    }
    stats.timePlayed = Random::Range(0, 100);
    stats.bestLeagueId = Byte(1, 10);
    stats.weaponsPower = Random::Range(300, 3000);
    stats.unitsPower = Random::Range(300, 3000);
    stats.favoriteUnit = Byte(1, 10);
    stats.favoriteWeapon = Byte(1, 30);
}

} // namespace

RandomPlayers::Catalogue RandomPlayers::Catalogue::OfTheGame() {
    // Checked first, because the containers below are dereferenced without a test of their own.
    if (!GameDatabase::instance()) throw Engine::InvalidOperation("the catalogue is not built yet");
    return {
        .soldiers = PartsOf(*Soldiers::instance()),
        .helmets = PartsOf(*Helmets::instance()),
        .glasses = PartsOf(*Glasses::instance()),
        .accessories = PartsOf(*Accessories::instance()),
        .primaryWeapon = Weapons::DefaultWeaponId(WeaponClassType::Primary),
        .specialWeapon = Weapons::DefaultWeaponId(WeaponClassType::Special),
        .explosiveWeapon = Weapons::DefaultWeaponId(WeaponClassType::Explosive),
        .handGunWeapon = Weapons::DefaultWeaponId(WeaponClassType::Handgun),
    };
}

std::shared_ptr<UserData> RandomPlayers::CreateRandomUser(const Catalogue& catalogue, const UserData* localPlayer) {
    auto player = std::make_shared<UserData>();
    player->medals = Random::Range(-10, 30);
    player->squadPoints = Random::Range(0, 200);
    player->region = Byte(1, 50);
    player->rank = Byte(1, 4);
    player->selectedCharacter = AnyOf(catalogue.soldiers);
    player->selectedHelmet = AnyOf(catalogue.helmets);
    player->selectedAccessory = AnyOf(catalogue.accessories);
    player->selectedGlasses = AnyOf(catalogue.glasses);
    player->primaryWeapon = catalogue.primaryWeapon;
    player->specialWeapon = catalogue.specialWeapon;
    player->explosiveWeapon = catalogue.explosiveWeapon;
    player->handGunWeapon = catalogue.handGunWeapon;
    player->currentLeague = Zub::Service::LeagueId::Rookie3;
    player->xp = Random::Range(3000, 8000);
    player->allPower = Random::Range(1000, 25'000);
    player->allTimeMedals = Random::Range(40, 200);
    // Without a local player, selectedUnits and covertSlot keep the values that a new record has.
    if (localPlayer) {
        player->selectedUnits = localPlayer->selectedUnits();
        player->covertSlot = localPlayer->covertSlot();
    }
    // Checks the public record alone: the random inventory is attached only afterwards and is
    // validated in CreateRandomInfo.
    player->Validate();
    player->info = CreateRandomInfo(catalogue);
    return player;
}

std::shared_ptr<UserInfo> RandomPlayers::CreateRandomInfo(const Catalogue& catalogue) {
    auto info = std::make_shared<UserInfo>();
    info->cash = static_cast<uint32_t>(Random::Range(0, 30'000));
    info->golds = static_cast<uint32_t>(Random::Range(0, 2000));
    // Runs after cash and gold are set but before the lists and statistics are filled, so those
    // stay exactly as they were drawn, including unit ids that have no unit.
    info->Validate();
    info->units = MakeUnits();
    info->characters = CreateRandomLootState(catalogue.soldiers);
    info->helmets = CreateRandomLootState(catalogue.helmets);
    info->glasses = CreateRandomLootState(catalogue.glasses);
    info->accessories = CreateRandomLootState(catalogue.accessories);
    info->weapons = MakeWeapons();
    FillStatistics(info->stats);
    return info;
}

// Makes one state for each item of the catalogue, in the order of the ids, since the map is
// sorted. The number of parts is the excluded bound: an item of 10 parts gets 1 to 9, so it is
// begun but not complete.
std::vector<LootState> RandomPlayers::CreateRandomLootState(const Catalogue::Parts& parts) {
    std::vector<LootState> states;
    for (const auto& [id, needed] : parts) {
        LootState& state = states.emplace_back();
        state.id = id;
        state.unlockedParts = Byte(1, needed);
    }
    return states;
}

} // namespace Olvex::Game
