#include "modes/kingdom/map/team_commands.h"

#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/kingdom/map/dialogs/kingdom_empty_point_window.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/map_roads.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/kingdom_map.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/binding.h"
#include "ui/notice/today_mark_confirm_window.h"
#include "ui/ui_manager.h"

namespace game {

// ---- what moves and fights have in common

MapTeamPtr TeamCommands::readyTeam() {
    constexpr int onOtherMap = 3375;
    const KingdomMap& map = KingdomMap::Instance();
    const MapTeamPtr team = map.SelectedTeam();
    const KingdomMap::TeamData* own = map.GetTeamData(map.Select_ID);
    if (!team || !own) return nullptr;
    if (team->MapConfig() != map.MapConfigID())
        GameNotice::ShowNotcie(onOtherMap);
    else if (own->hp < 1)
        OnCheckTeamHp(*team);
    else
        return team;
    return nullptr;
}

void TeamCommands::OnCheckTeamHp(const KingdomMapTeamInfo& team) {
    constexpr int reviveOne = 3153, recallThem = 3152;
    SetAotoMove(0);
    const auto revive = [id = team.ID()] {
        const auto fallen = TeamManager::Instance->GetPartnerList(
            [id](const PartnerInfo& hero) { return hero.KingdomTeam() == id && hero.KingdomHP() == 0; });
        if (!fallen.empty()) KingdomMap::Instance().UseItemOfKind(id, fallen.front()->id, MapItem::revival);
    };
    if (team.FindItem(MapItem::revival))
        GameNotice::ShowConfrimWindow(reviveOne, revive);
    else
        GameNotice::ShowConfrimWindow(recallThem, [id = team.ID()] { KingdomMap::Instance().ExpeditionBack(id); });
}

bool TeamCommands::lacksFood(int needed) const {
    const KingdomMap& map = KingdomMap::Instance();
    const KingdomMap::TeamData* own = map.GetTeamData(map.Select_ID);
    return own && own->food < needed && map.SelectedTeam();
}

std::function<void()> TeamCommands::stopWalking() {
    return [self = shared_from_this()] { self->SetAotoMove(0); };
}

void TeamCommands::eatFirst(int needed, std::function<void()> then) {
    constexpr int noFood = 3137;
    const MapTeamPtr team = KingdomMap::Instance().SelectedTeam();
    const NFMsg::KingdomItem* food = team->FindItem(MapItem::food);
    if (!food) {
        GameNotice::ShowNotcie(noFood);
        return SetAotoMove(0);
    }
    GameNotice::Answer eat = [self = shared_from_this(), needed, id = team->ID(), item = food->id,
                              then = std::move(then)] {
        self->eatingFor_ = needed;
        KingdomMap::Instance().UseItem(id, 0, item);
        then();
    };
    if (GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::KingdomFood)) return eat();
    if (!GameNotice::Bind("food", eat)) return;
    UIManager::Instance()->OpenWindowByParam<TodayMarkConfirmWindow>({.onConfirm = eat, .onCancel = stopWalking()});
}

// ---- moving

void TeamCommands::MoveTo(int pos) {
    constexpr int mobsInTheWay = 3175, moveForFood = 3156;
    const auto* point = row<KingdomMapPosData>(pos);
    if (!point) return;
    if (!KingdomMap::Instance().GetMobList(pos).empty()) return GameNotice::ShowNotcie(mobsInTheWay);
    const MapTeamPtr team = readyTeam();
    if (!team || team->Pos() == pos) return;
    if (!MapRoads::IsNearbyPos(team->Pos(), pos)) return SetAotoMove(pos);

    const auto move = [self = shared_from_this(), pos] { self->MoveWithComfirmFood(pos); };
    if (point->rewardID == 0)
        GameNotice::ShowConfrimWindow(moveForFood, move, stopWalking(), {std::to_string(point->food)});
    else if (GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::KingdomEmpty))
        move();
    else
        UIManager::Instance()->OpenWindowByParam<KingdomEmptyPointWindow>(pos);
}

void TeamCommands::OnKingdomEmptyConfirm(int pos, bool confirmed) {
    if (confirmed) return MoveWithComfirmFood(pos);
    actionClosePanels();
    SetAotoMove(0);
}

void TeamCommands::MoveWithComfirmFood(int pos) {
    const auto* point = row<KingdomMapPosData>(pos);
    const std::int64_t team = KingdomMap::Instance().Select_ID;
    if (!point || team == 0) return;
    const auto move = [team, pos] { KingdomMap::Instance().ExpeditionMove(team, pos); };
    if (lacksFood(point->food)) return eatFirst(point->food, move);
    actionClosePanels();
    move();
}

// ---- fighting

bool TeamCommands::Skips(const KingdomMapMobInfo& mob) {
    return GameSetting::SkipKingdomCombat && mob.Level() <= TeamManager::Instance->Level();
}

void TeamCommands::ChallengeMob(const MapMobPtr& mob) {
    constexpr int inAFight = 3173, beaten = 3135;
    if (mob->IsInCombat) return GameNotice::ShowNotcie(inAFight);
    const MapTeamPtr team = readyTeam();
    if (!team || !mob->data_msg) return;
    if (mob->data_msg->hp <= 0) return GameNotice::ShowNotcie(beaten);
    MapRoads::IsNearbyPos(team->Pos(), mob->Pos()) ? ChallgeWithComfirmFood(mob) : SetAotoMove(mob->Pos());
}

void TeamCommands::ChallgeWithComfirmFood(const MapMobPtr& mob) {
    constexpr int aboveYourLevel = 3217;
    const auto fight = [team = KingdomMap::Instance().Select_ID, mob] {
        KingdomMap::Instance().ExpeditionCombat(team, mob->ID(), Skips(*mob));
    };
    if (lacksFood(mob->Cost()))
        eatFirst(mob->Cost(), fight);
    else if (mob->Level() > TeamManager::Instance->Level())
        GameNotice::ShowConfrimWindow(aboveYourLevel, fight, stopWalking());
    else
        fight();
}

// ---- the auto path

void TeamCommands::SetAotoMove(int target) {
    // The same target again begins anew if the walk stands still, as after a step that the server has refused.
    if (target == mAotoTargetPos && (target == 0 || IsUnderWay<NFMsg::KingdomExpeditionMoveReq>())) return;
    KingdomMap& map = KingdomMap::Instance();
    mAotoTargetPos = target;  // first: the map tells of a cancel, which leads back here
    map.SetAotoTargetPos(target);
    if (target == 0) return actionAutoPath(false);
    const MapTeamPtr team = map.SelectedTeam();
    const std::vector<int> path = team ? MapRoads::FindPath(team->Pos(), target) : std::vector<int>();
    if (path.empty()) return SetAotoMove(0);
    mAotoPath.assign(path.begin(), path.end());
    actionAutoPath(true);
    TryUpdateAutoMove();
}

void TeamCommands::Resume() { SetAotoMove(KingdomMap::Instance().AotoTargetPos()); }

void TeamCommands::TryUpdateAutoMove() {
    constexpr float pause = 0.2f;
    if (KingdomMap::Instance().IsAotoMove()) mAotoSpaceTime = engine::clock().realtime() + pause;
}

// One meal may not have been enough: then the server has refused what it was eaten for.
void TeamCommands::OnFoodUpdate() {
    if (lacksFood(std::exchange(eatingFor_, 0))) TryUpdateAutoMove();
}

void TeamCommands::Update() {
    if (mAotoSpaceTime <= 0 || !KingdomMap::Instance().IsAotoMove() || engine::clock().realtime() < mAotoSpaceTime)
        return;
    mAotoSpaceTime = -1;
    UpdateAutoMove();
}

void TeamCommands::UpdateAutoMove() {
    const MapTeamPtr team = KingdomMap::Instance().SelectedTeam();
    if (!team || team->IsMoving) return;  // its arrival asks for the next step
    while (!mAotoPath.empty() && mAotoPath.front() == team->Pos()) mAotoPath.pop_front();
    if (mAotoPath.empty()) return SetAotoMove(0);
    const int next = mAotoPath.front();
    const std::vector<MapMobPtr> mobs = KingdomMap::Instance().GetMobList(next);
    if (mobs.empty())
        MoveTo(next);
    else if (mobs.front()->data_msg)
        ChallengeMob(mobs.front());
    else
        actionMobsAhead(next);
}

}  // namespace game
