// What a run has unlocked for those to come.
#pragma once
#include "engine/scene/clips.h"
#include "kit/gear/gear_looks.h"
#include "kit/runs/skill_card_face.h"
#include "schema/mercenary.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class RunUnlockWindow : public MyWindow {
public:
    using Self = RunUnlockWindow;
    using Param = NFMsg::MercenaryCombatEndAck;
    UI(engine::ClipPlayer, mAnimation)
    UI(Node, mTrTitle)
    UI(Grid, mGrid)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;

protected:
    virtual void ShowUnlocked() = 0;
    virtual void GoOn() = 0;
    Param msg;

private:
    bool canClose = false;
    KeptEffect mUIEffect;
};

class MercenaryEndSkillWindow : public RunUnlockWindow {
public:
    DECLARE_VIEW(MercenaryEndSkillWindow)

private:
    void ShowUnlocked() override;
    void GoOn() override;
    std::vector<Handle<SkillCardFace>> skillList;
};

class MercenaryEndEquipWindow : public RunUnlockWindow {
public:
    DECLARE_VIEW(MercenaryEndEquipWindow)
    UI(Label, mLabNames)

private:
    void ShowUnlocked() override;
    void GoOn() override;
    GameUtils::FinalItemUIs mListEquip;
};

}  // namespace game
