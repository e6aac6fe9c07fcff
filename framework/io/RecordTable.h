// How to describe a saved record
//
// One static table for each class, one line for each field, gives the record its XML and binary forms and its change
// flags:
//
//     class PowerBand : public SavedRecord<PowerBand> {
//     public:
//         Saved<bool> enable;
//         Saved<int32_t> percent = 15;
//         Saved<DateTime> startTime;
//         static const RecordTable& recordTable();
//     };
//
//     const RecordTable& PowerBand::recordTable() {
//         static const RecordTableOf<PowerBand, Framing::Tagged> table({
//             {1, "EN", "Enable", &PowerBand::enable},
//             {5, "PC", "Percent", &PowerBand::percent},
//             {3, "ST", "StartTime", &PowerBand::startTime},
//         });
//         return table;
//     }
//
// A line has
// - the field's number, where the framing has numbers. Numbers of removed fields are not used again;
// - the name that is written, and an older one that is read as well, if there is one;
// - the member. Its type says the rest: numbers, std::string (std::optional<std::string> where none and empty differ),
//   the shapes of engine/math, enumerations, other records by value or as std::shared_ptr, and std::vector of all
//   these;
// - `CData` for a text that is XML itself or typed by a player.
//
// Fields are written in the order of the table and read in any; what is not known is skipped, what is missing keeps its
// value. A record that needs repair after loading names its operation behind the framing:
// `RecordTableOf<Profile, Framing::Tagged, &Profile::Validate>`. It also runs on a new record that stands for a missing
// one.
//
// Members are `Saved<T>` in records with change flags. A record without them has plain members and no base class.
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
};

inline constexpr struct CDataMark {
} CData;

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
        : RecordTable(&Validate, framing, FindChangeFlag<T>(), {lines.begin(), lines.end()}) {}

private:
    static void Validate(void* record) {
        if constexpr (std::is_member_function_pointer_v<decltype(validate)>) (static_cast<T*>(record)->*validate)();
    }
};

} // namespace Olvex::Framework::IO
