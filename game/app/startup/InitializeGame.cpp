/*
 * Takes the player from the privacy question through version, clock, connection, account, leagues
 * and rewards to the loading of the next scene. FrameStep moves the step in state_ to current_ and
 * starts it as a routine. The step then either names its successor in state_ or opens a dialog
 * whose answer does so; while state_ is None, nothing new begins. A step that fails leads back to
 * current_ by way of ReportFailure or ReportUpdating. The order can vary: RestoreSaveGame skips
 * RequestId for a known player, and LoadAdditionalInfo goes back to ActivateDevice if this device
 * has lost its turn.
 */
#include "game/app/startup/InitializeGame.h"

#include "ads/AppSetting.h"
#include "ads/MarketUtility.h"
#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Preferences.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Localization.h"
#include "framework/ui/FadeScreen.h"
#include "game/app/Analytics.h"
#include "game/app/GlobalSettings.h"
#include "game/app/SceneLoader.h"
#include "game/app/ads/WebServiceLists.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/app/startup/Arrivals.h"
#include "game/app/startup/Lessons.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/modes/InvasionReport.h"
#include "game/database/GameDatabase.h"
#include "game/database/LogicChecker.h"
#include "game/database/MainMenu.h"
#include "game/database/army/Units.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/account/BanDialog.h"
#include "game/menus/account/RestoreSaveDialog.h"
#include "game/net/AccountCalls.h"
#include "game/net/GameSettings.h"
#include "game/net/LeagueCalls.h"
#include "game/net/SavePlayerData.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/LastPlayer.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using Advertisement::AppSetting;
using Engine::Routine;
using Engine::Seconds;
using Engine::Until;
using Framework::FadeScreen;
using Framework::SoundManager;
using Framework::UniversalTime;
using ServerControl::AppVersionManager;
using Zub::Service::PlayerState;

namespace {

constexpr float PollInterval = 0.5f; // seconds
constexpr int ClockAttempts = 10;
constexpr int OtherAddressInfo = 3;
constexpr float ConnectPatience = 10; // seconds; up to three requests are made

UserData& Player() { return *SaveGame::profile().player(); }

// Names the file without its folders, which say nothing to a player and fill the dialog.
std::string DamageReport() {
    const std::string& path = LastPlayer::damagedFile();
    // A path without a separator is kept whole: find_last_of then gives npos, and npos + 1 wraps
    // to 0. "saves/a.dat" becomes "a.dat".
    return Engine::NumberText::Format(Texts::SaveDamagedMSG(), path.substr(path.find_last_of("/\\") + 1));
}

bool IsWebAddress(std::string_view text) { return text.starts_with("http://") || text.starts_with("https://"); }

// Tries the store's own way first. If that throws, the page's URL is handed to the device instead.
void OpenStorePage() {
    using Advertisement::MarketUtility;
    const std::string& app = Engine::Device::app().identifier;
    try {
        MarketUtility::OpenPage(app, AppSetting::market());
    } catch (const std::exception&) {
        Engine::Device::Open(MarketUtility::GetAndroidURL(app, AppSetting::market()));
    }
}

// Turns the blank record into that of a new player. RequestId calls it with a non-empty id, after
// loading the database in which ResetTutorials undoes purchases. The id is written to both the
// profile and the player's record, and saved before RequestId uploads the record.
void BeginAccount(const std::string& userId) {
    Profile& profile = SaveGame::profile();
    profile.userId = userId;
    Player().userId = userId;
    Player().info = profile.playerInfo();
    Player().gameStartDate = UniversalTime::now().toBinary();
    Lessons::ResetTutorials();
    profile.bootcamp = BootcampState::Camp1;
    GameSaver::SaveNow(false);
}

// Whoever left the boot camp before its end starts it from the beginning at the next launch:
// progress and lesson purchases are reset, not resumed.
void RestartBootCamp() {
    Profile& profile = SaveGame::profile();
    GlobalSettings::setAiming(0); // the lessons need this way of aiming: the player picks an enemy
    GlobalSettings::setSmartCover(true);
    profile.playerInfo()->smartCover = true;
    GlobalSettings::myInstance()->SaveSettings();
    profile.bootcamp = BootcampState::Camp1;
    Lessons::ResetTutorials();
    SaveGame::myInstance()->Save(false);
    SceneLoader::setBattleScene(BattleScene::Village);
}

// Makes up to ten attempts, a second apart, and returns in either case. A caller that depends on
// the time must ask isCurrentlySynced itself, as CheckTime does.
Routine WaitForTheClock() {
    for (int attempt = 0; attempt < ClockAttempts && !UniversalTime::isCurrentlySynced(); ++attempt) {
        UniversalTime::instance()->Sync();
        co_await Seconds(1);
    }
}

// Waits until the table is no longer busy, looking first after half a second. It doesn't report
// the outcome, so the callers test isLoaded afterwards.
Routine Reload(Engine::Ref<LeagueLoaderBase> table) {
    table->Unload(); // may still be that of the previous player
    table->Reload();
    do {
        co_await Seconds(PollInterval);
    } while (table->isBusy());
}

} // namespace

// ---- From step to step ----

struct InitializeGame::Step {
    const char* name;
    Routine (InitializeGame::*run)();
};

// The rows must stand in the order of InitStates, which differs from the usual order of the steps:
// ActivateDevice is next to last in both lists, though it runs before LoadPlayerData.
const InitializeGame::Step& InitializeGame::StepOf(InitStates state) {
    using My = InitializeGame;
    static constexpr Step Steps[] = {
        {"ConfirmPrivacy", &My::ConfirmPrivacy},
        {"CheckVersion", &My::CheckVersion},
        {"CheckTime", &My::CheckTime},
        {"LoadGooglePlay", &My::LoadGooglePlay},
        {"ConnectServer", &My::ConnectServer},
        {"RestoreSaveGame", &My::RestoreSaveGame},
        {"RequestId", &My::RequestId},
        {"LoadPlayerData", &My::LoadPlayerData},
        {"LoadPlayerLeague", &My::LoadPlayerLeague},
        {"LoadPlayerSquad", &My::LoadPlayerSquad},
        {"LoadAdditionalInfo", &My::LoadAdditionalInfo},
        {"ActivateDevice", &My::ActivateDevice},
        {"LoadMenu", &My::LoadMenu},
    };
    // None is 0 and has no row, hence the 1 taken off: CheckTime, 3, is found at index 2. None
    // must not be passed, as the index would wrap around; FrameStep returns before that.
    return Steps[static_cast<size_t>(state) - 1];
}

void InitializeGame::Started() {
    MenuManager::Started();
    info->setText(Texts::LoadingPW());
    GlobalSettings::ApplyQuality();
    GlobalSettings::instance()->settings().ApplyAudioSettings();
    GlobalSettings::instance()->settings().ApplyQualitySettings();
    if (FadeScreen* screen = FadeScreen::instance()) screen->FadeToZero(true);
    ShowPromotedApp();
    // The time runs while the steps do, so LoadMenu waits just for the rest: if they took 3 of the
    // default 4 seconds, 1 is left.
    delay_.Begin(minDuration);
    state_ = InitStates::ConfirmPrivacy;
}

// Without a manager or a picture it returns early, which leaves the background's parent hidden and
// counts no page view. OpenAdLink later takes the sprite in picture_ as the sign that an app is on
// show.
void InitializeGame::ShowPromotedApp() {
    const auto* apps = ProductsAdvertimentManager::instance();
    if (!apps) return;
    picture_->Take(apps->GetAppImage());
    if (!picture_->sprite()) return;
    background->setSprite(picture_->sprite());
    background->object().parent()->setActive(true);
    Analytics::PageView(apps->GetAppName());
}

void InitializeGame::OpenAdLink() {
    auto* apps = ProductsAdvertimentManager::instance();
    if (apps && picture_->sprite()) apps->OpenPage();
}

void InitializeGame::FrameStep() {
    if (topDialog() && IsBackKeyDown()) Back();
    if (state_ == InitStates::None) return;
    // Emptying state_ before the step starts keeps the next frames from starting it again.
    // current_ keeps its name for a repetition.
    current_ = std::exchange(state_, InitStates::None);
    // Cleared for each step, so that leaving the game during an earlier one doesn't excuse a
    // failure of this one.
    wasLeft_ = false;
    if (log) Engine::Log::Plain(std::string("Try State: ") + StepOf(current_).name);
    Start(Run(current_));
}

// Catches what a step throws, even after it has waited, and treats it like a failed connection.
// Otherwise state_ would stay None and the start would stand still without a question.
Routine InitializeGame::Run(InitStates state) {
    try {
        Routine step = (this->*StepOf(state).run)();
        co_await step;
    } catch (const std::exception& error) {
        Engine::Log::Exception(error, StepOf(state).name, this);
        ReportFailure();
    }
}

// The text is taken by value because it is read after a wait, when a reference might no longer be
// valid.
Routine InitializeGame::Announce(std::string text) {
    co_await Engine::EndOfFrame();
    info->setText(text);
}

void InitializeGame::Quit() {
    if (auto* scenes = Framework::SceneLoadManager::instance()) return scenes->Quit();
    Engine::World::Current().Quit();
}

// ---- Before the service is asked ----

Routine InitializeGame::ConfirmPrivacy() {
    // Without a SaveGame instance there is no profile to ask, and the question is passed over.
    if (!SaveGame::myInstance() || SaveGame::profile().acceptPrivacy()) {
        state_ = InitStates::CheckVersion;
        co_return;
    }
    co_await Announce(Texts::SPLASH_SCREEN_PRIVACY_POLICY());
    privacyDialog->ShowDialog({this, &InitializeGame::OnPrivacyAnswered});
}

// Any answer but OK brings the same step, and so the same dialog, again: the start doesn't go on
// without consent.
void InitializeGame::OnPrivacyAnswered(DialogResult result) {
    if (result == DialogResult::OK) SaveGame::profile().acceptPrivacy = true;
    state_ = result == DialogResult::OK ? InitStates::CheckVersion : InitStates::ConfirmPrivacy;
}

Routine InitializeGame::CheckVersion() {
    co_await Announce(Texts::LoadingPW());
    // A repeated step doesn't load the version data again if it has already arrived.
    if (!AppVersionManager::isServerLoaded()) AppVersionManager::LoadServer();
    co_await Seconds(1);
    while (AppVersionManager::isServerLoading()) co_await Seconds(PollInterval);

    if (!AppVersionManager::isServerLoaded()) {
        ReportFailure();
    } else if (AppVersionManager::HasNewVersion()) {
        OfferUpgrade(AppVersionManager::ForceUpgradeToThisVersion());
    } else {
        state_ = InitStates::CheckTime;
    }
}

// Goes on only with both a synced clock and a loaded database. The later steps date the player's
// record by this clock and change units and money in this database.
Routine InitializeGame::CheckTime() {
    info->setText(Texts::LoadingPW());
    co_await WaitForTheClock();
    co_await Seconds(1);
    co_await Engine::EndOfFrame();

    SaveGame::myInstance()->LoadDatabase();
    if (!UniversalTime::isCurrentlySynced() || !SaveGame::myInstance()->isDatabaseLoaded()) co_return ReportFailure();
    state_ = InitStates::LoadGooglePlay;
}

// Merely passes on. Its row in StepOf has to stay as long as InitStates has its value, since the
// values serve as indices.
Routine InitializeGame::LoadGooglePlay() {
    state_ = InitStates::ConnectServer; // this build signs in to no store
    co_return;
}

// ---- Connection and account ----

Routine InitializeGame::ConnectServer() {
    co_await Announce(Texts::ConnectingToServer());
    ZubClient::ConnectServer usual;
    co_await Answered(usual, ConnectPatience);
    if (usual.result()) {
        state_ = InitStates::RestoreSaveGame;
        co_return;
    }
    if (GlobalSettings::isServerUpdating()) co_return ReportUpdating();

    ZubClient::GetInfo address(GameSettings::instance().supportServerAddress(), OtherAddressInfo);
    co_await Answered(address, ConnectPatience);
    if (!IsWebAddress(address.result())) co_return ReportFailure();

    ZubClient::ConnectServer other(address.result());
    co_await Answered(other, ConnectPatience);
    if (!other.result()) co_return ReportFailure();
    // Done only after the new address has answered, so that a dead one doesn't replace the usual
    // one.
    GameSettings::instance().MoveService(address.result());
    state_ = InitStates::RestoreSaveGame;
}

// Finds out who is playing. A valid id leads straight to ActivateDevice; otherwise a damaged
// record is reported first, and then the player may restore one. The answers return here until
// there is an id or he chooses a new account.
Routine InitializeGame::RestoreSaveGame() {
    if (SaveGame::profile().isValidUserId()) {
        state_ = InitStates::ActivateDevice;
        co_return;
    }
    co_await Announce("");
    if (!LastPlayer::damagedFile().empty()) {
        SoundManager::Play("Error");
        co_return Ask(Texts::Error(), DamageReport(), Texts::Continue(), Texts::Quit(),
                      {this, &InitializeGame::OnDamageAnswered});
    }
    restoreSave->HideDelay();
    restoreSave->ShowDialog({this, &InitializeGame::OnRestoreAnswered});
}

void InitializeGame::OnDamageAnswered(DialogResult result) {
    if (result != DialogResult::Yes) return Quit();
    // Must be emptied before the step runs again, or it would ask the same question instead of
    // offering to restore.
    LastPlayer::damagedFile = "";
    PrefsData::Save();
    state_ = InitStates::RestoreSaveGame;
}

// OK and Retry go back to RestoreSaveGame, which moves on if there is now a valid id and shows the
// dialog again if not. Any other result means a new account.
void InitializeGame::OnRestoreAnswered(DialogResult result) {
    if (result == DialogResult::OK) Lessons::PassBootCamp();
    const bool restores = result == DialogResult::OK || result == DialogResult::Retry;
    state_ = restores ? InitStates::RestoreSaveGame : InitStates::RequestId;
}

Routine InitializeGame::RequestId() {
    // After a failure that came later than BeginAccount, the repeated step finds the id here and
    // doesn't request a second one.
    if (!SaveGame::profile().isValidUserId()) {
        co_await Announce(Texts::LoadGameData());
        co_await WaitForTheClock();
        SaveGame::myInstance()->LoadDatabase(); // it was unloaded if this player begins anew
        if (!SaveGame::myInstance()->isDatabaseLoaded()) co_return ReportFailure();

        ZubClient::RequestNewId id;
        co_await Answered(id);
        if (!id.result().empty()) {
            BeginAccount(id.result());
            ZubClient::SavePlayerData upload(Player(), SaveGame::profile().googleId());
            co_await Answered(upload);
        }
    }
    // Asked anew rather than as an else, since the id may have been there before or have just been
    // received.
    if (SaveGame::profile().isValidUserId()) {
        state_ = InitStates::ActivateDevice;
    } else if (GlobalSettings::isServerUpdating()) {
        info->setText("");
        SoundManager::Play("Error");
        ReportUpdating();
    } else {
        ReportFailure();
    }
}

// Registers this device as the one that plays. A failed call is reported as a connection error,
// while a successful call with a negative result means that the player is connected elsewhere; he
// may then try again.
Routine InitializeGame::ActivateDevice() {
    PrefsData::firstTime = false;
    co_await Announce(Texts::LoadPlayerData());
    ZubClient::ActivateDevice::ForgetAccount(); // the newest record is loaded next, whoever has played it
    MainMenu::playerAlreadyConnected = false;
    ZubClient::ActivateDevice activation;
    co_await Answered(activation);
    if (!activation.success()) co_return ReportFailure();
    if (activation.result()) {
        state_ = InitStates::LoadPlayerData;
        co_return;
    }
    info->setText("");
    SoundManager::Play("Error");
    AskToRepeat(Texts::Error(), Texts::PlayerAlreadyConnectedMSG());
}

// ---- The player ----

Routine InitializeGame::LoadPlayerData() {
    // Three things can stop the step: the call fails, the account isn't in its normal state, or
    // the records can't be merged. SettleLeftBattle sets the next step.
    PrefsData::firstTime = false;
    co_await Announce(Texts::LoadPlayerData());
    SaveGame::profile().Validate();
    ZubClient::GetPlayerData account;
    co_await Answered(account);
    if (!account.success()) co_return ReportFailure();
    if (account.result().state != PlayerState::Normal) co_return Refuse(account.result());

    if (!Arrivals::MergePlayer(account.result())) {
        info->setText("");
        SoundManager::Play("Error");
        co_return AskToRepeat(Texts::CloudSave(), Texts::CloudSaveError());
    }
    // Reading these dates sets them to the present if they were never set.
    SaveGame::profile().checkFirstDailyGenTime();
    SaveGame::profile().lastRandomWarcard();
    co_await SettleLeftBattle();
}

// Runs as a part of LoadPlayerData, so current_ still names that step. If the upload fails, a
// repetition loads and merges the record again and asks once more for an unfinished battle.
Routine InitializeGame::SettleLeftBattle() {
    ZubClient::IsBattleStarted unfinished;
    co_await Answered(unfinished);
    co_await ZubClient::ActivateDevice::AskWhoseTurn(); // another device may be fighting it
    if (unfinished.result() && ZubClient::ActivateDevice::isOwnTurn()) {
        Arrivals::ChargeLeftBattle();
        const auto isFree = [] { return !SaveGame::myInstance()->savingBusy(); };
        co_await Until(isFree); // an upload that is already running lacks the charge
        SaveGame::myInstance()->SaveToServer();
        // Until this upload has ended, cloudSaveSuccess can't tell its outcome. The battle is
        // closed after it, so the charge is sent first.
        co_await Until(isFree);
        ZubClient::BattleFinished closing(0);
        co_await Answered(closing);
        if (!SaveGame::cloudSaveSuccess()) co_return ReportFailure();
    }
    state_ = InitStates::LoadPlayerLeague;
}

// Chooses the dialog for an account that isn't in its normal state. It sets no next step itself.
void InitializeGame::Refuse(const Zub::Service::PlayerLoadData& account) {
    info->setText("");
    switch (account.state) {
        case PlayerState::InvalidUser:
        case PlayerState::BadNameBanned:
        case PlayerState::CheatSoftBanned:
        case PlayerState::BadWordBanned:
        case PlayerState::DeviceNoPermission: {
            const Engine::DateTime now = UniversalTime::now();
            const Engine::DateTime end = Engine::DateTime::TryFromBinary(account.stateEndTime).value_or(now);
            // An end 90 seconds ahead gives 90. One that has passed would be negative and becomes
            // 0, as does a date that can't be read, which was replaced by the present.
            return banDialog->ShowDialog(account.state, std::max(static_cast<float>((end - now).totalSeconds()), 0.0f));
        }
        case PlayerState::NotFound:
            // During an update, a missing player is no proof that his account is gone, and
            // accepting the new beginning would delete his data.
            if (GlobalSettings::isServerUpdating()) return ReportUpdating();
            return AskToBeginAnew();
        case PlayerState::NeedUpdate:
            return OfferUpgrade(true);
        case PlayerState::MarketIdMismatch: {
            using Engine::NumberText::Format;
            const auto market = static_cast<size_t>(AppSetting::market());
            // The names are found by the number of the market, so their order must be that of its
            // type.
            const std::string& name = Framework::Localization::GetText(Advertisement::MarketTypeNames[market]);
            return AskToRepeat(Format(Texts::MarketMissmatch(), name), Format(Texts::MarketMissmatchMSG(), name));
        }
        default:
            return ReportFailure();
    }
}

void InitializeGame::AskToBeginAnew() {
    std::string message = Texts::UserNotFoundMSG();
    if (!LastPlayer::damagedFile().empty()) message = DamageReport() + "\n" + message;
    Ask(Texts::UserNotFound(), message, Texts::Ready(), Texts::Quit(), {this, &InitializeGame::OnNotFoundAnswered});
}

// Clears the former player from the device and goes directly to RequestId, so he isn't offered to
// restore a record. Each part that holds data of his is reset before the new id is requested.
void InitializeGame::OnNotFoundAnswered(DialogResult result) {
    if (result != DialogResult::Yes) return Quit();
    // Deletes the old player's data at once, as the new player may be created only at a later start.
    Arrivals::CheckUserId("");
    LastPlayer::damagedFile = "";
    // RequestId loads the database again before BeginAccount needs it.
    GameDatabase::instance()->ClearAllData();
    SaveGame::myInstance()->ResetSaveGame();
    Arrivals::ForgetAccount();
    DailyRewards::BeginVisit(); // his first one
    state_ = InitStates::RequestId;
}

// ---- His leagues and rewards ----

Routine InitializeGame::LoadPlayerLeague() {
    // The first pass reloads even a table that is already loaded, since it may belong to an
    // earlier session. Later passes, after a failure or a return to ActivateDevice, reload it only
    // if it isn't loaded.
    const bool wasAsked = std::exchange(firstLeagueLoad_, true);
    if (!wasAsked || !LeagueManager::player()->isLoaded()) {
        co_await Announce(Texts::LoadPlayerData());
        co_await Reload(LeagueManager::player());
    }
    if (!LeagueManager::player()->isLoaded()) co_return ReportFailure();
    const bool isMember = !Player().squadId().empty();
    if (!isMember) LeagueManager::squad()->Unload(); // may still hold the squad league of the previous player
    state_ = isMember ? InitStates::LoadPlayerSquad : InitStates::LoadAdditionalInfo;
}

Routine InitializeGame::LoadPlayerSquad() {
    const bool wasAsked = std::exchange(firstSquadLoad_, true);
    if (!wasAsked || !LeagueManager::squad()->isLoaded()) {
        co_await Announce(Texts::LoadPlayerData());
        co_await Reload(LeagueManager::squad());
    }
    // A squad league that doesn't exist is a valid answer. Only a table that is neither loaded nor
    // known to be missing counts as a failure.
    if (!LeagueManager::squad()->isLoaded() && !LeagueManager::squad()->notFound()) co_return ReportFailure();
    // Started with the squad's loader and not awaited, so the start goes on meanwhile.
    if (InvasionReport::isOpen()) LeagueManager::squad()->Start(InvasionReport::Settle());
    state_ = InitStates::LoadAdditionalInfo;
}

Routine InitializeGame::LoadAdditionalInfo() {
    co_await Announce(Texts::LoadAdditionalInfo());
    Arrivals::RewardClaim claim;
    co_await claim.Run();
    if (claim.isOwnTurn && !claim.isDone) co_return ReportFailure();
    // If another device may have played on, the record here may be old. ActivateDevice takes the
    // turn back, and the steps after it load the player again.
    state_ = claim.isOwnTurn ? InitStates::LoadMenu : InitStates::ActivateDevice;
}

// ---- The next scene ----

Routine InitializeGame::LoadMenu() {
    constexpr float Loaded = 0.9f;
    Units::instance()->ValidateErrors();
    LoadNextScene();
    LogicChecker::Disable(1);

    info->setText(Texts::GameLoadSuccess());
    // The lower bound of 0 covers steps that took longer than minDuration.
    co_await Seconds(std::max(delay_.timeLeft(), 0.0f));
    while (loadScene_->progress() < Loaded) co_await Seconds(1);
    // The screen is dark before the scene is activated, which hides the change.
    if (FadeScreen* screen = FadeScreen::instance()) {
        screen->FadeToOne(false);
        co_await Seconds(FadeScreen::outTime());
    }
    loadScene_->activationAllowed = true;
}

void InitializeGame::LoadNextScene() {
    GameBoard::ValidateOpponent();
    // If LoadMenu is repeated after an exception, the scene that is already loading is kept
    // instead of loading a second one.
    if (loadScene_) return;
    const bool inBootCamp = SaveGame::profile().bootcamp() < BootcampState::Completed;
    if (inBootCamp) {
        RestartBootCamp();
    } else {
        Lessons::PassTutorials();
        // The device's setting follows the player's record, which may have come from another
        // device.
        GlobalSettings::setSmartCover(SaveGame::profile().playerInfo()->smartCover());
    }
    loadScene_ = Engine::Scenes::LoadSlowly(inBootCamp ? "Village" : "MainMenu");
    // Holds the loaded scene back until LoadMenu has waited and faded out.
    loadScene_->activationAllowed = false;
}

// ---- Questions ----

void InitializeGame::Ask(const std::string& title, const std::string& message, const std::string& first,
                         const std::string& second, Framework::Dialog::Response response) {
    // The first button always gives Yes and the second No, whatever their texts: "Try again" is
    // Yes, "Quit" is No. The responses therefore test for Yes.
    dialog->ShowDialog(title, message, std::move(response), {{first, DialogResult::Yes}, {second, DialogResult::No}});
}

void InitializeGame::AskToRepeat(const std::string& title, const std::string& message) {
    Ask(title, message, Texts::TryAgain(), Texts::Quit(), {this, &InitializeGame::OnRepeatAnswered});
}

void InitializeGame::OnRepeatAnswered(DialogResult result) {
    if (result != DialogResult::Yes) return Quit();
    // No step has begun since the failure, so current_ still names the one to repeat.
    state_ = current_;
}

// The failure says nothing about the line then: the clock is not trusted after a return, and a phone may cut off the
// calls of a game in the background.
bool InitializeGame::BeginsAgain() {
    // FrameStep clears wasLeft_ when the step starts again. If it then fails without another
    // absence, the player is asked.
    if (wasLeft_) state_ = current_;
    return wasLeft_;
}

void InitializeGame::ReportFailure() {
    if (BeginsAgain()) return;
    info->setText("");
    SoundManager::Play("Error");
    // With full storage a step can fail although the line is good, so this cause is named first.
    if (!Engine::Preferences::CanStore()) return AskToRepeat(Texts::StorageFull(), Texts::StorageFullMSG());
    AskToRepeat(Texts::ConnectionError(), Texts::FailedCServer());
}

void InitializeGame::ReportUpdating() {
    if (BeginsAgain()) return;
    AskToRepeat(Texts::FailedCServerShort(), Texts::ServerIsUpdatingMSG());
}

void InitializeGame::OfferUpgrade(bool forced) {
    info->setText("");
    if (forced) {
        return Ask(Texts::Upgrade(), Texts::NewVersionForceMSG(), Texts::Yes(), Texts::Quit(),
                   {this, &InitializeGame::OnForcedUpgradeAnswered});
    }
    Ask(Texts::Upgrade(), Texts::NewVersionMSG(), Texts::Yes(), Texts::No(),
        {this, &InitializeGame::OnUpgradeAnswered});
}

void InitializeGame::OnUpgradeAnswered(DialogResult result) {
    if (result == DialogResult::Yes) OpenStorePage();
    // Both answers lead on, as this version may still be used. Only CheckVersion makes the
    // unforced offer, so its successor is fixed here.
    state_ = InitStates::CheckTime;
}

// Either answer ends the game; Yes opens the store page first.
void InitializeGame::OnForcedUpgradeAnswered(DialogResult result) {
    if (result == DialogResult::Yes) OpenStorePage();
    Quit();
}

} // namespace Olvex::Game
