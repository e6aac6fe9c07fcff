#include "engine/text/Text.h"

#include <unicode/ucasemap.h>
#include <unicode/ucol.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/base/Errors.h"

namespace Engine {

namespace {

constexpr char32_t Broken = 0xFFFD;

bool IsSpace(char32_t character) {
    return (character >= 9 && character <= 13) || character == ' ' || character == 0x85 || character == 0xA0 ||
           character == 0x1680 || (character >= 0x2000 && character <= 0x200A) || character == 0x2028 ||
           character == 0x2029 || character == 0x202F || character == 0x205F || character == 0x3000;
}

bool IsContinuation(char unit) { return (unit & 0xC0) == 0x80; }

// The size of the character at the beginning; 0 when it is broken.
size_t Measure(std::string_view text, char32_t& character) {
    const auto first = static_cast<unsigned char>(text[0]);
    if (first < 0x80) {
        character = first;
        return 1;
    }
    const size_t size = first >= 0xF0 ? 4 : first >= 0xE0 ? 3 : 2;
    if (first < 0xC2 || first > 0xF4 || text.size() < size) return 0;
    character = first & (0x7F >> size);
    for (size_t i = 1; i < size; ++i) {
        if (!IsContinuation(text[i])) return 0;
        character = character << 6 | (text[i] & 0x3F);
    }
    const bool tooLong = (size == 3 && character < 0x800) || (size == 4 && character < 0x10000);
    const bool isHalf = character >= 0xD800 && character < 0xE000;
    return tooLong || isHalf || character > 0x10FFFF ? 0 : size;
}

void Check(UErrorCode error, const char* what) {
    if (U_FAILURE(error)) throw Error(std::string(what) + ": " + u_errorName(error));
}

} // namespace

std::string_view Trim(std::string_view text) {
    while (!text.empty()) {
        std::string_view rest = text;
        if (!IsSpace(TakeCharacter(rest))) break;
        text = rest;
    }
    while (!text.empty()) {
        size_t last = text.size() - 1;
        while (last > 0 && IsContinuation(text[last])) --last;
        std::string_view character = text.substr(last);
        if (!IsSpace(TakeCharacter(character))) break;
        text = text.substr(0, last);
    }
    return text;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string> parts;
    size_t start = 0;
    for (size_t end; !separator.empty() && (end = text.find(separator, start)) != text.npos;
         start = end + separator.size()) {
        parts.emplace_back(text.substr(start, end - start));
    }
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
        if (&part != &parts.front()) text += separator;
        text += part;
    }
    return text;
}

std::string ReplaceAll(std::string_view text, std::string_view old, std::string_view with) {
    return Join(Split(text, old), with);
}

std::string ToLower(std::string_view text) {
    static const std::unique_ptr<UCaseMap, void (*)(UCaseMap*)> map = [] {
        UErrorCode error = U_ZERO_ERROR;
        UCaseMap* opened = ucasemap_open("", 0, &error);
        Check(error, "letter case");
        return std::unique_ptr<UCaseMap, void (*)(UCaseMap*)>(opened, ucasemap_close);
    }();
    std::string lower(text.size() * 3, '\0'); // no letter grows more
    UErrorCode error = U_ZERO_ERROR;
    const int32_t size = ucasemap_utf8ToLower(map.get(), lower.data(), static_cast<int32_t>(lower.size()), text.data(),
                                              static_cast<int32_t>(text.size()), &error);
    Check(error, "letter case");
    lower.resize(static_cast<size_t>(size));
    return lower;
}

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return lower(x) == lower(y); });
}

int CompareForReaders(std::string_view a, std::string_view b, const std::string& language) {
    struct Rules {
        std::string language;
        std::unique_ptr<UCollator, void (*)(UCollator*)> collator;
    };
    static thread_local Rules rules{"", {nullptr, ucol_close}};
    UErrorCode error = U_ZERO_ERROR;
    if (!rules.collator || rules.language != language) {
        rules.collator.reset(ucol_open(language.c_str(), &error));
        Check(error, "order of texts");
        rules.language = language;
    }
    const int order = ucol_strcollUTF8(rules.collator.get(), a.data(), static_cast<int32_t>(a.size()), b.data(),
                                       static_cast<int32_t>(b.size()), &error);
    Check(error, "order of texts");
    return order;
}

bool IsValidUtf8(std::string_view text) {
    if (std::none_of(text.begin(), text.end(), [](char c) { return c & 0x80; })) return true; // most texts
    char32_t character;
    while (!text.empty()) {
        const size_t size = Measure(text, character);
        if (!size) return false;
        text.remove_prefix(size);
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
    char32_t character;
    size_t size = Measure(text, character);
    if (!size) {
        character = Broken;
        size = 1;
        while (size < text.size() && IsContinuation(text[size])) ++size;
    }
    text.remove_prefix(size);
    return character;
}

void AppendCharacter(std::string& text, char32_t character) {
    if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = Broken;
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    const int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    text += static_cast<char>((0xF00 >> (more + 1) & 0xFF) | character >> (6 * more));
    for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | (character >> (6 * i) & 0x3F));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    units.reserve(text.size());
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        if (character < 0x10000) {
            units += static_cast<char16_t>(character);
        } else {
            units += static_cast<char16_t>(0xD7C0 + (character >> 10));
            units += static_cast<char16_t>(0xDC00 | (character & 0x3FF));
        }
    }
    return units;
}

std::string FromUtf16(std::u16string_view text) {
    std::string bytes;
    bytes.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t character = text[i];
        const char32_t next = i + 1 < text.size() ? text[i + 1] : 0;
        if (character >= 0xD800 && character < 0xDC00 && next >= 0xDC00 && next < 0xE000) {
            character = 0x10000 + ((character & 0x3FF) << 10 | (next & 0x3FF));
            ++i;
        }
        AppendCharacter(bytes, character); // a lone half reads as broken
    }
    return bytes;
}

} // namespace Engine
