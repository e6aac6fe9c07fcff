/*
 * Brings a network's ad into the menu's banner in two steps: RequestAd obtains an ad's id,
 * AdLoaded keeps it and asks for the content, and AdOpened shows the texts and pictures. An error
 * in either step goes to Fail, which tries an own ad instead. The second class starts at the end
 * of this path, with an ad that is handed to it complete.
 */
#include "game/menus/banners/TapsellBanners.h"

#include "ads/networks/NetworkSettings.h"
#include "ads/networks/TapsellPlusInterstitialService.h"
#include "engine/picture/materials/Sprite.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "framework/text/persian/Persian.h"

namespace Olvex::Game {

using namespace Advertisement;
using Framework::Persian;

namespace {

constexpr const char* Zone = "MenuBanner";
constexpr int LettersInALine = 20; // letters in a line of the network's texts

// Reads a picture that the network's library has stored. None if it can't be read.
Engine::Ref<Engine::Texture> ReadPicture(const std::string& file) {
    if (file.empty() || !Engine::Files::IsAvailable(file)) return {};
    // The texture exists before its bytes are decoded, so one that fails to decode must be
    // unloaded here; the caller never gets it.
    const auto picture = Engine::Assets::Create<Engine::Texture>();
    if (picture->Decode(Engine::Files::ReadBytes(file))) return picture;
    Engine::Assets::Unload(picture);
    return {};
}

} // namespace

// ---- The version of the library in use ----

void MyTapsellPlusNativeAd::Started() {
    auto* service = TapsellPlusInterstitialService::instance();
    if (service && !TapsellSettings::isInitialized) service->Initialize();
    MenuBanner::Started();
}

// The network may answer after the menu has been left, so the callbacks hold a Ref.
void MyTapsellPlusNativeAd::RequestAd() {
    // Until the library is ready, the request is left out; FrameStep calls again when its pause is
    // over.
    if (!TapsellSettings::isInitialized) return;
    const Engine::Ref<MyTapsellPlusNativeAd> self(this);
    TapsellPlus::RequestNativeBannerAd(
        TapsellSettings::instance().GetZoneId(Zone).value_or(""),
        [self](const TapsellPlus::AdModel& ad) {
            if (self) self->AdLoaded(ad);
        },
        [self](const std::string& message) {
            if (self) self->Fail(message);
        });
}

void MyTapsellPlusNativeAd::AdLoaded(const TapsellPlus::AdModel& ad) {
    // From here on hasNetworkAd() is true, so FrameStep requests no further ad, though the panel
    // stays hidden until AdOpened has set a title.
    responseId_ = ad.responseId;
    const Engine::Ref<MyTapsellPlusNativeAd> self(this);
    TapsellPlus::ShowNativeBannerAd(
        responseId_,
        [self](const Ad& opened) {
            if (self) self->AdOpened(opened);
        },
        [self](const std::string& message) {
            if (self) self->Fail("onError " + message);
        });
}

void MyTapsellPlusNativeAd::AdOpened(const Ad& ad) {
    ShowTexts(Persian::Convert(ad.title), Persian::Convert(ad.description, LettersInALine),
              Persian::Convert(ad.callToActionText));
    // A file that can't be read doesn't end the ad here, unlike a missing picture in
    // TapsellNativeAd.
    bannerPicture_->Take(ReadPicture(ad.landscapeBannerImage));
    iconPicture_->Take(ReadPicture(ad.iconImage));
    ShowPictures(bannerPicture_->sprite(), iconPicture_->sprite());
}

void MyTapsellPlusNativeAd::DropNetworkAd() {
    responseId_.clear();
    bannerPicture_->Clear();
    iconPicture_->Clear();
}

void MyTapsellPlusNativeAd::Click() {
    if (hasNetworkAd()) return TapsellPlus::ClickNativeBannerAd(responseId_);
    MenuBanner::Click();
}

// ---- The older version ----

void TapsellNativeAd::AdLoaded(const Ad& ad) {
    hasAd_ = true;
    ShowTexts(Persian::Convert(ad.title), Persian::Convert(ad.description, LettersInALine),
              Persian::Convert(ad.callToActionText));
    bannerPicture_->Take(ad.landscapeBannerImage);
    iconPicture_->Take(ad.iconImage);
    // Both pictures are taken before either is tested, so after a failure DropNetworkAd, called
    // through Fail, also clears the one that did arrive.
    if (!bannerPicture_->sprite()) return Fail("_BannerTexture is null");
    if (!iconPicture_->sprite()) return Fail("_IconTexture is null");
    ShowPictures(bannerPicture_->sprite(), iconPicture_->sprite());
}

void TapsellNativeAd::DropNetworkAd() {
    hasAd_ = false;
    bannerPicture_->Clear();
    iconPicture_->Clear();
}

} // namespace Olvex::Game
