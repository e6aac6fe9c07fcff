/*
 * Sets up the camp's scene: a clock that asks a server for the time, a small economy with one unit
 * and its training, and the camp with its board. The camp is wired by plain pointers, so the
 * database and the training are made before it, and BuildBoard comes last because it fills in the
 * camp's label and progress bar.
 */
#include "content/camp/Camp.h"
#include "content/scenes/SceneParts.h"
#include "content/scenes/Scenes.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "framework/core/UniversalTime.h"
#include "game/net/GameSettings.h"

using namespace Engine;
using namespace Olvex::Framework;
using Managers::CurrencyType;

namespace Olvex::Content {

namespace {

// Both anchors are the parent's zero corner, so min and max are plain distances from it: {40, 40}
// to {520, 60} is a bar 480 wide and 20 high.
Image& AddBar(Object& parent, const Vector2& min, const Vector2& max, const Color& color) {
    auto& bar = parent.MakeChild("Bar").Add<Image>();
    bar.rect().Set({0, 0}, {0, 0}, min, max);
    bar.setColor(color);
    return bar;
}

// The board on which the camp shows how it stands.
void BuildBoard(Camp& camp) {
    auto& camera = MakeMainCamera();
    camera.clearing = Camera::Clearing::Color;
    camera.background = {0.2f, 0.24f, 0.18f};

    auto& canvas = MakeCanvas("Board");
    auto& panel = canvas.object().MakeChild("Panel").Add<Image>();
    panel.rect().setSize({560, 260});
    panel.setColor({0.05f, 0.07f, 0.05f, 0.8f});

    camp.sign = &panel.object().MakeChild("Sign").Add<Label>();
    // Stretches with the panel. At 560 by 260 the margins leave 480 by 150 for the text, and the
    // 80 at the bottom keeps it clear of the bars, which end at 60.
    camp.sign->rect().Set({0, 0}, {1, 1}, {40, 80}, {-40, -30});
    camp.sign->setFontSize(34);
    // This dim bar has the same rectangle as the progress bar after it, so it shows the part that
    // isn't filled yet.
    AddBar(panel.object(), {40, 40}, {520, 60}, {0.3f, 0.35f, 0.3f});
    camp.progress = &AddBar(panel.object(), {40, 40}, {520, 60}, {0.85f, 0.75f, 0.3f});
    camp.progress->setKind(Image::Kind::Filled);
}

} // namespace

void BuildStart() {
    Object& clock = Object::Make("Clock");
    const std::string service = Game::GameSettings::instance().serverAddress();
    // The path is joined on as it is, so the server address has to end in a slash.
    clock.Add<UniversalTime>().servers = {{.name = "Own", .url = service + "Time/GetTime2.aspx"}};

    Object& economy = Object::Make("Economy");
    auto& database = economy.Add<Managers::Database>();
    Object& rifleman = economy.MakeChild("Rifleman");
    rifleman.Add<Managers::Entity>().id = 1;
    auto& training = rifleman.MakeChild("Training").Add<Managers::EntityUpgrade>();
    training.id = 1;
    for (const int level : {1, 2, 3, 4, 5}) {
        // Time grows with the square of the level and the price in step with it: level 3 takes 90
        // and costs 150 cash.
        training.levels.push_back(
            {.duration = 10.0f * static_cast<float>(level * level), .price = {50 * level, CurrencyType::Cash}});
    }

    Object& camp = Object::Make("Camp");
    auto& duty = camp.Add<Camp>();
    duty.save = &camp.Add<CampSave>();
    duty.database = &database;
    duty.training = &training;
    BuildBoard(duty);
}

} // namespace Olvex::Content
