// Components that set a label's text, font and alignment depending on the language.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "framework/text/Localization.h"

namespace Olvex::Framework {

enum class RtlMode : int32_t {
    None,       // don't change the alignment
    Rtl,        // align to the side where reading starts
    InverseRtl, // align to the opposite side
};

// Updates the label on its object whenever it is enabled.
class LocalizedLabel : public Engine::Component {
public:
    bool wordWrap = false; // break the lines of right-to-left texts
    RtlMode mode = RtlMode::None;

    void UpdateText(); // call this after changing a field
    virtual std::string GetText() const = 0;
    virtual const Localization::FontData* GetFont() const = 0; // none: don't change the font

    void Enabled() override { UpdateText(); }

private:
    virtual bool hasText() const { return true; }
};

// Shows a text from the dictionaries. Derived classes can override GetText to change it.
class LocalizedText : public LocalizedLabel {
public:
    std::string key; // empty: don't change the text
    int dictionaryIndex = Localization::GeneralTexts;
    int fontId = 0;       // negative: don't change the font
    std::string fontName; // used if the language has no font with this id

    std::string GetText() const override { return Localization::GetText(key, dictionaryIndex); }
    const Localization::FontData* GetFont() const override;
    static void UpdateAll();

    void Enabled() override;

private:
    bool hasText() const override { return !key.empty(); }
};

// Contains its own texts and fonts. After a change of language it is updated when it is enabled again, or by UpdateAll.
class IndependentLocalizedText : public LocalizedLabel {
public:
    struct LocalizedData {
        Language language{};
        std::string text;
        std::optional<Localization::FontData> font;
    };
    std::vector<LocalizedData> locals; // the first one is used for languages that aren't listed

    std::string GetText() const override;
    const Localization::FontData* GetFont() const override;
    static void UpdateAll();

private:
    const LocalizedData* selected() const;
};

} // namespace Olvex::Framework
