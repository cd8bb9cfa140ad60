#include "modes/kingdom/map/map_things.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "player/ordered_map.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"

namespace game {
namespace {

// Of a hero's cards only the best stays.
void addDrop(std::vector<ItemInfoPtr>& drops, const ItemInfoPtr& item) {
    const auto held = std::ranges::find_if(drops, [&item](const ItemInfoPtr& other) {
        const bool cards = item->ItemType() == ItemSubType::PartnerCard && other->ItemType() == item->ItemType();
        return other->ConfigId() == item->ConfigId() || (cards && other->PartnerCard() == item->PartnerCard());
    });
    if (held != drops.end()) {
        if ((*held)->Quality() >= item->Quality()) return;
        drops.erase(held);
    }
    drops.push_back(item);
}

}  // namespace

// ---- teams

bool KingdomMapTeamInfo::IsMyTeam() const { return KingdomMap::Instance().GetTeamData(ID()); }

std::string KingdomMapTeamInfo::IconOf(int leaderModel) {
    const auto* model = row<ModelData>(leaderModel);
    return "w-" + (model ? model->icon : "cm");
}

const NFMsg::KingdomItem* KingdomMapTeamInfo::FindItem(int config) const {
    if (!data_msg) return nullptr;
    const auto found = std::ranges::find(data_msg->item, config, &NFMsg::KingdomItem::config);
    return found == data_msg->item.end() ? nullptr : &*found;
}

int KingdomMapTeamInfo::CountItem(int config) const {
    return data_msg ? int(std::ranges::count(data_msg->item, config, &NFMsg::KingdomItem::config)) : 0;
}

FormationInfo KingdomMapTeamInfo::Formation() const {
    NFMsg::MsgFormation formation{.idx = 1, .name = msg.teamname};
    if (data_msg)
        for (const NFMsg::KingdomFormationPos& one : data_msg->pos)
            if (one.pos >= 0) formation.pos.push_back({.pos = one.pos, .partnerid = one.partnerid});
    return FormationInfo(formation);
}

// ---- mobs

MapMobPtr KingdomMapMobInfo::NewKingdomMapMobInfo(const NFMsg::KingdomMapMob& msg) {
    if (const auto* data = row<KingdomGenMobData>(msg.configid))
        return std::make_shared<KingdomMapMobInfo>(
            KingdomMapMobInfo{.msg = msg, .mMobData = data, .IsInCombat = msg.combat});
    engine::error("Can not find the KingdomGenMobData = ", msg.configid);
    return nullptr;
}

int KingdomMapMobInfo::Quality() const { return mMobData->quality; }
int KingdomMapMobInfo::Head() const { return mMobData->head; }
int KingdomMapMobInfo::Cost() const { return mMobData->costFood; }
int KingdomMapMobInfo::Level() const { return IsBoss() && msg.level > 0 ? msg.level : mMobData->showLevel; }
bool KingdomMapMobInfo::IsBoss() const { return mMobData->isBoss == 1; }
bool KingdomMapMobInfo::ShowModel() const { return mMobData->isBoss > 0; }
std::string KingdomMapMobInfo::Icon() const { return GameUtils::GetModelIcon(Head()); }
std::string KingdomMapMobInfo::QualityIcon() const { return engine::join("txk-", Quality()); }

std::string KingdomMapMobInfo::Name() const {
    const auto* model = expectedRow<ModelData>(Head());
    return LanguageManager::GetLanguage(model ? model->nameLid : 0);
}

std::vector<IconPtr> KingdomMapMobInfo::RewardList() const {
    OrderedMap<AttributeName, int> currencies;
    std::vector<ItemInfoPtr> drops;
    for (const int id : mMobData->rewardList) {
        const RewardPtr reward = RewardInfo::NewRewardInfo(id);
        if (!reward) continue;
        for (const IconPtr& icon : reward->GetPropertyList())
            if (const auto* currency = dynamic_cast<const PropertyIconInfo*>(icon.get()))
                currencies[currency->pName] += currency->value;
        for (const ItemInfoPtr& item : reward->GetAwardItems())
            addDrop(drops, ItemInfo::NewItemInfo(item->ConfigId(), 0));
    }
    std::vector<IconPtr> icons;
    for (const auto& [name, amount] : currencies) icons.push_back(std::make_shared<PropertyIconInfo>(name, amount));
    icons.insert(icons.end(), drops.begin(), drops.end());
    return icons;
}

}  // namespace game
