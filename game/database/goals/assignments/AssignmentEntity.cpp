/*
 * Holds the life of one assignment: it is activated, gathers progress through its events, and is
 * claimed for money and points. The level is an attribute in the database and selects the target
 * from the list of conditions. A claim raises the level and then hands over to Assignments, which
 * chooses what comes next.
 */
#include "game/database/goals/assignments/AssignmentEntity.h"

#include "engine/objects/Object.h"
#include "framework/managers/Database.h"
#include "framework/text/Format.h"
#include "game/database/MainMenu.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::Localization;
using Framework::Managers::Database;

namespace {

constexpr std::string_view LevelAttribute = "LVL";

} // namespace

void AssignmentEntity::Created() {
    Entity::Created();
    reward2_ = reward.count;
}

// ---- Progress ----

int AssignmentEntity::level() const { return database() ? GetAttributeAsInt(LevelAttribute, 0) : 0; }

void AssignmentEntity::setLevel(int level) {
    if (database()) SetAttribute(LevelAttribute, level);
}

// Stays at 0 for an empty list, but conditionCount then throws, so each assignment needs at least
// one condition.
int AssignmentEntity::lastLevel() const { return std::max(static_cast<int>(conditions.size()) - 1, 0); }

int AssignmentEntity::conditionCount() const {
    // A stored level may exceed a list that has become shorter: level 12 with ten targets reads
    // the one at index 9.
    return conditions.at(static_cast<size_t>(std::clamp(level(), 0, lastLevel())));
}

void AssignmentEntity::Claim() {
    setCount(0);
    // With ten targets, level 3 becomes 4 and 8 becomes 9, while 9 stays 9. With a single target
    // the level stays 0.
    setLevel(std::min(level(), lastLevel() - 1) + 1);
    database()->AddCurrency(reward.currency, reward2_);
    if (MainMenu::current) MainMenu::current->ShowTransaction(reward.currency, reward2_, std::nullopt);

    Profile& profile = SaveGame::profile();
    // The points must be added before Skip, which uses them to find the next starter and raises
    // the event on which achievements compare them.
    profile.assignmentPoints = profile.assignmentPoints() + assignPoints;
    Assignments::instance()->Skip(this);
    if (isActive_) Deactivate();
}

// ---- Listening ----

void AssignmentEntity::Activate() {
    isActive_ = true;
    // Takes in what the player already has before the first event can arrive.
    Recheck();
    Listen(true);
}

void AssignmentEntity::Deactivate() {
    isActive_ = false;
    Listen(false);
}

// Asking this also activates the current starter if it is not active yet.
bool AssignmentEntity::IsActiveStarter() const { return Assignments::instance()->ActiveStarter() == this; }

// ---- Texts ----

const std::string& AssignmentEntity::GetDescriptionFormat() const {
    return Localization::GetText("ASS_" + object().name, Localization::ItemTexts);
}

std::string AssignmentEntity::GetDescription(int passedCount) const {
    using Framework::Format::Convert;
    constexpr std::string_view Highlight = "00A7FF";
    const auto [first, second, third] = GetDescParams();
    return Engine::NumberText::Format(GetDescriptionFormat(), Highlight, Convert(passedCount),
                                      Convert(conditionCount()), first, second, third);
}

} // namespace Olvex::Game
