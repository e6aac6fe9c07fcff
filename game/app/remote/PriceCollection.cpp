/*
 * Maps the names used in the stored price table to the fields of its records, and checks the
 * entries of a table. Each recordTable builds its map at the first call and returns the same one
 * afterwards. The root's map also carries Validate, on which PriceManager's search for a discount
 * relies, as it uses the entries without testing them for null.
 */
#include "game/app/remote/PriceCollection.h"

#include "engine/base/Errors.h"
#include "framework/io/RecordTable.h"

namespace Olvex::ServerControl {

using namespace Framework::IO;

namespace {

// Turns a null entry into a FormatError, so the loops in Validate can use the reference without a
// test.
template <class Entry>
Entry& Need(const std::shared_ptr<Entry>& entry) {
    if (!entry) throw Engine::FormatError("an entry is missing in the table of prices");
    return *entry;
}

} // namespace

const RecordTable& BuyPackage::recordTable() {
    static const RecordTableOf<BuyPackage> table({
        {"ID", &BuyPackage::id},
        {"CS", &BuyPackage::credits},
        {"PR", &BuyPackage::price},
        {"EX", &BuyPackage::extra},
    });
    return table;
}

const RecordTable& OffPackage::recordTable() {
    static const RecordTableOf<OffPackage> table({
        {"N", &OffPackage::name},
        {"PR", &OffPackage::price},
        {"PE", &OffPackage::percent},
    });
    return table;
}

const RecordTable& OffDescription::recordTable() {
    static const RecordTableOf<OffDescription> table({
        {"Language", &OffDescription::language},
        {"Description", &OffDescription::description},
    });
    return table;
}

const RecordTable& OffPrice::recordTable() {
    static const RecordTableOf<OffPrice> table({
        {"Name", &OffPrice::name},
        {"PKS", &OffPrice::packages},
        {"S", &OffPrice::start},
        {"E", &OffPrice::end},
        {"Descriptions", &OffPrice::descriptions},
    });
    return table;
}

const RecordTable& PriceCollection::Game::recordTable() {
    static const RecordTableOf<Game> table({
        {"NM", &Game::name},
        {"ID", &Game::id},
        {"OS", &Game::offs},
        {"PS", &Game::packages},
    });
    return table;
}

const RecordTable& PriceCollection::recordTable() {
    static const RecordTableOf<PriceCollection, Framing::Plain, &PriceCollection::Validate> table({
        {"GS", &PriceCollection::games},
    });
    return table;
}

// Null entries among a game's own packages and a discount's descriptions pass, because First skips
// them.
void PriceCollection::Validate() {
    for (const auto& game : games()) {
        for (const auto& entry : Need(game).offs()) {
            OffPrice& off = Need(entry);
            // A missing start becomes the earliest date, so the discount counts as begun. A
            // missing end does too, so the discount counts as over.
            off.start.Edit().Validate();
            off.end.Edit().Validate();
            for (const auto& package : off.packages()) Need(package);
        }
    }
}

} // namespace Olvex::ServerControl
