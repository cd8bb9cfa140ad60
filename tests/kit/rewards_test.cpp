// Reward pop-ups, the question before a purchase, and stat lines.
#include "core/game_setting.h"
#include "kit/items/item_confirm_window.h"
#include "kit/rewards/prize_window.h"
#include "kit/rewards/reward_window.h"
#include "kit/rewards/treasure_window.h"
#include "kit/stats/property_ui.h"
#include "model/hero/stat_texts.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "schema/common.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "support/game.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

struct KitRewards : Game {
    static ItemInfoPtr item(int config, int count) { return ItemInfo::NewItemInfo(config, count); }
    // An item's config id, or minus a currency's number; and how many.
    static std::pair<int, int> brief(const IconPtr& icon, int count) {
        const auto* currency = dynamic_cast<const PropertyIconInfo*>(icon.get());
        return {currency ? -int(currency->pName) : dynamic_cast<const ItemInfo&>(*icon).ConfigId(), count};
    }
    static constexpr int gold = -int(AttributeName::gold), money = -int(AttributeName::money);
};

TEST_F(KitRewards, MergesByKindButNotRunes) {
    constexpr int goldItem = 70, rune = 5001, giftRow = 504;  // 50 money, 5000 gold, items 15 x 10, 7 x 3, 4011
    constexpr int peakCoins = 81;                             // of a currency without an icon: they stay items
    std::vector<std::pair<int, int>> merged;
    for (const RewardStruc& one :
         MergePrizes({.items = {std::make_shared<PropertyIconInfo>(AttributeName::money, 5), item(rune, 1), item(7, 2),
                                nullptr, item(goldItem, 30), item(peakCoins, 4), item(peakCoins, 1), item(rune, 1)},
         .rewards = {giftRow, 999999}}))
        merged.push_back(brief(one.info, one.count));
    EXPECT_EQ(merged,
              (decltype(merged){
                  {money, 55}, {gold, 5030}, {rune, 1}, {7, 5}, {peakCoins, 5}, {rune, 1}, {15, 10}, {4011, 1}}));
}

TEST_F(KitRewards, PopUpsFollowEachOtherBeforeAnyToast) {
    int closed = 0;
    ShowPrize(Prizes{.items = {item(7, 1)}, .titleLid = 410168, .closed = [&] { ++closed; }});
    ShowPrize({NFMsg::MsgRewardItem{.config = 5001, .num = 1, .quality = 5, .tpye = 3, .itemId = 77}});
    PrizeWindow& popUp = window<PrizeWindow>();
    seconds(0.3);
    popUp.OnClickClose();
    EXPECT_EQ(closed, 0) << "too early";
    EXPECT_EQ(popUp.mLabTitle->text(), "Decomposed");
    seconds(0.3);
    popUp.OnClickClose();
    EXPECT_TRUE(GameNotice::StopItemNotice());

    seconds(0.7);
    ASSERT_TRUE(popUp.HasOpen());
    EXPECT_EQ(popUp.mLabTitle->text(), "Rewards");
    const auto& rune = dynamic_cast<const ItemInfo&>(*popUp.Entries().at(0).info);
    EXPECT_EQ(std::tuple(rune.RuneQuality(), rune.RuneType(), rune.RuneId()), std::tuple(5, 3, 77));
    popUp.OnClickClose();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(GameNotice::StopItemNotice());
}

TEST_F(KitRewards, ToastsComeAfterThePopUpThatTellsTheSame) {
    ShowPrize(Prizes{.items = {item(7, 1)}});
    GameNotice::ShowAchieve({.name = "Tavern Bell", .count = 1});
    GameNotice::ShowAttributeNotice("Attack -1", "");
    seconds(1);
    EXPECT_EQ(GameNotice::achieveInfoQueue.size(), 1u);
    EXPECT_EQ(GameNotice::attributeNoticeQueue.size(), 1u);
    window<PrizeWindow>().Close();
    seconds(1);
    EXPECT_TRUE(GameNotice::achieveInfoQueue.empty() && GameNotice::attributeNoticeQueue.empty());
}

TEST_F(KitRewards, AChestOpensByTapsOrByItself) {
    const std::vector items{item(7, 1), item(15, 4)};
    auto* chest = UIManager::Instance()->OpenWindowByParam<TreasureWindow>({items});
    frames(2);
    for (const ItemInfoPtr& next : items) {
        const IconPtr before = chest->mFinalItemUI->info();
        chest->OnClickReward();
        EXPECT_EQ(chest->mFinalItemUI->info(), before) << "locked";
        seconds(1.1);
        chest->OnClickReward();
        EXPECT_EQ(chest->mFinalItemUI->info(), next);
    }
    seconds(1.1);
    chest->OnClickReward();
    frames(2);
    EXPECT_EQ(window<PrizeWindow>().Entries().size(), 2u);
    window<PrizeWindow>().Close();

    UIManager::Instance()->OpenWindowByParam<TreasureWindow>({items, true});
    seconds(2);
    chest->OnClickSkip();
    EXPECT_TRUE(chest->HasOpen());
    seconds(1);
    EXPECT_FALSE(chest->HasOpen() || opened<PrizeWindow>());
}

TEST_F(KitRewards, APreviewListsTheBestItemsFirst) {
    auto* preview = UIManager::Instance()->OpenWindow<RewardWindow>();
    preview->ShowTips("", 143, "", false);
    std::vector<int> order;
    for (const ScrollItem& one : preview->mScroll->items()) order.push_back(brief(*one.as<IconPtr>(), 0).first);
    EXPECT_THAT(order, testing::ElementsAre(15, 7, 3002, gold, money));
    preview->ShowTips("", 502, "", false);
    EXPECT_EQ(brief(*preview->mScroll->items().at(0).as<IconPtr>(), 0).first, 17);
}

TEST_F(KitRewards, EachKindOfPurchaseHasItsOwnSwitch) {
    int bought = 0;
    GameNotice::ShowItemConfrimWindow({.type = ConfirmType::PartnerContract, .item = item(2001, 1), .price = 3});
    tap("ItemConfirmWindow/today");
    tap("ItemConfirmWindow/cancel");
    GameNotice::ShowItemConfrimWindow(
        {.item = item(7, 1), .currency = AttributeName::gold, .price = 120, .actionOk = [&] { ++bought; }});
    EXPECT_FALSE(window<ItemConfirmWindow>().mTogNotice->value());
    EXPECT_EQ(window<ItemConfirmWindow>().mLabPrice->text(), "[61382d]Buy this for [0d7c6e]120 Gold[-]?[-]");
    EXPECT_TRUE(GameSetting::ForbidShowContractConfirm && !GameSetting::ForbidShowItemConfirm);
    tap("ItemConfirmWindow/ok");
    EXPECT_EQ(bought, 1);
}

TEST_F(KitRewards, StatLinesShowScaledNumbers) {
    auto& line = *ui::openView("PropertyUI", ui::root())->get<PropertyUI>();
    const auto says = [&] { return line.labName->text() + "|" + line.labValue->text(); };
    const PropertyType plain = PropertyType::MaxHp, rate = PropertyType::MaxHpRate;
    const std::string name = GameUtils::GetPropertyName(plain), rateName = GameUtils::GetPropertyName(rate);
    const int unit = std::max(1, GameUtils::GetPropertyNameData(rate)->perRate);

    line.SetProperty(rate, 16 * unit - 1);
    EXPECT_EQ(says(), rateName + ": |+15%");
    line.SetProperty(rate, 15 * unit, 10 * unit);
    EXPECT_EQ(says(), rateName + ": |[d6d6d6]15% (10%[10b361]+5%[-])[-]");
    line.SetProperty(plain, 100, 100);
    EXPECT_EQ(says(), name + ": |[d6d6d6]100[-]");
    line.SetGrowProperty(plain, 250);
    EXPECT_EQ(says(), name + " growth: |2.50");
    for (int type = 1; type <= 12; ++type) {  // a long name leaves room for the number
        line.SetGrowProperty(PropertyType(type), 123456789.f);
        const float nameEnds = line.labName->object().localPosition().x + float(line.labName->width());
        EXPECT_LT(nameEnds, line.labValue->object().localPosition().x - line.labValue->printedSize().x) << says();
    }
    line.SetProperty2(PropertyType::None, 7);
    EXPECT_EQ(says(), ": 7|");
}

}  // namespace
}  // namespace game
