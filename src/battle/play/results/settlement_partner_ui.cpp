#include "battle/play/results/settlement_partner_ui.h"

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "ui/motion/curve.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SettlementPartnerUI)

void SettlementPartnerUI::Show(const PartnerPtr& hero, int exp) {
    GetExp = [exp] { return exp; };
    SetData(0, hero, true);
}

void SettlementPartnerUI::OnShow(const PartnerPtr& hero) {
    mPartner = hero;
    if (!hero) return;
    mSprIcon->setSprite(hero->Icon());
    mSprRare->setSprite(hero->QualityIcon());
    if (mSprBk) mSprBk->setSprite(hero->UpQualityIcon());
    mTrLevelUp->setActive(false);
    startChange = !hero->IsMaxLevel();
    const int gained = startChange && GetExp ? GetExp() : 0;
    mLabExp->setText(engine::join("+", gained));
    fillLevel(startChange ? GetInitLevel(gained) : hero->Level());
    if (!startChange) mSliExp->setValue(1);
}

float SettlementPartnerUI::share(int exp, int level) const {
    const int needed = mPartner->GetNormalLevelUpNeedExp(level);
    return needed > 0 ? std::clamp(float(exp) / float(needed), 0.0f, 1.0f) : 0;
}

// Counts back from where the hero stands now, and sets the bar to where it stood.
int SettlementPartnerUI::GetInitLevel(int gained) {
    int level = mPartner->Level();
    int exp = mPartner->Exp() - gained;
    while (exp < 0 && level > 1) exp += mPartner->GetNormalLevelUpNeedExp(--level);
    mSliExp->setValue(share(exp, level));
    return level;
}

void SettlementPartnerUI::fillLevel(int level) {
    initLevel = level;
    mLabLevel->setText(level);
    target = level == mPartner->Level() ? share(mPartner->Exp(), level) : 1;
}

void SettlementPartnerUI::onUpdate() {
    constexpr float barsPerSecond = 0.5f;
    if (!startChange || !mPartner) return;
    const float before = mSliExp->value();
    mSliExp->setValue(std::min(target, before + engine::clock().deltaTime() * barsPerSecond));
    if (before < target) return;
    startChange = initLevel < mPartner->Level();
    if (!startChange) return;
    mSliExp->setValue(0);
    ShowLevelUp();
    fillLevel(initLevel + 1);
}

void SettlementPartnerUI::ShowLevelUp() {
    constexpr engine::Vec3 from(-28, -33, 0), to(-28, 0, 0);
    GameUtils::PlaySound("growsuccess");
    mTrLevelUp->setActive(true);
    mTrLevelUp->setLocalPosition(from);
    if (mCurveId == 0) mCurveId = Curve::GenerInstanceID();
    Curve::StartCurve(
        {&object(), mCurveId}, "Curver3", from, to, 0.5f, [this](engine::Vec3 at) { mTrLevelUp->setLocalPosition(at); },
        [this] { mTrLevelUp->setActive(false); });
}

}  // namespace game
