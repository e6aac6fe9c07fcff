// How to describe a saved record
//
// One static table for each class, with a line for each field, gives its records their XML and binary forms and their
// change flags:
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
// A line has, in this order:
// - the field's number, unless the framing is plain. Numbers of removed fields are never used again;
// - the name that is written, and an older one that is read as well, if there is one;
// - the member. Its type says how it is saved: numbers, enumerations (as 32-bit numbers), std::string
//   (std::optional<std::string> where binary tells none from empty), the shapes of engine/math, records by value or as
//   std::shared_ptr where they are shared or may be missing, and std::vector of all these;
// - `CData` for a text that is XML itself or that players type; `EmptyIsNone` for one that binary knows as missing when
//   it is empty.
//
// Fields are written in the order of the table and read in any. What the table does not know is skipped; a field that
// the data does not have keeps its value. A record that must be repaired after loading names the operation behind the
// framing: `RecordTableOf<Profile, Framing::Tagged, &Profile::Validate>`.
//
// Fields of records without change flags are plain members, and such a record needs no base class. SaveUtil and the
// streams take any record: `stream.Write(price)`, `XmlLoadStream::Read<Price>(element)`.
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

// How the fields of a record follow one another in binary.
enum class Framing : uint8_t {
    Plain,      // values only: any change of the table is a new format
    Tagged,     // with number and length, which takes one byte or, from 255 on, three; a 0 ends the record
    WideTagged, // the same, with lengths of two bytes
    Exchanged,  // as Tagged, for records that other players send: a field that can't be read costs none of the others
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
        size_t value = 0;           // where it lies in the record
        size_t changeFlag = NoFlag; // where its flag does; a plain member has none

        template <class T, class Value, class... Mark>
        void Place(Value T::*member, Mark... mark) {
            value = OffsetOf(member);
            SetForm<Value>(mark...);
        }
        template <class T, class Value, class... Mark>
        void Place(Saved<Value> T::*member, Mark... mark) {
            value = OffsetOf(member) + OffsetOf(&Saved<Value>::value_);
            changeFlag = OffsetOf(member) + OffsetOf(&Saved<Value>::isChanged_);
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

    // Of the record itself.
    template <class T>
    static size_t FindChangeFlag() {
        if constexpr (requires(T & record) { record.SetDirty(); }) {
            return OffsetOf(static_cast<bool T::*>(&T::isChanged_));
        } else {
            return NoFlag;
        }
    }

private:
    // A pointer to a member is its distance from the beginning of the class.
    template <class T, class Member>
    static size_t OffsetOf(Member T::*member) {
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

// The table of the class T, whose operation `validate` repairs a loaded record.
template <class T, Framing framing = Framing::Plain, auto validate = nullptr>
class RecordTableOf : public RecordTable {
public:
    struct Line : Field {
        template <class Member, class Owner, class... Mark>
        Line(int number, std::string_view name, std::string_view olderName, Member Owner::*member, Mark... mark)
            : Field{number, name, olderName} {
            this->Place(static_cast<Member T::*>(member), mark...);
        }
        template <class Member, class Owner, class... Mark>
        Line(int number, std::string_view name, Member Owner::*member, Mark... mark)
            : Line(number, name, name, member, mark...) {}
        template <class Member, class Owner, class... Mark>
        Line(std::string_view name, std::string_view olderName, Member Owner::*member, Mark... mark)
            : Line(0, name, olderName, member, mark...) {}
        template <class Member, class Owner, class... Mark>
        Line(std::string_view name, Member Owner::*member, Mark... mark) : Line(0, name, name, member, mark...) {}
    };

    RecordTableOf(std::initializer_list<Line> lines)
        : RecordTable(&Repair, framing, FindChangeFlag<T>(), {lines.begin(), lines.end()}) {}

private:
    static void Repair(void* record) {
        if constexpr (std::is_member_function_pointer_v<decltype(validate)>) (static_cast<T*>(record)->*validate)();
    }
};

} // namespace Olvex::Framework::IO
