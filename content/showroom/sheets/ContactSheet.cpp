/*
 * Divides an orthographic view into a grid of equal cells and hands them out one by one, row by
 * row from the top left. Next places the caption and the stand from the same cell coordinates, so
 * the two stay together. It reads heading, tilt and foot on each call, so a change to them affects
 * only the cells that follow.
 */
#include "content/showroom/sheets/ContactSheet.h"

#include "content/models/Daylight.h"
#include "content/scenes/SceneParts.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"

using namespace Engine;

namespace Olvex::Content {

ContactSheet::ContactSheet(int columns, int rows, float cellHeight) : columns_(columns), rows_(rows) {
    const float height = cellHeight * static_cast<float>(rows);
    Camera& camera = MakeMainCamera();
    camera_ = &camera;
    camera.orthographic = true;
    camera.orthographicSize = height / 2;
    camera.clearing = Camera::Clearing::Color;
    camera.background = Paint(0xd9cdb4);
    camera.place().setPosition({0, 0, -50});
    cell_ = {height * camera.aspect() / static_cast<float>(columns), cellHeight};

    MakeDaylight({.sunHeading = 36, .fogEnd = 0});
    canvas_ = &MakeCanvas("Names").object();
}

Object& ContactSheet::Next(const std::string& caption) {
    const Vector2 whole(static_cast<float>(columns_), static_cast<float>(rows_));
    // Rows count upwards from the bottom edge: with 5 columns and 3 rows, cell 7 lies in column 2,
    // row 1. Cells beyond columns times rows land below the view.
    const Vector2 corner(static_cast<float>(count_ % columns_), static_cast<float>(rows_ - 1 - count_ / columns_));
    ++count_;

    auto& label = canvas_->MakeChild("Name").Add<Label>();
    label.rect().Set({corner.x / whole.x, corner.y / whole.y}, {(corner.x + 1) / whole.x, corner.y / whole.y}, {0, 0},
                     {0, 16});
    label.setText(caption);
    label.setFontSize(11);
    label.setAlignment(Alignment::MiddleCenter);
    label.setColor(Paint(0x3a3428));

    Object& stand = Object::Make(caption);
    // Subtracting half the grid centres it on the camera's axis.
    stand.place().Set(Vector3(Vector2::Scale(corner + Vector2(0.5f, foot) - whole * 0.5f, cell_)),
                      Quaternion::Euler(-tilt, 0, 0) * Quaternion::Euler(0, heading, 0));
    return stand;
}

} // namespace Olvex::Content
