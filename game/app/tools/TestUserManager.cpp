#include "game/app/tools/TestUserManager.h"

#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Slider.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "engine/time/Random.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/ui/FadeScreen.h"
#include "game/app/tools/TestUser.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/assignments/AssignmentEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/SavePlayerData.h"
#include "game/state/BootcampState.h"
#include "game/state/player/RandomPlayers.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::IO::SaveUtil;
using NumberText::Format;

namespace {

constexpr int Retries = 5;         // when the last one is used up, the run fails
constexpr double RetryAfter = 3;   // seconds
constexpr uint32_t Cash = 999'999; // every account is saved with this amount

// The service's answer becomes a file name, so it must not lead out of the folder.
bool IsPlainFileName(const std::string& name) {
    const auto isPlain = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '-' || c == '_'; };
    return !name.empty() && name.size() <= 100 && std::ranges::all_of(name, isPlain);
}

std::shared_ptr<Profile> MakeProfile(const std::string& userId) {
    auto profile = std::make_shared<Profile>();
    profile->bootcamp = BootcampState::None;
    profile->userId = userId;
    profile->player =
        RandomPlayers::CreateRandomUser(RandomPlayers::Catalogue::OfTheGame(), SaveGame::profile().player().get());
    profile->player()->userId = userId;
    profile->playerInfo = profile->player()->info;
    profile->Validate();

    const int64_t now = Framework::UniversalTime::now().toBinary();
    profile->player()->gameStartDate = now;
    LeagueInfo league;
    league.id = LeagueId::Rookie1;
    league.endTime = now;
    profile->playerInfo()->activeLeague = league;
    return profile;
}

GameBoardState StateOf(const UserData& player) {
    GameBoardState state{player.xp(), GameDatabase::instance()->RankOfXp(player.xp()), player.currentLeague()};
    const Assignments& assignments = *Assignments::instance();
    for (int slot = 0; slot < Assignments::SlotCount; ++slot) {
        // Assignments::GetActive would choose a new assignment for the player at this device.
        const AssignmentEntity* active = assignments.GetAssignment(assignments.GetActiveAssignmentId(slot));
        state.assignmentStates.push_back(active ? active->GetState() : AssignmentState{});
    }
    return state;
}

// Restores the loot boxes afterwards: those that a simulated battle gives belong to the player at this device.
class KeptLootBoxes {
public:
    KeptLootBoxes() = default;
    KeptLootBoxes(const KeptLootBoxes&) = delete;
    ~KeptLootBoxes() {
        PrefsData::rewardLootBoxe = reward_;
        PrefsData::vipLootBoxe = vip_;
    }

private:
    bool reward_ = PrefsData::rewardLootBoxe();
    bool vip_ = PrefsData::vipLootBoxe();
};

void TakeArmy(const Zub::Service::PlayerLoadData& from, Profile& to) {
    UserData model;
    UserInfo inventory;
    if (from.data.empty() || !ListedPlayers::Read(from.data, model)) return;
    if (from.info.empty() || !ListedPlayers::Read(from.info, inventory)) return;
    UserData& player = *to.player();
    player.allPower = model.allPower();
    player.primaryWeapon = model.primaryWeapon();
    player.specialWeapon = model.specialWeapon();
    player.explosiveWeapon = model.explosiveWeapon();
    player.handGunWeapon = model.handGunWeapon();
    player.selectedUnits = model.selectedUnits();
    to.playerInfo()->units = inventory.units();
    to.playerInfo()->weapons = inventory.weapons();
    to.playerInfo()->stats = inventory.stats;
}

void Advance(Image& bar, float step) { bar.setFillAmount(bar.fillAmount() + step); }

} // namespace

// ---- The screen ----

void TestUserManager::Created() {
    if (path.empty()) path = Files::persistentFolder() + "/TestUsers";
}

void TestUserManager::Started() {
    EnableButtons(true);
    ResetProgress();
    to->setValue(to->max());
    status->setText("");
    if (Framework::FadeScreen* fade = Framework::FadeScreen::instance()) fade->FadeIn(false);
    from->changed.Add(this, &TestUserManager::OnFromChanged);
    to->changed.Add(this, &TestUserManager::OnToChanged);
}

void TestUserManager::EnableButtons(bool enable) {
    if (enable == isButtonsEnabled_) return;
    isButtonsEnabled_ = enable;
    for (const Ref<Selectable>& button : buttons) button->setInteractable(enable);
    if (!enable) return;
    const int count = userCount();
    numUsers->setText(Format("Users: {0}", count));
    for (const Ref<Slider>& end : {from, to}) end->SetLimits(1, static_cast<float>(std::max(count, 1)));
}

void TestUserManager::ResetProgress() {
    fill1->setFillAmount(0);
    fill2->setFillAmount(0);
    fill2Object->setActive(false);
}

void TestUserManager::OnFromChanged(float first) {
    if (first > to->value()) from->setValue(to->value());
}

void TestUserManager::OnToChanged(float last) {
    if (last < from->value()) to->setValue(from->value());
}

std::vector<std::string> TestUserManager::UserFiles() const {
    return Files::FolderExists(path) ? Files::List(path, "*.user") : std::vector<std::string>();
}

// ---- A run ----

void TestUserManager::AddUsers(int count) {
    if (!isBusy()) Start(Add(count));
}

void TestUserManager::UpdateUsers() {
    if (!isBusy() && Files::FolderExists(path)) Start(UpdateAllUsers());
}

Routine TestUserManager::Add(int count) { return Run(AddAll(count), "Add Succeed"); }
Routine TestUserManager::UpdateAllUsers() { return Run(PlayAll(), "Update Succeed"); }

Routine TestUserManager::Run(Routine work, std::string succeeded) {
    cancel_ = failed_ = false;
    retries_ = Retries;
    EnableButtons(false);
    ResetProgress();
    try {
        co_await work;
    } catch (const std::exception& error) { // a file couldn't be read or written
        Log::Exception(error, "test accounts", this);
        failed_ = true;
    }
    ResetProgress();
    status->setText(failed_ ? Format("{0} Failed", status->text()) : succeeded);
    EnableButtons(true);
}

void TestUserManager::Fail(const char* failure) {
    Log::Plain(failure, this);
    failed_ = true;
}

bool TestUserManager::MayRetry(const char* failure) {
    if (--retries_ > 0) return true;
    Fail(failure);
    return false;
}

// ---- New accounts ----

Routine TestUserManager::AddAll(int count) {
    Files::CreateFolder(path);
    for (int number = 1; number <= count && !cancel_ && !failed_; ++number) {
        status->setText(Format("Adding user: {0} / {1}", number, count));
        co_await AddUser();
        if (!failed_) Advance(*fill1, 1 / static_cast<float>(count));
    }
}

Routine TestUserManager::AddUser() {
    ZubClient::RequestNewId newId;
    co_await Answered(newId);
    if (!newId.success() || !IsPlainFileName(newId.result())) {
        Fail("Request id failed");
        co_return;
    }
    TestUser user;
    user.profile = MakeProfile(newId.result());
    user.battlePerDay = Random::Range(1, 30);
    SaveUtil::SaveToXmlFile(user, path + "/" + newId.result() + ".user");

    ZubClient::SavePlayerData save(*user.profile()->player(), "");
    co_await Answered(save);
    if (!save.success()) Fail("Save Failed");
}

// ---- A day of all accounts ----

Routine TestUserManager::PlayAll() {
    const std::vector<std::string> files = UserFiles();
    const int first = std::max(Round::HalfToEven(from->value()) - 1, 0);
    const int last = std::min(Round::HalfToEven(to->value()), static_cast<int>(files.size())) - 1;
    fill2Object->setActive(true);
    for (int i = first; i <= last && !cancel_ && !failed_; ++i) {
        const std::string& file = files.at(static_cast<size_t>(i));
        co_await PlayDay(file, i + 1);
        Advance(*fill1, 1 / static_cast<float>(std::max(last - first, 1)));
    }
}

Routine TestUserManager::PlayDay(std::string file, int number) {
    TestUser account;
    SaveUtil::LoadFromXmlFile(account, file);
    const User user = account.profile();
    if (!user) throw FormatError("there is no account in " + file);

    const int battles = account.battlePerDay();
    fill2->setFillAmount(0);
    for (int battle = 1; battle <= battles && !cancel_; ++battle) {
        status->setText(
            Format("User: {0}       Id: {1}        Battle: {2} / {3}", number, user->userId(), battle, battles));
        GameBoardState preState = StateOf(*user->player());
        GameBoardState currentState;
        SimulateBattle(*user, preState, currentState);
        if (saveEveryBattles->on() || battle == battles) {
            if (battle == battles) co_await CopyArmy(user);
            co_await Save(user);
            if (!failed_) co_await FollowLeague(user);
            if (failed_) co_return;
        }
        Advance(*fill2, 1 / static_cast<float>(battles));
    }
    SaveUtil::SaveToXmlFile(account, file);
}

void TestUserManager::SimulateBattle(Profile& profile, GameBoardState& preState, GameBoardState& currentState) {
    const KeptLootBoxes kept;
    const UserData& player = *profile.player();
    BattleFactors factors;
    GameBoard::SimulateBattle(factors, Random::Range(0.0f, 1.0f) < 0.9f, player.currentLeague());
    const GameBoardResults results = GameBoardResults::Build(
        profile, factors, preState, currentState,
        {GameMode::RankedBattle, BattleStatus::Normal, LeagueManager::GetLeague(player.currentLeague()),
         GameDatabase::instance()->RankOfXp(player.xp())});
    UserInfo& purse = *profile.playerInfo();
    purse.cash = purse.cash() + static_cast<uint32_t>(results.totalCashReward());
    purse.golds = purse.golds() + static_cast<uint32_t>(results.totalGoldRewards());
}

// Copies the army of some real player of the same rank, as if the account had trained its own units. Not every day.
Routine TestUserManager::CopyArmy(User user) {
    UserData& player = *user->player();
    if (Random::Range(0.0f, 1.0f) >= 0.5f && player.allPower() >= 5) co_return;
    status->setText("Update Units & Weapons");
    const GameDatabase& database = *GameDatabase::instance();
    const int rank = database.RankOfXp(player.xp());
    player.rank = CappedByte(rank);

    ZubClient::GetRandomUser model(Round::TowardsZero<int64_t>(database.MaxXpOfRank(rank - 1)),
                                   Round::TowardsZero<int64_t>(database.MaxXpOfRank(rank)));
    co_await Answered(model);
    if (!model.success() || model.result().empty()) co_return;
    ZubClient::GetPlayerData record(model.result());
    co_await Answered(record);
    if (record.success()) TakeArmy(record.result(), *user);
}

Routine TestUserManager::Save(User user) {
    user->playerInfo()->cash = Cash;
    while (true) {
        ZubClient::SavePlayerData save(*user->player(), "");
        co_await Answered(save);
        if (save.success() || !MayRetry("SavePlayerData failed")) co_return;
        co_await Seconds(RetryAfter);
    }
}

Routine TestUserManager::FollowLeague(User user) {
    while (true) {
        ZubClient::GetPlayerLeagueData league(user->userId());
        co_await Answered(league);
        if (league.success()) {
            const Zub::Service::PlayerLeagueData& standing = league.result();
            if (standing.state != Zub::Service::PlayerState::Normal) co_return;
            user->player()->medals = standing.medals;
            user->player()->allTimeMedals = standing.totalMedals;
            user->player()->currentLeague = standing.leagueId;
            co_return;
        }
        if (!MayRetry("GetPlayerLeagueData failed")) co_return;
        co_await Seconds(RetryAfter);
    }
}

// ---- Without a person ----

void AutoUpdateTestUser::Started() { Start(PlayDay()); }

Routine AutoUpdateTestUser::PlayDay() {
    co_await Seconds(2);
    manager->AddUsers(dailyAdd);
    co_await Seconds(10);
    co_await WhileBusy();
    manager->saveEveryBattles->setOn(saveEveryBattles);
    manager->to->setValue(manager->to->max());
    manager->UpdateUsers();
    co_await Seconds(10);
    co_await WhileBusy();
    World::Current().Quit();
}

Routine AutoUpdateTestUser::WhileBusy() {
    while (manager->isBusy()) co_await Seconds(5);
}

} // namespace Olvex::Game
