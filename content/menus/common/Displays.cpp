/*
 * Makes the small displays that menus are put together from: values with icons, bars, helpers for
 * input fields, portraits, rows of stars and the faces of cards. The functions add objects to a
 * parent and return the components or labels that a screen fills later, which is why many texts
 * begin empty. What depends on content that changes at run time is corrected by small components
 * in LateStep: ShowsItsEnd for typed text, CardShape and CardWindow for cards. DressCardFace joins
 * the latter two and also serves faces that already exist, such as slots.
 */
#include "content/menus/common/Displays.h"

#include "content/menus/common/Pieces.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/objects/Scene.h"
#include "engine/picture/Display.h"
#include "framework/text/persian/Persian.h"
#include "framework/text/persian/PersianText.h"
#include "framework/ui/lists/SequentialLayoutGroup.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/menus/warcards/WarcardItem.h"
#include "game/widgets/texts/SmallTexts.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr int BigPortrait = 640; // pixels
constexpr TextLook Remark{.style = TextStyle::Small, .color = Hue::Muted, .side = Side::End};

// If a text is too long for its field, shows its end, so that the player sees what he types. In Persian the end is on
// the left.
class ShowsItsEnd : public CanvasComponent {
public:
    void LateStep() override {
        auto& label = object().Need<Label>();
        // A text of 420 in a field of 300 is cut: Latin letters are then aligned to the right,
        // Persian ones to the left. A text that fits is aligned to the side where reading begins,
        // whatever its letters.
        const bool isCut = label.preferredSize().x > rect().width();
        const bool toTheLeft = isCut ? Persian::HasLetters(label.text()) : !ReadsBackwards(object());
        label.setAlignment(toTheLeft ? Alignment::MiddleLeft : Alignment::MiddleRight);
    }
};

// Gives a card the shape of three by four, as large as its parent allows.
class CardShape : public CanvasComponent {
public:
    // Sets the size at once, so that the card isn't without one until the first LateStep.
    void Enabled() override { LateStep(); }
    void LateStep() override {
        const Vector2 room = rect().parent() ? rect().parent()->size() : Vector2::Zero;
        // The scarcer direction decides: a parent of 300 by 200 gives min(100, 50) = 50 and so a
        // card of 150 by 200. Without a parent the size is zero.
        rect().setSize(Vector2(3, 4) * Math::Min(room.x / 3, room.y / 4));
    }
};

// Fits the card's image into its frame. A picture made for the card has the card's shape. A portrait is square: it gets
// the height of the window, is cut at the sides, and the rim is drawn over it. The question mark is square, too, but
// stays within the window.
class CardWindow : public CanvasComponent {
public:
    // Measured on a card of 120 by 160, the window goes from 10 to 110 across and from 9 to 144
    // down, so it is 100 by 135.
    static constexpr Spot Field{{10 / 120.0f, 110 / 120.0f}, {9 / 160.0f, 144 / 160.0f}}; // of the card

    Ref<WarcardInfo> face;
    Ref<Image> rim;
    Ref<Image> shade; // in slots: behind a picture made for the card, which is transparent while the slot is locked

    // Runs in each frame, because the picture and the entity of the face are changed by others,
    // who don't tell this component. Without a sprite the image gets the area of the whole card.
    void LateStep() override {
        const Ref<Sprite> shown = face->icon->sprite();
        const bool isSquare = shown && shown->size().x == shown->size().y;
        // Both the portrait and the question mark are square. What tells them apart is that a
        // portrait belongs to an entity.
        const bool isPortrait = isSquare && face->entity();
        // The mask must be off for a picture made for the card, since that one reaches beyond the
        // window and would lose its edges.
        object().Need<Mask>().setEnabled(isPortrait);
        if (shade) shade->setEnabled(!isPortrait);
        // A picture made for the card gets the rim in slots only. The rim needs an entity, and
        // MatchRim relies on that when it is given the entity's type.
        rim->setEnabled(face->entity() && (isPortrait || shade));
        if (rim->enabled()) MatchRim(face->entity()->type);
        // 1.35 of the window's width of 100 is 135, its height, so the portrait stays square.
        // Beginning at -0.175 centers it.
        const Rect area = isPortrait ? Rect(-0.175f, 0, 1.35f, 1) : isSquare ? Rect(0.1f, 0, 0.8f, 1) : WholeCard();
        face->icon->rect().Set(area.min(), area.max(), {}, {});
    }

private:
    void MatchRim(WarcardType tier) {
        rim->setColor(face->background->color());
        // The color is copied in each frame, but the sprite is looked up only when the tier has
        // changed. `exchange` stores the new tier and returns the old one.
        if (std::exchange(tier_, tier) == tier) return;
        // Tiers other than bronze and gold use the silver rim, which then takes on the
        // background's color.
        const bool ownMetal = tier == WarcardType::Bronze || tier == WarcardType::Gold;
        const auto metal = static_cast<size_t>(ownMetal ? tier : WarcardType::Silver);
        rim->setSprite(Pictures::Icon(std::string(WarcardTypeNames[metal]) + "Rim"));
    }

    static Rect WholeCard() { // as a share of the window
        // The window's shares are turned round to express the card in terms of the window: it
        // begins at -10 / 100 = -0.1 across and, counted from the bottom, at -16 / 135 = -0.119,
        // and is 1.2 wide and 1.185 high.
        const float width = Field.across.endShare - Field.across.beginShare;
        const float height = Field.down.endShare - Field.down.beginShare;
        return {-Field.across.beginShare / width, (Field.down.endShare - 1) / height, 1 / width, 1 / height};
    }

    // Must match the rim that DressCardFace sets at first. Otherwise a card of this tier would
    // keep the wrong rim, as no change would be noticed.
    WarcardType tier_ = WarcardType::Silver;
};

// The direction of the row is reversed, since the lit stars are its last ones but must be where reading begins.
template <class Stars>
Stars& AddStarsOf(Object& parent, const Spot& spot, Side side) {
    Object& row = AddBox(AddLine(parent, spot, side), "Stars");
    row.Add<LayoutElement>();
    row.Add<TwoWay<SequentialLayoutGroup>>().TurnRound();
    Mirror::Add(row, Mirror::Of::Group);
    return row.Add<Stars>([](Stars& stars) { stars.starPrefab = &Templates::at("Menus/Star"); });
}

// Returns the image for the photograph, which is transparent until a screen sets it.
Image& AddItemPlate(Object& box, float footHeight) {
    // The order of the parts is their depth: the foot and the frame are added after the photograph
    // and lie over it.
    AddPlate(box, {}, Plates::Card(Hue::Neutral));
    Image& photograph = AddPicture(box, {Inside(4), Between(4, footHeight)}, Pictures::Icon("Transparent"));
    StandOnFoot(photograph);
    AddPlate(box, {{}, Bottom(0, footHeight)}, Plates::Foot(12), Hue::Ink.withAlpha(0.9f));
    AddPlate(box, Inset(1), Plates::Frame(11, 2), Hue::Lighter(Hue::Neutral, 0.3f));
    return photograph;
}

} // namespace

// ---- Values ----

Cost AddCost(Object& parent, const Spot& spot, const TextLook& look) {
    Label& amount = AddValue(parent, spot, Pictures::Icon("Currency/Cash"), "", look);
    // The label and its icon share a parent, so the icon's image is found from there. CurrencyIcon
    // sits on that image, and the cash icon is just the start.
    return {amount.object().parent()->FindInChildren<Image>()->object().Add<CurrencyIcon>(), amount};
}

TimerText& AddTimer(Object& parent, const Spot& spot, const TextLook& look) {
    return AddValueOf<TimerText>(parent, spot, Pictures::Icon("Value/Time"), look,
                                 [](TimerText& timer) { timer.realtime = true; });
}

Gauge AddGauge(Object& parent, const Spot& spot, const Color& color) {
    Bar& bar = AddBar(parent, spot, 0, {.color = color});
    Label& text = AddLabel(bar.object(), {{}, Middle(28)}, "", {.style = TextStyle::Small, .outlined = true});
    return {*bar.fill, text};
}

Statistic AddStatistic(Object& parent, const Spot& spot, const Picture& icon) {
    constexpr float ValueWidth = 150;
    Object& well = AddWell(parent, spot);
    well.name = "Statistic";
    AddPicture(well, {Start(10, 36), Middle(36)}, icon);
    // The caption leaves the last 150 and a gap to the value, and wraps when it is longer than
    // that.
    return {
        AddLabel(well, {Between(56, Gap + ValueWidth)}, "", {.color = Hue::Muted, .side = Side::Start, .wraps = true}),
        AddLabel(well, {End(Gap, ValueWidth)}, "", {.style = TextStyle::Value, .side = Side::End})};
}

Label& AddCaptioned(Object& parent, const Span& across, const char* key, const char* icon) {
    // The caption takes the well from 4 to 34, and the value gets the rest below it.
    Object& well = AddWell(parent, {across});
    AddText(well, {Inside(6), Top(4, 30)}, Key{key}, {.color = Hue::Muted});
    return AddValue(well, {{}, Between(34, 4)}, Pictures::Icon(icon), "");
}

// ---- Texts and inputs ----

// Adds a second label in the place of the field's own one, which it hides.
Framework::PersianText& AddShaping(InputField& field) {
    Label& shown = AddPlayerText(*field.label->object().parent(), "Shaped", {Inside(PanelPadding - Gap)});
    // With best fit, a long text would shrink instead of being cut, and ShowsItsEnd would have
    // nothing to do.
    shown.setBestFit(false);
    shown.object().Add<ShowsItsEnd>();
    return field.object().Add<Framework::PersianText>([&](Framework::PersianText& text) {
        // The field's own label stays the source and keeps the text as typed. The second label
        // gets the converted text, in which letters are joined for display.
        text.source = field.label;
        text.converted = &shown;
    });
}

void AddTextCounter(Object& parent, const Spot& spot, InputField& field) {
    AddTextOf<TextCounter>(parent, spot, Remark, [&](TextCounter& counter) {
        // Counts the field's own text and not the converted one. The limit is read from the field
        // here, so set it before adding the counter.
        counter.text = field.label;
        counter.maxCharacter = field.limit;
    });
}

OptionBox& AddOptionBox(Object& parent, std::string name, const Spot& spot, std::vector<std::string> keys) {
    Object& box = AddBox(parent, std::move(name), spot);
    // The well leaves SmallButton and 6 more on both sides, where the arrows go.
    Label& label = AddLabel(AddWell(box, {Inside(SmallButton + 6), Inside(4)}), {Inside(6)}, "", ValueLook);
    OptionBox& options = box.Add<OptionBox>([&](OptionBox& each) {
        // `keys` is moved out here and is empty afterwards. With `localized` set, the options are
        // keys of texts and not the texts themselves.
        each.options = std::move(keys);
        each.optionLabel = &label;
        each.localized = true;
    });
    AddArrowButton(box, "Previous", {Start(0, SmallButton)}, Side::Start).clicked.Wire(&options, &OptionBox::Left);
    AddArrowButton(box, "Next", {End(0, SmallButton)}, Side::End).clicked.Wire(&options, &OptionBox::Right);
    return options;
}

Object& AddSpinner(Object& parent, const Spot& spot) {
    Object& box = AddBox(parent, "Loading", spot);
    DressSpinner(box);
    return box;
}

// ---- Players, units and cards ----

SoldierIconLoader& AddSoldierPortrait(Object& parent, const Spot& spot, IconPose pose, const Color& color) {
    Object& image = AddPortrait(parent, spot, nullptr, color).object();
    return image.Add<SoldierIconLoader>([&](SoldierIconLoader& loader) {
        loader.pose = pose;
        if (pose == IconPose::Big) loader.smallestSize = BigPortrait;
        // The color has a second meaning: Hue::Danger also makes the loader show the soldier as an
        // enemy.
        loader.asEnemy = color == Hue::Danger;
    });
}

void SharpenPortrait(SoldierIconLoader& loader) {
    // Screens up to 1200 high keep what AddSoldierPortrait chose. Above that, both the pose and
    // the size are replaced: a height of 1440 asks for at least 360 pixels.
    if (Display::height() <= 1200) return;
    loader.pose = IconPose::BindPose;
    loader.smallestSize = Display::height() / 4;
}

StarContainer& AddStarRow(Object& parent, const Spot& spot, Side side) {
    return AddStarsOf<StarContainer>(parent, spot, side);
}

StarContainerWithBar& AddTierStars(Object& parent, const Spot& spot, Side side) {
    auto& stars = AddStarsOf<StarContainerWithBar>(parent, spot, side);
    stars.barPrefab = &Templates::at("Menus/Star bar");
    return stars;
}

WarcardInfo& AddCardFace(Object& parent, const Spot& spot, CardKind kind) {
    auto& face = AddBox(parent, "Card face", spot).Add<WarcardInfo>();
    DressCardFace(face, kind);
    return face;
}

// Nests a room, the card in it and the card's window, and fills in the fields of the face. A large
// face leaves 36 + 130 = 166 below the card for its name and description; on a small one these two
// fields aren't set.
void DressCardFace(WarcardInfo& face, CardKind kind) {
    constexpr float NameHeight = 36, TextHeight = 130;
    const bool large = kind == CardKind::Large;
    Object& box = face.object();
    Object& room = AddBox(box, "Room", {{}, Between(0, large ? NameHeight + TextHeight : 0)});
    // The size of zero is a start: CardShape sets it from the room.
    Object& card = AddBox(room, "Card", {Middle(0), Middle(0)});
    card.Add<CardShape>();
    face.background = &AddPicture(card, {}, Pictures::Of(WarcardType::Silver));
    Object& field = AddBox(card, "Field", CardWindow::Field);
    field.Add<Mask>();
    auto& window = field.Add<CardWindow>();
    // A face that is a slot is recognized by its type. The shade must be added before the icon to
    // lie behind it.
    if (dynamic_cast<WarcardSlot*>(&face)) window.shade = &AddPlate(field, {}, Plates::Solid(), Hue::Ink);
    face.icon = &AddPicture(field, {}, nullptr);
    face.icon->object().Add<SoldierIconLoader>();
    window.face = &face;
    // Belongs to the card and not to the field, so the mask doesn't cut it, and comes after the
    // field to lie over the portrait.
    window.rim = &AddPicture(card, {}, Pictures::Icon("SilverRim"));
    if (!large) return;
    face.name = &AddLabel(box, {{}, Bottom(TextHeight, NameHeight)}, "", ValueLook);
    face.description = &AddLabel(box, {{}, Bottom(0, TextHeight)}, "", {.color = Hue::Muted, .wraps = true});
}

EnemyUnitItem& DressEnemyUnit(Object& row) {
    // The portrait ends at 100, so the words begin 12 after it. The name is on the upper line; the
    // lower one is shared by the level, 120 wide, and the stars.
    constexpr float Indent = 112, LevelWidth = 120;
    auto& item = row.Add<EnemyUnitItem>();
    item.icon = &AddPortrait(row, {Start(10, 90), Inside(10)}, Pictures::Icon("Transparent"), Hue::Neutral);
    item.name =
        &AddLabel(row, {Between(Indent, Gap), Middle(32, -16)}, "", {.style = TextStyle::Value, .side = Side::Start});
    item.level = &AddLabel(row, {Start(Indent, LevelWidth), Middle(30, 17)}, "", CaptionLook);
    item.stars = &AddStarRow(row, {Between(Indent + LevelWidth, Gap), Middle(24, 17)}, Side::End);
    return item;
}

ArmyInfo& AddArmyInfo(Object& parent, const Spot& spot) {
    auto& info = AddBox(parent, "Unit", spot).Add<ArmyInfo>();
    info.icon = &AddItemPlate(info.object(), 26);
    // Stars of 16 at a height of 5 are centered in the foot of 26.
    info.stars = &AddStarRow(info.object(), {{}, Bottom(5, 16)});
    return info;
}

WeaponInfo& AddWeaponInfo(Object& parent, const Spot& spot) {
    constexpr float FootHeight = 50; // for two lines
    auto& info = AddBox(parent, "Weapon", spot).Add<WeaponInfo>();
    info.icon = &AddItemPlate(info.object(), FootHeight);
    info.name =
        &AddLabel(info.object(), {Inside(6), Bottom(1, FootHeight)}, "", {.style = TextStyle::Small, .wraps = true});
    info.level = &AddLabel(info.object(), {End(10, 90), Top(6, 28)}, "", {TextStyle::Small, Hue::Go, Side::End, true});
    return info;
}

} // namespace Olvex::Content::Menus
