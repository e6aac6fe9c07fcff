/*
 * Fills a hall with exhibits that react to the quality level, the platform, the frame rate and the
 * connection, and with two that shake the camera. QualityKeys changes the level for the whole
 * program and announces it, and restores the old level when it is destroyed. The shaking exhibits
 * rely on the CameraShake that BuildDevices puts on the hall's camera, and the barrel on the
 * ClickShots beside it.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/effects/Markers.h"
#include "content/models/machines/BattleProps.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "framework/core/app/Settings.h"
#include "framework/core/battle/Health.h"
#include "framework/core/pool/CacheLifeTime.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/presentation/modules/DeviceVariants.h"
#include "framework/presentation/modules/FramePerSecond.h"
#include "framework/presentation/modules/InternetChecker.h"
#include "framework/presentation/modules/Shakes.h"
#include "game/net/GameSettings.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules;

namespace Olvex::Content {

namespace {

// Indexed by the quality level, so there must be a name for each level that Display counts.
constexpr const char* LevelNames[] = {"low", "medium", "high", "very high"};

// The keys 1 to 4 choose the quality level. The old one comes back when the stand is left.
class QualityKeys : public Component {
public:
    Ref<Label> note;

    // The level is kept before Started or a key can set one, because Destroyed has to bring back
    // the one from outside the stand.
    void Created() override { before_ = Display::level(); }
    // Choosing the level that already holds changes nothing in the picture, but it fills in the
    // note and tells the listeners.
    void Started() override { Choose(before_); }
    void FrameStep() override {
        for (int level = 0; level < Display::LevelCount; ++level) {
            // This relies on the key codes of the digits being their characters: the key 3 gives
            // level 2, which is "high".
            if (Input::WentDown(static_cast<KeyCode>('1' + level))) Choose(level);
        }
    }
    void Destroyed() override { Display::SetLevel(before_); }

private:
    void Choose(int level) {
        Display::SetLevel(level);
        // The first call fetches the event and the second raises it. It comes after SetLevel, so
        // that listeners who ask for the level get the new one.
        Settings::qualityChanged()();
        note->setText(std::string("the quality is ") + LevelNames[level]);
    }

    int before_ = 0;
};

// Makes a new material from the common solid one, so that the colour doesn't spread to everything
// else that uses it.
Ref<Material> Tinted(Paint paint) {
    const auto material = Assets::Create<Material>(*MaterialOf(Finish::Solid));
    material->setColor(paint);
    return material;
}

Object& AddGem(Object& parent, const char* name, const Vector3& position, Paint paint) {
    Object& gem = parent.MakeChild(name);
    gem.place().setLocalPosition(position);
    // The shape is white and shared by all gems; the colour comes from the material set on each
    // renderer.
    const auto shapes = [](Model& m) { m.Lathe({{0.15f, 0}, {0.4f, 0.5f}, {0.3f, 0.8f}, {0, 0.9f}}, 0xffffff, 8); };
    Show(gem, Model::Shared("Showroom/Gem", shapes), Finish::Solid, Renderer::Shadow::Moving)
        .setMaterial(Tinted(paint));
    return gem;
}

void ShowMaterials(Object& exhibit) {
    auto& module = AddGem(exhibit, "Gem", {}, 0x9a9a9a).Add<QualityMaterial>();
    // The low level has no entry here; the gem itself is made in grey.
    module.materials = {{"", QualityLevel::Medium, {Tinted(0x59c36a)}},
                        {"", QualityLevel::High, {Tinted(0x4aa3e0)}},
                        {"", QualityLevel::VeryHigh, {Tinted(0xf0a52e)}}};
    // The list is filled after the component was added, so the module is told of the change by
    // hand.
    module.ValuesEdited();
}

void ShowObjects(Object& exhibit) {
    for (int level = 0; level < Display::LevelCount; ++level) {
        auto& module = exhibit.Add<QualityObject>();
        module.target = &AddGem(exhibit, "Gem", {static_cast<float>(level) * 0.8f - 1.2f, 0, 0}, 0xf0a52e);
        module.supportedLevels.clear();
        // The gem at place 2 supports levels 2 and 3, the one at place 0 all four. At level 1 that
        // leaves two gems, and the row grows by one with each step up.
        for (int from = level; from < Display::LevelCount; ++from) {
            module.supportedLevels.push_back(static_cast<QualityLevel>(from));
        }
    }
}

// Adds a large word on a board above the slab.
Label& AddWord(Object& parent, const char* word, const Color& color = Range::Chalk) {
    Object& board = Range::AddBoard(parent, "Word", {0, 0.9f, 0}, {3, 1});
    Range::AddPanel(board, "Panel", Range::Ink);
    return Range::AddText(board, word, 46, color);
}

void ShowPlatforms(Object& exhibit) {
    // Makes a child that bears the given word as its name and on its board, and returns it as a
    // choice for the module.
    const auto add = [&](const char* name) {
        Object& object = exhibit.MakeChild(name);
        AddWord(object, name);
        return Ref<Object>(&object);
    };
    exhibit.Add<PlatformObject>([&](PlatformObject& module) {
        module.editorObject = add("none");
        module.editorObject->setActive(false);
        module.platforms = {{"", Device::Platform::Android, add("Android")},
                            {"", Device::Platform::Linux, add("Linux")}};
    });
}

void ShowRate(Object& exhibit) {
    Object& rate = AddWord(exhibit, "").object();
    rate.Add<FramePerSecond>();
    rate.Add<ShowFPS>();
}

class Connection : public Component {
public:
    Ref<Label> word;

    void FrameStep() override {
        const auto& checker = *Find<InternetChecker>();
        const std::string failures = std::to_string(checker.failCount()) + " failures";
        // There are three cases: a connection, no connection with a count of failures, and dots as
        // long as neither has been reported.
        word->setText(checker.isConnected() ? "connected" : checker.failCount() ? failures : "...");
    }
};

void ShowInternet(Object& exhibit) {
    exhibit.Add<InternetChecker>().url = Game::GameSettings::instance().serverAddress();
    exhibit.Add<Connection>().word = &AddWord(exhibit, "");
}

// Makes the shake for both exhibits, which differ only in height: 0.05 for the box that appears,
// 0.3 for the barrel that dies. Validate is called last, when the fields have their final values.
CameraShakeParams Tremor(float height) {
    CameraShakeParams shake{.duration = 0.5f, .roll = 0.3f, .byDistance = false};
    shake.directions = {{0, height, 0}};
    shake.Validate();
    return shake;
}

void ShowAppearance(Object& exhibit) {
    Object& box = exhibit.MakeChild("Box");
    BattleProps::Add(box, BattleProp::AmmoBox);
    box.Add<ShakeOnEnable>().shake = Tremor(0.05f);
    // Blinking sits on the exhibit and not on the box, so it goes on running while the box is
    // switched off.
    auto& blinking = exhibit.Add<Blinking>();
    blinking.target = &box;
    blinking.secondsOn = 5;
}

// Hides the barrel when it dies, and restores it after a moment.
class Returning : public Component {
public:
    Ref<Health> barrel;

    void FrameStep() override {
        // The barrel stays dead for the two seconds it is hidden, and the test for active keeps a
        // second Return from starting in that time.
        if (barrel->isDead() && barrel->object().active()) Start(Return());
    }

private:
    Routine Return() {
        barrel->object().setActive(false);
        co_await Seconds(2);
        // Nothing waits between this line and the reset, so FrameStep can't meet a barrel that is
        // visible and still dead.
        barrel->object().setActive(true);
        barrel->Reset(1);
    }
};

void ShowDeath(Object& exhibit) {
    Object& barrel = exhibit.MakeChild("Barrel");
    BattleProps::Add(barrel, BattleProp::FuelBarrel);
    // The collider takes its size from the prop's own bounds, so it fits the barrel that is seen.
    const Box box = BattleProps::BoundsOf(BattleProp::FuelBarrel);
    auto& collider = barrel.Add<BoxCollider>();
    collider.setCenter(box.center);
    collider.setSize(box.size());
    barrel.Add<EventManager>();
    auto& health = barrel.Add<Health>();
    health.initialHealth = health.maxHealth = 100;
    // The hole is a template made once. It carries its own life time of 3, so holes don't pile up
    // on the barrel.
    health.decals = {&Templates::Make([] {
        Object& hole = Object::Make("Bullet hole");
        Effects::AddBulletHole(hole);
        hole.Add<CacheLifeTime>().lifeTime = 3;
    })};
    barrel.Add<ShakeOnDie>().shake = Tremor(0.3f);
    exhibit.Add<Returning>().barrel = &health;
}

} // namespace

void BuildDevices() {
    Exhibition hall("What depends on the device, and what shakes it",
                    "The keys 1 to 4 choose the quality. A click leaves a hole in the barrel, two finish it.", 7, 4);
    hall.camera().object().Add<CameraShake>();
    hall.camera().object().Add<ClickShots>();
    ShowMaterials(hall.Next("QualityMaterial", ""));
    // This must follow ShowMaterials directly: lastNote is the note of the newest exhibit, and
    // after the next call of Next it would be another one. The note was left blank above because
    // QualityKeys writes it.
    hall.camera().object().Add<QualityKeys>().note = &hall.lastNote();
    ShowObjects(hall.Next("QualityObject", "one more at each level"));
    ShowPlatforms(hall.Next("PlatformObject", "where this runs"));
    ShowRate(hall.Next("ShowFPS", "frames a second"));
    ShowInternet(hall.Next("InternetChecker", "asks the game's own service"));
    ShowAppearance(hall.Next("ShakeOnEnable", "you feel it come"));
    ShowDeath(hall.Next("ShakeOnDie", "you feel it go"));
}

} // namespace Olvex::Content
