// Defines how a value of each type is saved in XML and in binary. FormOf returns the form for a type: numbers, texts,
// the shapes of engine/math, enumerations (as 32-bit numbers), records, shared pointers to records, and arrays of all
// these.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Engine {
struct Box;
struct Color;
struct Matrix4;
struct Plane;
struct Quaternion;
struct Ray;
struct Rect;
struct Vector2;
struct Vector3;
struct Vector4;
} // namespace Engine

namespace Olvex::Framework::IO {

class ValueForm {
public:
    // Save fills the element that was created for the value.
    virtual void Save(const void* value, XmlElement& element) const = 0;
    virtual void Load(void* value, const XmlElement& element) const = 0;

    virtual void Save(const void* value, BinarySaveStream& stream) const = 0;
    virtual void Load(void* value, BinaryLoadStream& stream) const = 0;

    // Only records, and values that contain records, override these.
    virtual bool isDirty(const void*) const { return false; }
    virtual void ClearDirtyAll(void*) const {}
    virtual bool isMissing(const void*) const { return false; }
    virtual char entryName() const { return 'E'; } // in XML the names of array entries begin with this letter

protected:
    constexpr ValueForm() = default;
    ~ValueForm() = default;
};

// A record that may be missing. It is accessed through the three functions in Place.
class RecordForm final : public ValueForm {
public:
    struct Place {
        const RecordTable& (*table)();
        void* (*record)(void* place);
        void (*Renew)(void* place); // replaces the record with a new one
    };
    constexpr explicit RecordForm(const Place& place) : place_(place) {}

    void Save(const void* value, XmlElement& element) const override;
    void Load(void* value, const XmlElement& element) const override;
    void Save(const void* value, BinarySaveStream& stream) const override;
    void Load(void* value, BinaryLoadStream& stream) const override;
    bool isDirty(const void* value) const override;
    void ClearDirtyAll(void* value) const override;
    bool isMissing(const void* value) const override { return !record(value); }
    char entryName() const override { return 'I'; }

private:
    void* record(const void* value) const { return place_.record(const_cast<void*>(value)); }

    Place place_;
};

// An array. Its entries are saved in their own form.
class ArrayForm final : public ValueForm {
public:
    struct Array {
        size_t (*size)(const void* array);
        void (*Resize)(void* array, size_t size);
        void* (*entry)(void* array, size_t index);
    };
    template <class T>
    static constexpr Array Of = {
        [](const void* array) { return static_cast<const std::vector<T>*>(array)->size(); },
        [](void* array, size_t size) { static_cast<std::vector<T>*>(array)->resize(size); },
        [](void* array, size_t index) -> void* { return &(*static_cast<std::vector<T>*>(array))[index]; },
    };
    constexpr ArrayForm(const ValueForm& entries, const Array& array) : entries_(entries), array_(array) {}

    void Save(const void* value, XmlElement& element) const override;
    void Load(void* value, const XmlElement& element) const override;
    void Save(const void* value, BinarySaveStream& stream) const override;
    void Load(void* value, BinaryLoadStream& stream) const override;
    bool isDirty(const void* value) const override;
    void ClearDirtyAll(void* value) const override;

private:
    void* entry(const void* value, size_t index) const { return array_.entry(const_cast<void*>(value), index); }

    const ValueForm& entries_;
    Array array_;
};

// FormFor is overloaded for each type that can be saved. Other types don't compile.
template <class T>
struct Type {};

template <class T>
    requires std::is_arithmetic_v<T>
const ValueForm& FormFor(Type<T>);
const ValueForm& FormFor(Type<std::string>);
const ValueForm& FormFor(Type<std::optional<std::string>>);
const ValueForm& FormFor(Type<Engine::Vector2>);
const ValueForm& FormFor(Type<Engine::Vector3>);
const ValueForm& FormFor(Type<Engine::Vector4>);
const ValueForm& FormFor(Type<Engine::Quaternion>);
const ValueForm& FormFor(Type<Engine::Color>);
const ValueForm& FormFor(Type<Engine::Rect>);
const ValueForm& FormFor(Type<Engine::Box>);
const ValueForm& FormFor(Type<Engine::Plane>);
const ValueForm& FormFor(Type<Engine::Ray>);
const ValueForm& FormFor(Type<Engine::Matrix4>);
const ValueForm& FormFor(Type<std::vector<uint8_t>>);
const ValueForm& FormFor(Type<std::vector<bool>>);

template <std::integral T>
const ValueForm& EnumerationForm(); // for enumerations with this underlying type
const ValueForm& CDataForm();       // for texts that are written as CDATA
const ValueForm& EmptyIsNoneForm(); // for texts that binary treats as missing if they are empty

template <class T>
    requires std::is_enum_v<T>
const ValueForm& FormFor(Type<T>) {
    return EnumerationForm<std::underlying_type_t<T>>();
}

template <IStreamable T>
const ValueForm& FormFor(Type<T>) {
    static constexpr RecordForm form({
        &T::recordTable,
        [](void* place) { return place; },
        [](void* place) {
            std::destroy_at(static_cast<T*>(place));
            std::construct_at(static_cast<T*>(place));
        },
    });
    return form;
}

template <IStreamable T>
const ValueForm& FormFor(Type<std::shared_ptr<T>>) {
    static constexpr RecordForm form({
        &T::recordTable,
        [](void* place) -> void* { return static_cast<std::shared_ptr<T>*>(place)->get(); },
        [](void* place) { *static_cast<std::shared_ptr<T>*>(place) = std::make_shared<T>(); },
    });
    return form;
}

template <class T>
const ValueForm& FormFor(Type<std::vector<T>>) {
    static const ArrayForm form(FormFor(Type<T>()), ArrayForm::Of<T>);
    return form;
}

template <class T>
const ValueForm& FormOf() {
    return FormFor(Type<T>());
}

} // namespace Olvex::Framework::IO
