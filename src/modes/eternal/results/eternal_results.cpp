#include "modes/eternal/results/eternal_results.h"

#include "content/cells.h"
#include "content/language_manager.h"
#include "kit/runs/eternal_reward_window.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/map/ecity_map_manager.h"
#include "modes/eternal/map/eternal_combat_window.h"
#include "modes/eternal/results/eternal_animation_window.h"
#include "modes/eternal/results/eternal_event_result_window.h"
#include "modes/eternal/results/eternal_random_end_window.h"
#include "modes/eternal/results/eternal_result_window.h"
#include "modes/eternal/results/eternal_science_result_window.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/eternal_rows.wire.h"
#include "ui/ui_manager.h"

namespace game::Eternal {
namespace {

using LanguageManager::GetLanguage;

constexpr int textSuccess = 410042, textResult = 410043;

void tellGain(int water, int stone) {
    if (water != 0) ShowGain(waterItem, water);
    if (stone != 0) ShowGain(stoneItem, stone);
}

void showWithoutWindow(int water, int stone = 0, const NFMsg::MsgEternalScience& science = {}) {
    tellGain(water, stone);
    ShowScienceAndReturn(science);
}

// Since just before the checkpoint.
HpChanges hpChangesOf(int team) {
    EternalManager& eternal = *EternalManager::Instance;
    HpChanges changes;
    for (const PartnerPtr& hero : eternal.GetFormationPartner(team))
        changes.push_back({hero->id, eternal.GetLastHpRate(*hero), hero->EternalHpRate()});
    return changes;
}

void showCare(int name, int water, HpChanges changes) {
    UIManager::Instance()->OpenWindowByParam<EternalEventResultWindow>(
        {.labTitle = GetLanguage(name) + GetLanguage(textSuccess),
         .labJieSuan = GetLanguage(name) + GetLanguage(textResult),
         .water = water,
         .changes = std::move(changes)});
}

}  // namespace

bool ToldElsewhere(int water, const std::vector<NFMsg::MsgRewardItem>& items, int stone) {
    if (GetCurStageType() == StageType::EternalStage) return false;
    if (!items.empty()) ShowPrize(items);
    tellGain(water, stone);
    return true;
}

// ---- the checkpoints

void ShowResult(const NFMsg::EternalCombatEndAck& ack) {
    const bool fought = ack.win == 0 || ack.win == 1;
    if (!fought && ack.items.empty()) return showWithoutWindow(ack.water, ack.stone, *ack.science);
    UIManager::Instance()->OpenWindowByParam<EternalResultWindow>(ack);
}

void ShowResult(const NFMsg::EternalAddHpAck& ack) {
    if (!ToldElsewhere(ack.water)) showCare(410039, ack.water, hpChangesOf(ack.teamid));
}

void ShowResult(const NFMsg::EternalReBirthAck& ack) {
    if (ToldElsewhere(ack.water)) return;
    const PartnerPtr hero = TeamManager::Instance->GetPartner(ack.partnerid);
    if (!hero) return showWithoutWindow(ack.water);
    showCare(410037, ack.water, {{hero->id, 0, hero->EternalHpRate()}});
}

void ShowResult(const NFMsg::EternalOpenBoxAck& ack) {
    if (ToldElsewhere(ack.water, ack.items)) return;
    UIManager::Instance()->OpenWindowByParam<EternalAnimationWindow>({[ack] {
        if (ack.items.empty()) return showWithoutWindow(ack.water);
        UIManager::Instance()->OpenWindowByParam<EternalEventResultWindow>(
            {.labTitle = GetLanguage(410044), .water = ack.water, .items = ItemsOf(ack.items)});
    }});
}

void ShowResult(const NFMsg::EternalRandomAck& ack) {
    constexpr int chest = 1, trap = 4, stonesAStake = 5;
    if (ToldElsewhere(ack.water, ack.items, ack.stone)) return;
    const GirdInfo* checkpoint = ECityMapManager::Instance->GetGirdInfo(ack.result->nextid);
    const int event = checkpoint ? checkpoint->RandomEvent : 0;
    const bool hurt = (event == chest || event == trap) && ack.iswin == 0;
    UIManager::Instance()->OpenWindowByParam<EternalRandomEndWindow>(
        {.title = GetRamDes(event, ack.type, ack.iswin == 1, ack.stone / stonesAStake),
         .changes = hurt ? hpChangesOf(ack.result->teamid) : HpChanges(),
         .msg = ack});
}

std::string GetRamDes(int ramType, int selectType, bool iswin, int mul) {
    const EcityCommonData& terms = EcityCommonData::Instance;
    const auto is = [&](int event, int option) { return ramType == event && selectType == option; };
    const auto percent = [](int value) { return engine::join(value, "%"); };
    if (is(4, 1)) return iswin ? GetLanguage(410060) : GetLanguage(410061, percent(terms.blood));
    for (const std::string_view entry : split(terms.ramDes, ';')) {
        const std::vector<int> cells = ints(entry);
        if (cells.size() < 3 || !is(cells[0], cells[1])) continue;
        const int text = cells[2];
        if (is(4, 2)) return GetLanguage(text, percent(terms.unblood));
        if (is(6, 1)) return GetLanguage(text, mul);
        if (is(1, 1)) return GetLanguage(text, percent(terms.bloodKey));
        return GetLanguage(text);
    }
    return {};
}

// ---- back to the map

bool KeJiIsNullAndEmpty(const NFMsg::MsgEternalScience& science) {
    return science.YSCount < 1 && science.JBItems.empty() && science.LJItems.empty() && science.NSItems.empty() &&
           science.medical.empty() && science.mubei.empty();
}

void ShowScienceAndReturn(const NFMsg::MsgEternalScience& science) {
    if (KeJiIsNullAndEmpty(science)) return ReturnToMap();
    UIManager::Instance()->OpenWindowByParam<EternalScienceResultWindow>({science, ReturnToMap});
}

void ReturnToMap() {
    if (GetCurStageType() != StageType::EternalStage)
        return TeamManager::Instance->ChangeStage(StageType::EternalStage);
    UIManager::Instance()->OpenWindow<EternalCombatWindow>();
}

// ---- rewards

std::vector<ItemInfoPtr> ItemsOf(const std::vector<NFMsg::MsgRewardItem>& rewards) {
    std::vector<ItemInfoPtr> items;
    for (const NFMsg::MsgRewardItem& reward : rewards)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(reward.config, reward.num)) items.push_back(std::move(item));
    return items;
}

void ShowRunEnd(const NFMsg::EternalEndGameAck& ack, int level, int passed) {
    const NFMsg::MsgEternalInfo& run = *ack.eternalInfo;
    EternalRewardWindow::Param end{
        .titleLid = 100000175,
        .modeLid = 47010,
        .lines = {GetLanguage(410075, run.miniBoss, run.normalBoss, run.bigBoss),
                  GetLanguage(410076, run.randomEvent, run.rebirth, run.addHp, run.openBox),
                  GetLanguage(410077, run.useItemAddHp, run.useItemRebirth, run.useItemChange, run.useItemJamp),
                  GetLanguage(410078, run.Fun, run.Goddess), GetLanguage(410079, engine::join(level, "-", passed))},
        .amount = ack.gold};
    std::map<int, int> counts;
    for (const NFMsg::MsgRewardItem& reward : ack.rewarditem)
        (reward.config == goldItem ? end.amount : counts[reward.config]) += reward.num;
    for (const auto& [config, count] : counts)
        if (ItemInfoPtr item = ItemInfo::NewItemInfo(config, count)) end.items.push_back(std::move(item));
    UIManager::Instance()->OpenWindowByParam<EternalRewardWindow>(std::move(end));
}

}  // namespace game::Eternal
