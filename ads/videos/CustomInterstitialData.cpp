/*
 * Ties the stored keys to the fields, for the whole list and for one video, and repairs a list
 * after reading. Validate has to run before the videos are used, as the code that uses them
 * dereferences each entry and converts its date.
 */
#include "ads/videos/CustomInterstitialData.h"

#include "ads/DropMissing.h"
#include "engine/base/Errors.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Advertisement {

using namespace Framework::IO;

const RecordTable& CustomInterstitialData::InterstitialVideo::recordTable() {
    using Video = InterstitialVideo;
    static const RecordTableOf<Video> table({
        {"Name", &Video::name},
        {"Id", &Video::id},
        {"RelateTo", &Video::relateTo},
        {"Enable", &Video::enable},
        {"Language", &Video::language},
        {"AppId", &Video::appId},
        {"AppIds", &Video::appIds},
        {"ShowCount", &Video::showCount},
        {"VideoFileName", &Video::videoFileName},
        {"VideoUrl", &Video::videoUrl},
        {"Duration", &Video::duration},
        {"SuccessCount", &Video::successCount},
        {"Link", &Video::link},
        {"LinkType", &Video::linkType},
        {"ImageFileName", &Video::imageFileName},
        {"ImageUrl", &Video::imageUrl},
        {"LastViewTime", &Video::lastViewTime},
        {"DayInterval", &Video::dayInterval},
        {"Identifiers", &Video::identifiers},
        {"Directory", &Video::directory},
        {"Markets", &Video::markets},
    });
    return table;
}

const RecordTable& CustomInterstitialData::recordTable() {
    static const RecordTableOf<CustomInterstitialData> table({
        {"Videos", &CustomInterstitialData::videos},
        {"SuccessVidoeIds", &CustomInterstitialData::successVidoeIds},
    });
    return table;
}

namespace {

// An Engine::Error from the conversion counts as no date, as does a year below 1.
bool IsDate(const DateTime& time) {
    try {
        return time.year() >= 1 && time.toSystem().year() >= 1;
    } catch (const Engine::Error&) {
        return false;
    }
}

} // namespace

void CustomInterstitialData::Validate() {
    // Comes first, since the loop dereferences every entry.
    DropMissing(videos);
    for (const auto& video : videos()) {
        // An unusable date could otherwise make toSystem throw in CustomInterstitialManager, which
        // converts the dates of all videos in each frame.
        if (!IsDate(video->lastViewTime())) video->lastViewTime = DateTime::CreateDateTime();
    }
}

} // namespace Olvex::Advertisement
