#include "hero/growth/partner_level_up_window.h"

#include "content/language_manager.h"
#include "kit/heroes/hero_widgets.h"
#include "model/hero/partner_info.h"
#include "ui/notice/pop_queue.h"

namespace game {

DEFINE_VIEW(PartnerLevelUpWindow)

static const GameNotice::PopWindow<PartnerLevelUpWindow> levelUpPopUp{
    PopShowType::MercenaryLevelUp, GameNotice::InStage<StageType::MercenaryStage, StageType::PmStage>};

void PartnerLevelUpWindow::OnSetWndParamList(const WndParam& param) {
    const Param& given = param.as<Param>();
    mPartner = given.hero;
    mPartnerPlace = given.place;
    callback = given.onClose;
}

void PartnerLevelUpWindow::OnOpenWindow() {
    celebrate(engine::ui::nodeOf(mLabTitle));
    if (!mPartner) return;
    constexpr int newHero = 410145, levelUp = 410146, noHero = 1;  // a config without stats
    const int level = mPartner->Level();
    const bool pairRun = mPartnerPlace == PartnerPlace::pair_mercenary, isNew = pairRun && level == 1;
    mLabTitle->setText(LanguageManager::GetLanguage(isNew ? newHero : levelUp));

    const PartnerPtr before = PartnerInfo::NewPartnerInfo(
        0, isNew ? noHero : mPartner->ConfigID(), pairRun ? PartnerPlace::pair_mercenary : PartnerPlace::mercenary);
    mLastProperty.at(0)->setText(isNew ? 1 : level - 1);
    mNowProperty.at(0)->setText(level);
    GameUtils::ShowBasicStats(std::span(mNowProperty).subspan(1), *mPartner);
    if (!before) return;
    if (!pairRun) before->SetStar(mPartner->Star());
    before->SetLevel(level - 1);
    GameUtils::ShowBasicStats(std::span(mLastProperty).subspan(1), *before);
}

}  // namespace game
