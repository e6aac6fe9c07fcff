/*
 * Builds the dogtag purse in the top bar with its dialog, and a separate panel for invasion
 * dogtags. Both get their tags from AddTagRow, which lays a hidden break animation over the row
 * and hands it to the component given as the template parameter. The dialog and the panel have one
 * box for waiting and one for full, in the same place. The code creates objects, fills in the
 * fields of the game's components and wires the clicks to them. AddDogtags needs a Home whose
 * page, bar and top bar already exist.
 */
#include "content/menus/search/Dogtags.h"

#include "content/menus/common/Displays.h"
#include "content/menus/common/VideoButton.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/Clip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/dogtags/DogtagRows.h"
#include "game/menus/dogtags/DogtagsDialog.h"
#include "game/menus/store/Till.h"
#include "game/widgets/MenuChrome.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

// The clip's length, the last key of its tracks and the call of Finish share this value, so they
// stay together when it changes.
constexpr float BreakTime = 1.1f; // seconds

// ---- A row of tags ----

class PlaysBreak : public Component {
public:
    // Activating the box is what starts the break. Stop ends a run that may still be under way
    // before the clip is played again.
    void Enabled() override {
        auto& player = object().Need<ClipPlayer>();
        player.Stop();
        player.Play("Break");
    }
};

// A used dogtag jumps out of the row and breaks, and its halves fall down.
Ref<Clip> BreakClip() {
    // One clip is built on first use and shared by the rows. It finds its targets by path, so a
    // box that plays it needs a "Tag" with an "Upper" and a "Lower" inside, as AddBreak makes
    // them.
    static Ref<Clip> clip;
    if (clip) return clip;
    constexpr float snap = 0.4f;
    clip = Assets::Create<Clip>(BreakTime);
    // The tag grows to 2.2 times its size at 0.4 s, is still twice its size at 0.85 s, and shrinks
    // to nothing by 1.1 s.
    clip->Scale("Tag", {{0, Vector3::One}, {snap, Vector3::One * 2.2f}, {0.85f, Vector3::One * 2}, {BreakTime, {}}});
    // Until the snap the halves move as one, and the second key of the turn keeps them straight.
    // Then the upper half goes to (26, -76) and turns by -70 degrees, while the lower goes to
    // (-26, -104) and turns by 70.
    for (const auto& [half, side] : {std::pair("Tag/Upper", 1.0f), {"Tag/Lower", -1.0f}}) {
        clip->Move(half, {{0, {}}, {snap, {0, -16, 0}}, {BreakTime, {side * 26, side * 14 - 90, 0}}});
        clip->Turn(half, {{0, {}}, {snap, {}}, {BreakTime, {0, 0, side * -70}}});
    }
    clip->Call(snap, &DogtagBreakAnimation::PlaySound);
    clip->Call(BreakTime, &DogtagBreakAnimation::Finish);
    return clip;
}

DogtagBreakAnimation& AddBreak(Object& row, const Picture& icon) {
    Object& box = AddBox(row, "Break");
    // Switched off before PlaysBreak is added, so the clip doesn't start while the row is still
    // being built.
    box.setActive(false);
    box.Add<KeepsSides>();
    box.Add<SoundSource>();
    box.Add<ClipPlayer>().Add("Break", BreakClip());
    box.Add<PlaysBreak>();
    auto& animation = box.Add<DogtagBreakAnimation>();
    // The row must already hang below a Canvas when this runs.
    animation.root = &row.FindAbove<Canvas>()->object();
    animation.breakSound = Sounds::Of("Menu/BreakDogtag");

    Object& tag = AddBox(box, "Tag");
    using enum Image::FillOrigin;
    // Both halves are the whole icon, filled to 0.5 from opposite edges, so they look like one
    // unbroken tag until the clip parts them. Their names are part of the clip's paths.
    for (const auto& [name, origin] : {std::pair("Upper", Top), {"Lower", Bottom}}) {
        Image& half = AddPicture(tag, {}, icon);
        half.object().name = name;
        half.setKind(Image::Kind::Filled);
        half.setFillMethod(Image::FillMethod::Vertical);
        half.setFillOrigin(origin);
        half.setFillAmount(0.5f);
        animation.images.emplace_back(&half);
    }
    return animation;
}

// The dogtags are as wide as the row is high.
template <class Row>
void AddTagRow(Object& parent, const Spot& spot, int count, const Picture& icon) {
    Object& row = AddBox(AddBox(parent, "Tags", spot), "Row");
    row.Add<KeepsSides>();
    for (int i = 1; i <= count; ++i) {
        Object& tag = AddPicture(row, {}, icon).object();
        tag.name = "Tag " + std::to_string(i);
        tag.Add<DogTagUI>([](DogTagUI& look) {
            look.enableColor = Hue::White;
            look.disableColor = Hue::Raised;
        });
    }
    // Added after the tags, so that the breaking tag is drawn over its neighbours.
    DogtagBreakAnimation& animation = AddBreak(row, icon);
    row.Add<Row>([&](Row& tags) {
        // Width and offset are fractions of the row. For 7 tags in a spot of 142 by 34 the width
        // is 34 / 142 = 0.239 and the offset (1 - 0.239) / 6 = 0.127, so the tags overlap and the
        // last one ends exactly at 1. The count must be at least 2 because of the division, and
        // both spans need a fixed size.
        tags.width = (spot.down.end - spot.down.begin) / (spot.across.end - spot.across.begin);
        tags.offset = (1 - tags.width) / static_cast<float>(count - 1);
        tags.animation = &animation;
    });
}

// ---- The refill ----

class RefillPrice : public Component {
public:
    // Must be set before the first frame step, which calls it.
    Price (*price)() = nullptr;

    void FrameStep() override {
        Number& amount = *object().Need<PriceTag>().amount;
        amount.Show(price().count); // it writes its own value whenever it is enabled
        Till::ShowPrice(*amount.Find<Label>(), price(), Number::TextOf);
    }
};

// The price is a plain function pointer, so a lambda passed here can't capture anything; both
// callers reach their price through an instance(). The tag starts at 0, and RefillPrice replaces
// that with the current price on every frame.
Button& AddRefillButton(Object& parent, const Spot& spot, Tone tone, const char* key, Price (*price)()) {
    const PriceButton refill = AddPriceButton(parent, "Refill", spot, tone, " ", Pictures::Icon("Currency/Gold"), 0);
    refill.button.object().Add<Costly>();
    refill.price.object().Add<RefillPrice>().price = price;
    return Keyed(refill.button, Key{key});
}

// The button for a free dogtag, which the player gets for watching a video. While there is none, a timer takes its
// place.
void AddFreeTag(DogtagsDialog& dialog, Object& box, const Spot& spot) {
    Object& well = AddWell(box, spot);
    dialog.freeTimer = &AddTimer(well, {Inside(), Middle(44)}, {.style = TextStyle::Button, .color = Hue::Muted});
    dialog.freeTimer->emptyOnZero = true;
    Button& button = AddVideoButton(well, "Free dogtag", {}, Key{"FreeDT"}, TextStyle::Button);
    button.clicked.Wire(&dialog, &DogtagsDialog::FreeDogtag);
    dialog.freeVideoButton = &button.object();
}

// The texts start at 190 to leave room for the dogtag picture, which AddDogtagsDialog puts at 6 to
// 166 in the same body.
void DressWaiting(DogtagsDialog& dialog, Object& box) {
    constexpr Span beside = Between(190, 0);
    dialog.inProgress = &box;
    dialog.message = &AddLabel(box, {beside, Top(0, 96)}, "", {.side = Side::Start, .wraps = true});
    Object& well = AddWell(box, {beside, Top(104, 92)});
    AddText(well, {Between(PanelPadding, 200), Top(10, 36)}, Key{"NewDogtagRefillsIn"}, CaptionLook);
    dialog.timer =
        &AddLabel(well, {End(PanelPadding, 220), Top(10, 36)}, "", {TextStyle::Button, Hue::White, Side::End});
    dialog.timer->object().name = "Next tag";
    dialog.fill = &AddGauge(well, {Inside(), Bottom(PanelPadding, ThickBar)}).fill;
    constexpr float FreeWidth = 250;
    constexpr Span foot = Bottom(0, LargeButton);
    AddFreeTag(dialog, box, {Start(0, FreeWidth), foot});
    AddRefillButton(box, {Between(FreeWidth + Gap, 0), foot}, Tone::Go, "RefillAllDTs", [] {
        return Dogtags::instance()->refillPrice();
    }).clicked.Wire(&dialog, &DogtagsDialog::RefillAll);
}

// Uses the same places as DressWaiting, so this box starts hidden and the two don't cover each
// other. It must already be below the GameMainMenu, which the VIP button looks for above it.
void DressFull(DogtagsDialog& dialog, Object& box) {
    constexpr Span beside = Between(190, 0);
    dialog.full = &box;
    box.setActive(false);
    auto& panel = box.Add<FullDogtagsPanel>();
    panel.fullMessage = &AddLabel(box, {beside, Top(0, 96)}, "", {.side = Side::Start, .wraps = true});
    Object& well = AddWell(box, {beside, Top(104, 92)});
    AddPicture(well, {Start(Gap, 68), Middle(68)}, Pictures::Icon("VIP"));
    panel.vipMessage = &AddLabel(well, {Between(92, PanelPadding)}, "", {.side = Side::Start, .wraps = true});
    AddTextButton(box, "GetVIP", {Middle(360), Bottom(0, LargeButton)}, Tone::Go, Key{"GetVIP"})
        .clicked.Wire(box.FindAbove<GameMainMenu>(), &GameMainMenu::ShowVIP);
}

DogtagsDialog& AddDogtagsDialog(GameMainMenu& menu) {
    auto [dialog, body] =
        AddMenuDialog<DogtagsDialog>(menu, "Dogtags dialog", {.bodyHeight = 310, .width = DialogWidth::Wide});
    AddRays(body, {Start(-24, 220), Top(-12, 220)}, Hue::Chosen);
    AddPicture(body, {Start(6, 160), Top(18, 160)}, Pictures::Icon("Value/Dogtag"));
    DressWaiting(dialog, AddBox(body, "In progress"));
    DressFull(dialog, AddBox(body, "Full"));
    return dialog;
}

} // namespace

// The dialog goes to the page and to the top bar before the purse is wired, because a click on the
// purse goes through TopBar::ShowDogtags and not straight to the dialog.
void AddDogtags(Home& home) {
    constexpr int VIPTags = 7;
    DogtagsDialog& dialog = AddDogtagsDialog(home.menu);
    home.page.dogtagsDialog = &dialog;
    home.menu.topBar->dogtags = &dialog;

    // The purse's own icon and text are left blank, since the row of tags is laid over it instead.
    Button& purse = AddPurse(home.bar, "Dogtags", DogtagsSpan, Pictures::Icon("Transparent"), "").button;
    purse.clicked.Wire(home.menu.topBar.get(), &TopBar::ShowDogtags);
    AddTagRow<DogTagsUIPanel>(purse.object(), {Start(2, 142), Middle(34)}, VIPTags, Pictures::Icon("Value/Dogtag"));
}

InvasionDogtagsPanel& AddInvasionDogtags(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Invasion dogtags", spot);
    AddTagRow<InvasionDogTagsUIPanel>(box, {Start(0, 130), Top(0, 60)}, 3, Pictures::Icon("Value/InvasionDogtag"));
    return box.Add<InvasionDogtagsPanel>([&](InvasionDogtagsPanel& panel) {
        panel.count = &AddLabel(box, {Between(136, 0), Top(0, 60)}, "", {.side = Side::Start});
        // Both states use the area under the row, which ends at 60. At the smallest height of 200
        // they get 200 - 64 = 136. Neither is hidden here; the panel receives both.
        Object& full = *(panel.full = &AddBox(box, "Full", {{}, Between(64, 0)}));
        AddPicture(full, {{}, Middle(76, -24)}, Pictures::Icon("Sign/Check")).setColor(Hue::Gain);
        AddText(full, {{}, Middle(32, 40)}, Key{"DogTagsFull"}, {.color = Hue::Gain});
        Object& waiting = *(panel.inProgress = &AddBox(box, "In progress", {{}, Between(64, 0)}));
        panel.timer = &AddLabel(waiting, {{}, Top(0, 30)}, "", CaptionLook);
        panel.fill = &AddGauge(waiting, {{}, Top(34, ThickBar)}).fill;
        constexpr float FreeWidth = 84;
        constexpr Span foot = Bottom(0, MediumButton);
        Button& free = AddBareButton(waiting, "Free dogtag", {Start(0, FreeWidth), foot}, Tone::Buy);
        AddValue(FaceOf(free), {}, Pictures::Icon("Page/Video"), "+1", TextOn(Tone::Buy, TextStyle::Value));
        free.clicked.Wire(&panel, &InvasionDogtagsPanel::FreeDogtag);
        AddRefillButton(waiting, {Between(FreeWidth + 8, 0), foot}, Tone::Buy, "Refill", [] {
            return InvasionDogtags::instance()->refillPrice;
        }).clicked.Wire(&panel, &InvasionDogtagsPanel::RefillAll);
    });
}

} // namespace Olvex::Content::Menus
