// The keyed tree in which all records travel, to the web service and through the relay. Records don't touch it
// themselves: see WireTable.h.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Engine {
class DateTime;
}

namespace ServerEncoding {

class IBinaryReader;
class IBinaryWriter;

// The types of values, in the order of the format: the place of a type is the number that is written.
using Value =
    std::variant<bool, uint8_t, double, int16_t, int32_t, int64_t, int8_t, float, std::string, uint16_t, uint32_t,
                 uint64_t, char16_t, std::vector<uint8_t>, std::vector<int64_t>, std::vector<int32_t>,
                 std::vector<float>, std::u16string, std::vector<std::string>, std::vector<bool>>;

// A node: values with a number each, and named child nodes, both in the order in which they were added. Where a number
// or name stands twice, the first counts.
class StreamObject {
public:
    explicit StreamObject(std::string_view key = "Root");
    StreamObject(StreamObject&&) noexcept;
    StreamObject& operator=(StreamObject&&) noexcept;
    ~StreamObject();

    std::string key; // the node's name

    // ---- Values ----

    template <class T>
    void Set(uint8_t number, T value) { // adds, and replaces none
        values_.push_back({number, Value(std::in_place_type<T>, std::move(value))});
    }
    void Set(uint8_t number, const char* text) { Set(number, std::string(text)); }
    void Set(uint8_t number, const Engine::DateTime& time); // as a 64-bit number

    bool HasKey(uint8_t number) const { return Find(number); }
    // None when it is missing or of another type: nothing is converted.
    template <class T>
    const T* Find(uint8_t number) const {
        const Value* value = Find(number);
        return value ? std::get_if<T>(value) : nullptr;
    }
    template <class T>
    T Read(uint8_t number, T otherwise = {}) const {
        const T* value = Find<T>(number);
        return value ? *value : otherwise;
    }
    Engine::DateTime ReadDateTime(uint8_t number) const; // the earliest when missing; throws OutOfRange

    // Whether no value here or below is infinite or not a number.
    bool isFinite() const;

    // ---- Children ----

    StreamObject& Get(std::string_view name);               // is added when missing
    const StreamObject& Child(std::string_view name) const; // an empty one when missing
    StreamObject& AddChild(std::string_view name);
    const std::vector<std::unique_ptr<StreamObject>>& children() const { return children_; }

    // ---- Bytes ----

    // Makes room for what is going to be added.
    void Reserve(size_t values, size_t children);
    void WriteTo(IBinaryWriter& writer) const;
    // Replaces all that the node held. Damaged data throws InputOutputError, and so does what would take more than
    // 32 MiB of memory or is nested deeper than 64 levels.
    void ReadFrom(IBinaryReader& reader);

private:
    struct KeyValue {
        uint8_t key;
        Value value;
    };
    class Allowance;

    const Value* Find(uint8_t number) const;
    void ReadFrom(IBinaryReader& reader, Allowance& allowance, int level);

    std::vector<KeyValue> values_;
    std::vector<std::unique_ptr<StreamObject>> children_;
};

// What is sent: the format's version, which nobody looks at, and a tree.
class DictionaryStream {
public:
    uint16_t version = 1;
    StreamObject root;

    void WriteTo(IBinaryWriter& writer) const; // always as version 1
    void ReadFrom(IBinaryReader& reader);
};

} // namespace ServerEncoding
