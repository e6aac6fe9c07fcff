// The list of the developers' other apps, which their apps advertise.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ads/LinkType.h"
#include "framework/io/DateTime.h"
#include "framework/text/Language.h"

namespace Olvex::Advertisement {

using Framework::IO::RecordTable;
using Framework::IO::Saved;
using Framework::IO::SavedRecord;

struct AdvertisementData : SavedRecord<AdvertisementData> {
    struct AppDescription : SavedRecord<AppDescription> {
        Saved<int32_t> version; // increased when the pictures or the film change: they are then downloaded again
        Saved<Framework::Language> language;
        Saved<std::string> title, description;
        Saved<bool> pinglish; // Persian text that must still be shaped for display
        Saved<LinkType> linkType;
        Saved<std::string> webpage;
        Saved<std::string> landscapeImageUrl, portraitImageUrl, smallBannerImageUrl, movieUrl;

        static const RecordTable& recordTable();
    };

    struct Identifier : SavedRecord<Identifier> { // identifies an app in a store
        Saved<std::string> id;
        Saved<MarketType> market;

        static const RecordTable& recordTable();
    };

    struct App : SavedRecord<App> {
        Saved<int32_t> priority; // apps with higher priority come first
        Saved<std::string> name; // identifies the app in the rest of the list, and in reports
        Saved<std::vector<std::shared_ptr<AppDescription>>> descriptions;
        Saved<std::vector<std::shared_ptr<Identifier>>> identifiers;
        Saved<bool> checkInstall;    // don't advertise the app where it is installed
        Saved<int32_t> maxViewCount; // not used by the game
        Saved<Framework::IO::DateTime> startDate, endDate;

        static const RecordTable& recordTable();
    };

    struct Media : SavedRecord<Media> { // an app that shows advertisements for others
        Saved<std::string> appId;
        Saved<MarketType> market;
        Saved<std::vector<std::string>> appNames;
        Saved<std::string> developerName;
        Saved<bool> postViewReport = true;
        Saved<bool> onePerRun; // show each app only once in a run

        static const RecordTable& recordTable();
    };

    struct PageUrl : SavedRecord<PageUrl> { // a web page that lists all products
        Saved<std::string> name;
        Saved<Framework::Language> language;
        Saved<std::string> adress;

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<App>>> apps;
    Saved<std::vector<std::shared_ptr<Media>>> medias;
    Saved<std::vector<std::shared_ptr<PageUrl>>> pages;

    // Drops missing entries, and apps with invalid dates or with names that would put their pictures outside the
    // folder. Apps without a start date are shown from now on for three years.
    void Validate();

    static const RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
