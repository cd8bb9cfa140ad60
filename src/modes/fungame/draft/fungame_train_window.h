// The player picks one of a few skills.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class FunGameTrainUI : public engine::ui::View {
public:
    DECLARE_VIEW(FunGameTrainUI)
    UI(Label, mLabMP)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Label, mLabTurn)
    UI(Sprite, mSprBK)   // of its career
    UI(Sprite, mSprBK2)  // the look that the player gives his cards
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprTurn)
    UI_ON(OnClickSiill)

    std::function<void(int config)> actionClickCard;
    void SetSkill(const SkillInfo& skill);

private:
    int config_ = 0;
};

class FunGameTrainWIndow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(FunGameTrainWIndow)
    UI_LIST(FunGameTrainUI, mListSkill, {3})
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void showOffer(const std::vector<int>& skills);
};

}  // namespace game
