// A text that is being typed.
#pragma once

#include <string>
#include <string_view>

namespace Engine {

struct KeyStroke;

struct TypedText {
    // Which characters are allowed.
    struct Rules {
        int limit = 0; // characters; 0: any number
        bool onlyDigits = false;
        bool lines = false; // allows several lines: Return begins a new one
    };

    std::string text;
    size_t caret = 0;    // index of a byte: typed text is inserted there
    bool marked = false; // all of the text is marked: typing replaces it

    void Set(std::string_view text, const Rules& rules);    // as if typed, with the caret at its end
    bool Take(const KeyStroke& stroke, const Rules& rules); // false if the key has no meaning here

private:
    void Insert(std::string_view typed, const Rules& rules);
    size_t before() const; // the character before the caret
    size_t after() const;
};

} // namespace Engine
