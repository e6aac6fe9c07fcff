// Boxes, texts and pictures: what all other widgets are made of.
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

enum class Side : uint8_t { Start, Middle, End }; // in the direction of reading

struct TextLook {
    TextStyle style = TextStyle::Body;
    Engine::Color color = Hue::White;
    Side side = Side::Middle;
    bool outlined = false; // and with a shadow: on buttons and titles and over the world, never in rows
    bool wraps = false;
};

Engine::Object& AddBox(Engine::Object& parent, std::string name, const Spot& spot = {}); // only a rectangle

// It is fitted into its box, from its style's size down to the smallest. A line needs 1.3 times the size.
Engine::Label& AddLabel(Engine::Object& parent, const Spot& spot, std::string_view text, const TextLook& look = {});

// As large as fits, in its own shape.
Engine::Image& AddPicture(Engine::Object& parent, const Spot& spot, const Picture& picture);
Engine::Image& AddArrow(Engine::Object& parent, const Spot& spot, Side towards); // the start or the end
// Stretched over all of the spot; a sliced one of Plates.h, with its overhang, a little further.
Engine::Image& AddPlate(Engine::Object& parent, const Spot& spot, const Picture& plate,
                        const Engine::Color& color = Hue::White);

// Pictures and words side by side, each as wide as it needs to be.
Engine::Object& AddLine(Engine::Object& parent, const Spot& spot, Side side = Side::Middle, float gap = 6);
Engine::Image& AddToLine(Engine::Object& line, const Picture& picture, float size);
Engine::Label& AddToLine(Engine::Object& line, std::string_view text, const TextLook& look = {});

// What makes a control catch touches: over all of it, and at least 56 by 56 units.
void CatchTouches(Engine::Object& control);
// It can't be used, and not just because its page is covered or on its way out: a whole page must not turn grey.
bool LooksOff(const Engine::Object& control);

} // namespace Olvex::Content::Widgets
