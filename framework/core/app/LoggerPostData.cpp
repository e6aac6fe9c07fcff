/*
 * Ties the stored names of a report's fields, and of the list of reports, to their members, so
 * that Logger can save its queue and load it in a later run. Each table is built once, on first
 * use.
 */
#include "framework/core/app/LoggerPostData.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Framework {

const IO::RecordTable& LoggerPostData::recordTable() {
    static const IO::RecordTableOf<LoggerPostData> table({
        {"Version", &LoggerPostData::version},
        {"Condition", &LoggerPostData::condition},
        {"StackTrace", &LoggerPostData::stackTrace},
        {"LogType", &LoggerPostData::logType},
    });
    return table;
}

const IO::RecordTable& LoggerPostDataCollection::recordTable() {
    static const IO::RecordTableOf<LoggerPostDataCollection> table({{"Posts", &LoggerPostDataCollection::posts}});
    return table;
}

} // namespace Olvex::Framework
