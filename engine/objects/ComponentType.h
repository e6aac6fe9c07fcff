// Information about a component's class.
#pragma once

#include <cstddef>
#include <cstdint>
#include <new>
#include <string>
#include <type_traits>
#include <typeinfo>

namespace Engine {

class Component;

struct ComponentType {
    // The lists of components that get a certain step.
    enum List : uint8_t { Physics, Frame, Late, Drawn, Developer, ListCount };

    const std::type_info& info;
    size_t size;
    uint8_t lists; // one bit for each list: whether the class overrides that step
    Component* (*copy)(void* at, const Component& from);

    std::string name() const; // the class's name in the code

    // The only instance for a class.
    template <class T>
    static const ComponentType& Of();
};

// Memory and Ref slot of a component that is being constructed; both are released if its constructor fails.
class ComponentBlock {
public:
    explicit ComponentBlock(const ComponentType& type);
    ~ComponentBlock();
    ComponentBlock(const ComponentBlock&) = delete;
    ComponentBlock& operator=(const ComponentBlock&) = delete;

    void Keep() { memory = nullptr; }

    void* memory;
    uint32_t slot;

    // Returns the slot for the component whose constructor runs at present. Throws if it isn't made on an object.
    static uint32_t Adopt();
    static void Offer(uint32_t slot) { offered_ = slot; }

private:
    static inline uint32_t offered_ = 0;
};

template <class T>
const ComponentType& ComponentType::Of() {
    static_assert(std::is_copy_constructible_v<T>, "hold what cannot be copied in a Transient<>");
    static_assert(alignof(T) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
    constexpr auto bit = [](auto step, List list) -> unsigned {
        return std::is_same_v<decltype(step), void (Component::*)()> ? 0u : 1u << list;
    };
    static const ComponentType type{
        typeid(T), sizeof(T),
        static_cast<uint8_t>(bit(&T::PhysicsStep, Physics) | bit(&T::FrameStep, Frame) | bit(&T::LateStep, Late) |
                             bit(&T::FrameDrawn, Drawn) | bit(&T::DeveloperStep, Developer)),
        [](void* at, const Component& from) -> Component* { return new (at) T(static_cast<const T&>(from)); }};
    return type;
}

} // namespace Engine
