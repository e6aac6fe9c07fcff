// The table of all released versions of the makers' apps. Entries in its lists may be null.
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
        Saved<int32_t> versionCode; // the number by which versions are compared
        Saved<std::string> version; // the name shown to players
        Saved<std::vector<std::shared_ptr<VersionDescription>>> descriptions; // what is new in this version

        static const RecordTable& recordTable();
    };

    struct App : SavedRecord<App> {
        Saved<std::string> id;
        Saved<int32_t> minVersion; // the lowest versionCode that may still run
        Saved<std::vector<std::shared_ptr<AppVersion>>> versions;

        // Not used by the game, only kept in the record.
        Saved<Advertisement::MarketType> market;
        Saved<int32_t> major, minor, minMajor, minMinor;
        Saved<std::vector<std::shared_ptr<VersionDescription>>> descriptions;

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<App>>> apps;

    void Validate() const; // call it after loading; throws FormatError if an app is null

    static const RecordTable& recordTable();
};

} // namespace Olvex::ServerControl
