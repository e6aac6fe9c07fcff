// Which letter or sign a character belongs to.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "framework/text/PersianCharacter.h"

namespace Olvex::Framework {

class IPersianCharacterMap {
public:
    virtual ~IPersianCharacterMap() = default;
    // None for a character that is shown as it comes.
    virtual const PersianCharacter* GetMappedCharacter(char32_t character) const = 0;
};

enum class PersianLetter : uint8_t {
    Alef,
    Beh,
    Peh,
    Teh,
    Theh,
    Jeem,
    Cheh,
    Hah,
    Khah,
    Dal,
    Thal,
    Reh,
    Zain,
    Jeh,
    Seen,
    Sheen,
    Sad,
    Dad,
    Tah,
    Zah,
    Ain,
    Ghain,
    Feh,
    Qaf,
    Kaf,
    Gaf,
    Lam,
    Meem,
    Noon,
    Waw,
    Heh,
    Yeh,
    Zero,
    One,
    Two,
    Three,
    Four,
    Five,
    Six,
    Seven,
    Eight,
    Nine,
    Fathatan,
    Dammatan,
    Kasratan,
    Fatha,
    Damma,
    Kasra,
    Shadda,
    RialSign,
    Comma,
    Semicolon,
    AlefMadda,
    WawWithHamzaAbove,
    AlefWithHamzaAbove,
    AlefWithHamzaBelow,
    Hamza,
    QuestionMark,
    Tatweel,
    LeftParenthesis,
    RightParenthesis,
    YehWithHamzaAbove,
    ExclamationMark,
    Dot,
    DollarSign,
    PercentSign,
    Ampersand,
    Asterisk,
    PlusSign,
    HyphenMinus,
    FullStop,
    EqualSign,
    LessThanSign,
    GreaterThanSign,
    CommercialAt,
    CircumflexAccent,
    LowLine,
    NewLine,
    Tab,
    LigatureLam,
    LigatureAllah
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

private:
    void SetNumerics(char16_t zero);

    std::array<PersianCharacter, 81> characters_;
    std::vector<uint8_t> letters_; // of each 16-bit character: 0 for none, else 1 + the letter
};

} // namespace Olvex::Framework
