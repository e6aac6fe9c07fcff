// An amount of a currency.
#pragma once

#include <cstdint>

namespace Olvex::Framework::IO {
class RecordTable;
}

namespace Olvex::Framework::Managers {

// The values run from Cash as 0 to None as 5, so inserting one shifts those after it.
enum class CurrencyType : int32_t { Cash, Gold, Reputation, Loyalty, ValuePack, None };

struct Price {
    // A default price is 0 Cash, not None.
    int32_t count = 0;
    CurrencyType currency = CurrencyType::Cash;

    friend bool operator==(const Price&, const Price&) = default;

    static const IO::RecordTable& recordTable();
};

} // namespace Olvex::Framework::Managers
