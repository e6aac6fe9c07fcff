// How to describe a record of the wire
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
// - `{1, &T::field}`: a value under its number. The member's type says how it travels: bool, float, double, 8-bit and
//   16-bit numbers without sign, 32-bit numbers, int64_t, std::string, enumerations (as their whole number),
//   Engine::DateTime, std::vector of numbers or texts, and std::array of bytes. Engine::Vector3 and Engine::Quaternion
//   are arrays of three and four floats; another number of floats reads as zeros.
// - `{5, &T::isEnabled, true}`: what the field reads as when the data does not have it. All else reads as zero or empty
//   then, whatever the member's own default is.
// - `{"INV", &T::invasion}`: a record in a child node of that name.
// - `{4, &T::users, "User_"}`: a std::vector of records: its count under the number, and a child for each, User_0,
//   User_1...
// - `{1, Reserved}`: a 32-bit 0 that nobody reads.
//
// A member `Changing<float> aimH` is written only when it was set, and reading sets it when its number is there. Floats
// that are no numbers, or a million and more, don't set it.
//
// Values are written in the order of the lines, and so are children, which stand behind the values. Fields of a base
// class come first: `{1, &InputMSG::controllerId}`.
//
// Encoder.h turns records into requests and answers into records. Whoever writes trees in another way (the relay does)
// asks the table: `T::wireTable().Save(&message, stream.root)` and `Load(&message, stream.root)`, with a pointer to
// exactly a T, and writes the DictionaryStream through an IBinaryWriter of its own.
#pragma once

#include <initializer_list>
#include <string_view>
#include <vector>

#include "game/wire/WireForm.h"

namespace ServerEncoding {

struct ReservedMark {};
inline constexpr ReservedMark Reserved;

class WireTable {
public:
    WireTable(const WireTable&) = delete;
    WireTable& operator=(const WireTable&) = delete;

    void Save(const void* record, StreamObject& node) const;
    void Load(void* record, const StreamObject& node) const;

protected:
    struct Line {
        WireField field;
        size_t place = 0; // the offset of the member in the record
        void (*save)(const void* member, const WireField& field, StreamObject& node) = nullptr;
        void (*load)(void* member, const WireField& field, const StreamObject& node) = nullptr;
    };

    explicit WireTable(std::vector<Line> lines);
    ~WireTable() = default;

private:
    std::vector<Line> lines_;
};

template <class T>
class WireTableOf : public WireTable {
public:
    struct Line : WireTable::Line {
        template <class Member, class Owner>
        Line(uint8_t number, Member Owner::*member) : Line(WireField{number}, member) {}
        template <class Member, class Owner>
        requires std::is_arithmetic_v<Member> || std::is_enum_v<Member> Line(uint8_t number, Member Owner::*member,
                                                                             std::type_identity_t<Member> otherwise)
            : Line(WireField{number, {}, static_cast<int64_t>(otherwise)}, member) {}
        template <IStreamable Item, class Owner>
        Line(uint8_t number, std::vector<Item> Owner::*member, std::string_view children)
            : Line(WireField{number, children}, member) {}
        template <IStreamable Member, class Owner>
        Line(std::string_view child, Member Owner::*member) : Line(WireField{0, child}, member) {}
        Line(uint8_t number, ReservedMark)
            : WireTable::Line{{number}, 0, &WireForm<ReservedMark>::Save, &WireForm<ReservedMark>::Load} {}

    private:
        template <class Member, class Owner>
        Line(const WireField& field, Member Owner::*member)
            : WireTable::Line{field, OffsetOf(static_cast<Member T::*>(member)), &WireForm<Member>::Save,
                              &WireForm<Member>::Load} {}
    };

    WireTableOf(std::initializer_list<Line> lines) : WireTable({lines.begin(), lines.end()}) {}

private:
    // In memory, a pointer to a data member is the member's offset in its class.
    template <class Member>
    static size_t OffsetOf(Member T::*member) {
        static_assert(sizeof member == sizeof(size_t));
        size_t offset;
        std::memcpy(&offset, &member, sizeof offset);
        return offset;
    }
};

} // namespace ServerEncoding
