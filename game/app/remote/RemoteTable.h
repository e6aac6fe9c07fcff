// A table that the makers keep on a server, so that they can change it without a new release of the game.
#pragma once

#include <algorithm>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "framework/io/SavedRecord.h"

namespace Olvex::ServerControl {

// Begins with the copy stored on the device, if there is one. If a received table can't be read, the error is logged
// and the old table stays.
class RemoteTable : public Engine::Component {
public:
    std::string url; // the address of the table's file; not needed for tables from the web service

    void Load(const std::string& text); // reads a received table; an empty text is ignored
    void Retry(float delay);            // begins the next load after this many seconds of game time
    bool isLoading() const { return isLoading_; }

    void FrameStep() override;

protected:
    virtual void Take(const std::string& text) = 0; // throws when it can't be read
    virtual void LoadServerData() = 0;              // starts Download or AskWebService

    Engine::Routine Download();                // from `url`; tries again a minute after a failure
    virtual void Downloaded(bool /*done*/) {}  // called after each download, even if the table can't be read
    Engine::Routine AskWebService(int32_t id); // tries again soon after a failure, but not during maintenance

    void LoadSoon(); // in the next frame, unless a load is running
    Framework::TimeWatch retry_;

    // Finds this app's entry in a table for many apps: the one for this store first, else the one for all stores. None
    // without an AppSetting.
    template <class Entry>
    static const Entry* OwnEntry(const std::vector<std::shared_ptr<Entry>>& entries) {
        for (const std::string& id : OwnIds()) {
            if (const Entry* entry = First(entries, &Entry::id, id)) return entry;
        }
        return nullptr;
    }

    // The first entry that isn't null and whose field has this value, or none.
    template <class Entry, class Value>
    static const Entry* First(const std::vector<std::shared_ptr<Entry>>& entries,
                              Framework::IO::Saved<Value> Entry::* field, const std::type_identity_t<Value>& value) {
        const auto fits = [&](const std::shared_ptr<Entry>& entry) { return entry && ((*entry).*field)() == value; };
        const auto found = std::ranges::find_if(entries, fits);
        return found == entries.end() ? nullptr : found->get();
    }

private:
    static std::vector<std::string> OwnIds();

    bool isLoading_ = false;
};

} // namespace Olvex::ServerControl
