/*
 * Describes the layout of the saved state for the record code, with one table for each record
 * type. An entry ties a number and one or two names to a member. The tables are local statics, so
 * each is built on the first call and the same one is returned afterwards; C++ runs that first
 * build only once even if several threads call together.
 */
#include "framework/managers/SaveDatabase.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Framework::Managers {

using IO::Framing;
using IO::RecordTable;
using IO::RecordTableOf;

const RecordTable& Database::SaveDatabase::recordTable() {
    // Numbers start at 1 again in each table, so an entry is identified only together with its
    // record type.
    static const RecordTableOf<SaveDatabase, Framing::WideTagged> table({
        {1, "Bt", "Bought", &SaveDatabase::bought},
        {2, "Uls", "Unlocks", &SaveDatabase::unlocks},
        {3, "Ups", "Upgrades", &SaveDatabase::upgrades},
        {4, "Cus", "Currencies", &SaveDatabase::currencies},
        {5, "Ens", "Entities", &SaveDatabase::entities},
        {6, "Ts", "Tasks", &SaveDatabase::tasks},
    });
    return table;
}

const RecordTable& Database::SaveDatabase::UpgradeData::recordTable() {
    static const RecordTableOf<UpgradeData, Framing::WideTagged> table({
        {1, "Id", &UpgradeData::id},
        {2, "LvL", "Level", &UpgradeData::level},
    });
    return table;
}

const RecordTable& Database::SaveDatabase::CurrencyData::recordTable() {
    static const RecordTableOf<CurrencyData, Framing::WideTagged> table({
        {1, "Tp", "Type", &CurrencyData::type},
        {2, "Ct", "Count", &CurrencyData::count},
    });
    return table;
}

const RecordTable& Database::EntityData::recordTable() {
    static const RecordTableOf<EntityData, Framing::WideTagged> table({
        {1, "Ed", "EntityId", &EntityData::entityId},
        {2, "Co", "Count", &EntityData::count},
        {3, "At", "Attributes", &EntityData::attributes},
    });
    return table;
}

const RecordTable& Database::Attribute::recordTable() {
    static const RecordTableOf<Attribute, Framing::WideTagged> table({
        {1, "AN", "Name", &Attribute::name},
        {2, "AV", "Value", &Attribute::value},
    });
    return table;
}

const RecordTable& Database::TaskData::recordTable() {
    // This is the one table here that is also given a Validate function. In its entries AuC is
    // AutoComplete and AC is Action, which are easily confused.
    static const RecordTableOf<TaskData, Framing::WideTagged, &TaskData::Validate> table({
        {1, "Na", "Name", &TaskData::name},
        {2, "II", "ItemId", &TaskData::itemId},
        {3, "ST", "StartTime", &TaskData::startTime},
        {4, "AuC", "AutoComplete", &TaskData::autoComplete},
        {5, "IV", "Interval", &TaskData::interval},
        {6, "RC", "RepeatCount", &TaskData::repeatCount},
        {7, "AV", "ActionValue", &TaskData::actionValue},
        {8, "AC", "Action", &TaskData::action},
        {9, "PM", "PriceMode", &TaskData::priceMode},
        {10, "Tg", "Tag", &TaskData::tag},
        {11, "RP", "RepeatPrice", &TaskData::repeatPrice},
        {12, "RD", "Reducible", &TaskData::reducible},
        {13, "EC", "ExecuteCount", &TaskData::executeCount},
    });
    return table;
}

} // namespace Olvex::Framework::Managers
