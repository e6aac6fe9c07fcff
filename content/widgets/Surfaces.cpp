/*
 * Builds the large surfaces of a screen, from the backdrop and the top bar to pages, dialogs and
 * the panels within them. Panels, rows and wells are a box whose plate is added first, so that
 * what the caller puts into the box lies above it. Movement and sound come from components that
 * are attached while building and run by themselves afterwards. Pages and dialogs return the parts
 * that a caller fills or wires.
 */
#include "content/widgets/Surfaces.h"

#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Buttons.h"
#include "content/widgets/Motion.h"
#include "content/widgets/Signals.h"
#include "engine/canvas/CanvasPen.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

// A net of triangles that is lighter at its top. It is drawn without a picture, so it fits every screen.
class Facets : public Graphic {
public:
    // Splits each of the 9 by 5 cells along its diagonal into two triangles, 90 in all.
    // Neighbouring cells ask Knot for the same corner and get the same point, so no gaps open
    // between them.
    void Draw(CanvasPen& pen) const override {
        for (int row = 0; row < Rows; ++row) {
            for (int column = 0; column < Columns; ++column) {
                const Vector2 low = Knot(column, row), high = Knot(column + 1, row + 1);
                DrawTriangle(pen, {low, Knot(column + 1, row), high}, Scatter(column, row, 2));
                DrawTriangle(pen, {low, Knot(column, row + 1), high}, Scatter(column, row, 3));
            }
        }
    }

private:
    static constexpr int Columns = 9, Rows = 5;

    // A pseudo-random number from 0 to 1, always the same for the same arguments.
    static float Scatter(int column, int row, int use) {
        // use is below 4 and row is below 31, so each combination begins with a different number.
        // The unsigned products wrap round, and the top 8 bits give one of 256 steps.
        auto bits = static_cast<uint32_t>((column * 31 + row) * 4 + use) * 2654435761u;
        bits = (bits ^ bits >> 15) * 2246822519u;
        return static_cast<float>(bits >> 24) / 255;
    }

    // The position of a triangle's corner, shifted a little at random, as a share of the whole area. Corners at the
    // edges stay there.
    static Vector2 Knot(int column, int row) {
        const auto along = [&](int at, int count, int use) {
            // The shift is at most 0.33 of a cell either way, so neighbouring corners keep at
            // least 0.34 between them and can't change places. The remainder is 0 at both edges.
            const float shift = at % count == 0 ? 0 : (Scatter(column, row, use) - 0.5f) * 0.66f;
            return (static_cast<float>(at) + shift) / static_cast<float>(count);
        };
        return {along(column, Columns, 0), along(row, Rows, 1)};
    }

    void DrawTriangle(CanvasPen& pen, const std::array<Vector2, 3>& knots, float lightness) const {
        const Rect area = rect().rect();
        const auto at = [&](size_t i) { return area.min() + Vector2::Scale(area.size(), knots[i]); };
        // The pen takes four corners, so the last one is repeated to make a triangle.
        const Vector2 corners[] = {at(0), at(1), at(2), at(2)};
        const Color shade = Color::Lerp(Hue::Night, Paint(0x1b3a6b), (knots[0].y + knots[1].y + knots[2].y) / 3);
        pen.AddQuad(nullptr, corners, corners, Color::Lerp(shade, Hue::Line, lightness * 0.11f));
    }
};

// Sets only the horizontal offsets, again in each LateStep, so the margins follow the parent's
// width: 24 units below 1440, and 64 from there on. Enabled does the same at once, so the box
// needn't wait for the first step.
class SideMargins : public CanvasComponent {
public:
    void Enabled() override { LateStep(); }
    void LateStep() override {
        constexpr float wideScreen = 1440, wideMargin = 64;
        CanvasRect& rect = this->rect();
        const float margin = rect.parent() && rect.parent()->width() >= wideScreen ? wideMargin : Margin;
        rect.setOffsetMin({margin, rect.offsetMin().y});
        rect.setOffsetMax({-margin, rect.offsetMax().y});
    }
};

Object& AddPlated(Object& parent, std::string name, const Spot& spot, const Picture& plate,
                  const Color& color = Hue::White) {
    Object& box = AddBox(parent, std::move(name), spot);
    AddPlate(box, {}, plate, color);
    return box;
}

} // namespace

// ---- The whole screen ----

Object& AddBackdrop(Object& canvas) {
    Object& backdrop = AddBox(canvas, "Backdrop");
    backdrop.Add<Facets>().catchesTouches = false;
    return backdrop;
}

Object& AddWithinMargins(Object& screen, std::string name, const Span& down) {
    Object& box = AddBox(screen, std::move(name), {Inside(Margin), down});
    box.Add<SideMargins>();
    return box;
}

PageParts AddPage(Object& canvas, std::string name) {
    Object& root = AddBox(canvas, std::move(name));
    // The slide moves the root while the margins are set on the body, so the two don't write to
    // the same rectangle.
    Entrance::Add(root, Entrance::Kind::Slide);
    return {root, AddWithinMargins(root, "Body", Between(BodyTop, BodyFoot))};
}

Object& AddTopBar(Object& canvas) {
    Object& bar = AddPlated(canvas, "TopBar", {{}, Top(0, TopBarHeight)}, Plates::Solid(), Hue::Night.withAlpha(0.94f));
    AddPlate(bar, {{}, Bottom(0, 2)}, Plates::Solid(), Hue::Line);
    // Begins at the bar's lower edge and reaches 4 units below it.
    AddPlate(bar, {{}, Bottom(-4, 4)}, Plates::Solid(), Hue::Ink.withAlpha(0.4f));
    return AddWithinMargins(bar, "Inside", Between(0, 2));
}

DialogParts AddDialog(Object& canvas, std::string name, std::string_view title, float bodyHeight, DialogWidth width) {
    constexpr float head = 72, jut = 16; // the height of the title's plate, and how far it extends beyond the window
    Object& root = AddBox(canvas, std::move(name));
    // Covers the canvas and takes the touches meant for what lies behind the dialog.
    AddPlate(root, {}, Plates::Solid(), Hue::Ink.withAlpha(0.5f)).catchesTouches = true;
    Entrance::Add(root, Entrance::Kind::Fade);

    Object& window =
        AddBox(root, "Window", {Middle(static_cast<float>(width)), Middle(head + bodyHeight + 2 * PanelPadding)});
    Entrance::Add(window, Entrance::Kind::Grow);
    AddSignal(window, "Window");
    // Two plates, since the panel alone is partly transparent.
    AddPlate(window, {{}, Between(jut, 0)}, Plates::Flat(16), Hue::Night);
    AddPlate(window, {{}, Between(jut, 0)}, Plates::Panel());
    // Its height comes out as bodyHeight: for 300, the window is 72 + 300 + 32 = 404 high, less 88
    // above and 16 below.
    Object& body = AddBox(window, "Body", {Inside(Margin), Between(head + PanelPadding, PanelPadding)});
    Object& plate = AddPlated(window, "Title", {Inside(-jut), Top(0, head)}, Plates::Button(Hue::Plain));
    // The close button reaches 18 + 52 = 70 units in from the end, so 80 keeps the title clear of
    // it, with the same space on the other side.
    Label& label =
        AddLabel(plate, {Inside(80), Between(0, Plates::Lip)}, title, {.style = TextStyle::Title, .outlined = true});
    Button& close =
        AddIconButton(plate, "Close", {End(18, 52), Top(10, 50)}, Tone::Danger, Pictures::Icon("Sign/Close"));
    return {root, body, label, close};
}

// ---- Areas of a page ----

Object& AddPanel(Object& parent, std::string name, const Spot& spot) {
    return AddPlated(parent, std::move(name), spot, Plates::Panel());
}

Object& AddOfferPanel(Object& parent, std::string name, const Spot& spot) {
    return AddPlated(parent, std::move(name), spot, Plates::Panel(Hue::Offer, Hue::Lighter(Hue::Offer, 0.55f)));
}

Object& AddRow(Object& parent, std::string name, const Spot& spot, bool own) {
    return AddPlated(parent, std::move(name), spot,
                     Plates::Panel(own ? Hue::OwnRow : Hue::Panel, own ? Hue::Chosen : Hue::Line, 12));
}

Object& AddWell(Object& parent, const Spot& spot) {
    return AddPlated(parent, "Well", spot, Plates::Flat(8), Hue::Ink.withAlpha(0.55f));
}

Object& AddPricePlate(Object& face, const Spot& spot) {
    return AddPlated(face, "Price plate", spot, Plates::Flat(8), Hue::Ink.withAlpha(0.85f));
}

Image& AddGlow(Object& parent, const Spot& spot, const Color& color) {
    return AddPlate(parent, spot, Plates::Glow(), color);
}

Image& AddRays(Object& parent, const Spot& spot, const Color& color) {
    Image& rays = AddPicture(parent, spot, Plates::Rays());
    // Replaces the alpha of the given colour, so callers can't set the strength of the rays
    // through it.
    rays.setColor(color.withAlpha(0.6f));
    rays.object().Add<Turning>();
    return rays;
}

} // namespace Olvex::Content::Widgets
