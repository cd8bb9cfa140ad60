// The answers that open windows: events, battles and their results.
#include <algorithm>

#include "battle/play/control/combat_manager.h"
#include "core/game_setting.h"
#include "model/rows.h"
#include "modes/mercenary/run/events/mercenary_event_e_window.h"
#include "modes/mercenary/run/events/mercenary_event_window.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/results/hp_bar_windows.h"
#include "modes/mercenary/run/results/mercenary_end_window.h"
#include "modes/mercenary/run/results/mercenary_result_window.h"
#include "modes/mercenary/run/results/mercenary_reward_window.h"
#include "modes/mercenary/run/shop/mercenary_shop_window.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

void openEvent(const NFMsg::MercenaryEventAck& event) {
    const auto type = TypeOfEvent(event.configId);
    if (!type) return;
    UIManager& windows = *UIManager::Instance();
    if (type == MercenaryEventType::PartnerShop)
        windows.OpenWindow<MercenaryShopWindow>(true);
    else if (type == MercenaryEventType::EquipShop)
        windows.OpenWindowByParam<MercenaryEventEWindow>(event);
    else
        windows.OpenWindowByParam<MercenaryEventWindow>(event);
}

void addNew(std::vector<int>& known, const std::vector<int>& ids) {
    for (const int id : ids)
        if (!std::ranges::count(known, id)) known.push_back(id);
}

}  // namespace

void MercenaryManager::listenToOutcomes() {
    onOwnRun<NFMsg::MercenaryEventAck>([this](const auto& ack) {
        if (TypeOfEvent(ack.configId) == MercenaryEventType::PartnerShop) {
            mListShopPartner.clear();  // of the last round
            QueryShop();
        }
        showInRun([ack] { openEvent(ack); });
    });
    onOwnRun<NFMsg::MercenaryStartRoundAck>([this](const auto& ack) {
        CombatManager::Instance->StartCombat(*ack.msgCombat, GetCombatPartners(), std::exchange(skipCombat, false));
    });
    messages_.Register(this, &MercenaryManager::OnMercenaryRoundResultAck, &MercenaryManager::OnMercenaryCombatEndAck);
    onAnyRun<NFMsg::MercenarySweepAck>([](const auto& ack) {
        UIManager::Instance()->OpenWindowByParam<MercenaryRewardWindow>(
            {.win = true, .gold = ack.gold, .items = ack.items, .gcoin = ack.gcoin});
    });
}

// Its windows lead on in the run: from elsewhere they would carry the player off.
void MercenaryManager::showInRun(std::function<void()> show) {
    const StageType stage = GetCurStageType();
    if (stage == StageType::MercenaryStage || stage == StageType::CombatStage) return show();
    waiting_ = std::move(show);
}

void MercenaryManager::ShowWaiting() {
    if (waiting_) std::exchange(waiting_, {})();
}

void MercenaryManager::OnMercenaryRoundResultAck(const NFMsg::MercenaryRoundResultAck& ack) {
    const auto showResult = [this, ack] {
        showInRun([ack] { UIManager::Instance()->OpenWindowByParam<MercenaryResultWindow>({ack}); });
    };
    const auto showLoss = [ack] { UIManager::Instance()->OpenWindowByParam<MercenaryFaildBarWindow>({ack}); };
    const bool skipped = GetCurStageType() != StageType::CombatStage;
    if (skipped || ack.win || ack.subhp < 1)
        CombatManager::Instance->SetResultCallback(showResult);
    else
        CombatManager::Instance->SetCallbackOnPreEnd(showLoss);
}

void MercenaryManager::OnMercenaryCombatEndAck(const NFMsg::MercenaryCombatEndAck& ack) {
    moveRewardBar(ack.curProcess);
    if (ack.mercenaryId == mercenaryID) {
        mercenaryID = 0;
        const auto showEnd = [ack] {
            UIManager::Instance()->OpenWindowByParam<MercenaryEndWindow>(ack);
            if (ack.win && !GameSetting::AddAppReview()) GameSetting::SetAddAppReview(true);
        };
        if (GetCurStageType() == StageType::CombatStage)
            CombatManager::Instance->SetResultCallback(showEnd);
        else
            showEnd();
    }
    EndlessProgressLevel = 0;
    addNew(mListUnlockSkill, ack.unlock_skill);
    addNew(mListUnlockEquip, ack.unlock_equip);
}

// The server has added the run to the player's score already.
void MercenaryManager::moveRewardBar(int gained) {
    const auto share = [](std::int64_t score) {
        int steps = -1, reached = -1;
        for (const auto& reward : LoaderManager::Instance->GetAllConfigData<MercenaryInfinityRewardData>()) {
            ++steps;
            reached += reward.needValue <= score;
        }
        return steps < 1 ? 0 : float(std::max(reached, 0)) / float(steps);
    };
    const std::int64_t score = TeamManager::Instance->endless->EndlessSumScore();
    lastChallengePoint = gained;
    tarVal = share(score);
    preVal = share(score - gained);
    isComeBack = tarVal != preVal && gained > 0;
}

}  // namespace game
