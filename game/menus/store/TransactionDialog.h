// The dialog that shows the player what he has received.
#pragma once

#include <optional>
#include <vector>

#include "game/database/Economy.h"
#include "game/state/RewardType.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

class WarcardEntity;

// Only shows it: the caller has to give it to the player.
class TransactionDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Object> info; // explains a power band
    Engine::Ref<Engine::Image> infoIcon;
    Engine::Ref<Engine::Label> infoPercent;
    Engine::Ref<Engine::Label> infoName;
    Engine::Ref<Engine::Button> takeButton;

    void ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption = {});
    void ShowReward(CurrencyType currency, int count);
    // For power bands and VIP time `value` is in hours. When the dialog closes after loot boxes, their page opens.
    // After a pack its cards are shown.
    void ShowReward(RewardType reward, float value, std::vector<Engine::Ref<WarcardEntity>> cards = {});

    static std::string GetTime(float hours);

    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;

protected:
    void OnOut() override;

private:
    void ShowMoney(CurrencyType currency, int count, std::string caption, std::string button);
    Engine::Routine ShowEffect();
};

} // namespace Olvex::Game
