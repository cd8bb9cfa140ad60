#include "modes/mercenary/lobby/records/mercenary_rank_page.h"

#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "social/friends/friend_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryRankUI)
DEFINE_VIEW(MercenaryRankPage)

bool MercenaryRankUI::IsOwn(const RankRow& row) const {
    return row.place == RankManager::Instance->Boards().mercenary.myRank;
}

void MercenaryRankPage::OnInitPage() {
    RankPage::OnInitPage();
    mRecord->Init();
}

void MercenaryRankPage::OnSetPageParams(const WndParam& params) {
    if (!params.holds<LobbyPageParams>()) return;
    const LobbyPageParams& given = params.as<LobbyPageParams>();
    level = given.level;
    isEndless = given.isEndless;
    mTrMyRank->setActive(isEndless);
    if (given.callback) given.callback(level);
}

void MercenaryRankPage::OnRegisterEvent() {
    RankPage::OnRegisterEvent();
    whileOpen += RankManager::Instance->actionQueryMercenaryRankPartner.add(
        [this](std::int64_t player, const NFMsg::MsgMercenaryHistory& run) {
            if (!board.Find(player)) return;
            mRecord->Show(run);
            Choose(player);
        });
}

ServerRankType MercenaryRankPage::Type() const { return ServerRankType::mercenary; }

std::vector<RankRow> MercenaryRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgMercenaryRank& one : RankManager::Instance->Boards().mercenary.rankInfo)
        rows.push_back({one.id, one.icon, one.name, one.rank, std::to_string(one.point), one.upvote});
    return rows;
}

void MercenaryRankPage::Query() {
    RankManager::Instance->ClearRankQueryData(Type());  // records are kept by player, and may be of another board
    RankManager::Instance->QueryRank(Type(), level, isEndless);
}

void MercenaryRankPage::AskDetails(const RankRow& row) {
    RankManager::Instance->QueryMercenaryRankPartner(row.id, level, isEndless);
}

void MercenaryRankPage::OnClickAddFriend() {
    GameUtils::PlaySound("click");
    FriendManager::Instance->SendFriendInviteReq(board.Chosen());
}

}  // namespace game
