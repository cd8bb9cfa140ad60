#include "modes/mercenary/pair/results/pm_result_window.h"

#include "content/language_manager.h"
#include "core/generator_type.h"
#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "modes/mercenary/lobby/equip_details.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "player/team_manager.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/notice/help.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmResultItemUI)
DEFINE_VIEW(PmResultWindow)

// ---- what was gained

template <class Gain> void PmResultItemUI::show(const std::shared_ptr<Gain>& gain) {
    object().setActive(gain != nullptr);
    if (!gain) return;
    ShowRunIcon(*sprIcon, *sprRare, *gain);
    name_ = gain->Name();
    description_ = gain->Des();
}

void PmResultItemUI::SetItem(int config) { show(ItemInfo::NewItemInfo(config, 1)); }
void PmResultItemUI::SetAbility(int config) { show(AbilityInfo::NewAbilityInfo(config, 1)); }

void PmResultItemUI::OnClickInfo() { ShowHelp(name_, description_); }

// ---- the window

void PmResultWindow::OnRegisterEvent() {
    if (GetCurStageType() != StageType::CombatStage) return;
    PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    level_ = pair.Level();
    whileOpen += pair.actionRoundChange.add([] { TeamManager::Instance->ChangeStage(StageType::PmStage); });
    const auto leaveIfOver = [this] {  // the pair was told anew, or dissolved
        if (mTrWait->active() && IsLevelOver()) TeamManager::Instance->ChangeStage(StageType::PmStage);
    };
    whileOpen += pair.actionStartReady.add(leaveIfOver);
    RegisterEvent(GeneratorType::ReConnectEnd, [this] { askForNextLevel(); });
}

bool PmResultWindow::IsLevelOver() const {
    const PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    return !pair.IsUnderWay() || pair.Level() != level_;
}

void PmResultWindow::OnOpenWindow() {
    const NFMsg::PmResultAck& msg = param_.msg;
    mTrClose->setActive(true);
    mTrWait->setActive(false);
    ShowOutcome(msg.win, !param_.NotInCombat);
    for (const auto* rows : {&trWinRewards, &trFailRewards})
        for (const auto& line : *rows)
            if (line != trFailRewards.front())
                line->mSprIcon->setSprite(IsVanguard() ? "daoju-lvbi" : pairMoneyIcon);  // that one is hp

    const PairMercenaryData* rules = PairMercenaryManager::Instance->Data();
    const std::optional<int> streak = ShowStreak(msg.wincount, !rules         ? std::vector<int>()
                                                               : IsVanguard() ? rules->rewardGoldList
                                                                              : rules->rewardStoneList);
    std::vector<std::optional<std::string>> values{msg.win ? levelReward() : engine::join("-", msg.subhp), {}, {}};
    if (streak) values[1] = engine::join("+", *streak);
    if (msg.lixi >= 1) values[2] = engine::join("+", msg.lixi);
    ShowRows(values, showGains() > 0);
}

std::string PmResultWindow::levelReward() const {
    const int key = PairMercenaryManager::Instance->Config() * 100 + PairMercenaryManager::Instance->Level();
    if (const auto* level = row<PairMercenaryCombatData>(key))
        return engine::join("+", IsVanguard() ? level->winGold : level->winStone);
    engine::error("PairMercenaryCombatData is null , id = ", key);
    return {};
}

std::size_t PmResultWindow::showGains() {
    constexpr int textEquipment = 410148, textAbilities = 410149;
    const std::vector<int>& gains = IsVanguard() ? param_.msg.ability : param_.msg.items;
    mLabels.at(1)->setText(LanguageManager::GetLanguage(IsVanguard() ? textAbilities : textEquipment));
    GameUtils::RefreshCells<PmResultItemUI>(*this, mGrid, gains.size(), finalItemList, 1,
                                            [&](PmResultItemUI& cell, std::size_t i) {
                                                IsVanguard() ? cell.SetAbility(gains[i]) : cell.SetItem(gains[i]);
                                            });
    return gains.size();
}

// Again and again: the request may be lost with the connection, or refused.
void PmResultWindow::askForNextLevel() {
    constexpr float pause = 10;
    if (IsLevelOver() || !mTrWait->active()) return;
    PairMercenaryManager::Instance->WaitNextLevel();
    timers_.StopAll();
    timers_.StartTimer(pause, TimeMode::Once, [this] { askForNextLevel(); });
}

void PmResultWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (GetCurStageType() == StageType::PmStage || IsLevelOver())
        return TeamManager::Instance->ChangeStage(StageType::PmStage);
    mTrClose->setActive(false);
    mTrWait->setActive(true);
    askForNextLevel();
}

}  // namespace game
