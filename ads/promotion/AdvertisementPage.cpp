/*
 * Copies the picture and texts of the advertised app into the page when it is shown, and empties
 * them when it is hidden. `picture_` holds the picture between the two, and Fill takes the sprite
 * from there.
 */
#include "ads/promotion/AdvertisementPage.h"

#include "ads/promotion/AdvertisementManager.h"
#include "engine/base/Log.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/picture/materials/Texture.h"

namespace Olvex::Advertisement {

void AdvertisementPage::Fill(const std::string& title, const std::string& description) {
    image->setSprite(picture_->sprite());
    image->setEnabled(picture_->sprite() != nullptr); // an image without a sprite is a white area
    gameTitle->setText(title);
    gameDescription->setText(description);
}

void AdvertisementPage::Show(bool wasInStack) {
    MenuPage::Show(wasInStack);
    if (!manager) return Engine::Log::Error("can not find instance of AdvertisementManager", this);
    if (!manager->IsAvailable()) {
        Fill("", "");
        return Back();
    }
    manager->PlayMovie();
    picture_->Take(manager->GetAppImage());
    Fill(manager->AppTitle(), manager->AppDescriptionText());
}

void AdvertisementPage::Hide(bool pushToStack, bool byDialog) {
    // Cleared before Fill, which reads the sprite from `picture_`; the other way round, the image
    // would keep the sprite of the cleared picture.
    picture_->Clear();
    Fill("", "");
    MenuPage::Hide(pushToStack, byDialog);
}

void AdvertisementPage::OpenPage() {
    if (manager) manager->OpenPage();
}

} // namespace Olvex::Advertisement
