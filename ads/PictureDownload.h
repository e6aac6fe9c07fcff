// Fetches a picture that is not here yet.
#pragma once

#include <functional>
#include <string>

#include "ads/Transfers.h"

namespace Olvex::Advertisement {

//     PictureDownload picture(address, [&] { return Utility::GetNoteImageFile(name); });
//     co_await Until(picture);
//     if (!picture.Save()) TryAgainLater();
class PictureDownload {
public:
    // A path that can't be made counts as a failure; nothing is asked for one that is there.
    PictureDownload(const std::string& address, const std::function<std::string()>& path);

    bool done() const { return !request_ || request_.done(TransferPatience); }
    bool Save(); // as a JPEG; true when the file is there

private:
    std::string path_; // empty: it can't be made
    Engine::Http::Request request_;
};

} // namespace Olvex::Advertisement
