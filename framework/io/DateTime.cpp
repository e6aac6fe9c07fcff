/*
 * Converts DateTime between its separate saved fields and Engine::DateTime, and saves it either
 * field by field or as one number with two flags. Loading goes through DateTimeTable, which fills
 * the fields, lets Validate repair them and then clears the change flags. The static binaryIO
 * chooses the form when saving and when reading binary data, while XML shows by its BIN element
 * which form it has.
 */
#include "framework/io/DateTime.h"

#include "engine/text/NumberText.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/DateTimeShort.h"
#include "framework/io/RecordTable.h"
#include "framework/io/XmlLoadStream.h"
#include "framework/io/XmlSaveStream.h"

namespace Olvex::Framework::IO {

// Adds a compact form that stores the date as one number.
class DateTimeTable final : public RecordTableOf<DateTime, Framing::Plain, &DateTime::Validate> {
public:
    using RecordTableOf::RecordTableOf;

    void Save(const void* record, XmlElement& element) const override {
        if (!DateTime::binaryIO) return RecordTable::Save(record, element);
        const auto& date = *static_cast<const DateTime*>(record);
        element.AppendChild(XmlSaveStream::Create("BIN", date.toSystem().toBinary()));
        // Saved besides the number because toSystem gives a Persian date the kind Unspecified,
        // whether or not it is also UTC.
        element.AppendChild(XmlSaveStream::Create("P", date.isPersian()));
        element.AppendChild(XmlSaveStream::Create("U", date.isUniversal()));
    }

    void Load(void* record, const XmlElement& element) const override {
        if (const XmlElement* compact = element.FindChild("BIN")) {
            LoadCompact(record, XmlLoadStream::Read<int64_t>(*compact));
        }
        // Reads P and U over the flags that LoadCompact set. BIN isn't in the table, so it is
        // skipped here, and without a Y element the year from the number stays.
        RecordTable::Load(record, element);
    }

    void Save(const void* record, BinarySaveStream& stream) const override {
        if (!DateTime::binaryIO) return RecordTable::Save(record, stream);
        const auto& date = *static_cast<const DateTime*>(record);
        stream.Write(date.toSystem().toBinary());
        stream.Write(date.isPersian());
        stream.Write(date.isUniversal());
    }

    void Load(void* record, BinaryLoadStream& stream) const override {
        if (!DateTime::binaryIO) return RecordTable::Load(record, stream);
        auto& date = *static_cast<DateTime*>(record);
        LoadCompact(record, stream.Read<int64_t>());
        date.isPersian = stream.Read<bool>();
        date.isUniversal = stream.Read<bool>();
        // This path bypasses RecordTable::Load, so it must finish the record itself. ClearDirty
        // comes last because LoadCompact and Validate may construct a new date, which is marked as
        // changed.
        date.Validate();
        date.ClearDirty();
    }

private:
    static void LoadCompact(void* record, int64_t compact) {
        *static_cast<DateTime*>(record) = DateTime(Engine::DateTime::FromBinary(compact));
    }
};

const RecordTable& DateTime::recordTable() {
    // Framing::Plain puts neither names nor numbers into binary data, so the order of these lines
    // is the binary format while binaryIO is off.
    static const DateTimeTable table({
        {"Y", &DateTime::year},
        {"MT", &DateTime::month},
        {"D", &DateTime::day},
        {"H", &DateTime::hour},
        {"MN", &DateTime::minute},
        {"S", &DateTime::second},
        {"MS", &DateTime::millisecond},
        {"P", &DateTime::isPersian},
        {"U", &DateTime::isUniversal},
    });
    return table;
}

DateTime::DateTime(const Engine::DateTime& date, bool isPersian)
    : year(date.year()),
      month(date.month()),
      day(date.day()),
      hour(date.hour()),
      minute(date.minute()),
      second(date.second()),
      millisecond(date.millisecond()),
      isPersian(isPersian),
      isUniversal(date.kind() == Engine::DateKind::Utc) {
    SetDirty();
}

DateTime::DateTime(const DateTimeShort& date)
    : year(date.year()),
      month(date.month()),
      day(date.day()),
      hour(date.hour()),
      minute(date.minute()),
      second(date.second()),
      isPersian(date.isPersian()),
      isUniversal(date.isUniversal()) {
    SetDirty();
}

DateTime DateTime::CreateDateTime() {
    DateTime date;
    date.Validate();
    return date;
}

// A date with all fields 0 gives 0001-01-01, while a negative year goes on unchanged to
// Engine::DateTime. Persian wins over UTC when the kind is chosen.
Engine::DateTime DateTime::toSystem() const {
    const auto orOne = [](int32_t field) { return field == 0 ? 1 : field; };
    const Engine::DateKind kind = isPersian()     ? Engine::DateKind::Unspecified
                                  : isUniversal() ? Engine::DateKind::Utc
                                                  : Engine::DateKind::Local;
    return Engine::DateTime(orOne(year()), orOne(month()), orOne(day()), hour(), minute(), second(), millisecond(),
                            kind);
}

std::string DateTime::toText() const {
    return Engine::NumberText::Format("{0}/{1}/{2} {3}:{4}:{5}", year(), month(), day(), hour(), minute(), second());
}

void DateTime::Validate() {
    // Replaces the whole date, so 0/5/3 becomes 0001-01-01 and its time is lost too.
    if (!isPersian() && year() < 1) *this = DateTime(Engine::DateTime::Min);
}

// An all-zero date and 0001-01-01 differ here, yet the order treats them as equivalent, because
// toSystem turns 0 into 1.
bool operator==(const DateTime& a, const DateTime& b) {
    const auto fields = [](const DateTime& date) {
        return std::tuple(date.year(), date.month(), date.day(), date.hour(), date.minute(), date.second(),
                          date.millisecond(), date.isPersian(), date.isUniversal());
    };
    return fields(a) == fields(b);
}

} // namespace Olvex::Framework::IO
