#include "modes/tower/jialan_info.h"

#include "content/battle_lookups.h"
#include "content/hero_lookups.h"
#include "modes/tower/jialan_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

// ---- floors

std::optional<JiaLanInfo> JiaLanInfo::NewJiaLanInfo(int level) {
    if (const auto* data = row<JiaLanData>(level)) return JiaLanInfo{data};
    engine::error("JiaLanData is NULL，Level:", level);
    return std::nullopt;
}

bool JiaLanInfo::Bans(int heroConfig) const { return std::ranges::count(BanPartnerList(), heroConfig) > 0; }
bool JiaLanInfo::IsFinished() const { return Level() < JiaLanManager::Instance->NowLevel; }

const char* JiaLanInfo::GetIconName() const {
    return IsFinished() ? "jlcb-gkk3" : Level() == JiaLanManager::Instance->NowLevel ? "jlcb-gkk2" : "jlcb-gkk1";
}

// ---- sub-stages

std::optional<JiaLanSubInfo> JiaLanSubInfo::NewJiaLanSubInfo(int id) {
    if (const auto* data = row<JiaLanSubData>(id)) return JiaLanSubInfo{data};
    engine::error("JiaLanSubData is  NULL,ID:", id);
    return std::nullopt;
}

std::string JiaLanSubInfo::Icon() const {
    constexpr int models = 100000;
    const auto* combat = expectedRow<CombatData>(mJiaLanData->combatID);
    return combat ? GameUtils::GetHeadIcon(GameUtils::GetHeadIcon(*combat) % models) : "";
}

std::vector<int> JiaLanSubInfo::GetFormationList() const {
    std::vector<int> mobs;
    if (const auto* combat = expectedRow<CombatData>(mJiaLanData->combatID))
        for (const auto& [cell, mob] : combat->ProtectMobs) {
            if (row<MobData>(mob))
                mobs.push_back(mob);
            else
                engine::error("MobData is NULL,ID:", mob);
        }
    return mobs;
}

bool JiaLanSubInfo::CanMoveNext() const { return JiaLanManager::Instance->IsSubInfoOpen(LowID()); }
bool JiaLanSubInfo::IsFinished() const { return JiaLanManager::Instance->IsSubInfoFinished(LowID()); }
bool JiaLanSubInfo::IsIngore() const { return JiaLanManager::Instance->IsSubInfoIgnore(LowID()); }

// ---- goods

static AttributeName towerCurrency(int priceType) {
    constexpr int towerCoins = 3;
    return priceType == towerCoins ? AttributeName::jialan_gold : AttributeName::money;
}

JiaLanShopInfo::JiaLanShopInfo(const JiaLanShopData& row, int count)
    : ShopGoods({row.id, row.itemid, row.price, towerCurrency(row.priceType)}, count),
      TotalCount(row.itemcount),
      PriceType(row.priceType) {}

int JiaLanShopInfo::LeftCount() const {
    const JiaLanManager& tower = *JiaLanManager::Instance;
    const JiaLanData* now = TotalCount == 0 ? tower.MaxLevelData() : nullptr;
    const JiaLanData* next = now && now->buyCount == 0 ? tower.GetShopData() : nullptr;
    return next ? next->buyCount : ShopGoods::LeftCount();
}

}  // namespace game
