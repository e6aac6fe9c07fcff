// The upgrades of which only one runs at a time, and the two ways in which the player ends it.
#pragma once

#include <span>

#include "framework/ui/pages/Dialog.h"
#include "game/database/IUIEntity.h"
#include "game/database/UpgradeTaskKind.h"

namespace Olvex::Game {

class UpgradeInProgressDialog;

struct UpgradeQueue {
    enum class Wish : uint8_t { Purchase, Upgrade };

    static const UpgradeQueue OfUnits; // and of their abilities
    static const UpgradeQueue OfWeapons;

    std::span<const UpgradeTaskKind> kinds;
    std::string_view purpose; // of the gold that is spent on not waiting

    std::shared_ptr<UpgradeTask> running() const; // or none

    // While one runs, the wish has to wait, and the dialog says why.
    bool HoldsUp(Wish wish, const IUIEntity& item, UpgradeInProgressDialog& dialog,
                 Framework::Dialog::Response response) const;

    // Each says whether the running one has ended. Badges, the save and the preview are seen to; the page is not.
    bool Answer(Framework::DialogResult result) const; // of that dialog
    bool PayOff() const;                               // in gold, else the store is offered
    bool Activate() const;                             // if its time is over
};

} // namespace Olvex::Game
