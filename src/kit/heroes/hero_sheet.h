// A hero at a glance, beside a catalogue: figure, stars, ranges, lineups, abilities and skills.
#pragma once
#include "figures/preview_ctrl.h"
#include "kit/heroes/hero_badges.h"

namespace game {

class HeroSheet : public engine::ui::View {
public:
    DECLARE_VIEW(HeroSheet)
    UI(Label, mLabPartnerName)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Label, mLabAttackRange)
    UI(Label, mLabMoveRange)
    UI(Node, star)
    UI_LIST(Sprite, mListRace, {3})
    UI_LIST(Label, mListLabRace, {3})
    UI_LIST(Sprite, mListAbility, {4})
    UI_LIST(Sprite, mListSkill, {3})
    UI_ON(OnClickMoveRange)
    UI_ON(OnClickAttackRange)

    void Init();
    void Show(const PartnerPtr& hero);

private:
    PartnerPtr mPartner;
    StarColumn stars;
};

}  // namespace game
