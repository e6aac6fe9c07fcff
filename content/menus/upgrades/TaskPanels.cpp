#include "content/menus/upgrades/TaskPanels.h"

#include "content/menus/common/Stirs.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Plates.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Menus {

CostButton AddCostButton(Object& parent, std::string name, const Spot& spot, Tone tone, const Key& key) {
    constexpr float Width = 164, Rim = 12;
    constexpr Spot Tag{End(Rim, Width), {0.18f, 0.82f}};
    Button& button = AddBareButton(parent, std::move(name), spot, tone);
    Object& face = FaceOf(button);
    AddText(face, {Between(Gap, Width + Rim + 4)}, key, TextOn(tone, TextStyle::Title));
    AddPlate(face, Tag, Plates::Flat(8), Hue::Ink.withAlpha(0.85f));
    return {button, AddCost(face, Tag)};
}

TaskPanelParts AddTaskPanel(Object& box) {
    constexpr float DeliverWidth = 132;
    auto& panel = box.Add<Game::TaskPanel>();

    Object& running = AddBox(box, "Running");
    Object& well = AddWell(running, {Between(0, DeliverWidth + 8)});
    panel.state = &AddLabel(well, {Inside(8), Between(4, 30)}, "", {.wraps = true});
    panel.progress = &AddGauge(well, {Inside(Gap), Bottom(14, ThinBar)}, Hue::Go).fill;

    Button& deliver = AddBareButton(running, "Deliver now", {End(0, DeliverWidth)}, Tone::Buy);
    AddText(FaceOf(deliver), {Inside(8), Top(6, 30)}, Key{"DeployNow"}, TextOn(Tone::Buy, TextStyle::Body));
    panel.price =
        &AddValue(FaceOf(deliver), {Inside(8), Bottom(6, 38)}, Pictures::Icon("Currency/Gold"), "", TextOn(Tone::Buy));

    Object& due = AddBox(box, "Due");
    Button& activate = Keyed(AddButton(due, "Activate", {}, Tone::Go, "", TextStyle::Title), Key{"Activate"});
    AddShine(FaceOf(activate), Inset(4));

    running.setActive(false);
    due.setActive(false);
    return {panel, running, deliver, due, activate};
}

} // namespace Olvex::Content::Menus
