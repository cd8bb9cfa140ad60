#include "modes/mercenary/lobby/fates/fate_cells.h"

#include "content/language_manager.h"
#include "kit/heroes/partner_head_ui.h"
#include "model/hero/partner_info.h"
#include "model/item/reward_info.h"
#include "modes/mercenary/lobby/fates/fate_rules.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryFateItemUI)
DEFINE_VIEW(FateTipUI)

// Heroes that the team lacks are black.
static void showFateIcons(const std::vector<Handle<engine::ui::Sprite>>& icons,
                          const std::vector<Handle<engine::ui::Sprite>>& frames, const PartnerFateInfo& fate,
                          const TeamInfo& team) {
    for (std::size_t i = 0; i < std::min(icons.size(), frames.size()); ++i) {
        const bool used = i < fate.Partners().size();
        const PartnerPtr held = used ? team.GetPartnerByConfigID(fate.Partners()[i]) : nullptr;
        const PartnerPtr hero = held || !used ? held : PartnerInfo::NewPartnerInfo(0, fate.Partners()[i]);
        icons[i]->object().setActive(hero != nullptr);
        frames[i]->object().setActive(hero != nullptr);
        if (!hero) continue;
        icons[i]->setSprite(hero->Icon());
        icons[i]->setColor(held ? Color() : engine::rgb(0));
        frames[i]->setSprite(hero->QualityIcon());
    }
}

void MercenaryFateItemUI::SetFate(const FatePtr& fate) {
    mSelectInfo = fate;
    if (!fate) return;
    mLabName->setText(fate->Name());
    showFateIcons(mListIcon, mListRare, *fate, *TeamManager::Instance);
    const bool reached = GetLevel && IsFateReached(*fate, GetLevel());
    mLabLevel->object().setActive(reached);
    mLabLevel->setText(fate->level);
    mSprLock->setActive(!reached);
    mSprBK->setSprite("wg-zd1");
}

void MercenaryFateItemUI::OnShow(const FatePtr& fate) {
    SetFate(fate);
    mTrBBB->setActive(false);
    if (IsSelect && IsSelect(*fate)) mSprBK->setSprite("wg-zd2");
}

void MercenaryFateItemUI::OnClickFate() {
    GameUtils::PlaySound("click");
    if (const FatePtr fate = mSelectInfo) actionClickFate(fate);  // a copy: the answer may give this cell another
}

void FateTipUI::SetFate(const PartnerFateInfo& fate, bool select) {
    mLabName->setText(fate.Name());
    showFateIcons(mListIcon, mListRare, fate, *MercenaryManager::Instance);
    mTrSelect->setActive(select);
    mTrLock->setActive(!select);
}

void ShowFateHeads(const std::vector<Handle<PartnerHeadUI>>& heads, const PartnerFateInfo& fate) {
    for (std::size_t i = 0; i < heads.size(); ++i) {
        heads[i]->object().setActive(i < fate.Partners().size());
        if (i < fate.Partners().size()) heads[i]->SetPartner(fate.Partners()[i]);
    }
}

std::vector<IconPtr> FateRewards(const PartnerFateInfo& fate, int level) {
    const PartnerFateRankData* rank = fate.GetRankData(level);
    const RewardPtr reward = rank ? RewardInfo::NewRewardInfo(rank->rewardID) : nullptr;
    return reward ? reward->GetAwardItemList(1) : std::vector<IconPtr>();
}

}  // namespace game
