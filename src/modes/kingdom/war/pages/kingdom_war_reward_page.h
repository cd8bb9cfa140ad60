// What each band of prestige is paid, and in which of them the player stands.
#pragma once
#include "ui/items/icon_grid.h"
#include "ui/my_page.h"

namespace NFMsg {
struct KingdomWarDataAck;
}

namespace game {

struct KingdomWarRewardData;

class KingdomWarRewardUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomWarRewardUI)
    UI(Sprite, mSprBK)
    UI(Label, mLabPoint)
    UI(Label, mLabAppeal)
    UI(Grid, mGrid)

    void SetBand(IUIResHolder& holder, const KingdomWarRewardData& band, bool readsAsOpen);
    void ShowPrestige(int prestige);

private:
    const KingdomWarRewardData* band_ = nullptr;
    GameUtils::FinalItemUIs itemList;
};

class KingdomWarRewardPage : public MyPage {
public:
    DECLARE_VIEW(KingdomWarRewardPage)
    UI(Node, mTrLeft)
    UI_LIST(KingdomWarRewardUI, mUIList, {5})
    UI(Label, mLabKill)
    UI(Label, mLabLive)
    UI(Label, mLabRank)  // the prestige

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void OnQueryWarReward(const NFMsg::KingdomWarDataAck& score);
};

}  // namespace game
