#include "game/net/OpenDeal.h"

#include <random>

#include "engine/base/Log.h"
#include "engine/text/NumberText.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/Encoding.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "game/net/DealCall.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::IO::SecurePlayerPrefs;

namespace {

std::vector<const OpenDeal*>& All() {
    static std::vector<const OpenDeal*> all;
    return all;
}

std::string Password() { return Plugins::GameSecrets::instance().saveSecretKey(); }

} // namespace

OpenDeal::OpenDeal(const char* name, void (*complete)(const Terms& terms)) : name_(name), complete_(complete) {
    All().push_back(this);
}

Engine::Routine OpenDeal::Settle(float patience) const {
    while (isBusy_) co_await Engine::NextFrame();
    const Note open = Find();
    if (open.terms.empty()) co_return;
    if (open.number == 0) co_return Close(true); // in case of doubt the player has it
    const auto question = std::make_shared<ZubClient::SettleDeal>();
    co_await Send(question, open.terms, patience);
}

Engine::Routine OpenDeal::SettleAll() {
    for (const OpenDeal* deal : All()) co_await deal->Settle();
}

// Doesn't come from the game's own random numbers, which may be the same in another run.
int64_t OpenDeal::MakeNumber() {
    std::random_device chance;
    return std::uniform_int_distribution<int64_t>(1)(chance);
}

// ---- The note: the number and the terms, with a space between them ----

std::string OpenDeal::key() const { return name_ + SaveGame::profile().userId(); }

OpenDeal::Note OpenDeal::Find() const {
    Note note;
    if (!SecurePlayerPrefs::HasKey(key())) return note;
    const std::string text = SecurePlayerPrefs::GetString(key(), Password());
    if (SecurePlayerPrefs::hasBeenEdited()) return note;
    const size_t end = text.find(' ');
    Engine::Log::Contain("reading an open deal", nullptr, [&] {
        note.terms = Framework::IO::FromBase64(std::string_view(text).substr(end + 1)); // also if there is no space
    });
    if (end != std::string::npos) {
        note.number = Engine::NumberText::TryParse<int64_t>(text.substr(0, end)).value_or(0);
    }
    return note;
}

void OpenDeal::Store(const Note& note) const {
    const std::string text = std::to_string(note.number) + " " + Framework::IO::ToBase64(note.terms);
    SecurePlayerPrefs::SetString(key(), text, Password());
}

// Removing the note is stored with the next save, together with what the deal has changed in the player's record.
void OpenDeal::Close(bool isDone) const {
    const Terms terms = this->terms();
    SecurePlayerPrefs::Delete(key());
    wasDone_ = isDone;
    if (!isDone || !complete_) return;
    Engine::Log::Contain("completing an open deal", nullptr, [&] { complete_(terms); });
    SaveGame::myInstance()->Save(false);
    GameSaver::SaveNow(true);
}

} // namespace Olvex::Game
