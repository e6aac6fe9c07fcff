// The small records of the profile. New fields can be added to them, unlike those in InventoryStates.h.
#pragma once

#include "framework/io/DateTime.h"
#include "game/state/StateRecord.h"

namespace Zub::Service {
enum class LeagueId : uint8_t;
}

namespace Olvex::Game {

// A boost for a limited time: more health, more damage or faster reloading.
class PowerBand : public SavedRecord<PowerBand> {
public:
    Saved<bool> enable;
    Saved<float> duration; // the total time, in seconds
    Saved<Framework::IO::DateTime> startTime;
    Saved<Framework::IO::DateTime> endTime;
    Saved<int32_t> percent = 15;

    void Add(float hours, int addedPercent); // starts the band, or extends it if it is running
    void End();                              // keeps the percentage

    static const RecordTable& recordTable();
};

class BlackMarketOffer : public SavedRecord<BlackMarketOffer> {
public:
    Saved<int32_t> id;    // the unit's or weapon's id in the economy database
    Saved<int32_t> price; // in gold
    Saved<int32_t> tier;
    Saved<int32_t> level; // the level at which the item is sold

    static const RecordTable& recordTable();
};

// A league with the end of its season as a calendar date. The inventory has LeagueInfo instead.
class DatedLeague : public SavedRecord<DatedLeague> {
public:
    Saved<Zub::Service::LeagueId> id;
    Saved<Framework::IO::DateTime> endTime;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
