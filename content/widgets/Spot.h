// The place of a widget within its parent, and sizes that all screens share. All values are in units of a canvas of
// 1280 by 720.
#pragma once

namespace Olvex::Content::Widgets {

constexpr float Margin = 24;       // to the edges of the screen
constexpr float Gap = 12;          // between widgets
constexpr float PanelPadding = 16; // inside a panel

// Heights of widgets.
constexpr float ScreenHeight = 720; // at least
constexpr float TopBarHeight = 76;
constexpr float BodyTop = TopBarHeight + 20, BodyFoot = 20; // from a page's body to the screen's edges
constexpr float RowHeight = 64;
constexpr float SmallButton = 56, MediumButton = 68, LargeButton = 88;
constexpr float FieldHeight = 56;
constexpr float ThinBar = 12, ThickBar = 22;

// A range along one axis, either in the direction of reading or downwards. Each end is given as a share of the parent's
// length plus a number of units.
struct Span {
    float beginShare = 0;
    float endShare = 1;
    float begin = 0;
    float end = 0;
};

constexpr Span Start(float inset, float length) { return {0, 0, inset, inset + length}; }
constexpr Span End(float inset, float length) { return {1, 1, -inset - length, -inset}; }
constexpr Span Top(float inset, float length) { return Start(inset, length); }
constexpr Span Bottom(float inset, float length) { return End(inset, length); }
constexpr Span Middle(float length, float shift = 0) { return {0.5f, 0.5f, shift - length / 2, shift + length / 2}; }

// These fill the remaining space.
constexpr Span Between(float firstInset, float lastInset) { return {0, 1, firstInset, -lastInset}; }
constexpr Span Inside(float inset = PanelPadding) { return Between(inset, inset); }
// One of several equal parts with gaps between them. `index` begins at 0.
constexpr Span Share(int index, int count, float inset = 0, float gap = Gap) {
    const float from = static_cast<float>(index) / static_cast<float>(count);
    const float to = static_cast<float>(index + 1) / static_cast<float>(count);
    const float spare = gap - 2 * inset;
    return {from, to, inset + spare * from, inset + spare * to - gap};
}

// By default a widget fills its parent.
struct Spot {
    Span across;
    Span down;
};

constexpr Spot Inset(float inset) { return {Inside(inset), Inside(inset)}; }

} // namespace Olvex::Content::Widgets
