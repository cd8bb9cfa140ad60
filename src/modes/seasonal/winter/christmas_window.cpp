#include "modes/seasonal/winter/christmas_window.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "kit/currency/currency_window.h"
#include "modes/seasonal/winter/christmas_manager.h"
#include "player/team_manager.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "social/ranks/rank_manager.h"
#include "start/stage/player_stage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChristmasWindow)
DEFINE_VIEW(ChristmasShopPage)
DEFINE_VIEW(ChristmasEventPage)
DEFINE_VIEW(ChristmasRankUI)
DEFINE_VIEW(ChristmasRankPage)

// It has no scene, only the window.
class ChristmasStage : public PlayerStage {
public:
    COMPONENT(ChristmasStage)

protected:
    void OnRunStart() override {
        UIManager::Instance()->OpenWindow<ChristmasWindow>(true);
        PlayerStage::OnRunStart();
    }
};

void ChristmasWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void ChristmasWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Christmas); }

void ChristmasWindow::OnRefreshPage() {
    using LanguageManager::GetLanguage;
    constexpr std::array titles{410178, 410180, 410181, 410178};
    constexpr int ranking = 120;
    mLabName->setText(GetLanguage(titles.at(std::size_t(mNowPage))) +
                      (GetCurrPage() == ChristmasPage::ChristmasRank ? GetLanguage(ranking) : ""));
}

void ChristmasWindow::OnClickClose() {
    constexpr int stopSearchFirst = 3105, fightIsNear = 3106;
    GameUtils::PlaySound("click");
    switch (ChristmasManager::Instance->State()) {
        case ChristmasState::Match: return GameNotice::ShowNotcie(stopSearchFirst);
        case ChristmasState::Ready:
        case ChristmasState::Already: return GameNotice::ShowNotcie(fightIsNear);
        default: TeamManager::Instance->ChangeStage(StageType::TownStage);
    }
}

// ---- the shop

void ChristmasShopPage::OnRegisterEvent() {
    whileOpen += ChristmasManager::Instance->actionLoadShop.add([this] { RefreshUI(); });
}

const GoodsList& ChristmasShopPage::Goods() const { return ChristmasManager::Instance->ShopList; }
void ChristmasShopPage::Query() { ChristmasManager::Instance->QueryShop(); }
void ChristmasShopPage::Buy(const ShopGoods& goods, int) { ChristmasManager::Instance->ShopBuy(goods.ConfigID()); }

// ---- the hero

int ChristmasEventPage::Hero() const { return ChristmasParamData::Instance.christmasPartnerId; }
std::string ChristmasEventPage::Dates() const { return ChristmasManager::Instance->period.Days(); }
void ChristmasEventPage::Summon() { ChristmasManager::Instance->ChristmasSummon(); }

// ---- the ranking

void ChristmasRankUI::OnShow(const RankRow& row) {
    RankCell::OnShow(row);
    const auto* player = row.source.as<NFMsg::MsgChristmasRank>();
    if (!player) return;
    mLabRate->setText(engine::literal(player->rate));
    mLabCount->setText(player->combat_count);
}

ServerRankType ChristmasRankPage::Type() const { return ServerRankType::christmas; }

std::vector<RankRow> ChristmasRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgChristmasRank& one : RankManager::Instance->Boards().christmas.rankInfo)
        rows.push_back({.id = one.id, .head = one.head, .name = one.name, .source = ScrollItem(one)});
    return rows;
}

}  // namespace game
