#include "content/battle/units/UnitRows.h"

#include "content/catalogue/Table.h"

namespace Olvex::Content {

const std::map<Game::UnitNames, std::string>& UnitRows() {
    static const auto names = [] {
        std::map<Game::UnitNames, std::string> read;
        for (const char* table : {"Units", "ExtraUnits"}) {
            for (const Table::Row& row : Table(table)) {
                read[Game::UnitNames{row.Get<uint8_t>("Id")}] = row.Get<std::string>("Name");
            }
        }
        return read;
    }();
    return names;
}

} // namespace Olvex::Content
