/*
 * Maps the fields of Price to text keys for the record code, in one table built on first use.
 */
#include "framework/managers/Price.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Framework::Managers {

const IO::RecordTable& Price::recordTable() {
    static const IO::RecordTableOf<Price> table({
        {"Count", &Price::count},
        {"Currency", &Price::currency},
    });
    return table;
}

} // namespace Olvex::Framework::Managers
