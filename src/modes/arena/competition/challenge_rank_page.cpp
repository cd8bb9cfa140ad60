#include "modes/arena/competition/challenge_rank_page.h"

#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(ChallengeRankUI)
DEFINE_VIEW(ChallengeRankPage)

void ChallengeRankUI::OnShow(const RankRow& row) {
    RankCell::OnShow(row);
    ShowChange(row.source.as<NFMsg::MsgCompetitionRank>()->lastRank, row.place);
}

bool ChallengeRankUI::IsOwn(const RankRow& row) const {
    return row.place == RankManager::Instance->Boards().competition.myRank;
}

void ChallengeRankPage::OnRegisterEvent() {
    TeamRankPage::OnRegisterEvent();
    whileOpen += RankManager::Instance->actionQueryCompetitionRank.add(
        [this](std::int64_t id, const std::string& name, const FormationPartners& heroes) {
            ShowPlayer(id, name, heroes);
        });
}

ServerRankType ChallengeRankPage::Type() const { return ServerRankType::Competition; }

std::vector<RankRow> ChallengeRankPage::Rows() const {
    std::vector<RankRow> all;
    for (const NFMsg::MsgCompetitionRank& one : RankManager::Instance->Boards().competition.rankInfo)
        all.push_back({one.id, one.icon, one.name, one.rank, std::to_string(one.point), one.upvote, one});
    return all;
}

void ChallengeRankPage::AskDetails(const RankRow& row) { RankManager::Instance->QueryCompetitionPlayer(row.id); }

}  // namespace game
