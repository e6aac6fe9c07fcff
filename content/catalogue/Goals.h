// Builds rewards and maps from their tables, for the builders of scenes.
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
Game::SceneLoader& BuildSceneLoader();                                                     // with all maps

} // namespace Olvex::Content
