/*
 * Ties the stored fields of boosts, offers and dated leagues to their numbers and names, and keeps
 * the times of a boost. Add starts or prolongs a band, judged by the current universal time, and
 * End switches it off and resets its times. Each table is a local static, built at its first use
 * and shared from then on.
 */
#include "game/state/player/ProfileStates.h"

#include "framework/core/UniversalTime.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Game {

using namespace Framework::IO;

const RecordTable& PowerBand::recordTable() {
    static const RecordTableOf<PowerBand, Framing::Tagged> table({
        {1, "EN", "Enable", &PowerBand::enable},
        {2, "DU", "Duration", &PowerBand::duration},
        {3, "ST", "StartTime", &PowerBand::startTime},
        {4, "ET", "EndTime", &PowerBand::endTime},
        {5, "PC", "Percent", &PowerBand::percent},
    });
    return table;
}

void PowerBand::Add(float hours, int addedPercent) {
    const auto span = Engine::TimeSpan::FromHours(hours);
    const Engine::DateTime now = Framework::UniversalTime::now();
    if (enable() && now <= endTime().toSystem()) { // one that has run out stays enabled until LogicChecker looks
        // The added time counts from the old end, not from now, so what remains isn't lost: 1 hour
        // left plus 2 hours gives 3.
        endTime = endTime() + span;
    } else {
        duration = 0.0f;
        startTime = DateTime(now);
        endTime = DateTime(now + span);
    }
    // A running band adds to its old total, which is why a new start zeroes it first: 1 hour
    // prolonged by 2 gives 3600 + 7200 = 10800 seconds.
    duration = duration() + hours * 3600;
    // The new percentage also replaces the old one for the time that was left: 15 followed by 20
    // gives 20, not 35.
    percent = addedPercent;
    enable = true;
}

void PowerBand::End() {
    enable = false;
    duration = 0.0f;
    startTime = DateTime::CreateDateTime();
    endTime = DateTime::CreateDateTime();
}

const RecordTable& BlackMarketOffer::recordTable() {
    static const RecordTableOf<BlackMarketOffer, Framing::Tagged> table({
        {1, "Id", &BlackMarketOffer::id}, // 2 must stay free: stored records may have another value under it
        {3, "Pr", "Price", &BlackMarketOffer::price},
        {4, "Tr", "Tier", &BlackMarketOffer::tier},
        {5, "Lv", "Level", &BlackMarketOffer::level},
    });
    return table;
}

const RecordTable& DatedLeague::recordTable() {
    static const RecordTableOf<DatedLeague, Framing::Tagged> table({
        {1, "LI", "Id", &DatedLeague::id},
        {2, "ET", "EndTime", &DatedLeague::endTime},
    });
    return table;
}

} // namespace Olvex::Game
