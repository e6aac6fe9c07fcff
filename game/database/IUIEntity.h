// Interface of the catalogue's items that the upgrade dialogs show.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Olvex::Game {

// What the menus call the improvement of an item.
enum class UpgradeModeName : int32_t { Upgrade, Train };
inline constexpr std::string_view UpgradeModeNames[] = {"Upgrade", "Train"};

class IUIEntity {
public:
    virtual UpgradeModeName upgradeMode() const = 0;
    virtual std::string uiName() const = 0; // in the selected language

protected:
    ~IUIEntity() = default;
};

} // namespace Olvex::Game
