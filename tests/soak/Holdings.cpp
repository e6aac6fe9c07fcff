/*
 * Takes a snapshot of what the player of the running game has, and compares such snapshots by
 * name. Now() reads the currencies, XP, boxes and medals directly, and counts the rest with a list
 * of counters that is built once from the catalogue. The comparisons treat a missing name as 0,
 * but Fits() also compares the sums as whole maps, so the methods that fill or change sums drop
 * entries that are 0.
 */
#include "tests/soak/Holdings.h"

#include <functional>
#include <set>

#include "engine/objects/Object.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Soak {

using namespace Game;
using Engine::Ref;

namespace {

struct Item {
    std::string name;
    const char* sum; // the sum in which this item counts; null: none
    std::function<int()> count;
    int needed = 0; // the number of parts that make the item complete
};

// The references stay valid, because the catalogue lives as long as the game.
std::vector<Item> FindItems(const GameDatabase& catalogue) {
    std::vector<Item> items;
    for (Entity* entity : catalogue.object().FindAllBelow<Entity>(true)) {
        const auto* card = dynamic_cast<WarcardEntity*>(entity);
        const auto* whole = dynamic_cast<MultipartEntity*>(entity);
        const std::string name = Entity::GetPath(entity);
        const auto count = [entity = Ref(entity)] { return entity->count(); };
        // An entity is listed under the first case that it matches. One made of parts is therefore
        // followed by its parts, even if it is a unit or weapon too, and its upgrades are left
        // out.
        if (card && card->isOrdinary()) {
            items.push_back({name, "cards", count});
        } else if (whole) {
            items.push_back({name, "parts", count, whole->parts()});
        } else if (dynamic_cast<UnitEntity*>(entity) || dynamic_cast<WeaponEntity*>(entity)) {
            for (const auto* upgrade : entity->object().FindAllBelow<Framework::Managers::EntityUpgrade>(true)) {
                // The path of the entity comes first, because upgrades of different entities may
                // have the same object name. Levels belong to no sum.
                items.push_back({name + "/" + upgrade->object().name, nullptr,
                                 [upgrade = Ref(upgrade)] { return upgrade->currentLevel(); }});
            }
        }
    }
    return items;
}

// The list is built at the first call, so the database must exist by then.
const std::vector<Item>& Items() {
    static const std::vector<Item> items = FindItems(*GameDatabase::instance());
    return items;
}

int64_t AmountOf(const Amounts& amounts, const std::string& name) {
    const auto found = amounts.find(name);
    return found == amounts.end() ? 0 : found->second;
}

// Goes through the names of both sides, so that something that has vanished or is new is compared
// with 0. With std::greater, gold 250 before and no entry after give "gold 250 -> 0; ".
template <class Wrong>
std::string Compare(const Amounts& before, const Amounts& after, const Wrong& isWrong) {
    std::set<std::string> names;
    for (const Amounts* all : {&before, &after}) {
        for (const auto& [name, amount] : *all) names.insert(name);
    }
    std::string text;
    for (const std::string& name : names) {
        const int64_t old = AmountOf(before, name), now = AmountOf(after, name);
        if (isWrong(old, now)) text += name + " " + std::to_string(old) + " -> " + std::to_string(now) + "; ";
    }
    return text;
}

std::string Loss(const Amounts& before, const Amounts& after) { return Compare(before, after, std::greater()); }

} // namespace

// Drops everything but the digits, so "1,250 gold" gives 1250. Two numbers in one text would run
// together, a minus sign is lost, and a text without digits makes stoll throw.
int64_t NumberIn(const std::string& text) {
    std::string digits;
    std::ranges::copy_if(text, std::back_inserter(digits), [](char each) { return each >= '0' && each <= '9'; });
    return std::stoll(digits);
}

Holdings Holdings::Now() {
    const GameDatabase& economy = *GameDatabase::instance();
    Holdings now;
    now.sums = {{"cash", economy.GetCurrencyCount(CurrencyType::Cash)},
                {"gold", economy.GetCurrencyCount(CurrencyType::Gold)},
                {"XP", SaveGame::profile().player()->xp()},
                {"boxes", PrefsData::boughtLootBoxes() + PrefsData::rewardLootBoxe() + PrefsData::vipLootBoxe()}};
    now.items = {{"medals", SaveGame::profile().player()->medals()}};
    for (const Item& item : Items()) {
        const int count = item.count();
        if (count == 0) continue;
        now.items[item.name] = count;
        if (item.sum) now.sums[item.sum] += count;
    }
    // A sum of 0 and a missing sum mean the same, but the maps would be unequal.
    std::erase_if(now.sums, [](const auto& sum) { return sum.second == 0; });
    return now;
}

int64_t Holdings::operator[](const char* sum) const { return AmountOf(sums, sum); }

// A name counts as an item only if it already has an entry there, otherwise as a sum. Cash 100
// with a change of -100 leaves no entry for cash.
Holdings Holdings::With(const Amounts& change) const {
    Holdings changed = *this;
    for (const auto& [name, amount] : change) {
        Amounts& amounts = items.contains(name) ? changed.items : changed.sums;
        if ((amounts[name] += amount) == 0) amounts.erase(name);
    }
    return changed;
}

void Holdings::Follow(const Holdings& other, const std::vector<std::string>& names) {
    // A sum that the other side lacks becomes 0 here and is removed by the next line.
    for (const std::string& name : names) sums[name] = AmountOf(other.sums, name);
    std::erase_if(sums, [](const auto& sum) { return sum.second == 0; });
}

bool Holdings::Fits(const Holdings& expected) const {
    return sums == expected.sums && Loss(expected.items, items).empty();
}

std::string Holdings::DifferenceFrom(const Holdings& expected) const {
    return Compare(expected.sums, sums, std::not_equal_to()) + Loss(expected.items, items);
}

std::string Holdings::LossSince(const Holdings& earlier) const {
    return Loss(earlier.sums, sums) + Loss(earlier.items, items);
}

// Looks at each part gained since then by its running number. If 10 are needed and the count went
// from 8 to 12, parts 9 to 12 give -1, 0, 1 and 2, so the rewards for the first and second spare
// part are added.
int64_t Holdings::CashForParts(const Holdings& earlier) const {
    int64_t cash = 0;
    for (const Item& item : Items()) {
        if (item.needed == 0) continue;
        for (int64_t part = AmountOf(earlier.items, item.name) + 1; part <= AmountOf(items, item.name); ++part) {
            const auto spare = static_cast<int>(part - item.needed);
            if (spare > 0) cash += GameDatabase::GetLootboxDuplicateReward(spare);
        }
    }
    return cash;
}

} // namespace Olvex::Soak
