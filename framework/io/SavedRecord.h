// The base classes and field types of saved records. RecordTable.h explains how to write such a record.
#pragma once

#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

namespace Olvex::Framework::IO {

class BinaryLoadStream;
class BinarySaveStream;
class RecordTable;
class XmlElement;

// A class with a table that says how its records are saved.
template <class T>
concept IStreamable = requires {
    { T::recordTable() } -> std::convertible_to<const RecordTable&>;
};

// Enumerations and records count as changed whenever they are set, other values only if the new value is different.
template <class T>
constexpr bool AlwaysChanges = std::is_enum_v<T> || IStreamable<T>;
template <class T>
constexpr bool AlwaysChanges<std::vector<T>> = AlwaysChanges<T>;

template <class T>
constexpr bool IsRecord = IStreamable<T>;
template <class T>
constexpr bool IsRecord<std::shared_ptr<T>> = IsRecord<T>;

// Collects all fields that are made while it exists, so that a record's table can tell whether one is missing in it.
class FieldCensus {
public:
    FieldCensus() : outer_(std::exchange(current_, this)) {}
    FieldCensus(const FieldCensus&) = delete;
    ~FieldCensus() { current_ = outer_; }

    static void Count(const void* field) {
        if (current_) current_->fields_.push_back(field);
    }
    const std::vector<const void*>& fields() const { return fields_; }

private:
    static constinit inline thread_local FieldCensus* current_ = nullptr;

    FieldCensus* outer_;
    std::vector<const void*> fields_;
};

template <class T>
class Saved;
template <class Value, class T>
concept CanBecome = std::convertible_to<Value, T> && !std::same_as<std::remove_cvref_t<Value>, Saved<T>>;

// A field that remembers whether it was changed. `rank()` reads it, `rank = 5` sets it.
template <class T>
class Saved {
public:
    Saved() { FieldCensus::Count(this); }
    Saved(const Saved&) = default;
    Saved(Saved&&) noexcept = default;
    template <class Value = T>
        requires CanBecome<Value, T>
    Saved(Value&& value) : value_(std::forward<Value>(value)) {
        FieldCensus::Count(this);
    }

    const T& operator()() const { return value_; }

    Saved& operator=(const Saved& other) { return Set(other.value_); }
    template <class Value = T>
        requires CanBecome<Value, T>
    Saved& operator=(Value&& value) {
        return Set(std::forward<Value>(value));
    }

    // For changing a part of the value. The field then counts as changed, unless it is a record: that knows it itself.
    T& Edit() {
        if constexpr (!IsRecord<T>) isChanged_ = true;
        return value_;
    }

private:
    friend class RecordTable;

    Saved& Set(T value) {
        if constexpr (!AlwaysChanges<T>) {
            if (value_ == value) return *this;
        }
        value_ = std::move(value);
        isChanged_ = true;
        return *this;
    }

    T value_{};
    bool isChanged_ = false;
};

class ISavable;

// Refers to a record of any class, for saving it.
class RecordView {
public:
    template <IStreamable T>
    RecordView(const T& record) : record_(&record), table_(&T::recordTable()) {}
    RecordView(const ISavable& record);

    void Save(XmlElement& element) const;
    void Save(BinarySaveStream& stream) const;

    bool isDirty() const;

protected:
    const void* record_;
    const RecordTable* table_;
};

// Refers to a record of any class, for loading it. Fields that the data lacks keep their values.
class RecordRef : public RecordView {
public:
    template <IStreamable T>
    RecordRef(T& record) : RecordView(record) {}
    RecordRef(ISavable& record) : RecordView(record) {}

    void Load(const XmlElement& element) const;
    void Load(BinaryLoadStream& stream) const;

    void ClearDirty() const;
    void ClearDirtyAll() const;

private:
    void* record() const { return const_cast<void*>(record_); } // safe: the constructors take only mutable records
};

// The interface of records that track changes. Only needed for records that are used through an interface.
class ISavable {
public:
    virtual ~ISavable() = default;

    virtual bool isDirty() const = 0; // also if a record inside it is changed
    virtual void SetDirty() = 0;
    virtual void ClearDirty() = 0; // leaves records inside it as they are
    virtual void ClearDirtyAll() = 0;

    virtual RecordView view() const = 0;
};

struct NoInterface {};

// The base class of a record T that tracks its changes.
template <class T, class Interface = NoInterface>
class SavedRecord : public Interface {
public:
    bool isDirty() const { return view().isDirty(); }
    void SetDirty() { isChanged_ = true; }
    void ClearDirty() { RecordRef(static_cast<T&>(*this)).ClearDirty(); }
    void ClearDirtyAll() { RecordRef(static_cast<T&>(*this)).ClearDirtyAll(); }

    RecordView view() const { return static_cast<const T&>(*this); }
    T CloneCopy() const {
        T copy = static_cast<const T&>(*this);
        copy.ClearDirty();
        return copy;
    }

private:
    friend class RecordTable;

    bool isChanged_ = false;
};

} // namespace Olvex::Framework::IO
