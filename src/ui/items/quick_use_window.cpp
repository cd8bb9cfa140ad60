#include "ui/items/quick_use_window.h"

#include "core/text_format.h"
#include "engine/base/clock.h"
#include "model/player_store.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(QuickShowUI)
DEFINE_VIEW(QuickUseWindow)

namespace {
constexpr float pace = 0.2f, stays = 8;  // seconds
}

// ---- a cell

void QuickShowUI::RefreshData(const ShowItemNode& entry, int depth) {
    mInfo = entry.item;
    count = entry.count;
    mPanel->setDepth(depth);
    mIcon->setSprite(mInfo->Icon());
    mQuality->setSprite(mInfo->QualityIcon());
    mName->setText(Utils::RichTextByColor(mInfo->Name(), GameUtils::GetQualityColor(mInfo->Quality())));
    mNum->setText(count);
    engine::ui::Tween::position(object(), 0.25f, {0, 0, 0}).setFrom({400, 0, 0});
    GameUtils::PlaySound("ui_reward");
    timers_.StopAll();
    timers_.StartTimer(stays, TimeMode::Once, [this] { OnFinish(); });
}
void QuickShowUI::OnFinish() {
    timers_.StopAll();
    if (actionOnFinished) actionOnFinished(*this);
}
void QuickShowUI::OnClickUse() {
    GameUtils::PlaySound("click");
    if (const int all = std::exchange(count, 0); all > 0) playerStore().UseItem(*mInfo, all);
    OnFinish();
}
void QuickShowUI::OnClickClose() {
    GameUtils::PlaySound("click");
    OnFinish();
}

// ---- the window

void QuickUseWindow::OnUpdate() {
    const double now = engine::clock().realtime();
    if (GameNotice::quickShowInfoQueue.empty() || GameNotice::StopItemNotice() || now - mLastTime < pace) return;
    mLastTime = now;
    const ShowItemNode entry = std::move(GameNotice::quickShowInfoQueue.front());
    GameNotice::quickShowInfoQueue.pop_front();
    QuickShowUI* cell = spare();
    if (!cell) return;
    mMaxDepth = std::max(maxDepth(), UIManager::Instance()->GetTheHighestDepth()) + 1;
    mListShow.emplace_back(cell);
    cell->RefreshData(entry, mMaxDepth);
}

QuickShowUI* QuickUseWindow::spare() {
    if (!mQuQuickShowUI.empty()) {
        QuickShowUI* cell = mQuQuickShowUI.back();
        mQuQuickShowUI.pop_back();
        cell->object().setActive(true);
        return cell;
    }
    auto* made = GetNewUI<QuickShowUI>(*this, mTrRoot, QuickShowUI::kind);
    if (made) made->actionOnFinished = [this](QuickShowUI& cell) { finished(cell); };
    return made;
}

void QuickUseWindow::finished(QuickShowUI& cell) {
    if (!std::erase_if(mListShow, [&](const auto& one) { return one == &cell; })) return;
    cell.object().setActive(false);
    mQuQuickShowUI.emplace_back(&cell);
    if (HasOpen() && mListShow.empty() && GameNotice::quickShowInfoQueue.empty()) Close();
}

void QuickUseWindow::OnCloseWindow() {
    while (!mListShow.empty()) finished(*mListShow.back());
    mMaxDepth = 0;
}

}  // namespace game
