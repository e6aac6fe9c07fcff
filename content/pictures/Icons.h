// The icons of Icons.tsv. A row names an icon of the installed set, or has its own outline in a square of 512 by 512.
// During the build, tools/icon-table puts the outlines into the program.
#pragma once

#include <span>
#include <string_view>

#include "content/models/Paint.h"
#include "engine/picture/painting/Painting.h"

namespace Olvex::Content::Pictures {

struct IconRow {
    std::string_view name;
    Paint color; // for a warcard: the colour of its face
    std::string_view outline;

    bool isOfCard() const { return name.starts_with("Warcard/"); }
};

std::span<const IconRow> IconRows();
const IconRow& IconRowOf(std::string_view name); // throws for an unknown name

// `size` is that of the square. The dark outline around the icon is added to it.
void PaintIcon(Engine::Painting& painting, const IconRow& icon, const Engine::Vector2& middle, float size,
               const Engine::Color& color);

} // namespace Olvex::Content::Pictures
