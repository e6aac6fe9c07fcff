// A text with an outline.
#pragma once

#include "framework/ui/gui/controls/Box.h"

namespace Olvex::Framework::GUI {

// Four copies lie under it, each shifted to one side.
class StrokeLable : public Label {
public:
    Engine::Color strokeColor = Engine::Color::Black;
    int strokeFont = 0; // by so much larger are the copies' letters

    const Thickness& strokeThickness() const { return strokeThickness_; }
    void setStrokeThickness(const Thickness& thickness); // how far they are shifted

    void setParent(IControl* parent) override;
    void setStyle(const Style& style) override;

protected:
    void OnRenderAreaChanged() override;
    void Render() override;

private:
    void PlaceCopies();
    void DressCopies();

    Thickness strokeThickness_ = 1;
    Style strokeStyle_; // the label's, in the outline's colour; none until it is drawn
    Label copies_[4];   // left, up, right, down
};

} // namespace Olvex::Framework::GUI
