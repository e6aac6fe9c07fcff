// Converts Persian and Arabic while the player types into a text field with one line.
#pragma once

#include <memory>
#include <vector>

#include "framework/text/ITextConverter.h"

namespace Olvex::Framework {

class IPersianCharacterMap;
class PersianCharacter;

// The field contains the last converted text, and reports it with one change at the caret, which is at the right end. A
// letter typed there is moved to the left end. A digit or Latin letter is moved to the right of those typed before.
// Deleting there removes the letter that was typed last.
class PersianTextFieldConverter : public ITextConverter {
public:
    explicit PersianTextFieldConverter(std::shared_ptr<const IPersianCharacterMap> characterMap);

    std::string Convert(std::string_view text) override;
    std::string textToSave() const; // the field's characters from right to left, so that numbers are reversed, too

    std::string lastConvertedText; // initially set this to the text that the field shows
    bool convertLigature = false;  // false keeps one character in the field for each typed one

private:
    struct CharInfo {
        char32_t sourceChar = 0;
        const PersianCharacter* character = nullptr; // none: shown unchanged
        bool settled = false;                        // was already there before the change

        bool readsLeftToRight() const;
    };

    std::vector<CharInfo> Compare(std::u32string_view last, std::u32string_view text) const;
    static std::vector<CharInfo> Place(const std::vector<CharInfo>& typed);
    static void JoinRuns(std::vector<CharInfo>& shown);
    std::u32string Write(const std::vector<CharInfo>& shown) const;

    std::shared_ptr<const IPersianCharacterMap> characterMap_;
};

} // namespace Olvex::Framework
