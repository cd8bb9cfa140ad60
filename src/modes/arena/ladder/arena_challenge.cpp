#include "modes/arena/ladder/arena_challenge.h"

#include "core/battle_type.h"
#include "doors/items.h"
#include "formation/window/array_window.h"
#include "model/item/item_info.h"
#include "modes/arena/arena_manager.h"
#include "net/network_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/arena.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

bool CheckArenaChallenge() {
    constexpr int needsMore = 3035, coolingDown = 3072;
    if (IsUnderWay<NFMsg::ArenaCombatReq>()) return false;  // it may have been the last free one
    const ArenaManager& arena = *ArenaManager::Instance;
    if (arena.DayLeftCount() < 1 && TeamManager::Instance->GetItemCountByConfigID(arenaTicket) < 1) {
        if (const ItemInfoPtr ticket = ItemInfo::NewItemInfo(arenaTicket, 1)) {
            Door::OpenItem(ticket);
            GameNotice::ShowNotcie(needsMore, ticket->Name());
        }
        return false;
    }
    if (arena.ChallengeCD() > 0) GameNotice::ShowNotcie(coolingDown);
    return arena.ChallengeCD() == 0;
}

void ChooseArenaAttack(std::function<void(int formationIndex)> fight) {
    constexpr int challenge = 52;
    const auto chosen = [fight = std::move(fight)](const FormationInfo& formation, int index) {
        TeamManager::Instance->requests->SendFormation(formation);
        fight(index);
        UIManager::Instance()->CloseWindow<ArrayWindow>();
    };
    ArrayWindow::Open({.formationType = FormationType::arena_atk_formation,
                       .battleType = BattleType::arena,
                       .challengeLanId = challenge,
                       .callbackOK = chosen});
}

}  // namespace game
