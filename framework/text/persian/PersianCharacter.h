// A letter or sign of Persian and Arabic, with its written forms.
#pragma once

#include <array>
#include <cstdint>

namespace Olvex::Framework {

// The position in a word. A letter without joined neighbours is isolated.
enum class PersianCharacterForm : int32_t { Initial, Medial, Final, Isolated };

class PersianCharacter {
public:
    constexpr PersianCharacter() = default;
    constexpr PersianCharacter(char16_t initial, char16_t medial, char16_t final, char16_t isolated,
                               bool canStickToPrevious, bool canStickToNext)
        : canStickToPrevious(canStickToPrevious),
          canStickToNext(canStickToNext),
          forms_{initial, medial, final, isolated} {}
    constexpr PersianCharacter(char16_t final, char16_t isolated, bool canStickToPrevious, bool canStickToNext)
        : PersianCharacter(isolated, isolated, final, isolated, canStickToPrevious, canStickToNext) {}
    constexpr PersianCharacter(char16_t isolated) : PersianCharacter(isolated, isolated, false, false) {}

    char16_t& operator[](PersianCharacterForm form) { return forms_[static_cast<size_t>(form)]; }
    char16_t operator[](PersianCharacterForm form) const { return forms_[static_cast<size_t>(form)]; }
    bool Contains(char32_t character) const; // whether it is one of the forms

    // Which form to use between two neighbours in reading order. Neighbours may be none.
    PersianCharacterForm FormBetween(const PersianCharacter* previous, const PersianCharacter* next) const;

    bool canStickToPrevious = false; // joins with the character before it in reading order
    bool canStickToNext = false;
    bool leftToRight = false; // for digits

private:
    std::array<char16_t, 4> forms_{};
};

} // namespace Olvex::Framework
