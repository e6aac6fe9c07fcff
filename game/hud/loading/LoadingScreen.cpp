/*
 * Prepares the screen before a battle: it shows either tips or the comparison of the sides,
 * depending on the kind of battle, and names the scene to load. The tips come from a list that is
 * shared by all HintText components and built on demand.
 */
#include "game/hud/loading/LoadingScreen.h"

#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/text/Dictionary.h"
#include "framework/text/Localization.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/BattleManager.h"

namespace Olvex::Game {

using Framework::Localization;

namespace {

// Tips whose keys contain one of these marks are about features that this game doesn't have.
bool IsLeftOut(std::string_view key) { return key.find("BD") != key.npos || key.find("GPGS") != key.npos; }

} // namespace

void LoadingScreen::Created() {
    Loading::Created();
    tipsPanel->setActive(BattleManager::isDailyMissionOrInvasion());
    battlePanel->setActive(!BattleManager::isDailyMissionOrInvasion());
}

Framework::LoadSceneData LoadingScreen::scenesToLoad() const {
    return Framework::LoadSceneData({std::string(SceneLoader::battleSceneName())});
}

const std::vector<std::string>& HintText::hints() {
    // Stores the selected language and compares it with the previous one. language_ starts empty,
    // so the first call builds the list, and later calls do so only after a change of language.
    if (std::exchange(language_, Localization::selectedLanguage()) == Localization::selectedLanguage()) return hints_;
    hints_.clear();
    if (const Framework::Dictionary* all = Localization::Instance().GetDictionary(Localization::HintTexts)) {
        for (const Framework::TextKey& hint : all->keys()) {
            if (!IsLeftOut(hint.key)) hints_.push_back(hint.value);
        }
    }
    return hints_;
}

void HintText::Started() {
    const Engine::Random::ForShow chance;
    // Without any tips the label keeps its text.
    if (!hints().empty()) object().Need<Engine::Label>().setText(Framework::Utility::Random(hints()));
}

} // namespace Olvex::Game
