// The members of a class that can be read, written or called by name at run time.
//
//     const NameTable* Lamp::names() const {
//         static const NameTable table = NameTable(Component::names())
//             .Property("Brightness", &Lamp::brightness)
//             .Property("Color", &Lamp::color, &Lamp::setColor)
//             .Operation("Flash", &Lamp::Flash);
//         return &table;
//     }
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"
#include "engine/objects/Component.h"

namespace Engine {

using NamedValue = std::variant<std::monostate, bool, int, float, Vector2, Vector3, Vector4, Quaternion, Color,
                                std::string, Ref<Tracked>>;

class NameTable {
public:
    explicit NameTable(const NameTable* base) : base_(base) {}

    template <class Class, class Value>
    NameTable Property(const char* name, Value Class::* field) &&;
    template <class Class, class Value, class Written>
    NameTable Property(const char* name, Value (Class::*read)() const, void (Class::*write)(Written)) &&;
    template <class Class>
    NameTable Operation(const char* name, void (Class::*operation)()) &&;
    template <class Class, class Argument>
    NameTable Operation(const char* name, void (Class::*operation)(Argument)) &&;

    // Returns std::monostate if the component has no such property.
    static NamedValue Read(const Component& component, std::string_view property);
    // False if there is no such property, or if its type is different.
    static bool Write(Component& component, std::string_view property, const NamedValue& value);

    // Calls the operation on all components of the object that have it. Operations without a parameter ignore the
    // argument. Returns whether any component had it; if none had and `someoneMust`, that is logged as an error.
    static bool Call(Object& object, std::string_view operation, const NamedValue& argument = {},
                     bool someoneMust = true);

private:
    struct PropertyEntry {
        const char* name;
        std::function<NamedValue(const Component&)> read;
        std::function<bool(Component&, const NamedValue&)> write;
    };
    struct OperationEntry {
        const char* name;
        std::function<bool(Component&, const NamedValue&)> call; // false: the argument's type is wrong
    };

    // Searches the component's own table, then those of its base classes; null if there is nothing.
    template <class Entry>
    static const Entry* Find(const Component& component, std::vector<Entry> NameTable::* entries,
                             std::string_view name);

    const NameTable* base_;
    std::vector<PropertyEntry> properties_;
    std::vector<OperationEntry> operations_;
};

template <class Class, class Value>
NameTable NameTable::Property(const char* name, Value Class::* field) && {
    properties_.push_back(
        {name, [field](const Component& from) -> NamedValue { return dynamic_cast<const Class&>(from).*field; },
         [field](Component& to, const NamedValue& value) {
             const Value* typed = std::get_if<Value>(&value);
             if (typed) dynamic_cast<Class&>(to).*field = *typed;
             return typed != nullptr;
         }});
    return std::move(*this);
}

template <class Class, class Value, class Written>
NameTable NameTable::Property(const char* name, Value (Class::*read)() const, void (Class::*write)(Written)) && {
    using Plain = std::remove_cvref_t<Value>;
    properties_.push_back(
        {name, [read](const Component& from) -> NamedValue { return (dynamic_cast<const Class&>(from).*read)(); },
         [write](Component& to, const NamedValue& value) {
             const Plain* typed = std::get_if<Plain>(&value);
             if (typed) (dynamic_cast<Class&>(to).*write)(*typed);
             return typed != nullptr;
         }});
    return std::move(*this);
}

template <class Class>
NameTable NameTable::Operation(const char* name, void (Class::*operation)()) && {
    operations_.push_back({name, [operation](Component& on, const NamedValue&) {
                               (dynamic_cast<Class&>(on).*operation)();
                               return true;
                           }});
    return std::move(*this);
}

template <class Class, class Argument>
NameTable NameTable::Operation(const char* name, void (Class::*operation)(Argument)) && {
    operations_.push_back({name, [operation](Component& on, const NamedValue& argument) {
                               const auto* typed = std::get_if<std::remove_cvref_t<Argument>>(&argument);
                               if (typed) (dynamic_cast<Class&>(on).*operation)(*typed);
                               return typed != nullptr;
                           }});
    return std::move(*this);
}

} // namespace Engine
