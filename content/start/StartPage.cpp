/*
 * Runs the page from the loading of the save to its buttons and notices. Open waits for the
 * database, sets up a new player, shows the page and only then turns to the league, which needs
 * the service. The buttons that grant something change the economy or the experience and then call
 * Changed, which redraws the values and saves. As the main menu, the page sends transactions, card
 * packs and loading messages through ShowInfo into one dialog.
 */
#include "content/start/StartPage.h"

#include "content/models/figures/Puppet.h"
#include "content/pictures/Pictures.h"
#include "content/start/UnitRow.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "framework/core/UniversalTime.h"
#include "framework/text/Format.h"
#include "framework/text/Localization.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/database/GameDatabase.h"
#include "game/database/LogicChecker.h"
#include "game/database/army/AllPower.h"
#include "game/database/army/Soldiers.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/net/AccountCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"

namespace Olvex::Content {

using namespace Game;
using namespace Framework::Format;
using Engine::Routine;
using Engine::NumberText::Format;
using Framework::Localization;

namespace {

// Also the divisor in GrantCash, so it must not be 0.
constexpr int FirstRank = 3; // where the boot camp would leave him
constexpr int CashGrant = 5'000;
constexpr int GoldGrant = 100;

GameDatabase& Economy() { return *GameDatabase::instance(); }
// Looked up anew on each call and dereferenced at once, so a profile with a player has to exist.
// Open calls it only once the database is loaded.
UserData& Player() { return *SaveGame::profile().player(); }

void Grant(CurrencyType currency, int count) {
    Economy().AddCurrency(currency, count, GameDatabase::CurrencyChangeType::Application);
}

// A third of the way into it.
void SetRank(int rank) {
    // The maximum of the rank below is where this rank begins: between 3000 and 6000 he would get
    // 4000. This replaces his experience instead of adding to it.
    Player().xp =
        static_cast<int64_t>(std::lerp(Economy().MaxXpOfRank(rank - 1), Economy().MaxXpOfRank(rank), 1.0 / 3));
}

// The start date marks the save as begun, so Open comes here only once for each save. Saving is
// last, so that it includes the date, the rank and the cash.
void WelcomeNewPlayer() {
    Player().gameStartDate = Framework::UniversalTime::now().toBinary();
    SetRank(FirstRank);
    Grant(CurrencyType::Cash, CashGrant);
    SaveGame::myInstance()->Save(false); // which also gives him a weapon of each class
}

// It goes along into another scene.
class WayBack : public Engine::Component {
public:
    // Visit makes this object just before it loads the other scene, and without this it would
    // vanish with the old one.
    void Created() override { object().SurviveSceneChanges(); }
    void FrameStep() override {
        if (!Engine::Input::WentDown(Engine::KeyCode::Escape)) return;
        Engine::Scenes::Load("Start");
        // The start page makes a new one for each visit, so an old one left alive would also react
        // to Escape.
        object().Destroy();
    }
};

} // namespace

// ---- Opening ----

Routine StartPage::Open() {
    GlobalSettings::instance()->settings().ApplyQualitySettings();
    // A frame passes before each attempt, so `waiting` can be seen meanwhile. If the database is
    // loaded already, the page opens without delay.
    while (!SaveGame::myInstance()->isDatabaseLoaded()) {
        co_await Engine::NextFrame();
        SaveGame::myInstance()->LoadDatabase();
    }
    LogicChecker::Disable(1);
    // Set before the welcome, whose grant may already want something shown.
    current = this;
    // Has to precede ShowSoldier and Changed, which show what the welcome gives.
    if (Player().gameStartDate() == 0) WelcomeNewPlayer();

    waiting->setActive(false);
    page->setActive(true);
    ShowSoldier();
    Changed();
    co_await LoadLeague();
}

// Without the service the page works all the same.
Routine StartPage::LoadLeague() {
    // Only a player without a valid id asks for one. If that fails, the league stays hidden and
    // the id stays invalid, so the next opening tries again.
    if (!SaveGame::profile().isValidUserId()) {
        ZubClient::RequestNewId request;
        co_await Engine::Until(request);
        if (!request.success()) co_return;
        SaveGame::profile().userId = request.result();
        Player().userId = request.result();
    }
    // The standings are requested only after this save has finished.
    SaveGame::myInstance()->SaveToServer();
    while (SaveGame::myInstance()->savingBusy()) co_await Engine::NextFrame();

    // Subscribed before Reload, so that the answer cannot be missed.
    LeagueManager::player()->leagueLoaded.Add(this, &StartPage::ShowLeague);
    LeagueManager::player()->Reload();
}

// ---- Showing ----

void StartPage::ShowSoldier() {
    const SoldierNames soldier{Soldiers::instance()->equippedCharacter().localId};
    const WeaponNames weapon{Weapons::instance()->primary().weaponId};
    // Figure and portrait come from the same soldier. Only Open calls this, so a change of
    // equipment shows when the scene is next opened.
    Puppet::Make(*figure, FigureModel::Of(soldier), WeaponModel::Of(weapon));
    figure->setActive(true);
    portrait->setSprite(Pictures::Of(soldier));
    playerName->setText(Player().playerName());
}

void StartPage::ShowLeague() {
    const PlayerLeagueLoader& standings = *LeagueManager::player();
    const LeagueId id = standings.leagueId();
    // The league's number is used as an index, so LeagueIdNames must keep the order of LeagueId.
    const auto nameOf = [](int number) { return Localization::GetText(Zub::Service::LeagueIdNames[number]); };
    league->setActive(true);
    leagueBadge->setSprite(Pictures::Of(id, Pictures::Size::Large));
    leagueName->setText(nameOf(static_cast<int>(id)));
    leaguePlace->setText(Convert(Player().playerLeagueOrder));
    medals->setText(Convert(Player().medals()));
    // Nothing lies above Champion, so its goal stays empty and no name is looked up for the number
    // after it.
    leagueGoal->setText(id == LeagueId::Champion
                            ? ""
                            : Format(Texts::MoreMedalsToNextLeagueFormat(), Texts::HighlightedTextHEX(),
                                     Convert(standings.requiredMedalsToNextLeague()),
                                     nameOf(static_cast<int>(id) + 1)));
}

void StartPage::Changed() {
    float earned = 0;
    // Returns the rank and fills `earned`, which moves the experience bar.
    const int reached = Economy().RankOfXp(Player().xp(), earned);
    rank->setText(Format(Texts::RankFormat(), Convert(reached)));
    // Only the badge is clamped to the pictures there are; the label above shows the rank as it
    // is.
    rankBadge->setSprite(Pictures::Rank(std::clamp(reached, 1, Pictures::RankCount)));
    experience->RunTo(earned);
    power->RunTo(AllPower());
    cash->RunTo(Economy().GetCurrencyCount(CurrencyType::Cash));
    gold->RunTo(Economy().GetCurrencyCount(CurrencyType::Gold));
    for (const Engine::Ref<UnitRow>& row : units) row->Refresh();
    GameSaver::SaveNow(false);
}

// ---- For buttons ----

void StartPage::GrantRank() {
    // At the highest rank the experience stays as it is.
    if (Economy().rank() < GameDatabase::MaxRank) SetRank(Economy().rank() + 1);
    Changed();
}

void StartPage::GrantCash() {
    // Grows with rank in whole steps: the division gives 0 at rank 2, which is raised to 1 for
    // 5,000, and 3 at rank 10 for 15,000.
    Grant(CurrencyType::Cash, CashGrant * std::max(Economy().rank() / FirstRank, 1));
    Changed();
}

void StartPage::GrantGold() {
    Grant(CurrencyType::Gold, GoldGrant);
    Changed();
}

void StartPage::SwitchLanguage() {
    using Framework::Language;
    const bool isPersian = Localization::selectedLanguage() == Language::Persian;
    Localization::setSelectedLanguage(isPersian ? Language::English : Language::Persian);
    // Labels get their texts when the page is shown, so the scene is loaded again to fill them in
    // the new language.
    Engine::Scenes::Load("Start");
}

void StartPage::Visit(const std::string& scene) {
    Engine::Object::Make("Way back").Add<WayBack>();
    Engine::Scenes::Load(scene);
}

// ---- As the main menu ----

void StartPage::ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption) {
    // Any currency other than gold is written as money.
    const bool isGold = currency == CurrencyType::Gold;
    ShowInfo(caption.value_or(Texts::Reward()), isGold ? Convert(count) + " " + Texts::Gold() : ConvertMoney(count));
}

void StartPage::ShowCardpack(const std::string& title, std::span<const Engine::Ref<WarcardEntity>> cards) {
    std::string names;
    // Two cards give "A, B"; with none, the dialog opens with an empty text.
    for (const Engine::Ref<WarcardEntity>& card : cards) names += (names.empty() ? "" : ", ") + card->uiName();
    ShowInfo(title, names);
}

// A new notice replaces the one before it, as there is no queue. Changed follows because a notice
// often comes with new money, so each notice also saves.
void StartPage::ShowInfo(const std::string& title, const std::string& text) {
    noticeTitle->setText(title);
    noticeText->setText(text);
    notice->setActive(true);
    Changed();
}

void StartPage::ShowLoading(const std::string& title) { ShowInfo(title, Texts::PleaseWait()); }

} // namespace Olvex::Content
