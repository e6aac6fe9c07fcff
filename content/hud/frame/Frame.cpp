/*
 * Combines the basic boxes, labels and plates into the shapes that the parts of the HUD share. The
 * functions add to the given parent and return what the caller goes on with, which for AddTrack is
 * an inner box and not the outermost one.
 */
#include "content/hud/frame/Frame.h"

#include "content/pictures/Plates.h"
#include "engine/canvas/ShadowEffect.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Huds {

Label& AddHugeText(Object& parent, const Spot& spot, int size, Side side) {
    Label& label = AddLabel(parent, spot, "", OverWorld(TextStyle::Hero, side));
    label.setFontSize(size);
    // The limit moves along with the size, since `size` may be beyond that of the style.
    label.setMaxFontSize(size);
    label.object().Need<ShadowEffect>().setDistance({0, -8});
    label.object().Need<OutlineEffect>().setDistance({3.5f, 3.5f});
    return label;
}

Object& AddShade(Object& parent, std::string name, const Spot& spot) {
    Object& box = AddBox(parent, std::move(name), spot);
    AddPlate(box, {}, Plates::Flat(8), Hue::Ink.withAlpha(0.72f));
    return box;
}

Object& AddRibbon(Object& parent, std::string name, const Span& down) {
    // A negative inset reaches 80 beyond the parent on both sides, so that no gap shows at the
    // borders of the screen.
    constexpr Span BeyondMargins = Inside(-80);
    Object& box = AddBox(parent, std::move(name), {{}, down});
    AddPlate(box, {BeyondMargins}, Plates::Solid(), Hue::Ink.withAlpha(0.72f));
    for (const Span& edge : {Top(0, 3), Bottom(0, 3)}) AddPlate(box, {BeyondMargins, edge}, Plates::Solid(), Hue::Line);
    return box;
}

Object& AddTrack(Object& parent, std::string name, const Spot& spot) {
    Object& box = AddBox(parent, std::move(name), spot);
    AddPlate(box, {}, Plates::Solid(), Hue::Darker(Hue::Raised, 0.45f));
    // The order makes the layers: background, then this box, then the frame. What a caller puts
    // into the box later still lies below the frame.
    Object& inside = AddBox(box, "Inside");
    AddPlate(box, {}, Plates::BarFrame());
    return inside;
}

Object& AddStrip(Object& parent, std::string name, const Color& color) {
    Object& strip = AddPlate(parent, {}, Plates::Strip(color)).object();
    strip.name = std::move(name);
    return strip;
}

} // namespace Olvex::Content::Huds
