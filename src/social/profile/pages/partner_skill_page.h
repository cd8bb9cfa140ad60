// The looks of the battle cards. A tap on one that the player owns puts it into use.
#pragma once
#include "social/profile/pages/side_page.h"

namespace game {

struct CombatSkillCardData;

class PartnerSkillPage : public LookPage {
public:
    DECLARE_VIEW(PartnerSkillPage)
    UI(Node, mTrFrameDes)
    UI(Label, mLabName)
    UI(Label, mLabDes)
    UI(Node, mTrBtn)  // tells where to get it
    UI_ON(OnClickFrameDes)
    PartnerSkillPage() : LookPage(0, 900) {}
    void OnInitPage() override;

private:
    void RefreshRightIconFrame() override;
    void RefreshDes(const CombatSkillCardData* look);
    const CombatSkillCardData* nowChangeFrame = nullptr;
};

}  // namespace game
