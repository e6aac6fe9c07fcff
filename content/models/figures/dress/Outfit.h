// The parts of a figure: its build, its colours, and the pieces that it wears.
#pragma once

#include <vector>

#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/figures/Skeleton.h"

namespace Olvex::Content {

// The colours that change with the chosen skin.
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
        Veteran, // wears plates with brass
        Invader  // wears rags and scrap metal
    };

    float build = 1; // 0.88 is slim, 1.35 very broad; the skeleton is the same for all
    Paint skin = 0xe3a679;
    Paint hair = 0x35271f;
    Sleeves sleeves = Sleeves::Long;
    Uniform uniform = {};
    Rank rank = Rank::Regular;
    float frown = 12; // how much the eyebrows slant, in degrees
};

// A function that models something to wear, relative to its bone, for a figure of normal build.
using Piece = void (*)(Model& model, const Look& look);

struct Outfit {
    Look look;
    std::vector<Piece> head = {};
    std::vector<Piece> chest = {};
    std::vector<Piece> hips = {};
};

// Models the whole figure, attached to the joints of the skeleton.
void AddFigure(Model& model, const Outfit& outfit);

// Models a single piece, in the size that it has on this bone of a figure with that look.
void AddPiece(Model& model, Bone bone, Piece piece, const Look& look);

// ---- Helpers for pieces ----

namespace Palette {
constexpr Paint Armour = 0x4a505c; // of veterans
constexpr Paint Rust = 0x96532f;   // of invaders
} // namespace Palette

// Distributes `count` things around the y axis. `gap` degrees on both sides of the front are left free.
void Around(Model& model, int count, float gap, const std::function<void(int index)>& thing);

// A rectangular outline for a decal.
std::vector<Vector2> Oblong(const Vector2& center, const Vector2& size);

// A box whose front is smaller than its back. On small things it looks as good as a bevel, with a quarter of the
// triangles.
void AddPad(Model& model, const Vector3& center, const Vector3& size, Paint paint, float slope = 0.012f);

} // namespace Olvex::Content
