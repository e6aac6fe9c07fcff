// The way to the phone's Java classes, those of the app and of other makers' libraries.
//
//     if (Java* java = Java::bridge()) java->Class("com.example.Pages")->Call("Open", {address});
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <variant>
#include <vector>

namespace Engine {

class JavaObject;
class JavaListener;

// What goes into a call and comes out of it. The first kind is none.
using JavaValue = std::variant<std::monostate, bool, int32_t, int64_t, std::string, std::vector<int64_t>,
                               std::shared_ptr<JavaObject>, std::shared_ptr<JavaListener>>;

// An object, or a class with its static members. What the Java side refuses throws Error.
class JavaObject {
public:
    virtual ~JavaObject() = default;
    virtual JavaValue Call(const std::string& method, const std::vector<JavaValue>& arguments = {}) = 0;
    virtual JavaValue Field(const std::string& name) = 0;
};

// Stands for a Java interface, so that Java can call back; always between two frames.
class JavaListener {
public:
    virtual ~JavaListener() = default;
    virtual std::string interfaceName() const = 0;
    virtual void Called(const std::string& method, const std::vector<JavaValue>& arguments) = 0;
};

// Classes go by their full names: "com.example.Pages".
class Java {
public:
    virtual ~Java() = default;
    virtual std::shared_ptr<JavaObject> Class(const std::string& name) = 0;
    virtual std::shared_ptr<JavaObject> Create(const std::string& className) = 0;
    virtual std::shared_ptr<JavaObject> Activity() = 0; // the app's, the one that is on the screen

    // None off the phone. Whoever sets one keeps it alive.
    static Java* bridge() { return bridge_; }
    static void Use(Java* bridge) { bridge_ = bridge; }

private:
    static inline Java* bridge_ = nullptr;
};

} // namespace Engine
