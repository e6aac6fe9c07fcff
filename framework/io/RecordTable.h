// Describes how a class of records is saved.
//
// Each class has one static table with a line for each field. The table defines how its records are saved in XML and in
// binary, and finds the fields that have changed:
//
//     class PowerBand : public SavedRecord<PowerBand> {
//     public:
//         Saved<bool> enable;
//         Saved<float> duration;      // seconds
//         Saved<int32_t> percent = 15;
//
//         static const RecordTable& recordTable();
//     };
//
//     const RecordTable& PowerBand::recordTable() {
//         static const RecordTableOf<PowerBand, Framing::Tagged> table({
//             {1, "EN", "Enable", &PowerBand::enable},
//             {2, "DU", "Duration", &PowerBand::duration},
//             {5, "PC", "Percent", &PowerBand::percent},
//         });
//         return table;
//     }
//
// A line contains, in this order:
// - the field's number, except with Framing::Plain. Never use the number of a removed field again;
// - the field's name in XML, then, if there is one, an older name that is also accepted when reading;
// - the member. Its type decides how it is saved. Possible are numbers, enumerations, std::string, the vectors and
//   shapes of engine/math, other records, and std::vector of all these. A record may be a std::shared_ptr if it is
//   shared or optional. std::optional<std::string> distinguishes a missing text from an empty one in binary;
// - `CData` for texts that contain XML or that players type; `EmptyIsNone` for texts that binary saves as missing when
//   they are empty.
//
// Fields are written in the order of the table. They are read in any order, unknown fields are skipped, and fields that
// are missing in the data keep their values; only binary data with Framing::Plain must match the table exactly. If
// loaded records need repairs, name the operation that does them: `RecordTableOf<Profile, Framing::Tagged,
// &Profile::Validate>`.
//
// Records that don't track changes have plain members and need no base class. SaveUtil and the streams accept any
// record: `stream.Write(price)`, `XmlLoadStream::Read<Price>(element)`.
#pragma once

#include <cstdint>
#include <cstring>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "framework/io/SavedRecord.h"
#include "framework/io/ValueForm.h"

namespace Olvex::Framework::IO {

// How the fields of a record are arranged in binary data.
enum class Framing : uint8_t {
    Plain,      // only the values; any change to the table makes old data unreadable
    Tagged,     // with number and length before each value; lengths take 1 byte, or 3 from 255 on; a 0 ends the record
    WideTagged, // the same, but lengths always take 2 bytes
    Exchanged,  // like Tagged, for data from other players: an unreadable field doesn't affect the others
};

struct CDataMark {};
inline constexpr CDataMark CData;
struct EmptyIsNoneMark {};
inline constexpr EmptyIsNoneMark EmptyIsNone;

class RecordTable {
public:
    RecordTable(const RecordTable&) = delete;
    RecordTable& operator=(const RecordTable&) = delete;

    virtual void Save(const void* record, XmlElement& element) const;
    virtual void Load(void* record, const XmlElement& element) const;
    virtual void Save(const void* record, BinarySaveStream& stream) const;
    virtual void Load(void* record, BinaryLoadStream& stream) const;
    void Validate(void* record) const;

    bool isDirty(const void* record) const;
    void ClearDirty(void* record) const;
    void ClearDirtyAll(void* record) const;

protected:
    static constexpr size_t NoFlag = SIZE_MAX;

    struct Field {
        int number = 0;
        std::string_view name;
        std::string_view olderName;
        const ValueForm* form = nullptr;
        size_t begin = 0, end = 0;  // the member's place in the record
        size_t value = 0;           // the offset of the field's value in the record
        size_t changeFlag = NoFlag; // the offset of the field's change flag; plain members have none

        template <class T, class Value, class... Mark>
        void Place(Value T::* member, Mark... mark) {
            value = begin = OffsetOf(member);
            end = begin + sizeof(Value);
            SetForm<Value>(mark...);
        }
        template <class T, class Value, class... Mark>
        void Place(Saved<Value> T::* member, Mark... mark) {
            begin = OffsetOf(member);
            end = begin + sizeof(Saved<Value>);
            value = begin + OffsetOf(&Saved<Value>::value_);
            changeFlag = begin + OffsetOf(&Saved<Value>::isChanged_);
            SetForm<Value>(mark...);
        }
        template <class Value>
        void SetForm() {
            form = &FormOf<Value>();
        }
        template <std::same_as<std::string> Value>
        void SetForm(CDataMark) {
            form = &CDataForm();
        }
        template <std::same_as<std::string> Value>
        void SetForm(EmptyIsNoneMark) {
            form = &EmptyIsNoneForm();
        }
    };

    RecordTable(void (*validate)(void*), Framing framing, size_t changeFlag, std::vector<Field> fields);
    ~RecordTable() = default;

    // `made`: all fields of a record of this type, and maybe others.
    void RequireAll(const std::vector<const void*>& made, const void* record, size_t size,
                    const std::type_info& type) const;

    // The offset of the record's own change flag.
    template <class T>
    static size_t FindChangeFlag() {
        if constexpr (requires(T& record) { record.SetDirty(); }) {
            return OffsetOf(static_cast<bool T::*>(&T::isChanged_));
        } else {
            return NoFlag;
        }
    }

private:
    // A pointer to a data member contains the member's offset in its class.
    template <class T, class Member>
    static size_t OffsetOf(Member T::* member) {
        static_assert(sizeof member == sizeof(size_t));
        size_t offset;
        std::memcpy(&offset, &member, sizeof offset);
        return offset;
    }

    const Field* Find(std::string_view name, size_t& next) const;
    void SaveTagged(const void* record, BinarySaveStream& stream) const;
    void LoadTagged(void* record, BinaryLoadStream& stream) const;
    void LoadField(void* record, const Field& field, size_t length, BinaryLoadStream& stream) const;
    void FinishLoading(void* record) const;

    void (*validate_)(void*);
    Framing framing_;
    size_t changeFlag_;
    std::vector<Field> fields_;
};

// The table of class T. `validate` names the operation that repairs a record after loading.
template <class T, Framing framing = Framing::Plain, auto validate = nullptr>
class RecordTableOf : public RecordTable {
public:
    struct Line : Field {
        template <class Member, class Owner, class... Mark>
        Line(int number, std::string_view name, std::string_view olderName, Member Owner::* member, Mark... mark)
            : Field{number, name, olderName} {
            this->Place(static_cast<Member T::*>(member), mark...);
        }
        template <class Member, class Owner, class... Mark>
        Line(int number, std::string_view name, Member Owner::* member, Mark... mark)
            : Line(number, name, name, member, mark...) {}
        template <class Member, class Owner, class... Mark>
        Line(std::string_view name, std::string_view olderName, Member Owner::* member, Mark... mark)
            : Line(0, name, olderName, member, mark...) {}
        template <class Member, class Owner, class... Mark>
        Line(std::string_view name, Member Owner::* member, Mark... mark) : Line(0, name, name, member, mark...) {}
    };

    RecordTableOf(std::initializer_list<Line> lines)
        : RecordTable(&Repair, framing, FindChangeFlag<T>(), {lines.begin(), lines.end()}) {
        if constexpr (std::is_default_constructible_v<T>) {
            const FieldCensus census;
            const auto sample = std::make_unique<T>();
            RequireAll(census.fields(), sample.get(), sizeof(T), typeid(T));
        }
    }

private:
    static void Repair(void* record) {
        if constexpr (std::is_member_function_pointer_v<decltype(validate)>) (static_cast<T*>(record)->*validate)();
    }
};

} // namespace Olvex::Framework::IO
