/*
 * Lays out the game's pictures in captioned grids, one sheet for each family of pictures. A sheet
 * is a name and a function that makes a Grid, which owns the screen and counts its cells. Most
 * sheets let the grid look up pictures by the beginning of their names, while the warcards come
 * from a table and are drawn as whole cards. Columns and rows are chosen by hand for each sheet
 * and have to leave room for all its pictures.
 */
#include "content/catalogue/Table.h"
#include "content/showroom/screens/ScreenSheet.h"
#include "content/showroom/sheets/Families.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Widgets;

namespace {

// Fills the screen with cells, row by row, each above a small caption.
class Grid {
public:
    // A caption height of 0 means no captions, and the pictures then get the whole cell.
    Grid(int columns, int rows, float captionHeight = 14)
        : columns_(columns), rows_(rows), captionHeight_(captionHeight) {
        sheet_.canvas.Add<KeepsSides>();
    }

    // Gives the room for the next picture. With 14 columns, the cell with count 15 is in column 1
    // of row 1. Nothing stops the count at columns * rows, and cells beyond that land below the
    // last row.
    Object& Next(std::string_view caption) {
        Object& cell = AddBox(sheet_.canvas, "Cell",
                              {Share(count_ % columns_, columns_, Gap, 6), Share(count_ / columns_, rows_, Gap, 6)});
        ++count_;
        if (captionHeight_ == 0) return cell;
        Label& label = AddLabel(cell, {Inside(-3), Bottom(-2, captionHeight_)}, caption, {.color = Hue::Muted});
        label.setMinFontSize(7);
        // The caption hangs 2 below the cell, so its top is at captionHeight_ - 2, where the room
        // ends.
        return AddBox(cell, "Room", {{}, Between(0, captionHeight_ - 2)});
    }

    // Shows all pictures whose names begin like this. `onCards` puts each on a card, as the game does with photographs.
    void Show(const std::string& beginning, bool onCards = false) {
        for (const std::string& name : Pictures::Names(beginning)) {
            // Captions keep what follows the last slash or hyphen. Without either, npos + 1 wraps
            // to 0 and the whole name stays.
            Object& cell = Next(name.substr(name.find_last_of("/-") + 1));
            if (onCards) AddPlate(cell, Inset(1), Plates::Card(Hue::Neutral));
            AddPicture(cell, Inset(onCards ? 1 : 0), Pictures::Named(name));
        }
    }

private:
    ScreenSheet sheet_;
    int columns_;
    int rows_;
    float captionHeight_;
    int count_ = 0;
};

// The function runs after this call has returned, so it captures copies. `name` and the groups are
// beginnings of names: "VIP" needs no folder of its own.
Sheet Icons(const char* name, int columns, int rows, std::vector<std::string> groups) {
    return {name, [=] {
                Grid grid(columns, rows);
                for (const std::string& group : groups) grid.Show("Icons/" + group);
            }};
}

// The added slash keeps a kind to its own folder, so "Weapon" doesn't bring in "WeaponClass/" and
// "WeaponType/".
Sheet Photographs(const char* name, int columns, int rows, std::vector<std::string> kinds) {
    return {name, [=] {
                Grid grid(columns, rows);
                for (const std::string& kind : kinds) grid.Show("Icons/" + kind + "/", true);
            }};
}

void BuildLeagues() {
    Grid grid(7, 5);
    grid.Show("LeagueIcons/");
    grid.Show("Icons/BigVIP");
    grid.Show("Icons/Star");
    grid.Show("Icons/Division/");
    grid.Show("Icons/Place/");
    for (const char* tier : {"Bronze", "Silver", "Gold"}) grid.Show("Icons/" + std::string(tier) + "Pack");
}

void BuildWarcards() {
    Grid grid(13, 5);
    for (const Table::Row& row : Table("Warcards")) {
        AddWarcard(grid.Next(row.Get<std::string>("Name")), {}, Pictures::Icon("Warcard/" + row.id()),
                   row.OneOf<Game::WarcardType>("Type", Game::WarcardTypeNames));
    }
}

} // namespace

Sheets PictureSheets() {
    return {
        Icons("Icons", 14, 8,
              {"Arrow/", "Sign/", "Currency/", "VIP", "Value/", "Page/", "Category/", "WeaponClass/", "WeaponType/",
               "Setting/", "Benefit/"}),
        Icons("MoreIcons", 14, 7, {"Achievement/", "Accolade/", "Bonus/", "PowerBand/", "Ability/", "Pack/"}),
        {"Ranks", [] { Grid(10, 7).Show("Ranks/"); }},
        {"Leagues", &BuildLeagues},
        {"Emblems", [] { Grid(17, 9, 0).Show("Squads/"); }},
        {"Warcards", &BuildWarcards},
        Photographs("UnitPhotographs", 8, 6, {"Unit"}),
        Photographs("WeaponPhotographs", 9, 8, {"Weapon"}),
        Photographs("SoldierPhotographs", 10, 5, {"Soldier", "Helmet", "Glasses", "Accessory"}),
        Icons("MapPhotographs", 3, 2, {"Map/"}),
    };
}

} // namespace Olvex::Content
