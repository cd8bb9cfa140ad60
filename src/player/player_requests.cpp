#include "player/player_requests.h"

#include "core/game_setting.h"
#include "hero/model/formation_info.h"
#include "hero/model/item_info.h"
#include "hero/model/pcard_item_info.h"
#include "net/network_manager.h"
#include "schema/bag.wire.h"
#include "schema/formation.wire.h"
#include "schema/gear.wire.h"
#include "schema/gifts.wire.h"
#include "schema/hero.wire.h"
#include "schema/login.wire.h"
#include "schema/player.wire.h"
#include "schema/tables/cells.wire.h"
#include "schema/tavern.wire.h"

namespace game {

template <class Request> static void send(const Request& request) {
    NetworkManager::Instance().SendMsgToServer(request);
}

// ---- heroes

void PlayerRequests::PartnerSummon(int configId) { send(NFMsg::PartnerSummonReq{.configId = configId}); }
void PlayerRequests::PartnerSelect(int configId) { send(NFMsg::PartnerSelectReq{.id = configId}); }
void PlayerRequests::PartnerStarUp(std::int64_t partner) { send(NFMsg::PartnerStarUpReq{.partner = partner}); }
void PlayerRequests::SendPartnerLevelUp(std::int64_t partner, const std::vector<IntPair>& items) {
    NFMsg::PartnerUpgradeReq request{.partnerid = partner};
    for (const auto& [item, count] : items) request.items.push_back({.key = item, .value = count});
    send(request);
}
void PlayerRequests::SendPartnerProgress(std::int64_t partner) {
    send(NFMsg::PartnerProgressReq{.partnerid = partner});
}
void PlayerRequests::SendAbilityLevelUp(std::int64_t partner, std::int64_t ability) {
    send(NFMsg::AbilityLevelUpReq{.partnerid = partner, .abilityid = ability});
}
void PlayerRequests::PartnerFire(std::int64_t partner) { send(NFMsg::PartnerFireReq{.partnerid = partner}); }
void PlayerRequests::PartnerDivert(std::int64_t from, std::int64_t to) {
    send(NFMsg::PartnerDivertRep{.partner1 = from, .partner2 = to});
}
void PlayerRequests::PartnerFateLevelUp(int configId) {
    const float now = GameTime::Time();
    if (fateleveluptime > 0 && now - fateleveluptime < 0.5f) return;
    fateleveluptime = now;
    send(NFMsg::PartnerFateLevelUpReq{.config = configId});
}
void PlayerRequests::SendPartnerResolve(int configId, int count) {
    send(NFMsg::PartnerResolveOneReq{.config = configId, .count = count});
}
void PlayerRequests::SendPartnerResolve(const std::vector<int>& configs, bool all) {
    send(NFMsg::PartnerResolveReq{.configs = configs, .all = all});
}
void PlayerRequests::SkillLevelUp(int configId) { send(NFMsg::SkillLevelUpReq{.configID = configId}); }
void PlayerRequests::SendLineupLevelUp(int configId) { send(NFMsg::LineupLevelUpReq{.configId = configId}); }

// ---- formations

void PlayerRequests::SendFormation(const FormationInfo& formation) {
    send(NFMsg::FormationSetReq{.formation = formation.GetMsg()});
}
void PlayerRequests::SendFormationIndex(FormationType type, int index) {
    send(NFMsg::FormationIndexReq{.type = int(type), .index = index});
}
void PlayerRequests::UnlockArray() { send(NFMsg::UnlockArrayReq{}); }

// ---- items and equipment

void PlayerRequests::SendItemConbin(int configId, int count) {
    send(NFMsg::ItemCombinReq{.itemId = configId, .count = count});
}
void PlayerRequests::SendEquipConbin(std::int64_t partner, int configId, int slot) {
    send(NFMsg::EquipCombinReq{.partnerid = partner, .equipId = configId, .pos = slot});
}
void PlayerRequests::UseItem(std::int64_t item, int count) { send(NFMsg::ItemUseReq{.itemId = item, .count = count}); }
void PlayerRequests::UseSelectableItem(std::int64_t item, int count, int chosenConfig) {
    send(NFMsg::SelectableItemUseReq{.itemId = item, .count = count, .targetCfg = chosenConfig});
}
void PlayerRequests::SellItem(std::int64_t item, int count) {
    send(NFMsg::SellItemReq{.itemId = item, .count = count});
}
void PlayerRequests::PartnerEquipForge(std::int64_t partner, int slot) {
    send(NFMsg::PartnerEquipForgeReq{.partnerid = partner, .pos = slot});
}
void PlayerRequests::PartnerEquipUp(std::int64_t partner, int slot) {
    send(NFMsg::PartnerEquipUpReq{.partnerid = partner, .pos = slot});
}

// ---- hero cards

void PlayerRequests::SendPCUpStar(int card) { send(NFMsg::PCUpStarReq{.configid = card}); }
void PlayerRequests::SendPCReplace(std::int64_t partner, int grid, int card) {
    send(NFMsg::PCReplaceReq{.partnerid = partner, .grid = grid, .configid = card});
}
void PlayerRequests::SendPCReplaceOther(const PcardItemInfo& own, const PcardItemInfo& other) {
    const auto config = [](const PcardItemInfo& card) { return card.mItem ? card.mItem->ConfigId() : 0; };
    send(NFMsg::PCReplaceOtherReq{.partnerid = own.partnerid,
                                  .grid = own.grid,
                                  .configid = config(own),
                                  .partneridother = other.partnerid,
                                  .gridother = other.grid,
                                  .configidother = config(other)});
}
void PlayerRequests::SendPCConvertReq(int card) { send(NFMsg::PCConvertReq{.configid = card}); }
void PlayerRequests::SendPCResolveReq(const std::vector<int>& cards, bool all, int count) {
    send(NFMsg::PCResolveReq{.configs = cards, .all = all, .count = count});
}

// ---- the player

void PlayerRequests::SendChangePartnerName(const std::string& name) { send(NFMsg::ChangePartnerNameReq{.name = name}); }
void PlayerRequests::SendChangePartnerHeadIcon(int head) { send(NFMsg::ChangePartnerHeadIconReq{.id = head}); }
void PlayerRequests::ChangeChatTitle(int title) { send(NFMsg::ChangeTitleReq{.id = title}); }
void PlayerRequests::ChangeCombatCard(int card) { send(NFMsg::ChangeCombatCardReq{.config = card}); }
void PlayerRequests::ChangeCity(int look) { send(NFMsg::ChangeMainCityReq{.city = look}); }
void PlayerRequests::SetPartnerClothes(std::int64_t partner, int cloth) {
    send(NFMsg::SetPartnerClothesReq{.partner = partner, .cloth = cloth});
}
void PlayerRequests::BuyClothes(int cloth) { send(NFMsg::BuyClothesReq{.cloth = cloth}); }
void PlayerRequests::QueryFrameIcon() { send(NFMsg::QueryFrameIconReq{}); }
void PlayerRequests::SendPartnerHeadRankMsg() { send(NFMsg::PartnerHeadRankReq{}); }
void PlayerRequests::SendPartnerHeadKingdomRankMsg() { send(NFMsg::PartnerHeadKingdomRankReq{}); }
void PlayerRequests::GiftQuery() { send(NFMsg::GiftQueryReq{}); }
void PlayerRequests::BuyGift(int configId, int career) {
    send(NFMsg::BuyGiftReq{.config = configId, .career = career});
}
void PlayerRequests::SendSign() { send(NFMsg::SignReq{}); }
void PlayerRequests::ReceiveFreeVp() { send(NFMsg::FreeVpReq{}); }
void PlayerRequests::CheckVersion() { send(NFMsg::CheckVersionReq{.flag = GameSetting::littleClientVersion}); }

}  // namespace game
