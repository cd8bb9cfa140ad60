#include "modes/kingdom/war/pages/kingdom_war_rank_page.h"

#include "content/language_manager.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomWarPlayerRankUI)
DEFINE_VIEW(KingdomWarRankPage)

void KingdomWarPlayerRankUI::OnShow(const RankRow& row) {
    constexpr int myKingdom = 45055;
    RankCell::OnShow(row);
    const auto& player = *row.source.as<NFMsg::KingdomWarPlayerRank>();
    mLabKill->setText(player.kill_count);
    mLabSurvival->setText(player.survival_count);
    mLabKingdom->object().setActive(player.mykigndom);
    mLabKingdom->setText(LanguageManager::GetLanguage(myKingdom));
}

void KingdomWarRankPage::OnInitPage() {
    TeamRankPage::OnInitPage();
    for (std::size_t i = 0; i < mPlayerBtns.size(); ++i) {
        mPlayerBtns[i]->SetInfo("fl-an2-2", "fl-an1-1", {}, {});
        mPlayerBtns[i]->mLabName->setText(LanguageManager::GetLanguage(283, i + 1));
        engine::ui::TouchListener::of(mPlayerBtns[i]->object()).click = [this, i](Node&) {
            GameUtils::PlaySound("page");
            showTeam(i);
        };
    }
}

void KingdomWarRankPage::OnRegisterEvent() {
    TeamRankPage::OnRegisterEvent();
    whileOpen +=
        KingdomWar::Instance().actionLoadWarPlayerRank.add([this](const NFMsg::LoadKingdomWarPlayerRankAck& ack) {
            playerList = ack.players;
            std::ranges::stable_sort(playerList, std::greater(), [](const NFMsg::KingdomWarPlayerRank& player) {
                return KingdomWar::Fame(player.kill_count, player.survival_count);
            });
            RefreshUI();
        });
    whileOpen +=
        KingdomWar::Instance().actionQueryWarPlayerRank.add([this](const NFMsg::QueryKingdomWarPlayerRankAck& ack) {
            if (ack.player_id != board.Chosen()) playerTeam = 0;
            pm = ack;
            showTeam(playerTeam);
        });
}

void KingdomWarRankPage::OnClosePage() {
    TeamRankPage::OnClosePage();
    KingdomWar::Instance().ClearPlayerRank();
}

void KingdomWarRankPage::Query() { KingdomWar::Instance().LoadWarPlayerRank(); }
void KingdomWarRankPage::AskDetails(const RankRow& row) { KingdomWar::Instance().QueryWarPlayerRank(row.id); }

std::vector<RankRow> KingdomWarRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::KingdomWarPlayerRank& one : playerList)
        rows.push_back({.id = one.player_id, .head = one.icon, .name = one.name, .upvote = one.upvote, .source = one});
    return rows;
}

void KingdomWarRankPage::showTeam(std::size_t index) {
    playerTeam = index;
    for (std::size_t i = 0; i < mPlayerBtns.size(); ++i) mPlayerBtns[i]->RefreshSelect(i == index);
    ShowPlayer(pm.player_id, pm.name, index == 0 ? pm.formation1 : index == 1 ? pm.formation2 : pm.formation3);
}

}  // namespace game
