#include "modes/silent/tower/run_results.h"

#include "battle/play/control/battle_kinds.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/stage_type.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "kit/arena/arena_wait_window.h"
#include "kit/runs/eternal_reward_window.h"
#include "model/item/item_info.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/tower/run_panel.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

static std::optional<std::string> silentFightName(const CombatData& combat, bool) {
    constexpr int enemyKinds = 410067, battle = 410639;
    const std::vector<std::string> kinds = LanguageManager::GetLanguageBuf(enemyKinds);
    if (combat.battleID < 1 || combat.battleID > std::ssize(kinds)) return {};
    return GameUtils::JoinWords(GameUtils::JoinWords(SilentFloorTitle(), "-"),
                                kinds[std::size_t(combat.battleID - 1)] + LanguageManager::GetLanguage(battle));
}

static const BattleKindEntry silentFightKind{BattleType::silent,
                                             [](BattleKind& kind) { kind.combatName = silentFightName; }};

std::vector<ItemInfoPtr> SilentRewards(const std::vector<NFMsg::MsgRewardItem>& rewards) {
    std::vector<ItemInfoPtr> items;
    for (const NFMsg::MsgRewardItem& reward : rewards)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(reward)) items.push_back(std::move(item));
    return items;
}

void AwaitSkippedSilentFight() {
    ArenaWaitWindow::Await(SilentManager::Instance->actionSilentCombatEnd, [](const NFMsg::SilentCombatResultAck& ack) {
        UIManager::Instance()->OpenWindowByParam<SilentCombatEndWindow>(ack);
    });
}

std::vector<ItemInfoPtr> SilentRunRewards(const std::vector<NFMsg::MsgRewardItem>& rewards) {
    constexpr int silentGoldItem = 87;
    std::vector<ItemInfoPtr> items;
    for (const ItemInfoPtr& item : SilentRewards(rewards)) {
        const auto same = std::ranges::find(items, item->ConfigId(), &ItemInfo::ConfigId);
        if (same != items.end() && item->ItemType() != ItemSubType::Rune)
            (*same)->count += item->count;
        else if (item->ConfigId() != silentGoldItem)
            items.push_back(item);
    }
    std::ranges::stable_sort(items, {}, [](const ItemInfoPtr& item) {
        return std::tuple(item->Attribute() != AttributeName::gold, item->BagItemType() != BagItemType::partner,
                          -int(item->Quality()), item->ConfigId());
    });
    return items;
}

void ShowSilentRunEnd(const NFMsg::SilentEndAck& ack) {
    using LanguageManager::GetLanguage;
    const SilentManager& tower = *SilentManager::Instance;
    UIManager::Instance()->OpenWindowByParam<EternalRewardWindow>(
        {.titleLid = 410635,
         .modeLid = 410620,
         .lines = {GetLanguage(410075, ack.monster_count, ack.elite_count, ack.boss_count),
                   GetLanguage(410637, ack.event_count, ack.bonfire_count, ack.box_count),
                   GetLanguage(410077, ack.zhiliao_count, ack.fuhuo_count, ack.yixing_count, ack.tiaoguan_count),
                   GetLanguage(410079, engine::join(tower.NowFloor, "-", tower.GetFinishMap())),
                   GetLanguage(410645, ack.point)},
         .items = SilentRunRewards(ack.item),
         .currency = AttributeName::silent_gold,
         .amount = ack.silent_gold,
         .left = [] { SilentManager::Instance->ResetData(); }});
}

// ---- SilentCombatEndWindow

DEFINE_VIEW(SilentCombatEndWindow)

// The floor map stays under it.
void SilentCombatEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, false);
    SetUIFlag(UIFlagType::Independent, false);  // the way back from its advice has to find it
}

void SilentCombatEndWindow::OnOpenWindow() {
    constexpr int towerAdvice = 7;
    waitr = engine::clock().time();
    ShowOutcome(msg.win);
    if (!msg.win) {
        ShowAdvice(towerAdvice);
        return;
    }
    FitPanel(264, -116);
    const std::vector<ItemInfoPtr> items = SilentRewards(msg.reward);
    GameUtils::RefreshFinalItemUI(*this, mGrid, std::vector<ItemPtr>(items.begin(), items.end()), finalItemList, 0.95f);
}

void SilentCombatEndWindow::OnClickClose() {
    if (engine::clock().time() - waitr < 1) return;
    GameUtils::PlaySound("click");
    if (GetCurStageType() == StageType::SilentStage) return Close();
    TeamManager::Instance->ChangeStage(StageType::SilentStage);
}

}  // namespace game
