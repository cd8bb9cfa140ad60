#include "modes/tower/combat/jialan_sub_ui.h"

#include "content/hero_lookups.h"
#include "model/hero/mob_info.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(JiaLanSubUI)
DEFINE_VIEW(JiaLanFormationUI)

void JiaLanSubUI::SetInfo(const std::optional<JiaLanSubInfo>& subStage) {
    constexpr std::size_t plainLines = 2;
    mJiaLanSubInfo = subStage;
    const bool open = subStage && subStage->CanMoveNext(), won = subStage && subStage->IsFinished();
    if (mSprOpen) mSprOpen->setSprite(open ? "jlcb-gkx1-1" : "jlcb-gkx1");
    for (std::size_t i = 0; i < mListSprLine.size(); ++i) {
        if (i < plainLines)
            mListSprLine[i]->setSprite(won ? "jlcb-gkx2-2" : "jlcb-gkx2");
        else
            mListSprLine[i]->object().setActive(won);
    }
    mSprCareer->object().setActive(subStage.has_value());
    if (subStage) mSprCareer->setSprite(GameUtils::GetCareerRaceIcon(subStage->StrengthCareer()));
    mSprIcon->setSprite(subStage ? subStage->Icon() : "jlcb-gkk4");
    GameUtils::setGrey(&mSprIcon->object(), subStage && subStage->IsIngore());
    mTraLocked->setActive(subStage && !open);
    mTraFinished->setActive(won);
}

void JiaLanSubUI::ClickSubUI() {
    GameUtils::PlaySound("click");
    if (actionClickUI) actionClickUI(mJiaLanSubInfo);
}

void JiaLanFormationUI::SetPartner(const MobInfo* mob) {
    mSprIcon->setSprite(mob ? mob->Icon() : "");
    mSprRare->setSprite(mob && mob->IsBoss() ? "txk-5" : "txk-1");
}

}  // namespace game
