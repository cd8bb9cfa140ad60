#include "modes/seasonal/new_year/yuandan_window.h"

#include "content/language_manager.h"
#include "kit/currency/currency_window.h"
#include "modes/seasonal/new_year/yuandan_manager.h"
#include "player/team_manager.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "social/ranks/rank_manager.h"
#include "start/stage/player_stage.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(YuanDanWindow)
DEFINE_VIEW(YuanDanShopPage)
DEFINE_VIEW(YuanDanEventPage)
DEFINE_VIEW(YuanDanRankUI)
DEFINE_VIEW(YuanDanRankPage)

// It has no scene, only the window.
class YuanDanStage : public PlayerStage {
public:
    COMPONENT(YuanDanStage)

protected:
    void OnRunStart() override {
        UIManager::Instance()->OpenWindow<YuanDanWindow>(true);
        PlayerStage::OnRunStart();
    }
};

void YuanDanWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void YuanDanWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::yuandan); }

void YuanDanWindow::OnRefreshPage() {
    constexpr std::array titles{410298, 410299, 410300, 120};
    mLabName->setText(LanguageManager::GetLanguage(titles.at(std::size_t(mNowPage))));
}

void YuanDanWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

// ---- the shop

void YuanDanShopPage::OnRegisterEvent() {
    whileOpen += YuanDanManager::Instance->actionLoadShop.add([this] { RefreshUI(); });
}

const GoodsList& YuanDanShopPage::Goods() const { return YuanDanManager::Instance->ShopList; }
void YuanDanShopPage::Query() { YuanDanManager::Instance->QueryShop(); }
void YuanDanShopPage::Buy(const ShopGoods& goods, int) { YuanDanManager::Instance->ShopBuy(goods.ConfigID()); }

// ---- the hero

int YuanDanEventPage::Hero() const { return YuanDanParamData::Instance.yuandanPartnerId; }
std::string YuanDanEventPage::Dates() const { return YuanDanManager::Instance->period.Days(); }
void YuanDanEventPage::Summon() { YuanDanManager::Instance->RechargePartner(); }

// ---- the ranking

ServerRankType YuanDanRankPage::Type() const { return ServerRankType::YuanDanRank; }

std::vector<RankRow> YuanDanRankPage::Rows() const {
    std::vector<RankRow> rows;
    for (const NFMsg::MsgYuanDanRank& one : RankManager::Instance->Boards().yuanDan.rankInfo)
        rows.push_back({.id = one.id, .head = one.head, .name = one.name, .score = std::to_string(one.hurtvalue)});
    return rows;
}

}  // namespace game
