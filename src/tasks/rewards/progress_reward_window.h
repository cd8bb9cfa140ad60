// Growth rewards: five lines of tasks whose score pays contracts of a hero that the player picks.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/offers/attention_effect.h"
#include "kit/offers/reward_row.h"
#include "model/fwd.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

struct UpTaskSubData;

struct ProgressRewardInfo {
    const UpTaskSubData* Data = nullptr;
    int curFinishCount = 0;
    bool isAdopted = false;  // claimed
};

class ProgressRewardUI : public ScrollCell<ProgressRewardInfo> {
public:
    DECLARE_VIEW(ProgressRewardUI)
    UI(Label, labTitle)
    UI(Label, labFinishCount)
    UI(RewardRow, mReward)
    UI(Node, trAdopted)
    UI(Node, trBtn)
    UI(Node, trCantAdopt)
    UI(Node, trLinkBtn)
    UI_ON(OnClickAdopt)
    UI_ON(OnClickLink)
    void OnShow(const ProgressRewardInfo& info) override;
};

class UpTaskRewardUI : public engine::ui::View {  // a tier of the score
public:
    DECLARE_VIEW(UpTaskRewardUI)
    UI(Sprite, sprIcon)
    UI(Sprite, sprFrame)
    UI(Node, sprMark)  // claimed
    UI(Label, labCount)
    UI(Label, labScore)
    UI_ON(OnClickReward)

    std::function<void()> onclicked;
    void SetInfo(const ItemInfoPtr& item, int line, int score, int index);  // without an item: an empty frame

private:
    AttentionEffect glow_{AttentionEffect::inFront};
};

class ProgressRewardWindow : public MyWindow {
public:
    DECLARE_VIEW(ProgressRewardWindow)
    UI(Node, gridTaskBtns)  // its buttons are named "0" and on
    UI(BetterScrollView, scrollTask, ui::cell<ProgressRewardUI>())
    UI_LIST(UpTaskRewardUI, taskRewardUIs, {3})
    UI(Label, labScore)
    UI(Bar, sliProgress)
    UI(Node, trSelected)
    UI(Node, trUnselected)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Sprite, sprRare)
    UI_ON(OnClickSelect)
    UI_ON(OnClickClose)

    using Param = int;  // the line, an UpTaskType
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { curType = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return curType; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override { Refresh(); }

private:
    void Refresh(), RefreshBtns(), RefreshSelect();
    void RefreshTasks(bool resetPos), RefreshTiers();
    std::vector<ProgressRewardInfo> GetInfos() const;
    void OnClickTier(int index, int threshold);

    int curType = 1;
    PartnerPtr curPartner;
    std::map<int, Handle<Sprite>> pageBtns;  // by line
};

}  // namespace game
