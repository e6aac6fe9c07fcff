// Spends the typical player's cash through the screens, on the wishes that app/career computes.
#pragma once

#include "app/career/Spending.h"
#include "tests/player/FirstHour.h"

namespace Olvex::Life {

class Shopping {
public:
    Shopping(Testing::Player& player, Testing::FirstHour& hour) : player_(player), hour_(hour) {}

    void Spend(); // begins and ends on the main page
    int upgrades() const { return upgrades_; }

private:
    using Wish = App::Spending::Wish;

    bool TakeWhatIsDone();
    bool PromoteOne();
    void Fulfil(const Wish& wish);
    void Buy(Game::UnitEntity& unit, const Game::UnitEntity* replaced);
    void Select(const Game::UnitEntity& unit);
    void Select(const Game::WeaponEntity& weapon);
    void Tap(const std::string& control);

    Testing::Player& player_;
    Testing::FirstHour& hour_;
    int upgrades_ = 0;
};

} // namespace Olvex::Life
