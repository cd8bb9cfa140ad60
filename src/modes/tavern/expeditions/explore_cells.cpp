#include "modes/tavern/expeditions/explore_cells.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "kit/heroes/hero_badges.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "player/explore_rules.h"
#include "ui/main_caption.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ExploreItemUI)
DEFINE_VIEW(ExplorePartnerUI)

std::vector<ItemPtr> RewardsOf(const ExploreInfo& offer) {
    const RewardPtr reward = RewardInfo::NewRewardInfo(offer.reward);
    if (!reward) return {};
    const std::vector<ItemInfoPtr> items = reward->GetAwardItems();
    return {items.begin(), items.end()};
}

// ---- a slot

void ExploreItemUI::SetExploreInfo(ExplorePtr offer) {
    constexpr int textClaim = 126, textChooseHeroes = 410114;
    mExploreInfo = offer;
    const bool ongoing = offer && offer->Ongoing(), finished = ongoing && offer->IsFinish();
    bInCD = ongoing && !finished;
    const std::vector<ItemPtr> rewards = offer ? RewardsOf(*offer) : std::vector<ItemPtr>();
    mFinalItemUI->object().setActive(!rewards.empty());
    mSprRare->object().setActive(bool(offer));
    mSliTime->object().setActive(bInCD);
    mTrBtn->object().setActive(offer && !bInCD);
    if (!offer) return;

    mSprRare->setSprite(engine::join("ybpz-", offer->Quality()));
    if (!rewards.empty()) mFinalItemUI->SetFinalItemUI(rewards.front(), rewards.front()->Count());
    if (bInCD) return showTimeLeft();
    mLabBtn->setText(LanguageManager::GetLanguage(finished ? textClaim : textChooseHeroes));
    ColorCaption(*mLabBtn, finished, engine::rgb(0x1f2e42));
    mTrBtn->setSprite(finished ? "tx-anpq2" : "tx-anpq");
}

void ExploreItemUI::onUpdate() {
    if (!bInCD) return;
    if (mExploreInfo->IsFinish())
        SetExploreInfo(mExploreInfo);
    else
        showTimeLeft();
}

void ExploreItemUI::showTimeLeft() {
    const int left = int(mExploreInfo->SecondsLeft()), whole = mExploreInfo->NeedTime();
    mLabTime->setText(Utils::GetNormalCDString(left));
    mSliTime->setValue(whole > 0 ? float(whole - left) / float(whole) : 1);
}

void ExploreItemUI::OnClickExplore() {
    GameUtils::PlaySound("click");
    if (mExploreInfo && actionClickExploreInfo) actionClickExploreInfo(mExploreInfo);
}

// ---- a hero

void ExplorePartnerUI::OnShow(const PartnerPtr& hero) {
    constexpr int textTired = 410018, textAway = 410113;
    HeroHead{.icon = mSprIcon, .rare = mSprRare, .upRare = mSprIconBK}.Show(*hero);
    const bool mayGo = ExploreRules::MayGo(*hero);
    mSprIcon->setGrey(!mayGo);
    mLabDes->setText(mayGo ? engine::join(hero->ExploreCount(), "/", hero->ExploreHP())
                           : LanguageManager::GetLanguage(ExploreRules::IsBusy(*hero) ? textAway : textTired));
    mTrFlag->setActive(InTeam && InTeam(hero));
    mTrDouble->setActive(IsCareerRace && IsCareerRace(hero));
}

void ExplorePartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (actionClickPartner) actionClickPartner(Data());
}

}  // namespace game
