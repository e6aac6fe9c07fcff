// The small records of the profile. Unlike those of the inventory (InventoryStates.h) they can still grow.
#pragma once

#include "framework/io/DateTime.h"
#include "game/state/StateRecord.h"

namespace Zub::Service {
enum class LeagueId : uint8_t;
}

namespace Olvex::Game {

// Raises the player's health or damage, or shortens reloading, while it runs.
class PowerBand : public SavedRecord<PowerBand> {
public:
    Saved<bool> enable;
    Saved<float> duration; // of the whole run, in seconds
    Saved<Framework::IO::DateTime> startTime;
    Saved<Framework::IO::DateTime> endTime;
    Saved<int32_t> percent = 15;

    void Add(float hours, int addedPercent); // runs from now on, or longer if it runs already
    void End();                              // it keeps its percentage

    static const RecordTable& recordTable();
};

class BlackMarketOffer : public SavedRecord<BlackMarketOffer> {
public:
    Saved<int32_t> id;    // of the unit or weapon in the economy database
    Saved<int32_t> price; // gold
    Saved<int32_t> tier;
    Saved<int32_t> level; // that comes with it

    static const RecordTable& recordTable();
};

// A league and its end, with a calendar date; see LeagueInfo for the one that the player's inventory holds.
class DatedLeague : public SavedRecord<DatedLeague> {
public:
    Saved<Zub::Service::LeagueId> id;
    Saved<Framework::IO::DateTime> endTime;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
