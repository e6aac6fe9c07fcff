/*
 * Runs the real game within a test, with the web, the clock and the main menu replaced. The
 * constructor installs the log listener and the web answers first, because opening the game
 * already asks for the time. Closing saves, ends the world and rereads the preferences, so the
 * next opening finds only what was really stored. Game time moves through Pass, which advances the
 * device clock before it runs a frame. The menu gathers its messages in one string, which a test
 * takes and thereby empties.
 */
#include "tests/content/catalogue/NewPlayer.h"

#include "content/Content.h"
#include "content/catalogue/Catalogue.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Localization.h"
#include "game/app/remote/RemoteTable.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/net/GameSettings.h"

using namespace Engine;
using namespace Olvex::Game;
using Olvex::Framework::UniversalTime;
using Olvex::ServerControl::RemoteTable;

// A count of 50 in gold without a caption becomes "50 gold; ". Any currency other than cash is
// written as gold.
void NotingMenu::ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption) {
    shown_ += std::to_string(count) + (currency == CurrencyType::Cash ? " cash" : " gold");
    shown_ += (caption ? ": " + *caption : "") + "; ";
}

void NotingMenu::ShowCardpack(const std::string& title, const std::vector<Ref<WarcardEntity>>& drawn) {
    shown_ += "pack " + title + "; ";
    cards = drawn;
}

void NotingMenu::ShowInfo(const std::string& title, const std::string& text) {
    shown_ += "info " + title + ": " + text + "; ";
}

NewPlayer::NewPlayer() {
    Log::setEcho(false);
    // The flag is read at each entry, so a test can allow exceptions for just a part of its run.
    Log::Listen([this](const LogEntry& entry) {
        if (entry.kind == LogKind::Exception && !expectsExceptions) ADD_FAILURE() << entry.message << entry.stack;
    });
    GameSettings::instance().serverAddress = "http://service/";
    GameSettings::instance().serverKey = "key";
    // While this constructor runs, Serve is still the one of this class. An override in a derived
    // test answers only the requests that come later.
    Http::Replace([this](const Http::Question& question) {
        return question.address.find("/Time/") == std::string::npos ? Serve(question) : TellTime();
    });
    Olvex::Content::Register();
    Olvex::Framework::Localization::setSelectedLanguage(Olvex::Framework::Language::English);
    Scenes::Register("Lasting objects", &Olvex::Content::BuildLastingObjects);
    Open();
    SetMoney(0);
}

// Both handlers hold a pointer to this fixture, so they must be gone before it is. The world ends
// first, while they can still answer it.
NewPlayer::~NewPlayer() {
    World::Current().End();
    Http::Replace(nullptr);
    Log::Listen(nullptr);
}

Http::Answer NewPlayer::TellTime() const {
    if (!hasTime) return {503};
    // Whole milliseconds since 1970. For the clock's first value, noon on 6 May 2030, this is
    // 1904299200000.
    const int64_t milliseconds = (device.utc - DateTime::UnixEpoch).ticks() / TimeSpan::TicksPerMillisecond;
    return {200, "<timestamp time=\"" + std::to_string(milliseconds) + "\"/>"};
}

void NewPlayer::Open() {
    Scenes::Load("Lasting objects");
    // The tables exist only once the scene is loaded, and they must be disabled before Pass runs
    // the first frame.
    for (RemoteTable* table : World::Current().FindAll<RemoteTable>()) table->setEnabled(false);
    UniversalTime::instance()->Sync();
    Pass(0);
    SaveGame::myInstance()->LoadDatabase();
    ASSERT_TRUE(SaveGame::myInstance()->isDatabaseLoaded());
}

void NewPlayer::Close() {
    Save();
    World::Current().End();
    Preferences::Flush();
    Preferences::Reload();
}

void NewPlayer::Restart(double secondsClosed) {
    Close();
    device.Advance(secondsClosed);
    Open();
}

void NewPlayer::RestartOnAnEmptyDevice() {
    Close();
    // Close has already flushed the preferences to the old folder. Changing the folder earlier
    // would take the old data along to the new device.
    Files::setPersistentFolder(Files::persistentFolder() + "/Next device");
    Preferences::Reload();
    Open();
}

void NewPlayer::OpenMenu() { menu = &Object::Make("Menu").Add<NotingMenu>(); }

void NewPlayer::CloseMenu() {
    menu->object().Destroy();
    World::Current().RunFrame(0);
}

void NewPlayer::Pass(double seconds) {
    device.Advance(seconds);
    // Shortened for physics, which would simulate the whole time.
    World::Current().RunFrame(seconds, std::min(seconds, 120.0));
    // The extra frames take no time. Their number is limited, so a synchronisation that never ends
    // can't hang the test.
    for (int i = 0; i < 5 && UniversalTime::instance()->isSyncing(); ++i) World::Current().RunFrame(0);
}

void NewPlayer::Play(int seconds) {
    for (int i = 0; i < seconds; ++i) Pass(1);
}

void NewPlayer::SetMoney(uint32_t cash, uint32_t gold) {
    database().SetCurrencyCount(CurrencyType::Cash, cash);
    database().SetCurrencyCount(CurrencyType::Gold, gold);
}

void NewPlayer::SetRank(int rank) {
    // Rank 3 begins one point above the maximum of rank 2. The sum is widened first, so adding one
    // can't overflow a narrower type.
    player().xp = rank < 1 ? 0 : static_cast<int64_t>(database().MaxXpOfRank(rank - 1)) + 1;
}

void NewPlayer::Save() { ASSERT_TRUE(SaveGame::myInstance()->Save(false)); }
