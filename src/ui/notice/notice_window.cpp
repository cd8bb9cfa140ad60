#include "ui/notice/notice_window.h"

#include "engine/base/clock.h"
#include "ui/motion/curve.h"

namespace game {

DEFINE_VIEW(NoticeNodeUI)
DEFINE_VIEW(NoticeWindow)

namespace {
constexpr float pace = 0.25f;     // seconds between two lines
constexpr float standsStill = 1;  // seconds to read it, before it fades
constexpr int margin = 100;       // of a background around its text

// At most one less than `most` may wait; the oldest go.
void enqueue(std::deque<std::string>& queue, const std::string& text, std::size_t most) {
    queue.push_back(text);
    while (queue.size() >= most) queue.pop_front();
}
}  // namespace

// ---- a line

void NoticeNodeUI::SetText(const std::string& text) {
    mLabInfo->setText(text);
    mSprBk->setWidth(mLabInfo->width() + margin);
}

void NoticeNodeUI::ShowNormalAni(std::function<void(NoticeNodeUI&)> callback) {
    const auto fade = [this](float alpha) {
        mLabInfo->setAlpha(alpha);
        mSprBk->setAlpha(alpha);
    };
    fade(1);
    mCurveID = Curve::StartCurve(
        {&object(), Curve::GenerInstanceID()}, Ease::Type::QuadIn, 1, 0, 1.5f, fade,
        [this, callback = std::move(callback)] { callback(*this); }, standsStill);
}
void NoticeNodeUI::RemoveShow() {
    if (mCurveID) Curve::RemoverCurve(mCurveID);
}

// ---- the window

void NoticeWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent);
    mGoNoticeNode->object().setActive(false);
    mQuNotice.push_back(mGoNoticeNode);
    mPanelPop->setAlpha(0);
}

void NoticeWindow::ShowNotcie(int type, const std::string& text) {
    if (type == 0) return enqueue(mQu, text, MaxNoticeCount);
    if (mIsShowPop && mLabPopInfo->text() == text) return;
    if (std::ranges::find(mPopQu, text) == mPopQu.end()) enqueue(mPopQu, text, MaxNoticeCount);
}

void NoticeWindow::OnUpdate() {
    const double now = engine::clock().realtime();
    if (!mQu.empty() && now - mUpdateLastTime > pace) {
        mUpdateLastTime = now;
        const std::string text = std::move(mQu.front());
        mQu.pop_front();
        OnShowNotice(text);
    }
    if (!mPopQu.empty() && !mIsShowPop) showPop();
}

void NoticeWindow::showPop() {
    mIsShowPop = true;
    mPanelPop->setAlpha(1);
    mLabPopInfo->setText(mPopQu.front());
    mPopQu.pop_front();
    mSprBk->setWidth(mLabPopInfo->width() + margin);
    Curve::StartCurve(
        &object(), Ease::Type::QuadIn, 1, 0, 3, [this](float alpha) { mPanelPop->setAlpha(alpha); },
        [this] {
            mPanelPop->setAlpha(0);
            mIsShowPop = false;
            OnCheckState();
        },
        standsStill);
}

void NoticeWindow::OnShowNotice(const std::string& text) {
    engine::Handle<NoticeNodeUI> line;
    if (!mQuNotice.empty()) {
        line = mQuNotice.back();
        mQuNotice.pop_back();
    } else if (int(mListShowingNotice.size()) < MaxShowCount) {
        Node& made = engine::copy(mGoNoticeNode->object());
        engine::ui::setParent(&made, mTrNotice);
        line = made.get<NoticeNodeUI>();
    } else {
        line = mListShowingNotice.back();
        mListShowingNotice.pop_back();
        line->RemoveShow();
    }
    line->SetText(text);
    line->object().setActive(true);
    line->ShowNormalAni([this](NoticeNodeUI& ended) {
        std::erase_if(mListShowingNotice, [&](const auto& one) { return one == &ended; });
        ended.object().setActive(false);
        mQuNotice.emplace_back(&ended);
        OnCheckState();
    });
    mListShowingNotice.push_front(line);
    for (std::size_t i = 0; i < mListShowingNotice.size(); ++i) {
        Node& node = mListShowingNotice[i]->object();
        const float step = NotiperYSpace + float(mListShowingNotice[i]->mSprBk->height() / 2);
        node.setLocalPosition({node.localPosition().x, step * float(i), node.localPosition().z});
    }
}

void NoticeWindow::OnCheckState() {
    if (mListShowingNotice.empty() && mQu.empty() && mPopQu.empty() && !mIsShowPop) Close();
}

}  // namespace game
