/*
 * Shows queued stat notices one at a time, each as a label that rises, fades and settles to normal
 * size. The window takes lines from GameNotice's queue in its update, sets each on a label from
 * its pool and starts the label's curves. When the rise ends, the label hands itself back to the
 * pool through actionFinish.
 */
#include "kit/heroes/attribute_change_window.h"

#include "engine/base/clock.h"
#include "ui/motion/curve.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(AttributeChangeUI)
DEFINE_VIEW(AttributeChangeWindow)

static const bool fills = [] {
    // Set during static initialization, so GameNotice can open this window through its hook.
    GameNotice::showAttributeNotices = [] { UIManager::Instance()->OpenWindow<AttributeChangeWindow>(); };
    return true;
}();

void AttributeChangeUI::StartShow(const std::string& text, const std::string& sound, float duration, float startScale) {
    object().setActive(true);
    infoLab->setText(text);
    // The ids are made at the first showing and kept, so a pooled label uses the same three each
    // time.
    if (!mCurveId1) {
        mCurveId1 = Curve::GenerInstanceID();
        mCurveId2 = Curve::GenerInstanceID();
        mCurveId3 = Curve::GenerInstanceID();
    }
    // Only this curve reports its end; the fade takes equally long, so the label is already
    // transparent when it returns to the pool.
    Curve::StartCurve(
        {&object(), mCurveId1}, "Curver3", Vec3(0), Vec3(0, 180, 0), duration,
        [this](Vec3 at) { trans->setLocalPosition(at); },
        [this] {
            if (actionFinish) actionFinish(*this);
        });
    Curve::StartCurve({&object(), mCurveId2}, Ease::Type::QuadIn, 1, 0, duration,
                      [this](float alpha) { infoLab->setAlpha(alpha); });
    Curve::StartCurve({&object(), mCurveId3}, Ease::Type::CubicIn, startScale, 1, 0.3f,
                      [this](float scale) { trans->setLocalScale(Vec3(scale)); });
    if (!sound.empty()) GameUtils::PlaySoundWithSpace(sound);
}

void AttributeChangeUI::onDestroyed() {
    // The curves' callbacks hold this label, so they must not outlive it. An id of 0 was never
    // started.
    for (const std::int64_t id : {mCurveId1, mCurveId2, mCurveId3})
        if (id) Curve::RemoverCurve(id);
}

void AttributeChangeWindow::OnOpenWindow() { mLastShowTime = engine::clock().realtime(); }

void AttributeChangeWindow::OnUpdate() {
    const double now = engine::clock().realtime();
    // The lines stay queued while notices are stopped, and follow later in their order.
    if (GameNotice::attributeNoticeQueue.empty() || GameNotice::StopItemNotice() || now - mLastShowTime < showTimeSpace)
        return;
    mLastShowTime = now;
    const AttributeNoticeNode line = std::move(GameNotice::attributeNoticeQueue.front());
    // The line is taken before a label is sought, so it is dropped if none can be made.
    GameNotice::attributeNoticeQueue.pop_front();
    AttributeChangeUI* ui = spare();
    if (!ui) return;
    // Chosen anew each time, since a pooled label may last have hung under the other root.
    engine::ui::setParent(&ui->object(), GameNotice::isPartnerMode ? mTrPartnerRoot : mTrCenterRoot);
    ui->StartShow(line.text, line.sound, 2, 1.8f);
}

AttributeChangeUI* AttributeChangeWindow::spare() {
    // With 2 seconds per line and 0.4 between lines, about five labels move at once; more are made
    // only while the pool is empty.
    if (!mQuAttributeChangeUI.empty()) {
        AttributeChangeUI* idle = mQuAttributeChangeUI.front();
        mQuAttributeChangeUI.erase(mQuAttributeChangeUI.begin());
        return idle;
    }
    auto* made = GetNewUI<AttributeChangeUI>(*this, mTrPartnerRoot, AttributeChangeUI::kind);
    if (made)
        made->actionFinish = [this](AttributeChangeUI& ui) {
            ui.object().setActive(false);
            mQuAttributeChangeUI.emplace_back(&ui);
        };
    return made;
}

}  // namespace game
