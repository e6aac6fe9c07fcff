/*
 * Builds each widget as a child box whose place comes from a Spot, then adds the image, label or
 * layout to it. All of them go through AddBox, which also turns the Spot into canvas coordinates
 * and registers what has to be mirrored for the direction of reading. Pictures and labels let
 * touches pass, so a control gets its touches from the clear image that CatchTouches adds.
 * LooksOff tells the looks of controls when to turn grey.
 */
#include "content/widgets/Basics.h"

#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Reading.h"
#include "content/widgets/Wrapping.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/canvas/controls/Selectable.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "framework/ui/pages/BasePage.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

constexpr float SmallestTarget = 56; // units; the smallest area that is easy to hit

// Relies on the left, centre and right alignments following each other in the order of Side: Start
// is 0 and gives MiddleLeft, End is 2 and gives the one two places later.
Alignment AlignmentOf(Side side) {
    return static_cast<Alignment>(static_cast<int>(Alignment::MiddleLeft) + static_cast<int>(side));
}

// Touches pass through the image, so one that lies on a control doesn't block the control's own
// touch area.
Image& AddImage(Object& parent, const char* name, const Spot& spot, const Picture& picture) {
    auto& image = AddBox(parent, name, spot).Add<Image>();
    image.setSprite(picture);
    image.catchesTouches = false;
    return image;
}

// Only the fixed distances change, not the shares, so the span grows by the same amount at both
// ends whatever the size of the parent.
Span Widened(const Span& span, float by) { return {span.beginShare, span.endShare, span.begin - by, span.end + by}; }

void AddInk(ShadowEffect& effect, const Vector2& distance) {
    effect.setColor(Hue::Ink);
    effect.setDistance(distance);
}

} // namespace

// A Spot counts down from the top, the canvas up from the bottom, so the vertical values change
// sign and swap places. A box from 10 to 50 units below the top edge has both shares 0, which
// become 1, and its offsets become -50 and -10.
Object& AddBox(Object& parent, std::string name, const Spot& spot) {
    const auto& [x, y] = spot;
    Object& box = parent.MakeChild(std::move(name));
    box.setLayer(parent.layer());
    box.Add<CanvasRect>().Set({x.beginShare, 1 - y.endShare}, {x.endShare, 1 - y.beginShare}, {x.begin, -y.end},
                              {x.end, -y.begin});
    // A box that is symmetrical across its parent, such as one from -28 to 28 around the middle,
    // looks the same when mirrored and needs no Mirror.
    const bool isCentred = x.beginShare + x.endShare == 1 && x.begin == -x.end;
    if (!isCentred) Mirror::Add(box, Mirror::Of::Place);
    return box;
}

Label& AddLabel(Object& parent, const Spot& spot, std::string_view text, const TextLook& look) {
    Object& box = AddBox(parent, "Text", spot);
    auto& label = box.Add<Label>();
    const auto font = FontOf(look.style, Framework::Language::English);
    label.catchesTouches = false;
    label.setText(text);
    label.setColor(look.color);
    label.setAlignment(AlignmentOf(look.side));
    label.setWraps(look.wraps);
    label.setFont(font.font);
    label.setFontSize(font.maxFontSize);
    // Fitting chooses a size between the two limits: for Title from 20 to 34.
    label.setMaxFontSize(font.maxFontSize);
    label.setMinFontSize(SmallestFontSize);
    label.setBestFit(true);
    if (look.outlined) {
        AddInk(box.Add<ShadowEffect>(), {0, -3});
        AddInk(box.Add<OutlineEffect>(), {1.5f, 1.5f});
    }
    box.Add<Lettering>([&](Lettering& lettering) { lettering.style = look.style; });
    if (look.side != Side::Middle) Mirror::Add(box, Mirror::Of::Alignment);
    if (look.wraps) box.Add<Wrapping>();
    return label;
}

Image& AddPicture(Object& parent, const Spot& spot, const Picture& picture) {
    Image& image = AddImage(parent, "Picture", spot, picture);
    image.setKeepsAspect(true);
    return image;
}

Image& AddArrow(Object& parent, const Spot& spot, Side towards) {
    Image& arrow = AddPicture(parent, spot, Pictures::Icon(towards == Side::Start ? "Arrow/Left" : "Arrow/Right"));
    Mirror::Add(arrow.object(), Mirror::Of::Arrow);
    return arrow;
}

Image& AddPlate(Object& parent, const Spot& spot, const Picture& plate, const Color& color) {
    // A picture without a left border is simply stretched. A sliced one is drawn beyond the spot
    // by the overhang on all four sides, so the spot describes the plate without it.
    const bool isSliced = plate->border.left > 0;
    const float overhang = isSliced ? Plates::Overhang : 0;
    Image& image = AddImage(parent, "Plate", {Widened(spot.across, overhang), Widened(spot.down, overhang)}, plate);
    image.setKind(isSliced ? Image::Kind::Sliced : Image::Kind::Simple);
    image.setColor(color);
    return image;
}

Object& AddLine(Object& parent, const Spot& spot, Side side, float gap) {
    Object& box = AddBox(parent, "Line", spot);
    auto& line = box.Add<Line>();
    line.fillsWidth = false;
    line.setSpacing(gap);
    line.setChildAlignment(AlignmentOf(side));
    Mirror::Add(box, Mirror::Of::Group);
    return box;
}

Image& AddToLine(Object& line, const Picture& picture, float size) {
    Image& image = AddPicture(line, {}, picture);
    auto& element = image.object().Add<LayoutElement>();
    // Minimum and preferred width are equal, so the picture doesn't offer to become narrower when
    // the line is short of space.
    element.setMinWidth(size);
    element.setPreferredWidth(size);
    element.setPreferredHeight(size);
    return image;
}

Label& AddToLine(Object& line, std::string_view text, const TextLook& look) {
    Label& label = AddLabel(line, {}, text, look);
    label.setBestFit(false); // the box adapts to the text instead
    return label;
}

// Needs a control that already has its place. Each axis is handled by itself: if its anchors meet,
// its size is fixed and can be compared with the minimum, so a height of 42 gets a centred area of
// 56. A stretched axis depends on the parent's size, so there the area just follows the control.
void CatchTouches(Object& control) {
    const CanvasRect& rect = control.Need<CanvasRect>();
    const auto spanOf = [&](int axis) {
        const bool isFixed = rect.anchorMin()[axis] == rect.anchorMax()[axis];
        return isFixed && rect.anchoredSize()[axis] < SmallestTarget ? Middle(SmallestTarget) : Span();
    };
    AddBox(control, "Touch", {spanOf(0), spanOf(1)}).Add<Image>().setColor(Color::Clear);
}

// While the page as a whole doesn't accept input, only the control's own setting counts.
// Otherwise, or without a page above it, usable() decides.
bool LooksOff(const Object& control) {
    const auto& selectable = control.Need<Selectable>();
    const auto* page = control.FindAbove<Framework::BasePage>();
    return page && !CanvasGroup::IsInteractable(page->object()) ? !selectable.interactable() : !selectable.usable();
}

} // namespace Olvex::Content::Widgets
