// What a row of a list stands for.
#pragma once

#include <concepts>
#include <memory>
#include <typeinfo>

#include "engine/base/Ref.h"

namespace Olvex::Framework {

// A shared record, which it keeps alive, or an object, component or asset. Two are equal when they mean the very same.
class RowData {
public:
    template <class Record>
    RowData(std::shared_ptr<Record> record)
        : record_(std::const_pointer_cast<std::remove_const_t<Record>>(std::move(record))), type_(&typeid(Record*)) {}
    template <std::derived_from<Engine::Tracked> T>
    RowData(T* target) : target_(target) {}
    template <std::derived_from<Engine::Tracked> T>
    RowData(const Engine::Ref<T>& target) : target_(target.get()) {}

    // None when it is something else. A record is known only by the class under which it was given.
    template <class Record>
    requires(!std::derived_from<Record, Engine::Tracked>) std::shared_ptr<Record> As()
    const {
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
