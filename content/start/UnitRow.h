// One unit on the start page, with the one thing that can be done with it next.
#pragma once

#include <array>

#include "engine/objects/Component.h"
#include "game/database/UpgradeTaskKind.h"
#include "game/state/UnitNames.h"

namespace Engine {
class Image;
class Label;
class Selectable;
} // namespace Engine
namespace Olvex::Game {
class UnitEntity;
}

namespace Olvex::Content {

class StartPage;
namespace Widgets {
class Bar;
}

class UnitRow : public Engine::Component {
public:
    enum class State { Locked, ForSale, Trainable, Training, Trained, Promotable, Count };

    // What stands at the row's end in one state.
    struct Face {
        Engine::Ref<Engine::Object> object;
        Engine::Ref<Engine::Selectable> button; // or none
        Engine::Ref<Engine::Label> value;       // rank, price or time; or none
        Engine::Ref<Engine::Image> currency;    // of a price
    };

    Game::UnitNames unitId{};
    Engine::Ref<StartPage> page;
    Engine::Ref<Engine::Label> title, level, power;
    Engine::Ref<Widgets::Bar> progress; // of the training
    std::array<Face, static_cast<size_t>(State::Count)> faces;

    Face& face(State of) { return faces[static_cast<size_t>(of)]; }
    State state() const;

    void Press(); // buys, trains, takes the training or promotes
    void Refresh();

    void FrameStep() override;

private:
    Game::UnitEntity& unit() const;
    Game::Price price() const; // of the next step
    bool canPress() const;
    std::string ValueText() const;

    std::shared_ptr<Game::UpgradeTask> training_; // while its time runs
    int secondsShown_ = 0;
};

} // namespace Olvex::Content
