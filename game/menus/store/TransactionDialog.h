// Tells the player what he has gained.
#pragma once

#include <optional>

#include "game/database/Economy.h"
#include "game/state/RewardType.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

// It only shows what its caller has granted. Loot boxes and packs of cards are the exception: to close it grants them.
class TransactionDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Object> info; // what a power band does
    Engine::Ref<Engine::Image> infoIcon;
    Engine::Ref<Engine::Label> infoPercent;
    Engine::Ref<Engine::Label> infoName;
    Engine::Ref<Engine::Button> takeButton;

    void ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption = {});
    void ShowReward(CurrencyType currency, int count);
    void ShowReward(RewardType reward, float value); // of bands and VIP, hours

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
