// The form in which the database is saved.
#pragma once

#include "framework/managers/Task.h"

namespace Olvex::Framework::Managers {

// Plain data without behaviour. The whole and each record nested here have a recordTable of their
// own.
struct Database::SaveDatabase {
    struct UpgradeData {
        int32_t id = 0;
        int32_t level = 0;

        static const IO::RecordTable& recordTable();
    };
    struct CurrencyData {
        CurrencyType type = CurrencyType::Cash;
        uint32_t count = 0;

        static const IO::RecordTable& recordTable();
    };

    std::vector<int32_t> bought;
    std::vector<int32_t> unlocks;
    std::vector<UpgradeData> upgrades;
    std::vector<CurrencyData> currencies;
    std::vector<EntityData> entities;
    // Holds TaskData, not Task, so event handlers and a task's last known elapsed time are not
    // part of the form.
    std::vector<TaskData> tasks;

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework::Managers
