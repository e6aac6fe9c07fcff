/*
 * Keeps the player's state in one State object, changes it and raises events about the changes.
 * Purchases, upgrades, sales and refunds all reach the balance through AddCurrency and so share
 * its bounds and its event. Frames poll a watch; when it isn't running, due tasks are executed and
 * completed ones leave the list. Saving copies the state into a SaveDatabase, and loading builds a
 * new state from one before it replaces the old. A UniversalTime instance must exist before the
 * database starts or loads.
 */
#include "framework/managers/Database.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/values/MathHelper.h"
#include "framework/io/SaveUtil.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/managers/SaveDatabase.h"

namespace Olvex::Framework::Managers {

using Engine::ArgumentError;
using Engine::OutOfRange;
using IO::SaveUtil;
using std::shared_ptr;

namespace {

// Returns a pointer into the map, or null, so that callers can tell a missing entry from a stored
// 0.
template <class Map, class Key>
const typename Map::mapped_type* FindIn(const Map& map, const Key& key) {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}

void CheckPrice(const Price& price) {
    if (price.count < 0) throw OutOfRange("price count must be non negative");
}

// Multiplies in 64 bits: a price of 2,000,000,000 times 3 is 6,000,000,000, which 32 bits can't
// hold. Counts below 1 throw because a negative total would turn a sale into a payment and a
// payment into a gift.
int64_t TotalOf(const Price& price, int count) {
    CheckPrice(price);
    if (count <= 0) throw OutOfRange("count must be greater than zero");
    return int64_t{price.count} * count;
}

void CheckClock() {
    if (!UniversalTime::instance()) throw Engine::InvalidOperation("can not find instance of UniversalTime");
}

} // namespace

void Database::Created() {
    Entity::Created();
    object().SurviveSceneChanges();
    SetDatabase(this);
}

void Database::Started() { CheckClock(); }

void Database::FrameStep() {
    // A running watch holds the check back. UpdateTasks itself starts the next wait.
    if (!updateWatch_.isEnabledButNotOver()) UpdateTasks();
}

// ---- Items ----

void Database::Buy(int itemId) {
    // Returns early so that a repeated call doesn't mark the state as changed.
    if (IsBought(itemId)) return;
    state_->bought.Add(itemId);
    isChanged_ = true;
}

bool Database::Sell(int itemId) {
    const bool wasBought = state_->bought.Remove(itemId);
    // Combining with the old flag keeps earlier unsaved changes; a plain assignment would forget
    // them if the item wasn't there.
    isChanged_ |= wasBought;
    return wasBought;
}

void Database::Unlock(int itemId) {
    if (IsUnlocked(itemId)) return;
    state_->unlocks.Add(itemId);
    isChanged_ = true;
}

bool Database::Lock(int itemId) {
    const bool wasUnlocked = state_->unlocks.Remove(itemId);
    isChanged_ |= wasUnlocked;
    return wasUnlocked;
}

// ---- Money ----

uint32_t Database::GetCurrencyCount(CurrencyType type) const {
    const uint32_t* count = FindIn(state_->currencies, type);
    return count ? *count : 0;
}

void Database::SetCurrencyCount(CurrencyType type, uint32_t count) {
    const uint32_t old = GetCurrencyCount(type);
    if (count == old) return;
    state_->currencies[type] = count;
    // Widened before subtracting, so that going from 5 to 3 gives -2 and not a huge unsigned
    // number.
    OnCurrencyChanged(type, int64_t{count} - old, CurrencyChangeType::Application);
}

// With a limit of 100 and a balance of 90, adding 50 gives min(140, 100) = 100 and an event with
// 10. Taking 200 then gives max(0, -100) = 0 and an event with -100. So the event tells the real
// difference, not the requested one, and there is none if the balance stays the same.
void Database::AddCurrency(CurrencyType type, int64_t count, CurrencyChangeType changeType) {
    const bool isFirst = !state_->currencies.contains(type);
    // Taking from a currency without an entry must not create one, or the next addition would no
    // longer count as the first.
    if (count == 0 || (isFirst && count < 0)) return;
    constexpr int64_t Largest = UINT32_MAX;
    const int64_t limit = isFirst ? Largest : GetMaxCurrencyLimit(type);
    const int64_t old = GetCurrencyCount(type);
    // Bounding the count keeps the sum from overflowing. It doesn't alter the result, since a
    // larger count would reach the limit or 0 anyway.
    const int64_t sum = old + std::clamp(count, -Largest, Largest);
    // The limit applies only to additions. Taking 10 from a balance of 150 that SetCurrencyCount
    // put above a limit of 100 leaves 140.
    const int64_t balance = std::max<int64_t>(0, count > 0 ? std::min(sum, limit) : sum);
    state_->currencies[type] = static_cast<uint32_t>(balance);
    if (balance != old) OnCurrencyChanged(type, balance - old, changeType);
}

uint32_t Database::GetMaxCurrencyLimit(CurrencyType type) const {
    const uint32_t* limit = FindIn(maxCurrencies_, type);
    return limit ? *limit : UINT32_MAX;
}

bool Database::Pay(CurrencyType type, int64_t total) {
    // Needed because AddCurrency wouldn't fail but take whatever is there and stop at 0. A total
    // of 0 succeeds without an event.
    if (GetCurrencyCount(type) < total) return false;
    AddCurrency(type, -total);
    return true;
}

bool Database::CanBuy(const Price& price) const {
    CheckPrice(price);
    // CheckPrice has ruled out negative counts, which this cast would turn into huge ones.
    return GetCurrencyCount(price.currency) >= static_cast<uint32_t>(price.count);
}

bool Database::Buy(const Price& price, int count) { return Pay(price.currency, TotalOf(price, count)); }

bool Database::Buy(const DbItem& item, const Price& price) {
    // Checked before paying, so that no money is taken for an item the player already has.
    if (IsBought(item.id)) throw ArgumentError("entity already bought");
    if (!Buy(price, 1)) return false;
    Buy(item.id);
    return true;
}

bool Database::Upgrade(const EntityUpgrade& upgrade, const Price& price) {
    if (!upgrade.canLevelUp()) throw ArgumentError("entityUpgrade can not levelup");
    // Handlers of currencyChanged run inside this payment, when the new level isn't stored yet.
    if (!Buy(price, 1)) return false;
    SetUpgradeLevel(upgrade.id, upgrade.currentLevel() + 1);
    return true;
}

// The proceeds pass through AddCurrency, so whatever exceeds the currency's limit is lost.
void Database::Sell(const Price& price, int count) { AddCurrency(price.currency, TotalOf(price, count)); }

void Database::Sell(const DbItem& item, const Price& price) {
    if (!IsBought(item.id)) throw ArgumentError("entity is not bought before");
    Sell(price, 1);
    Sell(item.id);
}

void Database::OnCurrencyChanged(CurrencyType type, int64_t delta, CurrencyChangeType changeType) {
    // Set before the handlers run: if one of them saves, the flag it clears stays cleared.
    isChanged_ = true;
    currencyChanged(*this, type, delta, changeType);
}

// ---- Levels and counts ----

int Database::GetUpgradeLevel(int upgradeId) const {
    const int* level = FindIn(state_->levels, upgradeId);
    return level ? *level : 0;
}

void Database::SetUpgradeLevel(int upgradeId, int level) {
    const int* old = FindIn(state_->levels, upgradeId);
    // A stored level is skipped only if it is the same, a missing one if the new level is below 1,
    // since missing already reads as 0. Lowering a stored 3 to 0 therefore keeps an entry with 0.
    if (old ? level == *old : level < 1) return;
    state_->levels[upgradeId] = level;
    isChanged_ = true;
    OnEntityUpgraded(upgradeId);
}

int Database::GetEntityCount(int entityId) const {
    const EntityData* entity = FindIn(state_->entities, entityId);
    return entity ? entity->count : 0;
}

void Database::SetEntityCount(int entityId, int count) {
    if (count < 0) throw OutOfRange("currency count must be non negative");
    // Also keeps EntityOf from creating an entry just to store a 0.
    if (count == GetEntityCount(entityId)) return;
    EntityOf(entityId).count = count;
    OnEntityCountChanged(entityId);
}

bool Database::AddEntity(int entityId, int count) {
    if (count == 0 || (count < 0 && !state_->entities.contains(entityId))) return false;
    EntityData& entity = EntityOf(entityId);
    // The sum is made in 64 bits and then bounded: 3 owned and -5 added give -2, which becomes 0.
    entity.count = static_cast<int32_t>(std::clamp<int64_t>(int64_t{entity.count} + count, 0, INT32_MAX));
    OnEntityCountChanged(entityId);
    return true;
}

bool Database::AddEntity(int entityId, const Price& unitPrice, int count) {
    // Checked here already, since Buy and Sell would only throw after the count has changed.
    CheckPrice(unitPrice);
    const int owned = GetEntityCount(entityId);
    if (!AddEntity(entityId, count)) return false;
    if (count > 0) {
        Buy(unitPrice, count);
    } else if (owned > 0) {
        // Refunds only what was really there, which is why `owned` is read before the change: with
        // 3 owned, a count of -5 pays for 3.
        Sell(unitPrice, std::min(owned, -count));
    }
    return true;
}

Database::EntityData& Database::EntityOf(int entityId) {
    // A missing entry is created with the id 0, so the id is filled in here. It must equal the
    // key, because saving writes only the record and LoadFrom takes the key from it.
    EntityData& entity = state_->entities[entityId];
    entity.entityId = entityId;
    return entity;
}

void Database::OnEntityCountChanged(int entityId) {
    isChanged_ = true;
    entityCountChanged(*this, entityId);
}

// ---- Attributes ----

const std::string* Database::FindAttribute(int entityId, std::string_view name) const {
    const EntityData* entity = FindIn(state_->entities, entityId);
    if (!entity) return nullptr;
    const auto found = std::ranges::find(entity->attributes, name, &Attribute::name);
    return found == entity->attributes.end() ? nullptr : &found->value;
}

// Values are stored as text and parsed on each call. A missing entity, a missing name and a text
// that isn't a valid T all give the default.
template <class T>
T Database::GetAttribute(int entityId, std::string_view name, T defaultValue) const {
    const std::string* text = FindAttribute(entityId, name);
    return text ? Engine::NumberText::TryParse<T>(*text).value_or(defaultValue) : defaultValue;
}

std::string Database::GetAttributeAsString(int entityId, std::string_view name, const std::string& defaultValue) const {
    const std::string* text = FindAttribute(entityId, name);
    // Unlike a missing number, an empty text is treated here as not set.
    return text && !text->empty() ? *text : defaultValue;
}
int Database::GetAttributeAsInt(int entityId, std::string_view name, int defaultValue) const {
    return GetAttribute(entityId, name, defaultValue);
}
int64_t Database::GetAttributeAsLong(int entityId, std::string_view name, int64_t defaultValue) const {
    return GetAttribute(entityId, name, defaultValue);
}
float Database::GetAttributeAsFloat(int entityId, std::string_view name, float defaultValue) const {
    return GetAttribute(entityId, name, defaultValue);
}
bool Database::GetAttributeAsBoolean(int entityId, std::string_view name, bool defaultValue) const {
    return GetAttribute(entityId, name, defaultValue);
}

void Database::SetAttribute(int entityId, std::string_view name, const Engine::NumberText::Value& value) {
    std::vector<Attribute>& attributes = EntityOf(entityId).attributes;
    auto attribute = std::ranges::find(attributes, name, &Attribute::name);
    // Takes the iterator that insert returns, because the insertion makes the old one invalid.
    if (attribute == attributes.end()) attribute = attributes.insert(attribute, {std::string(name), {}});
    std::string text = Engine::NumberText::ToText(value);
    // A new attribute still has an empty text here, so adding one with an empty value isn't a
    // change. Attributes have a flag of their own; isChanged_ stays as it is.
    areAttributesChanged_ |= attribute->value != text;
    attribute->value = std::move(text);
}

// ---- Timed tasks ----

shared_ptr<Database::Task> Database::CreateTask(TaskData data) {
    // Replaces any start time the caller has set; CreateSavedTask keeps it.
    data.startTime = IO::DateTime(UniversalTime::now());
    return CreateSavedTask(std::move(data));
}

shared_ptr<Database::Task> Database::CreateSavedTask(TaskData data) {
    CheckPrice(data.repeatPrice);
    // A new task runs at least once and starts with no executions, whatever the caller passed.
    data.repeatCount = std::max(1, data.repeatCount);
    data.executeCount = 0;
    data.Validate();
    const shared_ptr<Task> task(new Task(*this, std::move(data)));
    state_->tasks.push_back(task);
    isChanged_ = true;
    // `data` has been moved from, so the price comes from the task. The task is already in the
    // list, so handlers of currencyChanged can find it.
    Pay(task->data_.repeatPrice.currency, task->countLeftToPay());
    return task;
}

void Database::CancelTask(Task& task) {
    // Price and remainder are read before TakeOut, which destroys the task if only the list still
    // holds it. The refund depends on its result, so a task that has already left the list brings
    // no money.
    const Price price = task.data_.repeatPrice;
    const int64_t left = task.countLeftToPay();
    if (TakeOut(task)) AddCurrency(price.currency, left);
}

bool Database::TakeOut(Task& task) {
    const auto found = std::ranges::find(state_->tasks, &task, &shared_ptr<Task>::get);
    if (found == state_->tasks.end()) return false;
    // Others may still hold the task, so its way back to the database is cut. This must precede
    // the erasure, after which the task may be gone.
    task.database_ = nullptr;
    state_->tasks.erase(found);
    isChanged_ = true;
    return true;
}

void Database::RemoveAllTasks() {
    for (const shared_ptr<Task>& task : state_->tasks) task->database_ = nullptr;
    state_->tasks.clear();
}

// The result shares ownership of the tasks, so it stays usable when the list changes afterwards.
template <class Condition>
std::vector<shared_ptr<Database::Task>> Database::FindActiveTasks(const Condition& condition) const {
    std::vector<shared_ptr<Task>> found;
    for (const shared_ptr<Task>& task : state_->tasks) {
        if (!task->isCompleted() && condition(*task)) found.push_back(task);
    }
    return found;
}

std::vector<shared_ptr<Database::Task>> Database::GetAllActiveTasks() const {
    return FindActiveTasks([](const Task&) { return true; });
}
std::vector<shared_ptr<Database::Task>> Database::GetTasksById(int itemId) const {
    return FindActiveTasks([=](const Task& task) { return task.itemId() == itemId; });
}
std::vector<shared_ptr<Database::Task>> Database::GetTasksByName(std::string_view name) const {
    return FindActiveTasks([=](const Task& task) { return task.name() == name; });
}
std::vector<shared_ptr<Database::Task>> Database::GetTasksByTag(std::string_view tag) const {
    return FindActiveTasks([=](const Task& task) { return task.tag() == tag; });
}
shared_ptr<Database::Task> Database::GetTaskById(int itemId, std::string_view tag) const {
    const auto found = FindActiveTasks([=](const Task& task) { return task.itemId() == itemId && task.tag() == tag; });
    return found.empty() ? nullptr : found.front();
}

// Collects the due tasks first, since handlers may change the list and other tasks.
void Database::UpdateTasks() {
    const bool isRunning = UniversalTime::isEverSynced() && !state_->tasks.empty();
    // Without tasks, or as long as the time was never synced, nothing is executed and the next
    // check comes after one second.
    updateWatch_.Begin(isRunning ? MathHelper::TimeToNextUpdate() : 1);
    if (isRunning) {
        // One moment serves the whole pass, however long the handlers take.
        const Engine::DateTime now = UniversalTime::now();
        std::vector<shared_ptr<Task>> due;
        for (const shared_ptr<Task>& task : state_->tasks) {
            task->HoldStart(now);
            if (task->NeedsUpdate(now)) due.push_back(task);
        }
        for (const shared_ptr<Task>& task : due) {
            task->Execute(task->Counter(now));
            // `due` keeps the task alive after TakeOut, so it can still be handed to the handlers.
            // If a handler removed it during Execute, TakeOut returns false and no completion is
            // reported.
            if (task->isCompleted() && TakeOut(*task)) OnTaskCompleted(*task);
        }
    }
    OnTick();
}

// ---- The saved state ----

std::string Database::Save() {
    std::string text = SaveUtil::SaveToXmlContent(GetSaveData());
    // Cleared only once the text exists: if writing throws, the changes still count as unsaved.
    isChanged_ = areAttributesChanged_ = false;
    return text;
}

std::vector<uint8_t> Database::SaveBinary() {
    std::vector<uint8_t> bytes = SaveUtil::SaveToBinaryContent(GetSaveData());
    isChanged_ = areAttributesChanged_ = false;
    return bytes;
}

bool Database::Load(const std::string& text) {
    return LoadWith([&](SaveDatabase& saved) {
        // An empty text isn't an error. It leaves the record as constructed, and Load returns
        // true.
        if (!text.empty()) SaveUtil::LoadFromXmlContent(saved, text);
    });
}

bool Database::Load(std::span<const uint8_t> bytes) {
    return LoadWith([&](SaveDatabase& saved) { SaveUtil::LoadFromBinaryContent(bytes, saved); });
}

// Only reading is contained. Errors from LoadFrom, such as duplicate ids, reach the caller.
bool Database::LoadWith(const std::function<void(SaveDatabase&)>& read) {
    SaveDatabase saved;
    const bool isRead = Engine::Log::Contain("Database", this, [&] { read(saved); });
    // Reading may have filled part of the record before it failed, so a fresh one takes its place.
    if (!isRead) saved = SaveDatabase();
    LoadFrom(saved);
    return isRead;
}

Database::SaveDatabase Database::GetSaveData() const {
    SaveDatabase saved;
    saved.bought = state_->bought.values();
    saved.unlocks = state_->unlocks.values();
    for (const auto& [id, level] : state_->levels) saved.upgrades.push_back({id, level});
    for (const auto& [type, count] : state_->currencies) saved.currencies.push_back({type, count});
    for (const auto& [id, entity] : state_->entities) saved.entities.push_back(entity);
    for (const shared_ptr<Task>& task : state_->tasks) saved.tasks.push_back(task->data_);
    return saved;
}

void Database::LoadFrom(const SaveDatabase& saved) {
    CheckClock();
    const auto add = [](auto& map, const auto& key, const auto& value) {
        // emplace leaves an existing entry alone and reports false, so two upgrades with the id 7
        // end here instead of one silently winning.
        if (!map.emplace(key, value).second) throw ArgumentError("adding duplicate");
    };
    // Built apart from state_, so that an exception up to this point of the loading leaves the old
    // state and its tasks untouched.
    State state;
    state.bought.AddRange(saved.bought);
    state.unlocks.AddRange(saved.unlocks);
    for (const auto& upgrade : saved.upgrades) add(state.levels, upgrade.id, upgrade.level);
    for (const auto& currency : saved.currencies) add(state.currencies, currency.type, currency.count);
    for (const EntityData& entity : saved.entities) add(state.entities, entity.entityId, entity);
    for (const TaskData& task : saved.tasks) state.tasks.emplace_back(new Task(*this, task));

    // Must come before the assignment, which would drop the old list while tasks held elsewhere
    // still pointed to this database.
    RemoveAllTasks();
    state_ = std::move(state);
    // Cleared before OnLoaded, so that changes made by an override count as unsaved.
    isChanged_ = areAttributesChanged_ = false;
    OnLoaded();
}

// Raises no events for the lost money and counts. The currency limits aren't part of the state and
// remain.
void Database::ClearAllData() {
    RemoveAllTasks();
    state_ = State();
    isChanged_ = true;
}

} // namespace Olvex::Framework::Managers
