// Access to the phone's Java classes: the app's own, and those of libraries.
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

// Arguments and results of Java calls. std::monostate stands for none.
using JavaValue = std::variant<std::monostate, bool, int32_t, int64_t, std::string, std::vector<int64_t>,
                               std::shared_ptr<JavaObject>, std::shared_ptr<JavaListener>>;

// A Java object, or a class with its static members. If Java throws an exception, these throw Error.
class JavaObject {
public:
    virtual ~JavaObject() = default;
    virtual JavaValue Call(const std::string& method, const std::vector<JavaValue>& arguments = {}) = 0;
    virtual JavaValue Field(const std::string& name) = 0;
};

// Implements a Java interface, so that Java can call back. Calls come between two frames.
class JavaListener {
public:
    virtual ~JavaListener() = default;
    virtual std::string interfaceName() const = 0;
    virtual void Called(const std::string& method, const std::vector<JavaValue>& arguments) = 0;
};

// Classes are given by full name: "com.example.Pages".
class Java {
public:
    virtual ~Java() = default;
    virtual std::shared_ptr<JavaObject> Class(const std::string& name) = 0;
    virtual std::shared_ptr<JavaObject> Create(const std::string& className) = 0;
    virtual std::shared_ptr<JavaObject> Activity() = 0; // the app's activity that is on the screen

    // Null if the program doesn't run on a phone. Whoever sets a bridge must keep it alive.
    static Java* bridge() { return bridge_; }
    static void Use(Java* bridge) { bridge_ = bridge; }

private:
    static inline Java* bridge_ = nullptr;
};

} // namespace Engine
