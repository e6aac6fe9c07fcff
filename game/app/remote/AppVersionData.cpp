/*
 * Describes how the version table is laid out as records. Each struct has its own table that ties
 * a name in the data to a field, and the tables nest: the outermost lists apps, an app lists
 * versions, and both of these carry descriptions by language. The tables are built on first use
 * and then shared.
 */
#include "game/app/remote/AppVersionData.h"

#include "engine/base/Errors.h"
#include "framework/io/RecordTable.h"

namespace Olvex::ServerControl {

using namespace Framework::IO;

const RecordTable& AppVersionData::VersionDescription::recordTable() {
    static const RecordTableOf<VersionDescription> table({
        {"Language", &VersionDescription::language},
        {"Description", &VersionDescription::description},
    });
    return table;
}

const RecordTable& AppVersionData::AppVersion::recordTable() {
    static const RecordTableOf<AppVersion> table({
        {"VersionCode", &AppVersion::versionCode},
        {"Version", &AppVersion::version},
        {"Descriptions", &AppVersion::descriptions},
    });
    return table;
}

const RecordTable& AppVersionData::App::recordTable() {
    static const RecordTableOf<App> table({
        {"Id", &App::id},
        {"MinVersion", &App::minVersion},
        {"Versions", &App::versions},
        {"Market", &App::market},
        {"Major", &App::major},
        {"Minor", &App::minor},
        {"MinMajor", &App::minMajor},
        {"MinMinor", &App::minMinor},
        {"Descriptions", &App::descriptions},
    });
    return table;
}

const RecordTable& AppVersionData::recordTable() {
    // Validate is part of the table's type here; the nested records have no such check.
    static const RecordTableOf<AppVersionData, Framing::Plain, &AppVersionData::Validate> table({
        {"Apps", &AppVersionData::apps},
    });
    return table;
}

// Stops at the first null app; an empty list passes. Null versions and descriptions aren't looked
// for, so readers must expect them.
void AppVersionData::Validate() const {
    for (const auto& app : apps()) {
        if (!app) throw Engine::FormatError("an app is missing in the table of versions");
    }
}

} // namespace Olvex::ServerControl
