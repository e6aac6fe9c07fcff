// A menu page that presents the currently advertised app.
#pragma once

#include "ads/ShownPicture.h"
#include "engine/base/Transient.h"
#include "framework/ui/pages/MenuPage.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Advertisement {

class AdvertisementManager;

// If the app has a film, it is played first. Without an app the page closes at once.
class AdvertisementPage : public Framework::MenuPage {
public:
    Engine::Ref<AdvertisementManager> manager;
    Engine::Ref<Engine::Image> image;
    Engine::Ref<Engine::Label> gameTitle, gameDescription;

    void OpenPage(); // opens the app's page in the store

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

private:
    void Fill(const std::string& title, const std::string& description);

    Engine::Transient<ShownPicture> picture_;
};

} // namespace Olvex::Advertisement
