/*
 * Registers the templates and the colour bank that other screens look up by name, and offers the
 * helpers that build parts of them. RegisterPieces stores the build functions under their names,
 * and each function dresses the empty root object it is given. It must run before a screen asks
 * for one of these templates, as the e-mail panel and the icon host do with the spinner.
 */
#include "content/menus/common/Pieces.h"

#include "content/Templates.h"
#include "content/menus/common/Displays.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Widgets.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/colors/ColorBank.h"
#include "framework/ui/motion/FadingCanvas.h"
#include "game/widgets/controls/InfoButton.h"
#include "game/widgets/icons/Colors.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/items/WarcardInfo.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Menus {

namespace {

class Spinning : public Component {
public:
    // The angle follows from the clock and isn't summed up, so a slow frame doesn't delay the turn
    // and all spinners show the same angle. With 300 degrees a second, one turn takes 1.2 seconds.
    void FrameStep() override { place().setLocalRotation(Quaternion::Euler(0, 0, -300 * Time::realNow())); }
};

void BuildSpinner(Object& root) {
    root.Add<CanvasRect>();
    DressSpinner(root);
}

void BuildStar(Object& root) {
    auto& star = root.Add<Image>();
    star.setSprite(Pictures::Icon("Star"));
    star.setKeepsAspect(true);
    // A tap on a star should reach the button or row behind it.
    star.catchesTouches = false;
    root.Add<Game::OnOffStar>();
}

void BuildStarBar(Object& root) {
    root.Add<CanvasRect>();
    // The bar takes the middle half of the height, from 0.25 to 0.75. The StarBar gets the whole
    // bar as its content and the fill separately, so it can hide the one and change the other.
    Bar& bar = AddBar(root, {Inside(2), {0.25f, 0.75f}}, 0, {.color = Hue::Gold});
    auto& starBar = root.Add<Game::StarBar>();
    starBar.content = &bar.object();
    starBar.fill = bar.fill;
}

void BuildInfoPopup(Object& root) {
    constexpr float TitleHeight = 36;
    root.Add<CanvasRect>().setSize({420, 220});
    AddFading(root);
    // The popup begins in the middle of its button. The panel begins further down, so that it doesn't cover the button.
    Object& panel = AddBox(root, "Panel", {{}, Between(SmallButton / 2, 0)});
    // This dark plate stops touches from reaching the widgets under the popup. The plate on top of
    // it gives the panel its look.
    AddPlate(panel, {}, Plates::Flat(16), Hue::Night).catchesTouches = true;
    AddPlate(panel, {}, Plates::Panel(Hue::Panel, Hue::Chosen));
    auto& popup = root.Add<Game::InfoPopup>();
    popup.title = &AddKey(AddLabel(panel, {Inside(), Top(Gap, TitleHeight)}, "", {.style = TextStyle::Value}), "");
    // Begins where the title ends, a gap and 36 below the panel's top, so a change of TitleHeight
    // moves the description along.
    const Spot below{Inside(), Between(Gap + TitleHeight, Gap)};
    popup.description = &AddKey(AddLabel(panel, below, "", {.wraps = true}), "");
}

// Used for both sizes of card. The size must suit the kind: 96 by 128 is three by four, and 276 by
// 370 is the least that a large face needs.
void BuildCardFace(Object& root, const Vector2& size, CardKind kind) {
    root.Add<CanvasRect>().setSize(size);
    DressCardFace(root.Add<Game::WarcardInfo>(), kind);
}

void BuildSpotlight(Object& root) {
    root.Add<CanvasRect>();
    AddPlate(root, {}, Plates::Frame(10, 4), Hue::Chosen);
}

// The ids begin with 1, since 0 stands for "no id": such a key is found by its name.
void BuildColorBank(Framework::ColorBank& bank) {
    for (const auto& [name, colors] : Game::Colors::ByName) {
        bank.colors.push_back({bank.GetNewColorId(), std::string(name), colors});
    }
}

} // namespace

void RegisterPieces() {
    Assets::Register<Framework::ColorBank>(Framework::ColorBank::AssetName, BuildColorBank);
    RegisterTemplate("Menus/Spinner", BuildSpinner);
    RegisterTemplate("Menus/Star", BuildStar);
    RegisterTemplate("Menus/Star bar", BuildStarBar);
    RegisterTemplate("Menus/Info popup", BuildInfoPopup);
    RegisterTemplate("Menus/Card face", [](Object& root) { BuildCardFace(root, {96, 128}, CardKind::Small); });
    RegisterTemplate("Menus/Large card face", [](Object& root) { BuildCardFace(root, {276, 370}, CardKind::Large); });
    RegisterTemplate("Menus/Spotlight", BuildSpotlight);
}

// Adds three components that work together, so call it once for an object. The start value 0 keeps
// the object invisible until it is faded in, which takes 0.2 seconds, as does fading out.
void AddFading(Object& object) {
    object.Add<CanvasGroup>();
    auto& fading = object.Add<Framework::Fading>();
    fading.startValue = 0;
    fading.fadeInTime = fading.fadeOutTime = 0.2f;
    fading.realtime = true;
    object.Add<Framework::FadingCanvas>();
}

void DressSpinner(Object& box) {
    // Leaves a quarter free on each side, so the sign is half as wide and high as the box.
    constexpr Span middle{0.25f, 0.75f};
    Image& sign = AddPicture(box, {middle, middle}, Pictures::Icon("Sign/Loading"));
    sign.setColor(Hue::Muted);
    sign.object().Add<Spinning>();
}

Framework::LocalizedText& AddKey(Label& label, std::string key) {
    // The key is moved inside the function, and the function refers to this call's parameter. So
    // it relies on running once, before Add returns.
    return label.object().Add<Framework::LocalizedText>([&](Framework::LocalizedText& text) {
        text.key = std::move(key);
        // No font is chosen here, so that the label keeps the one its TextLook gave it.
        text.fontId = -1;
    });
}

} // namespace Olvex::Content::Menus
