#include "modes/kingdom/war/kingdom_spoils.h"

#include "content/loader_manager.h"
#include "modes/kingdom/kingdom_manager.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {

void KingdomSpoils::Init() {
    messages_.Register(this, &KingdomSpoils::OnLoadKingdomItemAck, &KingdomSpoils::OnQueryKingdomWantItemAck,
                       &KingdomSpoils::OnKingdomWantItemAck);
    record_ = KingdomManager::Instance->actionRecordReceived.add(
        [this](const NFMsg::KingdomAck& record) { RefreshSpoil(record.appeal_count, record.want); });
}

void KingdomSpoils::Clear() {
    messages_.UnRegisterAll();
    record_.end();
    mListSpoilsItem.clear();
}

KingdomSpoils::Allowance KingdomSpoils::GetWantCount() const {
    const int prestige = TeamManager::Instance->KingdomPrestige();
    const auto bands = LoaderManager::Instance->GetAllConfigData<KingdomWarRewardData>();
    for (auto band = bands.begin(); band != bands.end(); ++band)
        if ((*band).min <= prestige && prestige <= (*band).max)
            return {(*band).appeal, std::next(band) == bands.end() ? 0 : (*band).max + 1 - prestige};
    return {Want};
}

void KingdomSpoils::RefreshSpoil(int made, int allowed) {
    WantCount = made;
    Want = allowed;
    if (WishesLeft() == 0) TeamManager::Instance->OperaNewMsg(CityEventType::KingdomSpoil, false);
}

void KingdomSpoils::LoadItemList() {
    if (!KingdomManager::Instance->MayQuery(KingdomQueryTime::Spoils)) return actionLoadKingdomItem();
    Send(NFMsg::LoadKingdomItemReq{});
}

void KingdomSpoils::QueryItem(int item) { Send(NFMsg::QueryKingdomWantItemReq{.config = item}); }
void KingdomSpoils::WantItem(int item) { Send(NFMsg::KingdomWantItemReq{.config = item}); }

void KingdomSpoils::OnLoadKingdomItemAck(const NFMsg::LoadKingdomItemAck& ack) {
    mListSpoilsItem = ack.items;
    spoil_time = ack.refresh_time - 1;
    RefreshSpoil(ack.appeal_count, ack.want);
    actionLoadKingdomItem();
}

void KingdomSpoils::OnKingdomWantItemAck(const NFMsg::KingdomWantItemAck& ack) {
    RefreshSpoil(ack.count, ack.want);
    actionSetWantItem(ack.config, ack.point);
}

}  // namespace game
