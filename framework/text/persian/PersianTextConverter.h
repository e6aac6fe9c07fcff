// Converts a line of Persian or Arabic for a canvas that draws characters from left to right. Letters get their joined
// forms, and their order is reversed, except in Latin words and numbers.
#pragma once

#include <memory>
#include <span>
#include <vector>

#include "framework/text/ITextConverter.h"
#include "framework/text/persian/PersianLigature.h"

namespace Olvex::Framework {

class IPersianCharacterMap;
class PersianCharacter;

class PersianTextConverter : public ITextConverter {
public:
    explicit PersianTextConverter(std::shared_ptr<const IPersianCharacterMap> characterMap);

    std::string Convert(std::string_view text) override;

    enum class Direction : uint8_t { LeftToRight, RightToLeft, Sign }; // a sign has the direction of the text around it
    struct CharInfo {
        char32_t sourceChar;
        char32_t shown;
        uint32_t at; // index in the source text; for a ligature, that of its last letter
        Direction direction;
        const PersianCharacter* character; // none: shown unchanged
    };
    // The characters of the converted text with their sources. Valid until the next call.
    std::span<const CharInfo> Arrange(std::u32string_view text);
    // The same for a converted text, which this brings back into reading order, and from there into that of display.
    // The letters keep their forms.
    std::span<const CharInfo> TurnConverted(std::u32string_view text);

    const std::shared_ptr<const IPersianCharacterMap>& characterMap() const { return characterMap_; }
    void setCharacterMap(std::shared_ptr<const IPersianCharacterMap> characterMap);

    bool rightToLeft = false; // true for a canvas that reverses the text itself
    bool convertLigature = true;
    void AddLigature(const PersianLigature& ligature);

private:
    void Read(std::u32string_view text);
    void ChooseForms();
    void TurnRound();
    void TurnBack();
    void Join(const PersianLigature& ligature);

    std::shared_ptr<const IPersianCharacterMap> characterMap_;
    std::vector<PersianLigature> ligatures_;
    std::vector<CharInfo> characters_; // kept between calls to reuse its memory
};

} // namespace Olvex::Framework
