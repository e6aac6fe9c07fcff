// The store's packs of soldiers, weapons and helmets.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Game {

class CollectionPackEntity;
struct Icon;

// The price of a pack, and whether it can be had. It follows the value pack's being handed over.
class CollectionPackItem : public Engine::Component {
public:
    std::string productId;
    Engine::Ref<Engine::Label> price, prePrice;
    Engine::Ref<Engine::Label> offPercent; // its parent is the sign
    Engine::Ref<Engine::Label> unlockRank;
    Engine::Ref<Engine::Object> bought, rankInfo;
    Engine::Ref<Engine::Object> buyButton; // seen in place of those two

    CollectionPackEntity* entity() const; // or none

    void RefreshUI();
    void Buy();

    void Created() override;
    void Enabled() override { RefreshUI(); }

private:
    bool isOnOffer() const;
};

// One thing in a pack.
class PackItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> name;

    void Show(const Icon& picture, const std::string& text) const;
};

// Beside a CollectionPackItem: a tile for each item that belongs to its pack, as far as there are slots.
class EntityPackItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> itemPrefab; // with a PackItem
    std::vector<Engine::Ref<Engine::Object>> contents;

    void Enabled() override;

private:
    template <class Item>
    void AddTiles(const CollectionPackEntity& pack);

    size_t lastIndex_ = 0; // the next free slot
};

// What the one value pack holds.
class ValuePackItemView : public Engine::Component {
public:
    Engine::Ref<PackItem> character, helmet; // none where an EntityPackItem shows them
    Engine::Ref<PackItem> vip, golds;

    void Enabled() override;
};

} // namespace Olvex::Game
