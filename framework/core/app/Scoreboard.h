// Scores on a simple server.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/objects/Component.h"
#include "engine/outside/Http.h"

namespace Olvex::Framework {

// A score board of a game derives from it and says where the server is. It asks one question at a time: while it is
// busy, others are dropped.
class Scoreboard : public Engine::Component {
public:
    int32_t itemCount = 10; // entries that Get asks for

    struct Field {
        std::string name;
        std::string value;
        bool hash = false; // the value is signed
    };
    void Post(const std::vector<Field>& fields);
    void Get(const std::string& id);

    bool isBusy() const { return static_cast<bool>(request_); }
    const std::string& postResult() const { return postResult_; } // the answer to the last post
    const std::string& getResult() const { return getResult_; }
    const std::string& error() const { return error_; } // of the last question; empty after a success

    Engine::Event<Scoreboard&> getError; // of a post, too; before it is completed
    Engine::Event<Scoreboard&> postCompleted;
    Engine::Event<Scoreboard&> getCompleted;

    void FrameStep() override;

protected:
    virtual std::string security() const = 0; // the secret that signatures are made with; it is never sent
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
