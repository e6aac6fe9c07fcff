/*
 * Saves and loads records and arrays in XML and in binary, without knowing their C++ types.
 * RecordForm passes the work to the record's table and deals with missing records; ArrayForm walks
 * the entries and calls their form for each, so arrays and records can be nested. XML marks a
 * missing array entry with a placeholder element, whereas binary puts a presence byte before each
 * record. Loading discards the old contents first.
 */
#include "framework/io/ValueForm.h"

#include "engine/base/Errors.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/RecordTable.h"
#include "framework/io/XmlElement.h"

namespace Olvex::Framework::IO {
namespace {

// Part of the saved format. With another spelling, arrays saved earlier would seem to have a count
// of 0 and be refused if they contain entries.
constexpr const char* CountName = "Lenght";
constexpr const char* MissingName = "___NoData___";
// Bounds how far a count may exceed the entries that are there: with 3 children, 19 is accepted
// and 20 is refused.
constexpr size_t MostMissing = 16;

} // namespace

void RecordForm::Save(const void* value, XmlElement& element) const {
    if (const void* saved = record(value)) place_.table().Save(saved, element);
}

void RecordForm::Load(void* value, const XmlElement& element) const {
    // Gives a shared pointer a record to load into. Others who hold the old record keep it
    // unchanged.
    place_.Renew(value);
    place_.table().Load(record(value), element);
}

void RecordForm::Save(const void* value, BinarySaveStream& stream) const {
    const void* saved = record(value);
    stream.WriteNumber<uint8_t>(saved ? 1 : 0);
    if (saved) place_.table().Save(saved, stream);
}

// A missing record is loaded as a new one. If loading fails, the value is a new record, not a half-filled one.
void RecordForm::Load(void* value, BinaryLoadStream& stream) const {
    // Read before the record is replaced, so if this fails the value is still the old one.
    const bool isPresent = stream.ReadNumber<uint8_t>() != 0;
    place_.Renew(value);
    if (!isPresent) return place_.table().Validate(record(value));
    try {
        place_.table().Load(record(value), stream);
    } catch (...) {
        place_.Renew(value);
        throw;
    }
}

bool RecordForm::isDirty(const void* value) const {
    const void* saved = record(value);
    return saved && place_.table().isDirty(saved);
}

void RecordForm::ClearDirtyAll(void* value) const {
    if (void* saved = record(value)) place_.table().ClearDirtyAll(saved);
}

void ArrayForm::Save(const void* value, XmlElement& element) const {
    const size_t count = array_.size(value);
    element.SetAttributeValue(CountName, count);
    for (size_t i = 0; i < count; ++i) {
        // The placeholder keeps the later entries at their index. Three records without the second
        // become I0, ___NoData___ and I2.
        if (entries_.isMissing(entry(value, i))) {
            element.AppendChild(MissingName);
        } else {
            entries_.Save(entry(value, i), element.AppendChild(entries_.entryName() + std::to_string(i)));
        }
    }
}

void ArrayForm::Load(void* value, const XmlElement& element) const {
    const auto count = element.GetAttributeValue(CountName, 0);
    if (count < 0) throw Engine::OverflowError("negative array count");
    const size_t present = element.children().size();
    if (present > static_cast<size_t>(count)) throw Engine::IndexError("more entries than announced");
    if (static_cast<size_t>(count) > present + MostMissing) throw Engine::FormatError("announced entries are missing");

    // Emptying first makes all entries new ones. Otherwise entries without data would keep their
    // old values.
    array_.Resize(value, 0);
    array_.Resize(value, static_cast<size_t>(count));
    // Goes by position; the number in an entry's name isn't read. Placeholders and announced
    // entries without a child stay as Resize created them.
    for (size_t i = 0; i < element.children().size(); ++i) {
        const XmlElement& child = *element.children()[i];
        if (child.name() != MissingName) entries_.Load(entry(value, i), child);
    }
}

void ArrayForm::Save(const void* value, BinarySaveStream& stream) const {
    const size_t count = array_.size(value);
    stream.WriteNumber(static_cast<int32_t>(count));
    // Needs no placeholder, because the form of a record writes its own presence byte.
    for (size_t i = 0; i < count; ++i) entries_.Save(entry(value, i), stream);
}

// Resizes the array entry by entry, since damaged data may contain a wrong count. If loading fails, the array is empty.
void ArrayForm::Load(void* value, BinaryLoadStream& stream) const {
    array_.Resize(value, 0);
    const size_t count = stream.ReadCount();
    try {
        for (size_t i = 0; i < count; ++i) {
            array_.Resize(value, i + 1);
            entries_.Load(entry(value, i), stream);
        }
    } catch (...) {
        array_.Resize(value, 0);
        throw;
    }
}

bool ArrayForm::isDirty(const void* value) const {
    // Stops at the first dirty entry. Forms that don't track changes report false, so an array of
    // numbers is never dirty.
    for (size_t i = 0; i < array_.size(value); ++i) {
        if (entries_.isDirty(entry(value, i))) return true;
    }
    return false;
}

void ArrayForm::ClearDirtyAll(void* value) const {
    for (size_t i = 0; i < array_.size(value); ++i) entries_.ClearDirtyAll(entry(value, i));
}

} // namespace Olvex::Framework::IO
