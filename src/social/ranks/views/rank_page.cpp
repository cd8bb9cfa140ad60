#include "social/ranks/views/rank_page.h"

#include "engine/text/literal.h"
#include "figures/preview_utils.h"
#include "social/friends/friend_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- RankPage

static constexpr float rankPageHidden = 900;

void RankPage::OnInitPage() {
    PlaceX(mTrLeft, -rankPageHidden);
    PlaceX(mTrRight, rankPageHidden);
    board.Init({.list = mScrollRank,
                .likesLeft = mLabTodayZan,
                .myRank = mLabMyRank,
                .myRankCaption = mLabMyRankLab,
                .podium = mPartnerTip,
                .nobody = mTrNobody},
               [this](const RankRow& row) { OnClickRank(row); });
}

void RankPage::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    if (FollowsUpvotes()) whileOpen += board.FollowUpvotes();
    whileOpen += RankManager::Instance->actionRankUpdate.add([this](ServerRankType type) {
        if (type == Type() && IsAsked()) RefreshUI();
    });
}

void RankPage::OnUnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, false);
    board.Recycle();
}

void RankPage::OnOpenPage() {
    SlideX(mTrLeft, 0);
    if (IsRecovery()) {
        board.Show(board.Rows(), false);  // the podium's figures have gone meanwhile
    } else {
        board.Clear();
        PlaceX(mTrRight, rankPageHidden);
    }
    Query();
}

void RankPage::OnClosePage() {
    SlideX(mTrLeft, -rankPageHidden);
    SlideX(mTrRight, rankPageHidden);
}

void RankPage::Query() {
    if (RankManager::Instance->IsFresh(Type())) return RefreshUI();
    RankManager::Instance->QueryRank(Type());
}

int RankPage::MyRank() const { return RankManager::Instance->GetRankFullData(Type())->myRank; }

void RankPage::RefreshUI() {
    board.Show(Rows(), true);
    board.ShowMyRank(MyRank());
    OnBoardShown();
    showDetails();
}

// Again for the same player: the new board may be without him, and the page may have been closed meanwhile.
void RankPage::showDetails() {
    const bool first = AlwaysShowsOne() && board.Undecided() && !board.Rows().empty();
    if (first || board.Chosen() == 0) return first ? AskDetails(RankRow(board.Rows().front())) : void();
    const RankRow* row = board.Find(board.Chosen());
    row ? AskDetails(RankRow(*row)) : Choose(0);
}

void RankPage::OnClickRank(const RankRow& row) {
    if (row.id != board.Chosen())
        AskDetails(row);
    else if (!AlwaysShowsOne())
        Choose(0);
}

void RankPage::Choose(std::int64_t player) {
    board.Choose(player);
    SlideX(mTrRight, player ? 0 : rankPageHidden);
}

// ---- CardRankPage

void CardRankPage::OnRegisterEvent() {
    RankPage::OnRegisterEvent();
    whileOpen += RankManager::Instance->actionQueryServiceRank.add(
        [this](std::int64_t id, const NFMsg::QueryServiceRankAck& card) {
            mRankTipsUI->RefreshPlayer(card);
            Choose(id);
        });
}

void CardRankPage::OnUnRegisterEvent() {
    RankPage::OnUnRegisterEvent();
    mRankTipsUI->Recycle();
}

void CardRankPage::AskDetails(const RankRow& row) { RankManager::Instance->QueryPlayerTip(row.id); }

// ---- TeamRankPage

void TeamRankPage::ShowPlayer(std::int64_t id, const std::string& name,
                              const std::vector<NFMsg::MsgFormationPartner>& heroes) {
    mLabName->setText(engine::literal(name));
    mTeam->Show(heroes, id);
    Choose(id);
}

void TeamRankPage::OnClickAddFriend() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->SendFriendInviteReq(board.Chosen());
}

}  // namespace game
