// What makes a class a record of the wire. How to write one: see WireTable.h.
#pragma once

#include <concepts>

namespace ServerEncoding {

class WireTable;

template <class T>
concept IStreamable = requires {
    { T::wireTable() } -> std::convertible_to<const WireTable&>;
};

} // namespace ServerEncoding
