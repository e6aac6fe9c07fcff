/*
 * Builds one contact sheet with a sample of each shape that a model can be put together from. A
 * table pairs each caption with a function that adds one shape to a model; the loop takes the next
 * stand of the sheet for each entry and shows the finished model there. A new shape needs only a
 * new entry and enough room in the grid.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/SideColor.h"
#include "content/showroom/sheets/ContactSheet.h"
#include "content/showroom/sheets/Families.h"
#include "engine/objects/Object.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using namespace Palette;

// The basic shapes of which models are built.
void BuildShapes() {
    // The lambdas capture nothing, which lets them convert to the plain function pointers of this
    // table.
    const std::pair<const char*, void (*)(Model&)> shapes[] = {
        {"Block", [](Model& m) { m.Block({0, 0.5f, 0}, Vector3::One, Olive, 0.08f); }},
        {"Stack", [](Model& m) { m.Stack({{0, 0.7f, 0.5f}, {0.7f, 1, 0.7f}, {1.1f, 0.6f, 0.5f}}, Tan); }},
        {"Hull",
         [](Model& m) { m.Hull({{-0.7f, 0.3f, 0.3f, 0.6f}, {0, 0.9f, 0.9f, 0.5f}, {0.7f, 0.5f, 0.4f, 0.3f}}, Steel); }},
        {"Rod", [](Model& m) { m.Rod({-0.3f, 0.1f, 0}, {0.3f, 1.1f, 0}, 0.25f, 0.1f, Gunmetal); }},
        {"Lathe", [](Model& m) { m.Lathe({{0.25f, 0}, {0.5f, 0.5f}, {0.15f, 1}, {0.25f, 1.1f}}, Brass, 10); }},
        {"Slab",
         [](Model& m) { m.Slab({{-0.6f, 0}, {-0.6f, 1}, {0, 0.5f}, {0.6f, 0.7f}, {0.6f, 0}}, 0.4f, Wood, 0.05f); }},
        {"Lump", [](Model& m) { m.Lump({0, 0.5f, 0}, Vector3::One, Leather, 1, true); }},
        {"Sheet", [](Model& m) { m.Sheet({{-0.5f, 1.1f, 0}, {0.5f, 1.1f, 0}, {0, 0, 0.2f}}, Glass); }},
        {"Side", [](Model& m) { m.Block({0, 0.5f, 0}, Vector3::One, Side, 0.08f); }},
        {"Glow", [](Model& m) { m.Lump({0, 0.5f, 0}, Vector3::One, Hazard.glowing(), 2); }},
    };
    // Five columns and two rows give just the ten places that the table needs.
    ContactSheet sheet(5, 2, 2.6f);
    sheet.heading = 140;
    sheet.foot = 0.25f;
    for (const auto& [name, add] : shapes) {
        Object& stand = sheet.Next(name);
        // The prefix must be a std::string, since two C strings can't be joined with a plus. The
        // first model is thus called "Shapes/Block".
        Show(stand, Model::Shared(std::string("Shapes/") + name, add));
        stand.Add<SideColor>();
    }
}

} // namespace

Sheets ShapeSheets() { return {{"Shapes", &BuildShapes}}; }

} // namespace Olvex::Content
