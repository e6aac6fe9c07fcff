/*
 * Divides a panel's area into columns and rows and places the children in them. Each axis is
 * measured in two passes: the first sizes the pixel and Auto tracks, the second shares what is
 * left among the star tracks and sets the final starts. A changed definition notifies its
 * collection, which notifies the panel. The lengths found are written back to the definitions for
 * others to read.
 */
#include "framework/ui/gui/panels/GridPanel.h"

#include "engine/text/NumberText.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

// ---- GridLength ----

const GridLength GridLength::Auto;

// A value given with Auto is dropped, so all Auto lengths compare as equal. The checks below test
// the argument, so NaN is refused even for Auto.
GridLength::GridLength(float value, GridUnitType type) : value_(type == GridUnitType::Auto ? 0 : value), type_(type) {
    if (std::isnan(value)) throw ArgumentError("Invalid constructor parameter (value is NaN)");
    if (std::isinf(value)) throw ArgumentError("Invalid constructor parameter (value is Infinity)");
    if (type < GridUnitType::Auto || type > GridUnitType::Star) {
        throw ArgumentError("Invalid constructor parameter (Unknown GridUnitType)");
    }
}

std::string GridLength::ToString() const {
    // Indexed by the enum's value, so the order must match GridUnitType.
    static constexpr const char* names[] = {"Auto", "Pixel", "Star"};
    return NumberText::Format("Type : {0}, Value : {1}", names[static_cast<size_t>(type_)], value_);
}

// ---- Definitions ----

template <class T>
void GridDefinition::Change(T& value, const T& newValue) {
    value = newValue;
    // The definition's own listeners run first, then those of the collection, through which the
    // panel learns of the change.
    change();
    owner_.change();
}

void GridDefinition::setLength(const GridLength& length) {
    if (length != length_) Change(length_, length);
}

void GridDefinition::setMinLength(float length) {
    // The maximum wins over a larger request: with a maximum of 50, asking for 80 stores 50.
    // setMaxLength in turn never goes below the minimum.
    if (length != minLength_) Change(minLength_, Math::Min(Math::Max(length, 0), maxLength_));
}

void GridDefinition::setMaxLength(float length) {
    if (length != maxLength_) Change(maxLength_, Math::Max(length, minLength_));
}

float GridDefinition::Bound(float length) const {
    if (length < minLength_) return minLength_;
    return minLength_ < maxLength_ ? Math::Min(length, maxLength_) : length;
}

GridDefinition& DefinitionCollection::Add(const GridLength& length) {
    GridDefinition& made = *definitions_.emplace_back(std::make_unique<GridDefinition>(*this, length));
    change();
    return made;
}

bool DefinitionCollection::Remove(const GridDefinition& definition) {
    // The collection is the only owner, so this destroys the definition and ends the use of
    // references returned by Add.
    if (std::erase_if(definitions_, [&](const auto& each) { return each.get() == &definition; }) == 0) return false;
    change();
    return true;
}

void DefinitionCollection::Clear() {
    definitions_.clear();
    change();
}

// ---- GridPanel ----

GridPanel::GridPanel() {
    for (DefinitionCollection& each : definitions_) each.change.Add(this, &GridPanel::OnLayoutChanged);
}

void GridPanel::UpdateLayout() {
    const Rect area = RenderAreaShrinksByPadding();
    Measure(Orientation::Vertical, area);
    Measure(Orientation::Horizontal, area);
    PlaceInCells(tracks_[0], tracks_[1]);
}

void GridPanel::Measure(Orientation orientation, const Rect& area) {
    const int axis = static_cast<int>(orientation);
    const float from = area.min()[axis];
    const float room = area.size()[axis];
    Tracks& tracks = tracks_[axis];
    tracks.clear();
    const DefinitionCollection& all = definitions_[axis];
    if (all.count() == 0) return void(tracks.push_back({from, room}));

    float used = 0;
    float stars = 0;
    for (size_t i = 0; i < all.count(); ++i) {
        const GridLength& length = all[i].length();
        Track track{i == 0 ? from : tracks.back().end(), 0};
        if (length.isAbsolute()) track.length = length.value() * scaleFactor();
        if (length.isAuto()) track.length = all[i].Bound(LengthOfContent(axis, static_cast<int>(i)));
        // Counting at least 1 for each star track keeps the later division from dividing by 0. A
        // smaller weight still counts as itself in the share, so a lone track of 0.5 stars gets
        // half of the room.
        if (length.isStar()) stars += Math::Max(length.value(), 1);
        // Cuts off what would run past the area: with a room of 100, pixel tracks of 70 and 50 get
        // 70 and 30, and nothing is left for stars.
        if (track.end() > from + room) track.length = from + room - track.start;
        used += track.length;
        tracks.push_back(track);
    }

    const float left = room - used;
    float next = from;
    for (size_t i = 0; i < all.count(); ++i) {
        const GridLength& length = all[i].length();
        // With a room of 300, a track of 60 pixels and two tracks of 1 and 2 stars, 240 is left
        // for 3 stars, which gives 80 and 160.
        if (length.isStar() && left > 0) tracks[i].length = all[i].Bound(left / stars * length.value());
        // The starts of the first pass took star tracks as empty, so every start is set again.
        tracks[i].start = next;
        next = tracks[i].end();
        all[i].renderLength = tracks[i].length;
    }
}

// The space that children ending in this row or column need, minus what the rows or columns before give them.
float GridPanel::LengthOfContent(int axis, int index) const {
    float longest = 0;
    for (const BaseControl& child : controls()) {
        const int first = axis == 0 ? child.column() : child.row();
        const int span = axis == 0 ? child.columnSpan() : child.rowSpan();
        if (first + span - 1 != index) continue;
        const Vector2 wish(child.layoutWidth(), child.layoutHeight());
        float length = (wish + child.margin().start() + child.margin().end())[axis] * scaleFactor();
        // A child of 100 that covers two tracks, the first already 70 long, asks for 30 in the
        // second. This needs the tracks before to be measured already; star tracks among them
        // still count as 0 at this point.
        for (int i = first; i < index; ++i) length -= tracks_[axis][static_cast<size_t>(i)].length;
        longest = Math::Max(longest, length);
    }
    return longest;
}

} // namespace Olvex::Framework::GUI
