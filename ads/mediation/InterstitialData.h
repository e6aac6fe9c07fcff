// What the developers publish to configure rewarded videos: the networks with their priorities, and how many videos a
// day each zone (a spot in the game where they are offered) allows.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Advertisement {

using Framework::IO::RecordTable;

struct InterstitialData {
    struct Service {
        std::string name;
        int32_t priority = 0;
        bool cacheEnable = true;

        static const RecordTable& recordTable();
    };

    struct Zone {
        std::string name;
        int32_t maxDaily = 0; // 0: no limit
        bool isEnable = false;

        static const RecordTable& recordTable();
    };

    struct Game {
        std::string name; // only informs people who read the file
        std::string id;   // the app's id, in one store or in all
        std::vector<std::shared_ptr<Service>> services;
        std::vector<std::shared_ptr<Zone>> zones;
        bool usePriorityAsChance = false;

        static const RecordTable& recordTable();
    };

    std::vector<std::shared_ptr<Game>> games;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
