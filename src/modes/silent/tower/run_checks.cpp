#include "modes/silent/tower/run_checks.h"

#include "core/game_setting.h"
#include "model/item/item_info.h"
#include "modes/silent/silent_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/silent_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/weekly_confirm_window.h"

namespace game {

static void offerWill(bool weekly) {
    constexpr int willItem = 9, useOne = 3306;
    const ItemInfoPtr item = TeamManager::Instance->GetItemByConfigID(willItem);
    if (!item || item->count < 1) return GameUtils::OnCurrencyNotEnough(AttributeName::will);
    const auto use = [id = item->id] { TeamManager::Instance->requests->UseItem(id, 1); };
    if (!weekly)
        GameNotice::ShowConfrimWindow(useOne, use, {}, {item->Name()});
    else if (GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::EndlessRoad))
        use();
    else
        GameNotice::ShowWeeklyConfirmWindow(useOne, {item->Name()},
                                            {.type = WeeklyConfirmType::EndlessRoad, .onOK = use});
}

bool CheckSilentWill(bool weekly) {
    const bool enough = TeamManager::Instance->SilentWill() >= SilentParamData::Instance.willCost;
    if (!enough) offerWill(weekly);
    return enough;
}

bool CheckSilentFighters() {
    constexpr int nobodyCanFight = 3274;
    const bool able = SilentManager::Instance->CanCombat();
    if (!able) GameNotice::ShowNotcie(nobodyCanFight);
    return able;
}

void FightSilentCell(std::int64_t cell, std::function<void()> sent) {
    constexpr int fightWithFewer = 3010;
    const auto fight = [cell, sent = std::move(sent)] {
        SilentManager::Instance->SilentEvent(cell, SilentManager::Choice::second, true);
        if (sent) sent();
    };
    if (SilentManager::Instance->ParnterNotPos())
        GameNotice::ShowConfrimWindow(fightWithFewer, fight);
    else
        fight();
}

}  // namespace game
