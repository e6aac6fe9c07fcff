/*
 * Runs the game fast and unseen up to the wanted time without drawing, then draws one more frame
 * and saves it as a PNG file.
 */
#include "app/Picture.h"

#include "app/MainLoop.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/picture/Display.h"
#include "engine/picture/materials/PictureFile.h"
#include "engine/storage/Files.h"

using namespace Engine;

namespace Olvex::App {

void TakePicture(const CommandLine& line) {
    const OffScreen device;
    GlPainter& painter = device.painter();
    CommandLine unseen = line;
    unseen.fast = true;
    unseen.seconds = line.pictureTime;
    MainLoop loop(unseen);
    painter.drawsScreen = false;
    loop.Run();
    painter.drawsScreen = true;
    // RunFrame doesn't ask GoesOn, so this frame runs although the time is up.
    loop.RunFrame();

    std::vector<ByteColor> pixels(static_cast<size_t>(Display::width()) * static_cast<size_t>(Display::height()));
    painter.ReadScreen(pixels);
    Files::Write(line.picture, PictureFile::EncodePng(pixels, Display::width(), Display::height(), false));
}

} // namespace Olvex::App
