// Shows the bonds whose level has risen, one after the other: after a run, or as a prize of the wheel.
#pragma once
#include "engine/scene/clips.h"
#include "kit/heroes/partner_head_ui.h"
#include "modes/mercenary/lobby/fates/mercenary_fate_ui.h"
#include "schema/mercenary.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class MercenaryFateWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryFateWindow)
    struct Param {
        std::vector<FatePtr> fates;
        std::optional<NFMsg::MercenaryCombatEndAck> msg{};  // of the run
        bool turntable = false;
    };
    UI(engine::ClipPlayer, mAnimation)
    UI(MercenaryFateUI, mFate)
    UI_LIST(PartnerHeadUI, mPartnerUIList, {4})
    UI(Grid, mGridHeads)
    UI(Label, mLabDes)
    UI(Grid, mGrid)
    UI(Node, btn_close)
    UI(Label, mLabBtn)
    UI(Node, btn_ok)
    UI_ON(OnClickClose)
    UI_ON(OnClickOk)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override;
    void OnOpenWindow() override;

private:
    Param param_;  // with the bonds that are still to show
    GameUtils::FinalItemUIs mFinalItemList;
};

}  // namespace game
