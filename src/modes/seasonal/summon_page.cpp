#include "modes/seasonal/summon_page.h"

#include "doors/hero.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static constexpr int contractsForSummon = 10;

void SummonPage::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.actionItemUpdate.add([this](const auto&...) { showProgress(); });
    whileOpen += team.actionPartnerChange.add([this](const PartnerPtr&, bool) { showProgress(); });
}

void SummonPage::OnOpenPage() {
    const auto* hero = row<PartnerData>(Hero());
    if (!hero) engine::error("not find partner id = ", Hero());
    mItem = hero ? ItemInfo::NewItemInfo(hero->partnerContract, 1) : nullptr;
    if (!mItem) return;
    mSprIcon->setSprite(mItem->Icon());
    mSprRare->setSprite(mItem->QualityIcon());
    mLabTitle->setText(Dates());
    showProgress();
    OnHeroShown();
}

int SummonPage::contracts() const { return TeamManager::Instance->GetItemCountByConfigID(mItem->ConfigId()); }
bool SummonPage::ownsHero() const { return TeamManager::Instance->GetPartnerByConfigID(Hero()) != nullptr; }

void SummonPage::showProgress() {
    if (!mItem) return;
    mLabPartnerCount->setText(engine::join(contracts(), "/", contractsForSummon));
    mTrBtn->setActive(!ownsHero());
}

void SummonPage::OnClickItem() {
    GameUtils::PlaySound("click");
    if (mItem) UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(mItem->Name(), mItem->Des());
}

void SummonPage::OnClickRecharge() {
    constexpr int alreadyOwned = 3103, needsMore = 3035;
    GameUtils::PlaySound("click");
    if (!mItem) return;
    if (ownsHero()) return GameNotice::ShowNotcie(alreadyOwned);
    if (contracts() < contractsForSummon) return GameNotice::ShowNotcie(needsMore, mItem->Name());
    Summon();
}

void SummonPage::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (!mItem) return;
    if (const PartnerPtr preview = PartnerInfo::NewConfigPartner(Hero(), 1)) Door::OpenPartner(preview);
}

}  // namespace game
