// The table of what the packages of the makers' games cost in real money, and of their discounts.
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
    Saved<std::string> id;  // of the product
    Saved<int32_t> credits; // that it gives
    Saved<int32_t> price;
    Saved<int32_t> extra; // credits on top

    static const RecordTable& recordTable();
};

struct OffPackage : SavedRecord<OffPackage> {
    Saved<std::string> name; // the product's id
    Saved<int32_t> price;
    Saved<int32_t> percent; // only shown

    static const RecordTable& recordTable();
};

struct OffDescription : SavedRecord<OffDescription> {
    Saved<Framework::Language> language;
    Saved<std::string> description;

    static const RecordTable& recordTable();
};

// A discount.
struct OffPrice : SavedRecord<OffPrice> {
    Saved<std::string> name;
    Saved<std::vector<std::shared_ptr<OffPackage>>> packages;
    Saved<Framework::IO::DateTime> start; // both moments belong to it
    Saved<Framework::IO::DateTime> end;
    Saved<std::vector<std::shared_ptr<OffDescription>>> descriptions; // some may be missing

    static const RecordTable& recordTable();
};

struct PriceCollection : SavedRecord<PriceCollection> {
    struct Game : SavedRecord<Game> {
        Saved<std::string> name;
        Saved<std::string> id;
        Saved<std::vector<std::shared_ptr<OffPrice>>> offs;       // the first that runs holds
        Saved<std::vector<std::shared_ptr<BuyPackage>>> packages; // some may be missing

        static const RecordTable& recordTable();
    };

    Saved<std::vector<std::shared_ptr<Game>>> games;

    // After each loading. A missing date becomes the earliest; a missing game, discount or package of one is a
    // FormatError.
    void Validate();

    static const RecordTable& recordTable();
};

} // namespace Olvex::ServerControl
