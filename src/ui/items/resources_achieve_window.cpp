#include "ui/items/resources_achieve_window.h"

#include <climits>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "ui/change_colors.h"
#include "ui/motion/curve.h"
#include "ui/notice/toasts.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ResourcesAchieveUI)
DEFINE_VIEW(ResourcesAchieveWindow)

namespace {
constexpr float showTimeSpace = 0.4f, effectTime = 1.5f;  // seconds

std::string textOf(const AchieveInfoNode& gain) {
    if (gain.count == INT_MAX) return gain.name;  // nothing to count
    if (gain.count < 1) return engine::join(lossTag, gain.name, " ", gain.count, "[-]");
    return GameUtils::GetColorFormatString(engine::join(gain.name, " +", gain.count),
                                           GameUtils::GetQualityColor(gain.qtype));
}
}  // namespace

// ---- a toast

void ResourcesAchieveUI::look(const AchieveInfoNode& gain) {
    const bool card = gain.itemtype == ItemSubType::PartnerCard, hero = gain.itemtype == ItemSubType::Partner;
    trCard->setActive(card);
    trPartner->setActive(hero);
    trItem->setActive(!card && !hero);
    const auto& icon = card ? iconCard : hero ? iconPSpr : iconSpr;
    const auto& rare = card ? rareCard : hero ? rarePSpr : rareSpr;
    const char* frame = card ? "yp-k" : hero ? "qiyue-k" : "zbk-";
    icon->setSprite(gain.icon);
    rare->setSprite(gain.icon.empty() ? "" : frame + std::to_string(int(gain.qtype)));
    if (card) starCard->setSprite("yp-x" + std::to_string(gain.value));
}

void ResourcesAchieveUI::StartShow(const AchieveInfoNode& gain, const std::string& text, float duration,
                                   float startScale, bool withEffect) {
    GameUtils::PlaySound("huodeziyuan");
    look(gain);
    infoLab->setText(text);
    panel->setAlpha(1);
    trans->setLocalPosition({0, 0, 0});
    trans->setLocalScale(Vec3(startScale));
    mGoEffect->setActive(withEffect);
    if (withEffect) {
        mParticleCtrl = GameUtils::ShowUIEffect(mParticleCtrl, GameUtils::GetUIEffect(mGoEffect, 100),
                                                "Prefabs/Effect/Ui/eff_ui_huode");
        GameUtils::PlaySound("ui_reward");
    }
    if (!mCurveId1) {
        mCurveId1 = Curve::GenerInstanceID();
        mCurveId2 = Curve::GenerInstanceID();
        mCurveId3 = Curve::GenerInstanceID();
    }
    const float delay = withEffect ? effectTime : 0;
    Curve::StartCurve(
        {&object(), mCurveId1}, "Curver3", Vec3(0), Vec3(0, 160, 0), duration,
        [this](Vec3 at) { trans->setLocalPosition(at); },
        [this] {
            if (actionFinish) actionFinish(*this);
        },
        delay);
    Curve::StartCurve(
        {&object(), mCurveId2}, Ease::Type::QuadIn, 1, 0, duration, [this](float alpha) { panel->setAlpha(alpha); }, {},
        delay);
    Curve::StartCurve(
        {&object(), mCurveId3}, Ease::Type::CubicIn, startScale, 1, 0.3f,
        [this](float scale) { trans->setLocalScale(Vec3(scale)); }, {}, delay);
}

void ResourcesAchieveUI::onDestroyed() {
    for (const std::int64_t id : {mCurveId1, mCurveId2, mCurveId3})
        if (id) Curve::RemoverCurve(id);
}

// ---- the window

void ResourcesAchieveWindow::OnUpdate() {
    const double now = engine::clock().realtime();
    setAlpha(GameNotice::ToastsKeptAway() ? 0 : 1);
    if (GameNotice::achieveInfoQueue.empty() || GameNotice::StopItemNotice() || now - mLastShowTime < showTimeSpace)
        return;
    mLastShowTime = now;
    const AchieveInfoNode gain = std::move(GameNotice::achieveInfoQueue.front());
    GameNotice::achieveInfoQueue.pop_front();
    ResourcesAchieveUI* toast = spare();
    if (!toast) return;
    ++mShowCount;
    toast->panel->setDepth(maxDepth() + ++mMaxDepth);

    const bool rare = gain.itemtype == ItemSubType::Rune && gain.qtype >= QualityType::Orange;
    const bool effect = rare && !mHasShowEffect;
    mHasShowEffect |= rare;
    if (effect) mLastShowTime += effectTime;  // the next one waits for it
    toast->StartShow(gain, textOf(gain), 2, rare ? 2.2f : 1.8f, effect);
}

ResourcesAchieveUI* ResourcesAchieveWindow::spare() {
    if (!mQuResourcesAchieveUI.empty()) {
        ResourcesAchieveUI* toast = mQuResourcesAchieveUI.back();
        mQuResourcesAchieveUI.pop_back();
        toast->object().setActive(true);
        return toast;
    }
    auto* made = GetNewUI<ResourcesAchieveUI>(*this, mTrRoot, ResourcesAchieveUI::kind);
    if (made)
        made->actionFinish = [this](ResourcesAchieveUI& toast) {
            toast.object().setActive(false);
            mQuResourcesAchieveUI.emplace_back(&toast);
            if (--mShowCount == 0 && GameNotice::achieveInfoQueue.empty()) Close();
        };
    return made;
}

void ResourcesAchieveWindow::OnCloseWindow() {
    mMaxDepth = 0;
    mHasShowEffect = false;
}

}  // namespace game
