/*
 * Looks up prices and the running discount in a table that starts as the stored copy and is
 * replaced by each one received. Created reads the copy, Started searches it for a discount and
 * sets the timer, and Take parses, stores and searches again. The search keeps its result in
 * activeOff_, which the static questions share; HasOff clears it once the end has passed.
 */
#include "game/app/remote/PriceManager.h"

#include "engine/base/Log.h"
#include "engine/storage/Preferences.h"
#include "engine/time/DeviceClock.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::ServerControl {

using Engine::DateTime;
using Framework::UniversalTime;
using Framework::IO::SaveUtil;

namespace {

constexpr std::string_view CacheKey = "OFFSPACKS";

} // namespace

// ---- Prices ----

const BuyPackage* PriceManager::GetPackage(const std::string& productId) {
    const PriceCollection::Game* game = instance() ? instance()->GetGame() : nullptr;
    return game ? First(game->packages(), &BuyPackage::id, productId) : nullptr;
}

// The discount's price goes first: with 500 in the package and 350 in the discount, the result is
// 350, or 500 if checkForOff is false.
int32_t PriceManager::GetPrice(const std::string& productId, bool checkForOff) {
    if (const OffPackage* off = checkForOff ? FindOffPackage(productId) : nullptr) return off->price();
    const BuyPackage* package = GetPackage(productId);
    return package ? package->price() : 0;
}

// ---- The discount ----

bool PriceManager::HasOff() {
    // Clears the shared result, so this question changes what the later ones answer. The end
    // itself still counts: a discount that ends at second 100 is there at 100 and gone after it.
    if (activeOff() && GetNow() > endCurrentOff()) instance()->activeOff_ = nullptr;
    return activeOff() != nullptr;
}

float PriceManager::TimeUntilEndOfCurrentOff() {
    return HasOff() ? static_cast<float>((endCurrentOff() - GetNow()).totalSeconds()) : 0;
}

const OffPackage* PriceManager::FindOffPackage(const std::string& productId) {
    return activeOff() ? First(activeOff()->packages(), &OffPackage::name, productId) : nullptr;
}

int32_t PriceManager::GetOffPercent(const std::string& productId) {
    const OffPackage* package = FindOffPackage(productId);
    return package ? package->percent() : 0;
}

std::string PriceManager::GetOffDescription() {
    if (!activeOff()) return "";
    const OffDescription* text =
        First(activeOff()->descriptions(), &OffDescription::language, Framework::Localization::selectedLanguage());
    return text ? text->description() : "";
}

DateTime PriceManager::startCurrentOff() { return activeOff() ? activeOff()->start().toSystem() : DateTime::Min; }

DateTime PriceManager::endCurrentOff() { return activeOff() ? activeOff()->end().toSystem() : DateTime::Min; }

DateTime PriceManager::GetNow() {
    return UniversalTime::instance() ? UniversalTime::now() : Engine::DeviceClock::localNow();
}

// A date that can't be read throws and ends the search.
void PriceManager::FindActiveOff() {
    // Cleared first, so that a missing entry or an unreadable date leaves no discount instead of
    // the previous one.
    activeOff_ = nullptr;
    const PriceCollection::Game* game = GetGame();
    if (!game) return;
    const DateTime now = GetNow();
    Engine::Log::Contain("looking for a discount", this, [&] {
        // The first match wins: with discounts for days 1 to 10 and 5 to 20, day 7 gives the
        // first. The entries are used without a test for null, which relies on Validate.
        const auto found = std::ranges::find_if(game->offs(), [&](const std::shared_ptr<OffPrice>& off) {
            const DateTime start = off->start().toSystem();
            const DateTime end = off->end().toSystem();
            return start <= now && now <= end;
        });
        if (found != game->offs().end()) activeOff_ = *found;
    });
}

// ---- The table ----

void PriceManager::FrameStep() {
    RemoteTable::FrameStep();
    if (activeOff_ && !HasOff()) Game::GameEvents::RaiseLookAgain();
}

void PriceManager::Created() {
    if (Claim(*this)) Load();
}

void PriceManager::Started() {
    FindActiveOff();
    Retry(3);
}

void PriceManager::LoadServer() {
    if (instance()) instance()->LoadSoon();
}

void PriceManager::LoadServerData() {
    if (url.empty()) return Engine::Log::Warning("Invalid offchecker address", this);
    Start(Download());
}

void PriceManager::Downloaded(bool done) {
    // After a failure, Download has already set its own pause, which must stay.
    if (done) retry_.Begin(interval, true);
    // Needed after a failure too: a discount in the old table may have begun since the last
    // search.
    FindActiveOff();
}

void PriceManager::Take(const std::string& text) {
    // Must come first: if it throws, the stored copy and activeOff_ stay as they were.
    Parse(text);
    Save();
    FindActiveOff();
}

void PriceManager::Parse(const std::string& text) {
    PriceCollection collection;
    SaveUtil::LoadFromXmlContent(collection, text);
    collection_ = collection;
    collection_.ClearDirtyAll();
}

void PriceManager::Load() {
    if (!Engine::Preferences::Has(CacheKey)) return;
    Engine::Log::Contain("reading the kept prices", this, [&] { Parse(Engine::Preferences::GetText(CacheKey)); });
}

void PriceManager::Save() const { SaveUtil::SaveXmlToPlayerPrefs(collection_, CacheKey); }

} // namespace Olvex::ServerControl
