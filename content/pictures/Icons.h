// The icons of Icons.tsv. A row names one of the installed set, or has an outline of our own in a square of 512; the
// build puts all outlines into the program (tools/icon-table).
#pragma once

#include <span>
#include <string_view>

#include "content/models/Paint.h"
#include "engine/picture/painting/Painting.h"

namespace Olvex::Content::Pictures {

struct IconRow {
    std::string_view name;
    Paint color; // of a warcard: that of its face
    std::string_view outline;

    bool isOfCard() const { return name.starts_with("Warcard/"); }
};

std::span<const IconRow> IconRows();
const IconRow& IconRowOf(std::string_view name); // an unknown one is an error

// The size is that of the square, without the dark line round the icon.
void PaintIcon(Engine::Painting& painting, const IconRow& icon, const Engine::Vector2& middle, float size,
               const Engine::Color& color);

} // namespace Olvex::Content::Pictures
