#include "modes/kingdom/map/window/map_mob_panel.h"

#include "core/game_setting.h"
#include "model/item/item_info.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MapMobPanel)

void MapMobPanel::Init() {
    PlaceX(mTrMobLeftTip, -offScreen);
    PlaceX(mTrMobRightTip, offScreen);
    mScrollMob->WireCells<KingdomMobTipUI>([this](KingdomMobTipUI& cell) {
        cell.IsSelect = [this](std::int64_t mob) { return shows(mob); };
        cell.actionClickMob = [this](std::int64_t mob) {
            if (!shows(mob)) ask(mob);
        };
    });
    mMobFrameAction.mianAction = [this] {
        if (!window().HasOpen()) return;
        RefreshMobList();
        if (select_mob) RefreshMob();
    };
}

void MapMobPanel::Follow(engine::Subscriptions& whileOpen) {
    KingdomMap& map = KingdomMap::Instance();
    whileOpen += map.actionQueryMapMob.add([this](const MapMobPtr& mob) { OnQueryMapMob(mob); });
    whileOpen += map.actionMapMobUpdate.add([this](const MapMobPtr& mob, bool stays) {
        if (stays || !shows(mob->ID())) return;
        select_mob = nullptr;
        Hide();
    });
    if (KingdomWaySystem* scene = KingdomWaySystem::Inst)
        whileOpen += scene->actionClickBoss.add([this, &map](std::int64_t mob, const KingdomWayPoint& point) {
            OnClickBoss(mob, map.GetMapPos(point.number));
        });
}

void MapMobPanel::Open() { mTogNotice->setActive(GameSetting::SkipKingdomCombat); }

// ---- asking

void MapMobPanel::OnClickMob(const std::vector<MapMobPtr>& mobs, int pos) {
    constexpr int chooseATeam = 3376, onOtherMap = 3375;
    if (window().IsMoving()) return;
    KingdomMap& map = KingdomMap::Instance();
    if (map.Select_ID == 0) return GameNotice::ShowNotcie(chooseATeam);
    if (const MapTeamPtr& team = window().teamPanel->select_team; team && team->MapConfig() != map.MapConfigID())
        return GameNotice::ShowNotcie(onOtherMap);
    if (mobs.empty()) return window().commands->MoveTo(pos);
    askForOwnTeam();
    map_point = pos;
    if (mobs.size() > 1) RefreshMobList();
    for (const MapMobPtr& mob : mobs | std::views::drop(1)) map.QueyKingdomMapMob(mob->ID());
    ask(mobs.front()->ID());
}

void MapMobPanel::OnClickBoss(std::int64_t mob, int pos) {
    if (shows(mob)) return;
    askForOwnTeam();
    map_point = pos;
    ask(mob);
}

void MapMobPanel::ask(std::int64_t mob) {
    asked_ = mob;
    KingdomMap::Instance().QueyKingdomMapMob(mob);
}

void MapMobPanel::AskAnew() {
    if (!in_ || !select_mob) return;
    for (const MapMobPtr& mob : KingdomMap::Instance().GetMobList(map_point))
        if (mob != select_mob) KingdomMap::Instance().QueyKingdomMapMob(mob->ID());
    ask(select_mob->ID());
}

// Its items decide whether it can eat or be revived.
void MapMobPanel::askForOwnTeam() {
    const MapTeamPtr team = KingdomMap::Instance().SelectedTeam();
    if (team && !team->data_msg) window().teamPanel->Ask(team->ID(), false);
}

void MapMobPanel::OnQueryMapMob(const MapMobPtr& mob) {
    if (window().IsMoving()) return;
    if (mob->ID() == asked_) {
        select_mob = mob;
        mMobFrameAction.FireAction();
    }
    window().commands->TryUpdateAutoMove();
}

// ---- showing

void MapMobPanel::RefreshMobList() {
    const std::vector<MapMobPtr> mobs = KingdomMap::Instance().GetMobList(map_point);
    SlideX(mTrMobLeftTip, mobs.size() < 2 ? -offScreen : 0);
    if (mobs.size() < 2) return;
    if (!select_mob) {
        select_mob = mobs.front();
        ask(select_mob->ID());
    }
    mScrollMob->ShowList(mobs, false);
}

void MapMobPanel::RefreshMob() {
    const KingdomMapMobInfo& mob = *select_mob;
    mSprMobIcon->setSprite(mob.Icon());
    mLabMobName->setText(MobTitle(mob, mob.IsBoss()));
    if (!mob.IsBoss()) mTogNotice->setActive(TeamCommands::Skips(mob));
    mLabMobHP->setText(mob.Level());
    mLabMobCost->setText(mob.Cost());
    ShowMobHp(*mSliMobHP, *mLabBossHp, mob);
    showRewards();
    ShowRightMobPage(true);
}

void MapMobPanel::showRewards() {
    std::vector<IconPtr> forKingdom, forTeam = select_mob->RewardList();
    const auto gold = std::ranges::find_if(forTeam, [](const IconPtr& icon) {
        const auto* item = dynamic_cast<const IItemInfo*>(icon.get());
        return item && item->ConfigId() == kingdomGoldItem;
    });
    if (gold != forTeam.end()) {
        forKingdom.push_back(*gold);
        if (IconPtr money = ItemInfo::NewItemInfo(kingdomMoneyItem, 0)) forKingdom.push_back(money);
        forTeam.erase(gold);
    }
    std::ranges::stable_sort(forTeam, std::greater(), &IComonIconInfo::Quality);
    GameUtils::RefreshFinalItemUI(window(), mGridMob1, forKingdom, mMobRewardList1, 1);
    GameUtils::RefreshFinalItemUI(window(), mGridMob2, forTeam, mMobRewardList2, 1);
    mScrollMob1->reset();
    mScrollMob2->reset();
}

void MapMobPanel::ShowRightMobPage(bool show) {
    in_ = show;
    window().RefreshBackdrop();
    SlideX(mTrMobRightTip, show ? 0 : offScreen, [this, show] {
        if (!show) select_mob = nullptr;
    });
}

void MapMobPanel::Hide() {
    asked_ = 0;
    mScrollMob->ResetPosition();
    SlideX(mTrMobLeftTip, -offScreen);
    ShowRightMobPage(false);
}

// ---- buttons

void MapMobPanel::OnClickCloseMob() { window().OnClostTip(); }

void MapMobPanel::OnShowBoardChange() {
    GameUtils::PlaySound("ui_toggle");
    const bool tooStrong = select_mob && select_mob->Level() > TeamManager::Instance->Level();
    if (!tooStrong) GameSetting::SkipKingdomCombat = !GameSetting::SkipKingdomCombat;
    mTogNotice->setActive(!tooStrong && GameSetting::SkipKingdomCombat);
}

void MapMobPanel::OnClickChallenge() {
    constexpr int sendATeam = 3155;
    GameUtils::PlaySound("click");
    if (KingdomMap::Instance().Select_ID != 0) {
        if (select_mob) window().commands->ChallengeMob(MapMobPtr(select_mob));
        return;
    }
    GameNotice::ShowConfrimWindow(sendATeam, [self = Handle(this)] {
        if (self && MapTeamPanel::CheckRoomForTeam()) self->window().teamPanel->BeginExpedition();
    });
}

}  // namespace game
