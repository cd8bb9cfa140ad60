// How a random event turned out: first the wounds, if there are any, then the gains.
#pragma once
#include "modes/eternal/results/result_rows.h"
#include "schema/eternal.wire.h"
#include "ui/my_window.h"
#include "ui/notice/holds.h"

namespace game {

class EternalRandomEndWindow : public MyWindow, public NoToasts {
public:
    DECLARE_VIEW(EternalRandomEndWindow)
    struct Param {
        std::string title;
        HpChanges changes;
        NFMsg::EternalRandomAck msg;
    };
    UI(Label, mLabTitle)
    UI(Node, mTraAddHp)
    UI(Grid, mGridAddHp)
    UI(Node, mTraItem)
    UI(Grid, mGridItem)
    UI(Node, mTraBtn)
    UI_ON(ClickNextPage)
    UI_ON(ClickReward)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void showPage(bool wounds);
    Param param_;
    GameUtils::FinalItemUIs mListFinalItemUI;
    HpChangeRow heroes_;
};

}  // namespace game
