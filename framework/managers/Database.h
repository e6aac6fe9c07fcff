// The player's economy: bought items, money, upgrade levels, and tasks that take time.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Transient.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/SortedIntList.h"
#include "framework/managers/Entity.h"
#include "framework/managers/Price.h"

namespace Olvex::Framework::Managers {

// The root of the catalogue. It stores the player's state for each item's id and enforces the rules for money. Calls
// with invalid arguments throw before anything is changed.
class Database : public Entity {
public:
    enum class CurrencyChangeType : int32_t {
        Application, // by the game itself
        Purchase,    // bought with real money
    };
    enum class TaskAction : int32_t { AddEntity, UpgradeEntity, SetEntityCount };
    enum class TaskPriceMode : int32_t { BuyAtFinish, BuyAtBegin };
    struct TaskData;
    class Task; // both are in Task.h

    // ---- Items, by id ----

    bool IsBought(int itemId) const { return state_->bought.Contains(itemId); }
    void Buy(int itemId); // without paying
    bool Sell(int itemId);
    bool IsUnlocked(int itemId) const { return state_->unlocks.Contains(itemId); }
    void Unlock(int itemId);
    bool Lock(int itemId);

    // ---- Money ----

    uint32_t GetCurrencyCount(CurrencyType type) const;
    void SetCurrencyCount(CurrencyType type, uint32_t count); // ignores the limit
    // A negative count takes money, at most what is there. The very first addition of a currency ignores the limit.
    void AddCurrency(CurrencyType type, int64_t count, CurrencyChangeType changeType = CurrencyChangeType::Application);
    uint32_t GetMaxCurrencyLimit(CurrencyType type) const;
    void SetMaxCurrencyLimit(CurrencyType type, uint32_t limit) { maxCurrencies_[type] = limit; }

    // These return false and change nothing if there is too little money.
    bool CanBuy(const Price& price) const;
    bool Buy(const Price& price, int count);
    bool Buy(const DbItem& item, const Price& price); // throws ArgumentError if the item is already bought
    bool Upgrade(const EntityUpgrade& upgrade, const Price& price);
    void Sell(const Price& price, int count);
    void Sell(const DbItem& item, const Price& price);

    // ---- Levels and counts ----

    int GetUpgradeLevel(int upgradeId) const;
    void SetUpgradeLevel(int upgradeId, int level);

    int GetEntityCount(int entityId) const;
    void SetEntityCount(int entityId, int count);
    // A negative count removes; the result is at least 0. Returns false if there was nothing to change.
    bool AddEntity(int entityId, int count);
    // Also pays the price, or refunds it for a negative count. The count changes even if there is too little money.
    bool AddEntity(int entityId, const Price& unitPrice, int count);

    // ---- Attributes: see Entity ----

    std::string GetAttributeAsString(int entityId, std::string_view name, const std::string& defaultValue) const;
    int GetAttributeAsInt(int entityId, std::string_view name, int defaultValue) const;
    int64_t GetAttributeAsLong(int entityId, std::string_view name, int64_t defaultValue) const;
    float GetAttributeAsFloat(int entityId, std::string_view name, float defaultValue) const;
    bool GetAttributeAsBoolean(int entityId, std::string_view name, bool defaultValue) const;
    void SetAttribute(int entityId, std::string_view name, const Engine::NumberText::Value& value);

    // ---- Timed tasks ----

    // These take the price if the task is to be paid at its beginning. With too little money they take nothing, but
    // create the task all the same: call CanBuy first.
    std::shared_ptr<Task> CreateTask(TaskData data);      // starts now
    std::shared_ptr<Task> CreateSavedTask(TaskData data); // started at its `startTime`
    void CancelTask(Task& task);                          // refunds the remaining repeats if they were paid in advance
    void RemoveAllTasks();                                // without a refund

    // Only tasks that aren't completed, in the order of their creation.
    std::vector<std::shared_ptr<Task>> GetAllActiveTasks() const;
    std::vector<std::shared_ptr<Task>> GetTasksById(int itemId) const;
    std::vector<std::shared_ptr<Task>> GetTasksByName(std::string_view name) const;
    std::vector<std::shared_ptr<Task>> GetTasksByTag(std::string_view tag) const;
    std::shared_ptr<Task> GetTaskById(int itemId, std::string_view tag) const; // or none

    float timeToNextUpdate() const { return updateWatch_.timeLeft(); } // seconds until the next check of all tasks

    // ---- The saved state ----

    bool isChanged() const { return isChanged_; } // since the last save or load, apart from attributes
    bool areAttributesChanged() const { return areAttributesChanged_; }

    std::string Save();
    std::vector<uint8_t> SaveBinary();
    // Replaces the whole state. Returns false if the data can't be read; the database is then empty. Data with
    // duplicate ids throws ArgumentError and changes nothing.
    bool Load(const std::string& text);
    bool Load(std::span<const uint8_t> bytes);
    void ClearAllData();

    // ---- Events ----

    Engine::Event<Database&, CurrencyType, int64_t, CurrencyChangeType> currencyChanged; // by how much, and why
    Engine::Event<Database&, int> entityCountChanged;                                    // with the entity's id
    Engine::Event<int> entityUpgraded;                                                   // with the upgrade's id
    Engine::Event<Database&, Task&> taskCompleted;
    Engine::Event<Database&> tick; // after each check of the tasks

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void FocusChanged(bool) override { DelayUpdate(); }
    void PauseChanged(bool) override { DelayUpdate(); }

protected:
    // These raise the events. Overrides must call the base version.
    virtual void OnCurrencyChanged(CurrencyType type, int64_t delta, CurrencyChangeType changeType);
    virtual void OnEntityCountChanged(int entityId);
    virtual void OnEntityUpgraded(int upgradeId) { entityUpgraded(upgradeId); }
    virtual void OnTaskCompleted(Task& task) { taskCompleted(*this, task); }
    virtual void OnTick() { tick(*this); }
    virtual void OnLoaded() {}

private:
    struct SaveDatabase;

    struct Attribute {
        std::string name;
        std::string value;

        static const IO::RecordTable& recordTable();
    };
    struct EntityData {
        int32_t entityId = 0;
        int32_t count = 0;
        std::vector<Attribute> attributes;

        static const IO::RecordTable& recordTable();
    };
    struct State {
        SortedIntList bought;
        SortedIntList unlocks;
        std::map<int, int> levels; // by the upgrade's id
        std::map<CurrencyType, uint32_t> currencies;
        std::map<int, EntityData> entities;
        std::vector<std::shared_ptr<Task>> tasks;
    };

    bool Pay(CurrencyType type, int64_t total);
    EntityData& EntityOf(int entityId); // creates it if it is missing
    const std::string* FindAttribute(int entityId, std::string_view name) const;
    template <class T>
    T GetAttribute(int entityId, std::string_view name, T defaultValue) const;

    template <class Condition>
    std::vector<std::shared_ptr<Task>> FindActiveTasks(const Condition& condition) const;
    bool TakeOut(Task& task); // removes it from the list; false if it isn't there
    void UpdateTasks();
    void DelayUpdate() { updateWatch_.Begin(2); }

    bool LoadWith(const std::function<void(SaveDatabase&)>& read);
    SaveDatabase GetSaveData() const;
    void LoadFrom(const SaveDatabase& saved);

    Engine::Transient<State> state_;
    std::map<CurrencyType, uint32_t> maxCurrencies_;
    TimeWatch updateWatch_;
    bool isChanged_ = false;
    bool areAttributesChanged_ = false;
};

} // namespace Olvex::Framework::Managers
