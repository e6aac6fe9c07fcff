// A package that pays gold at once, and then again each day for some days.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

// `count` is the number of finished runs. Each level can be bought once. A day that is not claimed is lost.
class DailyGoldEntity : public Entity, public Framework::Singleton<DailyGoldEntity> {
public:
    static constexpr int GoldPerDay = 50;
    static constexpr int OffPercent = 88; // the saving that the store shows

    std::vector<int> days = {7, 14}; // the length of the run, for each level

    static inline Engine::Event<> refresh; // it has been bought or claimed

    int maxLevel() const { return static_cast<int>(days.size()); }
    int level() const { return std::min(count() + 1, maxLevel()); }
    bool isAvailable() const { return count() < maxLevel(); }
    int price() const; // of this level, in real money

    // ---- The run ----

    bool isActive() const;
    Engine::DateTime boughtDate() const; // the earliest date if none is active
    int maxDay() const { return days.at(static_cast<size_t>(level() - 1)); }
    int claimedDay() const; // the last claimed day; the day of the purchase is 0
    float progress() const { return static_cast<float>(claimedDay()) / static_cast<float>(maxDay()); }

    void Bought(); // begins a run
    int GetDay();  // the run's day, as far as the clock can be trusted; after the last day it ends the run and gives 0
    void Claim();  // pays today's gold, if it has not been claimed

    DailyGoldState GetState() const;
    void SetState(const DailyGoldState& state);

    void Created() override;

private:
    void setClaimedDay(int day);
    void setBoughtDate(const Engine::DateTime& date);
    void Pay(const std::optional<std::string>& caption);
};

} // namespace Olvex::Game
