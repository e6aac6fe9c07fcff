#include "ads/PictureDownload.h"

#include "ads/Utility.h"
#include "engine/base/Log.h"
#include "engine/picture/materials/Texture.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"

namespace Olvex::Advertisement {

namespace Files = Engine::Files;
namespace Log = Engine::Log;

PictureDownload::PictureDownload(const std::string& address, const std::function<std::string()>& path) {
    Log::Contain("naming a picture of an advertisement", nullptr, [&] { path_ = path(); });
    if (!path_.empty() && !Files::IsAvailable(path_)) request_ = Engine::Http::Get(address);
}

bool PictureDownload::Save() {
    if (path_.empty()) return false;
    if (!request_) return true;
    if (!request_.error().empty()) {
        Log::Plain(request_.error());
        return false;
    }
    const Engine::Ref<Engine::Texture> picture = Utility::ReadTexture(request_.bytes());
    if (!picture) {
        Log::Error("An advertisement has no picture that can be shown");
        return false;
    }
    const bool isSaved = Utility::SaveTextureToFile(*picture, path_);
    Engine::Assets::Unload(picture);
    return isSaved;
}

} // namespace Olvex::Advertisement
