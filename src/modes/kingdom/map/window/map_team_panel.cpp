/*
 * Shows one team, either a new one in preparation or one on the map, and slides its pages in and
 * out. Ask remembers which team is wanted and sends the query; OnQueryMapTeam takes the answer if
 * it is still wanted, and ShowTip redraws everything from the state. IsException decides the
 * source: mFormationInfo and mItemList for a new team, select_team and its data_msg for one on the
 * map. showRight carries the wish to slide in from the request to the next ShowTip.
 */
#include "modes/kingdom/map/window/map_team_panel.h"

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/map_roads.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MapTeamPanel)

void MapTeamPanel::Init() {
    // The pages start outside, left ones at -900 and the right one at 900; sliding to 0 brings
    // them in.
    PlaceX(mTrLeft, -offScreen);
    PlaceX(mTrPlayerLeftTip, -offScreen);
    PlaceX(mTrRight, offScreen);
    for (const auto& icon : mFinalItemUIList)
        icon->actionClickInfo = [this](const IconPtr& item) { OnClickItem(item); };
    for (const auto& cell : mItemUIList) cell->actionClickItem = [this](const ItemInfo& item) { OnClickUseItem(item); };
    mScrollPlayer->WireCells<KingdomTeamTipUI>([this](KingdomTeamTipUI& cell) {
        // The rows keep no selection of their own but ask the panel, so the list has to be
        // refreshed when select_team changes.
        cell.IsSelect = [this](std::int64_t team) { return Shows(team); };
        cell.actionClickTeam = [this](std::int64_t team) {
            if (!Shows(team)) Ask(team, true);
        };
    });
    mPartnerFrameAction.mianAction = [this] {
        // The action is fired for changed hit points, and the window may no longer be open when it
        // runs.
        if (window().HasOpen()) RefreshPartner();
    };
}

void MapTeamPanel::Follow(engine::Subscriptions& whileOpen) {
    KingdomMap& map = KingdomMap::Instance();
    const auto changed = [this](const MapTeamPtr& team) {
        // While a new team is prepared select_team is null, so Shows fails and news of other teams
        // cannot disturb the preparation.
        if (!team || !Shows(team->ID())) return;
        select_team = team;
        ShowTip(false);
    };
    whileOpen += map.actionFormationUpdate.add(changed);
    whileOpen += map.actionMapItemUpdate.add(changed);
    whileOpen += map.actionQueryMapTeam.add([this](const MapTeamPtr& team) { OnQueryMapTeam(team); });
    whileOpen += TeamManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshItems(); });
    whileOpen +=
        TeamManager::Instance->actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
            // For a team in preparation the heroes are drawn with full hit points, so a change of
            // them needs no redraw.
            if (name == AttributeName::kingdom_hp && select_team && !IsException) mPartnerFrameAction.FireAction();
        });
}

void MapTeamPanel::Open() {
    RefreshItems();
    if (select_team) RefreshPartner();
}

// ---- asking

void MapTeamPanel::Take(const MapTeamPtr& team) {
    select_team = team;
    asked_ = 0;
    showRight = false;
}

void MapTeamPanel::Ask(std::int64_t team, bool thenSlideIn) {
    // Overwrites an earlier wish: after asking for team 5 and then 8, the answer for 5 is dropped
    // unless the panel already shows 5.
    asked_ = team;
    showRight = thenSlideIn;
    KingdomMap::Instance().QueyKingdomMapTeam(team);
}

void MapTeamPanel::OnClickTeam(const std::vector<MapTeamPtr>& teams, int pos) {
    if (window().IsMoving()) return;
    // Needs at least one team in the list; the first is shown, and the list beside the panel
    // appears from two teams on.
    Ask(teams.front()->ID(), true);
    if (teams.size() < 2) return;
    mScrollPlayer->ShowList(KingdomMap::Instance().GetTeamList(pos));
    SlideX(mTrPlayerLeftTip, 0);
}

void MapTeamPanel::OnQueryMapTeam(const MapTeamPtr& team) {
    if (window().IsMoving() || !team) return;
    if (team->ID() != asked_ && !Shows(team->ID())) return;  // he has turned to another one meanwhile
    // The wish is fulfilled; later answers are accepted for the team on show alone.
    asked_ = 0;
    select_team = team;
    ShowTip(false);
    mScrollPlayer->RefreshCurrent(true);
    // Another player's team is shown without touching the selection; one's own also becomes the
    // selected team, and the view goes to it.
    if (!team->IsMyTeam()) return;
    window().Select(team->ID());
    window().teamBar->RefreshTeamSelect();
    window().LookAtSelected();
}

// ---- showing

void MapTeamPanel::ShowTip(bool newExpedition) {
    IsException = newExpedition;
    if (newExpedition) {
        select_team = nullptr;
        // An answer still on its way would otherwise replace the new team on the panel.
        asked_ = 0;
    }
    showButtons();
    RefreshItem();
    RefreshPartner();
    // Works once: redraws that follow from updates do not slide the panel in again.
    if (std::exchange(showRight, false)) ShowRightTeamPage(true);
}

void MapTeamPanel::showButtons() {
    const MapTeamPtr selected = KingdomMap::Instance().SelectedTeam();
    const bool own = select_team && select_team->IsMyTeam();
    // Moving is offered when a road joins the point of the selected team to that of the team
    // shown.
    const bool nextDoor = select_team && selected && MapRoads::HasRoad(selected->Pos(), select_team->Pos());
    mTrException->setActive(IsException);
    mTrArray->setActive(IsException || own);
    mTrBack->setActive(own);
    mTrMove->setActive(nextDoor);
    // The buttons close up when one is missing. With both shown, move stands at -271 and camera at
    // -138; for an own team out of reach, camera takes -271.
    PlaceX(mTrMove, own ? -271 : -404);
    mTrCameraMove->setActive(own);
    PlaceX(mTrCameraMove, nextDoor ? -138 : -271);
}

void MapTeamPanel::RefreshPartner() {
    const TeamManager& player = *TeamManager::Instance;
    std::vector<std::pair<PartnerPtr, int>> heroes;  // with their hit points
    if (IsException && mFormationInfo) {
        for (const NFMsg::MsgFormationPos& one : mFormationInfo->mListPos)
            heroes.emplace_back(player.GetPartner(one.partnerid), fullMapHp);
    } else if (!IsException && select_team && select_team->data_msg) {
        // Own heroes are the player's real ones, with their current hit points. Another player's
        // are built from their config, with the hit points of the message, which also serve when
        // an own hero is not found.
        for (const NFMsg::KingdomFormationPos& one : select_team->data_msg->pos) {
            const bool own = select_team->IsMyTeam();
            const PartnerPtr hero =
                own ? player.GetPartner(one.partnerid) : PartnerInfo::NewPartnerInfo(0, one.partner_config);
            heroes.emplace_back(hero, own && hero ? hero->KingdomHP() : one.hp);
        }
    }
    // Fits the list to the widgets: seven heroes in ten places add three null entries, which clear
    // the places left over from a larger team.
    heroes.resize(mPartnerUIList.size());
    for (std::size_t i = 0; i < heroes.size(); ++i) mPartnerUIList[i]->SetPartner(heroes[i].first, heroes[i].second);
}

void MapTeamPanel::RefreshItem() {
    std::vector<int> items = IsException ? mItemList : std::vector<int>();
    if (!IsException && select_team && select_team->data_msg)
        for (const NFMsg::KingdomItem& item : select_team->data_msg->item) items.push_back(item.config);
    for (std::size_t i = 0; i < mFinalItemUIList.size(); ++i) {
        const ItemPtr item = i < items.size() ? ItemInfo::NewItemInfo(items[i], 0) : nullptr;
        item ? mFinalItemUIList[i]->SetFinalItemUI(item, 0) : mFinalItemUIList[i]->SetNull();
    }
}

void MapTeamPanel::RefreshItems() {
    const TeamManager& player = *TeamManager::Instance;
    // One ticket is the price: with four in the bag the label reads 1/4.
    mLabCost->setText(engine::join("1/", player.GetItemCountByConfigID(MapItem::ticket)));
    std::vector<ItemInfoPtr> owned;
    for (const int config : MapItem::carried)
        if (ItemInfoPtr item = player.GetItemByConfigID(config)) owned.push_back(std::move(item));
    mTrNoItem->setActive(owned.empty());
    // Padded with null or cut to the number of cells, so the loop may index both lists alike.
    owned.resize(mItemUIList.size());
    for (std::size_t i = 0; i < owned.size(); ++i)
        mItemUIList[i]->SetItem(owned[i], owned[i] ? int(std::ranges::count(mItemList, owned[i]->ConfigId())) : 0);
}

// ---- sliding

void MapTeamPanel::ShowRightTeamPage(bool show) {
    // Set before the window is called, so that IsIn already gives the new state to whatever asks.
    in_ = show;
    if (show) window().mobPanel->Hide();  // both stand in the same place
    window().RefreshBackdrop();
    SlideX(mTrRight, show ? 0 : offScreen);
}

void MapTeamPanel::ShowItemPage(bool show) {
    if (show) RefreshItems();
    SlideX(mTrLeft, show ? 0 : -offScreen);
}

void MapTeamPanel::Hide() {
    // Comes first: with no team shown and none asked for, a late answer cannot bring the panel
    // back.
    Take(nullptr);
    ShowItemPage(false);
    ShowRightTeamPage(false);
    SlideX(mTrPlayerLeftTip, -offScreen);
}

// ---- going there

void MapTeamPanel::OnClickMoveToTeam() {
    GameUtils::PlaySound("click");
    // Needs a selected team to do the walking as well as a shown one to walk to.
    if (select_team && KingdomMap::Instance().Select_ID != 0) window().commands->MoveTo(select_team->Pos());
}

void MapTeamPanel::OnClickCameraMove() {
    GameUtils::PlaySound("click");
    window().LookAtSelected();
    window().OnClostTip();
}

}  // namespace game
