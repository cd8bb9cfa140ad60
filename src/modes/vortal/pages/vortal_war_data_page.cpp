#include "modes/vortal/pages/vortal_war_data_page.h"

#include "content/hero_lookups.h"
#include "engine/base/log.h"
#include "modes/vortal/vortal_records.h"
#include "social/ranks/views/rank_board.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VortalDataItemUI)

void VortalDataItemUI::OnShow(const VortalDataRow& row) {
    ShowPlace(mSprRank, mLabRank, row.rank);
    mHero->Show(row.hero);
    mLabName->setText(GameUtils::GetPartnerName(row.hero));
    mLabSL->setText(engine::join(row.winRate, "%"));
    mLabCZ->setText(row.battles);
}

DEFINE_VIEW(VortalWarDataPage)

void VortalWarDataPage::OnInitPage() {
    PlaceX(mTrLeft, Vortal::leftHidden);
    Vortal::InitBattleTypes(*mChoice, [this](int) { RefreshLeftInfo(); });
}

void VortalWarDataPage::OnRegisterEvent() {
    whileOpen += RankManager::Instance->actionDataQuery.add([this] {
        sortBy(mType);
        SlideX(mTrLeft, 0);
    });
}

void VortalWarDataPage::OnClosePage() { SlideX(mTrLeft, Vortal::leftHidden); }

void VortalWarDataPage::sortBy(Order order) {
    mType = order;
    const bool byWins = order == Order::WinsFalling || order == Order::WinsRising;
    mSprJianTou_SL->setActive(byWins);
    mSprJianTou_CZ->setActive(!byWins);
    mSprJianTou_SL->setLocalScale({1, order == Order::WinsFalling ? -1 : 1, 1});
    mSprJianTou_CZ->setLocalScale({1, order == Order::FightsFalling ? -1 : 1, 1});
    RefreshLeftInfo();
}

void VortalWarDataPage::RefreshLeftInfo() {
    const int type = mChoice->Selected();
    std::vector<VortalDataRow> rows;
    for (const VortalHeroData& hero : RankManager::Instance->GetVortalDataList(type, mType))
        rows.push_back({hero.Rank, int(hero.id), hero.ShengLv(type), hero.ChuZhan(type)});
    mScroll->ShowList(rows);
}

void VortalWarDataPage::ClickShengLv() {
    GameUtils::PlaySound("click");
    sortBy(mType == Order::WinsFalling ? Order::WinsRising : Order::WinsFalling);
}

void VortalWarDataPage::ClickChuZhan() {
    GameUtils::PlaySound("click");
    sortBy(mType == Order::FightsFalling ? Order::FightsRising : Order::FightsFalling);
}

}  // namespace game
