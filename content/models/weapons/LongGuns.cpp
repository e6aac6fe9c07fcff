// The models of rifles, machine guns, shotguns and grenade launchers. Each is a row in a table of parts and lengths.
#include "content/models/weapons/Gunsmith.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Liveries;
using Game::WeaponNames;

namespace {

// These enums are unscoped and share one scope with each other and with the names that "using enum
// WeaponNames" brings in. A new enumerator must differ from all of them, which is why the empty
// choices are called NoStock, NoFeed and Nothing.
enum Receiver { Stamped, Railed, Boxy, Carved, Shell, Motor };
enum Stock { NoStock, Full, Sliding, Wire, Pierced, Bullpup, Padded };
enum Guard { Plain, Vented, Pump, Jacket, Wedge, Fat };
enum Feed { NoFeed, Straight, Curved, Stick, Short, Drum, Belt, Pan, Cylinder, Cell, Tubular };
enum Sight { Bead, Iron, Handle, Dot, Holo, Scope, Telescope, Ladder };
enum Muzzle { Bare, Brake, Cone, Silencer, Hammer, Twin, Prongs, Cluster, Bore, Triple };
enum Extra { Nothing, Bipod, Post, Bayonet, Torch, Launcher, Saddle, Coils, Lever };

// The rows of the table fill these fields by position, so a new field or another order means
// changing every row. The three lengths follow each other from the grip forward: for Ak47 the body
// ends at .20, the guard at .38 and the barrel at .58.
struct Gun {
    WeaponNames id;
    Receiver receiver;
    Stock stock;
    Guard guard;
    Feed feed;
    Sight sight;
    Muzzle muzzle;
    Extra extra;
    float bodyLength; // from the grip to the hand guard
    float guardLength;
    float barrelLength; // the part in front of the hand guard
    float bulk;         // 1 for a normal rifle
    Livery livery;
};

using enum WeaponNames;

// clang-format off
constexpr Gun Guns[] = {
    // Assault rifles
    {Ak47,         Stamped, Full,    Plain,  Curved,   Iron,      Bare,     Nothing,  .20f, .18f, .20f, 1,     Timber},
    {G3,           Stamped, Full,    Vented, Short,    Iron,      Cone,     Bayonet,  .21f, .27f, .12f, 1,     Army},
    {M4,           Railed,  Sliding, Vented, Straight, Dot,       Brake,    Nothing,  .19f, .22f, .14f, 1,     Desert},
    {M16,          Railed,  Full,    Jacket, Straight, Handle,    Brake,    Nothing,  .19f, .26f, .19f, 1,     Black},
    {Scarh,        Railed,  Padded,  Vented, Short,    Holo,      Hammer,   Post,     .22f, .22f, .15f, 1.1f,  Dune},
    {Scv,          Shell,   Bullpup, Plain,  Curved,   Scope,     Brake,    Post,     .16f, .16f, .20f, 1.1f,  Forest},
    {DragonFly,    Shell,   Wire,    Wedge,  Curved,   Holo,      Prongs,   Nothing,  .20f, .22f, .16f, 1,     Lagoon},
    {SAR17,        Railed,  Pierced, Vented, Straight, Dot,       Silencer, Launcher, .20f, .22f, .20f, 1.05f, Urban},
    {A4,           Shell,   Bullpup, Wedge,  Straight, Handle,    Hammer,   Torch,    .18f, .24f, .12f, 1.2f,  Arctic},
    {ScionSR,      Shell,   Padded,  Wedge,  Drum,     Scope,     Cone,     Bayonet,  .22f, .24f, .14f, 1.1f,  Royal},
    // Submachine guns
    {MP5,          Stamped, Sliding, Plain,  Curved,   Iron,      Bare,     Nothing,  .17f, .13f, .07f, .92f,  Black},
    {AK74,         Stamped, Wire,    Plain,  Curved,   Bead,      Cone,     Nothing,  .18f, .12f, .11f, .96f,  Plum},
    {MP7,          Railed,  NoStock, Vented, Stick,    Dot,       Brake,    Post,     .12f, .13f, .08f, 1,     Desert},
    {UZI,          Boxy,    Wire,    Plain,  Stick,    Iron,      Bare,     Nothing,  .13f, .09f, .08f, 1,     Wasp},
    {G36C,         Railed,  Pierced, Vented, Straight, Handle,    Cone,     Nothing,  .18f, .14f, .07f, 1,     Army},
    {SN6,          Boxy,    Sliding, Jacket, Stick,    Holo,      Silencer, Torch,    .14f, .10f, .19f, 1,     Night},
    {RSPN101,      Shell,   Bullpup, Wedge,  Cell,     Dot,       Brake,    Nothing,  .14f, .14f, .07f, 1.1f,  Rescue},
    {SM3,          Boxy,    Full,    Jacket, Drum,     Bead,      Hammer,   Post,     .19f, .14f, .10f, .95f,  Parade},
    // Machine guns
    {MG42,         Stamped, Full,    Jacket, Belt,     Iron,      Cone,     Bipod,    .24f, .38f, .12f, 1.2f,  Walnut},
    {RPK,          Stamped, Full,    Plain,  Drum,     Iron,      Bare,     Bipod,    .22f, .20f, .36f, 1.15f, Birch},
    {M240,         Boxy,    Full,    Vented, Belt,     Handle,    Brake,    Bipod,    .26f, .20f, .30f, 1.3f,  Black},
    {Ultramax,     Railed,  Wire,    Vented, Drum,     Dot,       Hammer,   Post,     .24f, .26f, .22f, 1.3f,  Desert},
    {MK60,         Shell,   Sliding, Wedge,  Belt,     Holo,      Twin,     Bipod,    .24f, .28f, .24f, 1.4f,  Urban},
    {G3A3,         Stamped, Padded,  Fat,    Pan,      Bead,      Cone,     Bipod,    .22f, .36f, .20f, 1.2f,  Forest},
    // Miniguns
    {Heavy,        Motor,   NoStock, Fat,    Drum,     Handle,    Cluster,  Nothing,  .24f, .12f, .50f, 1.9f,  Wasp},
    {Xotbr16,      Shell,   NoStock, Wedge,  Belt,     Bead,      Cluster,  Post,     .24f, .30f, .38f, 2,     Arctic},
    // Sniper rifles
    {Springfield,  Carved,  Full,    Plain,  NoFeed,   Scope,     Bare,     Nothing,  .20f, .42f, .20f, .88f,  Timber},
    {Dragonov,     Stamped, Pierced, Vented, Short,    Scope,     Cone,     Nothing,  .22f, .25f, .42f, .88f,  Birch},
    {M24,          Carved,  Full,    Plain,  NoFeed,   Telescope, Brake,    Bipod,    .20f, .28f, .44f, .92f,  Army},
    {Kusanagi,     Railed,  Wire,    Jacket, Short,    Scope,     Silencer, Nothing,  .20f, .26f, .46f, .9f,   Night},
    {Fantom,       Carved,  Pierced, Plain,  Short,    Telescope, Hammer,   Bipod,    .20f, .24f, .50f, .98f,  Arctic},
    {Synergy,      Shell,   Padded,  Wedge,  Cell,     Scope,     Prongs,   Coils,    .20f, .26f, .46f, .95f,  Lagoon},
    {MK2,          Boxy,    Padded,  Vented, Straight, Telescope, Hammer,   Bipod,    .24f, .38f, .40f, 1.15f, Dune},
    {Winch20,      Carved,  Full,    Plain,  Tubular,  Telescope, Bare,     Lever,    .17f, .20f, .42f, .86f,  Parade},
    // Shotguns
    {M1014,        Railed,  Sliding, Plain,  Tubular,  Iron,      Bare,     Saddle,   .18f, .22f, .18f, 1.12f, Black},
    {W97,          Carved,  Full,    Pump,   Tubular,  Bead,      Bare,     Bayonet,  .17f, .20f, .20f, 1.1f,  Timber},
    {Remington870, Stamped, Full,    Pump,   Tubular,  Bead,      Hammer,   Saddle,   .18f, .19f, .22f, 1.12f, Forest},
    {SuperNova,    Stamped, NoStock, Pump,   Tubular,  Dot,       Cone,     Nothing,  .18f, .18f, .14f, 1.2f,  Rescue},
    {Marshall,     Boxy,    Full,    Vented, Drum,     Handle,    Hammer,   Nothing,  .20f, .20f, .12f, 1.3f,  Desert},
    {Replica,      Carved,  Full,    Plain,  NoFeed,   Bead,      Twin,     Nothing,  .14f, .16f, .32f, 1.15f, Walnut},
    {AShot,        Stamped, Wire,    Jacket, Cylinder, Dot,       Brake,    Post,     .22f, .16f, .10f, 1.2f,  Urban},
    {EL10,         Shell,   Bullpup, Pump,   Cell,     Holo,      Twin,     Torch,    .16f, .20f, .12f, 1.3f,  Night},
    {ARX,          Shell,   Pierced, Wedge,  Curved,   Bead,      Triple,   Saddle,   .20f, .18f, .18f, 1.3f,  Royal},
    // Grenade launchers
    {CornerShot,   Stamped, Wire,    Fat,    NoFeed,   Iron,      Bore,     Post,     .14f, .14f, .14f, 1.2f,  Desert},
    {M79,          Carved,  Full,    Plain,  NoFeed,   Ladder,    Bore,     Nothing,  .14f, .17f, .22f, 1.25f, Timber},
    {M320,         Railed,  Sliding, Fat,    Cylinder, Dot,       Bore,     Post,     .24f, .08f, .18f, 1.4f,  Army},
    {ITAG,         Boxy,    Bullpup, Vented, Drum,     Ladder,    Bore,     Nothing,  .20f, .16f, .16f, 1.45f, Urban},
    {TitanTriple,  Boxy,    Full,    Fat,    NoFeed,   Holo,      Triple,   Post,     .16f, .12f, .28f, 1.8f,  Wasp},
    {DpPulse,      Shell,   Pierced, Wedge,  Cell,     Dot,       Bore,     Coils,    .18f, .14f, .26f, 1.5f,  Arctic},
};
// clang-format on

constexpr float Axis = 0.09f; // of the barrel, above the grip
// The back end of most receivers. The stocks start here or a little in front of it, so that they
// join without a gap.
constexpr float Rear = -0.09f;
constexpr Paint Lens = 0x8fe3f0;

// Builds a gun from the back to the front.
class Assembly {
public:
    // Keeps references to both arguments, so they have to outlive the object.
    Assembly(WeaponDraft& draft, const Gun& gun) : draft_(draft), gun_(gun) {}

    void Build();

private:
    void AddReceiver();
    void AddStock();
    void AddGuard();
    void AddFeed();
    void AddSight();
    // The radius is that of the front end; the back end is a little narrower.
    void AddScope(float length, float radius);
    void AddMuzzle();
    void AddExtra();
    // x and up shift the barrel sideways and upwards from the axis, for guns with several.
    void AddBarrel(float radius, float x = 0, float up = 0);
    void AddCap(const std::vector<Vector2>& profile, Paint paint); // radii, and distances from the muzzle

    // The members below are initialised in the order of their declaration, and each is computed
    // from earlier ones. draft_ and gun_ have to stay first, and body_, front_ and tip_ in this
    // order.
    WeaponDraft& draft_;
    const Gun& gun_;
    Model& m_ = draft_.body;

    const Paint metal_ = gun_.livery.metal;
    const Paint furniture_ = gun_.livery.furniture;
    const Paint accent_ = gun_.livery.accent;

    // Bulk scales thickness only, never the lengths. A bulk of 1 gives a width of .06, a bore of
    // .017 and a top at .13; the 1.2 of MG42 gives .072, .0204 and .138.
    const float width_ = .06f * gun_.bulk;
    const float bore_ = .017f * gun_.bulk;
    const float top_ = Axis + .04f * gun_.bulk;
    // From here on these are positions along the gun, measured from the grip: the ends of the
    // receiver, of the hand guard and of the barrel.
    const float body_ = gun_.bodyLength;
    const float front_ = body_ + gun_.guardLength;
    const float tip_ = front_ + gun_.barrelLength;
};

// The steps share only the constants of the class, and none reads what another has built. The
// measures come from the same constants, so they stay right when a row changes. For a triple
// muzzle AddMuzzle also fills the list of muzzles.
void Assembly::Build() {
    AddReceiver();
    AddStock();
    AddGuard();
    AddFeed();
    AddSight();
    AddMuzzle();
    AddExtra();
    draft_.measures.foreGrip = {-.01f, .02f, body_ + .06f};
    draft_.measures.muzzle = {0, Axis, tip_};
    // On the side face of the receiver, hence half the width.
    draft_.measures.shellPort = {width_ / 2, Axis + .015f, .09f};
}

void Assembly::AddReceiver() {
    // A carved receiver reaches down to -.045 and forms its own grip. With a pierced stock it gets
    // a pistol grip all the same, as for Fantom, because that stock leaves a gap behind the grip.
    if (gun_.receiver != Carved || gun_.stock == Pierced) AddPistolGrip(m_, furniture_(.82f), metal_);
    switch (gun_.receiver) {
        case Stamped:
            m_.Slab({{Rear, .04f}, {Rear, top_ - .03f}, {-.04f, top_}, {body_, top_}, {body_, .03f}}, width_, metal_,
                    .01f);
            AddMark(m_, Patch({.02f, .066f}, {.1f, .012f}, .01f), width_, accent_);
            break;
        case Railed:
            m_.Slab({{Rear, .05f}, {Rear, top_}, {body_, top_}, {body_, .01f}, {.08f, .01f}, {.07f, .04f}}, width_,
                    metal_);
            // The rail runs from -.05 to 3 cm before the end of the guard, whatever the lengths.
            // For M4 front_ is .41, so the centre is .165 and the length .43, which spans -.05 to
            // .38.
            m_.Block({0, top_ + .006f, (front_ - .08f) / 2}, {.03f, .016f, front_ + .02f}, metal_(.7f));
            AddMark(m_, Patch({-.01f, .085f}, {.09f, .03f}, .02f), width_, accent_);
            break;
        case Boxy:
            // A patch is given by its centre and size. These work out to a box from -.11 to body_,
            // and from .025 up to 1 cm above top_.
            m_.Slab(Patch({(body_ - .11f) / 2, (top_ + .035f) / 2}, {body_ + .11f, top_ - .015f}), width_, metal_,
                    .01f);
            AddMark(m_, Patch({body_ / 2 - .04f, .062f}, {body_ * .9f, .022f}), width_, furniture_);
            break;
        case Carved:
            m_.Slab({{-.1f, .0f}, {Rear, .085f}, {body_, .085f}, {body_, .035f}, {.02f, .025f}, {-.04f, -.045f}},
                    width_, furniture_, .01f);
            m_.Hull({{-.05f, width_ * .8f, .06f, Axis + .008f}, {body_, width_ * .8f, .07f, Axis + .006f}}, metal_);
            // A trigger guard of its own, since the usual one comes with the pistol grip that most
            // carved guns lack.
            m_.Slab({{.01f, .03f}, {.08f, .03f}, {.065f, -.015f}, {.02f, -.02f}}, .014f, metal_);
            m_.Rod({0, .11f, 0}, {width_, .07f, -.01f}, .006f, .014f, accent_, 4);
            // Returns instead of breaking, so that the dark mark after the switch isn't added.
            // Motor does the same.
            return;
        case Shell:
            // The paints change places here: the shell has the colour of the furniture and its
            // mark that of the metal. It is also a tenth wider than other receivers, so its marks
            // need the same factor.
            m_.Slab(
                {{Rear - .02f, .045f}, {Rear, top_ + .012f}, {body_, top_ + .012f}, {body_ + .02f, .02f}, {.07f, .02f}},
                width_ * 1.1f, furniture_, .012f);
            AddMark(m_, Patch({.05f, .062f}, {body_ * .9f, .03f}, -.02f), width_ * 1.1f, metal_);
            AddMark(m_, Patch({-.02f, Axis + .018f}, {.09f, .014f}, .014f), width_ * 1.1f, accent_);
            break;
        case Motor:
            // The sizes are fixed and ignore width_, so bulk doesn't change this housing.
            m_.Hull({{-.14f, .1f, .1f, Axis}, {-.08f, .14f, .15f, Axis}, {body_, .14f, .15f, Axis}}, metal_(1.3f));
            return;
    }
    // The factor has to stay above the 1.1 of Shell, the widest receiver that gets here, or the
    // mark would vanish inside it.
    AddMark(m_, Patch({.11f, Axis + .014f}, {.07f, .018f}), width_ * 1.12f, Hollow);
}

void Assembly::AddStock() {
    const float width = width_ * .88f;
    // Takes the lower and upper height of the butt and turns them into a centre and a size. For
    // Full, -.048 and .103 give .0275 and .151. The pad stands out 3 mm on either side of the
    // stock.
    const auto pad = [&](float z, float from, float to) {
        m_.Block({0, (from + to) / 2, z}, {width + .006f, to - from, .022f}, Rubber);
    };
    switch (gun_.stock) {
        case NoStock:
            // The cap is 4 cm deep and centred 2 cm behind Rear, so its front face meets the back
            // of the receiver exactly.
            m_.Block({0, Axis, Rear - .02f}, {width * .8f, .06f, .04f}, metal_(.8f));
            break;
        case Full: {
            // The upper edge of the stock where it joins the receiver. A carved receiver is .085
            // high at its back, and this has to match it, or a step would show.
            const float neck = gun_.receiver == Carved ? .085f : .115f;
            m_.Slab({{Rear + .01f, neck}, {-.31f, .1f}, {-.31f, -.045f}, {-.16f, .02f}, {Rear + .01f, neck - .08f}},
                    width, furniture_, .01f);
            pad(-.318f, -.048f, .103f);
            break;
        }
        case Sliding:
            // The tube runs from -.2 to -.08, so it ends 1 cm inside the receiver. The sliding
            // part begins at -.15, which leaves a piece of the tube in view.
            AddTube(m_, {0, Axis, -.2f}, .12f, .022f, metal_, 4);
            m_.Slab({{-.15f, .125f}, {-.29f, .125f}, {-.29f, -.025f}, {-.255f, -.025f}, {-.22f, .045f}, {-.15f, .06f}},
                    width, furniture_);
            pad(-.298f, -.03f, .128f);
            break;
        case Wire:
            m_.Slab({{Rear, .12f}, {-.3f, .12f}, {-.3f, .096f}, {Rear, .096f}}, .024f, metal_(1.2f));
            m_.Slab({{Rear, .075f}, {-.3f, .005f}, {-.3f, -.02f}, {Rear, .05f}}, .024f, metal_(1.2f));
            // The plate reaches from -.32 to -.29, and so takes in the ends of both arms at -.3.
            m_.Block({0, .05f, -.305f}, {width, .16f, .03f}, furniture_);
            break;
        case Pierced:
            // clang-format off
            m_.Slab({{Rear, .12f}, {-.31f, .125f}, {-.31f, -.05f}, {-.03f, -.075f}, {-.04f, -.04f}, {-.23f, -.01f},
                     {-.23f, .055f}, {Rear, .06f}}, width, furniture_);
            // clang-format on
            pad(-.318f, -.054f, .128f);
            break;
        // Has the full width of the receiver and reaches 2 cm into it, because AddFeed puts the
        // magazine of such a gun under this part.
        case Bullpup:
            m_.Slab({{Rear + .02f, top_ + .005f}, {-.3f, top_}, {-.3f, -.04f}, {-.24f, -.04f}, {Rear + .02f, .025f}},
                    width_, furniture_(.92f), .012f);
            pad(-.308f, -.04f, top_);
            break;
        case Padded:
            m_.Slab({{Rear, .11f}, {-.31f, .11f}, {-.31f, -.05f}, {-.19f, -.05f}, {-.17f, .045f}, {Rear, .05f}}, width,
                    furniture_);
            // The cheek rest spans .11 to .15 in height, so it stands right on the upper edge of
            // the stock.
            m_.Block({0, .13f, -.215f}, {width + .008f, .04f, .12f}, metal_);
            pad(-.32f, -.06f, .125f);
            break;
    }
}

void Assembly::AddGuard() {
    const float length = gun_.guardLength;
    // Draws three marks at a quarter, half and three quarters of the guard. For M4, with a guard
    // of .22 that starts at .19, they are at .245, .3 and .355. The width has to be at least that
    // of the guard at this height for them to show.
    const auto slots = [&](float width, float y, float lean, Paint paint) {
        for (const float share : {.25f, .5f, .75f}) {
            AddMark(m_, Patch({body_ + length * share, y}, {length * .15f, .018f * gun_.bulk}, lean), width, paint);
        }
    };
    switch (gun_.guard) {
        case Plain: {
            // On a carved gun the guard lies lower and is shallower, so that the barrel shows
            // above it. For Springfield the guard's top is at about .098 and the barrel's at .105.
            const float y = gun_.receiver == Carved ? Axis - .022f : Axis - .006f;
            const float depth = gun_.receiver == Carved ? width_ * 1.15f : width_ * 1.6f;
            m_.Hull({{body_, width_ * 1.12f, depth, y}, {front_, width_ * .95f, depth * .8f, y + .006f}}, furniture_);
            m_.Block({0, y + .012f, front_}, {width_ * .9f, depth * .9f, .018f}, metal_);
            break;
        }
        case Vented:
            m_.Hull({{body_, width_ * 1.1f, width_ * 1.5f, Axis - .004f}, {front_, width_ * 1.1f, width_ * 1.3f, Axis}},
                    furniture_, .2f);
            slots(width_ * 1.1f, Axis, .01f, Hollow);
            break;
        case Pump:
            // The pump is centred at .045, around the tube that a Tubular feed lays at .048. It
            // starts 2 cm in front of the receiver, which leaves part of the tube in view.
            m_.Hull({{body_ + .02f, width_ * 1.15f, width_, .045f}, {front_, width_ * 1.15f, width_, .045f}},
                    furniture_);
            slots(width_ * 1.15f, .045f, 0, furniture_(.55f));
            break;
        case Jacket:
            AddTube(m_, {0, Axis, body_}, length, width_ * .62f, metal_(1.3f), 8);
            slots(width_ * 1.15f, Axis, 0, Hollow);
            break;
        case Wedge:
            // The upper edge ends 3 cm beyond front_ and the lower one 3 cm before it, which gives
            // the slanted nose. The marks below lean as well.
            m_.Slab({{body_, top_}, {front_ + .03f, top_ - .012f}, {front_ - .03f, .04f}, {body_, .02f}}, width_,
                    furniture_(.9f), .012f);
            slots(width_, Axis, .022f, accent_);
            break;
        case Fat:
            // The profile gives radii and distances from body_. The guard keeps its radius up to
            // the last 3 cm and narrows there.
            AddTurned(m_, {0, Axis, body_},
                      {{width_ * .76f, 0}, {width_ * .76f, length - .03f}, {width_ * .55f, length}}, furniture_, 8);
            break;
    }
}

void Assembly::AddFeed() {
    // Magazines go into their own model, not into the body that m_ stands for. Only Tubular uses
    // m_, as its tube is fixed to the gun.
    Model& m = draft_.magazine;
    // The front or rear edge of the well moves with the stock: behind the grip for a bullpup, in
    // front of it otherwise. Stick, Belt, Pan and Cylinder have fixed places and ignore it.
    const float z = gun_.stock == Bullpup ? -.19f : .09f;
    const Paint paint = gun_.receiver == Shell ? metal_ : metal_(1.25f);
    // The mouth is at .04, inside the receiver, and rake carries the bottom forward. The accent
    // mark is placed from the depth, so it stays near the bottom: a depth of .135 puts it between
    // -.129 and -.109.
    const auto box = [&](float depth, float rake) {
        m.Slab({{z, .04f}, {z + .075f, .04f}, {z + .075f + rake, -depth}, {z + rake, -depth - .01f}}, .038f, paint);
        AddMark(m, Patch({z + .037f + rake, .016f - depth}, {.075f, .02f}), .038f, accent_);
    };
    switch (gun_.feed) {
        case NoFeed:
            break;
        case Straight:
            box(.135f, .02f);
            break;
        case Short:
            box(.06f, .006f);
            break;
        case Curved:
            // clang-format off
            m.Slab({{z, .04f}, {z + .07f, .04f}, {z + .09f, -.06f}, {z + .15f, -.14f}, {z + .09f, -.19f},
                    {z + .02f, -.09f}}, .038f, paint);
            // clang-format on
            break;
        case Stick:
            // This one goes into the pistol grip, so it starts at -.05, at the same place as the
            // magazine of a handgun.
            m.Slab({{-.045f, -.05f}, {0, -.05f}, {-.025f, -.2f}, {-.07f, -.19f}}, .032f, paint);
            break;
        case Drum: {
            // The centre lies one radius below .04, so the drum's top stays at that height however
            // large it gets. RPK, with a bulk of 1.15, has a radius of .0879 and its centre at
            // -.0479.
            const float radius = .058f + .026f * gun_.bulk;
            AddAxle(m, {0, .04f - radius, z + .06f}, width_ * 1.2f, radius, gun_.receiver == Motor ? Olive : paint, 8);
            AddMark(m, Patch({z + .06f, .04f - radius}, {.04f, .04f}), width_ * 1.2f, accent_);
            break;
        }
        case Belt:
            m.Block({0, -.045f, .16f}, {width_ + .06f, .14f, .13f}, Olive);
            m.Block({0, .022f, .16f}, {width_ + .07f, .024f, .14f}, Olive(.75f));
            AddMark(m, Patch({.16f, -.045f}, {.08f, .026f}), width_ + .06f, Hazard);
            // The rounds climb the side of the receiver, from just above the lid of the box at
            // .034.
            for (const float y : {.052f, .076f, .1f})
                AddMark(m, Patch({.16f, y}, {.085f, .016f}), width_ * 1.2f, Brass);
            break;
        case Pan:
            // The pan lies flat on the receiver, so its profile starts from top_ and grows
            // upwards.
            m.At({0, top_, .12f}, {}, [&] { m.Lathe({{.12f, 0}, {.12f, .04f}, {.02f, .056f}}, paint, 8); });
            break;
        case Cylinder:
            AddTube(m, {0, .045f, .08f}, .14f, width_ * 1.08f, furniture_(.85f), 8);
            AddMark(m, Patch({.15f, .045f}, {.1f, .026f}), width_ * 2, Hollow);
            break;
        case Cell:
            m.Block({0, -.005f, z + .05f}, {.05f, .09f, .1f}, metal_);
            AddMark(m, Patch({z + .05f, -.015f}, {.07f, .036f}), .05f, accent_);
            break;
        case Tubular:
            // Ends 7 cm before the muzzle. For W97 it starts at .17 and is .33 long, so it stops
            // at .5 of .57. The magazine's model stays empty.
            AddTube(m_, {0, .048f, body_}, tip_ - body_ - .07f, bore_, metal_(1.25f));
            break;
    }
}

void Assembly::AddSight() {
    // The foot is at the height of the axis, inside the barrel or the guard, so the blade never
    // floats. Height is measured from the grip, not from the foot.
    const auto blade = [&](float z, float height) {
        m_.Slab({{z - .025f, Axis}, {z + .025f, Axis}, {z + .018f, height}, {z + .002f, height}}, .014f, metal_);
    };
    switch (gun_.sight) {
        case Bead:
            blade(front_ - .02f, top_ + .016f);
            break;
        case Iron:
            // The front sight stands at 45 percent of the free barrel. For Ak47 that is .38 + .45
            // * .2 = .47.
            blade(Math::Lerp(front_, tip_, .45f), top_ + .035f);
            m_.Block({0, top_ + .01f, body_ - .04f}, {.03f, .026f, .04f}, metal_(.8f));
            break;
        case Handle: {
            // The outline goes up, along and down again, then returns at low, which leaves an
            // opening under the handle. For M16 it lies between .13 and .173.
            const float high = top_ + .065f, low = high - .022f, end = body_ + .01f;
            // clang-format off
            m_.Slab({{-.06f, top_}, {-.05f, high}, {end - .04f, high}, {end, top_}, {end - .03f, top_},
                     {end - .055f, low}, {-.02f, low}, {-.02f, top_}}, .026f, metal_(1.1f));
            // clang-format on
            break;
        }
        case Dot:
            m_.Block({0, top_ + .015f, .07f}, {.026f, .04f, .05f}, Rubber);
            AddTube(m_, {0, top_ + .052f, .025f}, .09f, .028f, Rubber);
            // The tube starts at .025 and is .09 long, so the disc closes its front end. A change
            // of either has to move the disc.
            AddDisc(m_, {0, top_ + .052f, .115f}, .02f, Amber);
            break;
        case Holo:
            // clang-format off
            m_.Slab({{.01f, top_}, {.01f, top_ + .036f}, {.06f, top_ + .036f}, {.075f, top_ + .08f},
                     {.12f, top_ + .08f}, {.12f, top_}}, .048f, Rubber);
            // clang-format on
            AddDisc(m_, {0, top_ + .052f, .12f}, .024f, Lens, 4);
            break;
        case Scope:
            AddScope(.24f, .033f);
            break;
        case Telescope:
            AddScope(.36f, .044f);
            break;
        case Ladder:
            // The tall leaf stands where the guard begins, and the blade near the muzzle serves as
            // its front sight.
            m_.Slab({{body_, top_ - .02f},
                     {body_ + .03f, top_ - .02f},
                     {body_ + .01f, top_ + .1f},
                     {body_ - .004f, top_ + .1f}},
                    .036f, metal_(1.2f));
            blade(tip_ - .05f, top_ + .04f);
            break;
    }
}

void Assembly::AddScope(float length, float radius) {
    // The height leaves 22 mm between the receiver and the wide front end, whatever the radius.
    // The eyepiece is always at -.06, so a longer scope grows forward: Scope ends at .18 and
    // Telescope at .30.
    const Vector3 eye(0, top_ + radius + .022f, -.06f);
    m_.Block({0, top_ + .01f, eye.z + length * .42f}, {.02f, .06f, length * .3f}, metal_);
    AddTurned(
        m_, eye,
        {{radius * .85f, 0}, {.02f, length * .22f}, {.022f, length * .62f}, {radius, length * .8f}, {radius, length}},
        Rubber);
    AddDisc(m_, eye + Vector3(0, 0, length), radius * .78f, Lens);
}

void Assembly::AddBarrel(float radius, float x, float up) {
    // The barrel starts at body_, inside the guard, and not at front_. Guards that are open or
    // narrow would otherwise show a gap.
    AddTube(m_, {x, Axis + up, body_}, tip_ - body_, radius, metal_);
    AddDisc(m_, {x, Axis + up, tip_}, radius * .68f, Hollow);
}

// The last point of the profile has to be at distance 0, because the dark disc sits at tip_ and
// takes its size from that point's radius. An empty profile isn't allowed, since back() is read.
// The barrel stops 1 cm short, so that it doesn't show through the disc.
void Assembly::AddCap(const std::vector<Vector2>& profile, Paint paint) {
    AddTube(m_, {0, Axis, body_}, tip_ - body_ - .01f, bore_, metal_);
    AddTurned(m_, {0, Axis, tip_}, profile, paint);
    AddDisc(m_, {0, Axis, tip_}, profile.back().x * .62f, Hollow);
}

void Assembly::AddMuzzle() {
    switch (gun_.muzzle) {
        case Bare:
            AddBarrel(bore_);
            break;
        case Brake:
            AddCap({{bore_ * 1.6f, -.07f}, {bore_ * 1.6f, 0}}, Rubber);
            break;
        case Cone:
            AddCap({{bore_ * 1.1f, -.08f}, {bore_ * 2, 0}}, metal_(1.3f));
            break;
        case Silencer:
            AddCap({{bore_ * 2.1f, -.18f}, {bore_ * 2.1f, 0}}, Rubber(1.2f));
            break;
        case Hammer:
            AddBarrel(bore_);
            // The block ends 2 mm behind the tip, so it leaves the barrel's end and its dark disc
            // in view.
            m_.Block({0, Axis, tip_ - .042f}, {bore_ * 3.8f, bore_ * 3, .08f}, metal_(1.3f));
            AddMark(m_, Patch({tip_ - .042f, Axis}, {.04f, bore_ * 1.5f}), bore_ * 3.8f, Hollow);
            break;
        case Twin:
            // The barrels lie one above the other, their centres 1.8 bores apart. Each has a
            // radius of 1.05 bores, so they overlap slightly and look joined. The single muzzle in
            // the measures is the point between them.
            for (const float up : {.9f, -.9f}) AddBarrel(bore_ * 1.05f, 0, up * bore_);
            break;
        case Prongs:
            // The inner tube ends 5 cm before the tip, so that the two prongs reach beyond it. For
            // DragonFly it runs from .39 to .53 and the prongs end at .58.
            AddTube(m_, {0, Axis, front_ - .03f}, tip_ - front_ - .02f, bore_ * .7f, accent_, 4);
            for (const float up : {-1.0f, 1.0f}) {
                m_.Slab({{front_ - .05f, Axis + up * .018f},
                         {tip_, Axis + up * .018f},
                         {tip_ - .05f, Axis + up * .036f},
                         {front_ - .05f, Axis + up * .042f}},
                        .03f, metal_);
            }
            break;
        case Cluster: {
            // The barrels go into a model of their own. Its coordinates count back from the front
            // end of the barrels, on their common axis, and not from the grip. For Heavy the tubes
            // run from -.53 to 0.
            Model& m = draft_.barrels;
            const float length = gun_.barrelLength;
            AroundBarrel(m, 5, [&] { AddTube(m, {0, .045f, -length - .03f}, length + .03f, .019f, Steel(.85f), 4); });
            // The ring has to enclose the tubes, which reach .045 + .019 = .064 from the axis.
            AddTube(m, {0, 0, -.1f}, .05f, .076f, Rubber, 8);
            break;
        }
        case Bore:
            // The first distance leads back to body_, so the wide tube covers the whole length
            // through the guard. For M79 it is .14 - .53 = -.39. The radii are fixed and don't
            // grow with bulk.
            AddCap({{.046f, body_ - tip_}, {.046f, -.05f}, {.058f, -.045f}, {.058f, 0}}, metal_(1.15f));
            break;
        case Triple:
            // The offsets are in radii of one barrel, so the lower two just touch. For ARX the
            // radius is about .0276, which puts the upper barrel at .1204 and the lower ones at
            // .0734.
            for (const Vector2& at : {Vector2(0, 1.1f), {-1, -.6f}, {1, -.6f}}) {
                const float radius = bore_ * 1.25f;
                AddBarrel(radius, at.x * radius, at.y * radius);
                // Appends to the list, so a draft has to come here with an empty one; building
                // twice into the same draft would leave six muzzles. The offsets have to equal
                // those given to AddBarrel.
                draft_.measures.muzzles.push_back({at.x * radius, Axis + at.y * radius, tip_});
            }
            break;
    }
}

void Assembly::AddExtra() {
    // A height near the lower edge of the guard, from which the post and the torch hang. It is
    // .048 for a bulk of 1.
    const float under = Axis - width_ * .7f;
    switch (gun_.extra) {
        case Nothing:
            break;
        case Bipod:
            // Only one leg is described; Mirror adds the other on the opposite side.
            m_.Mirror([&] {
                m_.Rod({.01f, under + .02f, front_ - .03f}, {.06f, -.09f, front_ + .07f}, .013f, .01f, Steel(.7f), 3);
            });
            break;
        case Post:
            // The grip spans from 11 cm below this height to 2 cm above it, so its top is sunk
            // into the guard. It stands close to the foreGrip of Build, which is at body_ + .06.
            m_.Slab(Patch({body_ + .065f, under - .045f}, {.04f, .13f}, -.014f), .036f, Rubber);
            break;
        case Bayonet:
            m_.Block({0, .055f, tip_ - .06f}, {.022f, .034f, .08f}, Rubber);
            // The blade starts where its holder ends and goes 16 cm past the tip. The muzzle in
            // the measures stays at tip_.
            m_.Slab({{tip_ - .02f, .068f}, {tip_ + .16f, .068f}, {tip_ + .11f, .036f}, {tip_ - .02f, .036f}}, .008f,
                    Chrome);
            break;
        case Torch:
            AddTube(m_, {0, under - .035f, front_ - .08f}, .11f, .024f, Rubber);
            // The tube is .11 long from front_ - .08, so its lit end is at front_ + .03.
            AddDisc(m_, {0, under - .035f, front_ + .03f}, .019f, 0xfff2c4);
            break;
        case Launcher:
            // Reaches from 3 cm after the start of the guard to 5 cm past its end, where the disc
            // marks the mouth. This second barrel gets no muzzle in the measures.
            AddTube(m_, {0, .012f, body_ + .03f}, gun_.guardLength + .02f, .036f, Olive);
            AddDisc(m_, {0, .012f, front_ + .05f}, .026f, Hollow);
            break;
        case Saddle:
            // Each shell is made of two marks that meet at .071, the case above and the brass
            // below. The last one ends at .054, before the dark mark of AddReceiver, which starts
            // at .075.
            for (const float z : {-.04f, -.012f, .016f, .044f}) {
                AddMark(m_, Patch({z, .095f}, {.02f, .048f}), width_ * 1.25f, 0xd9622b);
                AddMark(m_, Patch({z, .063f}, {.02f, .016f}), width_ * 1.25f, Brass);
            }
            break;
        case Coils:
            // z counts from the end of the guard. The radius has to clear what the muzzle puts
            // there: for DpPulse it is .07, around a tube of .058 at most.
            for (const float z : {.06f, .13f}) AddTube(m_, {0, Axis, front_ + z}, .026f, width_ * .4f + .034f, accent_);
            break;
        case Lever:
            // clang-format off
            m_.Slab({{.03f, -.01f}, {-.02f, -.1f}, {-.11f, -.09f}, {-.1f, -.02f}, {-.085f, -.07f}, {-.03f, -.078f},
                     {.005f, -.01f}}, .014f, metal_);
            // clang-format on
            break;
    }
}

} // namespace

// The row is in a constant table and the assembly lives only for this call, so its references stay
// valid. Without a row the draft isn't touched. The hold isn't set here, unlike in the functions
// for handguns and grenades.
bool DraftLongGun(WeaponDraft& draft, WeaponNames id) {
    const Gun* gun = FindRow(Guns, id);
    if (gun) Assembly(draft, *gun).Build();
    return gun;
}

} // namespace Olvex::Content
