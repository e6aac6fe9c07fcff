// The page that shows the search for an opponent, and the count-down to the battle.
#pragma once

#include <vector>

#include "game/menus/search/OpponentFinder.h"
#include "game/widgets/FadePage.h"
#include "game/wire/relay/LobbyMessages.h"

namespace Engine {
class SoundClip;
}
namespace Olvex::Framework {
class ImageFillTimer;
}

namespace Olvex::Game {

class SoldierIconLoader;
class TimerText;

// Showing the page starts the search. It is left only after a confirmation by the player, or when the search has
// failed.
class FindOpponentPage : public FadePage {
public:
    Engine::Ref<OpponentFinder> finder;

    Engine::Ref<SoldierIconLoader> playerIcon;
    Engine::Ref<Engine::Label> playerStatus;

    // The icon's entrance animation plays when its object is activated. The same holds for timerObject.
    Engine::Ref<SoldierIconLoader> opponentIcon;
    Engine::Ref<Engine::Label> opponentName;
    Engine::Ref<Engine::Label> opponentStatus;
    Engine::Ref<Engine::SoundClip> findOpClip;

    // ---- Shown during the search ----

    Engine::Ref<Engine::Object> questionMark;
    Engine::Ref<Engine::Object> inAnimation;
    Engine::Ref<Engine::Label> nameCandidate; // shows the names of possible opponents in turn
    Engine::Ref<Engine::SoundClip> oppClip;   // played with each name

    // ---- The countdown ----

    Engine::Ref<Engine::Object> timerObject;
    Engine::Ref<TimerText> timer;
    Engine::Ref<Framework::ImageFillTimer> imageTimer;
    Engine::Ref<Framework::Fading> startButton; // belongs on or above the button, beside a CanvasGroup

    void StartBattle(); // ends the countdown

    // ---- Leaving ----

    Engine::Ref<Framework::Dialog> exitingDialog;
    Engine::Ref<Engine::Label> cost; // how many wins of the streak leaving costs
    // The only pages, besides exitingDialog, that may cover this one.
    std::vector<Engine::Ref<Framework::BasePage>> allowHides;

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override;
    bool AllowHideBy(const BasePage& page) override;

    void FrameStep() override;

private:
    void Listen();
    void StopListening();
    void ShowSearching();
    void ShowCost();
    void ShowNextCandidate();
    void StopCandidates();

    void OnStatusChanged(OpponentFinder::Status status);
    void OnOpponentFound(const std::shared_ptr<UserData>& opponent);
    void OnTimerStarted(float seconds);
    void OnPlayerReady();
    void OnError();

    void OnErrorSeen(Framework::DialogResult);
    void OnExitAnswered(Framework::DialogResult answer);
    void OnAnswered(const std::string& userId, const std::string&, Zub::MPServer::InviteBattleMode,
                    Zub::MPServer::InviteBattleAnswerMSG::InvittationResult result);
    void OnPeerGone(const std::string& userId);

    std::vector<std::string> candidates_;
    size_t nextCandidate_ = 0;
    Framework::TimeWatch candidateWatch_;
    bool canceled_ = false; // leave the page as soon as possible
};

} // namespace Olvex::Game
