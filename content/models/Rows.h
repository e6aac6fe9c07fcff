// Finds rows by their id in the tables that describe models.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Errors.h"

namespace Olvex::Content {

// None if there is no row with the id.
template <class Row, size_t Count, class Id>
const Row* FindRow(const Row (&rows)[Count], Id id) {
    const Row* row = std::ranges::find(rows, id, &Row::id);
    return row == std::end(rows) ? nullptr : row;
}

template <class Id>
[[noreturn]] void ThrowUnknown(const char* family, Id id) {
    throw Engine::ArgumentError(std::string("the kit has no ") + family + " " + std::to_string(static_cast<int>(id)));
}

template <class Row, size_t Count, class Id>
const Row& NeedRow(const Row (&rows)[Count], Id id, const char* family) {
    const Row* row = FindRow(rows, id);
    if (!row) ThrowUnknown(family, id);
    return *row;
}

template <class Row, size_t Count>
auto IdsOf(const Row (&rows)[Count]) {
    std::vector<decltype(Row::id)> ids;
    for (const Row& row : rows) ids.push_back(row.id);
    return ids;
}

} // namespace Olvex::Content
