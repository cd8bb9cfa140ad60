// The small views of the fate battle's buffs and star rewards.
#pragma once
#include "modes/fate_battle/fate_buffs.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

using FateBuffAction = std::function<void(const FateBuffCellData&)>;

// One that the copy offers.
class FateBuffCell : public ScrollCell<const FateBuffCellData*> {
public:
    DECLARE_VIEW(FateBuffCell)
    UI(Sprite, spr_Icon)
    UI(Sprite, spr_BuffTypeIcon)
    UI(Label, lab_Num)
    UI(Sprite, spr_BG)
    UI(Node, spr_Choosing)
    UI_ON(OnClick)

    FateBuffAction onClick;
    std::function<bool(const FateBuffCellData&)> isLit;
    void OnShow(const FateBuffCellData* const& buff) override;
};

// One that the player, or a ranked player, has chosen: with what it does.
class AddedFateBuffCell : public ScrollCell<const FateBuffCellData*> {
public:
    DECLARE_VIEW(AddedFateBuffCell)
    UI(Label, labDes)
    UI(Label, labStar)
    UI(Node, buffType1)
    UI(Node, buffType2)
    UI(TouchArea, mBox)
    UI_ON(OnClick)

    static void Wire(BetterScrollView& list, AddedFateBuffCell& measure, FateBuffAction onClick = {});
    void OnShow(const FateBuffCellData* const& buff) override;

private:
    float AutoHeight(const FateBuffCellData& buff);
    FateBuffAction onClick;
};

class FateBuffTip : public engine::ui::View {
public:
    DECLARE_VIEW(FateBuffTip)
    UI(Label, lab_buffType)
    UI(Label, lab_effectContent)
    UI(Sprite, spr_buffIcon)
    UI(Label, lab_buffCost)
    UI(Node, costGroup)
    UI(Label, labAddDelBtn)
    UI(Sprite, sprBtn)
    UI_ON(OnClickLoad)
    UI_ON(OnClickBGBtn)

    FateBuffAction onClickAddRemove;
    std::function<void()> closed;
    void SetContent(const FateBuffCellData& buff, bool chosen, bool overBudget);  // and shows itself

private:
    const FateBuffCellData* data = nullptr;
};

// On the progress bar.
class FateRewardCell : public engine::ui::View {
public:
    DECLARE_VIEW(FateRewardCell)
    UI(Label, lab_lv)
    UI(Node, trAdopted)
    UI_ON(OnClick)
    void SetCellInfo(const FateRewardData& reward, int finishedStars);

private:
    const FateRewardData* data = nullptr;
};

}  // namespace game
