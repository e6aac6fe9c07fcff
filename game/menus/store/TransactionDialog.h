// Tells the player what he has gained.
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

// It only shows what its caller has granted.
class TransactionDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Object> info; // what a power band does
    Engine::Ref<Engine::Image> infoIcon;
    Engine::Ref<Engine::Label> infoPercent;
    Engine::Ref<Engine::Label> infoName;
    Engine::Ref<Engine::Button> takeButton;

    void ShowTransaction(CurrencyType currency, int count, const std::optional<std::string>& caption = {});
    void ShowReward(CurrencyType currency, int count);
    // Of bands and VIP, hours. After loot boxes their page opens, after a pack the player turns over its cards.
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
