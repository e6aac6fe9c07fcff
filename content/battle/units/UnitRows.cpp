/*
 * Builds one map of unit ids to names from two catalogue tables, and registers each unit's
 * template under the path made from its name.
 */
#include "content/battle/units/UnitRows.h"

#include "content/Templates.h"
#include "content/catalogue/Table.h"
#include "engine/base/Errors.h"

namespace Olvex::Content {

const std::map<Game::UnitNames, std::string>& UnitRows() {
    // Filled on the first call and kept, so later calls don't read the tables again.
    static const auto names = [] {
        std::map<Game::UnitNames, std::string> read;
        for (const char* table : {"Units", "ExtraUnits"}) {
            for (const Table::Row& row : Table(table)) {
                // An id that stands in both tables takes its name from ExtraUnits, which is read
                // last.
                read[Game::UnitNames{row.Get<uint8_t>("Id")}] = row.Get<std::string>("Name");
            }
        }
        return read;
    }();
    return names;
}

void RegisterUnit(Game::UnitNames id, std::function<void(Engine::Object&)> build) {
    const auto row = UnitRows().find(id);
    if (row == UnitRows().end()) {
        throw Engine::ArgumentError("neither Units.tsv nor ExtraUnits.tsv has a row for unit " +
                                    std::to_string(static_cast<int>(id)));
    }
    RegisterTemplate("Units/Game/" + row->second, std::move(build));
}

} // namespace Olvex::Content
