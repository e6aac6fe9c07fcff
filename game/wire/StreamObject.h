// The tree of numbered values and named nodes in which all records are sent, to the web service and through the relay.
// Records don't use it directly, but through a WireTable.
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

// The types of values. The index of a type is written to the stream, so their order can't be changed.
using Value =
    std::variant<bool, uint8_t, double, int16_t, int32_t, int64_t, int8_t, float, std::string, uint16_t, uint32_t,
                 uint64_t, char16_t, std::vector<uint8_t>, std::vector<int64_t>, std::vector<int32_t>,
                 std::vector<float>, std::u16string, std::vector<std::string>, std::vector<bool>>;

// A node with numbered values and named child nodes. Both keep the order in which they were added. If a number or name
// occurs twice, the first one is used.
class StreamObject {
public:
    explicit StreamObject(std::string_view key = "Root");
    StreamObject(StreamObject&&) noexcept;
    StreamObject& operator=(StreamObject&&) noexcept;
    ~StreamObject();

    std::string key; // the node's name

    // ---- Values ----

    template <class T>
    void Set(uint8_t number, T value) { // adds a value, even if the number exists already
        values_.push_back({number, Value(std::in_place_type<T>, std::move(value))});
    }
    void Set(uint8_t number, const char* text) { Set(number, std::string(text)); }
    void Set(uint8_t number, const Engine::DateTime& time); // as a 64-bit number

    bool HasKey(uint8_t number) const { return Find(number); }
    // None if the value is missing or has another type. Types aren't converted.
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
    // The earliest date if it is missing; throws OutOfRange for an invalid one.
    Engine::DateTime ReadDateTime(uint8_t number) const;

    // False if any number in this node or below is infinite or NaN.
    bool isFinite() const;

    // ---- Children ----

    StreamObject& Get(std::string_view name);               // adds the node if it is missing
    const StreamObject& Child(std::string_view name) const; // an empty node if it is missing
    StreamObject& AddChild(std::string_view name);
    const std::vector<std::unique_ptr<StreamObject>>& children() const { return children_; }

    // ---- Bytes ----

    // Reserves memory for values and children that will be added.
    void Reserve(size_t values, size_t children);
    void WriteTo(IBinaryWriter& writer) const;
    // Replaces the whole content. Throws InputOutputError if the data is damaged, would need more than 32 MiB of
    // memory, or is nested deeper than 64 levels.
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

// The complete content of a message: a version number that nobody evaluates, and a tree.
class DictionaryStream {
public:
    uint16_t version = 1;
    StreamObject root;

    void WriteTo(IBinaryWriter& writer) const; // always as version 1
    void ReadFrom(IBinaryReader& reader);
};

} // namespace ServerEncoding
