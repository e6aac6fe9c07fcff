// A text with an outline.
#pragma once

#include "framework/ui/gui/controls/Box.h"

namespace Olvex::Framework::GUI {

// Draws four copies in the outline's colour below the text, each shifted to one side.
class StrokeLable : public Label {
public:
    Engine::Color strokeColor = Engine::Color::Black;
    int strokeFont = 0; // added to the copies' font size

    const Thickness& strokeThickness() const { return strokeThickness_; }
    void setStrokeThickness(const Thickness& thickness); // how far the copies are shifted

    void setParent(IControl* parent) override;
    void setStyle(const Style& style) override;

protected:
    void OnRenderAreaChanged() override;
    void Render() override;

private:
    void PlaceCopies();
    void DressCopies();

    Thickness strokeThickness_ = 1;
    Style strokeStyle_; // the label's style in the outline's colour; none until it is drawn
    Label copies_[4];   // left, up, right, down
};

} // namespace Olvex::Framework::GUI
