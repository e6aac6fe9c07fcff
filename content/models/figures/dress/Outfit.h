// What a figure is made of: a build, a few colours, and the pieces that he wears.
#pragma once

#include <vector>

#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// The colours that a skin changes.
struct Uniform {
    Paint shirt;
    Paint trousers;
    Paint vest;
    Paint trim; // boots, belts and straps
};

struct Look {
    enum class Sleeves : uint8_t { Long, Rolled, Bare, Metal };
    enum class Rank : uint8_t {
        Regular,
        Veteran, // in plates with brass
        Invader  // in rags and scrap
    };

    float build = 1; // 0.88 is slim, 1.35 a giant; the skeleton is the same for all
    Paint skin = 0xe3a679;
    Paint hair = 0x35271f;
    Sleeves sleeves = Sleeves::Long;
    Uniform uniform = {};
    Rank rank = Rank::Regular;
    float frown = 12; // degrees by which the brows slant
};

// Something that is worn, modelled about its bone for a figure of common build.
using Piece = void (*)(Model& model, const Look& look);

struct Outfit {
    Look look;
    std::vector<Piece> head = {};
    std::vector<Piece> chest = {};
    std::vector<Piece> hips = {};
};

// The whole figure, for the joints of the skeleton.
void AddFigure(Model& model, const Outfit& outfit);

// A piece alone, as large as it is on this bone of a figure with that look.
void AddPiece(Model& model, Bone bone, Piece piece, const Look& look);

// ---- What pieces are made with ----

namespace Palette {
constexpr Paint Armour = 0x4a505c; // of veterans
constexpr Paint Rust = 0x96532f;   // of invaders
} // namespace Palette

// Each of so many things in a turn of its own about the y axis; `gap` degrees to each side of the front stay free.
void Around(Model& model, int count, float gap, const std::function<void(int index)>& thing);

// A rectangle, for a decal.
std::vector<Vector2> Oblong(const Vector2& center, const Vector2& size);

// A box whose front is smaller than its back: as good as a bevel on a small thing, for a quarter of the triangles.
void AddPad(Model& model, const Vector3& center, const Vector3& size, Paint paint, float slope = 0.012f);

} // namespace Olvex::Content
