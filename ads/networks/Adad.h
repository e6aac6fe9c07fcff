// The advertising network Adad, called through the Java classes of its library.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {
class DropDown;
class JavaListener;
} // namespace Engine

namespace Olvex::Advertisement {

enum class AdadVideoType : int32_t { closeable, rewarded, general };
enum class BannerAnchoreVertical : int32_t { bottom, top };
enum class BannerAnchoreHorizental : int32_t { left, right };

// Each handler is called at most once. On other devices than phones no ad is ever ready.
class Adad : public Engine::Component {
public:
    using Done = std::function<void()>;
    using Failed = std::function<void(int32_t code, const std::string& message)>;
    using Acted = std::function<void(int32_t code)>;

    struct Tokens {
        std::string app;
        std::array<std::string, 3> videos; // in the order of AdadVideoType
        std::vector<std::string> banners;
        std::string fullscreen;
    };

    static Adad& instance(); // created by the first call

    Engine::Ref<Engine::DropDown> bannerDropdown; // lists the banners' numbers; may be missing

    void SetTokens(Tokens tokens) { tokens_ = std::move(tokens); }
    void Initinalize();
    void Initinalize(Tokens tokens);
    bool isInitinalize() const { return isInitinalize_; }

    // ---- Videos ----

    void PrepareVideo(AdadVideoType type, Done loaded, Failed failed = {});
    void ShowVideo(AdadVideoType type, Done completed, Failed failed = {});
    bool IsVideoAdReady(AdadVideoType type) const;
    bool IsVideoAdVisible(AdadVideoType type) const;
    void VideoAdDestroy() const;

    // ---- Banners ----

    void PrepareFullScreenBannerAd(Done loaded = {});
    void ShowFullScreenBannerAd(Done showed = {});
    bool FullscreenIsVisible() const;
    bool FullscreenIsReady() const;
    void FullscreenDestroy() const;

    void ShowBannerAd(); // with the banner and position chosen in the lists
    void ShowBannerAd(const std::string& token, BannerAnchoreHorizental horizontal, BannerAnchoreVertical vertical,
                      Done loaded = {}, Done closed = {}, Done showed = {});
    void SetBannerAnchoreVertical(const Engine::DropDown& list);
    void SetBannerAnchoreHorizental(const Engine::DropDown& list);
    void SetBannerToken(const Engine::DropDown& list);

    void Started() override;

private:
    // The handlers that wait for an answer of the library.
    struct Handlers {
        Done loaded, showed, started, completed, closed;
        Failed failed;
        Acted acted;
    };

    static std::shared_ptr<Engine::JavaListener> MakeListener(const char* interfaceName, const char* subject,
                                                              Handlers Adad::* handlers);

    static inline Engine::Ref<Adad> instance_;

    Tokens tokens_;
    bool isInitinalize_ = false;
    Handlers video_, banner_;

    BannerAnchoreVertical bannerAnchoreVertical_{};
    BannerAnchoreHorizental bannerAnchoreHorizental_{};
    size_t bannerIndex_ = 0;
};

} // namespace Olvex::Advertisement
