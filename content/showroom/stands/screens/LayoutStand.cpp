/*
 * Shows layout groups and sizes that depend on the screen, one example to a cell. The first cells
 * get a group component and a number of coloured plates, which the group arranges. The later ones
 * get a component with a factor of the screen's size, so they change when the window does. The
 * last cell moves a plate through AdOffset, whose on or off state is static and so is shared
 * beyond this board; Advertising switches it and puts it back to off when it is destroyed.
 */
#include "content/showroom/stands/screens/Board.h"
#include "content/showroom/stands/screens/Stands.h"
#include "engine/canvas/layout/GridGroup.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "framework/ui/layout/FitLayouts.h"
#include "framework/ui/layout/FixedLayouts.h"
#include "framework/ui/layout/ScreenAdapters.h"
#include "framework/ui/layout/ScreenShape.h"
#include "framework/ui/localized/LocalizationResolutionCheck.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;

namespace Olvex::Content {

namespace {

void AddPlates(Object& group, int count) {
    // Plates with an even index are gold and the others have the second colour, so neighbours can
    // be told apart: three plates give Gold, Chosen, Gold.
    for (int i = 0; i < count; ++i) AddPlate(group, {}, Plates::Flat(8), i % 2 ? Hue::Chosen : Hue::Gold);
}

// ---- Groups ----

template <class Group>
void ShowGroup(Object& cell, int count) {
    // The group component goes on the cell itself, because the plates it is to arrange are the
    // cell's direct children.
    cell.Add<Group>();
    AddPlates(cell, count);
}

void ShowShares(Object& cell) {
    ShowGroup<HorizontalFitLayoutGroup>(cell, 3);
    // Relies on ShowGroup having made the plates, as front needs at least one child. Only the
    // first plate gets this flexible width, which makes the shares unequal.
    cell.children().front()->Add<LayoutElement>().setFlexibleWidth(2);
}

void ShowColumns(Object& cell) {
    cell.Add<GridGroup>().setSpacing({6, 6});
    auto& columns = cell.Add<FixedGridLayoutColumn>();
    columns.columns = 5;
    columns.heigthRatio = 0.8f;
    // Eight plates don't fill five columns evenly, so the cell also shows a row that is not full:
    // 5 and 3.
    AddPlates(cell, 8);
}

void ShowRows(Object& cell) {
    auto& grid = cell.Add<GridGroup>();
    grid.setSpacing({6, 6});
    // The grid fills downwards first, which suits a fixed number of rows: eight plates in three
    // rows make columns of 3, 3 and 2.
    grid.setDirection(Axis::Vertical);
    auto& rows = cell.Add<FixedGridLayoutRow>();
    rows.rows = 3;
    rows.widthRatio = 1.5f;
    AddPlates(cell, 8);
}

// ---- Sizes that follow the screen ----

void ShowFont(Object& cell) {
    Label& label = AddLabel(cell, {}, "Aa", {.style = TextStyle::Title});
    // Best fit would choose a font size by itself and compete with the component below.
    label.setBestFit(false);
    label.object().Add<DynamicTextFontSize>().screenFactor = 0.3f;
}

void ShowLine(Object& cell) {
    Object& group = AddBox(AddWell(cell, {}), "Line");
    group.Add<RowGroup>();
    group.Add<DynamicLayoutGroupPadding>().screenFactor = 0.1f;
    group.Add<DynamicLayoutGroupSpace>().screenFactor = 0.05f;
    // The second plate has twice the factor of the first, so it asks for twice the width on any
    // screen.
    for (const float width : {0.03f, 0.06f}) {
        Object& plate = AddPlate(group, {}, Plates::Flat(8), Hue::Gold).object();
        // Comes before DynamicPreferredSize, so that the plate already has a layout element when
        // that component is added.
        plate.Add<LayoutElement>();
        plate.Add<DynamicPreferredSize>().screenWidthFactor = width;
    }
}

void ShowHeight(Object& cell) {
    Image& plate = AddPlate(cell, {Inside(40), Middle(20)}, Plates::Flat(8), Hue::Gold);
    plate.object().Add<DynamicItemHeight>([&](DynamicItemHeight& height) {
        // The component changes the plate it sits on, so the height of 20 given above is only a
        // start.
        height.target = &plate.rect();
        height.screenFactor = 0.4f;
    });
}

void ShowHandle(Object& cell) {
    AddSlider(cell, "Slider", {}, 0.5f).object().Add<DynamicHandleSize>().screenFactor = 0.3f;
}

class Advertising : public Component {
public:
    void Turn() { AdOffset::setIsEnable(!AdOffset::isEnable()); }
    // The state is static and would outlast this stand. Without the reset, other screens would go
    // on making room for advertisements.
    void Destroyed() override { AdOffset::setIsEnable(false); }
};

// A plate in the cell's lower half. It moves up while advertisements need room at the foot of the screen.
void ShowOffset(Object& cell) {
    Image& plate = AddPlate(cell, {{}, {0.5f, 1, 0, 0}}, Plates::Flat(8), Hue::Gold);
    auto& offset = plate.object().Add<AdOffset>();
    offset.offset = {0, 0.25f};
    AddButton(cell, "Advertise", {{}, Top(0, 56)}, Tone::Quiet, "Advertise")
        .clicked.Wire(&cell.Add<Advertising>(), &Advertising::Turn);
}

} // namespace

void BuildLayouts() {
    Board board("Layouts", "Change the window's size: what is Dynamic follows it.", 4, 3);
    // This goes on the canvas, as it concerns the whole screen and not one cell.
    board.canvas.Add<LocalizationResolutionCheck>();
    ShowGroup<GridFitLayoutGroup>(board.Next("GridFitLayoutGroup"), 4);
    ShowShares(board.Next("HorizontalFitLayoutGroup"));
    ShowGroup<VerticalFitLayoutGroup>(board.Next("VerticalFitLayoutGroup"), 3);
    ShowColumns(board.Next("FixedGridLayoutColumn"));
    ShowRows(board.Next("FixedGridLayoutRow"));
    ShowFont(board.Next("DynamicTextFontSize"));
    ShowLine(board.Next("DynamicPreferredSize"));
    ShowHeight(board.Next("DynamicItemHeight"));
    ShowHandle(board.Next("DynamicHandleSize"));
    ShowOffset(board.Next("AdOffset"));
}

} // namespace Olvex::Content
