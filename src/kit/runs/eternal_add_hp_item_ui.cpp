#include "kit/runs/eternal_add_hp_item_ui.h"

#include <cmath>

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "ui/change_colors.h"

namespace game {

DEFINE_VIEW(EternalAddHpItemUI)

void EternalAddHpItemUI::SetInfo(std::int64_t hero, int start, int end, bool showTex) {
    constexpr float full = 10000;
    Curve::RemoverCurve(cueveID);
    startvalue = float(start) / full;
    endvalue = float(end) / full;
    mSliHp->setValue(startvalue);
    if (mLavAddValue) {
        const int lost = std::min((end - start) / 100, 0);
        mLavAddValue->object().setActive(showTex);
        mLavAddValue->setText(lost < 0 ? engine::join(lost, "%") : "+0%");
        mLavAddValue->setColor(lost < 0 ? lossColor : gainColor);
    }
    const PartnerPtr partner = TeamManager::Instance->GetPartner(hero);
    mSprIcon->setSprite(partner ? partner->Icon() : "");
    mSprIconFrame->setSprite(partner ? partner->QualityIcon() : "");
    mSprIconBK->setSprite(partner ? partner->UpQualityIcon() : "");
}

void EternalAddHpItemUI::StartAddHpAni(std::optional<float> otherEnd) {
    endvalue = otherEnd.value_or(endvalue);
    if (!cueveID) cueveID = Curve::GenerInstanceID();
    Curve::StartCurve({&object(), cueveID}, Ease::Type::Linear, startvalue, endvalue, 1, [this](float share) {
        constexpr float roundingError = 0.001f;  // 0.7 - 0.4 isn't 31 %
        const int percent = int(std::ceil((share - startvalue) * 100 - roundingError));
        mSliHp->setValue(share);
        if (!mLavAddValue) return;
        mLavAddValue->setText(engine::join(percent >= 1 ? "+" : "", percent, "%"));
        mLavAddValue->setColor(percent < 0 ? lossColor : gainColor);
    });
}

}  // namespace game
