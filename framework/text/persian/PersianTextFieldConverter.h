// Shapes Persian and Arabic while they are typed into a field of one line.
#pragma once

#include <memory>
#include <vector>

#include "framework/text/ITextConverter.h"

namespace Olvex::Framework {

class IPersianCharacterMap;
class PersianCharacter;

// The field shows what was converted last and hands it back with the change made at its caret, at the right end. A
// letter typed there comes to stand at the left, a digit or a Latin letter at the right of those before it; deleting
// there takes off the letter typed last.
class PersianTextFieldConverter : public ITextConverter {
public:
    explicit PersianTextFieldConverter(std::shared_ptr<const IPersianCharacterMap> characterMap);

    std::string Convert(std::string_view text) override;
    std::string textToSave() const; // what the field shows, from right to left

    std::string lastConvertedText; // set it to what the field shows at first
    bool convertLigature = false;  // else the field keeps a character for each that was typed

private:
    struct CharInfo {
        char32_t sourceChar = 0;
        const PersianCharacter* character = nullptr; // none: shown as it comes
        bool settled = false;                        // stood there before

        bool readsLeftToRight() const;
    };

    std::vector<CharInfo> Compare(std::u32string_view last, std::u32string_view text) const;
    static std::vector<CharInfo> Place(const std::vector<CharInfo>& typed);
    static void JoinRuns(std::vector<CharInfo>& shown);
    std::u32string Write(const std::vector<CharInfo>& shown) const;

    std::shared_ptr<const IPersianCharacterMap> characterMap_;
};

} // namespace Olvex::Framework
