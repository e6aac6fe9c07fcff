/*
 * Shows six kinds of panels in one grid, with bars between them that can be dragged. AddTracks
 * alternates wide tracks and narrow ones, so the exhibits stand at even rows and columns and the
 * splitters at odd ones. AddExhibit makes a panel of the type its fill function takes and lets
 * that function add the children. The indices and spans in BuildPanels and AddSplitter depend on
 * the number of tracks and must change with it.
 */
#include "content/pictures/Hues.h"
#include "content/showroom/ToolPage.h"
#include "content/showroom/stands/toolkit/Stands.h"
#include "engine/objects/Object.h"
#include "framework/ui/gui/panels/GridSplitter.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using GUI::GridUnitType;
using GUI::Orientation;

constexpr Color Colors[] = {Hue::Plain, Hue::Explosive, Hue::Buy, Hue::Offer, Hue::Defender, Hue::Shooter};

GUI::Box& AddBox(GUI::Panel& panel, const std::string& text, float width = 90, float height = 34) {
    auto& box = panel.controls().Add<GUI::Box>();
    box.content.text = text;
    // The new box is already counted, so the first one in a panel takes the second color. The
    // remainder wraps around: the sixth box takes the first color.
    box.setStyle(ToolStyle(Colors[panel.controls().count() % std::size(Colors)]));
    box.setWidth(width);
    box.setHeight(height);
    box.setMargin(2);
    return box;
}

// ---- Six panels ----

void FillCanvas(GUI::CanvasPanel& panel) {
    // Boxes start at 0, 42, 84 and 126 on both axes. A step is smaller than a box of 110 by 54, so
    // neighbors overlap.
    for (int i = 0; i < 4; ++i) {
        const float step = static_cast<float>(i) * 42;
        AddBox(panel, "At " + std::to_string(i * 42)).setPosition({step, step, 110, 54});
    }
}

// The order of the children decides the layout, since each takes its edge from the space that is
// still free. Top gets the full width, the sides get the height below it, and Bottom gets only the
// width between them. The last box has no dock of its own and fills what remains.
void FillDock(GUI::DockPanel& panel) {
    AddBox(panel, "Top").setDock(GUI::Dock::Top);
    AddBox(panel, "Left", 70).setDock(GUI::Dock::Left);
    AddBox(panel, "Right", 70).setDock(GUI::Dock::Right);
    AddBox(panel, "Bottom").setDock(GUI::Dock::Bottom);
    AddBox(panel, "The rest");
}

void FillStack(GUI::StackPanel& panel) {
    using enum GUI::HorizontalAlignment;
    AddBox(panel, "Left", 110).setHorizontalAlignment(Left);
    AddBox(panel, "Center", 110).setHorizontalAlignment(Center);
    AddBox(panel, "Right", 110).setHorizontalAlignment(Right);
    AddBox(panel, "Stretch").setHorizontalAlignment(Stretch);
}

void FillWrap(GUI::WrapPanel& panel) {
    for (const char* word : {"What", "finds", "no", "room", "in", "a", "line", "begins", "the", "next", "one"}) {
        // The width grows with the word, from 34 for "a" to 84 for "begins", so that lines break
        // at uneven places.
        AddBox(panel, word, 24 + 10 * static_cast<float>(std::string_view(word).size()));
    }
}

void FillUniform(GUI::UniformGrid& panel) {
    panel.setRows(3);
    panel.setColumns(3);
    // The four boxes take 2, 2, 4 and 1 cells, which covers the nine cells exactly once.
    AddBox(panel, "Two cells").SetCell(0, 0, 1, 2);
    AddBox(panel, "Two").SetCell(0, 2, 2);
    AddBox(panel, "Four cells").SetCell(1, 0, 2, 2);
    AddBox(panel, "One").SetCell(2, 2);
}

void FillGrid(GUI::GridPanel& panel) {
    // The first column takes the width of its content. The other two share the rest as 1 to 2, so
    // 300 left over would become 100 and 200.
    panel.columnDefinitions().Add(GUI::GridLength::Auto);
    panel.columnDefinitions().Add(1, GridUnitType::Star);
    panel.columnDefinitions().Add(2, GridUnitType::Star);
    panel.rowDefinitions().Add(40);
    panel.rowDefinitions().Add(1, GridUnitType::Star);
    const char* names[][3] = {{"40 high", "", ""}, {"Fitted", "1 share", "2 shares"}};
    for (int row = 0; row < 2; ++row) {
        for (int column = 0; column < 3; ++column) AddBox(panel, names[row][column], 80).SetCell(row, column);
    }
}

// ---- The grid of panels, with bars between them ----

template <class Kind>
void AddExhibit(GUI::GridPanel& grid, int row, int column, const char* title, void (*fill)(Kind&)) {
    // The box is a separate control in the same cell and serves as the background of the exhibit.
    auto& back = grid.controls().Add<GUI::Box>();
    back.setStyle(ToolStyle(Hue::Night));
    back.SetCell(row, column);
    auto& cell = grid.controls().Add<GUI::DockPanel>();
    cell.SetCell(row, column);
    cell.setPadding({12, 6, 12, 12});
    AddText(cell, title, ToolText::Heading, 34);
    // Added after the heading, so the panel gets the space the heading leaves in the cell.
    fill(cell.controls().template Add<Kind>());
}

void AddSplitter(GUI::GridPanel& grid, Orientation orientation, int index) {
    auto& bar = grid.controls().Add<GUI::GridSplitter>();
    bar.setStyle(ToolStyle(Hue::Line));
    bar.orientation = orientation;
    // Narrow tracks are 10 wide, and a margin of 3 on both sides leaves a line of 4.
    bar.setMargin(orientation == Orientation::Vertical ? GUI::Thickness(3, 0) : GUI::Thickness(0, 3));
    // The spans cover the whole grid: 3 rows for an upright bar and 5 columns for a level one.
    if (orientation == Orientation::Vertical) bar.SetCell(0, index, 3);
    if (orientation == Orientation::Horizontal) bar.SetCell(index, 0, 1, 5);
}

// Puts a narrow track before each wide one but the first, so 3 wide tracks make 5 in all, with the
// narrow ones at 1 and 3.
void AddTracks(GUI::DefinitionCollection& definitions, int count, float least) {
    for (int i = 0; i < count; ++i) {
        if (i > 0) definitions.Add(10);
        // The least length keeps an exhibit from being squeezed away when a bar is dragged.
        definitions.Add(1, GridUnitType::Star).setMinLength(least);
    }
}

} // namespace

void BuildPanels() {
    MakeNightSky();
    // A plain ToolPage is enough here, because nothing on the page calls back into it. Its frame
    // is therefore set from outside and not in a Started of its own.
    auto& page = Object::Make("Panels").Add<ToolPage>();
    page.frame = std::make_shared<GUI::Frame>("Panels");
    AddHeading(*page.frame, "Panels", "Drag the bars between them: the children find their places anew.");
    auto& grid = page.frame->controls().Add<GUI::GridPanel>();
    grid.setRow(1);
    AddTracks(grid.columnDefinitions(), 3, 240);
    AddTracks(grid.rowDefinitions(), 2, 160);
    AddExhibit(grid, 0, 0, "Canvas", &FillCanvas);
    AddExhibit(grid, 0, 2, "Dock", &FillDock);
    AddExhibit(grid, 0, 4, "Stack", &FillStack);
    AddExhibit(grid, 2, 0, "Wrap", &FillWrap);
    AddExhibit(grid, 2, 2, "Uniform grid", &FillUniform);
    AddExhibit(grid, 2, 4, "Grid", &FillGrid);
    AddSplitter(grid, Orientation::Horizontal, 1);
    for (const int column : {1, 3}) AddSplitter(grid, Orientation::Vertical, column);
}

} // namespace Olvex::Content
