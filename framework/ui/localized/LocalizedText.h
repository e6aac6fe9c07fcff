// Labels that follow the language: their text, font and alignment.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "framework/text/Localization.h"

namespace Olvex::Framework {

enum class RtlMode : int32_t {
    None,       // the alignment is left alone
    Rtl,        // at the side where reading begins
    InverseRtl, // at the other
};

// Works on the label of its object, whenever it is switched on.
class LocalizedLabel : public Engine::Component {
public:
    bool wordWrap = false; // breaks the lines of a text that reads from right to left
    RtlMode mode = RtlMode::None;

    void UpdateText(); // also after a field has been changed
    virtual std::string GetText() const = 0;
    virtual const Localization::FontData* GetFont() const = 0; // none leaves the font alone

    void Enabled() override { UpdateText(); }

private:
    virtual bool hasText() const { return true; }
};

// A text of the dictionaries. Override GetText to decorate it.
class LocalizedText : public LocalizedLabel {
public:
    std::string key; // empty: the text is left alone
    int dictionaryIndex = Localization::GeneralTexts;
    int fontId = 0;       // below 0: the font is left alone
    std::string fontName; // tried when the language has no font with that id

    std::string GetText() const override { return Localization::GetText(key, dictionaryIndex); }
    const Localization::FontData* GetFont() const override;
    static void UpdateAll();

    void Enabled() override;

private:
    bool hasText() const override { return !key.empty(); }
};

// Carries its own texts and fonts. A change of language reaches it only when it is next switched on, or by UpdateAll.
class IndependentLocalizedText : public LocalizedLabel {
public:
    struct LocalizedData {
        Language language{};
        std::string text;
        std::optional<Localization::FontData> font;
    };
    std::vector<LocalizedData> locals; // the first stands in for languages that are not listed

    std::string GetText() const override;
    const Localization::FontData* GetFont() const override;
    static void UpdateAll();

private:
    const LocalizedData* selected() const;
};

} // namespace Olvex::Framework
