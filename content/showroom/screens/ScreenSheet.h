// Canvases and languages for the sheets of pictures and widgets.
#pragma once

#include "content/showroom/Kit.h"
#include "content/widgets/Widgets.h"
#include "framework/text/Localization.h"

namespace Olvex::Content {

// A canvas in front, and one behind it with the backdrop. Models that the camera sees stand between the two.
struct ScreenSheet {
    ScreenSheet();

    Engine::Object& behind;
    Engine::Object& canvas;
};

// Restores the player's own language at the end of the scene.
class BorrowedLanguage : public Engine::Component {
public:
    Framework::Language own = Framework::Localization::selectedLanguage();

    void Destroyed() override { Framework::Localization::setSelectedLanguage(own); }
};

// Adds one sheet in English and one in Persian.
void AddInBothLanguages(Sheets& sheets, const std::string& name, void (*build)());

} // namespace Olvex::Content
