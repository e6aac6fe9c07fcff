// The table of the prices in real money of the makers' packages, and of their discounts.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/io/DateTime.h"
#include "framework/text/Language.h"

namespace Olvex::ServerControl {

using Framework::IO::RecordTable;
using Framework::IO::Saved;
using Framework::IO::SavedRecord;

struct BuyPackage : SavedRecord<BuyPackage> {
    Saved<std::string> id;  // the product's id
    Saved<int32_t> credits; // what the package gives
    Saved<int32_t> price;
    Saved<int32_t> extra; // credits given on top

    static const RecordTable& recordTable();
};

struct OffPackage : SavedRecord<OffPackage> {
    Saved<std::string> name; // the product's id
    Saved<int32_t> price;
    Saved<int32_t> percent; // only shown; the price doesn't follow from it

    static const RecordTable& recordTable();
};

struct OffDescription : SavedRecord<OffDescription> {
    Saved<Framework::Language> language;
    Saved<std::string> description;

    static const RecordTable& recordTable();
};

// A discount on some packages for a limited time.
struct OffPrice : SavedRecord<OffPrice> {
    Saved<std::string> name;
    Saved<std::vector<std::shared_ptr<OffPackage>>> packages;
    Saved<Framework::IO::DateTime> start; // the discount includes both moments
    Saved<Framework::IO::DateTime> end;
    Saved<std::vector<std::shared_ptr<OffDescription>>> descriptions; // entries may be null

    static const RecordTable& recordTable();
};

struct PriceCollection : SavedRecord<PriceCollection> {
    struct Game : SavedRecord<Game> {
        Saved<std::string> name;
        Saved<std::string> id;
        Saved<std::vector<std::shared_ptr<OffPrice>>> offs;       // the first one that is running applies
        Saved<std::vector<std::shared_ptr<BuyPackage>>> packages; // entries may be null

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<Game>>> games;

    // Call it after loading. Sets a missing date to the earliest one. Throws FormatError if a game, a discount or a
    // package of a discount is null.
    void Validate();

    static const RecordTable& recordTable();
};

} // namespace Olvex::ServerControl
