// Says for each type of field how it is written into a node and read back. Only WireTable.h uses this.
#pragma once

#include <array>
#include <cmath>
#include <cstring>
#include <type_traits>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/time/DateTime.h"
#include "game/wire/Changing.h"
#include "game/wire/IStreamable.h"
#include "game/wire/StreamObject.h"

namespace ServerEncoding {

struct ReservedMark;

struct WireField {
    uint8_t number = 0;
    std::string_view child = {}; // the name of the child node; for lists the first part of the children's names
    int64_t otherwise = 0;       // the value to use if the field is missing
};

// The items of a vector, which lie one after the other in memory.
struct WireItems {
    const WireTable& table;
    size_t count;
    size_t size; // the size of an item in memory
};
void SaveRecord(const void* record, const WireTable& table, const WireField& field, StreamObject& node);
void LoadRecord(void* record, const WireTable& table, const WireField& field, const StreamObject& node);
void SaveList(const void* items, const WireItems& list, const WireField& field, StreamObject& node);
void LoadList(void* items, const WireItems& list, const WireField& field, const StreamObject& node);
size_t ListSize(const WireField& field, const StreamObject& node);

// Types that a node can store directly.
template <class T>
struct WireForm {
    static void Save(const void* member, const WireField& field, StreamObject& node) {
        node.Set(field.number, *static_cast<const T*>(member));
    }
    static void Load(void* member, const WireField& field, const StreamObject& node) {
        if constexpr (std::is_arithmetic_v<T>) {
            *static_cast<T*>(member) = node.Read<T>(field.number, static_cast<T>(field.otherwise));
        } else {
            *static_cast<T*>(member) = node.Read<T>(field.number);
        }
    }
};

template <class T>
    requires std::is_enum_v<T>
struct WireForm<T> : WireForm<std::underlying_type_t<T>> {};

template <>
struct WireForm<Engine::DateTime> {
    static void Save(const void* member, const WireField& field, StreamObject& node) {
        node.Set(field.number, *static_cast<const Engine::DateTime*>(member));
    }
    static void Load(void* member, const WireField& field, const StreamObject& node) {
        *static_cast<Engine::DateTime*>(member) = node.ReadDateTime(field.number);
    }
};

// Vectors, quaternions and arrays of fixed size are stored as arrays. An array of another length is read as zeros.
template <class T, class Item>
struct FixedWireForm {
    static constexpr size_t Count = sizeof(T) / sizeof(Item);

    static void Save(const void* member, const WireField& field, StreamObject& node) {
        const Item* items = static_cast<const Item*>(member);
        node.Set(field.number, std::vector<Item>(items, items + Count));
    }
    static void Load(void* member, const WireField& field, const StreamObject& node) {
        const auto* items = node.Find<std::vector<Item>>(field.number);
        if (items && items->size() == Count) {
            std::memcpy(member, items->data(), sizeof(T));
        } else {
            std::memset(member, 0, sizeof(T));
        }
    }
};
template <>
struct WireForm<Engine::Vector3> : FixedWireForm<Engine::Vector3, float> {};
template <>
struct WireForm<Engine::Quaternion> : FixedWireForm<Engine::Quaternion, float> {};
template <size_t count>
struct WireForm<std::array<uint8_t, count>> : FixedWireForm<std::array<uint8_t, count>, uint8_t> {};

template <class T>
struct WireForm<Changing<T>> {
    static void Save(const void* member, const WireField& field, StreamObject& node) {
        const auto& changing = *static_cast<const Changing<T>*>(member);
        if (changing.isChanged) WireForm<T>::Save(&changing.value(), field, node);
    }
    static void Load(void* member, const WireField& field, const StreamObject& node) {
        auto& changing = *static_cast<Changing<T>*>(member);
        changing = Changing<T>();
        if (!node.HasKey(field.number)) return;
        T value{};
        WireForm<T>::Load(&value, field, node);
        if (IsSound(value)) changing = value;
    }

private:
    // These values are positions, directions and angles. Far larger ones would cause overflows in calculations.
    static bool IsSound(float value) { return std::abs(value) < 1e6f; }
    static bool IsSound(const Engine::Vector3& value) {
        return IsSound(value.x) && IsSound(value.y) && IsSound(value.z);
    }
};

template <IStreamable T>
struct WireForm<T> {
    static void Save(const void* member, const WireField& field, StreamObject& node) {
        SaveRecord(member, T::wireTable(), field, node);
    }
    static void Load(void* member, const WireField& field, const StreamObject& node) {
        LoadRecord(member, T::wireTable(), field, node);
    }
};

template <IStreamable T>
struct WireForm<std::vector<T>> {
    static void Save(const void* member, const WireField& field, StreamObject& node) {
        const auto& items = *static_cast<const std::vector<T>*>(member);
        SaveList(items.data(), {T::wireTable(), items.size(), sizeof(T)}, field, node);
    }
    static void Load(void* member, const WireField& field, const StreamObject& node) {
        auto& items = *static_cast<std::vector<T>*>(member);
        items = std::vector<T>(ListSize(field, node));
        LoadList(items.data(), {T::wireTable(), items.size(), sizeof(T)}, field, node);
    }
};

template <>
struct WireForm<ReservedMark> {
    static void Save(const void*, const WireField& field, StreamObject& node) { node.Set(field.number, int32_t{0}); }
    static void Load(void*, const WireField&, const StreamObject&) {}
};

} // namespace ServerEncoding
