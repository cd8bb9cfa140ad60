#include "social/mail/mail_window.h"

#include "content/language_manager.h"
#include "doors/social.h"
#include "kit/entrances.h"
#include "model/item/item_info.h"
#include "social/mail/mail_manager.h"
#include "ui/main_caption.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr float mailPaneShown = -300, mailPaneHidden = 600;
constexpr std::size_t mailBoxSize = 100, mailBoxAlmostFull = 80;

void showMailAction(ui::Label& caption, const MailInfo& mail) {
    constexpr int claim = 126, remove = 130;
    caption.setText(LanguageManager::GetLanguage(mail.IsClaimable() ? claim : remove));
    ColorCaption(caption, mail.IsClaimable());
}

}  // namespace

DEFINE_VIEW(MailItemUI)
DEFINE_VIEW(MailRewardUI)
DEFINE_VIEW(MailWindow)

void Door::OpenMail() { UIManager::Instance()->OpenWindow<MailWindow>(true); }
static const Entrance mailEntrance{CityUIType::mail, Door::OpenMail};

// ---- cells

void MailItemUI::OnShow(const MailPtr& mail) {
    mSprIcon->setSprite(mail->status == MailStatus::NOREAD ? "yj-icon1" : "yj-icon2");
    mSprIcon->setNaturalSize();
    mLabName->setText(mail->name);
    mLabTime->setText(mail->time);
    mTrReward->setActive(mail->IsClaimable());
    showMailAction(*mLabBtn, *mail);
    mSprBtn->setSprite(mail->IsClaimable() ? "anniu1" : "anniu2");
    mSprBJ->setSprite(window && window->Shown() == mail ? "ybzl-phd2" : "ybzl-phd1");
}

void MailItemUI::OnClickUI() { window->OnClickMailUI(MailPtr(Data())); }
void MailItemUI::OnClickReward() { window->OnClickUIReward(MailPtr(Data())); }

void MailRewardUI::OnShow(const ItemInfoPtr& item) {
    mSprFrame->setSprite(item->QualityIcon());
    mSprIcon->setSprite(item->Icon());
    mLabCount->setText(item->Count());
}

void MailRewardUI::OnClickItemUI() { ShowHelp(Data()->Name(), Data()->Des()); }

// ---- MailWindow

void MailWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PlaceX(mTrRight, mailPaneHidden);
    mScrollMail->WireCells<MailItemUI>([this](MailItemUI& cell) { cell.window = this; });
}

void MailWindow::OnRegisterEvent() {
    MailManager& mails = *MailManager::Instance;
    whileOpen += mails.actionMailQuery.add([this] { OnMailQuery(); });
    whileOpen += mails.actionMailUpdate.add([this](bool fromTop) { RefeshScrollList(fromTop); });
    whileOpen +=
        mails.actionMailOpera.add([this](MailOperate type) { RefeshScrollList(type == MailOperate::awardall); });
}

void MailWindow::OnOpenWindow() { MailManager::Instance->QueryMail(); }

void MailWindow::OnCloseWindow() {
    PlaceX(mTrRight, mailPaneHidden);
    MailManager::Instance->CheckMailDot();
}

void MailWindow::OnMailQuery() {
    constexpr int deleteAllAsItIsFull = 76;
    if (MailManager::Instance->MailList().size() >= mailBoxAlmostFull)
        GameNotice::ShowConfrimWindow(deleteAllAsItIsFull,
                                      [] { MailManager::Instance->SendAllMailOperate(MailOperate::delall); });
    RefeshScrollList(true, true);
}

void MailWindow::RefeshScrollList(bool fromTop, bool sorted) {
    const std::vector<MailPtr>& mails = MailManager::Instance->MailList(sorted);
    if (mNowRightInfo) {  // a new list has new entries
        const auto same = std::ranges::find(mails, mNowRightInfo->id, &MailInfo::id);
        if (same == mails.end())
            show(nullptr);
        else
            mNowRightInfo = *same;
    }
    mTraBtn->setActive(!mails.empty());
    mTrNoMail->setActive(mails.empty());
    mTrHint->setActive(!mails.empty());
    mLabMailCount->setText(engine::join(mails.size(), "/", mailBoxSize));
    mScrollMail->ShowList(mails, fromTop);
    ui::setGrey(mTraRewardAll, !MailManager::Instance->HasClaimable());
    mNowRightInfo = chosen_.Find(mails, &MailInfo::id);
    RefreshRightMsg();
    SlideX(mTrRight, mNowRightInfo ? mailPaneShown : mailPaneHidden);
}

void MailWindow::show(MailPtr mail) {
    chosen_ = mail ? mail->id : 0;
    mNowRightInfo = std::move(mail);
    RefreshRightMsg();
    mScrollDrag->reset();
    mScrollMail->RefreshCurrent(true);
    SlideX(mTrRight, mNowRightInfo ? mailPaneShown : mailPaneHidden);
}

void MailWindow::RefreshRightMsg() {
    constexpr int roomForBody = 140, daysLeft = 410262;
    if (!mNowRightInfo) return;
    const MailInfo& mail = *mNowRightInfo;
    mLabRightName->setText(mail.name);
    mLabRightInfo->setText(mail.info);
    mLabRightFrom->setText(mail.sender);
    PlaceY(mTraRightMark, float(std::min(0, roomForBody - mLabRightInfo->height())));
    mTraRightBox->setActive(mail.HaveReward());
    mScrollRightReward->ShowList(mail.KnownRewards());
    showMailAction(*mLabRightBtn, mail);
    mSprRightBtn->setSprite(mail.IsClaimable() ? "anniu4" : "anniu3");
    mTraRewarded->setActive(mail.HaveReward() && !mail.IsClaimable());
    mLabDesTime->setText(LanguageManager::GetLanguage(daysLeft, mail.GetDesDayCount()));
}

void MailWindow::OnClickMailUI(const MailPtr& mail) {
    GameUtils::PlaySound("ui_toggle");
    if (mail == mNowRightInfo) return show(nullptr);
    show(mail);
    if (mail->status == MailStatus::NOREAD) MailManager::Instance->SendMailOprate(mail->id, MailOperate::read);
}

void MailWindow::OnClickUIReward(const MailPtr& mail) {
    GameUtils::PlaySound("click");
    if (mail->IsClaimable()) return MailManager::Instance->SendMailOprate(mail->id, MailOperate::award);
    MailManager::Instance->SendMailOprate(mail->id, MailOperate::del);
    show(nullptr);
}

void MailWindow::OnClickRightReward() {
    if (mNowRightInfo) OnClickUIReward(MailPtr(mNowRightInfo));
}

void MailWindow::OnClickRewardAllMail() {
    GameUtils::PlaySound("click");
    if (!MailManager::Instance->HasClaimable()) return;
    MailManager::Instance->SendAllMailOperate(MailOperate::awardall);
    show(nullptr);
}

void MailWindow::OnClickDelAllMail() {
    GameUtils::PlaySound("click");
    MailManager::Instance->SendAllMailOperate(MailOperate::delall);
    show(nullptr);
}

void MailWindow::OnClickCloseWindow() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
