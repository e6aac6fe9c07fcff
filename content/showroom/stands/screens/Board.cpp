/*
 * Lays out a captioned grid of named panels on a canvas, filled row by row, and hands out the
 * inner box of each one.
 */
#include "content/showroom/stands/screens/Board.h"

#include "content/showroom/screens/ScreenSheet.h"
#include "content/showroom/stands/modules/Exhibition.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content {

Board::Board(const std::string& title, const std::string& hint, int columns, int rows)
    : canvas(ScreenSheet().canvas),
      cells(AddBox(canvas, "Cells", {Inside(Margin), Between(104, Margin)})),
      columns_(columns),
      rows_(rows) {
    cells.Add<KeepsSides>();
    MakeCaption(title, hint);
}

Object& Board::Next(const std::string& name) {
    // With 3 columns the fourth call finds made_ at 3 and gets column 0, row 1. Calls beyond
    // columns times rows would land below the grid.
    const int column = made_ % columns_, row = made_ / columns_;
    ++made_;
    Object& panel = AddPanel(cells, name, {Share(column, columns_), Share(row, rows_)});
    AddLabel(panel, {Inside(12), Top(4, 30)}, name, {.style = TextStyle::Small, .color = Hue::Muted}).setMinFontSize(8);
    return AddBox(panel, "Cell", {Inside(PanelPadding), Between(36, 8)});
}

} // namespace Olvex::Content
