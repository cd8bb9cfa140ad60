// Asks one question about a checkpoint, and hands the answer back. It sends nothing itself.
#pragma once
#include "kit/runs/eternal_add_hp_item_ui.h"
#include "modes/eternal/map/checkpoint_questions.h"
#include "modes/eternal/map/gird_info.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class EcityOptionUI : public engine::ui::View {
public:
    DECLARE_VIEW(EcityOptionUI)
    UI(Label, mLabText)
    UI(Sprite, mSprItemIcon)
    UI(Label, mLabItemCount)
    UI(Sprite, mSprTeam)  // these three: when the options are the teams
    UI(Grid, mGrid)
    UI(Node, mTrFormation)
    UI_ON(OnClick)
    UI_ON(OnClickFormation)

    std::function<void()> actionClick;
    void Show(const CheckpointOption& option);
    void ShowTeam(IUIResHolder& holder, int team, bool heads);

private:
    int team_ = 0;
    std::vector<Handle<EternalAddHpItemUI>> mListAddHpItem;
};

class EcitySelectWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EcitySelectWindow)
    struct Param {
        // The option counts from 1. `teamex`: the team again, if it is sent with the transfer item.
        std::function<void(int option, int teamex)> actionBack{};
        ECitySelect mSelectType = ECitySelect::FANGSHI;
        GirdInfo mGirdInfo{};
        std::vector<int> mListTeam{};  // those that can walk there
    };
    UI(Label, mLabTitle)
    UI_LIST(EcityOptionUI, mListOption, {3})
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void choose(int option), chooseTeam(int team, int teamex);
    Param param_;
    CheckpointQuestion question_;
};

}  // namespace game
