/*
 * Adapts the general ranking page to the arena: it supplies the rows, the player's own rank and
 * the request for details. The answer to that request arrives as an event, which fills the team
 * panel beside the list.
 */
#include "modes/fungame/pages/fungame_rank_page.h"

#include "engine/base/log.h"
#include "modes/fungame/fungame_manager.h"
#include "player/team_manager.h"
#include "social/friends/friend_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FunGameRankUI)
DEFINE_VIEW(FunGameRankPage)

void FunGameRankUI::OnShow(const RankRow& row) {
    RankCell::OnShow(row);
    const auto* player = row.source.as<NFMsg::FunGameRankPlayer>();
    // A row with another source, or none, keeps just what RankCell has drawn.
    if (!player) return;
    mSprDuanwei->setSprite(FunGameTierIcon(player->point));
    mLabWinRate->setText(engine::join(player->winrate, "%"));
}

void FunGameRankPage::OnRegisterEvent() {
    RankPage::OnRegisterEvent();
    whileOpen += RankManager::Instance->actionQueryFunGameRank.add([this](std::int64_t id, const std::string& name,
                                                                          const std::vector<int>& heroes,
                                                                          const std::vector<int>& skills) {
        // The panel, the friend button and the chosen row all take the id and data of the same
        // answer, so they can't show different players.
        mTeam->Show(name, heroes, skills);
        // Neither the player himself nor someone who is already a friend can be invited.
        mTraAddFriend->setActive(id != TeamManager::Instance->id && !FriendManager::Instance->GetFriend(id));
        Choose(id);
    });
}

void FunGameRankPage::OnClosePage() {
    RankPage::OnClosePage();
    mTeam->CloseSkillWindow();
}

ServerRankType FunGameRankPage::Type() const { return ServerRankType::FunGame; }
int FunGameRankPage::MyRank() const { return FunGameManager::Instance->standing.MyRank; }

std::vector<RankRow> FunGameRankPage::Rows() const {
    std::vector<RankRow> rows;
    // The whole wire record goes along as the row's source, because OnShow needs its points and
    // win rate, which have no number fields of their own in the row.
    for (const NFMsg::FunGameRankPlayer& one : RankManager::Instance->Boards().funGame.rankInfo)
        rows.push_back({one.id, one.icon, one.name, one.rank, std::to_string(one.point), one.upvote, ScrollItem(one)});
    return rows;
}

void FunGameRankPage::AskDetails(const RankRow& row) { RankManager::Instance->FunGamePlayerRank(row.id); }

void FunGameRankPage::ClickAddFriend() {
    GameUtils::PlaySound("click");
    // An id of 0 means that nobody is chosen, and no invitation goes out.
    if (board.Chosen() != 0) FriendManager::Instance->SendFriendInviteReq(board.Chosen());
}

}  // namespace game
