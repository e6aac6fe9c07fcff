/*
 * Runs a round in which the player's soldier shoots at targets by himself, then grants and shows
 * the rewards. Showing the page switches the scene on and starts a chain of routines: ShowSkirmish
 * places the soldier and lets him take cover, DoSkirmish goes through the drawn targets, and Shoot
 * deals with one of them. isSkirmishing_ is set during this chain and blocks both going back and
 * trying again. The number of filled slots is copied to count_ at the start of a round, because
 * the slots are cleared before the rewards are worked out.
 */
#include "game/menus/skirmish/SkirmishPage.h"

#include "engine/canvas/text/Label.h"
#include "engine/math/Round.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Camera.h"
#include "engine/text/NumberText.h"
#include "engine/time/Random.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/ArrayUtil.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/text/Format.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/actors/weapons/PlayerInventory.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Soldiers.h"
#include "game/database/goals/tickets/Skirmishes.h"
#include "game/hud/controls/HumanTarget.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/skirmish/SkirmishWidgets.h"
#include "game/menus/store/StorePage.h"
#include "game/menus/store/Till.h"
#include "game/presentation/weapons/WeaponHandShake.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/MenuChrome.h"

namespace Olvex::Game {

using namespace Engine;
using Framework::Format::Convert;

namespace {

// Seconds.
constexpr float TakingCover = 2;
constexpr float Breath = 0.3f;
constexpr float Patience = 1.5f; // the longest time for one target

constexpr int Burst = 3;             // shots
constexpr float HitsOfHealth = 2.1f; // the health of a target, in hits; so it falls with the last shot of a burst
constexpr float AimSmoothing = 10;

// `least` and `beyond` are the limits at rank 50. For lower ranks the value is smaller in proportion.
int DrawForRank(int least, int beyond) {
    // At rank 25 the factor is 0.5, so a draw of 8,000 becomes 4,000.
    const float factor = static_cast<float>(GameDatabase::instance()->rank()) / 50;
    return Round::HalfToEven(factor * static_cast<float>(Random::Range(least, beyond)));
}

void Award(SkirmishRewardSlot& slot, const RewardGenerator::Reward& reward) {
    slot.SetDate(reward);
    RewardGenerator::ApplyReward(reward);
}

// The damage covers health and kevlar together, so armour can't keep the target standing: 40
// health and 25 kevlar take 65. It is raised as a hit, so that the handlers of hits run as well.
void KnockDown(HumanTarget& target) {
    Framework::HitEventArgs hit;
    hit.point = target.target->place().position();
    hit.setDamage(target.health->currentHealth() + target.health->kevlar());
    target.events()->RaiseHit(&target, hit);
}

} // namespace

SkirmishScene::Targets SkirmishScene::GetRandomTarget(int count) const {
    // Drawing from a copy leaves the scene's list intact, and each drawn target leaves the copy,
    // so none comes twice. If there are fewer targets than asked for, all of them are returned.
    Targets left = targets, drawn;
    while (std::ssize(drawn) < count && !left.empty()) drawn.push_back(Framework::ArrayUtil::TakeAny(left));
    return drawn;
}

// ---- Opening and closing ----

void SkirmishPage::Show(bool wasInStack) {
    FadePage::Show(wasInStack);
    scene->object().setActive(true);
    GameMainMenu::instance()->topBar->object().setActive(false);
    Start(ShowSkirmish());
}

void SkirmishPage::Hide(bool pushToStack, bool byDialog) {
    FadePage::Hide(pushToStack, byDialog);
    GameMainMenu::instance()->topBar->object().setActive(true);
    // The soldier goes on every kind of hiding, since Show places a new one each time.
    if (playerObject_) playerObject_->Destroy();
    scene->object().setActive(false);
    if (!pushToStack && !byDialog) flash->Flash();
}

Routine SkirmishPage::ShowSkirmish() {
    ui->setActive(false);
    flash->Flash();
    // Set before the first wait, so that the player can't leave or try again while the soldier is
    // still being prepared.
    isSkirmishing_ = true;
    Camera::Main()->place().Set(scene->cameraPosition->place().position(), scene->cameraPosition->place().rotation());
    PlaceSoldier();
    co_await EndOfFrame();
    co_await NextFrame();
    co_await EndOfFrame(); // the soldier has his weapon only now
    playerObject_->Add<WeaponHandShake>();
    player_->input().setChangeCover(scene->playerCover.get());
    co_await Seconds(TakingCover);
    Start(DoSkirmish());
}

void SkirmishPage::PlaceSoldier() {
    const MultipartEntity* soldier = Soldiers::instance()->GetItem(SaveGame::profile().player()->selectedCharacter());
    // Falls back to the soldier with id 1 if the selected one isn't in the list.
    if (!soldier) soldier = Soldiers::instance()->GetItem(1);
    const Place& place = scene->playerPosition->place();
    playerObject_ = &Templates::at(soldier->gamePath()).Copy(place.position(), place.rotation());
    playerObject_->Need<PlayerInventory>().OnlyPrimaryWeapon();
    player_ = &playerObject_->Need<WalkerLocomotion>();
}

// ---- A round ----

Routine SkirmishPage::DoSkirmish() {
    count_ = Skirmishes::instance()->count();
    // Without a filled slot there is no round. The flag must fall here too, or the player could
    // neither go back nor pay for a refill.
    isSkirmishing_ = count_ > 0;
    if (!isSkirmishing_) co_return ui->setActive(true); // it has come back from the store, with its last rewards
    ui->setActive(false);
    player_->inventory()->equippedWeapon()->selectedProjectile().infinitAmmo = true;
    player_->inventory()->equippedWeapon()->selectedProjectile().automatic = Burst;

    const SkirmishScene::Targets targets = scene->GetRandomTarget(count_);
    for (const Ref<HumanTarget>& target : targets) {
        const bool isFirst = target == targets.front();
        co_await Shoot(target, isFirst);
    }
    co_await Seconds(Breath);
    player_->input().setIsAim(false);

    Framework::SoundManager::Play(clip);
    // Comes before the UI is shown, so that the page doesn't appear with the texts of the last
    // round.
    GenerateRewards();
    flash->Flash();
    ui->setActive(true);
    isSkirmishing_ = false;
}

Routine SkirmishPage::Shoot(Ref<HumanTarget> target, bool isFirst) {
    const float damage = player_->inventory()->equippedWeapon()->selectedProjectile().instantHitDamage;
    // With a damage of 20 the target has 42 health: two hits leave 2, and the third one fells it.
    target->health->maxHealth = target->health->initialHealth = damage * HitsOfHealth;
    target->Open();
    target_.target = target->target->place().position();
    // The aim jumps to the first target. For later ones it glides over from the previous target,
    // as FrameStep smooths it.
    if (isFirst) target_.Reset(target_.target);
    player_->input().setIsAim(true);
    co_await Seconds(Breath);

    player_->input().setIsFiring(true);
    Framework::TimeWatch firing;
    // Misses must not hold up the round. When the time is over, the target is knocked down anyway,
    // so one target takes about 0.3 + 1.5 = 1.8 seconds at most.
    firing.Begin(Patience);
    while (!target->health->isDead() && !firing.isOver()) co_await NextFrame();
    if (!target->health->isDead()) KnockDown(*target);
    // Only the firing stops here. The soldier keeps aiming between targets, until DoSkirmish ends
    // the aim after the last one.
    player_->input().setIsFiring(false);
}

void SkirmishPage::FrameStep() {
    FadePage::FrameStep();
    // There is no player_ until PlaceSoldier has run.
    if (player_) player_->input().setTarget(target_.Update(AimSmoothing));
}

// ---- The rewards ----

void SkirmishPage::GenerateRewards() {
    Skirmishes& slots = *Skirmishes::instance();
    // Uses up the slots. From here on only count_ knows how many there were.
    slots.Clear();
    title->setText(NumberText::Format(Texts::SkirmishResult(), Convert(count_)));
    retryText->setText(NumberText::Format(Texts::PlayMoreSkirmish(), Convert(slots.maxCount())));
    Till::ShowPrice(*retryPrice, slots.refillPrice);

    const int xp = DrawForRank(4'000, 12'000);
    const int cash = DrawForRank(2'000, 7'000);
    // The number of targets is the multiplier: a draw of 6,000 with three targets is shown as
    // 18,000.
    Award(*rewards[0], {RewardType::XP, xp, static_cast<float>(count_)});
    Award(*rewards[1], {RewardType::Cash, cash, static_cast<float>(count_)});
    // The bonus needs a full set of slots. Otherwise its place is emptied, so that no bonus of an
    // earlier round stays visible.
    if (count_ < slots.maxCount()) {
        rewards[2]->Empty();
    } else {
        Award(*rewards[2], slots.generator()->Generate());
    }
}

void SkirmishPage::TryAgain() {
    // Keeps a click during a round, or after the page has closed, from paying for another refill.
    if (isSkirmishing_ || !isInStack()) return;
    Skirmishes& slots = *Skirmishes::instance();
    if (!GameDatabase::instance()->CanBuy(slots.refillPrice)) return OfferStore();
    if (!Till::Pay(slots.refillPrice, "Skirmish")) return;
    // Filled only after the payment has succeeded, and before DoSkirmish, which reads the count.
    slots.RefillAll();
    flash->Flash();
    Start(DoSkirmish());
}

// This page can't be covered. So it closes before the store is offered, and comes back afterwards.
void SkirmishPage::OfferStore() {
    Back();
    // The routine runs on the main menu, because this page is already closed when the answer
    // comes. The captured reference tells it which page to show again.
    const auto answered = [page = Ref(this)](bool goes) { GameMainMenu::instance()->Start(ComeBack(page, goes)); };
    GameMainMenu::instance()->ShowStore(Skirmishes::instance()->refillPrice.currency, true, answered);
}

Routine SkirmishPage::ComeBack(Ref<SkirmishPage> page, bool fromStore) {
    // The store may not be open yet when the answer arrives. Without this loop, the wait for the
    // start page could end before the store has even appeared.
    const Ref<GameMainMenu> shell = GameMainMenu::instance();
    while (fromStore && !shell->IsInStack(*shell->store)) co_await NextFrame();
    co_await shell->WaitForStartPage();
    shell->Show(page.get());
}

} // namespace Olvex::Game
