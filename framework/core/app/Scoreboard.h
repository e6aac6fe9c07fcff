// A client of a simple web server that keeps scores.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "engine/outside/Http.h"

namespace Olvex::Framework {

// A game derives its own class, which names the server's addresses. There is one request at a time: while one is under
// way, further calls of Post and Get are ignored.
class Scoreboard : public Engine::Component {
public:
    int32_t itemCount = 10; // the number of entries that Get asks for

    struct Field {
        std::string name;
        std::string value;
        bool hash = false; // whether the signature covers the value
    };
    void Post(const std::vector<Field>& fields);
    void Get(const std::string& id);

    bool isBusy() const { return static_cast<bool>(request_); }
    const std::string& postResult() const { return postResult_; } // the answer to the last post
    const std::string& getResult() const { return getResult_; }
    const std::string& error() const { return error_; } // of the last request; empty after a success

    Engine::Event<Scoreboard&> getError; // for Get and Post; raised before the completed event
    Engine::Event<Scoreboard&> postCompleted;
    Engine::Event<Scoreboard&> getCompleted;

    void FrameStep() override;

protected:
    virtual std::string security() const = 0; // the key for signing values; it is never sent
    virtual std::string postUrl() const = 0;
    virtual std::string getUrl() const = 0;

private:
    Engine::Http::Request request_; // under way
    bool isPost_ = false;
    std::string postResult_;
    std::string getResult_;
    std::string error_;
};

} // namespace Olvex::Framework
