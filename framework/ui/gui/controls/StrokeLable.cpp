/*
 * Outlines a text by drawing four shifted copies first and the label itself over them. The copies
 * are moved when the render area or the thickness changes, while their colour, font size and
 * content are brought up to date at each draw.
 */
#include "framework/ui/gui/controls/StrokeLable.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

void StrokeLable::setStrokeThickness(const Thickness& thickness) {
    strokeThickness_ = thickness;
    PlaceCopies();
}

void StrokeLable::setParent(IControl* parent) {
    for (Label& copy : copies_) copy.setParent(parent);
    Label::setParent(parent);
}

void StrokeLable::setStyle(const Style& style) {
    Label::setStyle(style);
    // Makes the next DressCopies derive the outline's style from the new one.
    strokeStyle_ = nullptr;
}

void StrokeLable::OnRenderAreaChanged() {
    PlaceCopies();
    Label::OnRenderAreaChanged();
}

void StrokeLable::PlaceCopies() {
    const Thickness& by = strokeThickness_;
    // With a thickness of 1, a label at (10, 10) gets copies at (9, 10), (10, 9), (11, 10) and
    // (10, 11).
    const Vector2 shifts[] = {{-by.left, 0}, {0, -by.top}, {by.right, 0}, {0, by.bottom}};
    for (size_t i = 0; i < 4; ++i) copies_[i].setRenderArea({renderArea().min() + shifts[i], renderArea().size()});
}

void StrokeLable::DressCopies() {
    if (!style()) return;
    if (!strokeStyle_) {
        // A separate copy, so that the changes below don't reach the label's own style.
        strokeStyle_ = std::make_shared<DeveloperStyle>(*style());
        for (Label& copy : copies_) copy.setStyle(strokeStyle_);
    }
    strokeStyle_->normal.text = strokeStyle_->hover.text = strokeColor;
    strokeStyle_->fontSize = style()->fontSize + strokeFont;
}

void StrokeLable::Render() {
    DressCopies();
    for (Label& copy : copies_) {
        copy.content.text = content.text;
        copy.content.picture = content.picture;
        copy.OnGUI();
    }
    Label::Render();
}

} // namespace Olvex::Framework::GUI
