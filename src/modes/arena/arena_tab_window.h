// What the windows of hub, ladder and competition share: the whole screen, honor in the currency bar, the lobby music.
#pragma once
#include "kit/arena/arena_music.h"
#include "kit/currency/currency_window.h"
#include "ui/my_page.h"

namespace game {

template <class Pages> class ArenaTabWindow : public MyPageWindow<Pages> {
public:
    void OnInitWindow() override {
        this->SetUIFlag(UIFlagType::FullScreen);
        PageWindowBase::OnInitWindow();
    }
    void OnOperateRelatedWindow() override { CurrencyWindow::OpenFor(*this, CurrencyType::Arena); }
    void OnRegisterEvent() override { music_.Start(); }
    void OnUnRegisterEvent() override {
        PageWindowBase::OnUnRegisterEvent();
        music_.Stop();
    }

private:
    ArenaMusic music_;
};

}  // namespace game
