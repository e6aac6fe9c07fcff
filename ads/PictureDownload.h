// Downloads a picture unless its file already exists.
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
    // If `path` throws, the download counts as failed. If the file exists, no request is sent.
    PictureDownload(const std::string& address, const std::function<std::string()>& path);

    bool done() const { return !request_ || request_.done(TransferPatience); }
    bool Save(); // writes the file as a JPEG; true if it exists afterwards

private:
    std::string path_; // empty: there is no valid path
    Engine::Http::Request request_;
};

} // namespace Olvex::Advertisement
