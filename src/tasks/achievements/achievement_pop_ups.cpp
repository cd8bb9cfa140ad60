#include "tasks/achievements/achievement_pop_ups.h"

#include "core/game_time.h"
#include "ui/motion/slide.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AchieveFinishTipWindow)
DEFINE_VIEW(AchievementRewardWindow)

static const GameNotice::PopWindow<AchieveFinishTipWindow> achievePopUp{PopShowType::Achieve, GameNotice::Anywhere};
static const GameNotice::PopWindow<AchievementRewardWindow> rewardPopUp{PopShowType::AchieveReward,
                                                                        GameNotice::CanNotice};

void AchieveFinishTipWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth, UIFlagType::ProhibitClose, UIFlagType::LoadingWnd);
}

void AchieveFinishTipWindow::OnOpenWindow() {
    constexpr float hidden = 450, shown = 242, stays = 3;
    if (mInfo.mAchieveData) mPanel->Show(mInfo);
    GameUtils::PlaySound("ui_mercenary_reward");
    Slide(hidden, shown);
    timers_.StartTimer(stays, TimeMode::Once, [this] { Slide(shown, hidden, [this] { Close(); }); });
}

void AchieveFinishTipWindow::OnCloseWindow() {
    timers_.StopAll();
    curves_.StopAll();
}

void AchieveFinishTipWindow::Slide(float from, float to, Curve::Done done) {
    PlaceY(&mPanel->object(), from);
    curves_.StartCurve(
        Ease::Type::QuadIn, from, to, 1, [root = Handle<Node>(&mPanel->object())](float y) { PlaceY(root, y); },
        std::move(done));
}

// ---- the reward

void AchievementRewardWindow::OnOpenWindow() {
    openedAt_ = GameTime::Time();
    effect_ =
        GameUtils::ShowUIEffect(effect_.get(), GameUtils::GetUIEffect(mGoTitle, 100), "Prefabs/Effect/Ui/eff_UIReward");
    GameUtils::PlaySound("growsuccess");
    GameUtils::PlaySound("ui_reward");
    if (mInfo.mAchieveData) mPanel->Show(mInfo);
}

void AchievementRewardWindow::OnClickBlank() {
    if (GameTime::Time() - openedAt_ < 0.5f) return;
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
