/*
 * Makes the flat graphics that the range uses both on the screen and on boards in the world. The
 * text and shape functions go through AddGraphic, which fills the parent and lets touches pass;
 * callers then use Put or the rect to narrow an element down. Sprites are drawn from small opacity
 * functions and shared. MakeSign joins a stand, a world canvas and two texts.
 */
#include "content/showroom/range/Boards.h"

#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/scenes/SceneParts.h"
#include "content/texts/Fonts.h"
#include "engine/canvas/ShadowEffect.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content::Range {

namespace {

constexpr float UnitsPerMetre = 100;
constexpr float BoardHeight = 0.9f;

template <int Size, float (*opacity)(const Vector2&)>
Ref<Sprite> SpriteOf() {
    // Each pair of Size and opacity function has its own static, so all panels share one sprite,
    // all discs another and all rings a third.
    static Ref<Sprite> sprite;
    if (!sprite) sprite = Assets::Create<Sprite>(MakeSpot(Size, opacity));
    return sprite;
}

// Opacity falls to 0 at length 1. The factor is half the sprite's size of 20, so the edge fades
// over about one pixel; Disc does the same with 64 for a size of 128.
float Corner(const Vector2& point) { return (1 - point.length()) * 10; }
float Disc(const Vector2& point) { return (1 - point.length()) * 64; }
// A band around 0.94 that reaches 0.045 to either side, so from 0.895 to 0.985, just inside the
// sprite's edge.
float Ring(const Vector2& point) { return (0.045f - std::abs(point.length() - 0.94f)) * 48; }

template <class Kind>
Kind& AddGraphic(Object& parent, const char* name, const Color& color) {
    auto& graphic = parent.MakeChild(name).Add<Kind>();
    graphic.rect().FillParent();
    graphic.setColor(color);
    graphic.catchesTouches = false;
    return graphic;
}

Image& AddRound(Object& parent, const char* name, const Color& color, const Ref<Sprite>& sprite) {
    auto& image = AddGraphic<Image>(parent, name, color);
    image.setSprite(sprite);
    // Keeps the shape round in a parent that isn't square.
    image.setKeepsAspect(true);
    return image;
}

void AddStand(Model& m, const Sign& sign) {
    // With the default height of 1.3 the top is at 2.2, and the board's middle at 1.75.
    const float top = sign.height + BoardHeight;
    m.Block({0, top - BoardHeight / 2, 0.05f}, {sign.width, BoardHeight, 0.08f}, Ink(1.5f), 0.02f);
    m.Block({0, top + 0.03f, 0.05f}, {sign.width + 0.3f, 0.1f, 0.2f}, Palette::Hazard, 0.02f);
    m.Mirror([&] {
        m.Block({sign.width / 2, top / 2, 0.07f}, {0.14f, top, 0.14f}, Palette::Wood, 0.02f);
        m.Block({sign.width / 2, 0.1f, 0.07f}, {0.34f, 0.2f, 0.34f}, 0xb9b4ac, 0.04f);
    });
}

} // namespace

Label& AddText(Object& parent, std::string_view text, int size, const Color& color) {
    auto& label = AddGraphic<Label>(parent, "Text", color);
    label.setText(text);
    label.setFont(FontOf(TextStyle::Button, Framework::Language::English).font);
    label.setFontSize(size);
    label.setAlignment(Alignment::MiddleCenter);
    label.setWraps(false);
    return label;
}

Image& AddPanel(Object& parent, const char* name, const Color& color) {
    const Ref<Sprite> sprite = SpriteOf<20, Corner>();
    // Of the 20 pixels, 9 on each side stay as they are and the 2 in the middle stretch, so the
    // corners keep their shape at any panel size.
    sprite->border = {9, 9, 9, 9};
    auto& image = AddGraphic<Image>(parent, name, color);
    image.setSprite(sprite);
    image.setKind(Image::Kind::Sliced);
    return image;
}

Image& AddDisc(Object& parent, const char* name, const Color& color) {
    return AddRound(parent, name, color, SpriteOf<128, Disc>());
}

Image& AddRing(Object& parent, const char* name, const Color& color) {
    return AddRound(parent, name, color, SpriteOf<128, Ring>());
}

Image& AddBar(Object& parent, const Color& color) {
    auto& bar = AddGraphic<Image>(parent, "Bar", color);
    bar.setKind(Image::Kind::Filled);
    return bar;
}

void Put(const CanvasComponent& element, const Vector2& anchor, const Vector2& offset, const Vector2& size) {
    // Both anchors are the same point, so the size doesn't follow the parent's. An offset of (-50,
    // 50) with a size of (80, 80) gives the corners (-90, 10) and (-10, 90).
    element.rect().Set(anchor, anchor, offset - size / 2, offset + size / 2);
}

Object& AddBoard(Object& parent, const char* name, const Vector3& position, const Vector2& metres) {
    auto& canvas = parent.MakeChild(name).Add<Canvas>();
    canvas.mode = Canvas::Mode::World;
    canvas.rect().setSize(metres * UnitsPerMetre);
    canvas.place().setLocalPosition(position);
    // Sizes inside are in units: a board of 1.3 m by 0.32 m has 130 by 32 of them, and text of
    // size 22 is about 0.22 m high.
    canvas.place().setLocalScale(Vector3::One / UnitsPerMetre);
    return canvas.object();
}

Object& MakeSign(const Sign& sign) {
    Object& object = Object::Make(std::string("Sign ") + sign.title);
    object.place().Set(sign.position, Quaternion::Euler(0, sign.heading, 0));
    // The name holds the measures on which AddStand depends, so signs of equal size share a mesh.
    // If the stand comes to depend on anything else, add that here too.
    const std::string mesh = "Range/Sign " + std::to_string(sign.width) + " " + std::to_string(sign.height);
    Show(object, Model::Shared(mesh, [&](Model& m) { AddStand(m, sign); }), Finish::Solid, Renderer::Shadow::Still);

    // The wooden board's front lies at z = 0.01, so the canvas floats 3 cm before it and doesn't
    // flicker against it.
    Object& board = AddBoard(object, "Board", {0, sign.height + BoardHeight / 2, -0.02f}, {sign.width, BoardHeight});
    AddText(board, sign.title, 40, Amber).rect().Set({0, 0.4f}, {1, 1});
    AddText(board, sign.note, 22).rect().Set({0, 0.05f}, {1, 0.45f});
    return object;
}

} // namespace Olvex::Content::Range
