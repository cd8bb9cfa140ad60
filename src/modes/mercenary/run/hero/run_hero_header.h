// The head of a run's hero windows: the figure with its name and races, and its six chief values.
#pragma once
#include "figures/preview_ctrl.h"
#include "model/fwd.h"
#include "model/hero/stat_kinds.h"

namespace game {

class RunHeroHeader : public engine::ui::View {
public:
    DECLARE_VIEW(RunHeroHeader)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Label, mLabName)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI_LIST(Sprite, mSprRaces, {3})
    UI_LIST(Label, mLabRaces, {3})
    UI_LIST(Label, mLabProperties, {6})  // four stats, attack first; then move range and attack range
    UI_ON(OnClickAtk)
    UI_ON(OnClickDef)
    UI_ON(OnClickHp)
    UI_ON(OnClickSpeed)  // the magic defence
    UI_ON(OnClickMoveRange)
    UI_ON(OnClickAttackRange)

    // fixedLineups: the tips of its races show the highest level, and not the player's own.
    void Init(std::function<bool()> fixedLineups);
    void ShowModel(const PartnerPtr& hero, bool isChanged = false);  // isChanged: in its second form
    void ShowStats(const PartnerInfo& hero, bool isChanged = false, int extraAttack = 0);
    void Recycle();

private:
    void explain(PropertyType stat);
    PartnerPtr mPartner;
    int shownModel_ = 0;
};

}  // namespace game
