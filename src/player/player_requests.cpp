#include "player/player_requests.h"

#include "core/game_setting.h"
#include "model/item/item_info.h"
#include "model/item/pcard_item_info.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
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

// ---- heroes

void PlayerRequests::PartnerSummon(int configId) { Send(NFMsg::PartnerSummonReq{.configId = configId}); }
void PlayerRequests::PartnerSelect(int configId) { Send(NFMsg::PartnerSelectReq{.id = configId}); }
void PlayerRequests::PartnerStarUp(std::int64_t partner) { Send(NFMsg::PartnerStarUpReq{.partner = partner}); }
void PlayerRequests::SendPartnerLevelUp(std::int64_t partner, const std::vector<IntPair>& items) {
    NFMsg::PartnerUpgradeReq request{.partnerid = partner};
    for (const auto& [item, count] : items) request.items.push_back({.key = item, .value = count});
    Send(request);
}
void PlayerRequests::SendPartnerProgress(std::int64_t partner) {
    Send(NFMsg::PartnerProgressReq{.partnerid = partner});
}
void PlayerRequests::SendAbilityLevelUp(std::int64_t partner, std::int64_t ability) {
    Send(NFMsg::AbilityLevelUpReq{.partnerid = partner, .abilityid = ability});
}
void PlayerRequests::PartnerFire(std::int64_t partner) { Send(NFMsg::PartnerFireReq{.partnerid = partner}); }
void PlayerRequests::PartnerDivert(std::int64_t from, std::int64_t to) {
    Send(NFMsg::PartnerDivertRep{.partner1 = from, .partner2 = to});
}
void PlayerRequests::PartnerFateLevelUp(int configId) {
    const double now = GameTime::Time();
    if (fateleveluptime > 0 && now - fateleveluptime < 0.5f) return;
    fateleveluptime = now;
    Send(NFMsg::PartnerFateLevelUpReq{.config = configId});
}
void PlayerRequests::SendPartnerResolve(int configId, int count) {
    Send(NFMsg::PartnerResolveOneReq{.config = configId, .count = count});
}
void PlayerRequests::SendPartnerResolve(const std::vector<int>& configs, bool all) {
    Send(NFMsg::PartnerResolveReq{.configs = configs, .all = all});
}
void PlayerRequests::SkillLevelUp(int configId) { Send(NFMsg::SkillLevelUpReq{.configID = configId}); }
void PlayerRequests::SendLineupLevelUp(int configId) { Send(NFMsg::LineupLevelUpReq{.configId = configId}); }

// ---- formations

void PlayerRequests::SendFormation(const FormationInfo& formation) { TeamManager::Instance->SaveFormation(formation); }
void PlayerRequests::SendFormationIndex(FormationType type, int index) {
    TeamManager::Instance->ChooseFormation(type, index);
}
void PlayerRequests::UnlockArray() { Send(NFMsg::UnlockArrayReq{}); }

// ---- items and equipment

void PlayerRequests::SendItemConbin(int configId, int count) {
    Send(NFMsg::ItemCombinReq{.itemId = configId, .count = count});
}
void PlayerRequests::SendEquipConbin(std::int64_t partner, int configId, int slot) {
    Send(NFMsg::EquipCombinReq{.partnerid = partner, .equipId = configId, .pos = slot});
}
void PlayerRequests::UseItem(std::int64_t item, int count) { Send(NFMsg::ItemUseReq{.itemId = item, .count = count}); }
void PlayerRequests::UseSelectableItem(std::int64_t item, int count, int chosenConfig) {
    Send(NFMsg::SelectableItemUseReq{.itemId = item, .count = count, .targetCfg = chosenConfig});
}
void PlayerRequests::SellItem(std::int64_t item, int count) {
    Send(NFMsg::SellItemReq{.itemId = item, .count = count});
}
void PlayerRequests::PartnerEquipForge(std::int64_t partner, int slot) {
    Send(NFMsg::PartnerEquipForgeReq{.partnerid = partner, .pos = slot});
}
void PlayerRequests::PartnerEquipUp(std::int64_t partner, int slot) {
    Send(NFMsg::PartnerEquipUpReq{.partnerid = partner, .pos = slot});
}

// ---- hero cards

void PlayerRequests::SendPCUpStar(int card) { Send(NFMsg::PCUpStarReq{.configid = card}); }
void PlayerRequests::SendPCReplace(std::int64_t partner, int grid, int card) {
    Send(NFMsg::PCReplaceReq{.partnerid = partner, .grid = grid, .configid = card});
}
void PlayerRequests::SendPCReplaceOther(const PcardItemInfo& own, const PcardItemInfo& other) {
    const auto config = [](const PcardItemInfo& card) { return card.mItem ? card.mItem->ConfigId() : 0; };
    Send(NFMsg::PCReplaceOtherReq{.partnerid = own.partnerid,
                                  .grid = own.grid,
                                  .configid = config(own),
                                  .partneridother = other.partnerid,
                                  .gridother = other.grid,
                                  .configidother = config(other)});
}
void PlayerRequests::SendPCConvertReq(int card) { Send(NFMsg::PCConvertReq{.configid = card}); }
void PlayerRequests::SendPCResolveReq(const std::vector<int>& cards, bool all, int count) {
    Send(NFMsg::PCResolveReq{.configs = cards, .all = all, .count = count});
}

// ---- the player

void PlayerRequests::SendChangePartnerName(const std::string& name) { Send(NFMsg::ChangePartnerNameReq{.name = name}); }
void PlayerRequests::SendChangePartnerHeadIcon(int head) { Send(NFMsg::ChangePartnerHeadIconReq{.id = head}); }
void PlayerRequests::ChangeChatTitle(int title) { Send(NFMsg::ChangeTitleReq{.id = title}); }
void PlayerRequests::ChangeCombatCard(int card) { Send(NFMsg::ChangeCombatCardReq{.config = card}); }
void PlayerRequests::ChangeCity(int look) { Send(NFMsg::ChangeMainCityReq{.city = look}); }
void PlayerRequests::SetPartnerClothes(std::int64_t partner, int cloth) {
    Send(NFMsg::SetPartnerClothesReq{.partner = partner, .cloth = cloth});
}
void PlayerRequests::BuyClothes(int cloth) { Send(NFMsg::BuyClothesReq{.cloth = cloth}); }
void PlayerRequests::QueryFrameIcon() { Send(NFMsg::QueryFrameIconReq{}); }
void PlayerRequests::SendPartnerHeadRankMsg() { Send(NFMsg::PartnerHeadRankReq{}); }
void PlayerRequests::SendPartnerHeadKingdomRankMsg() { Send(NFMsg::PartnerHeadKingdomRankReq{}); }
void PlayerRequests::GiftQuery() { Send(NFMsg::GiftQueryReq{}); }
void PlayerRequests::BuyGift(int configId, int career) {
    Send(NFMsg::BuyGiftReq{.config = configId, .career = career});
}
void PlayerRequests::SendSign() { Send(NFMsg::SignReq{}); }
void PlayerRequests::ReceiveFreeVp() { Send(NFMsg::FreeVpReq{}); }
void PlayerRequests::CheckVersion() { Send(NFMsg::CheckVersionReq{.flag = GameSetting::littleClientVersion}); }

}  // namespace game
