// A soldier of the catalogue, whose figure a commander can have.
#pragma once

#include "game/database/equipment/MultipartEntity.h"

namespace Zub::Service {
enum class InvadeType : uint8_t;
}

namespace Olvex::Game {

class SoldierEntity : public MultipartEntity {
public:
    static constexpr uint8_t FirstInvaderId = 50;

    // Only invaders have a name and a title: all other figures show those of their players.
    std::string uiName() const override;
    std::string uiTitle() const;

    std::string gamePath() const override;
    std::string menuPath() const override;
    MultipartGroup group() const override { return MultipartGroup::Character; }

    bool isEquipped() const override;
    void Equip() override;
};

// The leader of an invasion. His id is FirstInvaderId plus his type.
class InvaderEntity : public SoldierEntity {
public:
    Zub::Service::InvadeType invadeType{};
};

} // namespace Olvex::Game
