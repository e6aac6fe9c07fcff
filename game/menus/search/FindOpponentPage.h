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

// To show it is to begin the search. It is left only when the player has confirmed that, or the search has failed.
class FindOpponentPage : public FadePage {
public:
    Engine::Ref<OpponentFinder> finder;

    Engine::Ref<SoldierIconLoader> playerIcon;
    Engine::Ref<Engine::Label> playerStatus;

    Engine::Ref<SoldierIconLoader> opponentIcon; // its object has an entrance, like the timer's
    Engine::Ref<Engine::Label> opponentName;
    Engine::Ref<Engine::Label> opponentStatus;
    Engine::Ref<Engine::SoundClip> findOpClip;

    // ---- While it searches ----

    Engine::Ref<Engine::Object> questionMark;
    Engine::Ref<Engine::Object> inAnimation;
    Engine::Ref<Engine::Label> nameCandidate; // one name after the other
    Engine::Ref<Engine::SoundClip> oppClip;   // with each

    // ---- The count-down ----

    Engine::Ref<Engine::Object> timerObject;
    Engine::Ref<TimerText> timer;
    Engine::Ref<Framework::ImageFillTimer> imageTimer;
    Engine::Ref<Framework::Fading> startButton; // on or above the button, with its canvas group

    void StartBattle(); // at once

    // ---- Leaving ----

    Engine::Ref<Framework::Dialog> exitingDialog;
    Engine::Ref<Engine::Label> cost;                          // of the win streak
    std::vector<Engine::Ref<Framework::BasePage>> allowHides; // nothing else but that dialog may cover it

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
    bool canceled_ = false; // it leaves as soon as it can
};

} // namespace Olvex::Game
