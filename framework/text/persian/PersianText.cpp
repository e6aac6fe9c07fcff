#include "framework/text/persian/PersianText.h"

#include "engine/canvas/text/Label.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Framework {

void PersianText::Enabled() { UpdateText(); }

void PersianText::FrameStep() {
    if (source && source->text() != sourceText_) UpdateText();
}

void PersianText::UpdateText() {
    if (!source || !converted) return;
    sourceText_ = source->text();
    converted->setText(Persian::IsPersian(sourceText_) ? Persian::Convert(sourceText_, wordWrap) : sourceText_);

    Engine::Color color = source->color();
    color.a = 1;
    converted->setColor(color);
    color.a = 0;
    source->setColor(color);
}

} // namespace Olvex::Framework
