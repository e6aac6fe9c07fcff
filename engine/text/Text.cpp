/*
 * Handles UTF-8 mostly character by character: Take decodes one and shortens the view, and
 * trimming, counting, repairing and converting build on it, so that they agree on what an invalid
 * character is. ICU supplies character properties, lower case, normalization and order, and Check
 * turns its failures into exceptions. ToLower and CompareForReaders keep what they opened in ICU
 * for later calls, the first for the whole program, the second for each thread.
 */
#include "engine/text/Text.h"

#include <unicode/ucasemap.h>
#include <unicode/uchar.h>
#include <unicode/ucol.h>
#include <unicode/unorm2.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/base/Errors.h"

namespace Engine {

namespace {

constexpr char32_t Broken = 0xFFFD;

// Removes the first character from the text and returns it; negative if it is invalid.
UChar32 Take(std::string_view& text) {
    // U8_NEXT reads the first byte unchecked, so the text must not be empty. After an invalid
    // start, the trail bytes behind it are removed too: C0 80 is one invalid character, not two.
    size_t size = 0;
    UChar32 character;
    U8_NEXT(text.data(), size, text.size(), character);
    while (character < 0 && size < text.size() && U8_IS_TRAIL(text[size])) ++size;
    text.remove_prefix(size);
    return character;
}

// Lets warnings pass, such as the one for a result that fills its buffer and leaves no room for a
// final zero.
void Check(UErrorCode error, const char* what) {
    if (U_FAILURE(error)) throw Error(std::string(what) + ": " + u_errorName(error));
}

} // namespace

bool HasLetterOrDigit(std::string_view text) {
    while (!text.empty()) {
        if (u_isalnum(Take(text))) return true;
    }
    return false;
}

std::string_view Trim(std::string_view text) {
    // `text` moves on only after white space was taken, so the first other character stays in it.
    for (std::string_view rest = text; !rest.empty() && u_isUWhiteSpace(Take(rest));) text = rest;
    while (!text.empty()) {
        const size_t last = CharacterBefore(text, text.size());
        if (std::string_view end = text.substr(last); !u_isUWhiteSpace(Take(end))) break;
        text = text.substr(0, last);
    }
    return text;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    size_t start = 0;
    // An empty separator would be found at the same place forever; it gives the whole text as one
    // part.
    for (size_t end; !separator.empty() && (end = text.find(separator, start)) != text.npos;
         start = end + separator.size()) {
        parts.emplace_back(text.substr(start, end - start));
    }
    // Added even if empty: "a," split at "," gives "a" and "", and an empty text gives one empty
    // part.
    parts.emplace_back(text.substr(start));
    return parts;
}

std::vector<std::string> SplitNonEmpty(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts = Split(text, separator);
    std::erase(parts, "");
    return parts;
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
    std::string text;
    for (const std::string& part : parts) {
        // Compares addresses, so a later part equal to the first still gets its separator.
        if (&part != &parts.front()) text += separator;
        text += part;
    }
    return text;
}

// Inserted text isn't searched again, so `with` may contain `old`, as when TextTable doubles
// backslashes. An empty `old` changes nothing.
std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view with) {
    return Join(Split(text, old), with);
}

char32_t WithLatinDigits(char32_t character) {
    const int32_t digit = u_charDigitValue(static_cast<UChar32>(character));
    return digit < 0 ? character : static_cast<char32_t>('0' + digit);
}

std::string WithLatinDigits(std::string_view text) {
    std::string result;
    while (!text.empty()) AppendCharacter(result, WithLatinDigits(TakeCharacter(text)));
    return result;
}

std::string ToLower(std::string_view text) {
    // Opened by the first call and then shared. If that fails, the exception leaves it unset, and
    // the next call tries again.
    static const std::unique_ptr<UCaseMap, void (*)(UCaseMap*)> map = [] {
        UErrorCode error = U_ZERO_ERROR;
        UCaseMap* opened = ucasemap_open("", 0, &error);
        Check(error, "letter case");
        return std::unique_ptr<UCaseMap, void (*)(UCaseMap*)>(opened, ucasemap_close);
    }();
    std::string lower(text.size() * 3, '\0'); // lower case needs at most three times the bytes
    UErrorCode error = U_ZERO_ERROR;
    const int32_t size = ucasemap_utf8ToLower(map.get(), lower.data(), static_cast<int32_t>(lower.size()), text.data(),
                                              static_cast<int32_t>(text.size()), &error);
    Check(error, "letter case");
    lower.resize(static_cast<size_t>(size));
    return lower;
}

std::string ForComparison(std::string_view text) {
    UErrorCode error = U_ZERO_ERROR;
    // A failure here is caught by the Check below, as ICU functions do nothing when they are
    // handed an error.
    const UNormalizer2* rules = unorm2_getNFKCCasefoldInstance(&error);
    const std::u16string units = ToUtf16(text);
    std::u16string plain(units.size() * 18, 0); // U+FDFA stands for so many letters
    const int32_t size = unorm2_normalize(rules, units.data(), static_cast<int32_t>(units.size()), plain.data(),
                                          static_cast<int32_t>(plain.size()), &error);
    Check(error, "comparing texts");
    return FromUtf16({plain.data(), static_cast<size_t>(size)});
}

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    // Bytes of letters beyond ASCII are never in A to Z and must match exactly, so É and é differ.
    // Texts of different lengths are unequal.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

int CompareForReaders(std::string_view a, std::string_view b, const std::string& language) {
    struct Rules {
        std::string language;
        std::unique_ptr<UCollator, void (*)(UCollator*)> collator;
    };
    static thread_local Rules rules{"", {nullptr, ucol_close}};
    UErrorCode error = U_ZERO_ERROR;
    // The first call needs the test for null, since an empty language already matches. Only the
    // last language is kept, so a thread that alternates between two opens a collator each time.
    if (!rules.collator || rules.language != language) {
        rules.collator.reset(ucol_open(language.c_str(), &error));
        Check(error, "order of texts");
        // Set only after success; after a failure the collator is null and the next call opens it
        // again.
        rules.language = language;
    }
    const int order = ucol_strcollUTF8(rules.collator.get(), a.data(), static_cast<int32_t>(a.size()), b.data(),
                                       static_cast<int32_t>(b.size()), &error);
    Check(error, "order of texts");
    return order;
}

bool IsValidUtf8(std::string_view text) {
    if (std::none_of(text.begin(), text.end(), [](char c) { return c & 0x80; })) return true; // most texts are ASCII
    while (!text.empty()) {
        if (Take(text) < 0) return false;
    }
    return true;
}

std::string Repair(std::string_view text) {
    std::string repaired;
    repaired.reserve(text.size());
    while (!text.empty()) AppendCharacter(repaired, TakeCharacter(text));
    return repaired;
}

char32_t TakeCharacter(std::string_view& text) {
    const UChar32 character = Take(text);
    return character < 0 ? Broken : static_cast<char32_t>(character);
}

void AppendCharacter(std::string& text, char32_t character) {
    char bytes[U8_MAX_LENGTH];
    size_t size = 0;
    // The macro checks nothing, so values that can't be encoded are replaced first: D800 and
    // 110000 both become U+FFFD.
    U8_APPEND_UNSAFE(bytes, size, character > UCHAR_MAX_VALUE || U_IS_SURROGATE(character) ? Broken : character);
    text.append(bytes, size);
}

size_t CountCharacters(std::string_view text) {
    size_t count = 0;
    for (; !text.empty(); ++count) Take(text);
    return count;
}

size_t CharacterBefore(std::string_view text, size_t place) {
    auto at = static_cast<int32_t>(place);
    // Reads the byte before `place`, which must therefore not lie beyond the text's end.
    if (at > 0) U8_BACK_1(reinterpret_cast<const uint8_t*>(text.data()), 0, at);
    return static_cast<size_t>(at);
}

size_t CharacterAfter(std::string_view text, size_t place) {
    // A place at or beyond the end is returned unchanged.
    if (place < text.size()) U8_FWD_1(text.data(), place, text.size());
    return place;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units(text.size(), 0); // no character has more UTF-16 units than UTF-8 bytes
    size_t size = 0;
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        U16_APPEND_UNSAFE(units, size, character);
    }
    // Cuts off the unused units: é has two bytes but one unit.
    units.resize(size);
    return units;
}

std::string FromUtf16(std::u16string_view text) {
    std::string bytes;
    // Only a first guess, as a single unit can need three bytes.
    bytes.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        char32_t character;
        U16_NEXT(text, at, text.size(), character);
        AppendCharacter(bytes, character); // half a surrogate pair becomes U+FFFD
    }
    return bytes;
}

} // namespace Engine
