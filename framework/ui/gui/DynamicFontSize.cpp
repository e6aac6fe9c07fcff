#include "framework/ui/gui/DynamicFontSize.h"

#include <algorithm>

#include "engine/math/Round.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

std::vector<DynamicFontSize::StyleTag>::iterator DynamicFontSize::Find(const Style& style) {
    return std::ranges::find(styles_, style, &StyleTag::style);
}

void DynamicFontSize::Change(const Style& style, float fontSizeFactor) {
    const auto found = Find(style);
    if (found != styles_.end()) found->factor = fontSizeFactor;
}

void DynamicFontSize::Remove(const Style& style) {
    const auto found = Find(style);
    if (found != styles_.end()) styles_.erase(found);
}

void DynamicFontSize::Update() {
    if (!screenSize_.IsChanged() && !isChanged_) return;
    ForceUpdate();
    changed();
    isChanged_ = false;
}

void DynamicFontSize::ForceUpdate() {
    const auto width = static_cast<float>(Display::width());
    const auto height = static_cast<float>(Display::height());
    factor_ = (screenWidthFactor_ * width + screenHeightFactor_ * height) * 0.1f;
    for (const StyleTag& each : styles_) each.style->fontSize = Round::Down(factor_ * each.factor);
}

} // namespace Olvex::Framework::GUI
