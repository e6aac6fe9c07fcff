/*
 * Passes keyboard commands on to the controls of a page, and paints each badge symbol when it is
 * first asked for.
 */
#include "content/showroom/stands/toolkit/KeyPage.h"

#include "content/pictures/Album.h"
#include "content/pictures/Hues.h"
#include "content/pictures/Icons.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

void KeyPage::FrameStep() {
    GUI::UICommand command;
    // Runs before the base step and needs a frame, which the derived pages create in Started.
    if (command.GetDefaultInput()) frame->HandleCommand(command, true);
    ToolPage::FrameStep();
}

Ref<Texture> Figure(int number) {
    static Ref<Texture> made[FigureCount];
    // A reference to the stored slot, so the assignment below also fills the store for later
    // calls. The number must be from 0 to FigureCount - 1, as it is used directly as an index.
    Ref<Texture>& figure = made[number];
    if (figure) return figure;
    constexpr float Side = 128;
    const Bitmap picture = Pictures::Painted({Side, Side}, [=](Painting& painting) {
        const Pictures::IconRow& icon = Pictures::IconRowOf("Figure/" + std::to_string(number));
        Pictures::PaintIcon(painting, icon, painting.area().center(), Side * 0.9f, Hue::White);
    });
    figure = Assets::Create<Texture>(picture.width, picture.height);
    figure->repeats = false;
    figure->SetPixels(std::span<const ByteColor>(picture.pixels));
    return figure;
}

} // namespace Olvex::Content
