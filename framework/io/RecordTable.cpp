/*
 * Saves and loads records without knowing their types: a table lists for each field its offset in
 * the record, its name or number, and the form that converts it. Saving hands each field's address
 * to its form. Loading finds the fields by element name, by order or by number, and then
 * FinishLoading validates the record and clears its change flags. RecordView and RecordRef pair a
 * record with its table and pass their calls on.
 */
#include "framework/io/RecordTable.h"

#include <bitset>

#include "engine/base/Errors.h"
#include "engine/base/Readable.h"
#include "framework/io/BinaryLoadStream.h"
#include "framework/io/BinarySaveStream.h"
#include "framework/io/XmlElement.h"

namespace Olvex::Framework::IO {
namespace {

const void* At(const void* record, size_t offset) { return static_cast<const char*>(record) + offset; }
void* At(void* record, size_t offset) { return static_cast<char*>(record) + offset; }

// Whether no field is missing. Data from an older version may lack the fields with the highest numbers.
bool AreWhole(const auto& fields, const std::bitset<256>& found) {
    const auto isFound = [&](const auto& field) { return found[static_cast<size_t>(field.number)]; };
    // With fields 1, 2 and 3 in the table, finding 1 and 2 is whole, as only 3 is beyond the last
    // one found. Finding 1 and 3 isn't, because 2 is missing, and finding none isn't either.
    int last = 0;
    for (const auto& field : fields) {
        if (isFound(field)) last = std::max(last, field.number);
    }
    return last > 0 &&
           std::ranges::all_of(fields, [&](const auto& field) { return field.number > last || isFound(field); });
}

} // namespace

RecordTable::RecordTable(void (*validate)(void*), Framing framing, size_t changeFlag, std::vector<Field> fields)
    : validate_(validate), framing_(framing), changeFlag_(changeFlag), fields_(std::move(fields)) {
    // Mistakes in a table would damage saves, so they throw when the table is first used.
    const bool hasNumbers = framing != Framing::Plain;
    for (const Field& field : fields_) {
        // A field matches itself once, so a count above one means a clash. This includes a name
        // that another field uses as its older name, which Find couldn't tell apart.
        const bool isTwice = std::ranges::count_if(fields_, [&](const Field& other) {
                                 return other.name == field.name || other.olderName == field.name ||
                                        (hasNumbers && other.number == field.number);
                             }) > 1;
        // Tagged framings need numbers from 1 to 255, which fit in a byte; 0 marks the end of a
        // record. Plain tables must have none in that range.
        if (isTwice || (field.number >= 1 && field.number <= 255) != hasNumbers) {
            throw Engine::InvalidOperation("saved field '" + std::string(field.name) + "' has a wrong name or number");
        }
    }
}

// A field without a line in the table would be lost at the next start.
void RecordTable::RequireAll(const std::vector<const void*>& made, const void* record, size_t size,
                             const std::type_info& type) const {
    for (const void* each : made) {
        // A place before the record is a negative difference, which becomes a huge size_t, so the
        // one comparison below excludes both sides.
        const auto place = static_cast<size_t>(static_cast<const char*>(each) - static_cast<const char*>(record));
        if (place >= size) continue; // somewhere else
        const auto hasIt = [place](const Field& field) { return field.begin <= place && place < field.end; };
        if (std::ranges::any_of(fields_, hasIt)) continue;
        throw Engine::InvalidOperation(Engine::Readable(type) + " has a saved field that isn't in its table");
    }
}

void RecordTable::Save(const void* record, XmlElement& element) const {
    for (const Field& field : fields_) {
        field.form->Save(At(record, field.value), element.AppendChild(std::string(field.name)));
    }
}

void RecordTable::Load(void* record, const XmlElement& element) const {
    size_t next = 0;
    for (const auto& child : element.children()) {
        // Unknown elements are skipped, and fields without an element keep the value they had
        // before.
        if (const Field* field = Find(child->name(), next)) field->form->Load(At(record, field->value), *child);
    }
    FinishLoading(record);
}

// Elements usually come in the order of the table, so the search starts after the last one found.
const RecordTable::Field* RecordTable::Find(std::string_view name, size_t& next) const {
    for (size_t i = 0; i < fields_.size(); ++i) {
        // next may equal the number of fields, and the remainder then starts over at 0. With three
        // fields, finding index 2 sets next to 3, and the following search begins at 3 % 3 = 0.
        const size_t index = (next + i) % fields_.size();
        const Field& field = fields_[index];
        if (field.name != name && field.olderName != name) continue;
        next = index + 1;
        return &field;
    }
    return nullptr;
}

void RecordTable::Save(const void* record, BinarySaveStream& stream) const {
    if (framing_ != Framing::Plain) return SaveTagged(record, stream);
    for (const Field& field : fields_) field.form->Save(At(record, field.value), stream);
}

// Writes for each field its number, the length of its data and the data, then a 0 as end mark. The
// length is known only once the form has written, so it is inserted before the data afterwards.
void RecordTable::SaveTagged(const void* record, BinarySaveStream& stream) const {
    constexpr size_t MaxLength = 0xFFFF;
    for (const Field& field : fields_) {
        stream.WriteNumber(static_cast<uint8_t>(field.number));
        const size_t start = stream.position();
        field.form->Save(At(record, field.value), stream);
        const size_t length = stream.position() - start;
        if (length > MaxLength) {
            throw Engine::OverflowError("saved field '" + std::string(field.name) +
                                        "' is too long: " + std::to_string(length) + " bytes");
        }

        const auto low = static_cast<uint8_t>(length);
        const auto high = static_cast<uint8_t>(length >> 8);
        if (framing_ == Framing::WideTagged) {
            stream.InsertBytes(start, std::array{low, high});
        } else if (length < 255) {
            stream.InsertBytes(start, std::array{low});
        } else {
            // Lengths from 1 to 254 take one byte. From 255 on, a 0 announces two bytes, the low
            // one first: 300 is 012C in hexadecimal and is saved as 00 2C 01.
            stream.InsertBytes(start, std::array{uint8_t{0}, low, high});
        }
    }
    stream.WriteNumber<uint8_t>(0);
}

void RecordTable::Load(void* record, BinaryLoadStream& stream) const {
    const BinaryLoadStream::Level level(stream);
    if (framing_ == Framing::Plain) {
        for (const Field& field : fields_) field.form->Load(At(record, field.value), stream);
    } else {
        LoadTagged(record, stream);
    }
    FinishLoading(record);
}

// Data that ends inside a record isn't an error, unless the stream needs whole records. But a missing first number
// throws, except with Framing::Exchanged.
void RecordTable::LoadTagged(void* record, BinaryLoadStream& stream) const {
    if (framing_ == Framing::Exchanged && stream.left() == 0 && !stream.needsWholeRecords) return;
    std::bitset<256> found;
    auto number = stream.ReadNumber<uint8_t>();
    try {
        while (number != 0) {
            size_t length = framing_ == Framing::WideTagged ? 0 : stream.ReadNumber<uint8_t>();
            if (length == 0) length = stream.ReadNumber<uint16_t>();
            const size_t start = stream.position();
            const auto field = std::ranges::find(fields_, number, &Field::number);
            if (field != fields_.end()) LoadField(record, *field, length, stream);
            // Goes to the end of the field whatever the form has read, which skips unknown fields
            // and keeps the next number in step after a form that stopped early.
            stream.Seek(static_cast<int64_t>(start + length), SeekOrigin::Begin);
            found.set(number);
            number = stream.ReadNumber<uint8_t>();
        }
    } catch (const Engine::EndOfStream&) {
        if (stream.needsWholeRecords) throw;
    }
    if (stream.needsWholeRecords && !AreWhole(fields_, found)) throw Engine::FormatError("saved fields are missing");
}

// With Framing::Exchanged, a field that can't be read doesn't stop the others, unless the stream
// needs whole records. The Limit ends with the try block, so it is gone before LoadTagged seeks to
// the next field.
void RecordTable::LoadField(void* record, const Field& field, size_t length, BinaryLoadStream& stream) const {
    if (framing_ != Framing::Exchanged) return field.form->Load(At(record, field.value), stream);
    try {
        const BinaryLoadStream::Limit limit(stream, length);
        field.form->Load(At(record, field.value), stream);
    } catch (const Engine::Error&) {
        if (stream.needsWholeRecords) throw;
    }
}

void RecordTable::Validate(void* record) const { validate_(record); }

// Validate must come first: it may replace values and so set change flags, as DateTime::Validate
// does. Repairs to this record's own fields thus don't make it count as changed after loading.
void RecordTable::FinishLoading(void* record) const {
    Validate(record);
    ClearDirty(record);
}

bool RecordTable::isDirty(const void* record) const {
    const auto isSet = [&](size_t flag) { return flag != NoFlag && *static_cast<const bool*>(At(record, flag)); };
    return isSet(changeFlag_) || std::ranges::any_of(fields_, [&](const Field& field) {
               return isSet(field.changeFlag) || field.form->isDirty(At(record, field.value));
           });
}

void RecordTable::ClearDirty(void* record) const {
    const auto clear = [&](size_t flag) {
        if (flag != NoFlag) *static_cast<bool*>(At(record, flag)) = false;
    };
    clear(changeFlag_);
    for (const Field& field : fields_) clear(field.changeFlag);
}

// ClearDirty resets only the flags of this record and its fields. The forms then go on into nested
// values, whose flags would otherwise still make isDirty true.
void RecordTable::ClearDirtyAll(void* record) const {
    ClearDirty(record);
    for (const Field& field : fields_) field.form->ClearDirtyAll(At(record, field.value));
}

RecordView::RecordView(const ISavable& record) : RecordView(record.view()) {}

// The table's Save and Load are virtual, so a table such as DateTimeTable can use its own layout
// here.
void RecordView::Save(XmlElement& element) const { table_->Save(record_, element); }
void RecordView::Save(BinarySaveStream& stream) const { table_->Save(record_, stream); }
bool RecordView::isDirty() const { return table_->isDirty(record_); }

void RecordRef::Load(const XmlElement& element) const { table_->Load(record(), element); }
void RecordRef::Load(BinaryLoadStream& stream) const { table_->Load(record(), stream); }
void RecordRef::ClearDirty() const { table_->ClearDirty(record()); }
void RecordRef::ClearDirtyAll() const { table_->ClearDirtyAll(record()); }

} // namespace Olvex::Framework::IO
