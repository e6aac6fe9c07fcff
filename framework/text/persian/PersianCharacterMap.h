// Which letter or sign a character belongs to.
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
    // None for a character that is shown as it comes.
    virtual const PersianCharacter* GetMappedCharacter(char32_t character) const = 0;
};

// The letters of Persian and Arabic, digits and the signs that stand among them. Letters are also found by their
// written forms, so that a shaped text can be shaped again.
class PersianCharacterMap final : public IPersianCharacterMap {
public:
    // With `convertEnglishCharacters`, what is typed on a Latin keyboard comes out as the letter that a Persian one has
    // on the same key.
    explicit PersianCharacterMap(bool convertEnglishCharacters = false);

    const PersianCharacter* GetMappedCharacter(char32_t character) const override;
    PersianCharacter& operator[](PersianLetter letter) { return characters_[static_cast<size_t>(letter)]; }
    void CreateMap(PersianLetter letter, std::u16string_view keys); // further characters that belong to the letter

    void UseFirstNumerics();  // digits as Arabic writes them (from the start)
    void UseSecondNumerics(); // and as Persian does
    void UseLatinNumerics();  // as they are typed

    void UseArabicForms(); // where Arabic differs: yeh keeps its dots, and round brackets are plain

private:
    void SetNumerics(char16_t zero);

    std::array<PersianCharacter, 87> characters_;
    std::vector<uint8_t> letters_; // of each 16-bit character: 0 for none, else 1 + the letter
};

} // namespace Olvex::Framework
