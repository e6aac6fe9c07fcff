// A text on a canvas.
#pragma once

#include <string>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/text/TextBlock.h"

namespace Engine {

class Label : public Graphic, public LayoutSource {
public:
    const std::string& text() const { return text_; }
    void setText(std::string_view text);

    const Ref<Font>& font() const { return font_; } // none: the default font
    void setFont(const Ref<Font>& font);
    FontStyle fontStyle() const { return fontStyle_; }
    void setFontStyle(FontStyle style);
    int fontSize() const { return fontSize_; }
    void setFontSize(int size);
    float lineSpacing() const { return lineSpacing_; } // 1: as the font has it
    void setLineSpacing(float spacing);
    Alignment alignment() const { return alignment_; }
    void setAlignment(Alignment alignment);
    bool wraps() const { return wraps_; } // at the rectangle's width; else lines go on beyond it
    void setWraps(bool on);
    bool tags() const { return tags_; } // see TextBlock
    void setTags(bool on);

    // Best fit: the largest whole size within the limits with which the text stays inside the rectangle.
    bool bestFit() const { return bestFit_; }
    void setBestFit(bool on);
    int minFontSize() const { return minFontSize_; }
    void setMinFontSize(int size);
    int maxFontSize() const { return maxFontSize_; }
    void setMaxFontSize(int size);

    // The results of the layout, also while the label isn't drawn. Positions are in the units of its rectangle.
    int shownSize() const;         // the font size, after best fit
    Vector2 preferredSize() const; // the width without wrapping, the height at the width that the rectangle has
    const TextBlock& block() const;

    LayoutWish wish(Axis axis) const override;
    void Draw(CanvasPen& pen) const override;

private:
    struct Setting { // the last layout, and what it was made for
        TextBlock block;
        bool read = false;
        bool placed = false; // for this area and size
        Rect area;
        int size = 0;
        bool measured = false; // for this width
        float measuredWidth = 0;
        Vector2 preferred;
    };

    template <class Value>
    void Write(Value& field, const Value& value);
    void SetAgain();
    const Font& shownFont() const;
    TextBlock& ReadBlock() const;
    int FitSize(TextBlock& block, const Vector2& area) const;

    std::string text_;
    Ref<Font> font_;
    FontStyle fontStyle_ = FontStyle::Normal;
    int fontSize_ = 14;
    float lineSpacing_ = 1;
    Alignment alignment_ = Alignment::UpperLeft;
    bool wraps_ = true;
    bool tags_ = true;
    bool bestFit_ = false;
    int minFontSize_ = 10;
    int maxFontSize_ = 40;
    mutable Transient<Setting> setting_;
};

} // namespace Engine
