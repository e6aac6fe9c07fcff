// Writes a line of Persian or Arabic for a canvas that draws characters from left to right as they come: letters take
// their joined forms and the line is turned round, save the Latin words and numbers in it.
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

    enum class Direction : uint8_t { LeftToRight, RightToLeft, Sign }; // a sign goes with what stands around it
    struct CharInfo {
        char32_t sourceChar;
        char32_t shown;
        uint32_t at; // its place in the text; a ligature has that of its last letter
        Direction direction;
        const PersianCharacter* character; // none: shown as it comes
    };
    // The characters of the converted text, until the next call.
    std::span<const CharInfo> Arrange(std::u32string_view text);

    const std::shared_ptr<const IPersianCharacterMap>& characterMap() const { return characterMap_; }
    void setCharacterMap(std::shared_ptr<const IPersianCharacterMap> characterMap);

    bool rightToLeft = false; // for a canvas that does the turning itself
    bool convertLigature = true;
    void AddLigature(const PersianLigature& ligature);

private:
    void ChooseForms();
    void TurnRound();
    void TurnBack();
    void Join(const PersianLigature& ligature);

    std::shared_ptr<const IPersianCharacterMap> characterMap_;
    std::vector<PersianLigature> ligatures_;
    std::vector<CharInfo> characters_; // kept between calls, so that none allocates
};

} // namespace Olvex::Framework
