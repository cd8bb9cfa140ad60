// What the rooms have yielded after a fight, a row each.
#pragma once
#include "engine/scene/clips.h"
#include "model/fwd.h"
#include "schema/eternal.wire.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

enum class EternalRoom;

class EternalScienceItemUI : public engine::ui::View {
public:
    DECLARE_VIEW(EternalScienceItemUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabCount)
    UI_ON(OnClick)
    void SetInfo(const ItemInfoPtr& item);

private:
    ItemInfoPtr mItemInfo;
};

class EternalScienceResultWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EternalScienceResultWindow)
    struct Param {
        NFMsg::MsgEternalScience msg{};
        std::function<void()> actionCloseCallBack{};
    };
    UI(engine::ClipPlayer, mAnimation)
    UI(Sprite, mSprBK)
    UI(Node, mTraWin)
    UI(Node, mLabClickEvery)
    UI_LIST(Node, mListTras, {6})  // by room
    UI_LIST(Label, mLabList, {6})
    UI(Label, mLabYSCount)  // source stone
    UI(Label, mMedicalHpRate)
    UI(Grid, mGridJB)  // of the fun room
    UI(Grid, mGridNS)  // of the goddess room
    UI(Bar, mSliHp)    // of the tombstone
    UI(Label, mLabHp)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return Param{param_.msg}; }
    void OnOpenWindow() override;

private:
    using ItemCells = std::vector<Handle<EternalScienceItemUI>>;
    void RefreshGrid(), showRevival();
    void addRow(EternalRoom room, int height = 50);
    void addItemRow(EternalRoom room, Grid* grid, const std::vector<NFMsg::MsgRewardItem>& rewards, ItemCells& cells);

    Param param_;
    int posy = 0;
    ItemCells funCells_, goddessCells_;
    CurveCtrl curves_;
};

}  // namespace game
