#include "ui/notice/confirm_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "engine/ui/unseen.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"
#include "ui/wait_for_loading_window.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ConfirmWindow)

namespace {
constexpr float readingTime = 1;  // seconds that a lapsed question stays at least
constexpr int usualTitle = 1000009, usualOk = 1000010, usualCancel = 1000011;

std::string textOr(const std::string& text, int usual) {
    return text.empty() ? LanguageManager::GetLanguage(usual) : text;
}
}  // namespace

void ConfirmWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::ChatWnd);
    okPlace_ = mTrOk->localPosition();
    cancelPlace_ = mTrCancel->localPosition();
}

void ConfirmWindow::ShowConfirm(const GameNoticeData& row, const std::string& info, GameNotice::Answer ok,
                                GameNotice::Answer cancel) {
    Question question{row, info, std::move(ok), std::move(cancel), {}};
    question.mLeftTime = float(row.time);
    if (!questions_.empty()) questions_.back().popShowDone = std::exchange(popShowDone, nullptr);
    const auto same = std::ranges::find_if(
        questions_, [&](const Question& one) { return one.mData.id == row.id && one.mStrInfo == info; });
    if (same != questions_.end()) {
        popShowDone = std::move(same->popShowDone);
        questions_.erase(same);
    }
    questions_.push_back(std::move(question));
    show();
}

void ConfirmWindow::show() {
    const GameNoticeData& row = questions_.back().mData;
    const auto type = GameNoticeType(row.type);
    mTrOk->setActive(type != GameNoticeType::notice);
    mTrCancel->setActive(type != GameNoticeType::notice && type != GameNoticeType::comfirm);
    Vec3 ok = okPlace_, cancel = cancelPlace_;
    if (type == GameNoticeType::comfirm) ok.x = 0;
    if (type == GameNoticeType::choose) ok.x = 100, cancel.x = -100;
    mTrOk->setLocalPosition(ok);
    mTrCancel->setLocalPosition(cancel);
    mLabInfo->setText("[623A2E]" + questions_.back().mStrInfo + "[-]");
    mLabTitle->setText(textOr(row.titleStr, usualTitle));
    mLabOk->setText(textOr(row.okStr, usualOk));
    showCancelText();
    engine::ui::standsForAnother(object(), engine::ui::toRead);
}

void ConfirmWindow::showCancelText() {
    const Question& question = questions_.back();
    std::string text = textOr(question.mData.cancelStr, usualCancel);
    if (question.mData.time >= 1) text = GameUtils::WithNote(text, int(question.mLeftTime));
    mLabCancel->setText(text);
}

void ConfirmWindow::OnUpdate() {
    const auto* notice = UIManager::Instance()->FindWindow<WaitForLoadingWindow>();
    const bool waitsForConnection = notice && notice->HasOpen() && notice->depth() > depth();
    if (questions_.empty() || waitsForConnection) return;
    Question& question = questions_.back();
    const float step = engine::clock().realDeltaTime();
    question.wait_time += step;
    if (question.close_wnd && question.wait_time >= readingTime) {
        const Question lapsed = take();
        if (lapsed.noticeId >= 1) GameNotice::ShowNotcie(lapsed.noticeId);
        if (lapsed.popShowDone) lapsed.popShowDone();
        return;
    }
    if (question.mData.time <= 0) return;
    question.mLeftTime -= step;
    question.mLeftTime > 0 ? showCancelText() : OnOk();
}

void ConfirmWindow::Lapse(int noticeId, int followUp) {
    for (Question& question : questions_) {
        if (question.mData.id != noticeId) continue;
        question.close_wnd = true;
        question.noticeId = followUp;
    }
}

void ConfirmWindow::OnClickOk() {
    GameUtils::PlaySound("click");
    OnOk();
}
void ConfirmWindow::OnClickCancel() {
    GameUtils::PlaySound("click");
    OnClose();
}

// Takes the shown question away, and shows the one before it or closes.
ConfirmWindow::Question ConfirmWindow::take() {
    Question question = std::move(questions_.back());
    questions_.pop_back();
    question.popShowDone = std::exchange(popShowDone, nullptr);
    if (questions_.empty()) {
        Close();
    } else {
        popShowDone = std::exchange(questions_.back().popShowDone, nullptr);
        show();
    }
    return question;
}

void ConfirmWindow::answer(bool ok) {
    if (questions_.empty()) return;
    run(take(), ok);
}
void ConfirmWindow::run(const Question& question, bool ok) {
    if (const auto& action = ok ? question.actionOk : question.actionCancel) action();
    if (question.popShowDone) question.popShowDone();
}

void ConfirmWindow::CancelPopShow() {
    if (popShowDone) return OnClose();
    const auto covered = std::ranges::find_if(questions_, [](const Question& one) { return bool(one.popShowDone); });
    if (covered == questions_.end()) return;
    const Question question = std::move(*covered);
    questions_.erase(covered);
    run(question, false);
}

// With questions left, a new scene has closed it: who has invited the player still waits for an answer.
void ConfirmWindow::OnCloseWindow() {
    const bool invited =
        popShowDone || std::ranges::any_of(questions_, [](const Question& one) { return bool(one.popShowDone); });
    questions_.clear();
    popShowDone = nullptr;
    if (invited) GameNotice::ShowAgain();
}

}  // namespace game
