// The data that a row of a list shows.
#pragma once

#include <concepts>
#include <memory>
#include <typeinfo>

#include "engine/base/Ref.h"

namespace Olvex::Framework {

// Either a shared record, or a reference to an object, component or asset. Equal if both refer to the same one.
class RowData {
public:
    template <class Record>
    RowData(std::shared_ptr<Record> record)
        : record_(std::const_pointer_cast<std::remove_const_t<Record>>(std::move(record))), type_(&typeid(Record*)) {}
    template <std::derived_from<Engine::Tracked> T>
    RowData(T* target) : target_(target) {}
    template <std::derived_from<Engine::Tracked> T>
    RowData(const Engine::Ref<T>& target) : target_(target.get()) {}

    // None if it isn't of this class. Records must be requested with exactly the class with which they were given.
    template <class Record>
        requires(!std::derived_from<Record, Engine::Tracked>)
    std::shared_ptr<Record> As() const {
        const bool fits = *type_ == typeid(Record*) || *type_ == typeid(std::remove_const_t<Record>*);
        return fits ? std::static_pointer_cast<Record>(record_) : nullptr;
    }
    template <std::derived_from<Engine::Tracked> T>
    T* As() const {
        return dynamic_cast<T*>(target_.get());
    }

    bool operator==(const RowData& other) const { return record_ == other.record_ && target_ == other.target_; }

private:
    std::shared_ptr<void> record_;
    const std::type_info* type_ = &typeid(void);
    Engine::Ref<Engine::Tracked> target_;
};

} // namespace Olvex::Framework
