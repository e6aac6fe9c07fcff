// Tests what the HUD shows of a battle: intro, health, hits, points, pause, missions and the end.
#include "content/models/scenery/Scenery.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Scene.h"
#include "engine/outside/Device.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/battle/Health.h"
#include "framework/core/sequences/Fading.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/text/Localization.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/units/UnitActor.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/ScoreStreakInfo.h"
#include "game/battle/flow/cards/BuddyCards.h"
#include "game/battle/flow/cards/StrikeCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/hud/frame/BattleHud.h"
#include "game/hud/frame/PausePage.h"
#include "game/hud/frame/WinLoseUI.h"
#include "game/hud/health/ActorHealthHud.h"
#include "game/hud/health/DamageHud.h"
#include "game/hud/health/HealthBars.h"
#include "game/hud/health/KevlarBars.h"
#include "game/hud/modes/WaveWidgets.h"
#include "game/hud/score/AccoladHud.h"
#include "game/hud/score/ScoreHud.h"
#include "game/hud/weapons/GrenadeHud.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TimerText.h"
#include "tests/game/net/NotingRelay.h"
#include "tests/player/Fighter.h"
#include "tests/player/LastPicture.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {
namespace {

using namespace Engine;
using namespace Framework;
using namespace Game;
using enum DailyMissionBattleType;

constexpr auto Rifleman = UnitNames::DefenderRifleSoldier;

// All components of a class on active objects.
template <class T>
std::vector<T*> All() {
    // Inactive roots are skipped here, and FindAllBelow leaves out inactive objects unless it is
    // passed true. An empty result can therefore mean that a component exists but its object is
    // switched off, and many tests use this to prove that something is hidden.
    std::vector<T*> all;
    for (const Object* root : Scenes::active().roots()) {
        if (root->active()) std::ranges::copy(root->FindAllBelow<T>(), std::back_inserter(all));
    }
    return all;
}

// Takes the first match if there are several. With none, at() throws, so a test that expects a
// missing widget ends with an exception instead of reading past the vector.
template <class T>
T& The() {
    return *All<T>().at(0);
}

Actor& Commander(bool player) { return *Ref(player ? ActorManager::mainPlayer() : ActorManager::mainEnemy()); }

// Raises the hit event on the victim directly, so no shot has to be aimed and everything that
// listens to his events reacts as in play. The hitter may be null, for harm that nobody caused;
// the event then carries no object of a hitter.
void Hit(Actor& victim, Actor* by, HitType type, float damage = 1, const Vector3& point = {}) {
    HitEventArgs hit(by ? &by->object() : nullptr, nullptr, type, HitSource::Environment, nullptr);
    hit.setDamage(damage);
    hit.point = point;
    victim.events()->RaiseHit(by, hit);
}

// A single hit can't take all of a commander's health, so it is lowered first.
void Kill(Actor& victim, Actor* by) {
    // WaitForFight makes the player's commander invincible, so this must be lifted before the
    // deadly hit. Armour goes as well, so that nothing stands between the 1000 points of damage
    // and the one point of health that is left.
    victim.health()->invincible = false;
    victim.health()->setKevlar(0);
    victim.health()->setCurrentHealth(1);
    Hit(victim, by, HitType::Bullet, 1000);
}

// Shared steps for the tours, which take pictures, and for the tests, which check values; Base
// supplies the game and the player. The usual order is to open a battle, call WaitForFight, bring
// about an event through Hit, Kill, Send or GameEvents, let some time pass and then look at the
// HUD. Base depends on the template parameter, so its members need the using declaration or this->
// to be found.
template <class Base>
class Watching : public Base {
protected:
    using Base::player;

    Watching() { this->game.Prepare({.rank = 12, .hasArmy = true}); }

    // Nobody acts by himself in this battle, and the commanders can't be hurt.
    void WaitForFight() {
        // Patience is a setting of the player that outlasts this call: later waits keep the 15
        // until somebody changes it, as ClearWave does.
        player.patience = 15;
        player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight begins");
        // A mission may have no opposing commander, hence the null check. In an invasion the
        // invader is left enabled.
        if (Actor* opponent = ActorManager::mainEnemy(); opponent && !BattleManager::isInvasion()) {
            opponent->setEnabled(false);
        }
        // Set only once the battle is enabled. A test in which this commander must fall has to go
        // through Kill, which takes the flag away again.
        Commander(true).health()->invincible = true;
    }

    void Fight() {
        this->game.OpenBattle();
        WaitForFight();
    }

    // Finds the new unit by its place in the list: with two friends there before, it waits for a
    // third and returns the one at index 2. This holds as long as nobody else on that side arrives
    // or falls in the meantime. The cast to a reference throws if the newcomer is not a UnitActor.
    UnitActor& Send(UnitNames kind, bool own) {
        const size_t before = ActorManager::Friends(own).size();
        SceneSpawners::instance()->GetSpawner(static_cast<uint8_t>(kind), own)->SpawnUnit(kind, 1);
        player.WaitUntil([&] { return ActorManager::Friends(own).size() > before; }, "the unit is there");
        player.Wait(0.1);
        return dynamic_cast<UnitActor&>(*ActorManager::Friends(own).at(before));
    }

    void WaitToSee(const std::string& what) {
        player.WaitUntil([&] { return player.Sees(what); }, what + " is shown");
    }

    void OpenShortWaves() {
        this->game.OpenMission(SurviveWavesAndBoss);
        // The count is changed after the mission has been opened, so the scene is loaded a second
        // time under its own name to start the waves anew with one unit each. The name is copied
        // into a string first, so that it doesn't hang on the scene that is being replaced.
        BattleManager::dailyMission->unitCount = 1;
        Scenes::Load(std::string(Scenes::active().name()));
    }

    void ClearWave() {
        player.patience = 90;
        // The comma operator makes every check kill whatever enemies are there before it looks for
        // the banner. Units that join the wave later are caught by a later check, so one call is
        // enough however the wave arrives.
        player.WaitUntil([&] { return ActorManager::KillAllEnemyFriends(true), player.Sees("Wave banner/Cleared"); },
                         "the wave is cleared");
    }
};

// ---- How it looks ----

class HudTour : public Watching<GameTour> {};
TOUR(HudTour);

// Goes through a whole battle in the order in which it happens. The intro has to be pictured
// before WaitForFight, because its cards are gone once the fight is on.
TEST_P(HudTour, RankedBattle) {
    game.OpenBattle();
    WaitToSee("Opponent card");
    player.Wait(0.5);
    player.Look("Opponent's intro");
    WaitToSee("Player card");
    player.Wait(0.5);
    player.Look("Intro");
    WaitToSee("Intro/Fight");
    player.Look("Fight");
    WaitForFight();
    // A negative refill takes health away without a hit, so the bars can be pictured partly empty
    // while no hit effects appear.
    Send(Rifleman, false).health()->Refill(-0.4f);
    Send(UnitNames::DefenderToyota, false).health()->setKevlar(20);
    player.Wait(2);

    for (const bool own : {true, false}) {
        Commander(own).health()->setKevlar(30);
        Commander(own).health()->Refill(-0.3f);
    }
    for (const auto accolade : {AccoladParameter::Headshot, AccoladParameter::ArmyPlayerHit, AccoladParameter::Kill}) {
        GameEvents::RaiseAccolad(true, accolade);
    }
    GameEvents::RaiseScoreStreak({.hitter = ActorType::Player, .bonus = BonusType::Cash, .value = 250});
    // A crate of the player's that the enemy has hit counts as stolen, so this picture holds the
    // bonus sign and the theft notice together.
    GameEvents::RaiseScoreStreak({.isPlayer = true, .hitter = ActorType::Enemy, .bonus = BonusType::Ammo});
    GameEvents::incomingScoreStreak(true);
    // Comes last before the picture, since the red and the arrow of a hit are gone within two
    // seconds.
    Hit(Commander(true), &Commander(false), HitType::Bullet);
    player.Look("Battle");

    player.Tap("Pause");
    player.Look("Pause");
    player.Tap("Continue");
    player.Wait(2);
    EXPECT_FALSE(player.Sees("Overtime"));
    // Jumps over exactly the time that is left instead of playing it out. The check before it
    // makes sure that overtime has not begun by itself.
    player.clock.Advance(BattleTimer::instance()->timeLeft());
    WaitToSee("Overtime");
    // Redness adds up: a collision gives 0.45, so two of them in the same frame bring a clear
    // screen to 0.9.
    for (int i = 0; i < 2; ++i) Hit(Commander(true), &Commander(false), HitType::Collision);
    player.Look("Overtime");

    Kill(Commander(false), &Commander(true));
    WaitToSee("Final hit");
    player.Look("Won");
    const auto height = static_cast<float>(Display::height());
    // PlateTop and WordsFoot are shares of the display's height, and y grows upwards. The plate
    // must end below the first and the words must start above the second, each with one pixel to
    // spare for rounding, which keeps the band between them free for the picture of the fallen
    // commander.
    EXPECT_LE(AreaOf(*WinLoseUI::instance()->finalHit).yMax(), PlateTop * height + 1);
    EXPECT_GE(AreaOf(*WinLoseUI::instance()->leftTexts.front()->object().parent()->parent()).y, WordsFoot * height - 1);
    EXPECT_EQ(FaultOfLastPicture(Commander(false).object()), "");
}

TEST_P(HudTour, Waves) {
    OpenShortWaves();
    WaitToSee("Wave banner/Coming");
    player.Look("First wave");
    ClearWave();
    player.Look("Wave cleared");
    WaitToSee("Wave banner/Coming");
    player.Look("Countdown");
}

TEST_P(HudTour, Invasion) {
    // The weapon is written to the profile before the battle is opened, because the fighter
    // reaches for it further down as his special weapon.
    SaveGame::profile().player()->specialWeapon = static_cast<uint8_t>(WeaponNames::Springfield);
    game.OpenInvasion();
    WaitForFight();
    player.Look("Invader incoming");
    player.Tap("Pause");
    player.Look("Invasion paused");
    player.Tap("Continue");
    WaitToSee("Damage dealt");
    Hit(Commander(false), &Commander(true), HitType::Bullet, 123);
    player.Look("Invasion");

    Fighter fighter(player);
    fighter.PressWeapon(WeaponClassType::Special);
    player.Wait(2);
    // If no aim at the invader is found, the tour stops here instead of waiting for a scope that
    // could not be pictured properly.
    ASSERT_TRUE(fighter.Pick(Commander(false)));
    fighter.Rise();
    WaitToSee("Scope hint");
    player.Look("Scope");
}

class HudTest : public Watching<GameTest> {};

// ---- The intro ----

TEST_F(HudTest, IntroducesBothCommandersAndStaysOutUntilTheFight) {
    game.OpenBattle();
    // Both leagues are set after opening and before the card is up. The opponent has none, and the
    // check below expects his card to show the player's Gold1 in its place.
    SaveGame::profile().player()->currentLeague = LeagueId::Gold1;
    GameBoard::opponent()->currentLeague = LeagueId::None;
    WaitToSee("Opponent card");
    EXPECT_EQ(player.Read("Opponent card/Name"), "Sparring partner");
    EXPECT_EQ(The<BattleHud>().opponent.league->shownId(), LeagueId::Gold1);
    EXPECT_FALSE(player.Sees("Player card"));

    // Going back during the intro must not open a pause, and the row with the health bars must not
    // be there yet either.
    player.PressBack();
    EXPECT_FALSE(Global::isGamePaused);
    EXPECT_FALSE(player.Find("Opponent/Health"));
    WaitForFight();
    // Gives the intro time to leave and the top row time to arrive; the checks below need both to
    // be over.
    player.Wait(1.1);
    EXPECT_TRUE(player.Find("Opponent/Health"));
    EXPECT_EQ(player.Read("Top row/Opponent/Name"), "Sparring partner");
    EXPECT_FALSE(player.Sees("Intro/Fight") || player.Sees("Opponent card") || player.Sees("VS"));
    EXPECT_TRUE(All<OppHealthPercent>().empty());
}

// The parameters are the map and whether the player stands at its far end.
class EachEnd : public Watching<GameTest>, public testing::WithParamInterface<std::tuple<BattleScene, bool>> {};

TEST_P(EachEnd, ShowsBothCommandersFromTheFrontAboveTheirCards) {
    const auto [map, isFarEnd] = GetParam();
    // The test has no say in the end that a battle gives the player, so it opens new battles until
    // switchSide is the wanted one.
    do {
        game.OpenBattle(map);
        WaitToSee("Opponent card");
    } while (BattleManager::switchSide != isFarEnd);

    // The opponent is introduced first, so he has to be looked at first. In the other order his
    // card would be gone before the test waited for it.
    for (const bool own : {false, true}) {
        const char* card = own ? "Player card" : "Opponent card";
        WaitToSee(card);
        player.Wait(0.5);
        player.Look(std::to_string(static_cast<int>(map)) + (isFarEnd ? " far " : " near ") + card);
        const Object& plate = *(own ? The<BattleHud>().player : The<BattleHud>().opponent).root;
        // The card's upper edge as a share of the display's height, below which the figure would
        // be covered by it. FaultOfIntroduction answers with an empty string if it finds nothing
        // wrong, otherwise the text appears in the failure.
        const float top = AreaOf(plate).yMax() / static_cast<float>(Display::height());
        EXPECT_EQ(FaultOfIntroduction(Commander(own).object(), top), "") << card;
    }
    // Waits without WaitForFight, which would disable the opponent; both figures are examined
    // below.
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight begins");
    for (const bool own : {true, false}) {
        const Object& figure = Commander(own).object();
        // Measures the direction of the Root part in the figure's own space, so the way the whole
        // figure faces on the map doesn't matter. A z above 0.9 allows a turn of about 25 degrees.
        const Vector3 ahead = figure.place().VectorToLocal(figure.FindNamed("Root")->place().forward());
        EXPECT_GT(ahead.z, 0.9f) << "he has turned back to the enemy";
    }
}

INSTANTIATE_TEST_SUITE_P(Maps, EachEnd, testing::Combine(testing::ValuesIn(Content::Scenery::Maps()), testing::Bool()));

// ---- Health ----

TEST_F(HudTest, BarsFollowHealthAndArmour) {
    Fight();
    Health& own = *Commander(true).health();
    Health& other = *Commander(false).health();
    EXPECT_EQ(The<OpponentHealthBar>().percent(), 1);
    own.setCurrentHealth(own.maxHealth / 4);
    other.setCurrentHealth(other.maxHealth / 4);
    // The two bars mirror each other. At a quarter of the health the player's bar reaches from the
    // left edge to 0.25, while the opponent's starts at 1 - 0.25 = 0.75 and reaches to the right
    // edge. No frame passes in between, so the bars must react to the change itself.
    EXPECT_FLOAT_EQ(The<PlayerHealthBar>().Find<CanvasRect>()->anchorMax().x, 0.25f);
    EXPECT_FLOAT_EQ(The<OpponentHealthBar>().Find<CanvasRect>()->anchorMin().x, 0.75f);

    // The armour bar is measured against the highest armour since it was last empty. 50 fills it,
    // 20 then gives 20 / 50 = 0.4, 80 is a new peak and fills it again, 40 gives 40 / 80 = 0.5.
    // Zero forgets the peak, so that 10 is a full bar afterwards. The order of the entries is thus
    // part of the test.
    const std::pair<float, float> armourAndShare[] = {{0, 0},     {50, 1}, {20, 0.4f}, {80, 1},
                                                      {40, 0.5f}, {0, 0},  {10, 1}};
    for (const auto& [armour, share] : armourAndShare) {
        own.setKevlar(armour);
        player.Frame();
        EXPECT_FLOAT_EQ(The<PlayerKevlarBar>().fill->fillAmount(), share) << armour;
        EXPECT_EQ(The<PlayerKevlarBar>().panel->active(), armour > 0);
    }

    // Without a maximum the share must be 0 and not the result of a division by zero.
    other.maxHealth = 0;
    EXPECT_EQ(HealthShare(other), 0);
}

TEST_F(HudTest, TheEnemysBarLightsUpWhereItRises) {
    Fight();
    Health& health = *Commander(false).health();
    const Ref<Object> gain = The<OpponentHealthBar>().object().parent()->FindNamed("Gain");
    const auto light = [&] { return gain->Need<Image>().color().a; };
    // A loss must leave the light off. It also sets the start for the gain that follows.
    health.setCurrentHealth(health.maxHealth / 4);
    player.Wait(0.1);
    EXPECT_EQ(light(), 0);

    health.setCurrentHealth(health.maxHealth / 2);
    player.Wait(0.1);
    EXPECT_GT(light(), 0.8f);
    // The opponent's bar empties towards the right: it began at 0.75 with a quarter of the health
    // and begins at 0.5 with a half. Only the strip between these two, the part just gained, may
    // be lit.
    EXPECT_FLOAT_EQ(gain->Need<CanvasRect>().anchorMin().x, 0.5f);
    EXPECT_FLOAT_EQ(gain->Need<CanvasRect>().anchorMax().x, 0.75f);
    player.Wait(1.6);
    EXPECT_NEAR(light(), 0, 0.01f);
}

TEST_F(HudTest, OnlyTheEnemysCommanderCarriesAPennant) {
    Fight();
    // Each side gets a buddy, so that it has two commanders. The pennant must then tell the
    // opponent himself from his buddy, and the player's side must have none.
    for (const bool own : {true, false}) BuddyCardEntity::Spawn(GameBoard::opponent(), own);
    player.Wait(0.1);
    for (const auto& [side, carriers] : {std::pair{&ActorManager::Players(), 0}, {&ActorManager::Enemies(), 1}}) {
        EXPECT_EQ(side->size(), 2u);
        EXPECT_EQ(std::ranges::count_if(*side,
                                        [](const Ref<Actor>& commander) {
                                            // A pennant that is missing and one that is switched
                                            // off both count as not carried.
                                            const Object* pennant = commander->object().FindNamed("Pennant");
                                            return pennant && pennant->active();
                                        }),
                  carriers);
    }
}

TEST_F(HudTest, TheOptionsDecideWhoGetsAFloatingBar) {
    Fight();
    EXPECT_TRUE(All<ActorHealthHud>().empty()) << "commanders have none";
    EXPECT_FALSE(Send(Rifleman, true).healthHud());
    const auto colorOver = [](const UnitActor& unit) {
        return Ref(unit.healthHud())->Find<ActorHealthHud>()->fill->color();
    };
    // With the options untouched, enemy units have a red bar and the player's own units have none.
    // Below, both options are turned round and the colour for own units is green.
    EXPECT_EQ(colorOver(Send(Rifleman, false)), Color(0.62f, 0, 0, 1));

    // The options are changed before the next units are sent, and only those newcomers are
    // checked. The bar of the enemy sent earlier stays, which matters for the count further down.
    GlobalSettings::setMyUnitsHB(true);
    GlobalSettings::setOpUnitsHB(false);
    EXPECT_EQ(colorOver(Send(Rifleman, true)), Color(0, 0.62f, 0, 1));
    EXPECT_FALSE(Send(Rifleman, false).healthHud());
    for (const bool own : {true, false}) BuddyCardEntity::Spawn(GameBoard::opponent(), own);
    player.Wait(0.1);
    // The three are the first enemy rifleman, the player's second rifleman and the player's buddy.
    // The second enemy rifleman and the enemy's buddy came after bars for the enemy had been
    // turned off.
    EXPECT_EQ(All<ActorHealthHud>().size(), 3u) << "with that of the player's buddy";

    BattleManager::instance()->BreakBattle();
    player.Wait(0.1);
    EXPECT_TRUE(All<ActorHealthHud>().empty());
}

TEST_F(HudTest, AFloatingBarFollowsItsUnitThroughOneLife) {
    Fight();
    UnitActor& unit = Send(Rifleman, false);
    // Held on its own, because the test looks at this same bar again after the unit has been
    // switched off.
    const Ref<ActorHealthHud> bar = unit.healthHud()->Find<ActorHealthHud>();
    EXPECT_EQ(bar->fill->fillAmount(), 1);
    unit.health()->setCurrentHealth(unit.health()->maxHealth / 2);
    player.Wait(1);
    EXPECT_FLOAT_EQ(bar->fill->fillAmount(), 0.5f);
    EXPECT_LT(Vector3::Distance(bar->place().position(), unit.GetTargetPosition(HitBone::Head) + Vector3::Up * 0.4f),
              0.1f);
    // The bar stays upright and turns only around the vertical axis. Its forward direction must
    // still roughly agree with the camera's.
    EXPECT_NEAR(bar->place().forward().y, 0, 1e-4);
    EXPECT_GT(Vector3::Dot(bar->place().forward(), Camera::Main()->place().forward()), 0.9f);

    // Switching a unit off and on stands for the end of one life and the start of the next. The
    // old bar must hide and make room, or the unit would carry two.
    unit.object().setActive(false);
    player.Frame();
    EXPECT_FALSE(bar->background->active());
    unit.object().setActive(true);
    player.Wait(0.1);
    EXPECT_EQ(All<ActorHealthHud>().size(), 1u) << "the new one has taken the old one's place";

    Kill(unit, nullptr);
    player.Wait(0.1);
    EXPECT_TRUE(All<ActorHealthHud>().empty());
}

// ---- Hits ----

class ShakeCounter : public Component {
public:
    std::vector<Vector3> directions;

    void Note(CameraShake::Sender, const CameraShakeEventArgs& args) { directions.push_back(args.shake.directions[0]); }
};

TEST_F(HudTest, AHitShowsItsDirectionAndItsWeight) {
    Fight();
    auto& shakes = Object::Make("Shakes").Add<ShakeCounter>();
    CameraShake::shakeAll().Add(&shakes, &ShakeCounter::Note);
    Fading& red = *The<UI::DamageHud>().redScreen;
    // Passing true includes the arrows that are switched off. They are collected before any hit,
    // so that their order is known when the test goes through them.
    const auto arrows = The<UI::DamageHud>().object().FindAllBelow<UI::DamageDirection>(true);
    const Vector3 commander = Commander(true).place().position();
    const Place& eye = Camera::Main()->place();

    // A hit without a type leaves no trace: no red, no blood and no arrow.
    Hit(Commander(true), nullptr, HitType::None);
    EXPECT_EQ(red.alpha(), 0);
    EXPECT_EQ(The<UI::DamageHud>().blood->alpha(), 0);
    EXPECT_TRUE(All<UI::DamageDirection>().empty());

    struct Case {
        Vector2 from;
        HitType type;
        float redness;
        bool shakes = true;
    };
    // Each entry holds the side that the hit comes from as seen on the screen, its type, the
    // redness it must leave on a clear screen and whether the camera shakes. Types can be
    // combined, and fire is the one case here without a shake.
    const Case cases[] = {{{0, 1}, HitType::Bullet, 0.3f},
                          {{1, 0}, HitType::Bullet | HitType::Raycast, 0.5f},
                          {{-1, 0}, HitType::Collision | HitType::Explosion, 0.6f},
                          {{0, -1}, HitType::Flame, 0.1f, false},
                          {{1, 0}, HitType::Collision, 0.45f}};
    for (size_t turn = 0; const Case& hit : cases) {
        // Hits add up, so both the red and the recorded shakes must be cleared for each case to be
        // measured alone.
        red.FullyTransparent();
        shakes.directions.clear();
        // The source is placed along the camera's own right and up axes, so its direction on the
        // screen is exactly the one in the table, wherever the camera looks.
        UI::DamageHud::OnDamage(commander, commander + eye.right() * hit.from.x + eye.up() * hit.from.y, hit.type);
        const Vector3 way(hit.from.x, hit.from.y, 0);
        // The three arrows take turns. The five cases use the arrows 0, 1, 2, 0 and 1, and each
        // must point towards the source of its hit.
        EXPECT_LT(Vector3::Distance(arrows.at(turn++ % 3)->place().up(), way), 0.01f) << turn;
        EXPECT_FLOAT_EQ(red.alpha(), hit.redness);
        // The flag is compared as a number: true asks for exactly one shake, false for none.
        ASSERT_EQ(shakes.directions.size(), hit.shakes);
        if (hit.shakes) {
            EXPECT_LT(Vector3::Distance(shakes.directions[0], way * 0.5f), 0.01f);
        }
    }

    Hit(Commander(true), &Commander(false), HitType::Bullet);
    // The last case left 0.45 and this bullet adds 0.3. No frame may pass between the two, or the
    // red would already be fading.
    EXPECT_FLOAT_EQ(red.alpha(), 0.75f) << "hits add up";
    player.Wait(2);
    EXPECT_EQ(red.alpha(), 0);
    EXPECT_TRUE(All<UI::DamageDirection>().empty());

    Hit(Commander(true), &Commander(false), HitType::Bullet);
    EXPECT_GT(red.alpha(), 0);
    Kill(Commander(false), &Commander(true));
    player.Frame();
    EXPECT_EQ(red.alpha(), 0) << "nothing covers the fallen commander";
    EXPECT_TRUE(All<UI::DamageDirection>().empty());
}

TEST_F(HudTest, ASwipeIsAnsweredByAnArrowThatFliesItsWay) {
    Fight();
    player.Swipe({800, 250}, {800, 480});
    player.Wait(0.1);
    // The swipe starts at a height of 250, and y grows upwards, so a picture above 440 after a
    // tenth of a second has flown up with the finger.
    EXPECT_GT(player.Find("Swipes/Up/Picture").value().y, 440);
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("Swipes/Up"));
}

// ---- Points ----

TEST_F(HudTest, EqualAccoladesShareALineThatCountsThem) {
    // Counts the visible lines instead of all views, because a view stays around for reuse after
    // its line has disappeared.
    const auto shown = [] { return std::ranges::count_if(All<AccoladView>(), &AccoladView::isVisible); };
    Fight();
    // An accolade of the opponent must not appear in the player's list.
    GameEvents::RaiseAccolad(false, AccoladParameter::Kill);
    EXPECT_EQ(shown(), 0);
    for (int i = 0; i < 10; ++i) GameEvents::RaiseAccolad(true, AccoladParameter::EnemyPlayerHit);
    GameEvents::RaiseAccolad(true, AccoladParameter::Kill);
    player.Wait(1.5);
    // Ten hits on the commander at 6 points each share one line with 60, and the kill has its own
    // with 20.
    EXPECT_EQ(player.Read("Accolades"), "Commander Hit\n+60\n×10\nKill\n+20");
    GameEvents::RaiseAccolad(true, AccoladParameter::EnemyPlayerHit);
    player.Wait(1);
    // One more hit makes 66 and starts the time of its line again. The kill is 2.5 seconds old by
    // now and has gone.
    EXPECT_EQ(player.Read("Accolades"), "Commander Hit\n+66\n×11") << "its time has begun anew";

    player.Wait(1.5);
    // The crate's counter holds all that the player has earned so far: 66 + 20 = 86.
    EXPECT_EQ(player.Read("Hud widgets/Crate"), "86");
    GameEvents::RaiseAccolad(true, AccoladParameter::EnemyPlayerHit);
    player.Wait(0.5);
    // The former line has run out, so the next hit starts from 6 again and shows no count. Two
    // views are still enough for everything, as the old ones are used again.
    EXPECT_EQ(player.Read("Accolades"), "Commander Hit\n+6");
    EXPECT_EQ(All<AccoladView>().size(), 2u);

    BattleManager::instance()->BreakBattle();
    GameEvents::RaiseAccolad(true, AccoladParameter::Kill);
    // The one line is that of the hit half a second ago. An accolade that comes after the battle
    // has ended adds none.
    EXPECT_EQ(shown(), 1);
}

TEST_F(HudTest, TheOrderToShootTheCrateStaysUntilThereIsOneToShoot) {
    Fight();
    // The numbers 901 and 902 are identities chosen here, so that the crate can be found by the
    // second one below.
    SceneSpawners::instance()->GetScoreBoxSpawner(true)->Spawn({BonusType::Health, 1}, 901, 902);
    WaitToSee("Crate incoming");
    const auto isInView = [] {
        const Vector3 seen = Camera::Main()->ToScreen(ActorManager::GetActor(902)->place().position());
        // A point behind the camera can also land within the display's area, hence the check that
        // z is positive.
        return seen.z > 0 && Display::area().Contains({seen.x, seen.y});
    };
    player.WaitUntil(isInView, "the crate is in view");
    player.Wait(1);
    // Seeing the crate is not enough to remove the order; it goes when the crate's bonus is
    // reported.
    EXPECT_TRUE(player.Sees("Crate incoming"));
    GameEvents::RaiseScoreStreak({.isPlayer = true, .hitter = ActorType::Player, .bonus = BonusType::Health});
    EXPECT_FALSE(player.Sees("Crate incoming"));
}

TEST_F(HudTest, TellsWhoGotACrate) {
    using enum ActorType;
    // The fields are whether the crate is the player's, who hit it, the bonus and its value. Cash
    // with a value is shown as a number and without one by its name. An enemy's hit is news only
    // if the crate was the player's.
    const std::pair<ScoreStreakInfo, std::string> cases[] = {
        {{true, Player, BonusType::Cash, 100}, "+100"},
        {{false, PlayerFriend, BonusType::Cash, 0}, "Cash"},
        {{false, Player, BonusType::Health, 20}, "Health"},
        {{true, Enemy, BonusType::Ammo, 30}, "Your crate was stolen!"},
        {{false, Enemy, BonusType::Ammo, 30}, ""}};
    Fight();
    for (const auto& [crate, news] : cases) {
        GameEvents::RaiseScoreStreak(crate);
        player.Wait(0.4);
        std::string shown;
        // Both signs are joined into one text, so a case fails if the wrong sign is up as well,
        // and empty news means that neither may be seen.
        for (const char* sign : {"Hud signs/Bonus", "Crate stolen"})
            shown += player.Sees(sign) ? player.Read(sign) : "";
        EXPECT_EQ(shown, news);
        // Lets the sign go before the next case, which would otherwise read the old one.
        player.Wait(1.7);
    }
}

TEST_F(HudTest, TheSignOfSlowMotionStaysForAsLongAsThat) {
    Fight();
    GameEvents::RaiseScoreStreak({.hitter = ActorType::Enemy, .bonus = BonusType::SlowMotion});
    player.Wait(3);
    // Stops the test if time is not slowed, because the sign could prove nothing then.
    ASSERT_LT(Time::scale(), 0.95f);
    EXPECT_TRUE(player.Sees("Slow motion"));
    player.WaitUntil([] { return Time::scale() == 1; }, "time runs on");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("Slow motion"));
}

TEST_F(HudTest, EachSlowMotionHasItsSign) {
    Fight();
    for (const double later : {5.0, 6.8, 7.2}) { // during the first one, and right after it
        GameEvents::RaiseScoreStreak({.hitter = ActorType::Enemy, .bonus = BonusType::SlowMotion});
        player.Wait(later);
        GameEvents::RaiseScoreStreak({.hitter = ActorType::Enemy, .bonus = BonusType::SlowMotion});
        // Time has to be back at full speed and then at 0.2 again. Without the first step the rest
        // of the first slow motion could be taken for the second one.
        for (const float wanted : {1.0f, 0.2f}) {
            player.WaitUntil([&] { return Time::scale() == wanted; }, "the second one begins");
        }
        EXPECT_TRUE(player.Sees("Slow motion")) << later;
        // The sign must outlast these 4 seconds and be gone after 3 more. If the first slow
        // motion's end took the second one's sign with it, this check would catch it.
        player.Wait(4);
        EXPECT_TRUE(player.Sees("Slow motion")) << later;
        player.Wait(3);
        EXPECT_FALSE(player.Sees("Slow motion")) << later;
    }
}

// On a bad line he waits for the service, and that must not take longer because the battle still goes on slowly.
TEST_F(HudTest, WhoGivesUpIsSoonBackInTheMenuWhateverBeginsASlowMotionThen) {
    const std::function<void()> deeds[] = {
        [] { GameEvents::RaiseScoreStreak({.hitter = ActorType::Enemy, .bonus = BonusType::SlowMotion}); },
        [] { Kill(Commander(true), &Commander(false)); },
    };
    // Each deed gets a battle of its own, since giving up ends it for good.
    for (const auto& deed : deeds) {
        Fight();
        BattleManager::instance()->Forfeit();
        game.Fail("BattleFinished", 5);
        player.Wait(1);
        // After giving up, time runs at a tenth. The deed now starts another slowdown on top, and
        // the way to the menu must still fit into the limit.
        EXPECT_EQ(Time::scale(), 0.1f);
        deed();
        game.WaitForScene("BackToMainMenu", 12);
    }
}

TEST_F(HudTest, APauseInAnyFrameIsSurvivedBySlowMotion) {
    Fight();
    bool wasSlow = false;
    for (int frames = 72; frames < 78; ++frames) { // around the one in which it takes effect
        GameEvents::RaiseScoreStreak({.hitter = ActorType::Enemy, .bonus = BonusType::SlowMotion});
        for (int i = 0; i < frames; ++i) player.Frame();
        // The back key opens the pause and, pressed again below, closes it. Time must stand still
        // in between, whatever the slow motion is doing.
        player.PressBack();
        player.Wait(1);
        EXPECT_EQ(Time::scale(), 0);
        player.PressBack();
        player.Wait(1);
        // Proves that at least one of the frame counts left the slow motion in force after the
        // pause. Without it the test could pass though no pause had met a slow motion.
        wasSlow |= Time::scale() == 0.2f;
        player.Wait(6);
        EXPECT_EQ(Time::scale(), 1) << frames;
    }
    EXPECT_TRUE(wasSlow);
}

TEST_F(HudTest, NumbersRiseFadeAndAreUsedAgain) {
    Fight();
    const Vector3 ahead = Camera::Main()->FromScreen({400, 300, 10});
    ScoreHud::instance()->SpawnScore(ahead, 50);
    XpScoreHud& number = The<XpScoreHud>();
    // The number must appear where its point in the world is seen, within one pixel. It then
    // rises, stays opaque for a while, is half faded after 1.5 seconds and has gone after 2.1.
    EXPECT_LT(Vector2::Distance(AreaOf(number.text->object()).center(), {400, 300}), 1);
    player.Wait(0.9);
    EXPECT_GT(AreaOf(number.text->object()).center().y, 320);
    EXPECT_EQ(number.text->color().a, 1);
    player.Wait(0.6);
    EXPECT_NEAR(number.text->color().a, 0.5f, 0.1f);
    player.Wait(0.6);
    EXPECT_TRUE(All<XpScoreHud>().empty());

    ScoreHud::instance()->SpawnScore(ahead, 7);
    // The same address shows that the widget is reused. Text and opacity must therefore be set
    // anew, or the new number would begin invisible.
    EXPECT_EQ(&The<XpScoreHud>(), &number);
    EXPECT_EQ(number.text->text(), "7");
    EXPECT_EQ(number.text->color().a, 1);
}

TEST_F(HudTest, AccoladesRiseAsOneSumFromTheirVictim) {
    Fight();
    const auto earn = [](AccoladParameter accolade, bool player = true) {
        // The accolade is raised before the hit. It names no victim, and the hit that follows
        // tells whose place the number rises from.
        GameEvents::RaiseAccolad(player, accolade);
        Hit(Commander(false), &Commander(true), HitType::Bullet);
    };
    earn(AccoladParameter::Headshot);
    earn(AccoladParameter::EnemyPlayerHit);
    earn(AccoladParameter::Kill, false);
    player.Frame();
    // A hit on the commander is worth 6, so the headshot adds 10. The opponent's kill doesn't
    // count, or the sum would be higher.
    EXPECT_EQ(The<XpScoreHud>().text->text(), "16");

    earn(AccoladParameter::Longshot);
    player.Wait(0.2);
    earn(AccoladParameter::OneHitKill);
    player.Wait(0.4);
    // One number is the earlier 16, which is still rising. The other holds both new accolades,
    // though they came 0.2 seconds apart; a number for each would make three.
    ASSERT_EQ(All<XpScoreHud>().size(), 2);
    EXPECT_EQ(All<XpScoreHud>().back()->text->text(), "10");
}

// ---- The pause ----

// One thumb opens the pause while the other one taps in the battle.
TEST_F(HudTest, ATapInTheBattleDoesNotGiveItUpWhenAPauseBegins) {
    Fight();
    player.Tap("Pause");
    player.Wait(0.5);
    // The button's place is read in a first pause, so that the taps can be aimed at it in the
    // second one before it accepts any.
    const Vector2 point = player.Find("Pause page/Forfeit").value();
    player.PressBack();
    player.Tap("Pause");
    for (int tap = 0; tap < 3; ++tap) player.TapAt(point);
    player.Wait(1);
    EXPECT_TRUE(BattleManager::battleEnable);
    // The same tap a second later does give up, which shows that the earlier ones were ignored for
    // their time and not for their place.
    player.TapAt(point);
    player.Wait(0.1);
    EXPECT_EQ(GameBoard::instance()->battleStatus, BattleStatus::Forfeit);
}

TEST_F(HudTest, APauseOfFifteenSecondsForfeits) {
    Fight();
    player.Tap("Pause");
    player.Wait(10);
    // The first press closes the pause after 10 seconds, the second opens a new one.
    player.PressBack();
    player.PressBack();
    game.Sleep(60); // the pause waits for a window that is minimised, and so does the number that it shows
    // The timer still reads about 15: neither the 10 seconds of the first pause nor the 60 of
    // sleep have moved it.
    EXPECT_NEAR(The<PausePage>().timer->elapsedTime(), 15, 2);
    player.Wait(14.5);
    EXPECT_TRUE(BattleManager::battleEnable) << "each pause has its own time";
    EXPECT_EQ(Time::scale(), 0);
    EXPECT_FALSE(player.Find("Opponent/Health"));

    // 14.5 + 0.6 = 15.1 seconds, just over the limit. The wait before it ended just under.
    player.Wait(0.6);
    EXPECT_EQ(GameBoard::instance()->battleStatus, BattleStatus::Forfeit);
    EXPECT_FALSE(Global::isGamePaused);
    WaitToSee(Texts::Lose());
    // Nobody has been hit at the end of a forfeited battle, so the plate of the final hit stays
    // away and the phone doesn't vibrate.
    EXPECT_FALSE(player.Sees("Final hit"));
    EXPECT_EQ(WinLoseUI::instance()->finalHitName->text(), "Sparring partner");
    EXPECT_EQ(Device::requests().vibrations, 0);
}

TEST_F(HudTest, APauseEndsWithItsBattle) {
    Fight();
    player.Tap("Pause");
    BattleManager::instance()->BreakBattle();
    EXPECT_FALSE(Global::isGamePaused);
    // Neither the return from sleep nor the back key may open a pause once the battle is over.
    game.Sleep(1);
    player.PressBack();
    EXPECT_FALSE(Global::isGamePaused);
    EXPECT_FALSE(player.Sees("Pause page"));
}

TEST_F(HudTest, AnInvasionWaitsInItsPauseUntilItIsGivenUp) {
    game.OpenInvasion();
    WaitForFight();
    Health& invader = *Commander(false).health();
    invader.setCurrentHealth(invader.maxHealth * 0.75f);
    WaitToSee("75.00%");

    player.Tap("Pause");
    // Longer than the 15 seconds that forfeit a ranked battle; an invasion must still be on.
    player.Wait(16);
    EXPECT_TRUE(BattleManager::battleEnable);
    player.Tap(Texts::Forfeit());
    WaitToSee("Outcome");
    EXPECT_EQ(GameBoard::instance()->battleStatus, BattleStatus::Forfeit);
    EXPECT_FALSE(player.Sees("Words") || player.Sees("Final hit"));
}

// A mission or an invasion lasts as long as there is fighting. Nobody survives by pausing, or by putting his phone
// away.
class StandstillTest : public HudTest {
protected:
    // What the player reads of the battle's progress. The comparison lets EXPECT_EQ use it, and
    // GoogleTest finds PrintTo by itself, so a failure shows both texts instead of raw bytes.
    struct Seen {
        std::string clock, mission;
        friend bool operator==(const Seen&, const Seen&) = default;
        friend void PrintTo(const Seen& seen, std::ostream* out) { *out << seen.clock << ", " << seen.mission; }
    };
    Seen See() {
        // An invasion has no daily mission whose state could be read, so that part stays empty.
        return {BattleTimer::instance()->text->text(),
                BattleManager::isInvasion() ? "" : DailyMissionManager::instance()->display().state};
    }

    // He goes on at once, so that less than a second of the battle passes.
    void ExpectAStandstill(const std::function<void()>& pause) {
        // Waits until 0.3 seconds after a full second of the battle. If 4.6 seconds have passed,
        // it waits 0.4 + 0.3. With the 0.3 seconds after the pause, the clock is then still within
        // the same second, and any change of its text comes from the pause.
        player.Wait(1 - std::fmod(Time::now() - start_, 1) + 0.3);
        const Seen before = See();
        pause();
        // Closes the pause. After a sleep this works too only because the game has paused itself,
        // so the caller's action must always leave a pause open.
        player.PressBack();
        player.Wait(0.3);
        EXPECT_FALSE(Global::isGamePaused);
        EXPECT_TRUE(BattleManager::battleEnable);
        EXPECT_EQ(See(), before);
    }

    void PauseAndSleep() {
        WaitForFight();
        // The seconds are counted from the start of the fight, which ExpectAStandstill needs to
        // find the next full one.
        start_ = Time::now();
        for (int i = 0; i < 3; ++i) {
            ExpectAStandstill([&] {
                player.PressBack();
                player.Wait(12);
            });
        }
        ExpectAStandstill([&] { game.Sleep(400); });
    }

private:
    float start_ = 0;
};

TEST_F(StandstillTest, AMissionWaits) {
    for (const auto type : {SurviveDuration, EliminateUnits, SurviveWaves}) {
        game.OpenMission(type);
        // Too many units to be eliminated during the test, so the mission can't end while its
        // standstill is being checked.
        if (type == EliminateUnits) BattleManager::dailyMission->unitCount = 99;
        PauseAndSleep();
    }
}

TEST_F(StandstillTest, AnInvasionWaitsEvenBeforeItBegins) {
    game.OpenInvasion();
    player.Wait(0.5);
    // The sleep below must fall into the time before the fight, or this would repeat what
    // PauseAndSleep does anyway.
    ASSERT_FALSE(BattleManager::battleEnable);
    game.Sleep(400);
    player.Wait(0.5);
    PauseAndSleep();
}

class FriendBattleHudTest : public HudTest {
protected:
    // The player is the guest. The relay's client is a stand-in that is destroyed with the scene.
    NotingRelay& Join() {
        game.OpenBattle();
        BattleManager::SetGameMode(GameMode::FriendBattle, 2, 1, false, false);
        // The mode is set on an open battle and takes hold when the scene is loaded again. The
        // relay may only be made after that, or it would be lost with the old scene.
        Scenes::Load(std::string(Scenes::active().name()));
        auto& relay = Object::Make("Relay").Add<NotingRelay>();
        Relay::current = &relay;
        WaitToSee(Texts::WaitingForOpponent());
        Relay::startBattle();
        WaitForFight();
        return relay;
    }
};

TEST_F(FriendBattleHudTest, SaysOnceThatTheOtherHasLeft) {
    NotingRelay& relay = Join();
    player.Tap("Pause");
    WaitToSee("Continue");
    EXPECT_FALSE(player.Sees("Game Paused")) << "the battle goes on";
    // The other leaves while the pause page is open. One tap must close the notice and leave no
    // page and no second notice behind.
    relay.peerLeft = true;
    player.Tap("Battle cancelled/Ok");
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("Battle cancelled") || player.Sees("Pause page") || Global::isGamePaused);
}

TEST_F(FriendBattleHudTest, SaysThatThePlayerHasLostHisOwnLine) {
    Join().connected = false;
    WaitToSee(Texts::FailedCServer());
    player.Look("Battle without a line");
    player.Tap("Line lost/Ok");
    player.Wait(0.5);
    // The lost line has its own notice; the one for a cancelled battle must not follow it.
    EXPECT_FALSE(player.Sees(Texts::BattleCanceled()));
}

TEST_F(FriendBattleHudTest, AGuestNamesTheHitterThatTheHostHasNamed) {
    Join();
    Kill(Commander(true), &Commander(true));
    // On this phone the player seems to have felled himself. The hitter named by the host must win
    // over that, and it is set before the banner is read.
    WinLoseUI::finalActorForceByServer = &Commander(false);
    EXPECT_EQ(player.Read("Hitter"), "Sparring partner");
}

// ---- The end ----

TEST_F(HudTest, NothingOfTheFightHangsOverItsEnd) {
    Fight();
    player.clock.Advance(BattleTimer::instance()->timeLeft());
    WaitToSee("Overtime");
    Commander(true).health()->invincible = true;
    GameEvents::RaiseScoreStreak({.isPlayer = true, .hitter = ActorType::Enemy, .bonus = BonusType::SlowMotion});
    GameEvents::RaiseScoreStreak({.hitter = ActorType::Player, .bonus = BonusType::Cash, .value = 250});
    GameEvents::incomingScoreStreak(true);
    Warcards::instance()->Get<ClusterGrenade>()->ThrowGrenades(false, 2);
    // Makes sure that a grenade's mark is there to be cleared. Without this wait the test could
    // pass because none had appeared yet.
    player.WaitUntil([] { return !All<GrenadeIndicator>().empty(); }, "a grenade is marked");
    Warcards::instance()->GetWarcard(WarcardNames::AmmoThief)->Execute(false);
    player.Wait(0.2);
    Kill(Commander(false), &Commander(true));
    player.Wait(0.6);
    std::string hanging;
    // Gathers the paths of all visible graphics under the HUD apart from the outcome itself. Fully
    // transparent ones don't count, and a failure lists by name what was left hanging.
    for (const Graphic* each : Shown<Graphic>()) {
        const std::string path = PathOf(each->object());
        if (path.starts_with("Hud") && path.find("Outcome") == std::string::npos && each->color().a > 0)
            hanging += path + "\n";
    }
    EXPECT_EQ(hanging, "");
}

TEST_F(HudTest, TheBannerNamesTheUnitThatKilled) {
    Global::instance()->settings().vibration = true;
    Fight();
    UnitActor& unit = Send(Rifleman, false);
    // Nobody is named before somebody has fallen; afterwards it is the very unit that struck, not
    // the opposing commander.
    EXPECT_FALSE(WinLoseUI::FindFinalHit());
    Kill(Commander(true), &unit);
    EXPECT_EQ(WinLoseUI::FindFinalHit(), &unit);

    EXPECT_EQ(player.Read("Hitter"), unit.entity()->uiName());
    EXPECT_EQ(player.Read("Words"), "You\nLose");
    const WinLoseUI& banner = *WinLoseUI::instance();
    EXPECT_TRUE(banner.finalHitImage->enabled());
    EXPECT_EQ(banner.finalHitImage->sprite(), IconHost::GetEnemyIcon(*unit.entity()));
    // The clip is compared too, so a victory sound playing at a defeat would fail.
    EXPECT_TRUE(banner.sound->playing() && banner.sound->clip() == banner.lostSound);
    EXPECT_GT(banner.sound->volume, 0);
    EXPECT_EQ(Device::requests().vibrations, 1);
}

TEST_F(HudTest, TheBannerNamesABuddyByHisOwnRecordAndReadsFromTheRightInPersian) {
    Localization::setSelectedLanguage(Language::Persian);
    Fight();
    // The buddy fights for the enemy but is made from the player's own record. The banner must
    // take the name from that record and not from the opponent.
    Actor* buddy = BuddyCardEntity::Spawn(SaveGame::profile().player(), false);
    player.Wait(0.1);
    Kill(Commander(true), buddy);
    EXPECT_EQ(player.Read("Hitter"), SaveGame::profile().player()->shownName());
    // In Persian the two words change places: in English the line with You comes first.
    EXPECT_EQ(player.Read("Words"), Texts::Lose() + "\n" + Texts::You());
}

// ---- Missions ----

TEST_F(HudTest, OnlyMissionsWithoutWavesCallToFight) {
    game.OpenMission(EliminateUnits);
    WaitToSee("Intro/Fight");
    WaitForFight();
    player.Wait(1);
    EXPECT_EQ(player.Read("Mission/State"), DailyMissionManager::instance()->display().state);
    EXPECT_FALSE(player.Sees("Wave 1") || player.Sees("Top row/Opponent"));
}

TEST_F(HudTest, ACrateBringsABuddyBeforeThePlayerHasEverHadAnOpponent) {
    game.OpenMission(EliminateUnits);
    WaitForFight();
    GameEvents::RaiseScoreStreak({.isPlayer = true, .hitter = ActorType::Player, .bonus = BonusType::Buddy});
    player.Wait(0.2);
    // The commander and his new buddy. The crate must bring one even though no opponent's record
    // exists to make him from.
    EXPECT_EQ(std::ranges::distance(ActorManager::PlayersAlive()), 2);
}

TEST_F(HudTest, TheBannerOfWavesStaysForTheCountdown) {
    OpenShortWaves();
    bool isCalled = false;
    // The comma keeps isCalled up to date at every check while the result depends on the battle
    // alone. A call that showed up only briefly is thus still noticed.
    player.WaitUntil([&] { return isCalled |= player.Sees("Intro/Fight"), BattleManager::battleEnable; }, "it begins");
    EXPECT_FALSE(isCalled);
    WaitForFight();
    WaitToSee("Wave 1 has begun!");

    ClearWave();
    player.Wait(0.5);
    EXPECT_EQ(player.Read("Wave banner"), "Wave 1\ncleared!");
    EXPECT_TRUE(The<DailyMissionWave>().isPassed());
    EXPECT_EQ(The<DailyMissionWave>().Find<Image>()->sprite(), The<DailyMissionWave>().blue);
    // The countdown's last step, so the three seconds that follow reach into the second wave and
    // the banner must have gone.
    WaitToSee("Wave 2 in 1");
    player.Wait(3);
    EXPECT_FALSE(player.Sees("Wave banner/Coming"));
    EXPECT_EQ(player.Read("Mission/Wave 2"), "2");

    ClearWave();
    WaitToSee("Wave banner/Coming");
    player.Look("Boss announced");
    WaitToSee(Texts::BossIncoming());
    player.Wait(3);
    player.Look("Boss incoming");
    // The third widget stands for the boss, after the two waves: it shows an icon where the others
    // have a number.
    const DailyMissionWave& last = *All<DailyMissionWave>().at(2);
    EXPECT_TRUE(last.icon->enabled() && !last.number->object().active());
}

} // namespace
} // namespace Olvex::Testing
