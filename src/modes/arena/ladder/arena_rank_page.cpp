#include "modes/arena/ladder/arena_rank_page.h"

#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(ArenaRankUI)
DEFINE_VIEW(ArenaRankPage)

void ArenaRankUI::OnShow(const RankRow& row) {
    constexpr int lastMedal = 3;
    const NFMsg::MsgRank& info = *row.source.as<NFMsg::MsgRank>();
    RankCell::OnShow(row);
    if (info.nowRank > lastMedal && info.frontMyRank >= 1) mLabRank->setText(info.frontMyRank);
    ShowChange(info.lastRank, info.nowRank);
}

bool ArenaRankUI::IsOwn(const RankRow& row) const {
    const NFMsg::MsgRank& info = *row.source.as<NFMsg::MsgRank>();
    const int own = RankManager::Instance->Boards().arena.myRank;
    return own >= 1 && (info.nowRank == own || info.frontMyRank == own);
}

void ArenaRankPage::OnRegisterEvent() {
    TeamRankPage::OnRegisterEvent();
    whileOpen += RankManager::Instance->actionQueryArenaRankPartner.add(
        [this](std::int64_t id, const std::string& name, const FormationPartners& heroes) {
            ShowPlayer(id, name, heroes);
        });
}

ServerRankType ArenaRankPage::Type() const { return ServerRankType::arena; }

std::vector<RankRow> ArenaRankPage::Rows() const {
    std::vector<RankRow> all;
    for (const NFMsg::MsgRank& one : RankManager::Instance->Boards().arena.rankInfo)
        all.push_back({.id = one.id,
                       .head = one.icon,
                       .name = one.name,
                       .place = one.nowRank,
                       .upvote = one.upvote,
                       .source = one});
    return all;
}

void ArenaRankPage::AskDetails(const RankRow& row) { RankManager::Instance->QueryArenaRankPartner(row.id); }

}  // namespace game
