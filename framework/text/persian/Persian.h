// Makes Persian and Arabic texts ready to be shown. Main thread only.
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
    // How much room a piece of a line takes. It comes without tags, in the order in which it stands in the text.
    using CalcSizeMethod = std::function<float(std::string_view piece)>;

    // From reading order to what a canvas draws from left to right, line by line. Tags (<b>, <color=...>) go on holding
    // for the same characters, and placeholders ({0}) stay whole, so that texts of any kind can come here.
    // Lines are broken where a length, a font, a label or a measure gives a limit; words stay whole.
    static std::string Convert(std::string_view text, int maxCharPerLine = -1);
    static std::string Convert(std::string_view text, float width, const Engine::Ref<Engine::Font>& font, int fontSize,
                               Engine::FontStyle fontStyle);
    static std::string Convert(std::string_view text, const Engine::Ref<Engine::Label>& label);
    static std::string Convert(std::string_view text, float wordWrapSize, const CalcSizeMethod& calcSize);
    static std::string Convert(std::string_view text, std::shared_ptr<const IPersianCharacterMap> characterMap);

    static std::string Convert(int32_t number);
    static std::string Convert(uint32_t number);
    static std::string Convert(int64_t number);

    // Breaks the lines of a text that was converted before.
    static std::string WordWrap(std::string_view text, int maxCharPerLine);
    static std::string WordWrap(std::string_view text, float width, const Engine::Ref<Engine::Font>& font, int fontSize,
                                Engine::FontStyle fontStyle);
    static std::string WordWrap(std::string_view text, const Engine::Ref<Engine::Label>& label);
    static std::string WordWrap(std::string_view text, float wordWrapSize, const CalcSizeMethod& calcSize);

    // Without all that stands in pointed brackets. One that closes nothing takes all before it away too.
    static std::string RemoveTags(std::string_view text);

    static bool IsPersian(char32_t character);
    static bool IsPersian(std::string_view text); // some of it

    // Shared by all who convert.
    static PersianTextConverter& converter();
    static const std::shared_ptr<PersianCharacterMap>& characterMap();
};

} // namespace Olvex::Framework
