#include "ui/notice/boss_text_window.h"

namespace game {

DEFINE_VIEW(BossTextWindow)

void BossTextWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::ProhibitClose, UIFlagType::LoadingWnd);
}

void BossTextWindow::OnSetWndParamList(const WndParam& param) {
    constexpr std::size_t atMost = 25;  // waiting texts; the oldest go
    wasOpened = HasOpen();
    if (!wasOpened) qTxts.clear();
    qTxts.push_back(param.as<Param>().text);
    if (qTxts.size() > atMost) qTxts.pop_front();
}

void BossTextWindow::OnOpenWindow() {
    if (!wasOpened || !scrollMove) next();
}

void BossTextWindow::next() {
    const float startpos = mPanel->width() * 0.5f;
    mTrStr->setLocalPosition({startpos, 0, 0});
    scrollMove = !qTxts.empty();
    if (!scrollMove) return Close();
    mLabText->setText(qTxts.front());
    qTxts.pop_front();
    totalXPos = -startpos - float(mLabText->width()) - 100;
}

void BossTextWindow::OnUpdate() {
    if (scrollMove && ScrollTextWindow::scroll(*mTrStr, totalXPos)) next();
}

}  // namespace game
