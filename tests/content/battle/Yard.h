// Level ground with covers, and riflemen who only follow their inputs.
#pragma once

#include <gtest/gtest.h>

#include "content/arsenal/Layers.h"
#include "content/battle/soldiers/Walker.h"
#include "content/battle/soldiers/WalkerStates.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationSurface.h"
#include "framework/gameplay/ai/BehaviorTree.h"
#include "framework/gameplay/weapons/WeaponItem.h"
#include "framework/presentation/audio/PitchController.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/covers/CoverLink.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/weapons/FireAnimation.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/flow/BattleManager.h"
#include "tests/framework/gameplay/Armoury.h"

namespace Walking {

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using Content::Bone;
using Content::Stance;

// Play and Within both advance the world in steps of this length, so a wait of one second is 60
// frames.
inline constexpr float FrameTime = 1 / 60.0f;

// A view of a living figure, which owns nothing. The references are looked up when it is made, so
// object must stay the first member and the figure must already hold a weapon. They are not to be
// used after the object is destroyed. A const Figure can still be given orders, because constness
// doesn't reach through references.
struct Figure {
    Object& object;
    WalkerLocomotion& walker = object.Need<WalkerLocomotion>();
    WalkerInput& input = object.Need<WalkerInput>();
    Animator& animator = object.Need<Animator>();
    GameWeapon& weapon = *object.FindBelow<GameWeapon>();

    Vector3 position() const { return object.place().position(); }
    Place& operator[](Bone bone) const { return Content::Skeleton(object)[bone].place(); }
    const BodyState& body() const { return walker.bodyState(); }
    bool Shows(const std::string& state) const { return animator.state().hash == NameHash("Body." + state); }
    // Needs a running behavior. A figure that is switched off has none.
    const std::string& task() const { return walker.behavior()->currentState()->name(); }
    Framework::Weapons::WeaponProjectile& slot() const { return weapon.selectedProjectile(); }
    float distanceTo(const Cover& cover) const { return Vector3::Distance(position(), cover.place().position()); }
};

// The enemy is in the direction of the z axis.
class Yard : public testing::Test {
protected:
    using Extras = std::function<void(const Content::WalkerParts&)>;

    Yard() {
        BattleManager::battleEnable = true;
        Content::Layer::Arrange();
        // The block is 1 high with its center at -0.5, so the ground's surface is at height 0.
        AddBlock({0, -0.5f, 0}, {40, 1, 40}, Game::Layer::Ground);
        low = &AddCover({0, 0, 0}, CoverDirection::Right, Posture::Crouched);
        AddWall({0, 0, 0}, 2.1f, 1.1f);
        high = &AddCover({-6, 0, 0}, CoverDirection::Right, Posture::Standing);
        // The wall is moved sideways and reaches from -7.5 to -5.4. Its right end is thus 0.6 from
        // the cover at -6, near enough to lean out there, while the left end is 1.5 away.
        AddWall({-6.45f, 0, 0}, 2.1f, 2.2f);
        open = &AddCover({6, 0, -4}, CoverDirection::Center, Posture::Standing);

        // A long wall with a cover behind it. The shortest way there leads over the wall.
        behindLong = &AddCover({10, 0, 0}, CoverDirection::Right, Posture::Crouched);
        AddWall({10, 0, 0}, 9, 1.1f);
        // The wall reaches from 5.5 to 14.5 and from 0.6 to 1.2 in depth. The link joins the
        // ground before it to the ground behind it, so that a path needn't go round an end.
        Object::Make("link").Add<NavigationLink>([](NavigationLink& link) {
            link.start = {11.4f, 0, -0.1f};
            link.end = {11.4f, 0, 1.9f};
        });
        beyondLong = &AddCover({11, 0, 7}, CoverDirection::Center, Posture::Standing);
        // The surface comes after the blocks, which are children of the ground and have to be
        // there when it is built.
        ground.Add<NavigationSurface>();
        Object::Make().Add<Framework::PitchController>();
    }
    ~Yard() override {
        // A test also fails if anything but plain entries was logged during it, even if all its
        // own checks passed.
        for (const LogEntry& entry : Log::recent()) EXPECT_EQ(entry.kind, LogKind::Plain) << entry.message;
        World::Current().End();
    }

    void AddBlock(const Vector3& center, const Vector3& size, int layer) {
        Object& block = ground.MakeChild();
        block.setLayer(layer);
        block.place().setPosition(center);
        block.Add<BoxCollider>().setSize(size);
    }
    // Takes the place of the one who hides, not of the wall. The wall's center is 0.9 further
    // towards the enemy, so its near face is 0.6 away, and half its height lifts it onto the
    // ground.
    void AddWall(const Vector3& behind, float width, float height) {
        AddBlock(behind + Vector3(0, height / 2, 0.9f), {width, height, 0.6f}, Game::Layer::Collision);
    }
    static Cover& AddCover(const Vector3& position, CoverDirection direction, Posture posture) {
        Object& object = Object::Make("cover");
        // Covers are turned by 180 degrees and look away from the enemy, while the figures in them
        // look along the z axis.
        object.place().Set(position, Quaternion::Euler(0, 180, 0));
        object.Add<CoverLink>();
        return object.Add<Cover>([&](Cover& cover) {
            cover.direction = direction;
            cover.posture = posture;
        });
    }

    // A weapon with five rounds in a clip, which fires ten rounds a second.
    static Object& MakeWeapon(Content::UnitWeapon kind) {
        Object& tracer = Armoury::Tracer();
        return Templates::Make([&] {
            Object& object = Object::Make("weapon");
            const auto& model = Content::WeaponModel::Of(kind);
            model.Make(object);
            object.Add<Body>().setKinematic(true);
            auto& weapon = object.Add<GameWeapon>();
            // An empty clip stays empty, so a test can count rounds without a reload in between.
            weapon.autoReload = false;
            auto& slot = weapon.projectiles.emplace_back();
            slot.type = Framework::Weapons::ProjectileType::Raycast;
            slot.layerMask = Game::Layers::PlayerWeapon;
            slot.bulletPrefab = &tracer;
            slot.spawnPoint = &object.MakeChild("Muzzle");
            slot.spawnPoint->place().setLocalPosition(model.muzzle);
            slot.clipSize = 5;
            slot.fireInterval = 0.1f;
            auto& item = object.Add<Framework::Weapons::WeaponItem>();
            // Weapons that aren't held like a rifle get no place for the left hand.
            if (model.hold != Content::WeaponModel::Hold::Rifle) return;
            item.leftHandTarget = &object.MakeChild("LeftHand");
            item.leftHandTarget->place().setLocalPosition(model.foreGrip);
        });
    }

    // The figure is built as a template and then copied. Extras run on the template, so components
    // they add and values they set are there before the copy takes part in the game; a test must
    // look them up on the copy.
    static Figure MakeFigure(const Vector3& position, const Extras& extras = nullptr,
                             UnitNames unit = UnitNames::DefenderRifleSoldier) {
        const auto& model = Content::FigureModel::Of(unit);
        const auto build = [&] {
            Object& figure = Object::Make("figure");
            const auto parts = Content::WalkerParts::Make<Framework::Health, WalkerInventory>(figure, model);
            if (extras) extras(parts);
            FireAnimation::AddTo(figure);
        };
        Object& object = Templates::Make(build).Copy(position, Quaternion::Identity);
        // The weapon must be picked up before the Figure is made, since that looks it up below the
        // object.
        object.Need<WalkerInventory>().Pickup(&MakeWeapon(model.weapon).Copy().Need<Framework::Weapons::WeaponItem>());
        const Figure figure{object};
        figure.input.setTarget({0, 1.3f, 15});
        return figure;
    }
    // A figure that has taken the cover and waits for orders.
    static Figure MakeFigureIn(Cover& cover, const Extras& extras = nullptr) {
        const Figure figure = MakeFigure(cover.place().position(), extras);
        figure.input.setChangeCover(&cover);
        // He is made on the spot but still has to be ordered into the cover. These two seconds
        // pass for the whole world, so whatever else is in the yard moves on as well.
        Play(2);
        return figure;
    }

    static void Play(float seconds) { Armoury::Play(seconds, 1 / FrameTime); }
    // Whether the condition became true in this time.
    static bool Within(float seconds, const std::function<bool()>& done) {
        // The condition is tested before each frame and again at the end, so one that holds
        // already passes without a frame, and one that turns true is called twice in a row.
        // Conditions that count or change something must allow for that.
        for (float time = 0; time < seconds && !done(); time += FrameTime) Play(FrameTime);
        return done();
    }

    // Made before the constructor's body runs, which hangs the blocks below it. The covers are set
    // in that body.
    Object& ground = Object::Make("ground");
    Cover* low;
    Cover* high; // can be left to the right
    Cover* open;
    Cover* behindLong;
    Cover* beyondLong;
};

} // namespace Walking
