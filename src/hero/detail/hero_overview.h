// The part of the hero window that is always in sight: figure, values, stars, level, power, and the ways to raise them.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/heroes/hero_badges.h"
#include "ui/view_base.h"

namespace game {

class HeroOverview : public engine::ui::View, public Keeper {
public:
    DECLARE_VIEW(HeroOverview)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Sprite, mSprChangeIcon)  // the other form
    UI_LIST(Sprite, mSprRaces, {3})
    UI_LIST(Label, mLabRaces, {3})
    UI_LIST(Label, mLabProperties, {6})  // four stats, move range, attack range
    UI(Node, star)                       // the first one
    UI(Node, mTrScore)
    UI(Label, mLabScore)
    UI(Label, mLabLevelUp)
    UI(Bar, mSliExp)
    UI(Node, mTrLevelUp)
    UI(Node, mTrLevelUpDot)
    UI(Node, mTrProgress)
    UI(Label, mLabStarUp)
    UI(Node, mTrStarUp)
    UI_ON(OnClickChangeModel)
    UI_ON(OnClickHp)
    UI_ON(OnClickAtk)
    UI_ON(OnClickDef)
    UI_ON(OnClickSpeed)  // of the fourth stat, which is magic defence
    UI_ON(OnClickMoveRange)
    UI_ON(OnClickAttackRange)
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickProgress)
    UI_ON(OnClickStarUp)
    UI_ON(OnClickPartnerItem)
    engine::ui::Callback<> actionFormChanged;

    void Init();
    void SetPartner(const PartnerPtr& hero);  // another one in its own form; its score shows at once
    void RefreshPartnerInfo();
    bool IsChanged() const { return transformed_ != 0; }
    void OnChangeCloth(const ModelPtr& look);  // none: the hero's own
    void SetScore(int score);
    void UpdateScore();  // every frame
    void ShowStarEffect();
    void Close();

private:
    void ShowModel(), ShowProgress(), ShowFigure(const ModelInfo& model), WriteScore(int score);
    PartnerPtr mPartner;
    ModelPtr look_;   // a skin that is tried on
    int figure_ = 0;  // the model that stands in the preview
    StarColumn stars;
    Kept<int> transformed_{this};  // the hero, while his other form is shown
    bool initScore = true;
    int shownScore_ = 0, target_value = 0;
    float wait_time = 0;
};

}  // namespace game
