// Helmets, glasses and accessories. The player's record says which of them he wears. They have no names for the
// screens.
#pragma once

#include "game/database/equipment/MultipartEntityContainer.h"

namespace Olvex::Game {

class UserData;

class HelmetEntity : public MultipartEntity {
public:
    MultipartGroup group() const override { return MultipartGroup::Helmet; }
    std::string uiName() const override { return ""; }
    std::string gamePath() const override { return "Helmets/Game/" + object().name; }
    std::string menuPath() const override { return "Helmets/Menu/" + object().name; }
    bool isEquipped() const override;
    void Equip() override;
};

class Helmets : public OnlyContainer<Helmets> {
public:
    int GetParts(MultipartType type) const override;
    MultipartEntity* equippedHelmet() const;
};

class GlassesEntity : public MultipartEntity {
public:
    MultipartGroup group() const override { return MultipartGroup::Glasses; }
    std::string uiName() const override { return ""; }
    std::string gamePath() const override { return "GlassesEntity/Game/" + object().name; }
    std::string menuPath() const override { return "GlassesEntity/Menu/" + object().name; }
    bool isEquipped() const override;
    void Equip() override;
};

class Glasses : public OnlyContainer<Glasses> {
public:
    int GetParts(MultipartType type) const override;
    MultipartEntity* equippedItem() const;
};

// An accessory. Three can be worn at once: one of slot 1, one of slot 2, and one of any other slot. The empty item
// takes all of them off.
class AccessoryEntity : public MultipartEntity {
public:
    MultipartGroup group() const override { return MultipartGroup::Accessory; }
    std::string uiName() const override { return ""; }
    std::string gamePath() const override { return "Accessories/Game/" + object().name; }
    std::string menuPath() const override { return "Accessories/Menu/" + object().name; }
    bool isEquipped() const override;
    void Equip() override;

    static Saved<uint8_t>& PlaceOf(UserData& wearer, int slot); // the field that names the accessory in this slot
};

class Accessories : public OnlyContainer<Accessories> {
public:
    int GetParts(MultipartType type) const override;
    MultipartEntity* equippedItem1() const;
    MultipartEntity* equippedItem2() const;
    MultipartEntity* equippedItem3() const;
};

} // namespace Olvex::Game
