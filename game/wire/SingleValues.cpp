/*
 * Gives each record a table that maps its one field to a number, built at the first call and
 * shared afterwards.
 */
#include "game/wire/SingleValues.h"

#include "game/wire/WireTable.h"

namespace ServerEncoding {

const WireTable& TextData::wireTable() {
    static const WireTableOf<TextData> table({{1, &TextData::text}});
    return table;
}

const WireTable& BooleanData::wireTable() {
    static const WireTableOf<BooleanData> table({{1, &BooleanData::value}});
    return table;
}

const WireTable& IntData::wireTable() {
    static const WireTableOf<IntData> table({{1, &IntData::value}});
    return table;
}

const WireTable& DealNumber::wireTable() {
    // Not 1 as above, so that it can be encoded together with those records.
    static const WireTableOf<DealNumber> table({{255, &DealNumber::value}});
    return table;
}

} // namespace ServerEncoding
