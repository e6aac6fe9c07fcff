// The spawners of a map, by side.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class ScoreBoxSpawner;
class UnitSpawner;

class SceneSpawners : public Engine::Component {
public:
    static SceneSpawners* instance() { return instance_.get(); } // of the loaded battle, or none

    // The spawners of the two sides are on these objects and below them, as the map is built.
    Engine::Ref<Engine::Object> player;
    Engine::Ref<Engine::Object> opponent;

    // Any spawner that takes this kind of unit and has a free cover for it, or none.
    UnitSpawner* GetSpawner(uint8_t unitId, bool playerSide) const;
    ScoreBoxSpawner* GetScoreBoxSpawner(bool playerSide) const; // or none

    void SwitchSide();

    void Created() override;

private:
    struct Side {
        std::vector<Engine::Ref<UnitSpawner>> units;
        Engine::Ref<ScoreBoxSpawner> scoreBox;

        static Side Below(const Engine::Object* root);
        void setTag(const char* tag) const;
    };

    static inline Engine::Ref<SceneSpawners> instance_;

    Side player_;
    Side opponent_;
};

} // namespace Olvex::Game
