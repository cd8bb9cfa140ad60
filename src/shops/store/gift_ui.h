// One gift pack of the store: what it holds, or what the player may choose for it.
#pragma once
#include "ui/items/icon_grid.h"

namespace game {

class GiftInfo;
using GiftPtr = std::shared_ptr<GiftInfo>;

namespace GiftPack {  // those with ways of their own
inline constexpr int careerContracts = 3, heroCards = 4, rune = 6, training = 7, forge = 8;
}

class GiftUI : public engine::ui::View {
public:
    DECLARE_VIEW(GiftUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Label, mLabLimit)
    UI(Node, mTrRecommend)
    UI(Label, mLabDes)
    UI(Grid, mGridReward)
    UI(Node, mTrChoice)
    UI(Label, mLabChoiceDes)
    UI(Sprite, mSprChoiceDes)  // behind that label
    UI(Sprite, mSprChosen)
    UI(Node, mTrChoose)  // asks for a choice
    UI(Node, mTrCareers)
    UI(Grid, mGridCareer)
    UI(Sprite, mSprCareer)  // the first career, and the pattern of the others
    UI(Node, mTrBuy)
    UI(Label, mLabPrice)
    UI(Label, mLabLevelTip)
    UI_ON(OnClickGift)
    UI_ON(OnClickSelectCareer)
    UI_ON(OnChooseCareer, Node&)

    // With the choice: a career's place from 1, a rune's item, or 0.
    std::function<void(const GiftPtr&, int)> actionLickGift;

    void SetData(IUIResHolder& holder, GiftPtr gift);
    int Id() const;  // 0: it shows none
    void ReSetCareer() { Choose(0); }

private:
    void ShowContents(IUIResHolder& holder);
    void ShowRewards(IUIResHolder& holder, int times);
    void ShowCareers();
    void Choose(int choice);
    bool InStock();  // else it tells so, and drops the choice

    GiftPtr info;
    int selectCareer = 0;
    std::vector<Handle<Sprite>> careerList;
    GameUtils::FinalItemUIs rewardList;
};

}  // namespace game
