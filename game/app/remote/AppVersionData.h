// The table of all released versions of the makers' apps. Entries of its lists may be missing.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ads/MarketType.h"
#include "framework/io/SavedRecord.h"
#include "framework/text/Language.h"

namespace Olvex::ServerControl {

using Framework::IO::RecordTable;
using Framework::IO::Saved;
using Framework::IO::SavedRecord;

struct AppVersionData : SavedRecord<AppVersionData> {
    struct VersionDescription : SavedRecord<VersionDescription> {
        Saved<Framework::Language> language;
        Saved<std::string> description;

        static const RecordTable& recordTable();
    };

    struct AppVersion : SavedRecord<AppVersion> {
        Saved<int32_t> versionCode;                                           // by which versions are compared
        Saved<std::string> version;                                           // for people
        Saved<std::vector<std::shared_ptr<VersionDescription>>> descriptions; // what is new in it

        static const RecordTable& recordTable();
    };

    struct App : SavedRecord<App> {
        Saved<std::string> id;
        Saved<int32_t> minVersion; // the lowest code that may still run
        Saved<std::vector<std::shared_ptr<AppVersion>>> versions;

        // Only carried along.
        Saved<Advertisement::MarketType> market;
        Saved<int32_t> major, minor, minMajor, minMinor;
        Saved<std::vector<std::shared_ptr<VersionDescription>>> descriptions;

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<App>>> apps;

    void Validate() const; // after each loading: FormatError when an app is missing

    static const RecordTable& recordTable();
};

} // namespace Olvex::ServerControl
