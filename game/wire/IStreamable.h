// The requirement for records that can be sent. WireTable.h tells how to write one.
#pragma once

#include <concepts>

namespace ServerEncoding {

class WireTable;

template <class T>
concept IStreamable = requires {
    { T::wireTable() } -> std::convertible_to<const WireTable&>;
};

} // namespace ServerEncoding
