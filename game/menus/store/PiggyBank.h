// The piggy bank in the store, and the note that shows what the last battle has put into it.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Framework {
class ImageFillLinearValue;
class ImageFillText;
class InOutTransform;
class LinearText;
} // namespace Olvex::Framework

namespace Olvex::Game {

class TimerText;

class PiggyBankItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> goldsCount, fillText, price, perWin, unlockAt;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<TimerText> timer; // the time until a full bank is emptied
    Engine::Ref<Engine::Object> locked, full;
    Engine::Ref<Engine::Object> buyButton; // hidden while the bank is locked

    void Refresh();
    void Buy(); // asks the player first, unless the bank is full

    void Created() override;
    void Enabled() override { Refresh(); }
    void FrameStep() override;

private:
    bool checkForTimer_ = false;
    int preLevel_ = 0; // the values shown last
    int preGolds_ = 0;
    Framework::TimeWatch look_;
};

class PiggyBankNote : public Engine::Component {
public:
    static PiggyBankNote* instance() { return instance_.get(); } // the one created last, or none

    Engine::Ref<Framework::LinearText> goldsCount;
    Engine::Ref<Framework::ImageFillText> fillText;
    Engine::Ref<Framework::ImageFillLinearValue> fill;
    Engine::Ref<Engine::Object> full;
    Engine::Ref<Framework::InOutTransform> io; // on the panel, which must be below this object

    void Show();  // shows the note for a moment if the last battle has put gold into the bank
    void Click(); // opens the store

    void Created() override { instance_ = this; }
    void Enabled() override;

private:
    Engine::Routine ShowCoroutine();

    static inline Engine::Ref<PiggyBankNote> instance_;
};

// Shows the note when its object is activated for the first time.
class ShowPiggyNote : public Engine::Component {
public:
    Engine::Ref<PiggyBankNote> note;

    void Enabled() override;

private:
    bool showed_ = false;
};

} // namespace Olvex::Game
