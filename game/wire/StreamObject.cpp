/*
 * Keeps a record as a tree of nodes, each with a name, numbered values and child nodes, and writes
 * or reads it recursively. Writing stores the variant index of a value as its type, and reading
 * picks the matching reader call by that number. A single Allowance accompanies the whole read, so
 * all nodes draw on the same memory limit. DictionaryStream puts a version number in front of the
 * root.
 */
#include "game/wire/StreamObject.h"

#include "engine/base/Errors.h"
#include "engine/time/DateTime.h"
#include "game/wire/IBinaryReader.h"
#include "game/wire/IBinaryWriter.h"

namespace ServerEncoding {

namespace {

// 32 MiB for all nodes of one read together, not for each node.
constexpr size_t MaxMemory = 32 << 20;
// Bounds the recursion in ReadFrom. The root is level 1, so a node at level 65 is refused.
constexpr int MaxLevels = 64;

template <class T>
constexpr bool HasItems = false; // true for arrays that are written item by item
// Bytes are left out because the writer has an overload that writes their count and content in one
// call.
template <class T>
constexpr bool HasItems<std::vector<T>> = !std::is_same_v<T, uint8_t>;

template <class T>
void WriteValue(IBinaryWriter& writer, const T& value) {
    if constexpr (HasItems<T>) {
        // ReadArray expects this same four-byte count before the items.
        writer.Write(static_cast<int32_t>(value.size()));
        for (const auto& item : value) WriteValue(writer, item);
    } else if constexpr (std::is_same_v<T, std::string>) {
        writer.Write(std::string_view(value));
    } else if constexpr (std::is_same_v<T, std::u16string>) {
        writer.Write(std::u16string_view(value));
    } else if constexpr (std::is_same_v<T, std::vector<uint8_t>>) {
        writer.Write(std::span(value));
    } else {
        writer.Write(value);
    }
}

// Only floats, doubles and float arrays can hold NaN or infinity; for every other type `numbers`
// is null and the result is true. An empty array counts as finite.
bool IsFinite(const Value& value) {
    if (const float* number = std::get_if<float>(&value)) return std::isfinite(*number);
    if (const double* number = std::get_if<double>(&value)) return std::isfinite(*number);
    const auto* numbers = std::get_if<std::vector<float>>(&value);
    return !numbers ||
           std::all_of(numbers->begin(), numbers->end(), [](float number) { return std::isfinite(number); });
}

} // namespace

// Limits the memory for a record that is read. A few bytes in the stream can need much more memory (an empty text has
// one byte and needs 32), so the size in memory is counted.
class StreamObject::Allowance {
public:
    void Take(size_t size) {
        // Compared before subtracting, because `left_` is unsigned and would wrap around to a huge
        // allowance.
        if (size > left_) throw Engine::InputOutputError("record takes too much memory");
        left_ -= size;
    }

    // Checks a count before memory is allocated. `smallest`: the least size of an item in the stream.
    size_t Admit(int32_t count, const IBinaryReader& reader, size_t smallest, size_t sizeInMemory) {
        if (count < 0) throw Engine::InputOutputError("negative count");
        // Dividing avoids an overflow of count * smallest. With 12 bytes left and items of at
        // least 4 bytes, a count of 3 passes and 4 throws.
        if (static_cast<size_t>(count) > reader.remaining() / smallest) throw Engine::EndOfStream("record ends early");
        Take(static_cast<size_t>(count) * sizeInMemory);
        return static_cast<size_t>(count);
    }

    template <class T>
    std::vector<T> ReadArray(IBinaryReader& reader, T (IBinaryReader::*read)()) {
        // A text has no fixed size in the stream, but takes at least one byte.
        constexpr size_t Smallest = std::is_arithmetic_v<T> ? sizeof(T) : 1;
        const size_t count = Admit(reader.ReadInt32(), reader, Smallest, sizeof(T));
        std::vector<T> items;
        items.reserve(count);
        // Admit has paid for the item slots only; Charged adds the characters that each text
        // holds. For plain numbers it adds nothing.
        for (size_t i = 0; i < count; ++i) items.push_back(Charged((reader.*read)()));
        return items;
    }

    // Takes the capacity, not the length, from the allowance, since that is what the value
    // occupies. Values without a capacity pass through free of charge.
    template <class T>
    T Charged(T value) {
        if constexpr (requires { value.capacity(); }) Take(value.capacity() * sizeof(value[0]));
        return value;
    }

    // WriteTo stores `value.index()` as the type, so each case must match the position of its
    // alternative in Value. Reordering the alternatives or inserting one in the middle would make
    // existing data unreadable.
    Value ReadValue(IBinaryReader& reader, uint8_t type) {
        switch (type) {
            case 0:
                return reader.ReadBoolean();
            case 1:
                return reader.ReadByte();
            case 2:
                return reader.ReadDouble();
            case 3:
                return reader.ReadInt16();
            case 4:
                return reader.ReadInt32();
            case 5:
                return reader.ReadInt64();
            case 6:
                return reader.ReadSByte();
            case 7:
                return reader.ReadSingle();
            case 8:
                return Charged(reader.ReadString());
            case 9:
                return reader.ReadUInt16();
            case 10:
                return reader.ReadUInt32();
            case 11:
                return reader.ReadUInt64();
            case 12:
                return reader.ReadChar();
            case 13:
                return Charged(reader.ReadBytes());
            case 14:
                return ReadArray(reader, &IBinaryReader::ReadInt64);
            case 15:
                return ReadArray(reader, &IBinaryReader::ReadInt32);
            case 16:
                return ReadArray(reader, &IBinaryReader::ReadSingle);
            case 17:
                return Charged(reader.ReadChars());
            case 18:
                return ReadArray(reader, &IBinaryReader::ReadString);
            case 19:
                return ReadArray(reader, &IBinaryReader::ReadBoolean);
            default:
                throw Engine::InputOutputError("invalid DateType");
        }
    }

private:
    size_t left_ = MaxMemory;
};

StreamObject::StreamObject(std::string_view key) : key(key) {}
StreamObject::StreamObject(StreamObject&&) noexcept = default;
StreamObject& StreamObject::operator=(StreamObject&&) noexcept = default;
StreamObject::~StreamObject() = default;

// Dates have no type of their own: they are stored as a 64-bit integer, which ReadDateTime
// converts back.
void StreamObject::Set(uint8_t number, const Engine::DateTime& time) { Set(number, time.toBinary()); }

// Searches from the front, so the first entry wins if a number occurs twice. The pointer leads
// into `values_` and may dangle once values are added.
const Value* StreamObject::Find(uint8_t number) const {
    for (const KeyValue& entry : values_) {
        if (entry.key == number) return &entry.value;
    }
    return nullptr;
}

Engine::DateTime StreamObject::ReadDateTime(uint8_t number) const {
    return Engine::DateTime::FromBinary(Read<int64_t>(number));
}

bool StreamObject::isFinite() const {
    return std::all_of(values_.begin(), values_.end(), [](const KeyValue& entry) { return IsFinite(entry.value); }) &&
           std::all_of(children_.begin(), children_.end(), [](const auto& child) { return child->isFinite(); });
}

// Creates the child if there is none with this name, so saving can ask for the same name
// repeatedly and get the same node.
StreamObject& StreamObject::Get(std::string_view name) {
    for (const auto& child : children_) {
        if (child->key == name) return *child;
    }
    return AddChild(name);
}

const StreamObject& StreamObject::Child(std::string_view name) const {
    // A const node can't add a child, so one shared empty node stands for all absent ones. Callers
    // then find no values in it and need no null check.
    static const StreamObject none;
    for (const auto& child : children_) {
        if (child->key == name) return *child;
    }
    return none;
}

StreamObject& StreamObject::AddChild(std::string_view name) {
    // Each child has its own allocation, so references to it stay valid when `children_` grows.
    return *children_.emplace_back(std::make_unique<StreamObject>(name));
}

// The arguments are numbers of additional entries, hence the current sizes are added.
void StreamObject::Reserve(size_t values, size_t children) {
    values_.reserve(values_.size() + values);
    children_.reserve(children_.size() + children);
}

// The order is name, value count, values, child count, children. ReadFrom relies on exactly this
// order, including the type before the number of each value.
void StreamObject::WriteTo(IBinaryWriter& writer) const {
    writer.Write(std::string_view(key));
    writer.Write(static_cast<int32_t>(values_.size()));
    for (const KeyValue& entry : values_) {
        writer.Write(static_cast<uint8_t>(entry.value.index()));
        writer.Write(entry.key);
        std::visit([&](const auto& value) { WriteValue(writer, value); }, entry.value);
    }
    writer.Write(static_cast<int32_t>(children_.size()));
    for (const auto& child : children_) child->WriteTo(writer);
}

void StreamObject::ReadFrom(IBinaryReader& reader) {
    // Created once here and passed down by reference; a new one per node would let the total grow
    // with the number of nodes.
    Allowance allowance;
    ReadFrom(reader, allowance, 1);
}

// Replaces the node's former content. If it throws, the part read so far remains in the node.
void StreamObject::ReadFrom(IBinaryReader& reader, Allowance& allowance, int level) {
    if (level > MaxLevels) throw Engine::InputOutputError("record is nested too deeply");
    constexpr size_t SmallestValue = 3; // bytes: type, number and at least one more
    constexpr size_t SmallestNode = 9;  // bytes: an empty name and two counts

    key = allowance.Charged(reader.ReadString());
    values_.clear();
    // A negative count means no values here, while Admit would throw for it, as it does for
    // arrays.
    const size_t values = allowance.Admit(std::max(0, reader.ReadInt32()), reader, SmallestValue, sizeof(KeyValue));
    values_.reserve(values);
    for (size_t i = 0; i < values; ++i) {
        const uint8_t type = reader.ReadByte();
        const uint8_t number = reader.ReadByte();
        values_.push_back({number, allowance.ReadValue(reader, type)});
    }
    children_.clear();
    // Each child is charged for the object itself plus the size of three pointers, as it is
    // allocated separately and `children_` holds a pointer to it.
    const size_t children = allowance.Admit(std::max(0, reader.ReadInt32()), reader, SmallestNode,
                                            sizeof(StreamObject) + 3 * sizeof(void*));
    children_.reserve(children);
    // The name is empty at first because the nested call reads it from the stream.
    for (size_t i = 0; i < children; ++i) AddChild({}).ReadFrom(reader, allowance, level + 1);
}

void DictionaryStream::WriteTo(IBinaryWriter& writer) const {
    writer.Write(uint16_t{1});
    root.WriteTo(writer);
}

void DictionaryStream::ReadFrom(IBinaryReader& reader) {
    // Any version is accepted and kept for the caller; the tree is read in the same way whatever
    // its value.
    version = reader.ReadUInt16();
    root.ReadFrom(reader);
}

} // namespace ServerEncoding
