/*
 * Copies records between plain memory and a StreamObject by walking a table of lines, each with a
 * member's offset and a save and a load function for its type. For nested records and lists, those
 * functions come back here through SaveRecord, LoadRecord, SaveList and LoadList, so a tree of
 * records is handled by recursion. A vector is loaded in two steps: ListSize gives the length to
 * allocate, then LoadList fills that many items.
 */
#include "game/wire/WireTable.h"

#include <charconv>
#include <set>

#include "engine/base/Errors.h"
#include "engine/base/Readable.h"

namespace ServerEncoding {

namespace {

constexpr int32_t MaxListSize = 4096; // longer lists are cut when they are read

// The index at the end of a list item's name. SIZE_MAX if the name doesn't belong to the list.
size_t IndexIn(std::string_view name, std::string_view beginning) {
    if (!name.starts_with(beginning)) return SIZE_MAX;
    const std::string_view digits = name.substr(beginning.size());
    size_t index = SIZE_MAX;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), index);
    const bool isWhole = error == std::errc() && end == digits.data() + digits.size();
    // Leading zeros are refused so that an index has only one spelling: with the beginning User_,
    // the name User_7 gives 7, while User_07, User_7x and User_ give SIZE_MAX.
    return isWhole && (digits.size() == 1 || digits[0] != '0') ? index : SIZE_MAX;
}

} // namespace

WireTable::WireTable(std::vector<Line> lines, size_t fields, const std::type_info& type) : lines_(std::move(lines)) {
    if (lines_.empty()) return;
    std::set<size_t> members;
    std::set<std::pair<uint8_t, std::string_view>> names;
    size_t inherited = 1;
    for (const auto& [field, place, fieldsOfBase, save, load] : lines_) {
        // A reserved line has place 0 but stands for no member. Counting it could hide that the
        // member at offset 0 has no line.
        if (save != &WireForm<ReservedMark>::Save) members.insert(place);
        if (fieldsOfBase > 0) inherited = fieldsOfBase;
        // Lines with a number are compared by the number alone, child records by their name.
        if (names.emplace(field.number, field.number > 0 ? "" : field.child).second) continue;
        throw Engine::InvalidOperation("two fields of " + Engine::Readable(type) + " have the same number or name");
    }
    // CountFields sees a base class as one field, which is replaced here by the base's own count:
    // 4 fields with a base of 2 need 4 + 2 - 1 = 5 different members.
    if (members.size() == fields + inherited - 1) return;
    throw Engine::InvalidOperation(Engine::Readable(type) + " has a field that isn't in its wire table");
}

void WireTable::Save(const void* record, StreamObject& node) const {
    node.Reserve(lines_.size(), 0);
    for (const Line& line : lines_) line.save(static_cast<const char*>(record) + line.place, line.field, node);
}

void WireTable::Load(void* record, const StreamObject& node) const {
    for (const Line& line : lines_) line.load(static_cast<char*>(record) + line.place, line.field, node);
}

void SaveRecord(const void* record, const WireTable& table, const WireField& field, StreamObject& node) {
    table.Save(record, node.Get(field.child));
}

void LoadRecord(void* record, const WireTable& table, const WireField& field, const StreamObject& node) {
    table.Load(record, node.Child(field.child));
}

void SaveList(const void* items, const WireItems& list, const WireField& field, StreamObject& node) {
    node.Set(field.number, static_cast<int32_t>(list.count));
    node.Reserve(0, list.count);
    for (size_t i = 0; i < list.count; ++i) {
        StreamObject& child = node.AddChild(std::string(field.child) + std::to_string(i));
        list.table.Save(static_cast<const char*>(items) + i * list.size, child);
    }
}

size_t ListSize(const WireField& field, const StreamObject& node) {
    // A count that is missing or has another type reads as 0. -5 becomes 0 and 5000 becomes 4096,
    // before the caller allocates the vector.
    return static_cast<size_t>(std::clamp(node.Read<int32_t>(field.number), 0, MaxListSize));
}

// Passes over the children only once. Searching the child for each item would allow a manipulated message to take
// seconds.
void LoadList(void* items, const WireItems& list, const WireField& field, const StreamObject& node) {
    std::vector<const StreamObject*> children(list.count);
    for (const auto& child : node.children()) {
        const size_t index = IndexIn(child->key, field.child);
        // The first child with an index wins. SIZE_MAX and indexes beyond the count fail the
        // comparison, so those children are ignored.
        if (index < list.count && !children[index]) children[index] = child.get();
    }
    static const StreamObject none;
    for (size_t i = 0; i < list.count; ++i) {
        // An item without a child is loaded from an empty node, which gives its fields the table's
        // defaults.
        list.table.Load(static_cast<char*>(items) + i * list.size, children[i] ? *children[i] : none);
    }
}

} // namespace ServerEncoding
