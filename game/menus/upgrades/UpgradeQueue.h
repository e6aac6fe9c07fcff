// A group of upgrades of which only one can run at a time, and the ways in which the player can end it.
#pragma once

#include <span>

#include "framework/ui/pages/Dialog.h"
#include "game/database/IUIEntity.h"
#include "game/database/UpgradeTaskKind.h"

namespace Olvex::Game {

class UpgradeInProgressDialog;

struct UpgradeQueue {
    enum class Wish : uint8_t { Purchase, Upgrade };

    static const UpgradeQueue OfUnits; // units and their abilities
    static const UpgradeQueue OfWeapons;

    std::span<const UpgradeTaskKind> kinds;
    std::string_view purpose; // the name under which gold for finishing early is reported

    std::shared_ptr<UpgradeTask> running() const; // or none

    // If an upgrade is running, asks the player in `dialog` what to do and returns true.
    bool HoldsUp(Wish wish, const IUIEntity& item, UpgradeInProgressDialog& dialog,
                 Framework::Dialog::Response response) const;

    // These return whether they have ended the running upgrade. They also update the badges and save the game, but the
    // caller has to refresh the page.
    bool Answer(Framework::DialogResult result) const; // `result`: the answer from the dialog
    bool PayOff() const;   // finishes it for gold; offers the store if the player has too little
    bool Activate() const; // if its time is over
};

} // namespace Olvex::Game
