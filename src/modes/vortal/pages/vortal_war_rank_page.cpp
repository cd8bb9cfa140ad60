#include "modes/vortal/pages/vortal_war_rank_page.h"

#include "engine/base/log.h"
#include "modes/vortal/vortal_records.h"
#include "player/team_manager.h"
#include "social/friends/friend_manager.h"
#include "social/ranks/rank_manager.h"

namespace game {

DEFINE_VIEW(VortalRankItemUI)

void VortalRankItemUI::OnShow(const RankRow& row) {
    RankCell::OnShow(row);
    const auto& entry = *row.source.as<NFMsg::MsgVortalRankPartner>();
    Vortal::ShowBand(mSprDuanWeiIcon, nullptr, entry.jifen);
    mLabShengLv->setText(engine::join(entry.shenglv, "%"));
}

DEFINE_VIEW(VortalWarRankPage)

void VortalWarRankPage::OnInitPage() {
    TeamRankPage::OnInitPage();
    for (const auto& cell : mListSignUI) cell->framedSteps = 2;
    Vortal::InitBattleTypes(*mChoice, [this](int) {
        if (board.Chosen() != 0) RankManager::Instance->VortalRankPartnerQuery(board.Chosen());
    });
}

void VortalWarRankPage::OnRegisterEvent() {
    TeamRankPage::OnRegisterEvent();
    whileOpen += RankManager::Instance->actionQueryRank.add([this] { RefreshUI(); });
    whileOpen += RankManager::Instance->actionRankPartner.add([this] { OnQueryPartner(); });
}

ServerRankType VortalWarRankPage::Type() const { return ServerRankType::VortalWarRank; }

void VortalWarRankPage::Query() { RankManager::Instance->QueryVortalWarRank(); }

std::vector<RankRow> VortalWarRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgVortalRankPartner& one : RankManager::Instance->Boards().vortalWar.rankInfo)
        rows.push_back({one.id, one.icon, one.name, one.rank, std::to_string(one.jifen), one.upvote, one});
    return rows;
}

void VortalWarRankPage::AskDetails(const RankRow& row) {
    board.Choose(row.id);
    RankManager::Instance->VortalRankPartnerQuery(row.id);
}

void VortalWarRankPage::OnQueryPartner() {
    const VortalRankTeam* player = RankManager::Instance->GetRankTeam(board.Chosen());
    if (!player) return;
    mTraAddFriend->setActive(player->id != TeamManager::Instance->id &&
                             !FriendManager::Instance->GetFriend(player->id));
    for (std::size_t i = 0; i < mListSignUI.size(); ++i) {
        const auto hero = i < player->SignPartners.size() ? player->SignPartners[i] : NFMsg::MsgFormationPartner{};
        mListSignUI[i]->Show(hero.patnerid, hero.level, hero.cloth);
    }
    ShowPlayer(player->id, player->name, Vortal::TeamOfType(player->FormationList_other, mChoice->Selected()));
}

}  // namespace game
