// Tests the bars with weapons, units and warcards: the scripted player uses them in real battles.
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "framework/core/battle/Health.h"
#include "framework/gameplay/input/controls/JoyButton.h"
#include "framework/text/Localization.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Hud.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/ai/commanders/Glance.h"
#include "game/battle/ai/commanders/OpponentController.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/cards/StrikeCards.h"
#include "game/battle/flow/cards/TimedCards.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/hud/health/HealthBars.h"
#include "game/hud/units/UnitHud.h"
#include "game/hud/units/UnitSpawnerHud.h"
#include "game/hud/warcards/BuddyLoaders.h"
#include "game/hud/warcards/WarcardsHud.h"
#include "game/hud/warcards/WarcardsHudItem.h"
#include "game/hud/weapons/GrenadeHud.h"
#include "game/hud/weapons/HudCursor.h"
#include "game/hud/weapons/SniperScopeHud.h"
#include "game/hud/weapons/WeaponButtons.h"
#include "game/state/WeaponNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/Fighter.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {
namespace {

using namespace Engine;
using namespace Game;
using enum WeaponClassType;
using Deck = std::vector<WarcardNames>;

// Looks the object up anew on each call, so a caller gets the one that exists now. The argument
// true also finds objects that are hidden, which the bars often are; the Ref guards the
// dereference.
template <class T>
T& The() {
    return *Ref(World::Current().Find<T>(true));
}

PlayerController& Me() { return *Ref(GameActorManager::player()); }
// The overload without a type gives the weapon in his hand, so comparing the two addresses tells
// whether he holds the weapon of a class.
GameWeapon& WeaponOf(WeaponClassType type) { return *Ref(Glance::WeaponOf(&Me(), type)); }
WarcardEntity& Card(WarcardNames name) { return *Ref(Warcards::instance()->GetWarcard(name)); }
UnitEntity& Unit(UnitNames name) { return *Ref(Units::instance()->GetUnit(name)); }

// A battle that nobody can lose. The enemy's commander only stands there.
template <class Base>
class Sparring : public Base {
protected:
    // Runs before Open, because the weapons and the deck have to be set when the battle starts. A
    // test that needs other settings makes them between the two calls.
    void Prepare(const Deck& deck = {}, int rank = 20) {
        this->game.Prepare({.rank = rank, .hasArmy = true});
        for (const WeaponNames name : {WeaponNames::Ak47, WeaponNames::Springfield, WeaponNames::RPG}) {
            WeaponEntity& weapon = *Weapons::instance()->GetWeapon(name);
            weapon.setCount(1);
            weapon.Equip();
        }
        Warcards::instance()->UpdateDeck(0);
        // The index in the list is the slot, counted from 0, while the bar counts from 1: in
        // {KevlarUp, AmmoBox} the second card lies in slot 1 and is tapped as "Warcard 2". Slots
        // beyond the list aren't written here.
        for (size_t slot = 0; slot < deck.size(); ++slot) {
            Warcards::instance()->SetDeckSlot(static_cast<int>(slot), static_cast<uint8_t>(deck[slot]));
        }
    }

    // Stops before the fighting begins, so that a test can still change what the battle starts
    // with or look at the opening film. Begin goes on from here to the fight.
    void Open(const std::vector<std::string>& opponentsBuddies = {}) {
        this->game.OpenBattle();
        // Must come before the first frames of the battle run in the wait below, as the buddies'
        // records are asked for by these ids.
        GameBoard::opponent()->warcardDeck()->buddyCards = opponentsBuddies;
        this->player.WaitUntil([] { return GameActorManager::opponent() != nullptr; }, "the commanders are there");
        this->player.Frame();
        OpponentController& opponent = *GameActorManager::opponent();
        for (Actor* commander : std::initializer_list<Actor*>{&Me(), &opponent}) {
            // Both commanders need this: the player is shot at by what a test spawns, and the
            // opponent must outlive the player's own shots, or the battle would end in the middle
            // of a check.
            commander->object().Need<Framework::Health>().invincible = true;
        }
        opponent.setEnabled(false);
        // Units that come by themselves would spoil the counts of friends and energy. The player's
        // card bar is an AutoUnitSpawner too, so the cast spares it.
        for (auto* army : World::Current().FindAll<AutoUnitSpawner>()) {
            if (!dynamic_cast<UnitSpawnerHud*>(army)) army->Destroy();
        }
    }

    void Begin() {
        Open();
        fighter.WaitForBattle();
    }

    // Returns only when the weapon is in his hand. The further 0.8 seconds let the change settle
    // before a test looks at the bar or presses something else.
    void Take(WeaponClassType type) {
        fighter.PressWeapon(type);
        Await([=] { return Glance::WeaponOf(&Me()) == &WeaponOf(type); }, "he holds the weapon");
        this->player.Wait(0.8);
    }

    // Fails the test with the given words if the condition doesn't come true within
    // player.patience, which is why tests raise that before slow events.
    void Await(const std::function<bool()>& holds, std::string_view what) { this->player.WaitUntil(holds, what); }
    // Takes a bare name or a path: "Primary/Empty" is the mark on one button, while "Disarmed"
    // alone is found on whichever button has it.
    bool Sees(std::string_view name) const { return this->player.Find(name).has_value(); }

    // Built from the player of the base class, which is constructed before this member. The this->
    // is needed because Base is a template parameter.
    Fighter fighter{this->player};
};

// ---- Weapons ----

class WeaponBarTest : public Sparring<GameTest> {
protected:
    // Sets the rounds in the clip and those in reserve, then lets one frame pass, as the bar takes
    // the new numbers over only when it is updated.
    void Load(WeaponClassType type, int clip, int spare) {
        WeaponOf(type).selectedProjectile().setClipAmmo(clip);
        WeaponOf(type).selectedProjectile().setAmmo(spare);
        player.Frame();
    }
};

TEST_F(WeaponBarTest, EachButtonTakesItsWeaponAndAloneShowsThat) {
    Prepare();
    Begin();
    for (const WeaponClassType type : {Special, Explosive, Handgun, Primary}) {
        Take(type);
        // Checks all the buttons on each pass, not just the one pressed, so a button that stays
        // black after the next weapon is taken fails too.
        for (const auto* look : World::Current().FindAll<SelectedWeaponHud>()) {
            EXPECT_EQ(look->text->color(), look->type == type ? Color::Black : Color::White) << look->object().name;
        }
    }
}

TEST_F(WeaponBarTest, AmmunitionIsWordedByTheClassAndSaysWhenItIsGone) {
    Prepare();
    Begin();
    Load(Primary, 12, 30);
    // One round loaded and one spare must read "1/2": for this class the second number isn't the
    // bare reserve, as it is in "12/30" for the primary weapon.
    Load(Explosive, 1, 1);
    // Set before Load, whose frame redraws the text. The reserve of 5 must then give way to the
    // infinity sign.
    WeaponOf(Handgun).selectedProjectile().infinitClip = true;
    Load(Handgun, 3, 5);
    EXPECT_EQ(player.Read("Weapons/Primary"), "12/30");
    EXPECT_EQ(player.Read("Weapons/Explosive"), "1/2");
    EXPECT_EQ(player.Read("Weapons/Handgun"), "3/∞");
    EXPECT_FALSE(Sees("Primary/Empty") || Sees("No ammo"));

    // With clip and reserve both at 0 the word replaces the numbers. The mark stays with the
    // button, but the "No ammo" hint belongs to the weapon in hand, so it must go when he takes
    // the handgun.
    Load(Primary, 0, 0);
    EXPECT_EQ(player.Read("Weapons/Primary"), "Empty");
    EXPECT_TRUE(Sees("Primary/Empty") && Sees("No ammo"));
    Take(Handgun);
    EXPECT_FALSE(Sees("No ammo"));
}

TEST_F(WeaponBarTest, AReloadIsShownWhileItLastsAndHintsGoByThemselves) {
    Prepare();
    GlobalSettings::setAutoAimDown(true); // with this setting he doesn't rise without a target
    Begin();
    fighter.Rise();
    EXPECT_TRUE(Sees("No target"));

    // One round leaves room in the clip, so pressing the button of the weapon he already holds
    // makes him reload it.
    Load(Primary, 1, 30);
    fighter.PressWeapon(Primary);
    Await([] { return WeaponOf(Primary).isReloading(); }, "he reloads");
    // Trying to rise during the reload is what brings up the "Reloading" hint; the mark and the
    // gauge come from the reload itself.
    fighter.Rise();
    EXPECT_TRUE(Sees("Primary/Reload") && Sees("Reload gauge") && Sees("Reloading"));
    EXPECT_FALSE(Sees("Special/Reload"));

    Await([] { return !WeaponOf(Primary).isReloading(); }, "he has reloaded");
    // The hints have their own time on screen and may outlast the reload, so they get two more
    // seconds to go.
    player.Wait(2);
    EXPECT_FALSE(Sees("Primary/Reload") || Sees("Reload gauge") || Sees("Reloading") || Sees("No target"));
}

TEST_F(WeaponBarTest, TheOpponentsCardIsShownButNotPlayedAgainAndItsLocksGoWithIt) {
    Prepare();
    Begin();
    // The argument tells whose side plays the card: false is the opponent, so it is the player who
    // is disarmed.
    Card(WarcardNames::Disarmed).Execute(false);
    player.Wait(1.5);
    EXPECT_TRUE(Sees("Primary/Disarmed") && Sees("Special/Disarmed") && Sees("Explosive/Disarmed"));
    EXPECT_EQ(player.Read("Opponent's warcards"), Card(WarcardNames::Disarmed).uiName());
    // If the bar executed the card in order to show it, the effect would come a second time or on
    // the wrong side. The opponent must therefore still be armed.
    EXPECT_FALSE(Disarmed::isOpponentDisarmed());

    // The disarming lasts longer than the usual patience. The locks are redrawn a frame after the
    // state changes, hence the extra frame below.
    player.patience = 30;
    Await([] { return !Disarmed::isPlayerDisarmed(); }, "he is armed again");
    player.Frame();
    EXPECT_FALSE(Sees("Disarmed") || Sees("Opponent's warcards/Room"));
}

TEST_F(WeaponBarTest, ACardThatCallsAFigureShowsWhomItCallsForItsSide) {
    Prepare({WarcardNames::Buddy});
    Begin();
    const Ref<Sprite> own = World::Current().Find<WarcardsHudItem>()->icon->sprite();
    // Checked first, because two missing pictures would also be equal in the next line.
    EXPECT_TRUE(own);
    EXPECT_EQ(own, SaveGame::profile().player()->GetIcon(0));

    // The local pointer and the one in the bar share a single record, so the name set on the next
    // line is what the bar shows.
    const std::shared_ptr<UserData> mate = WarcardsHud::opponentBuddy = UserData::CreateUserData();
    mate->playerName = "Mate";
    struct Case {
        WarcardNames card;
        std::string name;
        UserData& figure;
    };
    UserData& opponent = *GameBoard::opponent();
    // The name and the face are checked apart: Buddy keeps its own card name but shows the
    // opponent's face, PlayerBuddyCard takes both from the opponent, and BuddyCard2 takes both
    // from the mate.
    for (const auto& [card, name, figure] : {Case{WarcardNames::Buddy, Card(WarcardNames::Buddy).uiName(), opponent},
                                             {WarcardNames::PlayerBuddyCard, opponent.shownName(), opponent},
                                             {WarcardNames::BuddyCard2, "Mate", *mate}}) {
        Card(card).Execute(false);
        player.Wait(1.5);
        EXPECT_EQ(player.Read("Opponent's warcards"), name);
        const auto& face = *The<OpponentWarcardsHud>().object().FindBelow<WarcardsHudItem>();
        EXPECT_TRUE(face.icon->enabled()) << name;
        EXPECT_EQ(face.icon->sprite(), figure.GetIcon(UserData::AsEnemy)) << name;
        // Makes four seconds for each card together with the wait above, so that the next pass
        // doesn't read the card before it.
        player.Wait(2.5);
    }
}

TEST_F(WeaponBarTest, TheOpponentsCardCoversNoButton) {
    Prepare();
    GlobalSettings::setAiming(1);
    GlobalSettings::setSmartCover(false);
    Begin();
    Card(WarcardNames::AmmoThief).Execute(false);
    player.Wait(1.5);
    const Object& cards = The<OpponentWarcardsHud>().object();
    // The area is taken once the card has come to rest after 1.5 seconds; while it is still
    // sliding in, the comparison would mean little.
    const Rect card = AreaOf(cards.FindBelow<WarcardsHudItem>()->object());
    for (const auto* button : World::Current().FindAll<Framework::IO::JoyButton>()) {
        EXPECT_FALSE(card.Overlaps(AreaOf(button->object()))) << button->object().name;
    }
}

TEST_F(WeaponBarTest, InAdvancedAimingTheCrosshairFollowsHisBodyAndTheButtonFires) {
    Prepare();
    GlobalSettings::setAiming(1);
    GlobalSettings::setAutoAimDown(true); // in advanced aiming he has no picked enemy, but must stay up all the same
    Begin();
    // Looks the cursor up on each call, so that the same lambda can be used at every stage: about
    // 0.6 at rest, 1 while he fires, and nearly 0 while he runs.
    const auto alpha = [] { return The<HudCursor>().object().Need<CanvasGroup>().alpha(); };
    EXPECT_NEAR(alpha(), 0.6f, 0.05f);

    // The whole text is kept rather than a number, since any shot or reload changes it.
    const std::string loaded = player.Read("Weapons/Primary");
    fighter.Rise();
    player.HoldAt(player.Find("Fire").value(), 1.2);
    EXPECT_NEAR(alpha(), 1, 0.05f);
    EXPECT_TRUE(The<HudCursorAnimatorManager>().zoom());
    EXPECT_NE(player.Read("Weapons/Primary"), loaded);

    fighter.Duck();
    fighter.ChangeCover(Fighter::Way::Left);
    Await([&] { return alpha() < 0.1f; }, "it fades while he runs");
    EXPECT_FALSE(The<HudCursorAnimatorManager>().zoom());
}

TEST_F(WeaponBarTest, TheCrosshairIsGoneInTheFilmsBeforeAndAfterTheBattle) {
    Prepare();
    GlobalSettings::setAiming(1);
    Open();
    const auto alpha = [] { return The<HudCursor>().object().Need<CanvasGroup>().alpha(); };
    // Open doesn't wait for the fight, so three seconds later the opening film is still running.
    // The alpha must be exactly 0 there, not merely low.
    player.Wait(3);
    EXPECT_EQ(alpha(), 0);
    fighter.WaitForBattle();
    EXPECT_GT(alpha(), 0.5f);
    BattleManager::instance()->BreakBattle();
    player.Wait(0.1);
    EXPECT_EQ(alpha(), 0);
}

TEST_F(WeaponBarTest, GrenadesAreMarkedWhereTheyLieUnlessTheyAreHisOwnAndFarAway) {
    Prepare();
    Begin();
    const auto markers = [] { return World::Current().FindAll<GrenadeIndicator>(); };
    // True throws for the player's side. The grenade is followed for 300 frames, since a marker
    // that flashed up for a single frame would escape a check at the end.
    Warcards::instance()->Get<ClusterGrenade>()->ThrowGrenades(true, 1);
    for (int frame = 0; frame < 300; ++frame) {
        player.Frame();
        ASSERT_TRUE(markers().empty());
    }

    for (int thrown = 0; thrown < 2; ++thrown) {
        Warcards::instance()->Get<ClusterGrenade>()->ThrowGrenades(false, 1);
        Await([&] { return !markers().empty(); }, "the grenade is marked");
        const Place& view = Camera::Main()->place();
        // The first place is 10 ahead and 4 to the right, so it is on the screen. The second is 3
        // behind and 9 to the left, where a plain projection gives no usable point and the marker
        // has to be held at the edge.
        const Vector3 places[] = {view.position() + view.forward() * 10 + view.right() * 4,
                                  view.position() - view.forward() * 3 - view.right() * 9};
        Place& grenade = World::Current().Find<GrenadeBullet>()->place();
        grenade.setPosition(places[thrown]);
        // Steps the marker alone. A whole frame would also move the grenade and perhaps the
        // camera, and the marker would no longer match the place computed above.
        markers()[0]->FrameStep();
        const Rect marker = AreaOf(markers()[0]->panel->object());
        if (thrown == 0) {
            EXPECT_NEAR(marker.center().x, Camera::Main()->ToScreen(places[0]).x, 2);
        } else { // the grenade is behind him on the left, so the whole marker must be at the left edge
            EXPECT_GE(marker.x, 0);
            EXPECT_LT(marker.x, 50);
        }
        // The next pass takes the first marker and the first grenade it finds, so the old ones
        // must be gone by then.
        Await([&] { return markers().empty(); }, "it has gone off");
    }
    // True counts hidden markers as well. After three grenades there is still just one, so markers
    // are reused and not piled up.
    EXPECT_EQ(World::Current().FindAll<GrenadeIndicator>(true).size(), 1u);
}

// ---- Units ----

class UnitBarTest : public Sparring<GameTest> {
protected:
    // The candidates must be forced after Open, when the bar exists, and before the battle begins,
    // when it deals its first cards. Waiting for the flag alone returns early enough to catch the
    // cards still being dealt.
    void Offer(UnitSpawnerHud::Candidates candidates) {
        Open();
        The<UnitSpawnerHud>().ForceNextCandidate(std::move(candidates));
        player.patience = 30;
        Await([] { return BattleManager::battleEnable; }, "the battle begins");
    }

    static const UnitHud& CardAt(size_t index) { return *The<UnitSpawnerHud>().units[index]; }
    // Counts the lit energy marks on a card, which stand for the price of the whole group: three
    // snipers show three times the cost of one.
    static auto HeadsOf(size_t index) {
        return std::ranges::count_if(CardAt(index).energyHeads, [](const auto& head) { return head->active(); });
    }
};

TEST_F(UnitBarTest, ATapDeploysWhatHeCanAffordAndCountsOnce) {
    Prepare();
    UnitEntity &gunner = Unit(UnitNames::ShooterLMGSoldier), &sniper = Unit(UnitNames::ShooterSniperSoldier);
    // Enough for the two gunners with one point over: at a cost of 2 each he would have 5 and keep
    // 1, which is what "Own energy" must read at the end.
    const int energy = 2 * gunner.energyCost + 1;
    Offer({{&sniper, 3}, {&gunner, 2}, {&sniper, 1}});
    SceneUnitState::instnace()->SetEnergy(energy, 6);
    player.Wait(0.5);
    const int uses = gunner.useCount();
    CardAt(1).button->Need<Button>().clicked(); // must not count while the cards are still being dealt
    EXPECT_EQ(gunner.useCount(), uses);

    player.Wait(1);
    EXPECT_EQ(HeadsOf(0), 3 * sniper.energyCost);
    EXPECT_EQ(player.Read("Unit 1"), "×3");
    // A single unit gets no multiplier, so the text is empty and not "×1".
    EXPECT_EQ(player.Read("Unit 3"), "");
    EXPECT_FALSE(Sees("Unit 1/Deploy"));
    player.Tap("Unit 1/Too dear");
    EXPECT_EQ(Sound::oneShots().back().clip->name, "Menu/Failed");
    EXPECT_EQ(CardAt(0).icon->color(), UnitHud::DisableColor);

    player.Tap("Unit 2/Deploy");
    // A second choice straight after the tap, before the cards have gone, must neither count
    // another use nor bring two more gunners.
    The<UnitSpawnerHud>().SelectUnit(1);
    EXPECT_EQ(gunner.useCount(), uses + 1);
    Await([] { return ActorManager::PlayerFriends().size() == 2; }, "both have come");
    player.Wait(0.5);
    EXPECT_EQ(player.Read("Own energy"), "1");
    EXPECT_EQ(player.Read("Unit 2/Category"), "Shooter");
    EXPECT_FALSE(Sees("Deploy") || Sees("Unit 1/Face") || Sees("Unit 3/Face"));
    Await([&] { return Sees("Unit 1/Face") && Sees("Unit 2/Face") && Sees("Unit 3/Face"); }, "the next offer is there");
}

TEST_F(UnitBarTest, AKillLightsUpACardThatWasTooDear) {
    Prepare();
    UnitEntity& gunner = Unit(UnitNames::ShooterLMGSoldier);
    Offer({{&gunner, 1}});
    // The first number is the player's energy, the second the opponent's. With 0 he can afford
    // nothing, so only the reward for the kill can light the card.
    SceneUnitState::instnace()->SetEnergy(0, 6);
    SceneSpawners::instance()->GetSpawner(gunner.unitId, false)->SpawnUnit(gunner, ActorType::EnemyFriend, 1);
    player.Wait(3);
    EXPECT_EQ(player.Read("Opponent's energy"), std::to_string(6 - gunner.energyCost));
    EXPECT_FALSE(Sees("Deploy") || Sees("Auto deploy") || Sees("Unit 2"));

    ActorManager::KillAllEnemyFriends(false);
    player.Wait(0.5);
    EXPECT_TRUE(Sees("Unit 1/Deploy"));
    // A kill pays the player what the fallen unit cost, here exactly the price of the gunner on
    // his card.
    EXPECT_EQ(player.Read("Own energy"), std::to_string(gunner.energyCost));
}

TEST_F(UnitBarTest, AfterTenSecondsTheBlinkingCardIsDeployed) {
    Prepare();
    UnitEntity &gunner = Unit(UnitNames::ShooterLMGSoldier), &sniper = Unit(UnitNames::ShooterSniperSoldier);
    Offer({{&gunner, 1}, {&sniper, 1}});
    Await([&] { return Sees("Auto deploy"); }, "chance has chosen");
    player.Wait(0.3);
    // The chosen card blinks by its alpha, so the one that is partly transparent now is the chosen
    // one. The next check makes sure that the two really differ, or the index would mean nothing.
    const size_t blinking = CardAt(0).icon->color().a < 1 ? 0 : 1;
    EXPECT_NE(CardAt(0).icon->color(), CardAt(1).icon->color());

    // With the 0.3 seconds before, this ends at about 9.3 seconds, just short of the ten; one
    // second more takes it to 10.3, just past them.
    player.Wait(9);
    EXPECT_FALSE(CardAt(blinking).selectedBorder->active());
    player.Wait(1);
    EXPECT_TRUE(CardAt(blinking).selectedBorder->active());
    EXPECT_FALSE(Sees("Auto deploy"));
    Await([] { return ActorManager::PlayerFriends().size() == 1; }, "it has come");
}

// ---- Warcards ----

class WarcardBarTest : public Sparring<GameTest> {
protected:
    // Both sides have a buddy card for this player, who isn't in their squads.
    void OpenWithBuddies(const std::string& userId) {
        // The cast to a reference throws if the card is of another kind, so a wrong card name
        // fails here and not later in the battle.
        auto& card = dynamic_cast<BuddyCardEntity&>(Card(WarcardNames::BuddyCard1));
        card.setUserId(userId);
        Warcards::instance()->SetDeckBuddycard(card.cardNumber());
        Open({userId});
    }
};

TEST_F(WarcardBarTest, CardsArePlayedEightSecondsApartUntilNoneIsLeft) {
    const Deck deck{WarcardNames::KevlarUp, WarcardNames::AmmoBox, WarcardNames::Medikit, WarcardNames::Freeze};
    Prepare(deck);
    Begin();
    EXPECT_FALSE(Sees("Warcard 4")) << "that slot is a VIP's";

    // Kept before the tap, because the card can't be looked up by name once the tray has gone, but
    // its place must still be tapped.
    const Vector2 other = player.Find("Warcard 1").value();
    player.Tap("Warcard 2");
    player.TapAt(other); // must be refused, and must not use up that card
    player.Wait(1.7);
    EXPECT_EQ(Card(deck[1]).executeCount(), 1);
    EXPECT_EQ(Card(deck[0]).executeCount(), 0);
    EXPECT_LT((player.Find("Warcard 2").value() - Display::area().center()).length(), 2);

    // Tapping the countdown mustn't shorten it. 1.7 and 6 seconds make 7.7, when the cards are
    // still away; two more make 9.7, when the eight are over.
    player.TapAt(player.Find("Next card").value());
    player.Wait(6);
    EXPECT_FALSE(Sees("Warcard 1") || Sees("Warcard 2"));
    player.Wait(2);
    EXPECT_FALSE(Sees("Next card"));

    // Tap waits for its target, so this has to exceed the eight seconds for "Warcard 3" to be
    // found after "Warcard 1" is played.
    player.patience = 12;
    player.Tap("Warcard 1");
    player.Wait(2);
    player.Tap("Warcard 3");
    for (int frame = 0; frame < 200; ++frame) {
        player.Frame();
        // After the last card no countdown may start, not even for one frame. The tray gets 60
        // frames to slide away.
        ASSERT_FALSE(Sees("Next card") || (frame > 60 && Sees("Tray"))) << frame;
    }
    for (size_t slot = 0; slot < 3; ++slot) EXPECT_EQ(Card(deck[slot]).executeCount(), 1) << slot;
}

TEST_F(WarcardBarTest, ACardThatHeTapsJustBeforeTheEndIsKept) {
    Prepare({WarcardNames::KevlarUp});
    Begin();
    player.Tap("Warcard 1");
    player.Wait(1); // it is played a little later
    // His death ends the battle between the tap and the effect of the card. The card must then be
    // neither counted as played nor taken from its slot.
    GameActorManager::opponent()->health()->Kill();
    player.Wait(2);
    EXPECT_EQ(Card(WarcardNames::KevlarUp).executeCount(), 0);
    EXPECT_EQ(Warcards::instance()->GetDeckSlot(0), &Card(WarcardNames::KevlarUp));
}

TEST_F(WarcardBarTest, HeCanPutThemAwayAndANewCardBringsThemBack) {
    Prepare({WarcardNames::KevlarUp, WarcardNames::AmmoBox});
    Begin();
    // The handle comes first, because the card added in the second pass stays in the deck and
    // would make "Warcard 3" visible.
    for (const bool byHandle : {true, false}) {
        player.Tap("Close cards");
        player.Wait(3);
        EXPECT_FALSE(Sees("Warcard 1"));
        if (byHandle) {
            player.Tap("Open cards");
        } else {
            Warcards::instance()->SetDeckSlot(2, Card(WarcardNames::Medikit).cardNumber());
            // Raised after the slot is filled, so that whoever listens finds the new card in the
            // deck.
            GameEvents::RaiseWarcardDeckChanged();
        }
        player.Wait(1);
        EXPECT_TRUE(Sees("Warcard 1") && !Sees("Open cards"));
        EXPECT_EQ(Sees("Warcard 3"), !byHandle);
    }
}

TEST_F(WarcardBarTest, BelowTheirRankNothingOfThemIsSeen) {
    // One below the limit is the highest rank without warcards. The deck is filled, so an empty
    // one can't be the reason that nothing shows.
    Prepare({WarcardNames::KevlarUp, WarcardNames::AmmoBox}, Warcards::UnlockAtRank - 1);
    Begin();
    EXPECT_FALSE(Sees("Tray") || Sees("Open cards") || Sees("Next card"));
}

TEST_F(WarcardBarTest, HisBuddyIsAskedForThreeTimesAndTheOpponentsOnce) {
    Prepare(); // no other cards: the bar must appear for a buddy alone
    game.Fail("GetPlayerDataNew", 3);
    OpenWithBuddies(SaveGame::profile().userId()); // the service knows the player himself
    fighter.WaitForBattle();
    Await([] { return Hud::Get().playerBuddy() != nullptr; }, "his record is there");
    // Three requests for his own buddy and one for the opponent's. Three of the four fail: the
    // opponent's only one and his first two, so his third brings the record.
    EXPECT_EQ(game.CountOf("GetPlayerDataNew"), 4);
    EXPECT_TRUE(Hud::Get().playerBuddy()->info);
    EXPECT_FALSE(Hud::Get().opponentBuddy());

    player.Tap("Warcard 6");
    Await([] { return ActorManager::Players().size() == 2; }, "he has come");
}

TEST_F(WarcardBarTest, ABuddyWhomTheServiceDoesNotKnowIsNotAskedForAgain) {
    Prepare({WarcardNames::KevlarUp});
    WarcardsHud::playerBuddy = UserData::CreateUserData(); // left over from an earlier battle
    OpenWithBuddies("nobody");
    fighter.WaitForBattle();
    // An answer without a record isn't a failure, so neither side asks again. The record left over
    // from before must be cleared as well, or a stranger would stand on the card.
    EXPECT_EQ(game.CountOf("GetPlayerDataNew"), 2) << "once for each side";
    EXPECT_FALSE(Hud::Get().playerBuddy());
}

TEST_F(WarcardBarTest, LateAnswersStillBringTheBuddiesOfBothSides) {
    Prepare({WarcardNames::KevlarUp});
    game.Delay("GetPlayerDataNew", 3, 2);
    OpenWithBuddies(SaveGame::profile().userId());
    Await([] { return Hud::Get().playerBuddy() && Hud::Get().opponentBuddy(); }, "both records are there");
    // One request for each side: a slow answer must not be taken for a failed one and asked for
    // again.
    EXPECT_EQ(game.CountOf("GetPlayerDataNew"), 2);
}

TEST_F(WarcardBarTest, AMatesMissingInfoIsGivenUpAfterThreeFailures) {
    Prepare();
    const auto mate = std::make_shared<UserData>();
    mate->userId = SaveGame::profile().userId();
    // Three failures come first, since a success leaves the info in the same record and would hide
    // a later failure. With two, the third try succeeds; both rounds make three requests, six in
    // all.
    for (const int failures : {3, 2}) {
        game.Fail("GetPlayerInfo", failures);
        Warcards::instance()->Start(BuddyLoaders::LoadInfo(mate));
        player.Wait(10);
        EXPECT_EQ(mate->info != nullptr, failures < 3);
    }
    EXPECT_EQ(game.CountOf("GetPlayerInfo"), 6);
}

// ---- All of it ----

using HudBarsTest = GameTest;

TEST_F(HudBarsTest, AnInvasionIsFoughtWithWeaponsAlone) {
    game.Prepare({.rank = 12, .hasArmy = true});
    // A card in the deck makes sure that the warcards are missing because of the invasion and not
    // for want of cards.
    Warcards::instance()->SetDeckSlot(0, Card(WarcardNames::Airstrike).cardNumber());
    game.OpenInvasion();
    Fighter(player).WaitForBattle();
    EXPECT_TRUE(player.Find("Weapons"));
    EXPECT_FALSE(player.Find("Units") || player.Find("Opponent's energy") || player.Find("Warcards"));

    Framework::Localization::setSelectedLanguage(Framework::Language::German);
    Framework::Health& invader = *GameActorManager::opponent()->health();
    invader.setCurrentHealth(invader.maxHealth / 2);
    player.Frame();
    EXPECT_EQ(The<OppHealthPercent>().object().Need<Label>().text(), "50.00\u00A0%");
}

TEST_F(HudBarsTest, ARankedBattleIsFoughtToItsEndWithACardAndThenTheBarsGo) {
    game.Prepare({.rank = 12, .hasArmy = true});
    Warcards::instance()->UpdateDeck(0);
    Warcards::instance()->SetDeckSlot(0, Card(WarcardNames::Airstrike).cardNumber());
    game.OpenBattle();
    Fighter fighter(player);
    fighter.WaitForBattle();
    player.Tap("Warcard 1");
    // Here the opponent can be hurt and fights back, unlike in Sparring, so the battle runs to a
    // real end after the card is played.
    fighter.Fight();
    EXPECT_EQ(Card(WarcardNames::Airstrike).executeCount(), 1);
    player.Wait(1);
    EXPECT_FALSE(player.Find("Weapons") || player.Find("Units") || player.Find("Scope"));
}

// Builds on Sparring so that no one can lose while the pictures are taken. TEST_P runs the tests
// below once for each parameter of the tour.
class HudBarsTour : public Sparring<GameTour> {};
TOUR(HudBarsTour);

TEST_P(HudBarsTour, CardsAndAScope) {
    Prepare({WarcardNames::KevlarUp, WarcardNames::HealingStorm, WarcardNames::Airstrike});
    GlobalSettings::setAutoAimDown(true); // with this setting he doesn't rise without a target
    Begin();
    player.patience = 5;
    // Lowers the patience for the picture only and puts the old value back, as the taps and waits
    // between the pictures still need their five seconds.
    const auto look = [&](const char* name) {
        // Something always moves in a battle, so don't wait long.
        const double patience = std::exchange(player.patience, 0.1);
        player.Look(name);
        player.patience = patience;
    };
    fighter.Rise();
    look("Offer");

    ASSERT_TRUE(fighter.Deploy());
    player.Tap("Warcard 2");
    Card(WarcardNames::AmmoThief).Execute(false);
    // Brings several states of the bar into one picture: an empty explosive weapon, a primary one
    // that reloads when its button is pressed, and a card from each side.
    WeaponOf(Explosive).selectedProjectile().setAmmo(0);
    WeaponOf(Explosive).selectedProjectile().setClipAmmo(0);
    WeaponOf(Primary).selectedProjectile().setClipAmmo(1);
    player.Wait(1);
    fighter.PressWeapon(Primary);
    player.Wait(0.8);
    look("Played");

    Take(Special);
    // Without a picked target he wouldn't rise under the setting above, and the scope would never
    // open.
    ASSERT_TRUE(fighter.Pick(*GameActorManager::opponent()));
    EXPECT_FALSE(Sees("Scope"));
    fighter.Rise();
    Await([&] { return Sees("Scope"); }, "he looks through the scope");
    player.Wait(0.5);
    look("Scope");
    const Rect square = AreaOf(The<SniperScopeHud>().scopeImage->object());
    // The scope is a square as high as the screen and centred on it, whatever the width of the
    // screen.
    EXPECT_NEAR(square.width, Display::area().height, 1);
    EXPECT_LT((square.center() - Display::area().center()).length(), 1);

    // The total of clip and reserve is compared, so a reload after the shot can't hide that a
    // round was spent.
    const int loaded = WeaponOf(Special).selectedProjectile().totalAmmo();
    player.TapAt(Display::area().center());
    Await([&] { return !Sees("Scope"); }, "he has fired and ducked");
    EXPECT_LT(WeaponOf(Special).selectedProjectile().totalAmmo(), loaded);
}

TEST_P(HudBarsTour, DisarmedAmongGrenadesInAdvancedAiming) {
    Prepare({WarcardNames::Medikit});
    GlobalSettings::setAiming(1);
    GlobalSettings::setSmartCover(false);
    Begin();
    Card(WarcardNames::Disarmed).Execute(false);
    Warcards::instance()->Get<ClusterGrenade>()->ThrowGrenades(false, 2);
    Await([] { return World::Current().Find<GrenadeIndicator>() != nullptr; }, "one is marked");
    // Grenades and markers keep moving, so the picture never comes to rest and a longer wait would
    // gain nothing.
    player.patience = 0.3;
    player.Look("Advanced");
}

} // namespace
} // namespace Olvex::Testing
