// Makes accounts on the service and plays for them, so that its leagues are not empty.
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

// Each account is a file, named after its user id. The player at this device is never touched. It does one thing at a
// time; its buttons are off meanwhile.
class TestUserManager : public Engine::Component {
public:
    std::string path; // the folder of the accounts; empty: TestUsers in the game's data folder

    // ---- Its screen ----
    Engine::Ref<Engine::Image> fill1; // how much of all is done
    Engine::Ref<Engine::Image> fill2; // of the account that is played
    Engine::Ref<Engine::Object> fill2Object;
    Engine::Ref<Engine::Label> numUsers, status;
    Engine::Ref<Engine::Slider> from, to; // the first and the last account to play, from 1
    Engine::Ref<Engine::Toggle> saveEveryBattles;
    std::vector<Engine::Ref<Engine::Selectable>> buttons;

    // ---- What it does, unless it is busy ----
    void AddUsers(int count);
    void UpdateUsers(); // plays a day; nothing without the folder
    void Cancel() { cancel_ = true; }

    bool isBusy() const { return !isButtonsEnabled_; }
    int userCount() const { return static_cast<int>(UserFiles().size()); }
    std::vector<std::string> UserFiles() const; // of the accounts, by name

    // The same, for routines that wait for the end.
    Engine::Routine Add(int count);
    Engine::Routine UpdateAllUsers();

    // A ranked battle that was never fought. The profile gets all that it brings, the states tell how far it came.
    static void SimulateBattle(Profile& profile, GameBoardState& preState, GameBoardState& currentState);

    void Created() override;
    void Started() override;

private:
    using User = std::shared_ptr<Profile>;

    Engine::Routine Run(Engine::Routine work, std::string succeeded);
    void Fail(const char* failure);
    bool MayRetry(const char* failure); // else it has failed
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
    bool cancel_ = false; // after this account or battle
    bool failed_ = false;
    int retries_ = 0; // that are left in this run
};

// Lets the tool work through one day by itself, and ends the program.
class AutoUpdateTestUser : public Engine::Component {
public:
    Engine::Ref<TestUserManager> manager;
    bool saveEveryBattles = true;
    int dailyAdd = 25; // new accounts

    void Started() override;

private:
    Engine::Routine PlayDay();
    Engine::Routine WhileBusy();
};

} // namespace Olvex::Game
