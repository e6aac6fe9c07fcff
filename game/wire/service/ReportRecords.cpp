/*
 * Describes the reports about players and about errors, each with one flat table of numbered
 * members. In both, id is number 1 and stays 0 until the service assigns it, so a new report has
 * no usable id yet.
 */
#include "game/wire/service/ReportRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& AbuseUserData::wireTable() {
    static const WireTableOf<AbuseUserData> table({
        {1, &AbuseUserData::id},
        {2, &AbuseUserData::sender},
        {3, &AbuseUserData::userId},
        {4, &AbuseUserData::reason},
        {5, &AbuseUserData::message},
    });
    return table;
}

const WireTable& ErrorData::wireTable() {
    static const WireTableOf<ErrorData> table({
        {1, &ErrorData::id},
        {2, &ErrorData::appId},
        {3, &ErrorData::userId},
        {4, &ErrorData::type},
        {5, &ErrorData::condition},
        {6, &ErrorData::stacktrace},
        {7, &ErrorData::device},
        {8, &ErrorData::version},
    });
    return table;
}

} // namespace Zub::Service
