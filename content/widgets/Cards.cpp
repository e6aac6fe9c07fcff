/*
 * Builds cards and portraits by stacking plates, glows and pictures from back to front in a box.
 * An item card keeps references to the layers that depend on its state, and one method sets them
 * all from the chosen and locked flags, so the order in which the flags change makes no
 * difference. Warcards and portraits have no such state and are finished once they are built.
 */
#include "content/widgets/Cards.h"

#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Surfaces.h"
#include "engine/canvas/GreyMaterial.h"
#include "framework/presentation/audio/SoundManagerClip.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

constexpr float Cut = 12;
constexpr float FootHeight = 34;
constexpr float CornerIcon = 30;

} // namespace

void ItemCard::setChosen(bool on) {
    chosen_ = on;
    Show();
}

void ItemCard::setLocked(bool on) {
    locked_ = on;
    Show();
}

// Works out the whole look anew from both flags, so nothing has to be undone when one of them
// changes. It uses the layers that AddItemCard stores, so it can first run at the end of that
// function. A locked card can still be chosen: it is grey, but has the chosen frame and the halo.
void ItemCard::Show() {
    const Color color = locked_ ? Hue::Off : color_;
    back_->setSprite(Plates::Card(color));
    photograph->setMaterial(locked_ ? GreyMaterial() : nullptr);
    title->setColor(locked_ ? Hue::Muted : Hue::White);
    frame_->setSprite(Plates::Frame(Cut - 1, chosen_ ? 4 : 2));
    frame_->setColor(chosen_ ? Hue::Chosen : Hue::Lighter(color, 0.3f));
    halo_->setActive(chosen_);
    stars_->setActive(!locked_);
    lock_->setActive(locked_);
}

ItemLook UnitLook(Game::UnitCategory category, const Picture& photograph, std::string title, int stars) {
    // Indexed by the category's number, so the order must follow UnitCategory, as must that of
    // UnitCategoryNames.
    constexpr Color colors[] = {Hue::Shooter, Hue::Defender, Hue::Rusher, Hue::Explosive, Hue::Offer};
    const auto index = static_cast<size_t>(category);
    const Picture kind = Pictures::Icon("Category/" + std::string(Game::UnitCategoryNames[index]));
    return {photograph, std::move(title), colors[index], kind, stars};
}

ItemCard& AddItemCard(Object& parent, std::string name, const Spot& spot, const ItemLook& look) {
    Object& box = AddBox(parent, std::move(name), spot);
    CatchTouches(box);
    auto& card = box.Add<ItemCard>();
    card.color_ = look.color;
    card.halo_ = &AddPlate(box, Inset(-2), Plates::Frame(Cut + 1, 8), Hue::Chosen.withAlpha(0.35f)).object();
    card.back_ = &AddPlate(box, {}, Plates::Card(look.color));
    const Spot above{Inside(2), Between(2, FootHeight)};
    AddGlow(box, above, Hue::White.withAlpha(0.35f));
    card.photograph = &AddPicture(box, above, look.photograph);
    StandOnFoot(*card.photograph);
    AddPlate(box, {{}, Bottom(0, FootHeight)}, Plates::Foot(Cut), Hue::Ink.withAlpha(0.9f));
    card.title = &AddLabel(box, {Inside(6), Bottom(2, FootHeight - 2)}, look.title);
    card.frame_ = &AddPlate(box, Inset(1), Plates::Frame(Cut - 1, 2));

    if (look.kind) AddPicture(box, {Start(7, CornerIcon), Top(8, CornerIcon)}, look.kind);
    card.lock_ = &AddPicture(box, {End(7, CornerIcon), Top(8, CornerIcon)}, Pictures::Icon("Value/Locked")).object();
    card.stars_ = &AddBox(box, "Stars", {End(5, 24), Between(6, FootHeight)});
    for (int i = 0; i < look.stars; ++i) {
        // Each star is 24 high, so they overlap. Five take 4 * 19 + 24 = 100 units; six move
        // closer and take 5 * 16 + 24 = 104 instead of 119.
        const float step = look.stars > 5 ? 16 : 19;
        AddPicture(*card.stars_, {{}, Top(step * static_cast<float>(i), 24)}, Pictures::Icon("Star"));
    }

    card.button = &box.Add<Button>();
    box.Add<Framework::ButtonSound>();
    card.button->colored = card.back_;
    card.button->setColors({.disabled = Color::White}); // grey is only for locked ones
    card.Show();
    return card;
}

void StandOnFoot(Image& photograph) {
    CanvasRect& rect = photograph.rect();
    // The offsets are read before the pivot moves to the bottom centre and are written back
    // afterwards, so the rectangle stays where it was.
    const Vector2 min = rect.offsetMin(), max = rect.offsetMax();
    rect.setPivot({0.5f, 0});
    rect.Set(rect.anchorMin(), rect.anchorMax(), min, max);
}

Object& AddWarcard(Object& parent, const Spot& spot, const Picture& face, Game::WarcardType tier) {
    Object& card = AddBox(parent, "Warcard", spot);
    AddPicture(card, {}, Pictures::Of(tier));
    AddPicture(card, {}, face);
    return card;
}

Image& AddPortrait(Object& parent, const Spot& spot, const Picture& photograph, const Color& color) {
    Object& box = AddBox(parent, "Portrait", spot);
    AddPlate(box, {}, Plates::Badge(Hue::Darker(color, 0.4f)));
    AddGlow(box, Inset(2), Hue::Lighter(color, 0.5f).withAlpha(0.8f));
    Image& image = AddPicture(box, Inset(2), photograph);
    StandOnFoot(image);
    AddPlate(box, Inset(1), Plates::Frame(6, 2), Hue::Lighter(color, 0.35f));
    return image;
}

} // namespace Olvex::Content::Widgets
