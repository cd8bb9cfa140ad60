#include "modes/kingdom/society/pages/kingdom_rank_page.h"

#include <algorithm>

#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomRankUI)
DEFINE_VIEW(KingdomRankPage)

void KingdomRankUI::OnShow(const KingdomPtr& kingdom) {
    KingdomCell::OnShow(kingdom);
    mLabValue->setText(kingdom->CombatStr());
    mLabGlory->setText(kingdom->msg.prestige);
}

void KingdomRankPage::OnOpenPage() {
    KingdomListPage::OnOpenPage();
    SetSortType(sortType);
    Society().LoadKingdom("");
}

void KingdomRankPage::OnLoadKingdom() {
    list = Society().GetKingdomInfoList();
    RefreshList();
}

void KingdomRankPage::SetSortType(SortType order) {
    sortType = order;
    ShowSortArrow(mSprJianTou_SL, order == SortType::prestigeFalling, order == SortType::prestigeRising);
    ShowSortArrow(mSprJianTou_CZ, order == SortType::winsFalling, order == SortType::winsRising);
    RefreshList();
}

void KingdomRankPage::RefreshList() {
    if (list.empty()) return;
    std::ranges::stable_sort(list, std::greater(), [this](const KingdomPtr& one) -> std::pair<int, int> {
        const NFMsg::MsgKingdomJoin& kingdom = one->msg;
        switch (sortType) {
            case SortType::prestigeFalling: return {kingdom.prestige, kingdom.level};
            case SortType::prestigeRising: return {-kingdom.prestige, kingdom.level};
            case SortType::winsFalling: return {kingdom.combat_win, kingdom.level};
            case SortType::winsRising: return {-kingdom.combat_win, kingdom.level};
            case SortType::level: break;
        }
        return {kingdom.level, kingdom.prestige};
    });
    ShowKingdoms(list, true);
}

void KingdomRankPage::OnClickSL() {
    GameUtils::PlaySound("click");
    SetSortType(sortType == SortType::prestigeFalling ? SortType::prestigeRising : SortType::prestigeFalling);
}

void KingdomRankPage::OnClickCZ() {
    GameUtils::PlaySound("click");
    SetSortType(sortType == SortType::winsFalling ? SortType::winsRising : SortType::winsFalling);
}

}  // namespace game
