#include "content/battle/soldiers/MenuSoldier.h"

#include "content/battle/Audio.h"
#include "content/catalogue/Ids.h"
#include "content/catalogue/Table.h"
#include "content/models/figures/Puppet.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/managers/InventoryItem.h"
#include "game/battle/actors/looks/MenuUnitInventory.h"
#include "game/battle/actors/walking/WalkerHooks.h"
#include "game/presentation/menus/MenuAnimators.h"
#include "game/widgets/icons/PreviewParams.h"

using namespace Engine;
using Olvex::Framework::Modules::RealtimeIconTarget;

namespace Olvex::Content {

namespace {

constexpr float Blend = 0.2f;     // seconds that a change of states takes
constexpr float FirstWord = 0.3f; // when he begins to speak, in seconds of the clip

// The soldier's lines in the order of RandomTalkMenu's clips. It picks at random from 4 and 5, and from 7 to 11.
constexpr const char* Lines[] = {"Name",   "WatchIt", "StartFire", "Reload", "Laugh", "Laugh",
                                 "Reload", "Talk",    "Talk",      "Talk",   "Talk",  "Talk"};

// What the soldier does and says when he puts on an item of the given table. The last one is for taking an item off.
struct Remark {
    const char* about;
    std::optional<Kind> kind;
    Motion motion;
    int line;
};
constexpr Remark Remarks[] = {{"Soldiers", Kind::Soldier, Motion::Show, 0},
                              {"Helmets", Kind::Helmet, Motion::WipeBrow, 4},
                              {"Glasses", Kind::Glasses, Motion::LookAround, 1},
                              {"Accessories", Kind::Accessory, Motion::CheckWeapon, 2},
                              {"Anything", {}, Motion::Talk, 7}};

// An action is played when "DoSomething" is above its value and no earlier one fits.
constexpr std::pair<Motion, double> IdleActions[] = {
    {Motion::WipeBrow, 0.75}, {Motion::CheckWeapon, 0.4}, {Motion::LookAround, -0.5}};

void BuildStates(AnimatorController& controller, Stance stance) {
    controller.AddBoolean("Ignore");
    controller.AddNumber("DoSomething", -1);
    controller.AddNumber("IKFix");
    controller.AddTrigger("Show");
    controller.AddTrigger("Talk");
    controller.AddInteger("TalkNumber");

    AnimatorLayer& body = controller.AddLayer("Body");
    AnimatorState& stand = body.Add("Stand", ClipOf(Motion::Stand, stance));
    stand.Add<Game::MenuStandToIdle>();
    for (const auto& [motion, above] : IdleActions) {
        AnimatorState& action = body.Add(std::string(NameOf(motion)), ClipOf(motion, stance));
        stand.To(action).When("DoSomething", Comparison::Above, above).Unless("Ignore").Over(Blend);
        action.To(stand).When("Ignore").Over(Blend);
        action.To(stand).After(1).Over(Blend);
    }

    AnimatorState& show = body.Add("Show", ClipOf(Motion::Show, stance));
    stand.To(show).When("Show").Unless("Ignore").Over(Blend);
    show.To(stand).When("Ignore").Over(Blend);
    show.To(stand).After(1).Over(Blend);

    for (int number = 1; const Remark& remark : Remarks) {
        const Ref<Clip> clip = Assets::Create<Clip>(*ClipOf(remark.motion, stance));
        clip->Call(FirstWord, &Game::TalkMenuAnimatorManager::Play, remark.line);
        AnimatorState& talk = body.Add(std::string("TalkOf") + remark.about, clip);
        body.FromAnywhere(talk).When("Talk").When("TalkNumber", Comparison::Is, number++).Over(Blend);
        talk.To(stand).After(1).Over(Blend);
    }

    body.Add("Default", ClipOf(Motion::Icon, stance));
    body.Add("BigIcon", ClipOf(Motion::BigIcon, stance));
    body.Add("BindPose", ClipOf(Motion::BindPose, stance));
}

Ref<AnimatorController> StatesOf(Stance stance) {
    static std::map<Stance, Ref<AnimatorController>> made;
    Ref<AnimatorController>& controller = made[stance];
    if (!controller) BuildStates(*(controller = Assets::Create<AnimatorController>()), stance);
    return controller;
}

std::vector<Game::TalkMenuAnimatorManager::TalkBinding> Bindings() {
    std::vector<Game::TalkMenuAnimatorManager::TalkBinding> bindings;
    for (const Remark& remark : Remarks) {
        if (!remark.kind) continue;
        bindings.push_back({remark.about, {}});
        for (const Table::Row& row : Table(remark.about)) {
            if (const int id = row.Get<int>("Id")) bindings.back().entityIds.push_back(DatabaseId(*remark.kind, id));
        }
    }
    return bindings;
}

void AddRemarks(Object& figure, const std::string& voice) {
    static const auto bindings = Bindings();
    figure.Add<SoundSource>();
    auto& talker = figure.Add<Game::RandomTalkMenu>();
    talker.bindings = bindings;
    for (const char* line : Lines) {
        const Sounds::Clips takes = Sounds::TakesOf(voice + line);
        talker.clips.push_back(takes[talker.clips.size() % takes.size()]);
    }
}

// Where the camera looks for a close-up, compared with the whole soldier. With a long weapon it stays farther away, so
// that the muzzle isn't behind a panel.
Vector3 CloseUpWith(const WeaponModel& weapon) {
    constexpr float UsualLength = 0.58f; // from the grip
    const float rest = std::max(std::max(weapon.body->bounds().max().z, weapon.muzzle.z) - UsualLength, 0.0f);
    return {0.1f + 0.25f * rest, 0.03f, 1.74f - 1.3f * rest};
}

// Hides the weapon of the soldier's model while his inventory has put one into his hands.
class WeaponSwap : public Component {
public:
    Ref<Object> modelsWeapon;

    void Created() override {
        object().Need<Game::MenuUnitInventory>().groups.at(0).equippedItemChanged.Add(this, &WeaponSwap::OnEquipped);
    }

private:
    void OnEquipped(Framework::Managers::InventoryGroup& group) {
        const Framework::Managers::InventoryItem& item = *group.equippedItem();
        modelsWeapon->setActive(false);
        const WeaponModel& weapon = WeaponModel::Of(Game::WeaponNames(item.itemType));
        object().Need<Puppet>().Wield(weapon, item.object());
        object().Need<Game::CustomPreviewOffset>().head = CloseUpWith(weapon);
    }
};

void AddHands(Object& figure) {
    Object& hold = Skeleton(figure)[Bone::Hold];
    auto& inventory = figure.Add<Game::MenuUnitInventory>();
    inventory.equipSlots = {&hold};
    inventory.groups.emplace_back().autoEquip = true;
    figure.Add<WeaponSwap>().modelsWeapon = hold.Child("Model");
}

// Frames a square for a portrait. `height` is that of its middle above the ground, `size` the length of its sides, both
// in metres. The camera looks from the front and a little from the side.
RealtimeIconTarget& AddFraming(Object& holder, float height, float size) {
    auto& framing = holder.Add<RealtimeIconTarget>();
    framing.root = &holder;
    framing.target = &holder.MakeChild("Middle of the portrait");
    framing.target->place().setLocalPosition({0, height, 0});
    framing.rotation = {4, 200, 0};
    framing.distance = 3;
    framing.orthographic = true;
    framing.orthographicSize = size / 2;
    return framing;
}

} // namespace

void MakeMenuFigure(Object& figure, const FigureModel& model) {
    // The animator moves him. The puppet only keeps his left hand on the weapon.
    Puppet& puppet = Puppet::Make(figure, model);
    puppet.Freeze(Motion::Stand);
    figure.Add<Animator>().setController(StatesOf(puppet.stance()));
    figure.Add<Game::MenuIdleAnimatorManager>();
    figure.Add<Game::PreviewParams>().offsetY = MiddleOfPreview;
}

void MakeMenuSoldier(Object& figure, Game::SoldierNames id, bool invader) {
    MakeMenuFigure(figure, FigureModel::Of(id));
    AddHands(figure);
    AddRemarks(figure, VoiceOf(static_cast<int>(id), invader));

    AddFraming(figure, 1.66f, 0.72f);
    figure.Need<Game::PreviewParams>().bigIcon = &AddFraming(figure.MakeChild("Big portrait"), 1.44f, 1.2f);
    figure.Add<Game::CustomPreviewOffset>();
}

} // namespace Olvex::Content
