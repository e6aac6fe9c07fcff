/*
 * Ties the fields of the downloaded configuration to the names they have in its text, with one
 * table for each record type. The tables nest as the data does: the root leads to the games, and a
 * game to its services and zones.
 */
#include "ads/mediation/InterstitialData.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Advertisement {

using namespace Framework::IO;

const RecordTable& InterstitialData::Service::recordTable() {
    // Built on the first call and then kept, so the returned reference stays valid until the
    // program ends.
    static const RecordTableOf<Service> table({
        {"Name", &Service::name},
        {"Priority", &Service::priority},
        {"CacheEnable", &Service::cacheEnable},
    });
    return table;
}

const RecordTable& InterstitialData::Zone::recordTable() {
    static const RecordTableOf<Zone> table({
        {"Name", &Zone::name},
        {"MaxDaily", &Zone::maxDaily},
        {"IsEnable", &Zone::isEnable},
    });
    return table;
}

const RecordTable& InterstitialData::Game::recordTable() {
    static const RecordTableOf<Game> table({
        {"Name", &Game::name},
        {"Id", &Game::id},
        {"Services", &Game::services},
        {"Zones", &Game::zones},
        {"UsePriorityAsChance", &Game::usePriorityAsChance},
    });
    return table;
}

const RecordTable& InterstitialData::recordTable() {
    static const RecordTableOf<InterstitialData> table({
        {"Games", &InterstitialData::games},
    });
    return table;
}

} // namespace Olvex::Advertisement
