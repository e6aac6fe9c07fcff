// The names of the currencies, as a help for designers.
#pragma once

#include <string>
#include <vector>

#include "engine/storage/Asset.h"

namespace Olvex::Framework::Managers {

class Currencies : public Engine::Asset {
public:
    std::vector<std::string> types = {"Coin",      "Diamond",     "Star",       "Cash",   "Gold", "Silver",
                                      "RedElixir", "GreenElixir", "BlueElixir", "Energy", "Free"};

    static Currencies& instance(); // the asset "Currencies", or a new one if there is none
};

} // namespace Olvex::Framework::Managers
