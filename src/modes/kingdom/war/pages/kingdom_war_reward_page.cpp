#include "modes/kingdom/war/pages/kingdom_war_reward_page.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/motion/slide.h"

namespace game {

DEFINE_VIEW(KingdomWarRewardUI)
DEFINE_VIEW(KingdomWarRewardPage)

static constexpr float bandsHidden = -900;

void KingdomWarRewardUI::SetBand(IUIResHolder& holder, const KingdomWarRewardData& band, bool readsAsOpen) {
    constexpr int orMore = 45075;
    band_ = &band;
    mLabPoint->setText(readsAsOpen ? engine::join(band.min, LanguageManager::GetLanguage(orMore))
                                   : engine::join(band.min, "-", band.max));
    mLabAppeal->setText(band.appeal);
    const RewardPtr reward = RewardInfo::NewRewardInfo(band.reward);
    if (!reward) return;
    std::vector<IconPtr> icons = reward->GetAwardItemList(1);
    if (IconPtr money = ItemInfo::NewItemInfo(kingdomMoneyItem, band.kingdomMoney)) icons.insert(icons.begin(), money);
    GameUtils::RefreshFinalItemUI(holder, mGrid, icons, itemList, 1);
}

void KingdomWarRewardUI::ShowPrestige(int prestige) {
    mSprBK->setSprite(band_ && band_->min <= prestige && prestige <= band_->max ? "dlddw-d2" : "dlddw-d1");
}

void KingdomWarRewardPage::OnInitPage() { PlaceX(mTrLeft, bandsHidden); }
void KingdomWarRewardPage::OnClosePage() { SlideX(mTrLeft, bandsHidden); }

void KingdomWarRewardPage::OnRegisterEvent() {
    whileOpen += KingdomWar::Instance().actionQueryWarReward.add(
        [this](const NFMsg::KingdomWarDataAck& score) { OnQueryWarReward(score); });
}

void KingdomWarRewardPage::OnOpenPage() {
    SlideX(mTrLeft, 0);
    auto line = mUIList.begin();
    for (const KingdomWarRewardData& band : LoaderManager::Instance->GetAllConfigData<KingdomWarRewardData>()) {
        if (line == mUIList.end()) break;
        KingdomWarRewardUI& view = **line++;
        view.SetBand(*this, band, line == mUIList.end());
    }
    KingdomWar::Instance().QueryReward();
}

void KingdomWarRewardPage::OnQueryWarReward(const NFMsg::KingdomWarDataAck& score) {
    mLabKill->setText(score.kill_count);
    mLabLive->setText(score.survival_count);
    mLabRank->setText(score.shengwang);
    for (const auto& line : mUIList) line->ShowPrestige(score.shengwang);
}

}  // namespace game
