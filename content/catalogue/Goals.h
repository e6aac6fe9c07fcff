// The tables of rewards and maps, for the builders of scenes.
#pragma once

#include <string_view>

namespace Engine {
class Object;
}
namespace Olvex::Game {
class RewardGenerator;
class SceneLoader;
} // namespace Olvex::Game

namespace Olvex::Content {

Game::RewardGenerator& AddRewardGenerator(Engine::Object& object, std::string_view table); // "GoldenCaseRewards"
Game::SceneLoader& BuildSceneLoader();                                                     // with the maps

} // namespace Olvex::Content
