#include "modes/seasonal/new_year/yuandan_match_page.h"

#include "core/battle_type.h"
#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "modes/seasonal/event_fights.h"
#include "modes/seasonal/new_year/yuandan_manager.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/seasonal_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(YuanDanMatchPage)

void YuanDanMatchPage::OnRegisterEvent() {
    whileOpen += YuanDanManager::Instance->actionQueryMatch.add([this] { RefreshUI(); });
}

void YuanDanMatchPage::OnOpenPage() { YuanDanManager::Instance->QueryYuanDan(); }

void YuanDanMatchPage::RefreshUI() {
    const YuanDanManager& event = *YuanDanManager::Instance;
    const YuanDanParamData& param = YuanDanParamData::Instance;
    const int percent = event.BossPercent();
    const bool beaten = percent < 1, paid = !beaten && event.FreeFightsLeft() == 0;
    mSliderHP->setValue(float(percent) / 100);
    mLabPercent->setText(engine::join(percent, "%"));
    mLabReTimer->setText(event.ReDateTime());
    mLabHurtHP->setText(event.YuanDanHurtValue);
    mTraReward->setActive(!beaten);
    mTraAttackEnd->setActive(beaten);

    mSprEnterBattle->setGrey(beaten);
    mLabHasCount->setText(engine::join("(", beaten ? 0 : event.FreeFightsLeft(), "/", param.maxFree, ")"));
    mLabZS->setText(engine::join("x", param.Cost));
    mTraFree->setActive(!paid);
    mTraZS->setActive(paid);
    showKillReward();
}

void YuanDanMatchPage::showKillReward() {
    constexpr int contractSouls = 80, soulsForTheKill = 120;
    const int level = YuanDanManager::Instance->ELongLevel;
    const auto* boss = row<YuanDanBossData>(level);
    if (!boss) return engine::error("YuanDanBossData is NULL,ID:", level);
    const auto* reward = row<RewardData>(boss->killReward);
    if (!reward) return engine::error("RewardData is NULL,ID:", boss->killReward);
    std::vector<ItemPtr> items;
    if (ItemInfoPtr souls = ItemInfo::NewItemInfo(contractSouls, soulsForTheKill)) items.push_back(std::move(souls));
    for (ItemInfoPtr& item : RewardInfo(*reward).GetAwardItems()) items.push_back(std::move(item));
    GameUtils::RefreshFinalItemUI(*this, mGridReward, items, finalItemList, 0.95f);
}

void YuanDanMatchPage::OnClickBattle() {
    GameUtils::PlaySound("click");
    YuanDanManager::Instance->OnClickStartBattle();
}

void YuanDanMatchPage::OnClickArray() {
    GameUtils::PlaySound("click");
    OpenEventFormation(BattleType::yuandan, saveFormationText);
}

}  // namespace game
