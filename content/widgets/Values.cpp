/*
 * Builds the displays for amounts, prices, progress, stars, ranks and rewards out of boxes,
 * plates, pictures and labels. Number and Bar each keep a Run with a shown value and a target:
 * Show jumps to a value, RunTo only sets the target, and FrameStep moves the shown value on until
 * the run is done. Their value() reads the target, so it can be ahead of what is on the screen.
 */
#include "content/widgets/Values.h"

#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"
#include "content/widgets/Surfaces.h"
#include "framework/text/Format.h"

using namespace Engine;

namespace Olvex::Content::Widgets {

namespace {

constexpr float BadgeSize = 28;
constexpr float RewardPause = 0.08f; // seconds

Object& AddIconAndText(Object& parent, const Spot& spot, const Picture& icon, std::string_view text, TextLook look) {
    // The line takes over the caller's side, and the label is then centred within its own place.
    // `look` is a copy, so the caller's look keeps its side.
    Object& line = AddLine(parent, spot, std::exchange(look.side, Side::Middle));
    AddToLine(line, icon, 1.4f * static_cast<float>(FontOf(look.style, {}).maxFontSize));
    Label& label = AddToLine(line, text, look);
    label.setBestFit(true); // as wide as it needs, but no wider than the line
    label.setMinFontSize(SmallestOwnSize);
    return line;
}

Label& AddBadge(Object& parent, const Spot& spot, const Color& color, std::string_view text, const Color& textColor) {
    // The label goes directly into this box, because callers hide a badge by deactivating the
    // label's parent.
    Object& badge = AddBox(parent, "Badge", spot);
    AddPlate(badge, {}, Plates::Badge(color));
    return AddLabel(badge, {}, text, {.style = TextStyle::Small, .color = textColor});
}

} // namespace

// ---- Number ----

std::string Number::TextOf(int64_t value) { return Framework::Format::ConvertPrice(value); }

// The number sits on the label's own object, since Follow looks for the label there. Show replaces
// the label's text at once.
Number& Number::Add(Label& label, int64_t value) {
    auto& number = label.object().Add<Number>();
    number.Show(value);
    return number;
}

// The value is kept as a double, which is exact for whole numbers up to 2^53.
void Number::Show(int64_t value) {
    run_.JumpTo(static_cast<double>(value));
    Follow();
}

void Number::RunTo(int64_t value) { run_.HeadFor(static_cast<double>(value)); }

void Number::FrameStep() {
    if (run_.done()) return;
    run_.Advance();
    Follow();
}

void Number::Follow() { object().Need<Label>().setText(TextOf(std::llround(run_.shown()))); }

// ---- Bar ----

void Bar::Show(float value) {
    run_.JumpTo(Math::Clamp01(value));
    Draw();
}

void Bar::RunTo(float value) {
    run_.HeadFor(Math::Clamp01(value));
    // Draws at once, because the fill depends on the target too and must drop before the next
    // frame step.
    Draw();
}

void Bar::setGain(float share) {
    gain_ = share;
    Draw();
}

void Bar::FrameStep() {
    if (run_.done()) return;
    run_.Advance();
    Draw();
}

// The fill shrinks at once after a loss. Only the white part follows slowly.
void Bar::Draw() {
    // After a fall from 0.8 to 0.5, `shown` starts at 0.8: the fill gets 0.5 and the white part
    // 0.8, of which 0.5 to 0.8 stays visible. During a rise the fill follows `shown` and the white
    // part is 0.
    const auto shown = static_cast<float>(run_.shown());
    fill->setFillAmount(Math::Min(shown, value()));
    loss->setFillAmount(shown > value() ? shown : 0);
    // Counted from the target, not from the shown value, and cut off at the bar's end: 0.9 with a
    // gain of 0.3 gives 1.
    gain->setFillAmount(gain_ > 0 ? Math::Min(value() + gain_, 1) : 0);
}

// ---- Functions that add them ----

Label& AddValue(Object& parent, const Spot& spot, const Picture& icon, std::string_view text, const TextLook& look) {
    return *AddIconAndText(parent, spot, icon, text, look).FindInChildren<Label>();
}

PriceTag& AddPrice(Object& parent, const Spot& spot, const Picture& currency, int64_t amount, const TextLook& look) {
    // The text stays empty only until Number::Add writes the amount into the label below.
    Object& line = AddIconAndText(parent, spot, currency, "", look);
    auto& price = line.Add<PriceTag>();
    price.currency = line.FindInChildren<Image>();
    price.amount = &Number::Add(*line.FindInChildren<Label>(), amount);
    return price;
}

Image& AddFill(Object& bar, const Color& color, Side from) {
    Image& fill = AddPlate(bar, {}, Plates::Strip(color));
    fill.setKind(Image::Kind::Filled);
    fill.setFillOrigin(from == Side::End ? Image::FillOrigin::Right : Image::FillOrigin::Left);
    Mirror::Add(fill.object(), Mirror::Of::Fill);
    return fill;
}

Bar& AddBar(Object& parent, const Spot& spot, float value, const BarLook& look) {
    Object& box = AddBox(parent, "Bar", spot);
    AddPlate(box, {}, Plates::Solid(), Hue::Darker(Hue::Raised, 0.45f));
    auto& bar = box.Add<Bar>();
    // The order decides what covers what: the fill hides the lower part of the gain and the loss,
    // so only what goes beyond it can be seen.
    bar.gain = &AddFill(box, Hue::Gain, look.from);
    bar.loss = &AddFill(box, Hue::White, look.from);
    bar.fill = &AddFill(box, look.color, look.from);
    // Four steps give lines at 0.25, 0.5 and 0.75; one step gives none.
    for (int step = 1; step < look.steps; ++step) {
        const float share = static_cast<float>(step) / static_cast<float>(look.steps);
        AddPlate(box, {{share, share, -1, 1}}, Plates::Solid(), Hue::Ink.withAlpha(0.8f));
    }
    AddPlate(box, {}, Plates::BarFrame());
    // Must come after the three images are set, since Draw writes to all of them.
    bar.Show(value);
    return bar;
}

Object& AddStars(Object& parent, const Spot& spot, int lit, int count, Side side) {
    Object& line = AddLine(parent, spot, side, -2);
    for (int i = 0; i < count; ++i) {
        AddToLine(line, Pictures::Icon("Star"), 24).setColor(i < lit ? Color::White : Hue::Ink.withAlpha(0.7f));
    }
    return line;
}

Object& AddPlace(Object& parent, const Spot& spot, int place) {
    Object& box = AddBox(parent, "Place", spot);
    const bool hasMedal = place >= 1 && place <= 3;
    if (hasMedal) AddPicture(box, {}, Pictures::Icon("Place/" + std::to_string(place)));
    Number::Add(AddLabel(box, {}, "", {.style = TextStyle::Button, .outlined = hasMedal}), place);
    return box;
}

Label& AddCountBadge(Object& parent, std::string_view count) {
    return AddBadge(parent, {End(-BadgeOverhang, BadgeSize + 2), Top(-BadgeOverhang, BadgeSize)}, Hue::Danger, count,
                    Hue::White);
}

Label& AddWordBadge(Object& parent, const Spot& spot, std::string_view word) {
    return AddBadge(parent, spot, Hue::Go, word, Hue::Ink);
}

Object& AddReward(Object& parent, const Spot& spot, const Picture& picture, std::string_view amount, int index) {
    constexpr float caption = 34;
    Object& reward = AddBox(parent, "Reward", spot);
    // Rewards start 0.08 seconds apart: index 0 at once, index 2 after 0.16 seconds.
    Entrance::Add(reward, Entrance::Kind::Pop, RewardPause * static_cast<float>(index));
    Object& above = AddBox(reward, "Above", {{}, Between(0, caption)});
    // From -0.5 to 1.5 the rays are twice as large as the area and share its centre. They are
    // added before the picture so that they lie behind it.
    AddRays(above, {{-0.5f, 1.5f}, {-0.5f, 1.5f}});
    AddPicture(above, {}, picture);
    AddLabel(reward, {{}, Bottom(0, caption)}, amount, {.style = TextStyle::Button, .outlined = true});
    return reward;
}

} // namespace Olvex::Content::Widgets
