// A text that is being typed.
#pragma once

#include <string>
#include <string_view>

namespace Engine {

struct KeyStroke;

struct TypedText {
    // What may be typed.
    struct Rules {
        int limit = 0; // characters; 0: any number
        bool onlyDigits = false;
        bool lines = false; // Return begins a new one
    };

    std::string text;
    size_t caret = 0;    // a byte of the text: what is typed goes before it
    bool marked = false; // all of it: what is typed next takes its place

    void Set(std::string_view text, const Rules& rules);    // as if typed, with the caret at its end
    bool Take(const KeyStroke& stroke, const Rules& rules); // false when it means nothing here

private:
    void Insert(std::string_view typed, const Rules& rules);
    size_t before() const; // the character before the caret
    size_t after() const;
};

} // namespace Engine
