// Warcards and packs of them. A card consists of two pictures of the same size: the frame of its tier, and in front of
// it its face, which leaves the frame's rim and gem visible. Lists use smaller packs, such as Icons/SmallBronzePack.
#include "content/pictures/Album.h"
#include "content/pictures/Icons.h"
#include "content/pictures/Photographs.h"
#include "content/pictures/Shapes.h"
#include "game/state/WarcardNames.h"

using namespace Engine;

namespace Olvex::Content::Pictures {

namespace {

constexpr Vector2 CardSize{120, 160};
constexpr Vector2 PackSize{224, 200};
constexpr Rect Frame{4, 3, 112, 147};
constexpr Rect Face{10, 9, 100, 135};
constexpr float FaceCut = 11;
constexpr Vector2 GemMiddle{60, 143};
constexpr float GemRadius = 14.5f;
constexpr float Line = 4;

constexpr Paint BuddyColor = 0x7440c2;

Corners Gem(float radius) { return Placed(StarCorners(2, 1), GemMiddle, radius); }

void PaintField(Painting& painting, const Color& color) {
    painting.Fill(
        CutPlate(Face, FaceCut),
        Brush::Downwards(Face.y, Face.yMax(), {{0, Hue::Darker(color, 0.5f)}, {0.8f, Hue::Lighter(color, 0.08f)}}));
}

void PaintFrame(Painting& painting, const Color& metal) {
    const Path plate = CutPlate(Frame, 14);
    painting.Fill(CutPlate({Frame.position() + Vector2(0, 6), Frame.size()}, 14), Hue::Ink.withAlpha(0.35f));
    painting.Stroke(plate, Hue::Ink, Line);
    painting.Fill(plate,
                  Brush::Downwards(Frame.y, Frame.yMax(),
                                   {{0, Hue::Lighter(metal, 0.45f)}, {0.45f, metal}, {1, Hue::Darker(metal, 0.25f)}}));
    painting.Stroke(CutPlate(Face, FaceCut), Hue::Darker(metal, 0.7f), 2);
    PaintField(painting, Hue::Darker(metal, 0.55f));
    PaintGem(painting, Gem(GemRadius), metal, GemMiddle, Line);
}

// Only the rim of a card without its field, to be drawn over a portrait.
void PaintRim(Painting& painting, const Color& metal) {
    PaintFrame(painting, metal);
    painting.Erase(CutPlate(Face, FaceCut));
    PaintGem(painting, Gem(GemRadius), metal, GemMiddle, Line);
}

void PaintFace(Painting& painting, const Color& color, const PaintJob& motif) {
    PaintField(painting, color);
    painting.Clip(CutPlate(Face, FaceCut));
    PaintRays(painting, Face.center(), 100, Hue::White.withAlpha(0.42f));
    motif(painting);
    painting.Erase(Path::Polygon(Gem(GemRadius + 1.5f)));
}

void EnterFace(const IconRow& icon) {
    EnterPainted("Icons/" + std::string(icon.name), CardSize, [&icon](Painting& painting) {
        PaintFace(painting, icon.color, [&icon](Painting& face) { PaintIcon(face, icon, {60, 71}, 80, Hue::White); });
    });
}

// Shows one of the soldiers until the portrait of the actual buddy is ready.
void EnterBuddy(int id) {
    Enter("Icons/Warcard/" + std::to_string(id), CardSize, [id] {
        const Bitmap portrait = PhotographBuddy(id - 1, Face.size());
        if (portrait.empty()) return portrait;
        return Painted(CardSize, [&](Painting& painting) {
            PaintFace(painting, BuddyColor, [&](Painting& face) { face.Lay(portrait, Face); });
        });
    });
}

// The back of a card, with one star for each tier. Cards behind the first one are darker and have no pattern.
Bitmap PaintBack(int tier, bool foremost, float density) {
    constexpr Paint fields[] = {0x8a4420, 0x35527f, 0xb3202c};
    const float shade = foremost ? 0 : 0.25f;
    const Color metal = Hue::Darker(Hue::Metals[tier], shade);
    const auto motif = [&](Painting& face) {
        if (!foremost) return;
        PaintIcon(face, IconRowOf("Page/Warcards"), {60, 60}, 74, metal);
        for (int i = 0; i <= tier; ++i) {
            PaintStar(face, {60 + static_cast<float>(2 * i - tier) * 13, 112}, 12, metal, 3);
        }
    };
    const auto paintFace = [&](Painting& face) { PaintFace(face, Hue::Darker(fields[tier], shade), motif); };
    const auto paintBack = [&](Painting& card) {
        PaintFrame(card, metal);
        card.Lay(Painted(CardSize, paintFace, density), card.area());
    };
    return Painted(CardSize, paintBack, density);
}

// Three cards seen from the back, spread like a fan.
void PaintPack(Painting& painting, int tier, float scale) {
    const Bitmap behind = PaintBack(tier, false, Density * scale), foremost = PaintBack(tier, true, Density * scale);
    painting.Scale(Vector2::One * scale);
    for (const float degrees : {-17.0f, 17.0f, 0.0f}) {
        const Painting::Scope scope(painting);
        painting.Move({PackSize.x / 2, PackSize.y});
        painting.Turn(degrees);
        painting.Move({-CardSize.x / 2, degrees == 0 ? -196.0f : -180.0f});
        painting.Lay(degrees == 0 ? foremost : behind, {Vector2::Zero, CardSize});
    }
}

} // namespace

void EnterCards() {
    for (int id = 1; id <= static_cast<int>(Game::WarcardNames::BuddyCard10); ++id) EnterBuddy(id);
    for (const IconRow& icon : IconRows()) {
        if (icon.isOfCard()) EnterFace(icon);
    }
    constexpr const char* frames[] = {"Bronze", "Silver", "Golden"};
    for (int tier = 0; tier < 3; ++tier) {
        for (const auto& [size, scale] : {std::pair("Big", 1.5f), std::pair("Small", 0.6f)}) {
            EnterPainted("Icons/" + (size + std::string(frames[tier])), CardSize * scale,
                         [tier, by = scale](Painting& painting) {
                             painting.Scale({by, by});
                             PaintFrame(painting, Hue::Metals[tier]);
                         });
        }
        EnterPainted("Icons/" + std::string(Game::WarcardTypeNames[tier]) + "Rim", CardSize,
                     [tier](Painting& painting) { PaintRim(painting, Hue::Metals[tier]); });
        for (const auto& [size, scale] : {std::pair("", 1.0f), std::pair("Small", 0.5f)}) {
            EnterPainted("Icons/" + (size + std::string(Game::WarcardTypeNames[tier])) + "Pack", PackSize * scale,
                         [tier, by = scale](Painting& painting) { PaintPack(painting, tier, by); });
        }
    }
}

} // namespace Olvex::Content::Pictures
