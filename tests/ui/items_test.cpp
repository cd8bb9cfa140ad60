// Item cells, what is asked about items, and the toasts of gains.
#include "model/player_store.h"
#include "schema/tables/client_rows.wire.h"
#include "tests/ui/windows.h"
#include "ui/items/auto_use_item_window.h"
#include "ui/items/icon_grid.h"
#include "ui/items/quick_use_window.h"
#include "ui/items/resources_achieve_window.h"
#include "ui/notice/sell_confirm_window.h"
#include "ui/notice/tips_window.h"

namespace game {
namespace {

struct TestItem final : IItemInfo {
    int config = 1, count = 1, value = 0;
    ItemSubType type = ItemSubType::Mat;
    QualityType quality = QualityType::Blue;
    TestItem(int config, int count, ItemSubType type = ItemSubType::Mat, int value = 0)
        : config(config), count(count), value(value), type(type) {}
    ComonIconInfoType CommonType() const override {
        return type < ItemSubType::EquipEnd ? ComonIconInfoType::equip : ComonIconInfoType::item;
    }
    std::string Icon() const override { return "icon"; }
    std::string Name() const override { return "item " + std::to_string(config); }
    QualityType Quality() const override { return quality; }
    int Count() const override { return count; }
    int ConfigId() const override { return config; }
    ItemSubType ItemType() const override { return type; }
    int Value() const override { return value; }
    std::string Des() const override { return "about it"; }
    std::string IconFrame() const override { return {}; }
    std::string QualityIcon() const override { return "yp-k3"; }
    int RuneQuality() const override { return 5; }
    int RuneType() const override { return 2; }
};
ItemPtr item(int config, int count, ItemSubType type = ItemSubType::Mat, int value = 0) {
    return std::make_shared<TestItem>(config, count, type, value);
}

// Owns one of each package 900, from which material 1 can be chosen. Rune n gives 8 of item n % 10; there are 99 runes.
struct Store final : IPlayerStore {
    int used = 0;
    ItemPtr NewItemInfo(int config, int count) const override { return item(config, count); }
    int GetItemCountByConfigID(int config) const override { return config; }
    int CountInPackage(const IItemInfo&) const override { return 2; }
    ItemPtr GetOptionalItemByMat(const IItemInfo& material) const override {
        return material.ConfigId() == 1 ? item(900, 3) : nullptr;
    }
    void UseItem(const IItemInfo&, int count) override { used += count; }
    ItemPtr GetRuneDecomposedItemInfo(std::int64_t rune) const override {
        return rune < 100 ? item(int(rune % 10), 8) : nullptr;
    }
};

struct Items : Windows {
    Store store;
    Items() { setPlayerStore(&store); }
    ~Items() override { setPlayerStore(nullptr); }
};

TEST_F(Items, CellsLookLikeWhatTheyShow) {
    FinalItemUI& cell = *ui::openView("FinalItemUI")->get<FinalItemUI>();
    const struct {
        ItemPtr item;
        const char* frame;
        bool card;
        const char *overlay, *count;
    } cases[] = {{item(1, 5), "zbk-3", false, "", "5"},
                 {item(1, 5, ItemSubType::PartnerCard, 4), "", true, "", "5"},
                 {item(1, 0, ItemSubType::Partner), "qiyue-k3", false, "", ""},
                 {item(1, 1, ItemSubType::Rune), "zbk-5", false, "zbbw-02", "1"},
                 {item(1, 1, ItemSubType::Boots), "zbk-3", false, "", ""}};
    for (const auto& one : cases) {
        cell.SetFinalItemUI(IconPtr(one.item), one.item->Count());
        EXPECT_EQ(cell.sprRare->object().active(), !one.card);
        EXPECT_EQ(cell.sprCardIcon->object().active(), one.card);
        if (one.card)
            EXPECT_EQ(cell.sprCardStar->spriteName(), "yp-x4");
        else
            EXPECT_EQ(cell.sprRare->spriteName(), one.frame);
        EXPECT_EQ(cell.sprIconFrame->spriteName(), one.overlay);
        EXPECT_EQ(cell.labNum->text(), one.count);
    }
    cell.SetFinalItemUI(item(1, 5), 3, 5);
    EXPECT_EQ(cell.labNum->text(), "[ff8070]3/5[-]");
    cell.SetFinalItemUI(item(1, 5), 5, 5);
    EXPECT_EQ(cell.labNum->text(), "[ffffff]5/5[-]");
    cell.OnClickInfo();
    EXPECT_EQ(ui().FindWindow<TipsWindow>()->mLabTitle->text(), "item 1");
    cell.SetFinalItemUI(IconPtr(), 0);
    EXPECT_FALSE(cell.object().active());
    cell.SetNull();
    EXPECT_TRUE(cell.object().active());
}

TEST_F(Items, GridsKeepTheirCells) {
    IUIResHolder holder;
    auto& grid = engine::create("grid", ui::root()).add<ui::Grid>();
    GameUtils::FinalItemUIs cells;
    const auto shown = [&] { return std::ranges::count_if(cells, [](auto& one) { return one->object().active(); }); };
    for (const int count : {5, 3, 6}) {
        GameUtils::RefreshFinalItemUIOnCost(holder, &grid, std::vector<ItemPtr>(std::size_t(count), item(7, 9)), cells,
                                            1);
        EXPECT_EQ(shown(), count);
    }
    EXPECT_EQ(cells.size(), 6u);
    EXPECT_EQ(grid.object().childCount(), 6);
    EXPECT_EQ(cells[5]->labNum->text(), "[ff8070]7/9[-]");
}

TEST_F(Items, SellingShowsWhatTheRunesGive) {
    GameNoticeData row;
    row.info = "Sell?";
    auto* window = ui().OpenWindow<SellConfirmWindow>();
    const auto cells = [&] {
        std::vector<FinalItemUI*> all;
        window->trGrid->object().collect(all);
        return all;
    };
    const auto sell = [&](std::vector<std::int64_t> runes) { window->ShowConfirm(row, runes, {}, {}); };
    sell({1, 11, 2, 500});  // the last one is gone already
    const float low = window->trOKBtn->localPosition().y;
    ASSERT_EQ(cells().size(), 2u);
    EXPECT_EQ(cells()[0]->labNum->text(), "16");
    EXPECT_EQ(window->panItems->height(), 95);
    sell({1, 2, 3, 4, 5});
    EXPECT_EQ(window->panItems->height(), 95);
    sell({1, 2, 3, 4, 5, 6});
    EXPECT_EQ(window->panItems->height(), 95 + 85) << "a second row";
    EXPECT_EQ(window->trOKBtn->localPosition().y, low - 85);
    sell({1});
    EXPECT_EQ(window->trOKBtn->localPosition().y, low);

    const int paper = window->sprBG2->height();
    row.info = "A\nlong\nquestion";
    sell({1});
    ASSERT_GT(window->sprBG2->height(), paper);
    EXPECT_EQ(low - window->trOKBtn->localPosition().y, window->sprBG2->height() - paper) << "the buttons make way";
}

TEST_F(Items, PackagesAreOfferedForMissingMaterials) {
    const AutoUseItemWindow::Param lacking{{item(1, 5), item(2, 5), nullptr, item(1, 2)}, {}, {}};
    auto* window = ui().OpenWindowByParam<AutoUseItemWindow>(lacking);
    const int height = window->sprBG1->height();
    client.frames();
    std::vector<UseOptionalItemGroup*> rows;
    window->object().collect(rows);
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0]->left->labNum->text(), "3");
    EXPECT_EQ(rows[0]->right->labNum->text(), "6") << "they hold two each";
    EXPECT_EQ(rows[1]->left->labNum->text(), "1");
    EXPECT_EQ(window->sprBG1->height(), height + int(window->grid->cellHeight));
    EXPECT_EQ(lacking.lackItems.size(), 4u);
}

TEST_F(Items, GainsAppearOneAfterTheOther) {
    const auto toasts = [this] {
        std::vector<ResourcesAchieveUI*> all;
        if (auto* window = ui().FindWindow<ResourcesAchieveWindow>()) window->mTrRoot->collect(all);
        return all.size();
    };
    seconds(1);
    engine::Subscription held = GameNotice::HoldToasts();
    for (int i = 0; i < 3; ++i) GameNotice::ShowAchieve({"icon", "gold", 5});
    seconds(1);
    EXPECT_EQ(toasts(), 0u) << "held";
    held.end();
    client.frames(2, 10);
    EXPECT_EQ(toasts(), 1u);
    seconds(0.42);
    EXPECT_EQ(toasts(), 2u);
    seconds(4);
    EXPECT_FALSE(ui().IsOpen<ResourcesAchieveWindow>());

    // A precious rune has its moment; the toast behind it waits.
    for (int i = 0; i < 2; ++i) GameNotice::ShowAchieve({"icon", "rune", 1, QualityType::Red, ItemSubType::Rune});
    client.frames(2, 10);
    EXPECT_EQ(toasts(), 1u);
    seconds(1.8);
    EXPECT_EQ(toasts(), 1u);
    seconds(0.2);
    EXPECT_EQ(toasts(), 2u);
}

TEST_F(Items, NewGiftsCanBeOpenedAtOnce) {
    seconds(1);
    GameNotice::OnItemChange(item(5, 2, ItemSubType::Gift), 2, AttributeName::gold);
    seconds(0.5);
    auto* window = ui().FindWindow<QuickUseWindow>();
    ASSERT_TRUE(window);
    auto* cell = window->mTrRoot->getInChildren<QuickShowUI>();
    ASSERT_TRUE(cell);
    cell->OnClickUse();
    EXPECT_EQ(store.used, 2);
    EXPECT_FALSE(window->HasOpen());
}

}  // namespace
}  // namespace game
