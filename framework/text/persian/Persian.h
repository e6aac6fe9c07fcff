// Prepares Persian and Arabic texts for display. Only for the main thread.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Ref.h"

namespace Engine {
class Font;
class Label;
enum class FontStyle : uint8_t;
} // namespace Engine

namespace Olvex::Framework {

class IPersianCharacterMap;
class PersianCharacterMap;
class PersianTextConverter;

class Persian {
public:
    // Returns the width of a part of a line, which is given without tags and in reading order.
    using CalcSizeMethod = std::function<float(std::string_view piece)>;

    // Converts a text from reading order to the order in which a canvas draws it, from left to right, line by line.
    // Tags (<b>, <color=...>) still apply to the same characters, and placeholders ({0}) stay intact. Texts without
    // Persian letters may be converted, too.
    // Where a limit for lines is given (a number of characters, a width or a label), they are broken between words.
    static std::string Convert(std::string_view text, int maxCharPerLine = -1);
    static std::string Convert(std::string_view text, float width, const Engine::Ref<Engine::Font>& font, int fontSize,
                               Engine::FontStyle fontStyle);
    static std::string Convert(std::string_view text, const Engine::Ref<Engine::Label>& label);
    static std::string Convert(std::string_view text, float wordWrapSize, const CalcSizeMethod& calcSize);
    static std::string Convert(std::string_view text, std::shared_ptr<const IPersianCharacterMap> characterMap);

    // For what players type, in whatever language. Only Persian and Arabic are converted. A text without letters, such
    // as "5 - 3", keeps its order, so that everybody reads the same.
    static std::string ConvertTyped(std::string_view text, const Engine::Ref<Engine::Label>& label = {});

    static std::string Convert(int32_t number);
    static std::string Convert(uint32_t number);
    static std::string Convert(int64_t number);

    // Breaks the lines of a text that is already converted.
    static std::string WordWrap(std::string_view text, int maxCharPerLine);
    static std::string WordWrap(std::string_view text, float width, const Engine::Ref<Engine::Font>& font, int fontSize,
                                Engine::FontStyle fontStyle);
    static std::string WordWrap(std::string_view text, const Engine::Ref<Engine::Label>& label);
    static std::string WordWrap(std::string_view text, float wordWrapSize, const CalcSizeMethod& calcSize);

    // Removes everything in angle brackets. A ">" without a "<" also removes all text before it.
    static std::string RemoveTags(std::string_view text);

    static bool IsPersian(char32_t character);
    static bool IsPersian(std::string_view text);  // whether any character is Persian or Arabic
    static bool HasLetters(std::string_view text); // the same without digits and signs
    // Whether two converted texts have the same letters, in whatever forms. Stored names have those of the version that
    // has converted them, and earlier ones parted letters at their marks.
    static bool HaveSameLetters(std::string_view text, std::string_view other);

    // The converter and the character map that all conversions use.
    static PersianTextConverter& converter();
    static const std::shared_ptr<PersianCharacterMap>& characterMap();
};

} // namespace Olvex::Framework
