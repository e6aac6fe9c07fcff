// All soldiers, helmets, glasses or accessories.
#pragma once

#include <span>
#include <vector>

#include "engine/math/Color.h"
#include "framework/core/Singleton.h"
#include "game/database/equipment/MultipartEntity.h"

namespace Olvex::Game {

// Needs at least one item for the player, and one for loot boxes. Items that only the computer wears are found by their
// ids, and all other operations ignore them.
class MultipartEntityContainer : public Entity {
public:
    using Items = std::vector<Engine::Ref<MultipartEntity>>;

    virtual int GetParts(MultipartType type) const = 0; // the parts that an item of this type needs
    static Engine::Color GetColor(MultipartType);       // the colour with which its parts are marked

    MultipartEntity* GetItem(int localId) const; // or none
    MultipartEntity* GetFirst() const { return items_.at(0).get(); }
    Items::const_iterator begin() const { return items_.begin(); }
    Items::const_iterator end() const { return items_.end(); }

    int numberOfEntities() const { return static_cast<int>(items_.size()); }
    int numberOfUnlockedEntities() const;

    // ---- What loot boxes hold ----

    int numberOfUnlockedLootparts() const; // parts that are still missing
    int numberOfGainedParts() const;       // parts of the completed items
    // Draws an item. Those that need few parts come more often, and those that have come too often come rarely.
    MultipartEntity* GetLootbox() const;

    std::vector<LootState> GetStates() const;
    void UpdateStates(std::span<const LootState> states); // skips those of unknown items

    void Created() override;

private:
    Items items_;
    Items aiItems_;
    Items lootParts_;
    int maxPart_ = 0; // the most parts that any item needs
};

// The base of all classes of containers. Each has one instance.
template <class Kind>
class OnlyContainer : public MultipartEntityContainer, public Framework::Singleton<Kind> {
public:
    void Created() override {
        MultipartEntityContainer::Created();
        this->Claim(static_cast<Kind&>(*this));
    }
};

} // namespace Olvex::Game
