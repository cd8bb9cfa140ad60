// The team panel's orders: sending a team, rearranging it, using its items, calling it back.
#include "kit/runs/silent_use_item_window.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "modes/kingdom/map/dialogs/kingdom_item_window.h"
#include "modes/kingdom/map/kingdom_array_rules.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/shop/kingdom_shop_window.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

// Checked twice, when the formation is chosen and again when it is sent: seven heroes pass, six do
// not.
constexpr std::size_t smallestExpedition = 7;
constexpr int tooFewHeroes = 3151, needsMoreOf = 3035;

// A notice; 0: it may be sent.
int objectionTo(const FormationInfo& formation) {
    constexpr int awayAlready = 3282, heroIsTired = 3291;
    // The first objection found is the one the player reads, so a team that is both away and too
    // small is reported as away.
    if (KingdomMap::Instance().ContainTeamIndex(formation.index)) return awayAlready;
    if (formation.mListPos.size() < smallestExpedition) return tooFewHeroes;
    // A hero whom GetPartner does not find raises no objection.
    for (const NFMsg::MsgFormationPos& one : formation.mListPos)
        if (const PartnerPtr hero = TeamManager::Instance->GetPartner(one.partnerid); hero && hero->KingdomPilao() == 1)
            return heroIsTired;
    return 0;
}

// Lets the player change the formation of a team that is already out. The callback holds the team
// itself, so it stays valid if the panel turns to another one meanwhile.
void rearrange(const MapTeamPtr& team) {
    KingdomArrayRules::Open(team->Formation(), team->ID(), [team](const FormationInfo& formation) {
        constexpr int nobodyLeaves = 3150;
        // Compares numbers, not names: for a team of eight, seven heroes are refused, while eight
        // or nine pass even if some were exchanged.
        const bool complete = formation.mListPos.size() >= team->Formation().mListPos.size();
        complete ? KingdomMap::Instance().ExpeditionFormation(team->ID(), formation)
                 : GameNotice::ShowNotcie(nobodyLeaves);
        return complete;
    });
}

// Expects data_msg to be there. The loop runs on after a match, so of two meals packed with ids 11
// and 15 it is 15 that is used; with none packed, the window closes and nothing is sent.
void eatLastPacked(const KingdomMapTeamInfo& team) {
    UIManager::Instance()->CloseWindow<SilentUseItemWindow>();
    std::int64_t meal = 0;
    for (const NFMsg::KingdomItem& item : team.data_msg->item)
        if (item.config == MapItem::food) meal = item.id;
    if (meal != 0) KingdomMap::Instance().UseItem(team.ID(), 0, meal);
}

// On the first hero who needs it.
void useMedicine(std::int64_t team, int item) {
    constexpr int nobodyWounded = 3065, nobodyFallen = 3296;
    // Healing is for heroes of this team who are hurt but alive; any other item that comes here is
    // for those at 0. A hero at full hit points matches neither.
    const auto inNeed = TeamManager::Instance->GetPartnerList([team, item](const PartnerInfo& hero) {
        const int hp = hero.KingdomHP();
        return hero.KingdomTeam() == team && (item == MapItem::healing ? hp > 0 && hp < fullMapHp : hp == 0);
    });
    // Leaves the item window open when nobody qualifies; it closes just before the item is really
    // used.
    if (inNeed.empty()) return GameNotice::ShowNotcie(item == MapItem::healing ? nobodyWounded : nobodyFallen);
    UIManager::Instance()->CloseWindow<SilentUseItemWindow>();
    KingdomMap::Instance().UseItemOfKind(team, inNeed.front()->id, item);
}

}  // namespace

// ---- a new team

bool MapTeamPanel::CheckRoomForTeam() {
    constexpr int allAreOut = 3157;
    const int most = KingdomParamData::Instance.kingdomExpTeamMaxCount;
    // The limit itself is already too many: with a maximum of 3, two teams out leave room and
    // three do not.
    const bool room = KingdomMap::Instance().GetTeamDataCount() < most;
    if (!room) GameNotice::ShowNotcie(allAreOut, most);
    return room;
}

void MapTeamPanel::OnClickCombat() {
    GameUtils::PlaySound("click");
    // Until the reward has been dealt with, this click asks for it and goes no further; the player
    // has to click again to prepare a team.
    if (!TeamManager::Instance->KingdomMapReward()) return KingdomMap::Instance().KingdomMapReward();
    if (!CheckRoomForTeam()) return;
    window().commands->SetAotoMove(0);
    chooseFormation();
}

void MapTeamPanel::chooseFormation() {
    // Starts from the formation chosen last, if one is still kept. The callback holds a handle
    // instead of the bare pointer, because the panel may be gone when the player answers.
    KingdomArrayRules::Open(mFormationInfo, 0, [self = Handle(this)](const FormationInfo& formation) {
        if (const int notice = objectionTo(formation)) {
            GameNotice::ShowNotcie(notice);
            return false;
        }
        if (!self) return true;
        self->mFormationInfo = formation;
        self->BeginExpedition();
        return true;
    });
}

void MapTeamPanel::BeginExpedition() {
    // Must be set before ShowTip, which uses up the flag to slide the panel in.
    showRight = true;
    ShowTip(true);
}

void MapTeamPanel::OnClickExpedition() {
    GameUtils::PlaySound("click");
    // Room is checked again here, since the number of teams may have changed while the formation
    // was being prepared.
    if (!IsException || !CheckRoomForTeam()) return;
    if (!mFormationInfo || mFormationInfo->mListPos.size() < smallestExpedition)
        return GameNotice::ShowNotcie(tooFewHeroes);
    if (TeamManager::Instance->GetItemCountByConfigID(MapItem::ticket) < 1) {
        UIManager::Instance()->OpenWindow<KingdomShopWindow>(true);
        const ItemInfoPtr ticket = ItemInfo::NewItemInfo(MapItem::ticket, 1);
        return GameNotice::ShowNotcie(needsMoreOf, ticket ? ticket->Name() : "");
    }
    UIManager::Instance()->OpenWindowByParam<KingdomItemWindow>([self = Handle(this)](const std::vector<int>& items) {
        constexpr int goEmptyHanded = 3132;
        // Keeps its own copy of the picks, because the confirmation may come after the item
        // window's list is gone.
        const auto send = [self, items] {
            if (self) self->sendWith(items);
        };
        // An empty choice needs the player's consent, any other is sent at once. The cast gives
        // both branches the type void, which the conditional needs.
        items.empty() ? void(GameNotice::ShowConfrimWindow(goEmptyHanded, send)) : send();
    });
}

void MapTeamPanel::sendWith(const std::vector<int>& items) {
    // The formation may have been forgotten while the dialogs were open; then nothing is sent and
    // the panel just closes.
    if (mFormationInfo) KingdomMap::Instance().Expedition(*mFormationInfo, items);
    hideAndForget();
}

void MapTeamPanel::hideAndForget() {
    mFormationInfo.reset();
    // Emptied before RefreshItems, which counts the picks in this list for the cells of the bag.
    mItemList.clear();
    RefreshItems();
    window().OnClostTip();
}

// ---- a team on the map

void MapTeamPanel::OnClickArray() {
    GameUtils::PlaySound("click");
    if (IsException)
        chooseFormation();
    else if (select_team && select_team->IsMyTeam() && select_team->data_msg)
        rearrange(select_team);
}

void MapTeamPanel::OnClickExpeditionBack() {
    constexpr int callBack = 3148;
    if (!select_team) return;
    // The id is taken now, so the recall is for the team shown at the click, whatever the panel
    // shows at the answer. The panel itself is needed just for the closing.
    GameNotice::ShowConfrimWindow(callBack, [self = Handle(this), team = select_team->ID()] {
        KingdomMap::Instance().ExpeditionBack(team);
        if (self) self->hideAndForget();
    });
}

// ---- items

void MapTeamPanel::OnClickUseItem(const ItemInfo& item) {
    constexpr int noMoreRoom = 3146;
    if (!IsException) return;
    if (std::ssize(mItemList) >= MapItem::mostCarried) return GameNotice::ShowNotcie(noMoreRoom);
    // Counts the picks of this kind against the stock: with two owned, the third click brings the
    // notice.
    if (std::ranges::count(mItemList, item.ConfigId()) >= item.Count())
        return GameNotice::ShowNotcie(needsMoreOf, item.Name());
    mItemList.push_back(item.ConfigId());
    // A pick changes two displays: the count on the bag's page and the row of items that go along.
    RefreshItems();
    RefreshItem();
}

void MapTeamPanel::OnClickItem(const IconPtr& icon) {
    const ItemInfoPtr item = ItemInfo::NewItemInfo(static_cast<const IItemInfo&>(*icon).ConfigId(), 0);
    const int config = item->ConfigId();
    if (IsException) {
        // Takes back one piece: if the same item was picked twice, the second stays in the list.
        if (const auto picked = std::ranges::find(mItemList, config); picked != mItemList.end())
            mItemList.erase(picked);
        RefreshItems();
        return RefreshItem();
    }
    if (!select_team || !select_team->data_msg) return;
    auto* dialog = UIManager::Instance()->OpenWindow<SilentUseItemWindow>();
    // The player's own team gets an action that uses the item; for another's team the action is
    // empty and the dialog merely shows it.
    if (select_team->IsMyTeam())
        dialog->SetItem(item, select_team->CountItem(config), [team = select_team, config] {
            config == MapItem::food ? eatLastPacked(*team) : useMedicine(team->ID(), config);
        });
    else
        dialog->SetItem(item, item->Count(), {});
}

}  // namespace game
