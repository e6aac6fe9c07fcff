/*
 * Lays out a button with a film picture of fixed width at its start and a wrapping text in the
 * remaining width.
 */
#include "content/menus/common/VideoButton.h"

#include "content/pictures/Pictures.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Menus {

Button& AddVideoButton(Object& parent, std::string name, const Spot& spot, const Key& key, TextStyle style) {
    constexpr float FilmWidth = 44;
    Button& button = AddBareButton(parent, std::move(name), spot, Tone::Buy);
    AddPicture(FaceOf(button), {Start(Gap, FilmWidth), Inside(6)}, Pictures::Icon("Page/Video"));
    TextLook look = TextOn(Tone::Buy, style);
    look.wraps = true;
    // The picture ends at Gap + 44 and the text starts at Gap + 52, which keeps 8 units between
    // them.
    AddText(FaceOf(button), {Between(FilmWidth + Gap + 8, Gap)}, key, look);
    return button;
}

} // namespace Olvex::Content::Menus
