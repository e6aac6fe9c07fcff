// The base class of pages that show the scores of a Scoreboard and post the player's score.
#pragma once

#include <optional>

#include "framework/core/app/Scoreboard.h"
#include "framework/ui/pages/MenuPage.h"

namespace Olvex::Framework {

class ScoreboardPage : public MenuPage {
public:
    Engine::Ref<Scoreboard> scoreboard;
    Engine::Ref<Engine::Object> loadingIndicator; // active while scores are loaded
    bool getOnFirstShow = true;
    bool getAfterPost = true;

    virtual void Get();    // ignored while the scoreboard is busy
    void Post();           // locks the page; call Submit afterwards
    virtual void Submit(); // posts the score; unlocks the page afterwards, or at once if there is nothing to post

    void Show(bool wasInStack) override;
    void FrameStep() override;

protected:
    virtual std::string boardId() const = 0;
    virtual std::optional<std::vector<Scoreboard::Field>> GetPostFields() = 0;
    virtual void EnablePage(bool enable) = 0;
    virtual void UpdateList(const std::string& scores) = 0;
    virtual void ShowError(const std::string& error) = 0;

private:
    void GetCompleted(Scoreboard& board);
    void PostCompleted(Scoreboard& board);

    bool wasShown_ = false;
    bool reload_ = false; // waits to update the list until the page is enabled
};

} // namespace Olvex::Framework
