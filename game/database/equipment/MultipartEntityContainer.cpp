/*
 * Sorts the items below its object into those for the player, those for the computer and those for
 * loot boxes, then counts, draws and saves from these lists. Created must run first, because it
 * fills the lists and finds maxPart_, on which the weights of GetLootbox depend.
 */
#include "game/database/equipment/MultipartEntityContainer.h"

#include "framework/core/Utility.h"
#include "framework/core/values/PredefinedColors.h"

namespace Olvex::Game {

using Engine::Ref;

void MultipartEntityContainer::Created() {
    Entity::Created();
    for (MultipartEntity* item : object().FindAllBelow<MultipartEntity>()) {
        (item->onlyUseByAI ? aiItems_ : items_).push_back(item);
    }
    for (const Ref<MultipartEntity>& item : items_) {
        maxPart_ = std::max(maxPart_, item->parts());
        // Leaves out the empty item and those that are sold, so they are neither drawn, counted as
        // parts nor included in GetStates.
        if (item->localId != 0 && item->currency == CurrencyType::None) lootParts_.push_back(item);
    }
}

Engine::Color MultipartEntityContainer::GetColor(MultipartType) {
    Engine::Color color = Framework::PredefinedColors::WhiteSmoke;
    color.a = 0.5f;
    return color;
}

MultipartEntity* MultipartEntityContainer::GetItem(int localId) const {
    for (const Items* items : {&items_, &aiItems_}) {
        for (const Ref<MultipartEntity>& item : *items) {
            if (item->localId == localId) return item.get();
        }
    }
    return nullptr;
}

int MultipartEntityContainer::numberOfUnlockedEntities() const {
    // Runs over all items for the player, including sold ones and the empty item.
    return static_cast<int>(std::ranges::count(items_, false, &MultipartEntity::isLocked));
}

int MultipartEntityContainer::numberOfUnlockedLootparts() const {
    int missing = 0;
    for (const Ref<MultipartEntity>& item : lootParts_) {
        // An item that needs 10 parts and has 4 has a duplicateCount of -6, and so adds 6.
        if (item->isLocked()) missing += std::max(-item->duplicateCount(), 0);
    }
    return missing;
}

int MultipartEntityContainer::numberOfGainedParts() const {
    int gained = 0;
    for (const Ref<MultipartEntity>& item : lootParts_) {
        if (!item->isLocked()) gained += item->count();
    }
    return gained;
}

MultipartEntity* MultipartEntityContainer::GetLootbox() const {
    std::vector<float> weights;
    for (const Ref<MultipartEntity>& item : lootParts_) {
        // With a maxPart_ of 18, a locked item that needs 2 parts weighs 3.4 and one that needs 18
        // weighs 0.2, so no locked item drops to zero. A completed item weighs 1/3 up to two
        // duplicates, and 1/11 with ten.
        weights.push_back(item->isLocked() ? static_cast<float>(maxPart_ - item->parts() + 1) * 0.2f
                                           : 1 / static_cast<float>(std::max(item->duplicateCount(), 2) + 1));
    }
    // The weights stand in the order of lootParts_, so the drawn index fits both. Without any loot
    // items, at() throws.
    return lootParts_.at(static_cast<size_t>(Framework::Utility::RandomByChance(weights))).get();
}

std::vector<LootState> MultipartEntityContainer::GetStates() const {
    std::vector<LootState> states;
    states.reserve(lootParts_.size());
    for (const Ref<MultipartEntity>& item : lootParts_) states.push_back(item->GetState());
    return states;
}

void MultipartEntityContainer::UpdateStates(std::span<const LootState> states) {
    for (const LootState& state : states) {
        // Searches all items and not just lootParts_, so a state is also applied to an item that
        // GetStates would leave out.
        if (MultipartEntity* item = GetItem(state.id())) item->UpdateState(state);
    }
}

} // namespace Olvex::Game
