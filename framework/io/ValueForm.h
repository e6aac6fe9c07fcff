// How the values of one type are saved, in XML and in binary. FormOf finds the form of whatever a saved record can
// hold: numbers, texts, the shapes of engine/math, enumerations (as 32-bit numbers), records by value or shared, and
// arrays of all these.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Framework::IO {

class ValueForm {
public:
    // Fills the element made for the value, and reads it back.
    virtual void Save(const void* value, XmlElement& element) const = 0;
    virtual void Load(void* value, const XmlElement& element) const = 0;

    virtual void Save(const void* value, BinarySaveStream& stream) const = 0;
    virtual void Load(void* value, BinaryLoadStream& stream) const = 0;

    // What concerns only records, and what holds them.
    virtual bool isDirty(const void*) const { return false; }
    virtual void ClearDirtyAll(void*) const {}
    virtual bool isMissing(const void*) const { return false; }
    virtual char entryName() const { return 'E'; } // begins the names of an array's entries

protected:
    constexpr ValueForm() = default;
    ~ValueForm() = default;
};

// A record, or none. The form knows it by these few operations on the place that holds it.
class RecordForm final : public ValueForm {
public:
    struct Place {
        const RecordTable& (*table)();
        void* (*record)(void* place);
        void (*Renew)(void* place); // puts a new record there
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

// An array, whose entries are saved in their own form.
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

// Numbers, texts and shapes; bytes and truth values also as arrays. What does not link here can't be saved.
template <class T>
const ValueForm& PlainForm();
template <std::integral T>
const ValueForm& EnumerationForm();
const ValueForm& CDataForm(); // a text that stands in CDATA sections

template <class T>
struct FormFinder {
    static const ValueForm& Find() {
        if constexpr (std::is_enum_v<T>) {
            return EnumerationForm<std::underlying_type_t<T>>();
        } else {
            return PlainForm<T>();
        }
    }
};

template <IStreamable T>
struct FormFinder<T> {
    static const ValueForm& Find() {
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
};

template <IStreamable T>
struct FormFinder<std::shared_ptr<T>> {
    static const ValueForm& Find() {
        static constexpr RecordForm form({
            &T::recordTable,
            [](void* place) -> void* { return static_cast<std::shared_ptr<T>*>(place)->get(); },
            [](void* place) { *static_cast<std::shared_ptr<T>*>(place) = std::make_shared<T>(); },
        });
        return form;
    }
};

template <class T>
requires(!std::same_as<T, bool> && !std::same_as<T, uint8_t>) struct FormFinder<std::vector<T>> {
    static const ValueForm& Find() {
        static const ArrayForm form(FormFinder<T>::Find(), ArrayForm::Of<T>);
        return form;
    }
};

template <class T>
const ValueForm& FormOf() {
    return FormFinder<T>::Find();
}

} // namespace Olvex::Framework::IO
