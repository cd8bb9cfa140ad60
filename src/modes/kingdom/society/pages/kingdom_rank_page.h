// All kingdoms, by level, prestige or wars won.
#pragma once
#include "modes/kingdom/society/join/kingdom_list_page.h"

namespace game {

class KingdomRankUI : public KingdomCell {
public:
    DECLARE_VIEW(KingdomRankUI)
    UI(Label, mLabGlory)
    void OnShow(const KingdomPtr& kingdom) override;
};

class KingdomRankPage : public KingdomListPage {
public:
    DECLARE_VIEW(KingdomRankPage)
    enum class SortType { level, prestigeFalling, prestigeRising, winsFalling, winsRising };
    UI(Node, mSprJianTou_SL)  // the arrow (jiantou) of the prestige column
    UI(Node, mSprJianTou_CZ)  // of the wars
    UI_ON(OnClickSL)
    UI_ON(OnClickCZ)

    void OnOpenPage() override;

private:
    void OnLoadKingdom() override;
    void SetSortType(SortType order);
    void RefreshList();

    Kept<SortType> sortType{this, SortType::level};
    std::vector<KingdomPtr> list;
};

}  // namespace game
