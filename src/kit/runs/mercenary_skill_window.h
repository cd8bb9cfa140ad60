// A list of skill cards: those that a run has gathered for its side, or a side's cards in a battle.
//     MercenarySkillWindow::OpenWith(run.TeamSkillList);
#pragma once
#include "doors/mercenary.h"
#include "kit/runs/skill_card_face.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class MercenarySkillUI : public ScrollCell<MercenarySkill> {
public:
    DECLARE_VIEW(MercenarySkillUI)
    UI(SkillCardFace, face)
    UI(Label, mLabTurn)
    UI(Sprite, mSprTurn)
    UI_ON(OnClickCard)
    engine::ui::Callback<const MercenarySkill&> actionClickCard;
    std::function<bool()> InCombat;
    void OnShow(const MercenarySkill& card) override;
};

class MercenarySkillWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenarySkillWindow)
    struct Param {
        std::vector<MercenarySkill> cards;
        bool inCombat = false;  // each says when it is ready, the soonest first
    };
    UI(BetterScrollView, mScroll, engine::ui::cell<MercenarySkillUI>())
    UI(Node, mTrNone)
    UI(Node, mTrSkill)  // one card, large
    UI(SkillCardFace, face)
    UI_ON(OnClickBK)
    UI_ON(OnClickClose)

    static void OpenWith(const std::vector<int>& teamSkills);  // outside a battle

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    void OnClickCard(const MercenarySkill& card);
    Param param_;
};

}  // namespace game
