// The basic widgets, from which all others are made: boxes, texts and pictures.
#pragma once

#include <string>
#include <string_view>

#include "content/pictures/Hues.h"
#include "content/texts/Fonts.h"
#include "content/widgets/Spot.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"

namespace Olvex::Content::Widgets {

using Picture = Engine::Ref<Engine::Sprite>;

enum class Side : uint8_t { Start, Middle, End }; // relative to the direction of reading

struct TextLook {
    TextStyle style = TextStyle::Body;
    Engine::Color color = Hue::White;
    Side side = Side::Middle;
    bool outlined = false; // also adds a shadow; for buttons, titles and texts over 3D scenes, never for rows
    bool wraps = false;
};

Engine::Object& AddBox(Engine::Object& parent, std::string name, const Spot& spot = {}); // an empty rectangle

// The text is shrunk to fit its box, from its style's size down to SmallestFontSize. Each line needs a height of 1.3
// times the font size.
Engine::Label& AddLabel(Engine::Object& parent, const Spot& spot, std::string_view text, const TextLook& look = {});

// The picture is as large as its box allows, without distortion.
Engine::Image& AddPicture(Engine::Object& parent, const Spot& spot, const Picture& picture);
Engine::Image& AddArrow(Engine::Object& parent, const Spot& spot, Side towards); // `towards`: Start or End
// Stretches the picture over the whole spot. A sliced picture of Plates.h extends further by its overhang.
Engine::Image& AddPlate(Engine::Object& parent, const Spot& spot, const Picture& plate,
                        const Engine::Color& color = Hue::White);

// A row of pictures and texts next to each other. Each is as wide as it needs.
Engine::Object& AddLine(Engine::Object& parent, const Spot& spot, Side side = Side::Middle, float gap = 6);
Engine::Image& AddToLine(Engine::Object& line, const Picture& picture, float size);
Engine::Label& AddToLine(Engine::Object& line, std::string_view text, const TextLook& look = {});

// Makes a control catch touches on its whole area, but on at least 56 by 56 units.
void CatchTouches(Engine::Object& control);
// Whether to show the control in grey. It isn't if only its page is covered or closing, since then the whole page would
// turn grey.
bool LooksOff(const Engine::Object& control);

} // namespace Olvex::Content::Widgets
