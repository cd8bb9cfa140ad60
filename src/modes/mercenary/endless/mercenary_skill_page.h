// The team skills of a career, and that career's progress through the endless run with its rewards.
#pragma once
#include "kit/heroes/skill_detail_panel.h"
#include "kit/offers/attention_effect.h"
#include "modes/mercenary/run/team/mercenary_skill_uc.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

class MercenarySkillPage : public MyPage {
public:
    DECLARE_VIEW(MercenarySkillPage)
    UI(Node, mTrLeft)
    UI(Sprite, mSprBk)
    UI_LIST(CareerRaceUI, mListCareer, {10})
    UI(BetterScrollView, mScroll, engine::ui::cell<MercenarySkillUC>())
    UI(Node, mTrSelect)
    UI(Node, trTip)
    UI(SkillDetailPanel, details)
    UI(Label, mLabType)
    // ---- the track
    UI(Node, mTrRewardPa)
    UI_LIST(Sprite, mRewardSlider, {20})  // a segment for each level
    UI_LIST(Label, mSprLab, {5})          // one for every four
    UI(Node, mTrReward)
    UI(Node, mTrRewardFlag)  // none is left
    UI_ON(OnClickReward)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void showCareer(int career);
    void RefreshSkill(SkillPtr skill), markSkill();
    void ProgressReward();

    int nowCareer = 1;
    KeptEntry<> skill_{this};
    AttentionEffect glow_{AttentionEffect::inFront, "Ui/eff_ui_baoxiang"};
};

}  // namespace game
