// The economy: what the player owns, how much money he has, and what is being made for him.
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

// The root of the catalogue. It keeps the state of all items by their ids, and all rules about money are here. A call
// that breaks its rules throws before anything has changed.
class Database : public Entity {
public:
    enum class CurrencyChangeType : int32_t {
        Application, // by the rules of the game
        Purchase,    // for real money
    };
    enum class TaskAction : int32_t { AddEntity, UpgradeEntity, SetEntityCount };
    enum class TaskPriceMode : int32_t { BuyAtFinish, BuyAtBegin };
    struct TaskData;
    class Task; // both in Task.h

    // ---- Items, by id ----

    bool IsBought(int itemId) const { return state_->bought.Contains(itemId); }
    void Buy(int itemId); // without a price
    bool Sell(int itemId);
    bool IsUnlocked(int itemId) const { return state_->unlocks.Contains(itemId); }
    void Unlock(int itemId);
    bool Lock(int itemId);

    // ---- Money ----

    uint32_t GetCurrencyCount(CurrencyType type) const;
    void SetCurrencyCount(CurrencyType type, uint32_t count); // whatever the limit
    // Below 0 it takes money, as far as there is any. The limit holds from the second addition on.
    void AddCurrency(CurrencyType type, int64_t count, CurrencyChangeType changeType);
    uint32_t GetMaxCurrencyLimit(CurrencyType type) const;
    void SetMaxCurrencyLimit(CurrencyType type, uint32_t limit) { maxCurrencies_[type] = limit; }

    // Nothing happens, and the answer is false, when there is not enough money.
    bool CanBuy(const Price& price) const;
    bool Buy(const Price& price, int count);
    bool Buy(const DbItem& item, const Price& price); // once
    bool Upgrade(const EntityUpgrade& upgrade, const Price& price);
    void Sell(const Price& price, int count);
    void Sell(const DbItem& item, const Price& price);

    // ---- Levels and counts ----

    int GetUpgradeLevel(int upgradeId) const;
    void SetUpgradeLevel(int upgradeId, int level);

    int GetEntityCount(int entityId) const;
    void SetEntityCount(int entityId, int count);
    // The count may be negative, and stops at 0. False when there was nothing to change.
    bool AddEntity(int entityId, int count);
    // The same, and pays or refunds it. The change stands also when the money does not suffice.
    bool AddEntity(int entityId, const Price& unitPrice, int count);

    // ---- Attributes: see Entity ----

    std::string GetAttributeAsString(int entityId, std::string_view name, const std::string& defaultValue) const;
    int GetAttributeAsInt(int entityId, std::string_view name, int defaultValue) const;
    int64_t GetAttributeAsLong(int entityId, std::string_view name, int64_t defaultValue) const;
    float GetAttributeAsFloat(int entityId, std::string_view name, float defaultValue) const;
    bool GetAttributeAsBoolean(int entityId, std::string_view name, bool defaultValue) const;
    void SetAttribute(int entityId, std::string_view name, const Engine::NumberText::Value& value);

    // ---- Timed tasks ----

    // The task is there also when the money for it does not suffice: ask CanBuy first.
    std::shared_ptr<Task> CreateTask(TaskData data);      // starts now
    std::shared_ptr<Task> CreateSavedTask(TaskData data); // started at its `startTime`
    void CancelTask(Task& task);                          // pays back the repeats that are left
    void RemoveAllTasks();                                // pays nothing back

    // Those that are not completed, in the order of their making.
    std::vector<std::shared_ptr<Task>> GetAllActiveTasks() const;
    std::vector<std::shared_ptr<Task>> GetTasksById(int itemId) const;
    std::vector<std::shared_ptr<Task>> GetTasksByName(std::string_view name) const;
    std::vector<std::shared_ptr<Task>> GetTasksByTag(std::string_view tag) const;
    std::shared_ptr<Task> GetTaskById(int itemId, std::string_view tag) const; // or none

    float timeToNextUpdate() const { return updateWatch_.timeLeft(); } // seconds until tasks are looked at again

    // ---- The saved state ----

    bool isChanged() const { return isChanged_; } // since it was last saved or loaded

    std::string Save();
    std::vector<uint8_t> SaveBinary();
    // Replaces everything. False when the data can't be read, which leaves the database empty; data that has an id
    // twice throws ArgumentError and changes nothing.
    bool Load(const std::string& text);
    bool Load(std::span<const uint8_t> bytes);
    void ClearAllData();

    // ---- Events ----

    Engine::Event<Database&, CurrencyType, int64_t, CurrencyChangeType> currencyChanged; // by how much
    Engine::Event<Database&, int> entityCountChanged;                                    // of which entity
    Engine::Event<int> entityUpgraded;                                                   // which upgrade
    Engine::Event<Database&, Task&> taskCompleted;
    Engine::Event<Database&> tick; // tasks have been looked at

    void Created() override;
    void Started() override;
    void FrameStep() override;
    void FocusChanged(bool) override { DelayUpdate(); }
    void PauseChanged(bool) override { DelayUpdate(); }

protected:
    // Raise the events. Overriding ones call the base version.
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
        std::map<int, int> levels; // by upgrade
        std::map<CurrencyType, uint32_t> currencies;
        std::map<int, EntityData> entities;
        std::vector<std::shared_ptr<Task>> tasks;
    };

    bool Pay(CurrencyType type, int64_t total);
    EntityData& EntityOf(int entityId); // a new one when there is none
    const std::string* FindAttribute(int entityId, std::string_view name) const;
    template <class T>
    T GetAttribute(int entityId, std::string_view name, T defaultValue) const;

    template <class Condition>
    std::vector<std::shared_ptr<Task>> FindActiveTasks(const Condition& condition) const;
    bool TakeOut(Task& task); // of the list; false when it is not there
    void UpdateTasks();
    void DelayUpdate() { updateWatch_.Begin(2); }

    bool LoadWith(const std::function<void(SaveDatabase&)>& read);
    SaveDatabase GetSaveData() const;
    void LoadFrom(const SaveDatabase& saved);

    Engine::Transient<State> state_;
    std::map<CurrencyType, uint32_t> maxCurrencies_;
    TimeWatch updateWatch_;
    bool isChanged_ = false;
};

} // namespace Olvex::Framework::Managers
