#include "city/hud/main_window.h"
#include "kit/currency/currency_slots.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "modes/fate_battle/fate_battle_manager.h"
#include "modes/team_dungeon/team_copy_info.h"
#include "modes/tower/jialan_info.h"
#include "player/team_manager.h"
#include "schema/bag.wire.h"
#include "schema/tables/fate_battle_rows.wire.h"
#include "schema/tables/solo_dungeon_rows.wire.h"
#include "schema/tables/team_dungeon_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

struct CurrencyBar : Game {
    TeamManager& team = *TeamManager::Instance;
    CurrencyWindow& bar = *CurrencyWindow::OpenFor(window<MainWindow>(), CurrencyType::OnlyMoney);
    CurrencyBar() { frames(); }

    std::string shown() const {
        std::string all;
        for (const CurrencyUIGroup* slot : {bar.currencyUI1.get(), bar.currencyUI2.get(), bar.currencyUI3.get()})
            all += slot->object().active() ? slot->mLabValue->text() + "|" : "-|";
        return all;
    }
};

TEST_F(CurrencyBar, EachBalanceFollowsItsChanges) {
    bar.SetType(CurrencyType::VPGoldMoney);
    EXPECT_EQ(shown(), "[22d3ff]120[-]/120|1,000,000|5,000|");
    team.SetVp(119);
    EXPECT_EQ(shown(), "119/120|1,000,000|5,000|");

    bar.SetType(CurrencyType::Stronghold);
    team.SetStrongholdPoint(1234);
    EXPECT_EQ(shown(), "-|-|1,234|");

    bar.SetType(CurrencyType::Zhounianqing);
    EXPECT_EQ(shown(), "-|1,500|5,000|");
    receive(NFMsg::ItemAck{.item = NFMsg::MsgItem{.id = 9999, .configID = 99, .num = 7}});
    EXPECT_EQ(shown(), "-|1,507|5,000|");
}

template <class Goods, class Row> void expectAllPricesIn(CurrencyType type) {
    for (const Row& row : LoaderManager::Instance->GetAllConfigData<Row>()) {
        const AttributeName currency = Goods(row, 1).Currency();
        EXPECT_EQ(std::ranges::count(SlotsOf(type), currency, &CurrencySlot::attribute), 1) << ToString(currency);
    }
}

TEST_F(CurrencyBar, AShopShowsWhateverItTakes) {
    expectAllPricesIn<JiaLanShopInfo, JiaLanShopData>(CurrencyType::jialan);
    expectAllPricesIn<FateBattleShopCellData, FateBattleShopData>(CurrencyType::FateBattle);
    expectAllPricesIn<TeamCopyShopInfo, TeamCopyShopData>(CurrencyType::TeamCopy);
}

TEST_F(CurrencyBar, EverySlotExplainsItself) {
    for (int type = 0; type <= int(CurrencyType::GoddessPoint); ++type) {
        bar.SetType(CurrencyType(type));
        for (CurrencyUIGroup* slot : {bar.currencyUI1.get(), bar.currencyUI2.get(), bar.currencyUI3.get()}) {
            if (!slot->object().active()) continue;
            bar.OnClickCurrency(slot->object());
            frames(2);
            check();
            UIManager::Instance()->CloseAllWnd("MainWindow");
        }
    }
}

TEST_F(CurrencyBar, ATipKeepsNothingOfTheOneBefore) {
    const auto open = [this](AttributeName name) {
        UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(name);
        frames(2);
        return window<CurrencyTipWindow>().mSprBk->height();
    };
    const int threeLines = open(AttributeName::vp);
    EXPECT_TRUE(sees("Recovers by 1 every 5 minutes"));
    EXPECT_LT(open(AttributeName::card_point), threeLines);
    EXPECT_FALSE(sees("Friends can send you stamina"));
    EXPECT_EQ(open(AttributeName::fatePoint), 135);
    EXPECT_FALSE(sees("hero cards"));
}

}  // namespace
}  // namespace game
