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

// Shows the price of a pack and whether it can be bought. Refreshed when the player receives a value pack.
class CollectionPackItem : public Engine::Component {
public:
    std::string productId;
    Engine::Ref<Engine::Label> price, prePrice;
    Engine::Ref<Engine::Label> offPercent; // its parent is the sign for a discount
    Engine::Ref<Engine::Label> unlockRank;
    Engine::Ref<Engine::Object> bought, rankInfo;
    Engine::Ref<Engine::Object> buyButton; // hidden while `bought` or `rankInfo` is shown

    CollectionPackEntity* entity() const; // or none

    void RefreshUI();
    void Buy();

    void Created() override;
    void Enabled() override { RefreshUI(); }

private:
    bool isOnOffer() const;
};

// The picture and name of one item in a pack.
class PackItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> name;

    void Show(const Icon& picture, const std::string& text) const;
};

// Shows the items of the pack, as many as there are slots. Needs a CollectionPackItem on the same object.
class EntityPackItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> itemPrefab; // a template with a PackItem
    std::vector<Engine::Ref<Engine::Object>> contents;

    void Enabled() override;

private:
    template <class Item>
    void AddTiles(const CollectionPackEntity& pack);

    size_t lastIndex_ = 0; // the number of filled slots
};

// Shows the contents of the value pack.
class ValuePackItemView : public Engine::Component {
public:
    Engine::Ref<PackItem> character, helmet; // none if an EntityPackItem shows them
    Engine::Ref<PackItem> vip, golds;

    void Enabled() override;
};

} // namespace Olvex::Game
