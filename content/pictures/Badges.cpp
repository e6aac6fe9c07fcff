// The badges for ranks, leagues, divisions, places and squads. Most are crests: a metal rim around a coloured field.
// Badges are painted around the origin; a crest has a radius of 1.
#include "content/pictures/Album.h"
#include "content/pictures/Icons.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Shapes.h"

using namespace Engine;

namespace Olvex::Content::Pictures {

namespace {

constexpr float Outline = 0.1f;
constexpr float ThinLine = 0.06f;
constexpr Vector2 Heart{0, -0.04f}; // the centre of a field; a little higher than its true middle, which looks better

constexpr Paint Iron = 0x9aa7b5;
constexpr Paint Diamond = 0x9ff3ff;

// The rim also gives its metal to what lies on the crest: chevrons, stars, bars and digits are
// painted in the rim's colour or a lighter tone of it.
struct Livery {
    Paint rim;
    Paint field;
};

// PaintEmblem casts the numbers from 0 to Count - 1 to a Shape, so the order here decides which
// emblem gets which crest, and Count has to stay last.
enum class Shape { Shield, Hexagon, Tab, Octagon, Lozenge, Banner, Burst, Count };

// y grows downwards, and the corners that are written out here go clockwise as seen on the screen.
// Burst has no case of its own and takes the default.
Corners CornersOf(Shape shape) {
    switch (shape) {
        case Shape::Shield:
            return {{0, -1}, {0.82f, -0.74f}, {0.82f, 0.36f}, {0, 1}, {-0.82f, 0.36f}, {-0.82f, -0.74f}};
        case Shape::Hexagon:
            return StarCorners(3, 1);
        case Shape::Tab:
            return {{-0.6f, -0.95f}, {0.6f, -0.95f},  {0.78f, -0.77f}, {0.78f, 0.55f},
                    {0, 1},          {-0.78f, 0.55f}, {-0.78f, -0.77f}};
        case Shape::Octagon:
            return {{0.38f, -0.92f}, {0.92f, -0.38f}, {0.92f, 0.38f},   {0.38f, 0.92f},
                    {-0.38f, 0.92f}, {-0.92f, 0.38f}, {-0.92f, -0.38f}, {-0.38f, -0.92f}};
        case Shape::Lozenge:
            return Placed(StarCorners(2, 1), {}, 1.08f);
        case Shape::Banner:
            return {{-0.8f, -0.92f}, {0.8f, -0.92f}, {0.8f, 1}, {0, 0.66f}, {-0.8f, 1}};
        default:
            return Placed(StarCorners(8, 0.82f), {}, 1.06f);
    }
}

// Works from back to front: the whole shape in metal, then the same shape shrunk to 0.78 around
// the origin. A shield's tip at y = 1 thus leaves a rim of 0.22 below the field. The ink is
// stroked before the fill, which covers the inner half of the line.
void PaintCrest(Painting& painting, Shape shape, const Livery& livery) {
    PaintGem(painting, CornersOf(shape), livery.rim, {}, Outline);
    const Path field = Path::Polygon(Placed(CornersOf(shape), {}, 0.78f));
    painting.Stroke(field, Hue::Ink, 0.045f);
    painting.Fill(
        field, Brush::Downwards(-1, 1, {{0, Hue::Lighter(livery.field, 0.12f)}, {1, Hue::Darker(livery.field, 0.4f)}}));
}

// The position of one of several things in a row around 0, with a distance of 1.
float Spread(int index, int count) { return static_cast<float>(index) - static_cast<float>(count - 1) / 2; }

// ---- Ranks ----

void PaintChevrons(Painting& painting, int count, const Color& metal) {
    // Four or five chevrons are smaller and closer together so that they fit the field: five reach
    // from -0.44 to 0.44 around Heart, three from -0.3 to 0.3.
    const float half = count < 4 ? 0.44f : 0.38f;
    for (int i = 0; i < count; ++i) {
        const Vector2 at = Heart + Vector2(0, Spread(i, count) * (count < 4 ? 0.3f : 0.22f));
        const Corners chevron{{0, -0.5f}, {1, 0}, {1, 0.42f}, {0, -0.08f}, {-1, 0.42f}, {-1, 0}};
        // The chevron's own origin lies in the notch below its metal. At x = 0 the metal reaches
        // from -0.5 to -0.08, so the middle of the gem is moved up to -0.29 to be inside it.
        PaintGem(painting, Placed(chevron, at, half), metal, at - Vector2(0, half * 0.29f), ThinLine);
    }
}

// The table has one entry for each count from 1 to 5, with the radius of the stars and their
// places relative to Heart. Other counts have no entry.
void PaintStars(Painting& painting, int count, const Color& metal) {
    static const std::pair<float, Corners> patterns[] = {
        {0.5f, {{0, 0}}},
        {0.32f, {{0, -0.28f}, {0, 0.28f}}},
        {0.28f, {{0, -0.3f}, {-0.27f, 0.18f}, {0.27f, 0.18f}}},
        {0.25f, {{0, -0.4f}, {-0.32f, 0}, {0.32f, 0}, {0, 0.4f}}},
        {0.23f, {{-0.3f, -0.36f}, {0.3f, -0.36f}, {0, -0.02f}, {-0.3f, 0.28f}, {0.3f, 0.28f}}},
    };
    const auto& [radius, places] = patterns[count - 1];
    for (const Vector2& at : places) PaintStar(painting, Heart + at, radius, metal, ThinLine);
}

// Ten ranks share their colours: the first five have one to five chevrons, the others one to five stars.
void PaintRank(Painting& painting, int index) {
    constexpr Livery liveries[] = {{Iron, 0x55603f},      {Hue::Bronze, 0x5a3a28}, {Hue::Silver, 0x2f4668},
                                   {Hue::Gold, 0x2f4668}, {Hue::Gold, 0x1d6b55},   {Hue::Gold, 0x9c2430},
                                   {Diamond, 0x4b2c8f}};
    // Index 37, for example, gets the fourth livery (gold), and since 37 % 10 = 7 it has stars, 37
    // % 5 + 1 = 3 of them. The seven liveries suffice for indices up to 69.
    const Livery& livery = liveries[index / 10];
    PaintCrest(painting, Shape::Tab, livery);
    (index % 10 < 5 ? PaintChevrons : PaintStars)(painting, index % 5 + 1, Hue::Lighter(livery.rim, 0.3f));
}

// ---- Leagues ----

void PaintWings(Painting& painting, int feathers, const Color& metal) {
    // Goes from the lowest feather to the highest, so that the upper ones, which are also longer,
    // overlap those below. The roots start at x = 0.6, where the crest overlaps them, so wings
    // have to be painted before it. With no feathers nothing is painted.
    for (int i = feathers - 1; i >= 0; --i) {
        const float root = -0.5f + 0.3f * static_cast<float>(i);
        const float tip = 1.62f - 0.17f * static_cast<float>(i);
        Corners feather{{0.6f, root + 0.02f}, {tip, root - 0.36f}, {tip - 0.13f, root + 0.06f}, {0.6f, root + 0.4f}};
        PaintGem(painting, feather, metal, {0.8f, root + 0.1f}, 0.08f);
        // Mirroring turns the clockwise corners anticlockwise. Reversing their order makes them
        // clockwise again, as for the right feather.
        for (Vector2& corner : feather) corner.x = -corner.x;
        std::ranges::reverse(feather);
        PaintGem(painting, feather, metal, {-0.8f, root + 0.1f}, 0.08f);
    }
}

// Its lower edge at y = -0.7 lies within the shield, whose top is at -1. Painted before the crest,
// the crown therefore seems to rise from behind it.
void PaintCrown(Painting& painting, const Color& metal) {
    PaintGem(painting,
             {{-0.42f, -0.7f},
              {-0.56f, -1.3f},
              {-0.24f, -1.1f},
              {0, -1.45f},
              {0.24f, -1.1f},
              {0.56f, -1.3f},
              {0.42f, -0.7f}},
             metal, {0, -0.9f}, 0.08f);
}

void PaintBars(Painting& painting, int count, const Color& metal) {
    const Corners bar{{0, -0.48f}, {0.105f, -0.38f}, {0.105f, 0.28f}, {0, 0.38f}, {-0.105f, 0.28f}, {-0.105f, -0.38f}};
    for (int i = 0; i < count; ++i) {
        const Vector2 at(Spread(i, count) * 0.32f, 0);
        PaintGem(painting, Placed(bar, at, 1), metal, at, ThinLine);
    }
}

// Three leagues share their colours. The champion's league has its own.
void PaintLeague(Painting& painting, int index) {
    constexpr Livery liveries[] = {{Iron, 0x55603f},      {Hue::Bronze, 0x6b3a20}, {Hue::Silver, 0x35527f},
                                   {Hue::Gold, 0xb5541a}, {0x5fe8c8, 0x12605e},    {0xc79bff, 0x4b2c8f},
                                   {Hue::Gold, 0xb3202c}};
    constexpr int master = 5, champion = 6;
    const int step = index / 3;
    const Livery& livery = liveries[step];
    // The crown reaches up to -1.45, but WingedRoom ends at -1.35. Moved down by 0.2, the crown's
    // top is at -1.25 and the shield's tip at 1.2, and both fit.
    if (step >= master) painting.Move({0, 0.2f});
    PaintWings(painting, std::min(step, 4), livery.rim);
    if (step >= master) PaintCrown(painting, livery.rim);
    PaintCrest(painting, Shape::Shield, livery);
    // The champion's league has a star in place of bars. In the others the bars count down: index
    // 15 has three, 16 has two and 17 has one, and index 18 is the champion's.
    if (step == champion) return PaintStar(painting, Heart, 0.54f, livery.rim, ThinLine);
    PaintBars(painting, 3 - index % 3, Hue::Lighter(livery.rim, 0.35f));
}

// ---- Divisions and places ----

// A digit made of straight lines, on a grid of 4 by 8.
void PaintDigit(Painting& painting, int digit, const Color& metal) {
    // The first entry is the digit 1 and the last is 8. There is none for 0 or 9.
    constexpr const char* strokes[] = {
        "M0.4 1.6L2.4 0L2.4 8.7",
        "M0 1.8L0 1L1 0L3 0L4 1L4 3L0 6.4L0 8L4.6 8",
        "M-0.4 0L3 0L4 1L4 3L3 4L1 4M3 4L4 5L4 7L3 8L-0.4 8",
        "M3.4 8.7L3.4 0L2.8 0L-0.2 5L-0.2 5.8L4.9 5.8",
        "M4.4 0L0 0L0 3.6L3 3.6L4 4.6L4 7L3 8L-0.4 8",
        "M4 0L1 0L0 1L0 7L1 8L3 8L4 7L4 4.6L3 3.6L0 3.6",
        "M-0.6 0L4 0L4 1L1.3 8.6",
        "M1 4L0 3L0 1L1 0L3 0L4 1L4 3L3 4ZM1 4L0 5L0 7L1 8L3 8L4 7L4 5L3 4Z",
    };
    const Path path = Path::Parse(strokes[digit - 1]);
    // After the scaling, movements count in cells of the grid, so this puts the grid's middle (2,
    // 4) at the origin. The digit becomes about 0.43 wide and 0.75 high.
    painting.Scale({0.108f, 0.094f});
    painting.Move({-2, -4});
    // The movements add up: the first ink is 0.6 lower, which gives the digit a thick lower edge,
    // and the second movement takes that back. The metal below then lies exactly on the second
    // ink.
    for (const Vector2& shift : {Vector2(0, 0.6f), Vector2(0, -0.6f)}) {
        painting.Move(shift);
        painting.Stroke(path, Hue::Ink, 2.5f);
    }
    painting.Stroke(path, Brush::Downwards(0, 8, {{0, Hue::White}, {1, Hue::Lighter(metal, 0.3f)}}), 1.7f);
}

// The divisions from the eighth (index 0) to the first.
void PaintDivision(Painting& painting, int index) {
    constexpr Livery liveries[] = {{Iron, 0x55603f},        {Hue::Bronze, 0x6b3a20}, {Hue::Bronze, 0x1d6b55},
                                   {Hue::Silver, 0x35527f}, {Hue::Silver, 0x12605e}, {Hue::Gold, 0x2f4668},
                                   {Hue::Gold, 0xb3202c},   {Diamond, 0x4b2c8f}};
    // Pictures are numbered from 1, but the digits count down: index 0, registered as
    // Icons/Division/1, shows an 8.
    PaintCrest(painting, Shape::Hexagon, liveries[index]);
    PaintDigit(painting, 8 - index, liveries[index].rim);
}

void PaintPlace(Painting& painting, int index) {
    // Metals goes from bronze to gold, so the first place (index 0) takes the last one.
    const Color metal = Hue::Metals[2 - index];
    PaintCrest(painting, Shape::Hexagon, {metal, Hue::Darker(metal, 0.45f)});
}

// ---- Others ----

// Each combination of figure and shape occurs once, and so does each one of figure and field. The last third of the
// emblems has the most valuable rims.
void PaintEmblem(Painting& painting, int index) {
    constexpr int figures = 21, shapes = static_cast<int>(Shape::Count);
    // These are indexed modulo the number of shapes, so there must be at least as many colours as
    // shapes.
    constexpr Paint fields[] = {0xc22f2f, 0x2b6fd6, 0x23884a, 0xe07b1a, 0x7440c2, 0x14939b, 0x39424f};
    // Index 50 is figure 8 in round 2: shape (2 + 8) % 7 = 3, an octagon, and field (6 + 16) % 7 =
    // 1. For one figure, seven rounds give seven different shapes and fields, since neither 1 nor
    // 3 shares a factor with 7.
    const int figure = index % figures;
    const int round = index / figures;
    PaintCrest(painting, static_cast<Shape>((round + figure) % shapes),
               {Hue::Metals[index * 3 / EmblemCount], fields[(round * 3 + figure * 2) % shapes]});
    PaintIcon(painting, IconRowOf("Figure/" + std::to_string(figure)), Heart, 1.1f, Hue::White);
}

void PaintVip(Painting& painting) {
    PaintWings(painting, 3, Hue::Gold);
    PaintCrest(painting, Shape::Burst, {Hue::Gold, Hue::Offer});
    PaintIcon(painting, IconRowOf("VIP"), {0, -0.26f}, 0.72f, Hue::Gold);
    const Path letters = Path::Parse("M0 0L2.5 7L5 0M8 0L8 7.6M11 7.6L11 0L14 0L15 1L15 3L14 4L11 4");
    // The letters are 15 wide in their own units, so the movement by -7.5 centres them, and the 2
    // puts them below the icon.
    painting.Scale({0.066f, 0.066f});
    painting.Move({-7.5f, 2});
    painting.Stroke(letters, Hue::Ink, 3.4f);
    painting.Stroke(letters, Hue::White, 1.7f);
}

constexpr Vector2 PlainRoom{2.3f, 2.3f}; // around the origin
constexpr Vector2 WingedRoom{3.4f, 2.7f};

// The height decides the scale, and the width follows from the room: a winged badge 72 high has a
// radius of 72 / 2.7 = 26.7 and a width of 3.4 * 26.7, rounded to 91. The job is moved into the
// function because the painting happens later.
void EnterBadge(const std::string& name, const Vector2& room, float height, PaintJob job) {
    const float radius = height / room.y;
    EnterPainted(name, {std::round(room.x * radius), height}, [radius, job = std::move(job)](Painting& painting) {
        painting.Move(painting.area().center());
        painting.Scale({radius, radius});
        job(painting);
    });
}

} // namespace

void EnterBadges() {
    // The value of the last id serves as the count, as the pictures are numbered from 1 up to that
    // id.
    constexpr int leagues = static_cast<int>(Zub::Service::LeagueId::Champion);
    constexpr int divisions = static_cast<int>(Zub::Service::DivisionId::Division1);
    const struct {
        const char* name;
        int count;
        Vector2 room;
        float height;
        void (*paint)(Painting&, int index);
    } families[] = {
        {"Icons/Rank/", RankCount, PlainRoom, 64, &PaintRank},
        {"Ranks/", RankCount, PlainRoom, 200, &PaintRank},
        {"Icons/League/", leagues, WingedRoom, 72, &PaintLeague},
        {"LeagueIcons/", leagues, WingedRoom, 196, &PaintLeague},
        {"Icons/Division/", divisions, PlainRoom, 120, &PaintDivision},
        {"Icons/Place/", 3, PlainRoom, 120, &PaintPlace},
        {"Squads/menu-squad-", EmblemCount, PlainRoom, 96, &PaintEmblem},
    };
    for (const auto& family : families) {
        for (int i = 0; i < family.count; ++i) {
            // The number and the painter are captured by value, since the table is gone by the
            // time a badge is painted.
            EnterBadge(family.name + std::to_string(i + 1), family.room, family.height,
                       [i, paint = family.paint](Painting& painting) { paint(painting, i); });
        }
    }
    EnterBadge("Icons/BigVIP", WingedRoom, 160, &PaintVip);
    EnterBadge("Icons/Star", PlainRoom, 48,
               [](Painting& painting) { PaintStar(painting, {0, 0.08f}, 1, Hue::Gold, 0.24f); });
}

} // namespace Olvex::Content::Pictures
