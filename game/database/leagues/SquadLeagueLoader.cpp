/*
 * Loads the player's squad with its division, ranks the squads, and lets the leader edit and pay
 * for the squad's settings. An answer passes through LoadData, which replaces the data and builds
 * the rows, and then Process, which derives places, rewards and the state of the buddy cards from
 * them. The player's own row shares the record in his profile, so a load also writes to that.
 * Edited settings lie in the loaded data itself, while squadSetting_ holds what the service last
 * had; comparing the two shows what is unsaved. Routines that wait for the service can overlap
 * with a load, so they look up rows again after the answer.
 */
#include "game/database/leagues/SquadLeagueLoader.h"

#include "engine/base/Log.h"
#include "framework/core/BusyFlag.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/persian/Persian.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/Costs.h"
#include "game/database/MainMenu.h"
#include "game/database/leagues/ListedPlayers.h"
#include "game/menus/store/Till.h"
#include "game/net/AccountCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Game {

using namespace Zub::Service;
using Engine::DateTime;
using Engine::Routine;
using Framework::BusyFlag;
using Framework::UniversalTime;
using SquadUser = SquadLeagueLoader::SquadUser;

namespace {

float SecondsUntil(const DateTime& date) {
    return static_cast<float>(std::max((date - UniversalTime::now()).totalSeconds(), 0.0));
}

std::shared_ptr<UserData> RecordOf(const SquadUserData& member) {
    // This is the profile's own record and not a copy. RowOf and LoadMembers recognise the
    // player's row by comparing this pointer.
    if (member.userId == SaveGame::profile().userId()) return SaveGame::profile().player();
    auto record = ListedPlayers::MakeRecord(member.userId, member.data);
    record->currentLeague = member.leagueId;
    return record;
}

// If the service hasn't got the player's last upload, his own points are newer, but they end with their season.
SquadUser RowOf(const SquadUserData& member, bool hasSeasonEnded) {
    const std::shared_ptr<UserData> record = RecordOf(member);
    const bool isOwn = record == SaveGame::profile().player();
    // If the player has 40 points and the table still says 30 from an older upload, he keeps 40.
    // Once the season has ended, or if the service has his last upload, the table's value replaces
    // his. The row below reads the points back from the record, so both agree.
    if (!isOwn || hasSeasonEnded || ListedPlayers::IsLastUpload(member.data)) record->squadPoints = member.points;
    record->setOnline(member.isOnline);
    return {.points = record->squadPoints(),
            .power = record->allPower(),
            .data = record,
            .warcards = member.warcards,
            .degree = member.degree,
            .isOnline = member.isOnline,
            .lastOnTime = member.lastOnTime == 0 ? UniversalTime::now() : DateTime::FromBinary(member.lastOnTime),
            .damage = member.damage,
            .invasionDisable = member.invasionDisable,
            .hostagedEndTime = member.hostageEnd()};
}

} // namespace

float SquadUser::timeLeftToFree() const { return SecondsUntil(hostagedEndTime); }

DateTime SquadLeagueLoader::endTime() const { return isDivisionEnable() ? endTime_ : DateTime::Min; }

float SquadLeagueLoader::timeToEnd() const { return SecondsUntil(endTime_); }

// ---- Loading ----

bool SquadLeagueLoader::isUpToDate() const {
    // Without a squad there is nothing to load, so that counts as up to date. With one, a division
    // that is enabled in the data but no longer running makes the table outdated, even if it was
    // loaded a moment ago.
    const bool hasSquad = !SaveGame::profile().player()->squadId().empty();
    return !hasSquad || (LeagueLoader::isUpToDate() && (isDivisionEnable() || !data_.isEnabled));
}

SquadLeagueLoader::Call SquadLeagueLoader::GetLoader() {
    // Remembered because the player can change squads while the call is under way. LoadData
    // compares this id with his current one.
    askedSquadId_ = SaveGame::profile().player()->squadId();
    return std::make_unique<ZubClient::LoadDivision>(askedSquadId_);
}

bool SquadLeagueLoader::LoadData(const DivisionData& data) {
    UserData& player = *SaveGame::profile().player();
    notFound_ = false;
    if (player.squadId() != askedSquadId_) return false; // he has joined or left meanwhile, so the answer is outdated
    // The service doesn't know the squad that was asked for, or there was none. The player's
    // record then loses its squad, and notFound_ tells this case from an outdated answer, which
    // returns false as well.
    if (askedSquadId_.empty() || data.playerSquad.squadId != askedSquadId_) {
        player.squadId = "";
        notFound_ = true;
        return false;
    }
    // Has to be worked out before the next lines replace the end time and data_, because it asks
    // about the season of the previous table.
    const bool hasSeasonEnded = hasTable() && data_.isEnabled && !isDivisionEnable();
    endTime_ = DateTime::FromBinary(data.endTime);
    // LoadSquads and LoadMembers build their rows from what this stores, so it comes first.
    TakeSquad(data);
    if (data.id != DivisionId::None || !data.squads.empty()) LoadSquads();
    if (!squad().members.empty()) LoadMembers(hasSeasonEnded);
    // The new rows may hold records without info, so LoadUserInfoes has to check them again.
    isUserInfoLoaded_ = false;
    return true;
}

void SquadLeagueLoader::TakeSquad(const DivisionData& data) {
    // Both are copied before data_ is replaced: `edited` has the values with the leader's unsaved
    // changes, `before` those that the service had at the last load or save.
    const Settings edited = currentSettings(), before = squadSetting_;
    data_ = data;
    // Taken before KeepChanges puts the edits back, so that squadSetting_ has the service's values
    // and the edits still count as unsaved.
    squadSetting_ = currentSettings();
    if (edited.squadId == squadId() && leaderUserId() == SaveGame::profile().userId()) KeepChanges(before, edited);
    refused_.reset();
}

void SquadLeagueLoader::KeepChanges(const Settings& before, const Settings& edited) {
    const auto keep = [&](auto& loaded, auto Settings::* setting) {
        const bool isRefused = refused_ && edited.*setting == (*refused_).*setting;
        // An edit survives a load if it differs from the former value and wasn't refused. With 100
        // medals before, 200 edited and 150 in the answer, the result is 200. Without an edit, or
        // if the service has refused 200, it is 150.
        if (edited.*setting != before.*setting && !isRefused) loaded = edited.*setting;
    };
    SquadData& loaded = data_.playerSquad;
    keep(loaded.name, &Settings::name);
    keep(loaded.icon, &Settings::icon);
    keep(loaded.message, &Settings::message);
    keep(loaded.minAllTimeMedals, &Settings::minAllTimeMedals);
    keep(loaded.memberNeedAccepted, &Settings::memberNeedAccepted);
    keep(loaded.coAuthority, &Settings::coAuthority);
}

void SquadLeagueLoader::LoadSquads() {
    squads_.clear();
    for (const DivisionSquadData& listed : data_.squads) {
        squads_.push_back(std::make_shared<Squad>(listed.points, listed.medals, listed.totalMedals, listed));
    }
}

void SquadLeagueLoader::LoadMembers(bool hasSeasonEnded) {
    const std::shared_ptr<UserData>& own = SaveGame::profile().player();
    users_.clear();
    for (const SquadUserData& member : squad().members) {
        users_.push_back(std::make_shared<SquadUser>(RowOf(member, hasSeasonEnded)));
        // Kept for NoteOwnDegree, which needs the player's own row.
        if (users_.back()->data == own) player_ = users_.back();
    }
}

void SquadLeagueLoader::Process() {
    // Comes before the rewards, since it sets the playerSquadReward_ that is divided among the
    // members.
    RankSquads();
    if (!users_.empty()) rewards_ = DivisionDesc::CalcSquadUserReward(users_, playerSquadReward_);
    ValidateBuddyCards();
    NoteOwnDegree();
    LeagueLoader::Process();
}

void SquadLeagueLoader::RankSquads() {
    advancements_.clear();
    // These values remain if the player's squad isn't in the list, so an order of 0 means that it
    // has no place.
    playerSquadOrder_ = 0;
    playerSquadReward_ = 0;
    position_ = 0;
    if (squads_.empty()) return;

    if (data_.isEnabled) {
        advancements_ = DivisionDesc::CalcSquadAdvancement(squads_, data_.id);
    } else {
        Rank(squads_, DivisionDesc::SquadComparer());
        advancements_ = {{{data_.id, 0, static_cast<int>(squads_.size())}, squads_}};
    }
    for (const SquadGroup& group : advancements_) {
        for (const auto& listed : group.squads) {
            if (listed->data.squadId != squadId()) continue;
            // Third of 20 squads gives 0.15, and the last gives 1. A lower value is better here,
            // unlike the position in the player's league.
            position_ = static_cast<float>(listed->order) / static_cast<float>(squads_.size());
            playerSquadOrder_ = listed->order;
            playerSquadReward_ = group.reward;
            return;
        }
    }
}

// A buddy card in the deck has a count of 0. So the cards of former members are removed whatever their count.
void SquadLeagueLoader::ValidateBuddyCards() const {
    Warcards& warcards = *Warcards::instance();
    for (const Engine::Ref<BuddyCardEntity>& card : warcards.buddyCards()) {
        if (FindUser(card->userId())) continue;
        card->setCount(0);
        warcards.RemoveFromDeck(*card);
    }
    // The player's own card isn't among those he can lose. It is in use if a listed member has it
    // in his deck.
    warcards.playerCard()->isInUse = IsBuddycardInUse(SaveGame::profile().userId());
}

// After a change of his degree, a member has to wait before he may change the squad's name or description.
void SquadLeagueLoader::NoteOwnDegree() const {
    Profile& profile = SaveGame::profile();
    // The profile keeps the degree that was seen last. Since it is updated below, the wait starts
    // once for each change and not with every load.
    if (!player_ || static_cast<uint8_t>(player_->degree) == profile.lastSqDegree()) return;
    profile.lastSqDegree = static_cast<uint8_t>(player_->degree);
    profile.lastSquadChangeNameL = UniversalTime::now().toBinary();
    profile.lastSquadChangeDescL = profile.lastSquadChangeNameL();
}

// ---- Settings ----

void SquadLeagueLoader::Allow(Authority right, bool allowed) {
    // The bit is cleared first and then set again if allowed: taking 1 from rights of 3 leaves 2,
    // and granting it once more gives 3. This changes the loaded data only; SaveSquadSettings
    // sends it.
    const auto others =
        static_cast<Authority>(static_cast<uint8_t>(squad().coAuthority) & ~static_cast<uint8_t>(right));
    data_.playerSquad.coAuthority = allowed ? others | right : others;
}

SquadLeagueLoader::Settings SquadLeagueLoader::currentSettings() const {
    return {.leaderUserId = leaderUserId(),
            .squadId = squadId(),
            .name = name(),
            .icon = icon(),
            .minAllTimeMedals = minAllTimeMedals(),
            .memberNeedAccepted = memberNeedAccepted(),
            .message = message(),
            .coAuthority = squad().coAuthority,
            .changeCounter = changeCounter()};
}

Price SquadLeagueLoader::PriceAfter(const DateTime& lastChange) const {
    const auto [count, currency] = Costs::instance()->changeName;
    // The basic price is multiplied by a counter that depends on the last change. A price of 100
    // and a counter of 3 make 300.
    return {count * Costs::GetCostCounter(lastChange, maxChangeNameCounter()), currency};
}

void SquadLeagueLoader::SaveSquadSettings() {
    if (!isSaving_ && isSettingsChanged() && SaveGame::profile().userId() == leaderUserId()) Start(SendSettings());
}

Routine SquadLeagueLoader::SendSettings() {
    const BusyFlag busy(isSaving_);
    // Both prices are fixed before the wait below. A load that ends meanwhile can run
    // NoteOwnDegree, which moves the times of the last changes and with them the price.
    const Price ofName = PriceAfter(SaveGame::profile().lastSquadChangeName()); // as the leader sees it
    const Price ofMessage = PriceAfter(SaveGame::profile().lastSquadChangeDesc());
    const Engine::Ref<MainMenu> menu = MainMenu::current;
    if (menu) menu->ShowLoading(Texts::SaveChanges());
    while (isBusy()) co_await Engine::NextFrame(); // it brings the counter without which the service refuses changes
    // Copied after the wait, as the load may have brought other values, and in the same step as
    // the call is made, so it matches what is sent. The leader can go on editing during the call.
    const Settings sent = currentSettings();
    refused_.reset();
    const auto call =
        std::make_shared<ZubClient::ModifySquad>(squadId(), name(), icon(), memberNeedAccepted(), squad().coAuthority,
                                                 minAllTimeMedals(), message(), changeCounter());
    // A name that differs without having other letters is sent too, but costs nothing and doesn't
    // count as a change of name.
    const bool isRenamed = !Framework::Persian::HaveSameLetters(sent.name, squadSetting_.name);
    const bool isDescribed = sent.message != squadSetting_.message;
    // With 100 for the name and 300 for the message, changing both costs 400. One currency is
    // enough, since PriceAfter takes both from the same entry of the costs.
    const Price price{(isRenamed ? ofName.count : 0) + (isDescribed ? ofMessage.count : 0), ofName.currency};
    co_await Till::PayFor(call, price, "ChangeSquad");
    if (menu) menu->CloseLoading();

    if (call->result()) {
        // Uses the copy and not the current settings, so edits made during the call still count as
        // unsaved.
        squadSetting_ = sent;
        const int64_t now = UniversalTime::now().toBinary();
        if (isRenamed) SaveGame::profile().lastSquadChangeNameL = now;
        if (isDescribed) SaveGame::profile().lastSquadChangeDescL = now;
    } else if (MainMenu::current) {
        MainMenu::current->ShowInfo(Texts::ConnectionError(), Texts::FailedCServer());
    }
    if (call->success() && !call->result()) {
        // The service has answered, but with a refusal. The values stay visible until the next
        // load, where KeepChanges drops those that haven't been edited again.
        refused_ = sent;
    } else {
        ReloadAfterChange(); // also without an answer, since the service may have stored the changes
    }
}

// A load that is already running may have been asked before the change, so its answer isn't
// enough. This waits for its end and then starts another.
Routine SquadLeagueLoader::LoadAgain() {
    while (isBusy()) co_await Engine::NextFrame();
    Reload();
}

// ---- Members ----

const SquadUser* SquadLeagueLoader::FindUser(const std::string& userId) const {
    // The row belongs to users_, which LoadMembers clears. Don't keep the pointer across a wait.
    const auto found = std::ranges::find_if(users_, [&](const auto& user) { return user->data->userId() == userId; });
    return found == users_.end() ? nullptr : found->get();
}

std::shared_ptr<UserData> SquadLeagueLoader::GetUser(const std::string& userId) const {
    const SquadUser* user = FindUser(userId);
    return user ? user->data : nullptr;
}

SquadDegree SquadLeagueLoader::GetUserDegree(const std::string& userId) const {
    const SquadUser* user = FindUser(userId);
    // A stranger gets the same degree as a simple member, so this can't tell whether someone is in
    // the squad.
    return user ? user->degree : SquadDegree::Private;
}

int SquadLeagueLoader::GetUserDamage(const std::string& userId) const {
    const SquadUser* user = FindUser(userId);
    return user ? user->damage : 0;
}

WarcardData SquadLeagueLoader::GetWarcards(const std::string& userId) const {
    const SquadUser* user = FindUser(userId);
    return user ? user->warcards : WarcardData();
}

bool SquadLeagueLoader::IsBuddycardInUse(const std::string& userId) const {
    if (userId.empty()) return false; // an empty id stands for an empty slot in a deck
    return std::ranges::any_of(users_, [&](const auto& user) {
        return std::ranges::count(user->data->warcardDeck()->buddyCards(), userId) > 0;
    });
}

void SquadLeagueLoader::UpdateMyWarcards() {
    if (!isUpdatingWarcards_) Start(AskForWarcards());
}

Routine SquadLeagueLoader::AskForWarcards() {
    const BusyFlag busy(isUpdatingWarcards_);
    ZubClient::GetWarcardData call;
    co_await Answered(call);
    if (!call.success()) co_return;
    // The row is looked up after the answer, because a load may have replaced the rows during the
    // wait.
    for (const auto& user : users_) {
        if (user->data->userId() == call.result().userId) user->warcards = call.result();
    }
}

void SquadLeagueLoader::LoadUserInfoes() {
    if (isLoadingInfoes_ || isUserInfoLoaded_) return;
    // If there are no rows, this is true and nothing is asked. The next successful LoadData resets
    // it.
    isUserInfoLoaded_ = std::ranges::all_of(users_, [](const auto& user) { return user->data->info != nullptr; });
    if (!isUserInfoLoaded_) Start(AskForUserInfos());
}

Routine SquadLeagueLoader::AskForUserInfos() {
    const BusyFlag busy(isLoadingInfoes_);
    ZubClient::GetSquadInfoData call(squadId());
    co_await Answered(call);
    if (!call.success()) co_return;
    for (const auto& user : users_) {
        if (user->data->info) continue;
        const std::vector<uint8_t> bytes = call.result().GetMember(user->data->userId()).info;
        const auto info = std::make_shared<UserInfo>();
        // Info that is empty or can't be read leaves the member without any, and the others are
        // still filled in.
        if (!bytes.empty() && ListedPlayers::Read(bytes, *info)) user->data->info = info;
    }
    // Set even if some members got no info, so they aren't asked for again until the next load. A
    // failed call returns above and leaves it false, so the next LoadUserInfoes tries again.
    isUserInfoLoaded_ = true;
}

// ---- Who is online ----

int SquadLeagueLoader::onlines() const {
    return static_cast<int>(std::ranges::count(users_, true, &SquadUser::isOnline));
}

std::vector<std::string> SquadLeagueLoader::GetOnlineUsers() const {
    std::vector<std::string> ids;
    for (const auto& user : users_) {
        if (user->isOnline) ids.push_back(user->data->userId());
    }
    return ids;
}

void SquadLeagueLoader::UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states) {
    for (const auto& user : users_) {
        if (const std::optional<bool> online = ListedPlayers::OnlineStateOf(user->data->userId(), users, states)) {
            // The state is kept twice: onlines and GetOnlineUsers count by the row, while other
            // code can ask the record. Both have to change together.
            user->isOnline = *online;
            user->data->setOnline(*online);
        }
    }
    LeagueLoader::UpdateOnlineState(users, states);
}

} // namespace Olvex::Game
