// Scales font sizes with the screen's size.
#pragma once

#include <vector>

#include "framework/core/app/ScreenSizeChange.h"
#include "framework/ui/gui/Control.h"

namespace Olvex::Framework::GUI {

// The owner must call Update once a frame.
class DynamicFontSize {
public:
    Engine::Event<> changed; // raised when Update has set new sizes

    // A style's font size is `factor()` times its own factor. Changes take effect at the next update of the sizes.
    void Add(const Style& style, float fontSizeFactor) { styles_.push_back({style, fontSizeFactor}); }
    void Change(const Style& style, float fontSizeFactor);
    void Remove(const Style& style);
    void Clear() { styles_.clear(); }

    void Update();
    void ForceUpdate();

    float factor() const { return factor_; }
    void setFactor(float factor) { factor_ = factor; }   // lasts until the next update
    float screenFactor() const { return screenFactor_; } // free for the application
    void setScreenFactor(float factor) { Set(screenFactor_, factor); }
    float screenWidthFactor() const { return screenWidthFactor_; }
    void setScreenWidthFactor(float factor) { Set(screenWidthFactor_, factor); }
    float screenHeightFactor() const { return screenHeightFactor_; }
    void setScreenHeightFactor(float factor) { Set(screenHeightFactor_, factor); }

private:
    struct StyleTag {
        Style style;
        float factor;
    };

    std::vector<StyleTag>::iterator Find(const Style& style);
    void Set(float& value, float newValue) {
        value = newValue;
        isChanged_ = true;
    }

    std::vector<StyleTag> styles_;
    ScreenSizeChange screenSize_;
    bool isChanged_ = true;
    float factor_ = 0;
    float screenFactor_ = 0.2f;
    float screenWidthFactor_ = 1;
    float screenHeightFactor_ = 1;
};

} // namespace Olvex::Framework::GUI
