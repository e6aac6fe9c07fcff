// The maker's other apps, as they are advertised in each other.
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
        Saved<int32_t> version; // of its pictures and film: a higher one has them fetched again
        Saved<Framework::Language> language;
        Saved<std::string> title, description;
        Saved<bool> pinglish; // Persian that has still to be shaped
        Saved<LinkType> linkType;
        Saved<std::string> webpage;
        Saved<std::string> landscapeImageUrl, portraitImageUrl, smallBannerImageUrl, movieUrl;

        static const RecordTable& recordTable();
    };

    struct Identifier : SavedRecord<Identifier> { // of an app in a store
        Saved<std::string> id;
        Saved<MarketType> market;

        static const RecordTable& recordTable();
    };

    struct App : SavedRecord<App> {
        Saved<int32_t> priority; // the highest come first
        Saved<std::string> name; // by which the rest of the list, and reports, know it
        Saved<std::vector<std::shared_ptr<AppDescription>>> descriptions;
        Saved<std::vector<std::shared_ptr<Identifier>>> identifiers;
        Saved<bool> checkInstall;    // not shown to who has it
        Saved<int32_t> maxViewCount; // only carried along
        Saved<Framework::IO::DateTime> startDate, endDate;

        static const RecordTable& recordTable();
    };

    struct Media : SavedRecord<Media> { // an app that advertises others
        Saved<std::string> appId;
        Saved<MarketType> market;
        Saved<std::vector<std::string>> appNames;
        Saved<std::string> developerName;
        Saved<bool> postViewReport = true;
        Saved<bool> onePerRun; // each app is chosen once in a run

        static const RecordTable& recordTable();
    };

    struct PageUrl : SavedRecord<PageUrl> { // of the maker's products
        Saved<std::string> name;
        Saved<Framework::Language> language;
        Saved<std::string> adress;

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<App>>> apps;
    Saved<std::vector<std::shared_ptr<Media>>> medias;
    Saved<std::vector<std::shared_ptr<PageUrl>>> pages;

    // Drops what is missing, and apps that have no dates or whose pictures would lie elsewhere. One without a start is
    // shown from now on, for three years.
    void Validate();

    static const RecordTable& recordTable();
};

} // namespace Olvex::Advertisement
