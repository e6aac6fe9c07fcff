// How to describe a record that is sent to the web service or through the relay
//
// A record is a plain struct. One static table, with a line for each field, writes it into a node of the tree and reads
// it back:
//
//     struct LeagueData {
//         LeagueId id = LeagueId::None;
//         bool isEnable = false;
//         std::vector<LeagueUserData> users;
//
//         static const ServerEncoding::WireTable& wireTable();
//     };
//
//     const WireTable& LeagueData::wireTable() {
//         static const WireTableOf<LeagueData> table({
//             {1, &LeagueData::id},
//             {2, &LeagueData::isEnable},
//             {4, &LeagueData::users, "User_"},
//         });
//         return table;
//     }
//
// The lines:
// - `{1, &T::field}`: a value with its number. The member can be a bool, a number, an enumeration, a std::string, an
//   Engine::DateTime, an Engine::Vector3 or Engine::Quaternion, a std::array of bytes, or a std::vector of bytes,
//   int32_t, int64_t, float, bool or std::string.
// - `{5, &T::isEnabled, true}`: a value with a default for data that lacks it. Without one, a missing value is read as
//   zero or empty, whatever the member's initial value is.
// - `{"INV", &T::invasion}`: a record in a child node of that name.
// - `{4, &T::users, "User_"}`: a std::vector of records. Their count gets the number, and each record is a child node:
//   User_0, User_1...
// - `{1, Reserved}`: a 32-bit 0 that nobody reads.
//
// A member `Changing<float> aimH` is written only if it was set, and reading sets it only if the data has its number.
// Floats that are NaN, infinite, or a million and more are not taken over.
//
// A member without a line would never be sent, so such a table throws when it is first used, as it does for two lines
// with the same number. Only a message without any content has a table without lines.
//
// A node has first its values and then its children, both in the order of the lines. Fields of a base class come first:
// `{1, &InputMSG::controllerId}`.
//
// Encoder.h converts records to the web service's requests, and its answers to records. For another encoding, such as
// the relay's, call `T::wireTable().Save(&message, stream.root)` or `Load(&message, stream.root)`, with a pointer to
// exactly a T, and write the DictionaryStream through your own IBinaryWriter.
#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "game/wire/WireForm.h"

namespace ServerEncoding {

struct ReservedMark {};
inline constexpr ReservedMark Reserved;

// Stands for a field of any type where the fields of a struct are counted.
struct AnyField {
    template <class T>
    operator T() const;
};

// How many fields a struct has. Those of its base class count as one.
template <class T, class... Fields>
consteval size_t CountFields() {
    static_assert(std::is_aggregate_v<T>, "records are plain structs");
    if constexpr (requires { T{Fields()..., AnyField()}; }) {
        return CountFields<T, Fields..., AnyField>();
    } else {
        return sizeof...(Fields);
    }
}

class WireTable {
public:
    WireTable(const WireTable&) = delete;
    WireTable& operator=(const WireTable&) = delete;

    void Save(const void* record, StreamObject& node) const;
    void Load(void* record, const StreamObject& node) const;

protected:
    struct Line {
        WireField field;
        size_t place = 0;     // the offset of the member in the record
        size_t inherited = 0; // if the member is a base class's: how many fields that has
        void (*save)(const void* member, const WireField& field, StreamObject& node) = nullptr;
        void (*load)(void* member, const WireField& field, const StreamObject& node) = nullptr;
    };

    // `fields`: how many the record has, as CountFields says.
    WireTable(std::vector<Line> lines, size_t fields, const std::type_info& type);
    ~WireTable() = default;

private:
    std::vector<Line> lines_;
};

template <class T>
class WireTableOf : public WireTable {
public:
    struct Line : WireTable::Line {
        template <class Member, class Owner>
        Line(uint8_t number, Member Owner::* member) : Line(WireField{number}, member) {}
        template <class Member, class Owner>
            requires std::is_arithmetic_v<Member> || std::is_enum_v<Member>
        Line(uint8_t number, Member Owner::* member, std::type_identity_t<Member> otherwise)
            : Line(WireField{number, {}, static_cast<int64_t>(otherwise)}, member) {}
        template <IStreamable Item, class Owner>
        Line(uint8_t number, std::vector<Item> Owner::* member, std::string_view children)
            : Line(WireField{number, children}, member) {}
        template <IStreamable Member, class Owner>
        Line(std::string_view child, Member Owner::* member) : Line(WireField{0, child}, member) {}
        Line(uint8_t number, ReservedMark)
            : WireTable::Line{{number}, 0, 0, &WireForm<ReservedMark>::Save, &WireForm<ReservedMark>::Load} {}

    private:
        template <class Member, class Owner>
        Line(const WireField& field, Member Owner::* member)
            : WireTable::Line{field, OffsetOf(static_cast<Member T::*>(member)),
                              std::is_same_v<Owner, T> ? 0 : CountFields<Owner>(), &WireForm<Member>::Save,
                              &WireForm<Member>::Load} {}
    };

    WireTableOf(std::initializer_list<Line> lines)
        : WireTable({lines.begin(), lines.end()}, CountFields<T>(), typeid(T)) {}

private:
    // In memory, a pointer to a data member is the member's offset in its class.
    template <class Member>
    static size_t OffsetOf(Member T::* member) {
        static_assert(sizeof member == sizeof(size_t));
        size_t offset;
        std::memcpy(&offset, &member, sizeof offset);
        return offset;
    }
};

} // namespace ServerEncoding
