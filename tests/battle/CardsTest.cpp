// Plays the warcards in a real battle, first by the player and then by the opponent, and measures their effects. Those
// that decide what the next crate holds are played in ScoreBoxesTest.
#include <gtest/gtest.h>

#include <set>

#include "content/catalogue/Table.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "framework/gameplay/explosions/Explosion.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/props/Props.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/commanders/BuddyController.h"
#include "game/battle/ai/commanders/OpponentWarcardPlayer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/CardSign.h"
#include "game/battle/flow/cards/StrikeCards.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/results/AccoladParameter.h"
#include "game/battle/flow/spawning/AutoUnitSpawner.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/battle/PlayedBattle.h"
#include "tests/game/net/NotingRelay.h"

using namespace Olvex::Game;
using Engine::Ref;
using Engine::Vector3;
using Olvex::Framework::HitBone;
using Olvex::Framework::HitSource;
using Olvex::Framework::Weapons::WeaponProjectile;
using Card = WarcardNames;
using enum WeaponClassType;

namespace {

// Both sides have rank 35, where every card's value is in the middle of its range.
constexpr int Rank = 35;
// BronzeShare is the armour that RandomKevlar gives and SilverShare the health that HealingStorm
// restores, both as parts of the unit's maximum health. At another rank than 35 these expectations
// and the seconds below would no longer fit.
constexpr float BronzeShare = 0.2f, SilverShare = 0.32f;
constexpr float BronzeSeconds = 8, SilverSeconds = 12;

constexpr float Plenty = 100'000; // health, so that nobody dies and ends the battle
constexpr UnitNames Rifleman = UnitNames::DefenderRifleSoldier;
constexpr UnitNames Machine = UnitNames::DefenderDrone;
constexpr UnitNames JetTrooper = UnitNames::ExplosiveGrenadeLauncher;

// The result is a snapshot of plain pointers. Ask again after frames have passed, or keep a Ref,
// as objects may be gone by then.
template <class T>
std::vector<T*> All() {
    return Engine::World::Current().FindAll<T>();
}

float HealthOf(const Actor& actor) { return actor.health()->currentHealth(); }
float ShareOf(const Actor& actor) { return HealthOf(actor) / actor.health()->maxHealth; }

// The health that a hit of 10 from the other side takes.
float LossFrom(Actor& victim, HitBone bone = HitBone::Chest) {
    // The victim's tag decides who seems to have shot: a commander or unit tagged as the player's
    // is hit by the enemy, any other by the player.
    const HitSource source = IsTaggedPlayer(victim.object()) ? HitSource::Enemy : HitSource::Player;
    Olvex::Framework::HitEventArgs hit(nullptr, nullptr, Olvex::Framework::HitType::Bullet, source, nullptr);
    hit.bone = bone;
    hit.setDamage(10);
    const float before = HealthOf(victim);
    // The hit runs through the victim's own event, and the loss is read right after it. A result
    // of 0 means that something absorbed the hit. The health is really lost, so a test that
    // measures often needs a victim with plenty of it.
    victim.events()->RaiseHit(nullptr, hit);
    return before - HealthOf(victim);
}

// Records the events of the battle.
class Witness : public Engine::Component {
public:
    std::string spells;          // "F1f1" means: the player was frozen, and the freezing has ended
    std::vector<Card> played[2]; // indexed by side
    int grenades = 0;
    int crates[2] = {}; // how many came for each side
    int deckChanges = 0;

    void Created() override {
        GameEvents::freeze.Add(this, &Witness::Note<'F'>);
        GameEvents::defreeze.Add(this, &Witness::Note<'f'>);
        GameEvents::disarm.Add(this, &Witness::Note<'D'>);
        GameEvents::rearm.Add(this, &Witness::Note<'d'>);
        GameEvents::warcardExecuted.Add(this, &Witness::NoteCard);
        GameEvents::grenadeSpawned.Add(this, &Witness::NoteGrenade);
        GameEvents::incomingScoreStreak.Add(this, &Witness::NoteCrate);
        GameEvents::warcardDeckChanged.Add(this, &Witness::NoteDeck);
    }

private:
    // One handler serves four events. The letter is a template argument, so the subscription in
    // Created decides what is noted, and the string keeps the order in which the events came.
    template <char Spell>
    void Note(bool player) {
        spells += {Spell, player ? '1' : '0'};
    }
    void NoteCard(WarcardEntity& card, bool player) { played[player].push_back(card.cardId); }
    void NoteGrenade(GrenadeBullet&) { ++grenades; }
    void NoteCrate(bool player) { ++crates[player]; }
    void NoteDeck() { ++deckChanges; }
};

// Collects the names of the owners whose weapons fire. As it is a set, repeated shots count once,
// and two soldiers of the same name would count as one.
class ShotCounter : public Engine::Component {
public:
    std::set<std::string> shooters;

    void Count(Olvex::Framework::Weapons::Weapon& weapon, const Olvex::Framework::Weapons::WeaponShootEventArgs&) {
        shooters.insert(weapon.owner->name);
    }
};

// A battle without crates, in which nobody fights, deploys units or plays cards until the test tells him to. A warning
// fails the test.
class Field : public PlayedBattle {
public:
    bool side = true; // the side that plays the card
    Card card{};
    Ref<Witness> witness;

    Field() : PlayedBattle(11, Rank) {
        isPlaying = false;
        // Listening begins before the battle does, so that a warning during the start fails the
        // test too. A test that expects a warning has to set its own listener.
        Engine::Log::Listen([](const Engine::LogEntry& entry) {
            if (entry.kind != Engine::LogKind::Plain) ADD_FAILURE() << entry.message << "\n" << entry.stack;
        });
        EXPECT_TRUE(WaitForStart());
        witness = &Engine::Object::Make("Witness").Add<Witness>();
        for (auto* cards : All<OpponentWarcardPlayer>()) cards->setEnabled(false);
        for (auto* army : All<AutoUnitSpawner>()) {
            army->setEnabled(false);
            army->StopRoutines();
        }
        Warcards::instance()->UpdateDeck(0);
        // Blocks the crates of both sides for longer than a test takes. BlocksCrates lifts this
        // with a cast of 0 seconds.
        for (const bool player : {true, false}) CrateBlocker::Cast(player, 1'000);
        Calm();
    }

    // Removes all units and heals the commanders.
    void Calm() {
        // Both commanders are put to rest before the units are killed. The order matters: the
        // health is reset after the wait, so that a hit in the last half second is undone as well.
        isPlaying = false;
        commander.Swipe(ScriptedCommander::Way::Down);
        GameActorManager::opponent()->setEnabled(false);
        // Cleared by hand, because a controller that is disabled no longer releases the trigger by
        // itself.
        GameActorManager::opponent()->walker().input().setIsFiring(false);
        ActorManager::KillAllFriends(true);
        ActorManager::KillAllEnemyFriends(true);
        Wait(0.5);
        // Sets the maximum as well as the current health, which also takes back what a card has
        // added to the maximum.
        for (const bool player : {true, false}) Commander(player).health()->Reset(Plenty, Plenty);
    }
    // The player is moved by the scripted commander while isPlaying is set, the opponent by his
    // own controller. The cast to void gives both branches the same type.
    void Wake(bool player) { player ? void(isPlaying = true) : GameActorManager::opponent()->setEnabled(true); }

    // Executes the card directly, past the deck. Both sides use the same card object, so whatever
    // it keeps from the first turn is still there in the second.
    void Play() const { Warcards::instance()->GetWarcard(card)->Execute(side); }

    static HumanControllerBase& Commander(bool player) { return *GameActorManager::CommanderOf(player); }
    HumanControllerBase& me() const { return Commander(side); }
    HumanControllerBase& foe() const { return Commander(!side); }
    static GameWeapon& WeaponOf(bool player, WeaponClassType type) {
        return *Commander(player).inventory()->GetWeapon(type);
    }
    // The first kind of round of a weapon, which isn't necessarily the selected one:
    // ExplosivePistol adds a second at index 1.
    static WeaponProjectile& SlotOf(bool player, WeaponClassType type) { return WeaponOf(player, type).projectiles[0]; }

    static std::vector<UnitActor*> UnitsOf(bool player) {
        return ActorManager::GetActor<UnitActor>(ActorManager::Friends(player), true);
    }
    // Spawns one unit and lets the battle run until it has arrived, for up to 10 seconds. Battle
    // time passes here, which matters to tests that measure how long an effect lasts.
    UnitActor& Send(bool player, UnitNames kind = Rifleman) {
        const std::vector<UnitActor*> before = UnitsOf(player);
        // Looks for an unknown unit instead of a longer list. If one of two units dies while the
        // new one arrives, there are still two.
        const auto isNew = [&](const UnitActor* unit) { return std::ranges::count(before, unit) == 0; };
        BattleManager::CacheUnits(std::array{uint8_t(kind)}, player);
        Ref(SceneSpawners::instance()->GetSpawner(uint8_t(kind), player))->SpawnUnit(kind, 1);
        EXPECT_TRUE(WaitUntil([&] { return std::ranges::any_of(UnitsOf(player), isNew); }, 10));
        return *Ref(UnitsOf(player).empty() ? nullptr : UnitsOf(player).back());
    }
    // The riflemen come one after the other, as Send waits for each. They are kept as Refs, since
    // they may die or disappear during the test.
    std::vector<Ref<UnitActor>> SendRiflemen(bool player, int count) {
        std::vector<Ref<UnitActor>> sent;
        while (std::ssize(sent) < count) sent.push_back(&Send(player));
        return sent;
    }

    // Whether the condition is true in every frame.
    bool Holds(const std::function<bool()>& condition, double seconds) {
        // Stops at the first frame in which the condition is false. So EXPECT_FALSE(Holds(x, 30))
        // waits for the end of x, and the 30 seconds are just the limit.
        return !WaitUntil([&] { return !condition(); }, seconds);
    }
};

// ---- Units ----

template <UnitNames Kind, int Count>
void Brings(Field& f) {
    f.Play();
    const auto count = [&](bool player) { return std::ranges::count(f.UnitsOf(player), Kind, &UnitActor::unitId); };
    // Reaching the count isn't enough, as it is also passed on the way to a higher one. The second
    // check finds a unit too many that comes late, and one that comes for the wrong side.
    EXPECT_TRUE(f.WaitUntil([&] { return count(f.side) == Count; }, 5));
    EXPECT_TRUE(f.Holds([&] { return count(f.side) == Count && count(!f.side) == 0; }, 1.5));
}

// ---- Spells ----

// Expects the effect until just before its end, and no longer just after it.
void ExpectLasts(Field& f, float seconds, const std::function<bool()>& isOn) {
    // Asks four times: before the card, right after it, 0.1 seconds before the end and 0.1 seconds
    // after it. For 8 seconds that is at 0, 0, 7.9 and 8.1. The condition may itself deal hits, so
    // it has to bear being called repeatedly.
    EXPECT_FALSE(isOn());
    f.Play();
    EXPECT_TRUE(isOn());
    f.Wait(seconds - 0.1);
    EXPECT_TRUE(isOn());
    f.Wait(0.2);
    EXPECT_FALSE(isOn());
}

// What the witness notes for one spell that began and ended: Both('F', 'f', true) is "F1f1".
std::string Both(char begin, char end, bool player) { return {begin, char('0' + player), end, char('0' + player)}; }

void FreezesTheFoe(Field& f) {
    f.Wait(2);
    const Cover* cover = f.foe().walker().currentCover();
    // Called in every frame. If the foe is the player, he is swiped left and right; the opponent
    // has been woken and moves on his own. Either is also hit all the time, and must still stay in
    // his cover.
    const auto staysWhateverComes = [&] {
        if (!f.side && !f.commander.MoveFinger()) f.commander.Swipe(ScriptedCommander::Way::Left);
        if (!f.side && !f.commander.MoveFinger()) f.commander.Swipe(ScriptedCommander::Way::Right);
        LossFrom(f.foe());
        return f.foe().walker().currentCover() == cover;
    };
    f.Wake(!f.side);
    f.Play();
    f.Wait(3);
    f.Play(); // a second card restarts the time
    // The cards are played at 0 and 3 seconds, so the freezing has to last until 15. The check
    // runs from 3 to 14.8. If the second card didn't restart the time, it would end at 12 and the
    // check would fail.
    EXPECT_TRUE(f.Holds(staysWhateverComes, SilverSeconds - 0.2));
    EXPECT_FALSE(f.Holds(staysWhateverComes, 30));
    f.Wait(0.5);
    // Two cards and one end give "F0F0f0" when the opponent was frozen. Without the first two
    // characters that is a single pair, so a second end would be noticed. The exchange empties the
    // record for the other side's turn.
    EXPECT_EQ(std::exchange(f.witness->spells, "").substr(2), Both('F', 'f', !f.side));
}

void DisarmsTheFoe(Field& f) {
    const auto hasHandgun = [&] { return f.foe().inventory()->equippedWeapon() == &f.WeaponOf(!f.side, Handgun); };
    f.Wake(!f.side);
    // The foe must first hold another weapon, or the change to the handgun would prove nothing.
    ASSERT_TRUE(f.WaitUntil([&] { return !hasHandgun(); }, 20));
    f.Play();
    // Leaves time for the change of weapons. With the 11.8 seconds of the next check this makes
    // 11.9, just short of the 12 that the card lasts.
    f.Wait(0.1);
    EXPECT_TRUE(f.Holds(hasHandgun, SilverSeconds - 0.2));
    EXPECT_FALSE(f.Holds(hasHandgun, 30));
    f.Wait(0.2);
    EXPECT_EQ(std::exchange(f.witness->spells, ""), Both('D', 'd', !f.side));
}

void StrengthensHeadShots(Field& f) {
    const float plain = LossFrom(f.foe(), HitBone::Head);
    ExpectLasts(f, BronzeSeconds, [&] {
        // Checked at each of the four probes: the card raises only the hits on the foe's head, not
        // those on the head of the one who played it.
        EXPECT_EQ(LossFrom(f.me(), HitBone::Head), plain);
        return LossFrom(f.foe(), HitBone::Head) == 1.5f * plain;
    });
}

void AimsAtTheHead(Field& f) {
    // With these two weapons empty, the commander has to fire one whose aim can be followed here.
    for (const WeaponClassType type : {Special, Explosive}) {
        f.SlotOf(f.side, type).setAmmo(0);
        f.SlotOf(f.side, type).setClipAmmo(0);
    }
    int firingFrames = 0, lowFrames = 0;
    // True once the aim has been more than 0.15 below the foe's head for 11 firing frames in a
    // row. Frames without a shot neither count nor start the row anew.
    const auto aimsLow = [&] {
        f.foe().walker().input().setIsAim(true);          // so that he can be seen
        if (!f.side && Engine::Time::frame() % 20 == 0) { // the opponent chooses an aim point only for a new target
            GameActorManager::opponent()->setTarget(nullptr);
            GameActorManager::opponent()->setTarget(&f.foe());
        }
        if (!f.me().walker().input().isFiring() || (f.side && !Hud::Get().hasTarget())) return false;
        ++firingFrames;
        // The player's aim is taken from the HUD, the opponent's from the input of his walker.
        const Vector3 aim = f.side ? Hud::Get().target() : f.me().walker().input().target();
        lowFrames = aim.y < f.foe().GetTargetPosition(HitBone::Head).y - 0.15f ? lowFrames + 1 : 0;
        return lowFrames > 10; // the aim follows a rising head with a delay
    };
    // Played before the commander wakes, so that even his first shots fall under the effect.
    f.Play();
    f.Wake(f.side);
    EXPECT_FALSE(f.WaitUntil(aimsLow, SilverSeconds - 0.1));
    // Without a single shot the check above would pass for nothing.
    EXPECT_GT(firingFrames, 0);
    EXPECT_TRUE(f.WaitUntil(aimsLow, 40));
    f.foe().walker().input().setIsAim(false);
}

void QuickensSoldiers(Field& f) {
    // The interval between the shots of a freshly sent rifleman, so a smaller number means faster
    // fire. Each call leaves its unit on the field.
    const auto paceOfANewOne = [&](bool player) {
        return f.Send(player).Find<WalkerInventory>()->equippedWeapon()->selectedProjectile().fireInterval;
    };
    const float plain = paceOfANewOne(f.side);
    f.Play();
    EXPECT_FLOAT_EQ(paceOfANewOne(f.side), 0.75f * plain);
    EXPECT_FLOAT_EQ(paceOfANewOne(!f.side), plain);
    f.Calm();
    // Longer than the effect lasts, so the next rifleman must have the plain pace again.
    f.Wait(25);
    EXPECT_FLOAT_EQ(paceOfANewOne(f.side), plain);
}

void MakesImmortal(Field& f) {
    // The foe must lose health in the same moment, or a hit that does no harm to anyone would pass
    // for immortality.
    ExpectLasts(f, 6, [&] { return LossFrom(f.me()) == 0 && LossFrom(f.foe()) > 0; });
}

void AbsorbsHits(Field& f) {
    // The absorption is random, so many hits are counted: 195 of 600 is a share of 0.325. At that
    // chance the standard deviation is about 11.5, so the tolerance of 45 is nearly four of them
    // and rarely fails by accident. None absorbed at all means that the effect is off.
    const auto absorbsAThird = [&] {
        int absorbed = 0;
        for (int hit = 0; hit < 600; ++hit) absorbed += LossFrom(f.me()) == 0;
        if (absorbed > 0) {
            EXPECT_NEAR(absorbed, 195, 45);
        }
        return absorbed > 0;
    };
    ExpectLasts(f, 60, absorbsAThird);
}

void BlocksCrates(Field& f) {
    const auto earnsACrate = [&](bool player) {
        const int before = f.witness->crates[player];
        // Raises kills until their points have passed 300. If a kill gave 100, that would be four
        // kills with 400 points. The factor has to be positive, or the loop wouldn't end.
        for (int points = 0; points <= 300; points += GameBoard::GetAccoladScoreFactor(AccoladParameter::Kill)) {
            GameEvents::RaiseAccolad(player, AccoladParameter::Kill);
        }
        f.Wait(4);
        return f.witness->crates[player] > before;
    };
    // Lifts the long block that the constructor of Field has cast, for both sides.
    for (const bool player : {true, false}) CrateBlocker::Cast(player, 0);
    f.Play();
    EXPECT_TRUE(earnsACrate(f.side));
    // The side that played needed 4 seconds for its crate, so with these 55 the foe's first try
    // begins 59 seconds after the card and is still blocked. His second begins 4 seconds later and
    // brings the crate.
    f.Wait(55);
    EXPECT_FALSE(earnsACrate(!f.side));
    EXPECT_TRUE(earnsACrate(!f.side));
}

// ---- Health ----

template <int Percent>
void HealsTheCommander(Field& f) {
    // Reset with one argument sets a share of the maximum. From 0.1, a card of 15 percent leads to
    // 0.25. From 0.9 it would lead to 1.05, which has to stop at the maximum.
    for (const bool player : {true, false}) f.Commander(player).health()->Reset(0.1f);
    f.Play();
    EXPECT_NEAR(ShareOf(f.me()), 0.1f + Percent / 100.0f, 1e-4);
    EXPECT_NEAR(ShareOf(f.foe()), 0.1f, 1e-4);
    f.me().health()->Reset(0.9f);
    f.Play();
    EXPECT_EQ(HealthOf(f.me()), Plenty);
}

void RaisesTheMaximum(Field& f) {
    f.me().health()->Reset(0.1f);
    f.Play();
    constexpr float Gain = 0.3f;
    EXPECT_FLOAT_EQ(f.me().health()->maxHealth, Plenty * (1 + Gain));
    // The gain is a share of the new maximum, not of the old one. The maximum rises from 100,000
    // to 130,000, and 30 percent of that, 39,000, are added to the 10,000 he had, which makes
    // 49,000.
    EXPECT_NEAR(HealthOf(f.me()), Plenty * (0.1f + Gain * (1 + Gain)), 1);
}

void ArmoursTheCommander(Field& f) {
    f.Play();
    EXPECT_FLOAT_EQ(f.me().health()->kevlar(), Plenty * 0.25f);
    // The armour takes the whole hit, so no health is lost.
    EXPECT_EQ(LossFrom(f.me()), 0);
    f.me().health()->setKevlar(0);
}

void ArmoursThreeSoldiers(Field& f) {
    // One more than the card can equip, so that exactly one has to go without.
    const auto own = f.SendRiflemen(f.side, 4);
    f.Play();
    const auto hasArmour = [](const auto& unit) { return unit->health()->kevlar() > 0; };
    ASSERT_EQ(std::ranges::count_if(own, hasArmour), 3);
    const auto& health = *(*std::ranges::find_if(own, hasArmour))->health();
    EXPECT_NEAR(health.kevlar() / health.maxHealth, BronzeShare, 1e-4);

    // The units are used again after their death. Of the four only one had no armour, so if three
    // of them return, at least two wore it before, and it must be gone.
    for (const auto& unit : own) unit->health()->Kill();
    f.Wait(6);
    EXPECT_EQ(std::ranges::count_if(f.SendRiflemen(f.side, 3), hasArmour), 0) << "in their next life";
}

void HealsOwnSoldiers(Field& f) {
    // Only the first may be healed, from 0.5 to 0.82. The machine and the jet trooper are on the
    // right side but of the wrong kind, and the last is a rifleman of the foe. Their share must
    // stay exactly as it was.
    const Ref<UnitActor> units[] = {&f.Send(f.side), &f.Send(f.side, Machine), &f.Send(f.side, JetTrooper),
                                    &f.Send(!f.side)};
    for (const auto& unit : units) unit->health()->Reset(0.5f);
    f.Play();
    EXPECT_NEAR(ShareOf(*units[0]), 0.5f + SilverShare, 1e-4);
    for (const auto& other : {units[1], units[2], units[3]}) EXPECT_EQ(ShareOf(*other), 0.5f);
}

void PoisonsForOneLife(Field& f) {
    const auto foes = f.SendRiflemen(!f.side, 2);
    f.Play();
    // The plague alone does nothing. It takes effect with the first wound, which LossFrom deals
    // below.
    f.Wait(1);
    EXPECT_EQ(ShareOf(*foes[0]), 1) << "he has no wound yet";
    LossFrom(*foes[0]);
    const float wounded = ShareOf(*foes[0]);
    f.Wait(4);
    // The poison takes 4.5 percent of the maximum in a second, so 18 percent in four. What is left
    // then, at most 0.82, is used up after about 18 seconds, within the 20 allowed.
    EXPECT_NEAR(wounded - ShareOf(*foes[0]), 4 * 0.045f, 0.005f);
    EXPECT_TRUE(f.WaitUntil([&] { return foes[0]->isDead(); }, 20));

    f.Calm();
    f.Wait(6);
    // One more than there were before, so that the poisoned one is among them again. After the
    // same wound and a second of waiting, none may have lost more than that wound took.
    const auto next = f.SendRiflemen(!f.side, 3);
    EXPECT_EQ(std::ranges::count(next, foes[0]), 1) << "he is back from the pool";
    for (const auto& unit : next) LossFrom(*unit);
    f.Wait(1);
    for (const auto& unit : next) EXPECT_EQ(ShareOf(*unit), wounded);
}

// The health of a new unit, relative to the catalogue's value.
float HealthOfANew(Field& f, bool player, UnitNames kind) {
    UnitActor& unit = f.Send(player, kind);
    const float factor = unit.health()->maxHealth / static_cast<float>(unit.info().health);
    // Killed at once, so that the units measured don't gather and begin to fight.
    unit.health()->Kill();
    return factor;
}

template <UnitNames Kind, int Percent, int Seconds>
void ChangesComingUnits(Field& f) {
    // The sign tells whom the card concerns: a gain is for the side that plays it, a loss for the
    // other. Sickness with -20, played by the player, lowers the opponent's riflemen to 0.8 of the
    // catalogue's value.
    const bool theirs = Percent > 0 ? f.side : !f.side;
    f.Play();
    EXPECT_EQ(HealthOfANew(f, !theirs, Kind), 1);
    EXPECT_EQ(HealthOfANew(f, theirs, Kind == Rifleman ? Machine : Rifleman), 1);
    // The waits alone add up to the duration and 0.1 seconds, for example 7 + 3.1 for 10, so the
    // last unit surely comes after the end. The one in between must come before it, so the sends
    // until then have to take less than 3 seconds in all.
    f.Wait(Seconds - 3);
    EXPECT_NEAR(HealthOfANew(f, theirs, Kind), 1 + Percent / 100.0f, 1e-3);
    f.Wait(3.1);
    EXPECT_EQ(HealthOfANew(f, theirs, Kind), 1);
}

// ---- Strikes ----

void ClearsTheField(Field& f) {
    const Ref<UnitActor> own = &f.Send(f.side);
    const auto foes = f.SendRiflemen(!f.side, 4);
    for (const bool player : {true, false}) {
        for (UnitActor* unit : f.UnitsOf(player)) {
            // With this much health no unit dies of the shells, so their damage can be measured
            // apart from the final killing. The paralysis keeps the units from fighting meanwhile.
            unit->health()->Reset(Plenty, Plenty);
            unit->Paralyze(30);
        }
    }
    f.Wait(5); // the units run on to their covers
    for (const auto& unit : foes) unit->health()->Reset(1);
    f.Play();
    // True for a unit that has lost at least 316.8 health since it was healed just before the
    // card.
    const auto isShelled = [](const auto& unit) { return HealthOf(*unit) <= Plenty - 8 * 44 * 0.9f; };
    EXPECT_TRUE(f.Holds([&] { return std::ranges::none_of(foes, isShelled); }, 2));
    EXPECT_TRUE(f.WaitUntil([&] { return std::ranges::count_if(foes, isShelled) >= 3; }, 3));
    EXPECT_FALSE(own->isDead()) << "the shells come first";
    f.Wait(0.9);
    // The card ends with the death of all units, those of the side that played it included.
    EXPECT_TRUE(f.UnitsOf(true).empty() && f.UnitsOf(false).empty());
}

void ThrowsAtEachFoeOnce(Field& f) {
    f.Play();
    EXPECT_TRUE(f.WaitUntil([&] { return ShareOf(f.foe()) < 1; }, 6));
    EXPECT_EQ(f.foe().health()->lastHit()->source, f.side ? HitSource::Player : HitSource::Enemy);
    EXPECT_EQ(std::exchange(f.witness->grenades, 0), 1) << "there is nobody else";

    f.SendRiflemen(!f.side, 5);
    f.Play();
    f.Wait(6);
    // The five riflemen and the commander make six possible targets, but the card throws three
    // grenades. Called directly with 5, ThrowGrenades must throw five.
    EXPECT_EQ(std::exchange(f.witness->grenades, 0), 3);
    f.Calm();
    f.SendRiflemen(!f.side, 5);
    Warcards::instance()->Get<ClusterGrenade>()->ThrowGrenades(f.side, 5);
    f.Wait(6);
    EXPECT_EQ(std::exchange(f.witness->grenades, 0), 5);
}

void KillsTheNearestSoldier(Field& f) {
    f.Play(); // without effect, as there is no soldier
    const Ref<UnitActor> machine = &f.Send(!f.side, Machine);
    auto foes = f.SendRiflemen(!f.side, 3);
    f.Wait(3);
    // Sorted right before the card is played, as the soldiers move and the order could change. The
    // machine is left out: even if it stood nearest, it must survive.
    std::ranges::sort(foes, {}, [&](const auto& unit) {
        return Vector3::Distance(unit->place().position(), f.me().place().position());
    });
    f.Play();
    EXPECT_TRUE(foes[0]->isDead());
    EXPECT_EQ(Actor::FindHitter(foes[0]->lastHit()), &f.me());
    EXPECT_FALSE(foes[1]->isDead() || foes[2]->isDead() || machine->isDead());
}

void DestroysAMachine(Field& f) {
    f.Send(!f.side);
    f.Send(f.side, Machine);
    // The own machine is on the field already, so this also shows that the card doesn't turn
    // against its own side.
    f.Play(); // without effect, as the other side has none
    const Ref<UnitActor> machine = &f.Send(!f.side, Machine);
    f.Play();
    EXPECT_TRUE(machine->isDead());
    // The rifleman and the own machine are left.
    EXPECT_EQ(f.UnitsOf(true).size() + f.UnitsOf(false).size(), 2u);
}

bool IsFiring(const Ref<UnitActor>& unit) {
    const GameWeapon* weapon = unit->Find<WalkerInventory>()->equippedWeapon();
    return weapon && weapon->isFiring();
}

void ParalyzesThree(Field& f) {
    auto foes = f.SendRiflemen(!f.side, 4);
    // At least two must be firing beforehand, or their silence afterwards would say little about
    // the card.
    ASSERT_TRUE(f.WaitUntil([&] { return std::ranges::count_if(foes, IsFiring) > 1; }, 40));
    for (const auto& unit : foes) unit->health()->Reset(0.5f);
    f.Play();
    f.Wait(0.6);
    // The card chooses its victims itself, so they are found by their state. One of them is then
    // killed, to see whether he returns paralysed.
    std::erase_if(foes, [](const auto& unit) { return !unit->isParalyzed(); });
    ASSERT_EQ(foes.size(), 3u);
    foes.back()->health()->Kill();
    const Ref<UnitActor> fallen = foes.back();
    foes.pop_back();

    EXPECT_TRUE(f.Holds([&] { return std::ranges::none_of(foes, IsFiring); }, 6));
    const auto next = f.SendRiflemen(!f.side, 2);
    EXPECT_EQ(std::ranges::count(next, fallen), 1) << "he is back from the pool";
    EXPECT_FALSE(fallen->isParalyzed() || fallen->disableAttack);
    // Together with the waits before, the other two are held for more than 9 seconds after the
    // card. Below, each must fire again, with the health he had.
    EXPECT_TRUE(f.Holds([&] { return std::ranges::none_of(foes, IsFiring); }, 3));
    for (const auto& unit : foes) {
        EXPECT_TRUE(f.WaitUntil([&] { return IsFiring(unit); }, 20));
        EXPECT_EQ(ShareOf(*unit), 0.5f);
    }
}

// ---- Weapons ----

void GivesAmmunition(Field& f) {
    for (const WeaponClassType type : {Primary, Special, Explosive, Handgun}) f.SlotOf(f.side, type).setAmmo(0);
    f.Play();
    for (const WeaponClassType type : {Primary, Special, Explosive, Handgun}) {
        // The product is divided as a whole number and rounded down: 30 rounds by default give 12.
        // A default of 2 would give none, which the next line doesn't accept.
        EXPECT_EQ(f.SlotOf(f.side, type).ammo(), f.SlotOf(f.side, type).defaultAmmo * 42 / 100);
        EXPECT_GT(f.SlotOf(f.side, type).ammo(), 0);
    }
}

void StealsAmmunition(Field& f) {
    WeaponProjectile &mine = f.SlotOf(f.side, Special), &his = f.SlotOf(!f.side, Special);
    // A fifth of the rounds that the foe has by default is taken, 4 of 20. With 3 by default it is
    // still one round, and it is never more than he has to spare: 3 of 3, and nothing of nothing.
    const struct {
        int atFirst, spare, taken;
    } cases[] = {{20, 10, 4}, {3, 2, 1}, {20, 3, 3}, {20, 0, 0}};
    for (const auto& c : cases) {
        his.defaultAmmo = c.atFirst;
        his.setAmmo(c.spare);
        mine.setAmmo(1);
        f.Play();
        EXPECT_EQ(his.ammo(), c.spare - c.taken);
        EXPECT_EQ(mine.ammo(), 1 + c.taken);
    }
}

void EmptiesTheClip(Field& f) {
    const WeaponProjectile& slot = f.SlotOf(!f.side, Primary);
    // The foe is still at rest, so he can't reload before the empty clip has been seen.
    f.Play();
    EXPECT_EQ(slot.clipAmmo(), 0);
    EXPECT_GT(f.SlotOf(f.side, Primary).clipAmmo(), 0);
    f.Wake(!f.side);
    EXPECT_TRUE(f.WaitUntil([&] { return slot.clipAmmo() > 0; }, 20)) << "he reloads";
}

void LoadsThreeExplosiveRounds(Field& f) {
    const GameWeapon& handgun = f.WeaponOf(f.side, Handgun);
    f.Play();
    // The second card must neither add another kind of round nor more explosive ones: there are
    // still two kinds, and three blasts in the end.
    f.Play();
    ASSERT_EQ(handgun.projectiles.size(), 2u);
    const int plainRounds = handgun.projectiles[0].totalAmmo();
    if (f.side) Disarmed::Cast(true, 60); // the opponent takes his handgun without being told
    f.Wake(f.side);

    std::set<Olvex::Framework::Dynamics::Explosion*> blasts; // the explosions that are still visible
    int count = 0;
    const auto countBlasts = [&] {
        const auto now = All<Olvex::Framework::Dynamics::Explosion>();
        for (auto* blast : now) {
            // A blast stays visible for several frames and is counted in the first of them. The
            // set is replaced in every frame, so an explosion object that vanishes and is used
            // again counts anew.
            if (blast->shooter != &handgun || blasts.contains(blast)) continue;
            ++count;
            // Whether a round bursts near someone depends on the aim. Moving the blast to both
            // commanders makes sure that each was within its reach, so that the foe must be hurt
            // and the shooter must not.
            for (const Actor* beside : {&f.me(), &f.foe()}) { // as if the round had burst there
                blast->place().setPosition(beside->place().position());
                blast->ApplyExplosion();
            }
        }
        blasts = {now.begin(), now.end()};
    };
    f.afterFrame = countBlasts;
    EXPECT_TRUE(f.WaitUntil([&] { return handgun.projectiles[1].totalAmmo() == 0; }, 60));
    EXPECT_EQ(handgun.projectiles[0].totalAmmo(), plainRounds);
    f.Wait(1.5);
    // The callback refers to local variables, so it has to be gone before they are.
    f.afterFrame = nullptr;
    EXPECT_EQ(count, 3);
    EXPECT_EQ(ShareOf(f.me()), 1);
    EXPECT_LT(ShareOf(f.foe()), 1);
    EXPECT_EQ(handgun.selectedProjectileIndex(), 0);
    Disarmed::Cast(true, 0);
}

void RefillsTheExplosiveOnce(Field& f) {
    GameWeapon& weapon = f.WeaponOf(f.side, Explosive);
    WeaponProjectile& slot = weapon.selectedProjectile();
    f.me().walker().input().setSelectedWeapon(Explosive);
    f.Wait(2);
    f.Play();
    // There are no spare rounds, so only the card can fill the clip. It does so once, between 0.2
    // and 0.4 seconds after the shot, and the second shot leaves the clip empty.
    for (const int refilled : {1, 0}) {
        slot.setAmmo(0);
        slot.setClipAmmo(1);
        weapon.target = Vector3::Zero;
        weapon.StartFire();
        f.Wait(0.2);
        EXPECT_EQ(slot.clipAmmo(), 0);
        f.Wait(0.2);
        EXPECT_EQ(slot.clipAmmo(), refilled);
        weapon.StopFire();
    }
}

// ---- Deception ----

void CopiesTwoCards(Field& f) {
    using Ids = std::vector<uint8_t>;
    Warcards& cards = *Warcards::instance();
    WarcardDeckData& his = *GameBoard::opponent()->warcardDeck();
    // Each byte is the id of a card: 0x38, 0x2A and 0x0E are 56, 42 and 14.
    cards.UpdateDeck(0x38'2A'0E);
    his.warcards = Ids{12, 0, 20, 62};
    // The decks are full when the battle is said to start and are emptied right afterwards. What
    // is copied below must therefore come from the decks as they were at the start.
    GameEvents::RaiseBattleStarted();
    cards.UpdateDeck(0);
    his.warcards = Ids{};

    f.Play();
    Ids got = f.side ? cards.GetDeckCopy() : his.warcards();
    // std::ranges::includes needs both ranges in order. The 0 in the opponent's deck isn't among
    // the ids that may be copied.
    std::ranges::sort(got);
    EXPECT_EQ(got.size(), 2u);
    EXPECT_TRUE(std::ranges::includes(f.side ? Ids{12, 20, 62} : Ids{14, 42, 56}, got));
    if (!f.side) return;
    f.Play();
    f.Play();
    // The first card brings two, the second finds room for one more, and the third changes
    // nothing.
    EXPECT_EQ(cards.deckCount(), 3);
    EXPECT_EQ(f.witness->deckChanges, 2) << "the last found no room";
}

void DrawsFire(Field& f) {
    const auto foes = f.SendRiflemen(!f.side, 3);
    ASSERT_TRUE(f.WaitUntil([&] { return std::ranges::any_of(foes, IsFiring); }, 30));
    int hits = 0;
    // Whether the soldiers hit a decoy is partly chance, so the card gets up to three tries. Each
    // of them also checks the duration: three decoys after 7.9 seconds, none after 8.1.
    for (int tried = 0; tried < 3 && hits == 0; ++tried) {
        f.Play();
        f.Wait(BronzeSeconds - 0.1);
        const auto decoys =
            ActorManager::GetActor<DecoyActor>(f.side ? ActorManager::Players() : ActorManager::Enemies(), true);
        EXPECT_EQ(decoys.size(), 3u);
        for (const DecoyActor* decoy : decoys) hits += decoy->health()->hitCount();
        f.Wait(0.2);
        EXPECT_TRUE(All<DecoyActor>().empty());
    }
    EXPECT_GT(hits, 0);
}

// ---- Buddies ----

void ExpectBuddyFights(Field& f, const UserData& record) {
    f.Wait(0.1);
    ASSERT_EQ(All<BuddyController>().size(), 1u);
    const Ref<BuddyController> buddy = All<BuddyController>().front();
    // The addresses are compared, as the buddy has to use this very record and not a copy with the
    // same values.
    EXPECT_EQ(&buddy->data(), &record);
    EXPECT_EQ(buddy->playerSide(), f.side);
    EXPECT_EQ(buddy->inventory()->GetWeapon(Primary)->entity->weaponId, record.primaryWeapon());

    const Ref<UnitActor> prey = &f.Send(!f.side);
    buddy->health()->Reset(Plenty, Plenty);
    f.Wake(!f.side);
    EXPECT_TRUE(f.WaitUntil([&] { return ShareOf(*prey) < 1 || ShareOf(f.foe()) < 1; }, 40));
    buddy->health()->Kill();
    f.Wait(4);
    // The Ref is empty once the buddy's object is destroyed. Unlike the death of a commander, his
    // doesn't end the battle.
    EXPECT_FALSE(buddy);
    EXPECT_TRUE(BattleManager::battleEnable);
}

void CallsADouble(Field& f) {
    f.Play();
    ExpectBuddyFights(f, f.me().data());
}

// A HUD whose squad mates the test sets itself. The index is the side, and an empty pointer means
// that no record has been loaded.
class MatesHud : public Engine::Component, public Hud {
public:
    std::shared_ptr<UserData> mates[2];

    std::shared_ptr<UserData> playerBuddy() const override { return mates[1]; }
    std::shared_ptr<UserData> opponentBuddy() const override { return mates[0]; }
};

void CallsAMate(Field& f) {
    auto& hud = Engine::Object::Make("Hud").Add<MatesHud>();
    const Ref<Hud> controls = std::exchange(Hud::current, &hud);
    f.Play(); // without effect, as the squad mate's record isn't loaded yet
    const std::shared_ptr<UserData> mate = hud.mates[f.side] = UserData::CreateUserData();
    mate->selectedCharacter = 200; // an id from a later version of the game
    mate->primaryWeapon = 3;
    mate->specialWeapon = 31;
    mate->explosiveWeapon = 51;
    mate->handGunWeapon = 91;
    f.Play();
    // The battle's own HUD has to be back before the fight, which goes on for many frames. The
    // other is needed only while the card is executed.
    Hud::current = controls;
    ExpectBuddyFights(f, *mate);
}

// The check plays the card itself, for whichever side is set in the field. It runs twice in the
// same battle, so it must leave nothing behind that Calm doesn't undo.
struct Case {
    const char* name;
    Card card;
    void (*check)(Field&);
};

// clang-format off
const Case Cases[] = {
    {"RaTaTaTa",            Card::RaTaTaTa,            Brings<UnitNames::RaTaTaTa, 1>},
    {"RocketTurret",        Card::RocketTurret,        Brings<UnitNames::RocketTurret, 1>},
    {"VeteranParatroopers", Card::VeteranParatroopers, Brings<UnitNames::VeteranParatrooper, 2>},
    {"VeteranSnipers",      Card::VeteranSnipers,      Brings<UnitNames::VeteranSniper, 2>},
    {"VeteranSWATTeam",     Card::VeteranSWATTeam,     Brings<UnitNames::VeteranSWAT, 2>},
    {"Flamable",            Card::Flamable,            Brings<UnitNames::VeteranFlamable, 2>},
    {"GreatGrenadier",      Card::GreatGrenadier,      Brings<UnitNames::MinBoss, 1>},
    {"HeavyDrone",          Card::HeavyDrone,          Brings<UnitNames::HeavyDrone, 1>},
    {"HeavyTurret",         Card::HeavyTurret,         Brings<UnitNames::HeavyTurret, 1>},
    {"MrBigRocket",         Card::MrBigRocket,         Brings<UnitNames::MrBigRocket, 1>},

    {"Freeze",              Card::Freeze,              FreezesTheFoe},
    {"Disarmed",            Card::Disarmed,            DisarmsTheFoe},
    {"HeadsUp",             Card::HeadsUp,             StrengthensHeadShots},
    {"HeadshotInsurance",   Card::HeadshotInsurance,   AimsAtTheHead},
    {"TriggerHappy",        Card::TriggerHappy,        QuickensSoldiers},
    {"SwiftImmortality",    Card::SwiftImmortality,    MakesImmortal},
    {"BulletSponge",        Card::BulletSponge,        AbsorbsHits},
    {"CrateBlocker",        Card::CrateBlocker,        BlocksCrates},

    {"SmallMedikit",        Card::SmallMedikit,        HealsTheCommander<15>},
    {"Medikit",             Card::Medikit,             HealsTheCommander<25>},
    {"BigMedikit",          Card::BigMedikit,          HealsTheCommander<40>},
    {"HealthierMyself",     Card::HealthierMyself,     RaisesTheMaximum},
    {"KevlarUp",            Card::KevlarUp,            ArmoursTheCommander},
    {"RandomKevlar",        Card::RandomKevlar,        ArmoursThreeSoldiers},
    {"HealingStorm",        Card::HealingStorm,        HealsOwnSoldiers},
    {"Plague",              Card::Plague,              PoisonsForOneLife},
    {"Sickness",            Card::Sickness,            ChangesComingUnits<Rifleman, -20, 10>},
    {"Meatheads",           Card::Meatheads,           ChangesComingUnits<Rifleman, 20, 10>},
    {"HealthyUnit",         Card::HealthyUnit,         ChangesComingUnits<Machine, 20, 10>},
    {"Supersoldiers",       Card::Supersoldiers,       ChangesComingUnits<Rifleman, 32, 25>},
    {"VehicleUpgrade",      Card::VehicleUpgrade,      ChangesComingUnits<Machine, 32, 25>},

    {"Airstrike",           Card::Airstrike,           ClearsTheField},
    {"ClusterGrenade",      Card::ClusterGrenade,      ThrowsAtEachFoeOnce},
    {"Backstab",            Card::Backstab,            KillsTheNearestSoldier},
    {"Sabotage",            Card::Sabotage,            DestroysAMachine},
    {"ParalyzeThese",       Card::ParalyzeThese,       ParalyzesThree},

    {"AmmoBox",             Card::AmmoBox,             GivesAmmunition},
    {"AmmoThief",           Card::AmmoThief,           StealsAmmunition},
    {"EmptyMag",            Card::EmptyMag,            EmptiesTheClip},
    {"ExplosivePistol",     Card::ExplosivePistol,     LoadsThreeExplosiveRounds},
    {"ExplosiveTiming",     Card::ExplosiveTiming,     RefillsTheExplosiveOnce},

    {"Copycat",             Card::Copycat,             CopiesTwoCards},
    {"Decoy",               Card::Decoy,               DrawsFire},
    {"Buddy",               Card::Buddy,               CallsADouble},
    {"PlayerBuddyCard",     Card::PlayerBuddyCard,     CallsADouble},
    {"BuddyCard",           Card::BuddyCard4,          CallsAMate},
};
// clang-format on

class PlayedCard : public testing::TestWithParam<Case> {};

} // namespace

// Both sides play in one battle, so that remains of the player's turn would disturb the
// opponent's. A failed ASSERT leaves only the check itself; Calm and the other side's turn still
// follow.
TEST_P(PlayedCard, WorksForEitherSide) {
    Field field;
    field.card = GetParam().card;
    for (const bool player : {true, false}) {
        SCOPED_TRACE(TagOfSide(player));
        field.side = player;
        GetParam().check(field);
        field.Calm();
    }
    EXPECT_TRUE(field.WaitUntil([] { return All<CardSign>().empty(); }, 15));
}

// The name of the case becomes part of the test's name, as in
// All/PlayedCard.WorksForEitherSide/Freeze, so it must be unique and consist of letters and
// digits.
INSTANTIATE_TEST_SUITE_P(All, PlayedCard, testing::ValuesIn(Cases), [](const auto& each) { return each.param.name; });

TEST(Cards, AllOfTheCatalogueHaveACaseHere) {
    // Those that decide what the next crate holds are tested with the crates, and buddies differ only in their owner.
    const std::set<Card> others{Card::AmmoCrate,  Card::HealthCrate, Card::KevlarCrate,
                                Card::BuddyCrate, Card::TurretCrate, Card::BoobyTrap};
    for (const auto& row : Olvex::Content::Table("Warcards")) {
        const auto card = static_cast<Card>(row.Get<uint8_t>("Id"));
        const bool isTried = others.contains(card) || std::ranges::count(Cases, card, &Case::card) > 0;
        // A card that is added to the catalogue without a case fails here by its name.
        EXPECT_TRUE(isTried || row.Get<std::string>("Type") == "Buddy") << row.Get<std::string>("Name");
    }
}

TEST(Cards, BothCommandersPlayTheirsOfTheirOwnAccord) {
    Field field;
    Warcards::instance()->UpdateDeck(0x33'38'0E); // an ammo box, a medikit that he doesn't need, and kevlar
    GameBoard::opponent()->warcardDeck()->warcards = std::vector<uint8_t>{uint8_t(Card::Freeze)};
    for (auto* cards : All<OpponentWarcardPlayer>()) cards->setEnabled(true);
    field.Wake(true);
    const auto& played = field.witness->played;
    // The result isn't checked, since the expectations below say more about what is missing. The
    // order counts for the player's cards, and the medikit has to remain in his deck.
    field.WaitUntil([&] { return played[true].size() == 2 && !played[false].empty(); }, 70);
    EXPECT_EQ(played[true], (std::vector{Card::AmmoBox, Card::KevlarUp}));
    EXPECT_EQ(played[false], std::vector{Card::Freeze});
    EXPECT_EQ(Warcards::instance()->GetDeckCopy(), std::vector{uint8_t(Card::Medikit)});
}

// Each type has its own behaviour tree, and some have other components that make them act.
TEST(Cards, ParalysisHoldsEveryKindOfSoldier) {
    using enum UnitNames;
    Field field;
    std::vector<Ref<UnitActor>> soldiers;
    for (const UnitNames kind :
         {ShooterLMGSoldier, ShooterSniperSoldier, ShooterCyborg, DefenderShotgunSoldier, DefenderArcher,
          ExplosiveGrenadeSoldier, ExplosiveRpgSoldier, ExplosiveRocketSoldier, RusherShotgun, RusherParatrooper,
          RusherShield, RusherDoubleRevolver, RusherFlamer, ExplosiveGrenadeLauncher}) {
        soldiers.push_back(&field.Send(false, kind));
    }
    auto& counter = Engine::Object::Make("Counter").Add<ShotCounter>();
    for (const auto& soldier : soldiers) {
        soldier->health()->Reset(Plenty, Plenty);
        for (GameWeapon* weapon : soldier->object().FindAllBelow<GameWeapon>(true)) {
            weapon->shoot.Add(&counter, &ShotCounter::Count);
        }
    }
    // Brings the player into view, so that the soldiers have someone to shoot at.
    field.Commander(true).walker().input().setIsAim(true);
    for (int round = 0; round < 3; ++round) {
        field.Wait(7.3);
        for (const auto& soldier : soldiers) soldier->Paralyze(6);
        // These 1.5 seconds and the 4.5 below are exactly the 6 of the paralysis. Shots from the
        // first part are dropped; in the second nobody may fire.
        field.Wait(1.5); // lets a grenade that is just being thrown leave the hand
        counter.shooters.clear();
        field.Wait(4.5);
        EXPECT_EQ(counter.shooters, std::set<std::string>());
    }
    // Every soldier has to fire afterwards. That shows that each kind can act here at all, so its
    // silence was due to the paralysis.
    field.WaitUntil([&] { return counter.shooters.size() == soldiers.size(); }, 60);
    EXPECT_EQ(counter.shooters.size(), soldiers.size()) << testing::PrintToString(counter.shooters);
}

TEST(Cards, OneWhoseUnitNoSpawnerTakesIsSpentWithAWarning) {
    Field field;
    for (auto* feed : All<UnitSpawnerFeed>()) std::erase(feed->supportedUnits, uint8_t(UnitNames::MrBigRocket));
    std::string logged;
    // Replaces the listener of Field, which would turn the expected warning into a failure. It
    // refers to a local string, so it is removed before that string is gone.
    Engine::Log::Listen([&](const Engine::LogEntry& entry) { logged += entry.message; });
    Warcards::instance()->SetDeckSlot(0, uint8_t(Card::MrBigRocket));
    Warcards::instance()->GetDeckSlot(0)->Play();
    Engine::Log::Listen(nullptr);
    EXPECT_EQ(logged, "Player UnitSpawners does not support unit type: MrBigRocket");
    EXPECT_FALSE(Warcards::instance()->hasAnyCardInDeck());
}

TEST(Cards, WhatIsUnderWayEndsWithTheBattle) {
    Field field;
    field.SendRiflemen(false, 3);
    BattleManager::instance()->Forfeit();
    for (const Card card : {Card::Airstrike, Card::ClusterGrenade, Card::BulletSponge, Card::SwiftImmortality}) {
        // Played after the battle was given up and before the menu is loaded, so that strikes and
        // spells are still under way when the battle is torn down.
        Warcards::instance()->GetWarcard(card)->Execute(true);
    }
    BattleManager::instance()->LoadMenu();
    ASSERT_TRUE(field.Finish());
    EXPECT_TRUE(field.Holds([] { return All<Olvex::Framework::Dynamics::Explosion>().empty(); }, 5));
}

// For a moment, a cover may be free on one of the devices only.
TEST(Cards, BetweenTwoDevicesDecoysStandBesideCoversWhoeverIsInThem) {
    Field field;
    GameBoard::opponent()->userId = "him";
    BattleManager::gameMode = GameMode::FriendBattle;
    for (const bool player : {true, false}) {
        const CoverHost::Covers& covers = CoverHost::GetVisibles(player);
        // Occupies every cover in view, so that a card that looked for a free one would find none.
        for (const Ref<Cover>& cover : covers) cover->actor = &field.Commander(player);
        Warcards::instance()->GetWarcard(Card::Decoy)->Execute(player);
        const std::vector<DecoyActor*> decoys = All<DecoyActor>();
        EXPECT_EQ(decoys.size(), 3u);
        for (DecoyActor* decoy : decoys) {
            const auto distance = [&](const auto& other) {
                return Vector3::Distance(other->place().position(), decoy->place().position());
            };
            EXPECT_NEAR(distance(std::ranges::min(covers, {}, distance)), 1, 0.01f);
            // The one within this distance is the decoy itself, at 0. So no two decoys stand
            // closer together than 1.
            EXPECT_EQ(std::ranges::count_if(decoys, [&](const auto& other) { return distance(other) < 1; }), 1);
        }
        for (DecoyActor* decoy : decoys) decoy->DestroySelf();
        // Lets the destroyed decoys disappear, so that the other side's turn finds just its own
        // three.
        field.Frame();
    }
}

TEST(Cards, BetweenTwoDevicesTheHostSaysWhenAndAloneKillsAndSpawns) {
    Field field;
    const Ref<UnitActor> soldier = &field.Send(false);
    // A reference to the relay's record, so it shows all that is sent later.
    const std::string& told = Engine::Object::Make("Relay").Add<NotingRelay>().told;
    const std::string me = SaveGame::profile().userId();
    GameBoard::opponent()->userId = "him";
    BattleManager::gameMode = GameMode::FriendBattle;
    const auto card = [](Card id) { return Warcards::instance()->GetWarcard(id); };

    // As the host, this device executes the cards of both and reports each with the id of the one
    // who played it.
    card(Card::AmmoBox)->Play();
    card(Card::KevlarUp)->ExecuteForGuest();
    EXPECT_EQ(told, "WarcardExecuted by " + me + " 14; WarcardExecuted by him 51; ");

    // From here on this device is the guest. Playing a card now only sends a request to the host,
    // so Freeze is missing from the cards noted below.
    BattleManager::playerId = 2;
    card(Card::Freeze)->Play();
    EXPECT_TRUE(told.ends_with("ExecuteWarcard 42; "));
    card(Card::Decoy)->ExecuteForGuest(); // the guest asks only the host to play a card
    card(Card::HeadsUp)->ExecuteReported("him");
    // A card that the host reports is noted as played, but its deaths and new units are left to
    // the host: the soldier outlives Backstab and Airstrike, and no gunner appears.
    for (const Card id : {Card::Backstab, Card::Airstrike, Card::RaTaTaTa}) card(id)->ExecuteReported(me);
    EXPECT_EQ(field.witness->played[true],
              (std::vector{Card::AmmoBox, Card::Backstab, Card::Airstrike, Card::RaTaTaTa}));
    EXPECT_EQ(field.witness->played[false], (std::vector{Card::KevlarUp, Card::HeadsUp}));
    ASSERT_FALSE(soldier->isDead());
    soldier->health()->Reset(Plenty, Plenty); // so that the shells don't kill him
    field.Wait(5);
    EXPECT_FALSE(soldier->isDead());
    EXPECT_TRUE(field.UnitsOf(true).empty());

    // Creates a pool for the unit of the card that the host reports. Without one there would be a warning.
    constexpr auto Gunner = uint8_t(UnitNames::RaTaTaTa);
    UnitSpawner& spawner = *SceneSpawners::instance()->GetSpawner(Gunner, true);
    // Does what a report of the host about a new unit would do. Only with it does the gunner come.
    spawner.SpawnUnit(Gunner, Actor::GetNewId(), spawner.place().position(), {}, ActorType::PlayerFriend);
    EXPECT_TRUE(field.WaitUntil([&] { return field.UnitsOf(true).size() == 1; }, 3));
}
