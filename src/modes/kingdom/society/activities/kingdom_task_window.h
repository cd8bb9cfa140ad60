// The kingdom's tasks. What is handed in is chosen in TaskSelectWindow.
#pragma once
#include "modes/kingdom/members_window.h"
#include "modes/kingdom/society/kingdom_tasks.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_window.h"

namespace game {

class KingdomTaskUI : public engine::ui::View {
public:
    DECLARE_VIEW(KingdomTaskUI)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabCount)
    UI(Node, mTrSubmit)
    UI(FinalItemUI, mGoldUI)
    UI(FinalItemUI, mMoneyUI)
    UI_ON(OnClickSubmit)
    void SetTask(const KingdomTaskInfo& task);

private:
    KingdomTaskInfo mInfo;
};

class KingdomTaskWindow : public MyWindow, public MembersWindow {
public:
    DECLARE_VIEW(KingdomTaskWindow)
    UI(Label, nameLabel)
    UI(Node, tipTrans)
    UI(Node, mTrLeft)
    UI(Node, mTrRight)
    UI_LIST(KingdomTaskUI, mTaskList, {4})
    UI(Label, mLabCount)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { park(); }

private:
    void park();
    void RefreshUI();
};

}  // namespace game
