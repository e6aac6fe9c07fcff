// Simulates the Java side of a phone.
#pragma once

#include <map>

#include "engine/outside/Java.h"

// Installs itself as the Java side while it lives and hands out objects that all write to its one
// text of calls. A call is recorded as its method followed by its arguments, each turned into text
// by the function here, and that same text is the key under which its answer is looked up.
// Changing the format therefore affects both the expected calls and the prepared answers.
inline std::string ToText(const Engine::JavaValue& value) {
    if (const auto* text = std::get_if<std::string>(&value)) return *text;
    if (const auto* number = std::get_if<int64_t>(&value)) return std::to_string(*number);
    if (const auto* number = std::get_if<int32_t>(&value)) return std::to_string(*number);
    if (const auto* list = std::get_if<std::vector<int64_t>>(&value)) return std::to_string(list->size()) + " numbers";
    return "none";
}

// Records all calls and returns answers from a list.
class Phone : public Engine::Java {
public:
    Phone() { Use(this); }
    ~Phone() override { Use(nullptr); }

    std::map<std::string, Engine::JavaValue> answers; // key: the method and its first argument
    std::string calls;

    std::shared_ptr<Engine::JavaObject> Class(const std::string& name) override { return MakeObject(name); }
    std::shared_ptr<Engine::JavaObject> Create(const std::string& name) override { return MakeObject("new " + name); }
    std::shared_ptr<Engine::JavaObject> Activity() override { return MakeObject("activity"); }
    std::shared_ptr<Engine::JavaObject> MakeObject(const std::string& name) {
        return std::make_shared<Thing>(*this, name);
    }

private:
    class Thing : public Engine::JavaObject {
    public:
        // Keeps a reference to the phone, so the phone must outlive the objects it hands out.
        Thing(Phone& phone, const std::string& name) : phone_(phone) { phone.calls += "[" + name + "] "; }
        Engine::JavaValue Call(const std::string& method, const std::vector<Engine::JavaValue>& arguments) override {
            std::string call = method;
            for (const Engine::JavaValue& argument : arguments) call += " " + ToText(argument);
            phone_.calls += call + "; ";
            // A call without a prepared answer adds an empty value under its key and returns that.
            return phone_.answers[call];
        }
        Engine::JavaValue Field(const std::string&) override { return {}; }

    private:
        Phone& phone_;
    };
};
