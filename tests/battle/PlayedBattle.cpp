/*
 * Drives the game frame by frame from a test. The constructor sets up content, servers, random
 * numbers and the options of Practice, and then loads its scene, whose object plays one battle
 * after another. Each wait is a loop over Frame, and the result of a battle arrives through the
 * report hook.
 */
#include "tests/battle/PlayedBattle.h"

#include "content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/time/Random.h"
#include "game/battle/flow/BattleManager.h"
#include "servers/Servers.h"
#include "tests/battle/Practice.h"

using namespace Engine;
using Olvex::Content::Practice;

namespace {

constexpr double LongestBattle = 900; // seconds; missions with waves have no limit of their own

} // namespace

PlayedBattle::PlayedBattle(uint32_t seed, int rank, Armies armies) : commander(seed) {
    Display::SetSize(1280, 720);
    Olvex::Content::Register();
    Olvex::Content::Practice::Register();
    Olvex::Servers::Use();
    // The seed and the options must be set before the scene runs, because Practice uses them to
    // make up both armies.
    Random::Seed(seed);
    Practice::rank = rank;
    Practice::onlyRiflemen = armies == Armies::Riflemen;
    Practice::report = [this](const std::string& result) { result_ = result; };
    Scenes::Load(Practice::SceneName);
}

PlayedBattle::~PlayedBattle() {
    World::Current().End();
    // The hook is static and holds this object's address.
    Practice::report = nullptr;
}

// The commander acts before the game's frame, and the referee judges what came of it.
void PlayedBattle::Frame() {
    if (isPlaying) {
        commander.Play();
    } else {
        commander.MoveFinger();
    }
    clock_.Advance(FrameSeconds);
    World::Current().RunFrame(FrameSeconds);
    referee.Watch();
    if (afterFrame) afterFrame();
}

void PlayedBattle::Wait(double seconds) {
    WaitUntil([] { return false; }, seconds);
}

bool PlayedBattle::WaitUntil(const std::function<bool()>& done, double seconds) {
    // Half a second is 30 frames. The condition is tested before each frame and once more at the
    // end, so it must bear repeated calls.
    for (long frames = std::lround(seconds / FrameSeconds); frames > 0 && !done(); --frames) Frame();
    return done();
}

bool PlayedBattle::WaitForStart() {
    return WaitUntil([] { return Olvex::Game::BattleManager::battleEnable; }, 30);
}

std::optional<std::string> PlayedBattle::Finish() {
    WaitUntil([this] { return result_ || World::Current().quitting(); }, LongestBattle);
    // Emptied, so that another Finish waits for the next battle.
    return std::exchange(result_, std::nullopt);
}
