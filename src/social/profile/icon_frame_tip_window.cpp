#include "social/profile/icon_frame_tip_window.h"

#include "model/rows.h"
#include "schema/tables/profile_rows.wire.h"
#include "social/profile/pages/avatar_pages.h"
#include "ui/motion/curve.h"
#include "ui/motion/slide.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(IconFrameTipWindow)

static const GameNotice::PopWindow<IconFrameTipWindow> newFramePopUp{PopShowType::HeadIconFrame, GameNotice::Anywhere};

void IconFrameTipWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::Independent, UIFlagType::LockDepth, UIFlagType::ProhibitClose, UIFlagType::LoadingWnd);
    mCurve = Curve::GenerInstanceID();
}

void IconFrameTipWindow::OnOpenWindow() {
    static constexpr float hiddenY = 450, shownY = 242, leavesAfter = 3;
    const auto* frame = expectedRow<HeadIconFrameData>(id + 1);
    if (!frame) return Close();
    mLabName->setText(HeadFrameTitle(*frame));
    mSprIcon->setSprite(frame->icon);
    GameUtils::PlaySound("ui_mercenary_reward");
    Move(hiddenY, shownY);
    timers_.StartTimer(leavesAfter, TimeMode::Once, [this] { Move(shownY, hiddenY, [this] { Close(); }); });
}

void IconFrameTipWindow::Move(float from, float to, std::function<void()> done) {
    Curve::StartCurve(
        {&object(), mCurve}, Ease::Type::QuadIn, from, to, 1, [this](float y) { PlaceY(mTrRoot, y); }, std::move(done));
}

}  // namespace game
