#include "content/camp/Camp.h"
#include "content/scenes/Scenes.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "framework/core/UniversalTime.h"

using namespace Engine;
using namespace Olvex::Framework;
using Managers::CurrencyType;

namespace Olvex::Content {

namespace {

void BuildEyeAndSun() {
    Object& eye = Object::Make("Camera");
    eye.setTag(Camera::MainTag);
    eye.Add<Camera>();

    Object& sun = Object::Make("Sun");
    sun.place().setRotation(Quaternion::Euler(50, -30, 0));
    sun.Add<Light>().kind = Light::Kind::Sun;
}

} // namespace

void BuildStart() {
    BuildEyeAndSun();

    Object& clock = Object::Make("Clock");
    clock.Add<UniversalTime>().servers = {{.name = "Own", .url = "http://localhost/Time/GetTime2.aspx"}};

    Object& economy = Object::Make("Economy");
    auto& database = economy.Add<Managers::Database>();
    Object& rifleman = economy.MakeChild("Rifleman");
    rifleman.Add<Managers::Entity>().id = 1;
    auto& training = rifleman.MakeChild("Training").Add<Managers::EntityUpgrade>();
    training.id = 1;
    for (const int level : {1, 2, 3, 4, 5}) {
        training.levels.push_back(
            {.duration = 10.0f * static_cast<float>(level * level), .price = {50 * level, CurrencyType::Cash}});
    }

    Object& camp = Object::Make("Camp");
    auto& duty = camp.Add<Camp>();
    duty.save = &camp.Add<CampSave>();
    duty.database = &database;
    duty.training = &training;
}

} // namespace Olvex::Content
