/*
 * Shows the picture of a video advert as a card and holds the game still until Close. Show stores
 * what Close needs: the hold on the game, the banners' state and the callback. Click reads the
 * video that Show stored, so Show must come first.
 */
#include "ads/videos/CustomInterstitialBannerView.h"

#include "ads/BannerAdManager.h"
#include "ads/Utility.h"
#include "engine/canvas/Image.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/picture/materials/Sprite.h"

namespace Olvex::Advertisement {

using Engine::Input;
using Engine::KeyCode;

void CustomInterstitialBannerView::Show(std::shared_ptr<InterstitialVideo> video, bool bannerEnable, Callback result) {
    interstitial_ = std::move(video);
    bannerEnable_ = bannerEnable;
    result_ = std::move(result);
    still_ = std::make_unique<StillGame>();
    object().setActive(true); // first, since only the card can resume the game, even if its picture fails to load
    picture_->Take(Utility::LoadTexture(Utility::GetRootPath("", interstitial_->imageFileName())));
    banner->setSprite(picture_->sprite());
    banner->setEnabled(picture_->sprite() != nullptr); // an image without a sprite is a white area
}

void CustomInterstitialBannerView::Click() {
    OpenLink(interstitial_->linkType(), interstitial_->link(), MarketType::Myket);
}

void CustomInterstitialBannerView::Close() {
    banner->setSprite({});
    picture_->Clear();
    object().setActive(false);
    still_ = nullptr;
    // Exchanged, so that a second Close doesn't enable the banners again.
    if (std::exchange(bannerEnable_, false)) BannerAdManager::EnableBanner();
    // Taken out and called last, when the card is already inactive: the callback may then show
    // another video, whose Show stores a new callback here.
    const Callback result = std::exchange(*result_, nullptr);
    if (result) result(true);
}

bool CustomInterstitialBannerView::UserPressedMenuButton() {
    return Input::WentDown(KeyCode::Escape) || Input::WentDown(KeyCode::Menu);
}

void CustomInterstitialBannerView::LateStep() {
    if (UserPressedMenuButton()) Close();
}

} // namespace Olvex::Advertisement
