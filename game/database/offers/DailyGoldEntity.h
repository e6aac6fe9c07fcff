// A package that pays gold at once, and again on each day of a run.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/core/Singleton.h"
#include "game/database/Economy.h"
#include "game/state/player/InventoryStates.h"

namespace Olvex::Game {

// Its count is the runs that are over; each level can be bought once. A day that is not claimed is lost.
class DailyGoldEntity : public Entity, public Framework::Singleton<DailyGoldEntity> {
public:
    static constexpr int GoldPerDay = 50;
    static constexpr int OffPercent = 88; // what the store says that it saves

    std::vector<int> days = {7, 14}; // of the run of each level

    static inline Engine::Event<> refresh; // it was bought or claimed

    int maxLevel() const { return static_cast<int>(days.size()); }
    int level() const { return std::min(count() + 1, maxLevel()); }
    bool isAvailable() const { return count() < maxLevel(); }
    int price() const; // of this level, in real money

    // ---- The run ----

    bool isActive() const;
    Engine::DateTime boughtDate() const; // the earliest date while none is active
    int maxDay() const { return days.at(static_cast<size_t>(level() - 1)); }
    int claimedDay() const; // the last one; that of the purchase is 0
    float progress() const { return static_cast<float>(claimedDay()) / static_cast<float>(maxDay()); }

    void Bought(); // begins it
    int GetDay();  // today's, as far as the clock can be trusted. After the last day this ends the run, and gives 0
    void Claim();  // today's gold, if that is still due

    DailyGoldState GetState() const;
    void SetState(const DailyGoldState& state);

    void Created() override;

private:
    void setClaimedDay(int day);
    void setBoughtDate(const Engine::DateTime& date);
    void Pay(const std::optional<std::string>& caption);
};

} // namespace Olvex::Game
