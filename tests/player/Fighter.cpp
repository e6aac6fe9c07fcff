#include "tests/player/Fighter.h"

#include "engine/canvas/Image.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "engine/text/Text.h"
#include "framework/core/values/MathHelper.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/battle/flow/BattleManager.h"
#include "game/hud/bootcamp/SceneTutorialManager.h"
#include "game/hud/controls/CoverBlock.h"
#include "game/hud/controls/TargetPicker.h"
#include "game/hud/score/ScoreHud.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/Battlefield.h"
#include "tests/player/Sight.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using Framework::HitBone;
namespace MathHelper = Framework::MathHelper;

namespace {

// All in seconds.
constexpr double LongestIntro = 60;
constexpr double Burst = 0.8;
constexpr double TimeInOneCover = 15;
constexpr double TimeBetweenCards = 25;
constexpr double Repeating = 4; // he tries a lesson again after this time
constexpr double Reading = 1.2; // for each lesson

constexpr float PixelsADegree = 8; // for each degree that the view has to turn, while he doesn't aim
constexpr const char* WeaponButtons[] = {"Weapons/Primary", "Weapons/Special", "Weapons/Explosive", "Weapons/Handgun"};

PlayerController& Me() { return *Ref(GameActorManager::player()); }
GameWeapon& Weapon() { return *Ref(Me().inventory()->equippedWeapon()); }
bool IsArmed() { return !Me().isDead() && Me().inventory()->equippedWeapon(); } // false after he has fallen
bool IsAiming() { return Me().walker().input().isAim(); }
bool AimsByHand() { return GlobalSettings::aiming() == 1; }
BootcampState Camp() { return SaveGame::profile().bootcamp(); }

Vector2 OnScreen(float across, float up) { return {across * Display::area().width, up * Display::area().height}; }

float DistanceTo(const Component& thing) {
    return MathHelper::HorizontalDistance(Me().place().position(), thing.place().position());
}

// A supply crate, if there is one. Otherwise an enemy who is exposed rather than one behind his cover, and the nearest
// of those. The commander is preferred to units that are up to 10 m nearer.
Actor* ChooseEnemy() {
    if (Actor* crate = CrateInSight(Me())) return crate;
    const auto reluctance = [](const Actor* enemy) {
        return DistanceTo(*enemy) + (IsExposed(*enemy) ? 0.0f : 100.0f) -
               (enemy->actorType() == ActorType::Enemy ? 10.0f : 0.0f);
    };
    std::vector<Actor*> enemies = ActorManager::GetEnemyFriends<Actor>(true);
    for (const Ref<Actor>& commander : ActorManager::EnemiesAlive()) enemies.push_back(commander.get());
    return enemies.empty() ? nullptr : *std::ranges::min_element(enemies, {}, reluctance);
}

// How far the view must turn to the enemy: in degrees to the right and upwards.
Vector2 TurnTo(const Actor& enemy) {
    const Place& view = Camera::Main()->place();
    const Vector3 way = enemy.GetTargetPosition(HitBone::Chest) - view.position();
    return {Math::DeltaAngle(MathHelper::HorizontalAngle(view.forward()), MathHelper::HorizontalAngle(way)),
            MathHelper::VerticalAngle(way) - MathHelper::VerticalAngle(view.forward())};
}

// Nothing if the enemy is outside the view or behind the HUD's buttons.
std::optional<Vector2> WhereToTap(const Actor& enemy) {
    const Vector3 seen = Camera::Main()->ToScreen(enemy.GetTargetPosition(HitBone::Chest));
    const Vector2 point(seen.x, seen.y);
    const bool isFree = Rect::FromCorners(OnScreen(0.1f, 0.3f), OnScreen(0.74f, 0.88f)).Contains(point);
    return seen.z > 0 && isFree ? std::optional(point) : std::nullopt;
}

// An empty text if no lesson is shown.
std::string LessonShown() {
    const auto* camp = World::Current().Find<SceneTutorialManager>();
    if (!camp) return "";
    for (const Object* hand : camp->object().FindNamed("Hands")->children()) {
        if (hand->active()) return hand->name;
    }
    return camp->info->active() && OpacityOf(*camp->info) == 1 ? "Words" : "";
}

} // namespace

// ---- Whole battles ----

void Fighter::Fight() {
    FightUntil([] { return false; });
}

void Fighter::FightUntil(const std::function<bool()>& holds) {
    WaitForBattle();
    const double start = player_.clock.runningSeconds;
    nextMove_ = start + TimeInOneCover;
    while (BattleManager::battleEnable && !holds()) {
        if (player_.clock.runningSeconds > start + longestBattle) {
            throw Stuck("The battle doesn't end. His lessons: " + Join(lessons_, ", "));
        }
        if (!FollowLesson()) TakeTurn();
        player_.Wait(thinking);
    }
}

void Fighter::TakeTurn() {
    // The first battle of the boot camp introduces one control after the other. The units come last, so he must not
    // deploy any before he has attacked.
    if (Camp() == BootcampState::Camp1 && ActorManager::PlayerFriends().empty() && attacks_ == 0) return;
    Deploy();
    if (player_.clock.runningSeconds > nextCard_) {
        nextCard_ = player_.clock.runningSeconds + (PlayACard() ? TimeBetweenCards : 1);
    }
    if (!IsArmed()) return;
    if (Me().walker().isGoingToCover()) return;
    if (IsGrenadeNear(Me()) || player_.clock.runningSeconds > nextMove_) {
        return ChangeCover(lastMove_ == Way::Left ? Way::Right : Way::Left);
    }
    const Ref<Actor> enemy = ChooseEnemy();
    if (enemy && IsExposed(*enemy) && !Weapon().isReloading()) return Attack(*enemy);
    if (IsAiming()) Duck();
    if (enemy) ChooseWeapon(*enemy);
}

void Fighter::Attack(Actor& chosen) {
    const Ref<Actor> enemy = &chosen;
    ++attacks_;
    if (!IsAiming() || !Weapon().hasAmmo()) ChooseWeapon(*enemy);
    if (AimsByHand()) return enemy ? FireByHand(*enemy) : void();
    const bool isScoped = Me().walker().input().zoomLevel() > 1;
    if (!isScoped && enemy && TargetPicker::selectedEnemy() != enemy.get()) Pick(*enemy);
    if (!TargetPicker::hasTarget()) return IsAiming() ? Duck() : void();
    if (!IsAiming()) Rise();
    player_.Wait(Burst);
    if (Me().walker().input().zoomLevel() > 1) player_.TapAt(OnScreen(0.6f, 0.5f));
}

// With a single pointer he can't turn the view and fire at the same time, so he turns before he rises.
void Fighter::FireByHand(const Actor& enemy) {
    const Ref<const Actor> aimedAt = &enemy;
    LookAt(enemy);
    const std::optional<Vector2> trigger = player_.Find("Fire");
    if (!trigger || !aimedAt || !IsExposed(*aimedAt)) return;
    player_.HoldAt(*trigger, 2 * Burst);
    player_.Wait(0.06);
    Duck();
}

// Mostly his rifle, now and then another weapon that has ammunition and reaches the enemy. He reloads when the clip is
// nearly empty.
void Fighter::ChooseWeapon(const Actor& enemy) {
    using enum WeaponClassType;
    if (!IsArmed()) return;
    const auto serves = [&](WeaponClassType type) {
        const GameWeapon* weapon = Me().inventory()->GetWeapon(type);
        return weapon && weapon->hasAmmo() && (weapon->entity->type != WeaponType::Shotgun || DistanceTo(enemy) < 16);
    };
    const WeaponClassType mood = attacks_ % 6 == 3 ? Special : attacks_ % 10 == 7 ? Explosive : Primary;
    const WeaponClassType wishes[] = {mood, Primary, Handgun, Special, Explosive};
    const WeaponClassType* wish = std::ranges::find_if(wishes, serves);
    if (wish == std::end(wishes)) return;
    const bool isLow = Weapon().selectedProjectile().normalizedClipAmmo() < 0.3f && !Weapon().isReloading();
    if (*wish == Me().walker().input().selectedWeapon() && !isLow) return;
    if (IsAiming()) Duck();
    PressWeapon(*wish);
}

// ---- One thing at a time ----

void Fighter::WaitForBattle() {
    const double patience = std::exchange(player_.patience, LongestIntro);
    const bool isUnderWay = BattleManager::battleEnable;
    player_.WaitUntil([] { return BattleManager::battleEnable; }, "the battle begins");
    player_.patience = patience;
    if (!isUnderWay) player_.Wait(1.2);
}

void Fighter::LookAt(const Actor& wanted) {
    constexpr float NearEnough = 0.5f, LongestDrag = 150;
    const Ref<const Actor> enemy = &wanted;
    for (int drags = 0; drags < 5 && enemy && TurnTo(*enemy).length() > NearEnough; ++drags) {
        const float slowness = Me().walker().input().zoomLevel() > 0 ? 2.5f : 1;
        const Vector2 way = TurnTo(*enemy) * PixelsADegree * slowness;
        const Vector2 from = OnScreen(0.25f, 0.6f);
        player_.Swipe(from, from + way * Math::Min(1, LongestDrag / way.length()));
        player_.Wait(0.1);
    }
}

bool Fighter::Pick(const Actor& wanted) {
    const Ref<const Actor> enemy = &wanted;
    if (!WhereToTap(*enemy)) {
        if (IsAiming()) Duck(); // while he aims, the view stays on the enemy picked before
        if (enemy) LookAt(*enemy);
    }
    const std::optional<Vector2> point = enemy ? WhereToTap(*enemy) : std::nullopt;
    if (!point) return false;
    std::normal_distribution<float> miss;
    player_.TapAt(*point + Vector2(miss(chance_), miss(chance_)) * slip);
    player_.Wait(0.06);
    return TargetPicker::hasTarget() && TargetPicker::selectedEnemy() == enemy.get();
}

void Fighter::Swipe(const Vector2& direction) {
    const Vector2 from = OnScreen(0.6f, 0.48f);
    player_.Swipe(from, from + direction * 110);
    player_.Wait(0.06);
}

void Fighter::Rise() { Swipe({0, 1}); }
void Fighter::Duck() { Swipe({0, -1}); }

// With the cover button, he takes the free cover that is furthest to that side on the wheel.
void Fighter::ChangeCover(Way way) {
    lastMove_ = way;
    nextMove_ = player_.clock.runningSeconds + TimeInOneCover;
    const float side = way == Way::Left ? -1.0f : 1.0f;
    if (GlobalSettings::smartCover()) return Swipe({side, 0});

    if (Me().walker().input().zoomLevel() > 1) Duck();
    const std::optional<Vector2> button = player_.Find("Cover button");
    if (!button) return;
    std::optional<Vector2> best;
    for (const CoverBlock* block : World::Current().FindAll<CoverBlock>()) {
        if (!block->hasCover() || !block->emptyCover()) continue;
        const Vector2 towards = (AreaOf(block->icon->object()).center() - *button).normalized();
        if (!best || towards.x * side > best->x * side) best = towards;
    }
    if (best) player_.Swipe(*button, *button + *best * OnScreen(0.07f, 0).x);
    player_.Wait(0.06);
}

void Fighter::PressWeapon(WeaponClassType type) {
    if (const std::optional<Vector2> button = player_.Find(WeaponButtons[static_cast<int>(type)])) {
        player_.TapAt(*button);
        player_.Wait(0.06);
    }
}

bool Fighter::Deploy() {
    const std::optional<Vector2> card = player_.Find("Deploy");
    if (card) player_.TapAt(*card);
    return card.has_value();
}

bool Fighter::PlayACard() {
    for (int slot = 1; slot <= 6; ++slot) {
        const std::string card = "Warcard " + std::to_string(slot);
        if (!player_.CanTap(card)) continue;
        player_.TapAt(player_.Find(card).value());
        return true;
    }
    if (player_.CanTap("Open cards")) player_.TapAt(player_.Find("Open cards").value());
    return false;
}

// ---- The boot camp. He does what the hand does, from where it comes down to where it lifts ----

bool Fighter::FollowLesson() {
    if (Camp() > BootcampState::Camp3 || LessonShown().empty()) return false;
    player_.Wait(Reading);
    const std::string lesson = LessonShown();
    if (lesson.empty()) return true;
    NoteLesson(lesson);

    if (const std::optional<Vector2> from = player_.Find("Hand/Down")) {
        const std::optional<Vector2> to = player_.Find("Hand/Up");
        to ? player_.Swipe(*from, *to) : player_.TapAt(*from);
        player_.Wait(thinking);
    }
    if (LessonShown() == lesson && player_.Sees("Lesson/Continue")) player_.Tap("Lesson/Continue");
    for (double waited = 0; waited < Repeating && LessonShown() == lesson; waited += thinking) player_.Wait(thinking);
    return true;
}

void Fighter::NoteLesson(const std::string& name) {
    lessons_.push_back(name);
    if (!looksAtLessons) return;
    const std::string camp = "Camp" + std::to_string(static_cast<int>(Camp()) + 1);
    ScoreHud* risingPoints = World::Current().Find<ScoreHud>();
    // The rising points behind the lesson's panel would be reported as overlapping texts.
    if (risingPoints) risingPoints->object().setActive(false);
    // Something always moves in a battle, so don't wait long for a still screen.
    const double patience = std::exchange(player_.patience, 0.2);
    player_.Look(camp + (lessons_.size() < 10 ? "-0" : "-") + std::to_string(lessons_.size()));
    player_.patience = patience;
    if (risingPoints) risingPoints->object().setActive(true);
}

} // namespace Olvex::Testing
