// The cells of drafted heroes and skills. One without an entry is an empty place.
#pragma once
#include "modes/fungame/fungame_info.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class FunGamePartnerUI : public ScrollCell<FunGameInfoPtr> {
public:
    DECLARE_VIEW(FunGamePartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Node, mTrFlag)  // it stands in the defence
    UI_ON(OnClickPartner)

    std::function<void(const FunGameInfoPtr&)> actionClickPartner;
    void OnShow(const FunGameInfoPtr& info) override;
};

// Also for another player's skills, which are never in use.
class FunGameSkillUI : public ScrollCell<FunGameInfoPtr> {
public:
    DECLARE_VIEW(FunGameSkillUI)
    UI(Sprite, mSprIcon)
    UI(Label, mLabName)
    UI(Node, mTrFlag)
    UI_ON(OnClickSkill)

    std::function<void(const FunGameInfoPtr&)> actionClickSkill;
    void OnShow(const FunGameInfoPtr& info) override;
};

}  // namespace game
