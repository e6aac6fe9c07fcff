/*
 * Ties the text keys of the advertisement list to the fields of its records, and drops unusable
 * entries after reading. Each record type has its own table, so the whole list is described from
 * AdvertisementData down to the descriptions and identifiers of an app. Validate must run after a
 * list is read and before it is used, because AdvertisementManager follows the pointers in these
 * lists without testing them.
 */
#include "ads/promotion/AdvertisementData.h"

#include "ads/DropMissing.h"
#include "ads/Period.h"
#include "ads/Utility.h"
#include "framework/io/RecordTable.h"

namespace Olvex::Advertisement {

using namespace Framework::IO;

// The table is built at the first call and lives until the program ends, so the returned reference
// stays valid. The other tables work the same way.
const RecordTable& AdvertisementData::AppDescription::recordTable() {
    static const RecordTableOf<AppDescription> table({
        {"Version", &AppDescription::version},
        {"Language", &AppDescription::language},
        {"Title", &AppDescription::title},
        {"Description", &AppDescription::description},
        {"LinkType", &AppDescription::linkType},
        {"Webpage", &AppDescription::webpage},
        {"Pinglish", &AppDescription::pinglish},
        {"LandscapeImageUrl", &AppDescription::landscapeImageUrl},
        {"PortraitImageUrl", &AppDescription::portraitImageUrl},
        {"SmallBannerImageUrl", &AppDescription::smallBannerImageUrl},
        {"MovieUrl", &AppDescription::movieUrl},
    });
    return table;
}

const RecordTable& AdvertisementData::Identifier::recordTable() {
    static const RecordTableOf<Identifier> table({
        {"Id", &Identifier::id},
        {"Market", &Identifier::market},
    });
    return table;
}

const RecordTable& AdvertisementData::App::recordTable() {
    static const RecordTableOf<App> table({
        {"Priority", &App::priority},
        {"Name", &App::name},
        {"Descriptions", &App::descriptions},
        {"Identifiers", &App::identifiers},
        {"CheckInstall", &App::checkInstall},
        {"MaxViewCount", &App::maxViewCount},
        {"StartDate", &App::startDate},
        {"EndDate", &App::endDate},
    });
    return table;
}

const RecordTable& AdvertisementData::Media::recordTable() {
    static const RecordTableOf<Media> table({
        {"AppId", &Media::appId},
        {"Market", &Media::market},
        {"AppNames", &Media::appNames},
        {"DeveloperName", &Media::developerName},
        {"PostViewReport", &Media::postViewReport},
        {"OnePerRun", &Media::onePerRun},
    });
    return table;
}

const RecordTable& AdvertisementData::PageUrl::recordTable() {
    static const RecordTableOf<PageUrl> table({
        {"Name", &PageUrl::name},
        {"Language", &PageUrl::language},
        {"Adress", &PageUrl::adress},
    });
    return table;
}

const RecordTable& AdvertisementData::recordTable() {
    static const RecordTableOf<AdvertisementData> table({
        {"Apps", &AdvertisementData::apps},
        {"Medias", &AdvertisementData::medias},
        {"Pages", &AdvertisementData::pages},
    });
    return table;
}

void AdvertisementData::Validate() {
    // In days: 3 * 365.25 is 1095.75, which averages in the leap years.
    constexpr double DaysShown = 3 * 365.25;
    DropMissing(medias);
    DropMissing(pages);
    // The inner lists are tidied first, then the result decides whether the app stays. The name is
    // tested before the dates, so an app with an unusable name goes without its period being
    // completed.
    DropMissing(apps, [](App& app) {
        DropMissing(app.descriptions);
        DropMissing(app.identifiers);
        return Utility::IsInside(app.name()) && CompletePeriod(app.startDate, app.endDate, DaysShown);
    });
}

} // namespace Olvex::Advertisement
