/*
 * Gives a sequence a few simple things to animate: a flying object, a row of lamps, a picture from
 * a second camera and a title card. Each class lists its animatable values in names(), so they can
 * be reached by name, and a setter there applies a new value at once. The frame of the inset and
 * the title are not scene objects; their DeveloperStep methods draw them on the developer screen
 * from the values last set.
 */
#include "content/showroom/stands/sequence/Props.h"

#include "content/showroom/range/Boards.h"
#include "content/texts/Fonts.h"
#include "engine/developer/DeveloperControls.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/picture/renderers/MeshRenderer.h"

using namespace Engine;
using Olvex::Framework::Language;

namespace Olvex::Content::Delivery {

using Range::Amber;
using Range::Ink;

// ---- Flyer ----

Vector3 Flyer::position() const { return place().position(); }
void Flyer::setPosition(const Vector3& position) { place().setPosition(position); }
Quaternion Flyer::rotation() const { return place().rotation(); }
void Flyer::setRotation(const Quaternion& rotation) { place().setRotation(rotation); }

const NameTable* Flyer::names() const {
    // The table is built once, on the first call, and shared by all objects of the class. It
    // starts from the table of Component, so the inherited names stay available.
    static const NameTable table = NameTable(Component::names())
                                       .Property("Position", &Flyer::position, &Flyer::setPosition)
                                       .Property("Rotation", &Flyer::rotation, &Flyer::setRotation);
    return &table;
}

// ---- Lamps ----

void Lamps::setLit(int count) {
    lit_ = count;
    // Lights the first count bulbs: 3 of 6 lights 0, 1 and 2, and a count beyond the list lights
    // them all. The index is cast to int because an unsigned comparison would turn a negative
    // count into a huge one and light everything.
    for (size_t i = 0; i < bulbs.size(); ++i) bulbs[i]->setActive(static_cast<int>(i) < count);
}

void Lamps::setColor(const Color& color) {
    color_ = color;
    // OwnMaterial keeps the change to this bulb, away from other objects with the same finish.
    // Bulbs that are off are coloured too, so they have the right colour when they are lit later.
    for (const Ref<Object>& bulb : bulbs) bulb->Need<MeshRenderer>().OwnMaterial().setColor(color);
}

const NameTable* Lamps::names() const {
    static const NameTable table = NameTable(Component::names())
                                       .Property("Lit", &Lamps::lit, &Lamps::setLit)
                                       .Property("Color", &Lamps::color, &Lamps::setColor);
    return &table;
}

// ---- Inset ----

void Inset::setArea(const Vector4& area) {
    // The area holds x, y, width and height as fractions of the screen, with y counted from the
    // bottom.
    area_ = area;
    auto& camera = object().Need<Camera>();
    // An area without width or height switches the camera off, so animating the size to 0 is
    // enough to hide the picture.
    camera.setEnabled(area.z > 0 && area.w > 0);
    camera.area = {area.x, area.y, area.z, area.w};
}

void Inset::DeveloperStep() {
    constexpr float Edge = 3;
    // The same condition as in setArea: with no picture there is no frame.
    if (area_.z <= 0 || area_.w <= 0) return;
    const Vector2 screen = Display::area().size();
    // The developer screen counts y from the top, so the area is turned over: on a screen 1000
    // high, y 0.1 and height 0.3 give a top edge at (1 - 0.1 - 0.3) * 1000 = 600.
    const Rect hole(area_.x * screen.x, (1 - area_.y - area_.w) * screen.y, area_.z * screen.x, area_.w * screen.y);
    // The four strips lie outside the picture and cover none of it. The upper and lower ones are
    // longer by two edges to fill the corners, so the side strips need only the picture's height.
    DeveloperScreen::DrawColor({hole.x - Edge, hole.y - Edge, hole.width + 2 * Edge, Edge}, Amber);
    DeveloperScreen::DrawColor({hole.x - Edge, hole.yMax(), hole.width + 2 * Edge, Edge}, Amber);
    DeveloperScreen::DrawColor({hole.x - Edge, hole.y, Edge, hole.height}, Amber);
    DeveloperScreen::DrawColor({hole.xMax(), hole.y, Edge, hole.height}, Amber);
}

const NameTable* Inset::names() const {
    static const NameTable table = NameTable(Component::names()).Property("Area", &Inset::area, &Inset::setArea);
    return &table;
}

// ---- TitleCard ----

void TitleCard::DeveloperStep() {
    const Vector2 screen = Display::area().size();
    // The place is a fraction of the screen, but the size is fixed in pixels.
    const Rect card(at.x * screen.x, at.y * screen.y, 350, 66);
    // Nothing is drawn once the card is wholly beyond the left edge: with x at -0.2 and a width of
    // 1920, the right edge is at -384 + 350 = -34.
    if (card.xMax() < 0) return;
    DeveloperStyle style;
    style.font = FontOf(TextStyle::Title, Language::English).font;
    style.fontSize = 30;
    // The order matters, as later drawing covers earlier: first the background, then the strip at
    // the left, then the text.
    DeveloperScreen::DrawColor(card, Color(Ink).withAlpha(0.85f));
    DeveloperScreen::DrawColor({card.x, card.y, 6, card.height}, Amber);
    DeveloperScreen::DrawText(card, "SPECIAL DELIVERY", style, Color::White);
}

const NameTable* TitleCard::names() const {
    // The field is bound directly, without a setter, because DeveloperStep reads it anew each time
    // it draws.
    static const NameTable table = NameTable(Component::names()).Property("Place", &TitleCard::at);
    return &table;
}

} // namespace Olvex::Content::Delivery
