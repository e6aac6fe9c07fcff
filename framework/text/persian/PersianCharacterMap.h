// Finds the letter or sign that a character stands for.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "framework/text/persian/PersianCharacter.h"
#include "framework/text/persian/PersianLetter.h"

namespace Olvex::Framework {

class IPersianCharacterMap {
public:
    virtual ~IPersianCharacterMap() = default;
    // None for characters that are shown unchanged.
    virtual const PersianCharacter* GetMappedCharacter(char32_t character) const = 0;
};

// Contains the letters of Persian and Arabic, digits, and signs. Letters are also found by their written forms, so that
// a converted text can be converted again.
class PersianCharacterMap final : public IPersianCharacterMap {
public:
    // `convertEnglishCharacters` is for texts typed with a Latin keyboard layout: each character becomes the letter on
    // the same key of a Persian keyboard.
    explicit PersianCharacterMap(bool convertEnglishCharacters = false);

    const PersianCharacter* GetMappedCharacter(char32_t character) const override;
    PersianCharacter& operator[](PersianLetter letter) { return characters_[static_cast<size_t>(letter)]; }
    void CreateMap(PersianLetter letter, std::u16string_view keys); // adds characters that stand for the letter

    void UseFirstNumerics();  // Arabic digits; the default
    void UseSecondNumerics(); // Persian digits
    void UseLatinNumerics();  // digits stay as typed

    void UseArabicForms(); // for Arabic texts: yeh keeps its dots, and round brackets have their plain form

private:
    void SetNumerics(char16_t zero);

    std::array<PersianCharacter, 87> characters_;
    std::vector<uint8_t> letters_; // for each 16-bit character: 0 for none, else the letter's number + 1
};

} // namespace Olvex::Framework
