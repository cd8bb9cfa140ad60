#include "sample/walks/kingdom/map.h"
#include "core/game_setting.h"
#include "formation/window/array_window.h"
#include "kit/items/task_select_window.h"
#include "kit/runs/silent_add_hp_window.h"
#include "kit/runs/silent_use_item_window.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/map/dialogs/copy_openner_window.h"
#include "modes/kingdom/map/dialogs/kingdom_combat_end_window.h"
#include "modes/kingdom/map/dialogs/kingdom_empty_point_window.h"
#include "modes/kingdom/map/dialogs/kingdom_item_window.h"
#include "modes/kingdom/map/dialogs/kingdom_reward_window.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "modes/kingdom/map/shop/kingdom_shop_window.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/stock.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "ui/notice/today_mark_confirm_window.h"

game::KingdomMainWindow& sample::enterKingdomMap(Play& play) {
    makeKing(play.player(), play.server().clock);
    play.signIn();
    play.tap("MainWindow/kingdom");
    play.tap("KingdomWindow/KingdomEvent");
    play.tap("KingdomEventPage/map");
    play.until(
        [] { return game::GetCurStageType() == game::StageType::KingdomStage && !game::GameUtils::IsBlockingClick(); });
    return play.window<game::KingdomMainWindow>();
}

game::KingdomMainWindow& sample::enterKingdomMapWithTeam(Play& play, const std::vector<int>& items) {
    PlayerState& state = play.player().of<PlayerState>();
    state.own(game::MapItem::ticket, 1);
    for (const int item : items) state.own(item, game::MapItem::mostCarried);
    game::KingdomMainWindow& window = enterKingdomMap(play);
    game::FormationInfo team;
    team.index = 1;
    for (int cell = 0; cell < 7; ++cell)
        team.mListPos.push_back({.pos = cell, .partnerid = state.partners.at(std::size_t(cell)).id});
    game::KingdomMap& map = game::KingdomMap::Instance();
    map.Expedition(team, items);
    play.until([&map] { return map.SelectedTeam() && map.SelectedTeam()->data_msg; });
    play.seconds(1);
    return window;
}

namespace game {

WALK_FROM_START(KingdomMapExpedition) {
    sample::enterKingdomMap(*this);
    KingdomMap& map = KingdomMap::Instance();
    station("map");
    tap("KingdomMainWindow/expedition");
    UNTIL(TeamManager::Instance->KingdomMapReward());
    station("weekly-reward");
    tap(Vec2(40, 40));

    tap("KingdomMainWindow/shop");
    tap("GoodsCell#1");
    tap("GoodsCell#1/buy");
    UNTIL(TeamManager::Instance->GetItemCountByConfigID(MapItem::ticket) == 1);
    station<KingdomShopWindow>("shop");
    tap("KingdomShopWindow/close");

    tap("KingdomMainWindow/expedition");
    auto& array = window<ArrayWindow>();
    for (int cell = 1; const int hero : {1001, 1005, 1007, 1008, 1011, 1015, 1009}) {
        if (cell == 7) {
            tap("ArrayWindow/ok");
            UNTIL(seesNotice(3151));
        }
        drag(engine::join("ArrayWindow/heroes/", hero), sample::gridCell(*array.mFormationUI, cell++));
    }
    station("formation");
    tap("ArrayWindow/ok");
    station("prepared");
    tap("KingdomMainWindow/send");
    tap("KingdomItemWindow/slot1");
    for (const char* item : {"TaskSelectUI#0", "TaskSelectUI#0", "TaskSelectUI#1"}) tap(item);
    tap("TaskSelectWindow/ok");
    station<KingdomItemWindow>("packed");
    tap("KingdomItemWindow/ok");
    UNTIL(map.SelectedTeam() && seesNotice(3062));
    MUST_EQ(sent<NFMsg::KingdomExpeditionReq>().at(0).items,
            (std::vector{MapItem::food, MapItem::food, MapItem::healing}));
    station("sent");

    tap("points/4/KingdomPointMobUI");
    station("mob");
    tap("KingdomMainWindow/challenge");
    confirm();
    UNTIL(window<KingdomMainWindow>().IsMoving());
    seconds(0.4);
    snapshot("walking");
    confirm();
    station<TodayMarkConfirmWindow>("hungry");
    MUST_EQ(map.SelectedTeam()->Pos(), 1003);
    tap("TodayMarkConfirmWindow/confirm");
    sample::fightToEnd(*this);
    station<KingdomCombatEndWindow>("won");
    confirm();  // the window has left by itself, and the way goes on
    UNTIL(map.SelectedTeam()->Pos() == 1004 && !map.IsAotoMove());
    MUST(map.GetMobList(1004).empty());
    MUST_EQ(map.GetTeamData(map.Select_ID)->food, 10 - 4 - 4 + 20 - 5 - 4);
    station("mob-gone");

    const KingdomWaySystem& scene = *KingdomWaySystem::Inst;
    tap((scene.FindWayPoint("5")->Point->position() + scene.GetBossTopPosition(map.GetMobList(1005).at(0)->ID())) /
        2.f);
    tap("KingdomMainWindow/skip");
    station("boss");
    tap("KingdomMainWindow/challenge");
    station<KingdomCombatEndWindow>("boss-fought");
    MUST(GetCurStageType() == StageType::KingdomStage && map.GetMobList(1005).empty());
    tap("KingdomCombatEndWindow/close");

    tap("KingdomTeamUI#0");
    station("team");
    tap("team/items/2");
    station<SilentUseItemWindow>("medicine");
    tap("SilentUseItemWindow/use");
    station<SilentAddHpWindow>("healed");
    seconds(1);
    tap(Vec2(40, 40));
    tap("KingdomMainWindow/recall");
    confirm();
    station<KingdomRewardWindow>("home-again");
    MUST(map.GetTeamDataCount() == 0 && TeamManager::Instance->GetPartnerByConfigID(1001)->KingdomTeam() == 0);
    tap("KingdomRewardWindow/close");
    seconds(8);  // its toasts pass

    tap("KingdomMainWindow/refresh");
    UNTIL(sees("(1/2)") && map.GetMobList(1004).size() == 1);
    tap("KingdomMainWindow/switch");
    station<CopyOpennerWindow>("copy-closed");
    tap("CopyOpennerWindow/open");
    UNTIL(GetCurStageType() == StageType::KingdomShikongStage && canTap("KingdomMainWindow/city"));
    station("copy");
    tap("KingdomMainWindow/city");
    UNTIL(GetCurStageType() == StageType::TownStage);
}

WALK_FROM_START(KingdomMapNeighbours) {
    sample::enterKingdomMapWithTeam(*this, {MapItem::food, MapItem::healing});
    KingdomMap& map = KingdomMap::Instance();
    tap("points/6/KingdomPointTeamUI");
    tap("KingdomTeamTipUI#1");
    UNTIL(sent<NFMsg::QueyKingdomMapTeamReq>().back().id == map.GetTeamList(1006).at(1)->ID());
    station("two-teams");
    tap("KingdomMainWindow/move");
    confirm();
    UNTIL(map.SelectedTeam()->Pos() == 1006 && !map.SelectedTeam()->IsMoving);

    tap("points/7/point");
    station<KingdomEmptyPointWindow>("reward-point");
    tap("KingdomEmptyPointWindow/ok");
    UNTIL(map.SelectedTeam()->Pos() == 1007 && !map.SelectedTeam()->IsMoving);
    tap("points/8/KingdomPointMobUI");
    tap("KingdomMobTipUI#1");
    station("two-mobs");
    tap("mob/close");

    tap("KingdomTeamUI#0");
    tap("KingdomMainWindow/array");
    auto& array = station<ArrayWindow>("rearranging");
    drag(sample::gridCell(*array.mFormationUI, 2), sample::gridCell(*array.mFormationUI, 12));
    tap("ArrayWindow/ok");
    UNTIL(std::ranges::count(map.SelectedTeam()->data_msg->pos, 12, &NFMsg::KingdomFormationPos::pos) == 1);
    tap("KingdomMainWindow/look");
    station("map");
}

}  // namespace game
