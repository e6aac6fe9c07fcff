// Creates test accounts on the web service and plays for them, so that its leagues are not empty.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "game/battle/flow/results/GameBoardResults.h"

namespace Engine {
class Image;
class Label;
class Selectable;
class Slider;
class Toggle;
} // namespace Engine

namespace Olvex::Game {

// Each account is stored in a file named after its user id. The profile of the player at this device is never changed.
// Only one task runs at a time, and the buttons are disabled meanwhile.
class TestUserManager : public Engine::Component {
public:
    std::string path; // the folder of the accounts' files; empty: TestUsers in the game's data folder

    // ---- The screen ----
    Engine::Ref<Engine::Image> fill1; // the progress of the whole run
    Engine::Ref<Engine::Image> fill2; // the progress of the current account
    Engine::Ref<Engine::Object> fill2Object;
    Engine::Ref<Engine::Label> numUsers, status;
    Engine::Ref<Engine::Slider> from, to; // the first and the last account to play, from 1
    Engine::Ref<Engine::Toggle> saveEveryBattles;
    std::vector<Engine::Ref<Engine::Selectable>> buttons;

    // ---- Tasks; ignored while another one runs ----
    void AddUsers(int count);
    void UpdateUsers(); // plays one day for the chosen accounts; nothing if the folder doesn't exist
    void Cancel() { cancel_ = true; }

    bool isBusy() const { return !isButtonsEnabled_; }
    int userCount() const { return static_cast<int>(UserFiles().size()); }
    std::vector<std::string> UserFiles() const; // the accounts' files, sorted by name

    // The tasks above as routines, for callers who wait for their end.
    Engine::Routine Add(int count);
    Engine::Routine UpdateAllUsers();

    // Computes a ranked battle without playing it. The profile gets all that it brings; the states hold the standings
    // before and after it.
    static void SimulateBattle(Profile& profile, GameBoardState& preState, GameBoardState& currentState);

    void Created() override;
    void Started() override;

private:
    using User = std::shared_ptr<Profile>;

    Engine::Routine Run(Engine::Routine work, std::string succeeded);
    void Fail(const char* failure);
    bool MayRetry(const char* failure); // counts a retry; false if none is left, and the run has failed
    void EnableButtons(bool enable);
    void ResetProgress();
    void OnFromChanged(float first);
    void OnToChanged(float last);

    Engine::Routine AddAll(int count);
    Engine::Routine AddUser();

    Engine::Routine PlayAll();
    Engine::Routine PlayDay(std::string file, int number);
    Engine::Routine CopyArmy(User user);
    Engine::Routine Save(User user);
    Engine::Routine FollowLeague(User user);

    bool isButtonsEnabled_ = false;
    bool cancel_ = false; // stop after the current account or battle
    bool failed_ = false;
    int retries_ = 0; // how many are left in this run
};

// Lets TestUserManager play one day on its own, and then ends the program.
class AutoUpdateTestUser : public Engine::Component {
public:
    Engine::Ref<TestUserManager> manager;
    bool saveEveryBattles = true;
    int dailyAdd = 25; // how many accounts to create

    void Started() override;

private:
    Engine::Routine PlayDay();
    Engine::Routine WhileBusy();
};

} // namespace Olvex::Game
