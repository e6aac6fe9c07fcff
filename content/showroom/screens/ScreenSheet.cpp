/*
 * Sets up the two canvases of a sheet and wraps builders so that they run in a chosen language.
 * The canvas behind is tied to a new main camera and carries the backdrop.
 */
#include "content/showroom/screens/ScreenSheet.h"

#include "content/scenes/SceneParts.h"
#include "engine/canvas/Canvas.h"
#include "engine/picture/Camera.h"

using namespace Engine;

namespace Olvex::Content {

using Framework::Language;
using Framework::Localization;

namespace {

Object& MakeCanvasBehind() {
    Canvas& canvas = MakeCanvas("Behind");
    canvas.mode = Canvas::Mode::Camera;
    canvas.camera = &MakeMainCamera();
    return canvas.object();
}

} // namespace

ScreenSheet::ScreenSheet() : behind(MakeCanvasBehind()), canvas(MakeCanvas("Sheet").object()) {
    Widgets::AddBackdrop(behind);
}

void AddInBothLanguages(Sheets& sheets, const std::string& name, void (*build)()) {
    for (const Language language : {Language::English, Language::Persian}) {
        sheets.push_back({language == Language::English ? name : name + "InPersian", [=] {
                              // This must come before the switch: the component notes the selected
                              // language when it is made, and would otherwise restore the borrowed
                              // one.
                              Object::Make("Language").Add<BorrowedLanguage>();
                              Localization::setSelectedLanguage(language);
                              build();
                          }});
    }
}

} // namespace Olvex::Content
