/*
 * Maps characters to the letters and signs that are shown for them. Two tables work together:
 * letters_ leads from a 16-bit character to the number of a letter, and characters_ holds the
 * forms of each letter. The constructor fills both from Entries and then sets the digits. Changing
 * the forms of a letter later therefore affects all characters that lead to it, which is how the
 * digits are switched on a finished map.
 */
#include "framework/text/persian/PersianCharacterMap.h"

#include "engine/base/Errors.h"
#include "engine/text/Text.h"

namespace Olvex::Framework {

namespace {

using enum PersianLetter;

struct Entry {
    PersianLetter letter;
    PersianCharacter character;
    std::u16string_view keys = {};     // characters for this letter besides its forms
    std::u16string_view keyboard = {}; // Latin characters on the same key of a Persian keyboard
};

// No character may be entered as a key twice, as CreateMap throws on one that is taken. Rows with
// two forms use the constructor that repeats the isolated one: Alef gets U+FE8D as initial, medial
// and isolated form and U+FE8E as final form. Rows with a single form join on neither side. The
// order of the rows doesn't matter, since each names its letter.
constexpr Entry Entries[] = {
    {Alef, {0xFE8E, 0xFE8D, true, false}, u"\u0627", u"h"},
    {Beh, {0xFE91, 0xFE92, 0xFE90, 0xFE8F, true, true}, u"\u0628", u"f"},
    {Peh, {0xFB58, 0xFB59, 0xFB57, 0xFB56, true, true}, u"\u067E", u"\\"},
    {Teh, {0xFE97, 0xFE98, 0xFE96, 0xFE95, true, true}, u"\u062A", u"j"},
    {Theh, {0xFE9B, 0xFE9C, 0xFE9A, 0xFE99, true, true}, u"\u062B", u"e"},
    {Jeem, {0xFE9F, 0xFEA0, 0xFE9E, 0xFE9D, true, true}, u"\u062C", u"["},
    {Cheh, {0xFB7C, 0xFB7D, 0xFB7B, 0xFB7A, true, true}, u"\u0686", u"]"},
    {Hah, {0xFEA3, 0xFEA4, 0xFEA2, 0xFEA1, true, true}, u"\u062D", u"p"},
    {Khah, {0xFEA7, 0xFEA8, 0xFEA6, 0xFEA5, true, true}, u"\u062E", u"o"},
    {Dal, {0xFEAA, 0xFEA9, true, false}, u"\u062F", u"n"},
    {Thal, {0xFEAC, 0xFEAB, true, false}, u"\u0630", u"b"},
    {Reh, {0xFEAE, 0xFEAD, true, false}, u"\u0631", u"v"},
    {Zain, {0xFEB0, 0xFEAF, true, false}, u"\u0632", u"c"},
    {Jeh, {0xFB8B, 0xFB8A, true, false}, u"\u0698", u"C"},
    {Seen, {0xFEB3, 0xFEB4, 0xFEB2, 0xFEB1, true, true}, u"\u0633", u"s"},
    {Sheen, {0xFEB7, 0xFEB8, 0xFEB6, 0xFEB5, true, true}, u"\u0634", u"a"},
    {Sad, {0xFEBB, 0xFEBC, 0xFEBA, 0xFEB9, true, true}, u"\u0635", u"w"},
    {Dad, {0xFEBF, 0xFEC0, 0xFEBE, 0xFEBD, true, true}, u"\u0636", u"q"},
    {Tah, {0xFEC3, 0xFEC4, 0xFEC2, 0xFEC1, true, true}, u"\u0637", u"x"},
    {Zah, {0xFEC7, 0xFEC8, 0xFEC6, 0xFEC5, true, true}, u"\u0638", u"z"},
    {Ain, {0xFECB, 0xFECC, 0xFECA, 0xFEC9, true, true}, u"\u0639", u"u"},
    {Ghain, {0xFECF, 0xFED0, 0xFECE, 0xFECD, true, true}, u"\u063A", u"y"},
    {Feh, {0xFED3, 0xFED4, 0xFED2, 0xFED1, true, true}, u"\u0641", u"t"},
    {Qaf, {0xFED7, 0xFED8, 0xFED6, 0xFED5, true, true}, u"\u0642", u"r"},
    {Kaf, {0xFEDB, 0xFEDC, 0xFEDA, 0xFED9, true, true}, u"\u06A9\u0643", u";"},
    {Gaf, {0xFB94, 0xFB95, 0xFB93, 0xFB92, true, true}, u"\u06AF", u"'"},
    {Lam, {0xFEDF, 0xFEE0, 0xFEDE, 0xFEDD, true, true}, u"\u0644", u"g"},
    {Meem, {0xFEE3, 0xFEE4, 0xFEE2, 0xFEE1, true, true}, u"\u0645", u"l"},
    {Noon, {0xFEE7, 0xFEE8, 0xFEE6, 0xFEE5, true, true}, u"\u0646", u"k"},
    {Waw, {0xFEEE, 0xFEED, true, false}, u"\u0648", u"U,"},
    {Heh, {0xFEEB, 0xFEEC, 0xFEEA, 0xFEE9, true, true}, u"\u0647", u"i"},
    {Yeh, {0xFBFE, 0xFBFF, 0xFBFD, 0xFBFC, true, true}, u"\u0649\u064A\u06CC", u"d"},
    {Zero, {0x0660}, u"0\u06F0"},
    {One, {0x0661}, u"1\u06F1"},
    {Two, {0x0662}, u"2\u06F2"},
    {Three, {0x0663}, u"3\u06F3"},
    {Four, {0x0664}, u"4\u06F4"},
    {Five, {0x0665}, u"5\u06F5"},
    {Six, {0x0666}, u"6\u06F6"},
    {Seven, {0x0667}, u"7\u06F7"},
    {Eight, {0x0668}, u"8\u06F8"},
    {Nine, {0x0669}, u"9\u06F9"},
    {Fathatan, {0x064B}, u"", u"Q"},
    {Dammatan, {0x064C}, u"", u"W"},
    {Kasratan, {0x064D}, u"", u"E"},
    {Fatha, {0x064E}, u"", u"A"},
    {Damma, {0x064F}, u"", u"S"},
    {Kasra, {0x0650}, u"", u"D"},
    {Shadda, {0x0651}, u"", u"F"},
    {RialSign, {0xFDFC}, u"", u"R"},
    {Comma, {0x060C}, u"", u"T"},
    {Semicolon, {0x061B}, u"", u"Y"},
    {AlefMadda, {0xFE82, 0xFE81, true, false}, u"\u0622", u"H"},
    {WawWithHamzaAbove, {0xFE86, 0xFE85, true, false}, u"\u0624", u"V"},
    {AlefWithHamzaAbove, {0xFE84, 0xFE83, true, false}, u"\u0623", u"N"},
    {AlefWithHamzaBelow, {0xFE88, 0xFE87, true, false}, u"\u0625", u"B"},
    {Hamza, {0xFE80}, u"", u"M"},
    {QuestionMark, {0x061F}, u"?"},
    {Tatweel, {0x0640, 0x0640, true, true}},
    {LeftParenthesis, {0xFD3E}, u")"},
    {RightParenthesis, {0xFD3F}, u"("},
    {YehWithHamzaAbove, {0xFE8B, 0xFE8C, 0xFE8A, 0xFE89, true, true}, u"\u0626", u"m"},
    {ExclamationMark, {0x0021}},
    {Dot, {0x00B7}},
    {DollarSign, {0x0024}},
    {PercentSign, {0x0025}},
    {Ampersand, {0x0026}},
    {Asterisk, {0x002A}},
    {PlusSign, {0x002B}},
    {HyphenMinus, {0x002D}},
    {FullStop, {0x002E}},
    {EqualSign, {0x003D}},
    {LessThanSign, {0x003C}},
    {GreaterThanSign, {0x003E}},
    {CommercialAt, {0x0040}},
    {CircumflexAccent, {0x005E}},
    {LowLine, {0x005F}},
    {NewLine, {0x000A}},
    {Tab, {0x0009}},
    {LigatureLam, {0xFEFC, 0xFEFB, true, false}},
    {LigatureAllah, {0xFDF2}},
    {TehMarbuta, {0xFE94, 0xFE93, true, false}, u"\u0629"},
    {ArabicYeh, {0xFEF3, 0xFEF4, 0xFEF2, 0xFEF1, true, true}},
    {AlefMaksura, {0xFEF0, 0xFEEF, true, false}},
    {LamWithAlefMadda, {0xFEF6, 0xFEF5, true, false}},
    {LamWithAlefHamzaAbove, {0xFEF8, 0xFEF7, true, false}},
    {LamWithAlefHamzaBelow, {0xFEFA, 0xFEF9, true, false}},
};

// The number of a letter in `letters_`, where 0 means none.
uint8_t Numbered(PersianLetter letter) { return static_cast<uint8_t>(static_cast<int>(letter) + 1); }

} // namespace

// letters_ has an element for each 16-bit value, so CreateMap can index it with any char16_t
// without a check.
PersianCharacterMap::PersianCharacterMap(bool convertEnglishCharacters) : letters_(0x10000) {
    for (const Entry& entry : Entries) {
        (*this)[entry.letter] = entry.character;
        std::u16string forms;
        // Forms are keys, too, so that text which already has them is recognized. Repeats are
        // skipped, since CreateMap would throw on them: Alef's four forms leave two keys.
        for (int form = 0; form < 4; ++form) {
            const char16_t shown = entry.character[static_cast<PersianCharacterForm>(form)];
            if (forms.find(shown) == forms.npos) forms += shown;
        }
        CreateMap(entry.letter, forms);
        CreateMap(entry.letter, entry.keys);
        // With this, a Latin "h" is read as Alef, so Latin words can't be kept.
        if (convertEnglishCharacters) CreateMap(entry.letter, entry.keyboard);
    }
    // Has to follow the loop, which stores the digits without leftToRight.
    UseFirstNumerics();
}

// Null if nothing is mapped, and for characters above U+FFFF, which the table doesn't cover.
const PersianCharacter* PersianCharacterMap::GetMappedCharacter(char32_t character) const {
    const uint8_t letter = character < letters_.size() ? letters_[character] : 0;
    return letter ? &characters_[letter - 1] : nullptr;
}

// Refuses a key that is already taken, even by the same letter, but keeps those entered before it.
// To move a key to another letter, write to letters_ directly, as UseArabicForms does.
void PersianCharacterMap::CreateMap(PersianLetter letter, std::u16string_view keys) {
    for (const char16_t key : keys) {
        if (letters_[key]) throw Engine::ArgumentError("Key exist " + Engine::FromUtf16({&key, 1}));
        letters_[key] = Numbered(letter);
    }
}

// Changes what the digits show, not which characters lead to them: with U+06F0 as zero, "5" still
// finds Five but shows U+06F5. The ten digits must follow each other in PersianLetter.
void PersianCharacterMap::SetNumerics(char16_t zero) {
    for (int digit = 0; digit < 10; ++digit) {
        PersianCharacter& character = characters_[static_cast<size_t>(Zero) + digit];
        character = PersianCharacter(static_cast<char16_t>(zero + digit));
        // The new character starts without the flag. Without it, a converter that turns the text
        // round would show "12" as "21".
        character.leftToRight = true;
    }
}

void PersianCharacterMap::UseFirstNumerics() { SetNumerics(u'\u0660'); }
void PersianCharacterMap::UseSecondNumerics() { SetNumerics(u'\u06F0'); }
void PersianCharacterMap::UseLatinNumerics() { SetNumerics(u'0'); }

void PersianCharacterMap::UseArabicForms() {
    // These keys belong to Yeh after construction, so CreateMap would throw. U+06CC stays with
    // Yeh.
    letters_[u'\u064A'] = Numbered(ArabicYeh);
    // AlefMaksura doesn't join forward, unlike Yeh, so the letter after it begins anew.
    letters_[u'\u0649'] = Numbered(AlefMaksura);
    (*this)[LeftParenthesis] = PersianCharacter(u')');
    (*this)[RightParenthesis] = PersianCharacter(u'(');
}

} // namespace Olvex::Framework
