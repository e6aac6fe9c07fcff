// A table that the makers keep on a server, so that they can change it without a new release.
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

// It begins with the copy that the device has kept, if any. A table that can't be read is logged, and the one in use
// stays.
class RemoteTable : public Engine::Component {
public:
    std::string url; // of its file, for those that don't come from the web service

    void Load(const std::string& text); // a received one; an empty text is ignored
    void Retry(float delay);            // the next load begins after so many seconds of game time
    bool isLoading() const { return isLoading_; }

    void FrameStep() override;

protected:
    virtual void Take(const std::string& text) = 0; // throws when it can't be read
    virtual void LoadServerData() = 0;              // starts one of the two routines

    Engine::Routine Download();                // from the url; after a failure again in a minute
    virtual void Downloaded(bool /*done*/) {}  // readable or not
    Engine::Routine AskWebService(int32_t id); // after a failure again soon, unless the service is being maintained

    void LoadSoon(); // in the next frame, unless it is loading
    Framework::TimeWatch retry_;

    // Of a table's entries for many apps that for this one: for this store, else for all. None without an AppSetting.
    template <class Entry>
    static const Entry* OwnEntry(const std::vector<std::shared_ptr<Entry>>& entries) {
        for (const std::string& id : OwnIds()) {
            if (const Entry* entry = First(entries, &Entry::id, id)) return entry;
        }
        return nullptr;
    }

    // The first of a list that is there and has this value, or none.
    template <class Entry, class Value>
    static const Entry* First(const std::vector<std::shared_ptr<Entry>>& entries,
                              Framework::IO::Saved<Value> Entry::*field, const std::type_identity_t<Value>& value) {
        const auto fits = [&](const std::shared_ptr<Entry>& entry) { return entry && ((*entry).*field)() == value; };
        const auto found = std::ranges::find_if(entries, fits);
        return found == entries.end() ? nullptr : found->get();
    }

private:
    static std::vector<std::string> OwnIds();

    bool isLoading_ = false;
};

} // namespace Olvex::ServerControl
