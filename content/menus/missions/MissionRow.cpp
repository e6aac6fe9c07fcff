/*
 * Builds the row of one daily mission together with its animations. The row's components share the
 * panel's object: DailyMission gets the widgets, Brief sets map and goal, and the animator plays
 * clips that call methods of both. The clips also reach the lock by its path, so the names and
 * nesting of the boxes are part of the contract. Three boxes hold the looks of the row, and stored
 * states make one of them active.
 */
#include "content/menus/missions/MissionRow.h"

#include "content/menus/common/Displays.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/canvas/Mask.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/modules/ObjectActiveState.h"
#include "framework/ui/motion/CircularAnimation.h"
#include "game/app/SceneLoader.h"
#include "game/menus/missions/DailyMission.h"
#include "game/menus/missions/DailyMissionDialog.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;
using Olvex::Framework::Modules::ObjectActiveState;

namespace Olvex::Content::Menus {

namespace {

using Pictures::Icon;

constexpr float TrackHeight = 18;
// The row is divided into 23 percent for the map, 55 for the words and 22 for the sign. At the
// smallest width of 450 the borders are at 103.5 and 351, before the padding.
constexpr Span MapSpan{0, 0.23f, 8, 0};
constexpr Span WordsSpan{0.23f, 0.78f, PanelPadding, -8};
constexpr Span SignSpan{0.78f, 1, 0, -PanelPadding};
// The part above the progress track, which lies from 8 to 26 over the lower edge. Keeping 28 free
// leaves 2 between them.
constexpr Span AboveTrack = Between(8, TrackHeight + 10);

// Shows the mission's map and goal. It also has the functions that the clips call to change the row's look.
class Brief : public Component {
public:
    Ref<DailyMission> row;
    Ref<Image> map;
    Ref<Label> goal;
    std::vector<Ref<Object>> slots;

    void HideRewards() {
        for (const Ref<Object>& slot : slots) slot->setActive(false);
    }
    void ShowOpen() { row->openState->Restore(); }
    void ShowCompleted() { row->completedState->Restore(); }

    void Enabled() override { shown_ = nullptr; } // sets the texts again, since the language may have changed
    // Compares the mission object with the one shown last, so text and map are set just once for
    // each mission. While the row has no mission yet, both are null and nothing happens.
    void LateStep() override {
        if (row->mission() == shown_) return;
        shown_ = row->mission();
        goal->setText(DailyMissionDialog::GetDescription(*shown_));
        // A scene without data leaves the former picture in place.
        if (const auto* place = SceneLoader::GetSceneData(shown_->scene())) map->setSprite(place->icon.Load());
    }

private:
    // Shares ownership on purpose: while the old mission is held here, a new one can't get the
    // same address and be taken for it.
    std::shared_ptr<DailyMission::Mission> shown_;
};

// ---- The row's clips ----

Ref<Clip> FinishClip() {
    // The times below are in this clip's 2.6 seconds. The last call, at 2.5, must stay within
    // them, so a longer sequence needs a longer clip.
    const Ref<Clip> clip = Assets::Create<Clip>(2.6f);
    clip->Call(0, &Brief::HideRewards);
    for (const float time : {0.3f, 0.55f, 0.8f}) clip->Call(time, &DailyMission::ShowNRA);
    clip->Call(0.95f, &DailyMission::FillProgress);
    clip->Call(1, &DailyMission::SendSkull);
    clip->Call(1.2f, &Brief::ShowCompleted);
    clip->Call(1.2f, &DailyMission::PlayCompleted);
    clip->Call(2.5f,
               &DailyMission::UnlockNext); // last, after the list's reward was given, so that both are in the same save
    return clip;
}

// The lock shakes and breaks.
Ref<Clip> UnlockClip() {
    constexpr const char* Lock = "Looks/Locked/Lock";
    const Ref<Clip> clip = Assets::Create<Clip>(0.8f);
    // The lock swings by 14 to either side and is upright again at 0.4, while it has already begun
    // to grow.
    clip->Turn(Lock, {{0, {}}, {0.1f, {0, 0, 14}}, {0.2f, {0, 0, -14}}, {0.3f, {0, 0, 14}}, {0.4f, {}}});
    // The lock is largest at 0.5, just when the open look replaces the locked one and hides it.
    // The last key returns it to its normal size unseen, ready for another use.
    clip->Scale(Lock, {{0.3f, Vector3::One}, {0.5f, Vector3::One * 1.5f}, {0.7f, Vector3::One}});
    clip->Call(0.5f, &Brief::ShowOpen);
    return clip;
}

Ref<AnimatorController> RowStates() {
    // Created by the first row and then shared by the others. The clips can be shared because they
    // contain just times, paths and methods, nothing of a certain row.
    static Ref<AnimatorController> states;
    if (states) return states;
    states = Assets::Create<AnimatorController>();
    states->AddInteger("State");
    AnimatorLayer& layer = states->AddLayer("Base");
    AnimatorState& rest = layer.Add("Rest");
    // The name is both the trigger and the state, so firing "Unlock" starts the state of that name
    // from wherever the animator is. Afterwards it returns to Rest, which has no clip.
    for (const auto& [name, clip] : {std::pair("Finish", FinishClip()), std::pair("Unlock", UnlockClip())}) {
        states->AddTrigger(name);
        AnimatorState& state = layer.Add(name, clip);
        layer.FromAnywhere(state).When(name);
        state.To(rest).After(1);
    }
    return states;
}

// ---- The row's parts ----

Image& AddMap(DailyMission& row) {
    Object& window = AddBox(row.object(), "Map", {MapSpan, Inside(8)});
    // The picture is 420 square and thus much larger than the window, so without the mask it would
    // cover the rest of the row.
    window.Add<Mask>();
    Image& map = AddPicture(window, {Middle(420), Middle(420)}, Icon("Transparent"));
    Object& badge = AddBox(window, "Number", {Widgets::Start(8, 44), Top(8, 44)});
    AddPlate(badge, {}, Plates::Badge(Hue::Plain));
    row.numbers = {&AddLabel(badge, {}, "", {.style = TextStyle::Button, .outlined = true})};

    row.skullPlus = &AddBox(window, "Heroic point", {End(4, 40), Bottom(4, 40)});
    row.skull = &AddPicture(*row.skullPlus, {}, Icon("Value/Boss")).object().Need<CanvasRect>();
    return map;
}

Label& AddSlot(Brief& brief, const Span& across, const char* icon) {
    // Needs the "Rewards" box, which must therefore be added to the row before the first slot.
    Object& slot = AddBox(*brief.object().Child("Rewards"), icon, {across, {}});
    // Registers the slot with Brief, since HideRewards can reach no others.
    brief.slots.emplace_back(&slot);
    Entrance::Add(slot, Entrance::Kind::Pop);
    Object& line = AddLine(slot, {}, Side::Start);
    AddToLine(line, Icon(icon), 32);
    return AddToLine(line, "", ValueLook);
}

DailyMissionProgress& AddProgress(Object& row) {
    constexpr int ArrowCount = 16;
    // Begins where the words begin but runs on below the sign, up to the padding at the row's end.
    Object& track =
        AddBox(row, "Progress", {{WordsSpan.beginShare, 1, PanelPadding, -PanelPadding}, Bottom(8, TrackHeight)});
    AddPlate(track, {}, Plates::Flat(4), Hue::Night);
    auto& progress = track.Add<DailyMissionProgress>();
    progress.arrows = &AddBox(track, "Arrows");
    progress.arrows->Add<Mask>();
    for (int i = 0; i < ArrowCount; ++i)
        AddArrow(AddBox(*progress.arrows, "Place"), {}, Side::End).setColor(Hue::Chosen);
    progress.arrowAnimation = &progress.arrows->Add<Framework::CircularAnimation>();
    progress.fill = &AddPlate(track, {}, Plates::Flat(4), Hue::Buy).object();
    return progress;
}

// Adds a state in which only the box with this name is active. To be called while the boxes are empty, since the state
// would otherwise also contain their contents.
ObjectActiveState& StoreLook(Object& looks, std::string_view name) {
    // Leaves the boxes as it set them, so each call also changes the look that is seen at the
    // moment.
    for (Object* look : looks.children()) look->setActive(look->name == name);
    auto& state = looks.Add<ObjectActiveState>();
    state.Save();
    return state;
}

void AddLooks(DailyMission& row) {
    Object& looks = AddBox(row.object(), "Looks");
    Object& open = AddBox(looks, "Open");
    Object& completed = AddBox(looks, "Completed");
    Object& locked = AddBox(looks, "Locked");
    row.openState = &StoreLook(looks, "Open");
    row.completedState = &StoreLook(looks, "Completed");
    // As the last of the three it leaves the locked box active, and this is how a new row looks.
    row.lockedState = &StoreLook(looks, "Locked");

    // Button, check mark and lock share this spot, since one look is active at a time. The offset
    // is -18 / 2 - 2 = -11, which lifts them to about the middle of the part above the track.
    constexpr Spot sign{SignSpan, Middle(MediumButton, -TrackHeight / 2 - 2)};
    AddPlate(open, {}, Plates::Frame(16, 3), Hue::Chosen);
    AddTextButton(open, "Play", sign, Tone::Go, Key{"Play"}).clicked.Wire(&row, &DailyMission::Play);

    Image& check = AddPicture(completed, sign, Icon("Sign/Check"));
    check.setColor(Hue::Gain);
    Entrance::Add(check.object(), Entrance::Kind::Pop);

    AddPlate(locked, {}, Plates::Flat(16), Hue::Ink.withAlpha(0.5f));
    // UnlockClip finds the picture by this name at "Looks/Locked/Lock". If it is renamed here, the
    // path has to follow.
    AddPicture(locked, sign, Icon("Value/Locked")).object().name = "Lock";
}

} // namespace

DailyMission& AddMissionRow(Object& parent, std::string name, const Spot& spot) {
    Object& panel = AddPanel(parent, std::move(name), spot);
    auto& row = panel.Add<DailyMission>();
    auto& brief = panel.Add<Brief>();
    brief.row = &row;
    brief.map = &AddMap(row);

    // AboveTrack.end is -28, so the goal stops 36 + 28 = 64 over the lower edge. The rewards fill
    // the 36 from there down to 28.
    Object& words = AddBox(panel, "Goal", {WordsSpan, Between(AboveTrack.begin, 36 - AboveTrack.end)});
    brief.goal = &AddLabel(words, {}, "", {.style = TextStyle::Value, .side = Side::Start, .wraps = true});
    AddBox(panel, "Rewards", {WordsSpan, Bottom(-AboveTrack.end, 36)});
    row.cashReward = &AddSlot(brief, Start(0, 132), "Currency/Cash");
    row.xpReward = &AddSlot(brief, Start(132, 152), "Value/XP");
    row.goldReward = &AddSlot(brief, Start(284, 90), "Currency/Gold");
    row.progress = &AddProgress(panel);
    AddLooks(row);

    panel.Add<SoundSource>();
    row.completedSound = Sounds::Of("Menu/Completed");
    panel.Add<Animator>().setController(RowStates());
    panel.Add<DailyMissionAnimator>();
    return row;
}

} // namespace Olvex::Content::Menus
