/*
 * Shows particle effects, lines and markers as still pictures. An effect would be over or moving
 * by the time one looks, so a Moment runs it forward to a chosen time in a single frame and then
 * pauses its particle systems. BuildStrips lines up several such moments of each effect on a
 * contact sheet, while Play places a single moment in the open field at true size. EffectSheets
 * lists the sheets, and each is built only when its function is called.
 */
#include "content/models/Paint.h"
#include "content/models/effects/Effects.h"
#include "content/models/effects/Glows.h"
#include "content/models/effects/Lines.h"
#include "content/models/effects/Markers.h"
#include "content/models/weapons/WeaponModel.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"
#include "content/showroom/sheets/OpenField.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr int Moments = 8;
constexpr Paint Backdrop = 0x8aa5b8;

// Advances the effect below it by so many seconds in its first frame, and then pauses it.
class Moment : public Component {
public:
    float seconds = 0;
    Vector3 velocity; // of the effect until it reaches its place

    // Simulates in steps of a sixtieth of a second, moving the effect before each step so that
    // what it emits is spread along its path. It expects the effect to be the first child of its
    // own object, which Effects::Add has to have put there by then.
    void Started() override {
        constexpr float Step = 1 / 60.0f;
        Object& effect = *object().children().front();
        const std::vector<ParticleSystem*> systems = effect.FindAll<ParticleSystem>();
        for (float left = seconds; left > 0; left -= Step) {
            // The effect arrives from behind: at speed 2 and with 1 second left it is 2 metres
            // short of its place, and in the last step at most a thirtieth of a metre.
            effect.place().setLocalPosition(velocity * -left);
            for (ParticleSystem* system : systems) {
                // A looping system with neither a rate nor an amount per metre emits nothing by
                // itself. It gets one particle about every tenth of a second, which is once in
                // about six steps.
                const bool waits = system->loops && system->rate == 0 && system->perMetre == 0;
                if (waits && std::fmod(left, 0.1f) < Step) system->Emit(1);
                system->Advance(Step);
            }
        }
        for (ParticleSystem* system : systems) system->paused = true;
    }
};

// Moves its object four metres along its own z axis when it starts, which stands in for the flight
// of a bullet. A tracer at x -6 with a heading of 80 ends up near x -2.
class Fired : public Component {
public:
    void Started() override { place().MoveLocally({0, 0, 4}); }
};

struct Strip {
    Effect effect;
    float size; // fits the effect into a cell
    Vector3 position = {};
    // Metres per second along the z axis of the place. At 0 the effect stays where it is.
    float speed = 0;
};

// A row for each effect. The moments are closer together at its beginning than at its end.
void BuildStrips(const std::vector<Strip>& strips) {
    // The rows share 6 metres of height, so a sheet with fewer effects has larger cells: 4 rows
    // are 1.5 metres high each, 6 rows 1 metre. The sizes in the strips depend on this.
    ContactSheet sheet(Moments, static_cast<int>(strips.size()), 6.0f / static_cast<float>(strips.size()));
    sheet.camera().background = Backdrop;
    sheet.heading = 100;
    sheet.tilt = 14;
    for (const Strip& strip : strips) {
        for (int i = 0; i < Moments; ++i) {
            // The exponent draws the early moments together: the first two fall at about 2% and 9%
            // of the duration, the last two at about 75% and 93%.
            const float seconds = Effects::Duration(strip.effect) * std::pow((i + 0.6f) / Moments, 1.5f);
            // The extra child carries the strip's offset, so position and speed both follow the
            // heading and tilt of the stand. Only the first cell of a row has a caption.
            Object& place = sheet.Next(i == 0 ? std::string(Effects::NameOf(strip.effect)) : "").MakeChild();
            place.place().setLocalPosition(strip.position);
            Effects::Add(place, strip.effect, strip.size);
            // Started reads both values, so they are set while the component is being added.
            place.Add<Moment>([&](Moment& moment) {
                moment.seconds = seconds;
                moment.velocity = {0, 0, strip.speed};
            });
        }
    }
}

Sheet Strips(const char* name, const std::vector<Strip>& strips) {
    // The lambda keeps its own copy of the strips, because it runs long after the list passed in
    // is gone.
    return {name, [=] { BuildStrips(strips); }};
}

Object& Put(const Vector3& position, const Vector3& angles = {}) {
    Object& object = Object::Make();
    object.place().Set(position, Quaternion::Euler(angles));
    return object;
}

// Like one cell of a strip, but without a contact sheet: the effect keeps its default size, and
// `speed` moves it along the z axis that `angles` gives it.
void Play(Effect effect, const Vector3& position, const Vector3& angles, float seconds, float speed = 0) {
    Object& place = Put(position, angles);
    Effects::Add(place, effect);
    place.Add<Moment>([&](Moment& moment) {
        moment.seconds = seconds;
        moment.velocity = {0, 0, speed};
    });
}

void BuildField() { MakeOpenField({0, 3.6f, -9}, {0, 1.4f, 8}, 42); }

void BuildLinesAndMarkers() {
    BuildField();
    float height = 1.4f;
    for (const auto look : {Effects::Line::Shot, Effects::Line::Beam, Effects::Line::Laser, Effects::Line::Arc}) {
        // The height grows before each use, so the four lines start at 1.9, 2.4, 2.9 and 3.4
        // metres.
        Effects::AddLine(Put({-6, height += 0.5f, 2}), look).setPoint(1, {5, 0.2f, 3});
    }
    Effects::AddLine(Put({6, 6, 3}), Effects::Line::Rope).setPoint(1, {-0.3f, -6, 0});
    for (const bool opponent : {false, true}) {
        Object& bullet = Put({-6, opponent ? 0.9f : 1.3f, 1}, {0, 80, 0});
        Effects::AddTracer(bullet, opponent);
        bullet.Add<Fired>();
    }
    Effects::MortarRing::Add(Put({-2.5f, 0, 0})).Show(1.6f, 0.3f);
    Effects::MortarRing::Add(Put({0.5f, 0, 5})).Show(2.5f, 0.8f);
    Effects::AddRocketMarker(Put({3.5f, 10, 1}));
    Effects::AddLandingMarker(Put({0.2f, 0, -1.2f}, {-90, 0, 0}));
    Effects::AddScorch(Put({-3, 0.02f, 14}, {-90, 0, 0}), 1.6f);
    Effects::AddBulletHole(Put({1.5f, 0.02f, -1.5f}, {-90, 0, 0}));
    for (const Ref<Material>& material : {CloakMaterial(), GhostMaterial()}) {
        // Goes on from the 3.4 metres that the lines above reached, so the guns hang at 2.7 and 2
        // metres.
        Object& gun = WeaponModel::Of(UnitWeapon::Minigun).Make(Put({1, height -= 0.7f, -3}, {0, 100, 0}));
        for (MeshRenderer* each : gun.FindAllBelow<MeshRenderer>()) each->setMaterial(material);
    }
}

// The large effects together in a scene, as a player sees them.
void BuildInferno() {
    BuildField();
    Play(Effect::LargeBlast, {4, 0, 16}, {}, 0.42f);
    Play(Effect::SmallBlast, {-2.5f, 0, 9}, {}, 0.15f);
    Play(Effect::Fire, {-8, 0, 9}, {}, 3);
    Play(Effect::Smoke, {-9, 0, 20}, {}, 6);
    Play(Effect::Flame, {-4.5f, 1, 0}, {0, 75, 0}, 1);
    // Flies for 1 second at 20 metres per second, so its trail begins 20 metres behind this
    // position.
    Play(Effect::RocketTrail, {0, 4.5f, 8}, {-8, -60, 0}, 1, 20);
    Play(Effect::Lightning, {0, 0, 200}, {}, 0.05f);
    Play(Effect::Rain, {0, 0, 6}, {}, 1);
}

} // namespace

Sheets EffectSheets() {
    using enum Effect;
    // At the strips' heading of 100 the z axis points almost to the right. Effects that shoot far
    // forward therefore begin at the left of the cell, and those that leave a trail end at its
    // right.
    constexpr Vector3 Left(0, 0.4f, -0.5f), Right(0, 0.4f, 0.55f), Middle(0, 0.4f, -0.2f);
    return {
        Strips("Muzzles", {{MuzzleFlash, 1, Middle},
                           {RapidFlash, 1, Middle},
                           {CannonFlash, .35f, Left},
                           {LaunchSmoke, .8f, Left},
                           {Flame, .16f, Left},
                           {JetFlame, 1.2f, Middle}}),
        Strips("Trails", {{Shells, .7f, Middle},
                          {ShotgunShells, .7f, Middle},
                          {Lightning, .011f},
                          {RocketTrail, .3f, Right, 2},
                          {GrenadeTrail, .8f, Right, 3},
                          {WheelDust, .5f, Right, 1.5f}}),
        Strips("Blasts", {{SmallBlast, .28f}, {LargeBlast, .16f}, {Debris, .25f}, {CrateBurst, .3f}}),
        Strips("Fires", {{Fire, .55f}, {Smoke, .24f}, {Dust, .26f}}),
        Strips("Hits", {{HitGround, 1, Middle},
                        {HitStone, 1, Middle},
                        {HitWood, 1, Middle},
                        {HitMetal, .7f, Middle},
                        {HitBody, 1, Middle},
                        {HitBlood, 1, Middle},
                        {BeamSparks, .7f, Middle}}),
        {"LinesAndMarkers", &BuildLinesAndMarkers},
        {"Inferno", &BuildInferno},
    };
}

} // namespace Olvex::Content
