#include "hero/comments/partner_msg_window.h"

#include "content/chat_text.h"
#include "doors/hero.h"
#include "kit/heroes/hero_badges.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerMsgItemUI)
DEFINE_VIEW(PartnerMsgWindow)

static constexpr int commentsAPage = PartnerMsgManager::PAGECOUNT;

static void setUsable(engine::ui::Sprite& button, bool usable) {
    button.setGrey(!usable);
    if (auto* area = button.object().get<engine::ui::TouchArea>()) area->setEnabled(usable);
}

void Door::OpenPartnerComments(const PartnerPtr& hero) {
    if (hero) UIManager::Instance()->OpenWindowByParam<PartnerMsgWindow>(hero);
}

float PartnerMsgItemUI::GetUILength(const PartnerMsgStruc& comment) {
    mLabMsg->setTags(false);
    mLabMsg->setText(GameUtils::ChangeMaskWord(comment.msg));
    return float(mLabMsg->height() + 54);
}

void PartnerMsgItemUI::OnShow(const PartnerMsgStruc& comment) {
    mSprBK1->setHeight(int(GetUILength(comment)) - 6);
    mLabCount->setText(comment.upCount);
    setUsable(*mSprZan, comment.iszan == 0);
}

void PartnerMsgItemUI::OnClickZan() {
    GameUtils::PlaySound("click");
    actionZan(Data().id);
}

void PartnerMsgWindow::OnInitWindow() {
    mScrollMsg->SetLength<PartnerMsgStruc>(
        [this](const auto& comment) { return mPartnerMsgItemUI->GetUILength(comment); });
    mScrollMsg->WireCells<PartnerMsgItemUI>([this](PartnerMsgItemUI& cell) {
        cell.actionZan = [this](const std::string& id) {
            PartnerMsgManager::Instance->SendGood(mPartner->ConfigID(), id);
        };
    });
}

void PartnerMsgWindow::OnRegisterEvent() {
    whileOpen += PartnerMsgManager::Instance->actionPartnerDiscuss.add(
        [this](const Board& board, int page) { OnRefreshMsg(board, page); });
}

void PartnerMsgWindow::OnOpenWindow() {
    if (!mPartner) return Close();
    if (!IsRecovery()) mInputMsg->setQuietly("");
    mNowPage = 1;
    askedList_ = mListType;
    mDiscuss.reset();
    mScrollMsg->ClearData();
    refreshPartner();
    refreshButtons();
    PartnerMsgManager::Instance->QueryDiscuss(mPartner->ConfigID(), mListType);
}

void PartnerMsgWindow::OnRefreshMsg(const Board& board, int page) {
    if (board.id != mPartner->ConfigID()) return;  // he looks at another hero by now
    const bool turns = page != 0 && board.listtype == askedList_;
    if (turns) {
        mNowPage = page;
        mListType = askedList_;
    }
    mDiscuss = board;
    mDiscuss->listtype = mListType;
    refreshButtons();
    refreshScroll(turns);
}

void PartnerMsgWindow::refreshPartner() {
    HeroHead{mSprPartnerIcon, mSprPartnerRare, mSprPartnerIconBK, mLabPartnerName}.Show(*mPartner);
    GameUtils::ShowCareerRaces(mSprRaces, {}, *mPartner);
}

void PartnerMsgWindow::refreshButtons() {
    static const Board blank;
    const Board& board = mDiscuss ? *mDiscuss : blank;
    const int maxPage = board.maxCount < 1 ? 1 : (board.maxCount - 1) / commentsAPage + 1;
    mLabNowPage->setText(engine::join(mNowPage, "/", maxPage));
    setUsable(*mSprUpPage, mNowPage > 1);
    setUsable(*mSprDownPage, mNowPage < maxPage);
    mLabUpCount->setText(board.upCount);
    mLabDownCount->setText(board.downCount);
    setUsable(*mSprUp, board.type != Board::up);
    setUsable(*mSprDown, board.type != Board::down);
    for (Sprite* tab : {&*mSprJiaZhi, &*mSprZuiXin}) {
        const bool chosen = (tab == &*mSprJiaZhi) == (mListType == Board::hot);
        tab->setSprite(chosen ? "ybpj-an2" : "ybpj-an1");
        PlaceY(&tab->object(), chosen ? 2.7f : 0);
    }
}

void PartnerMsgWindow::refreshScroll(bool fromStart) {
    const std::span all(mDiscuss->Shown());
    const auto rest = all.subspan(std::min(all.size(), std::size_t((mNowPage - 1) * commentsAPage)));
    mScrollMsg->ShowList(rest.first(std::min<std::size_t>(rest.size(), commentsAPage)), fromStart);
}

// ---- buttons

void PartnerMsgWindow::AskPage(int list, int page) {
    askedList_ = list;
    if (mDiscuss)
        PartnerMsgManager::Instance->GetNextPage(mPartner->ConfigID(), list, page);
    else  // the first answer was lost
        PartnerMsgManager::Instance->QueryDiscuss(mPartner->ConfigID(), list);
}

void PartnerMsgWindow::OnClickUpPage() {
    GameUtils::PlaySound("page");
    if (!mDiscuss || mNowPage == 1) return;
    --mNowPage;
    refreshButtons();
    refreshScroll(true);
}

void PartnerMsgWindow::OnClickDownPage() {
    GameUtils::PlaySound("page");
    AskPage(mListType, mNowPage + 1);
}

void PartnerMsgWindow::OnClickJiaZhi() {
    GameUtils::PlaySound("click");
    if (mListType != Board::hot) AskPage(Board::hot, 1);
}

void PartnerMsgWindow::OnClickZuiXin() {
    GameUtils::PlaySound("click");
    if (mListType != Board::latest) AskPage(Board::latest, 1);
}

void PartnerMsgWindow::OnClickUpLoadMsg() {
    constexpr int levelTooLow = 73, forbiddenWord = 3026;
    GameUtils::PlaySound("click");
    const int minLevel = GameParamData::Instance.pinglunminlevel;
    if (TeamManager::Instance->Level() < minLevel) return GameNotice::ShowNotcie(levelTooLow, minLevel);
    if (GameUtils::IsMaskWord(mInputMsg->text())) return GameNotice::ShowNotcie(forbiddenWord);
    PartnerMsgManager::Instance->SendTalk(mPartner->ConfigID(), mInputMsg->text());
    mInputMsg->setText("");
}

void PartnerMsgWindow::Rate(int rating) {
    GameUtils::PlaySound("click");
    if (!mDiscuss || mDiscuss->type != rating) PartnerMsgManager::Instance->PingJia(mPartner->ConfigID(), rating);
}

void PartnerMsgWindow::OnClickUpPingJia() { Rate(Board::up); }
void PartnerMsgWindow::OnClickDownPingJia() { Rate(Board::down); }

void PartnerMsgWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
