/*
 * Decides whether a hero can open an awakening slot, and picks the stat and icon to show for it.
 * The checks run from hero and level over gold to items and order, and the first that fails gives
 * the answer.
 */
#include "model/hero/awakening.h"

#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/hero_store.h"
#include "model/rows.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

AwakeAnswer CanAwake(const PartnerInfo& hero, int awakeConfigId) {
    // The id is the hero's id times 100 plus the slot: 120305 is slot 5 of hero 1203.
    const auto* awake = awakeConfigId / 100 == hero.ConfigID() ? row<PartnerAwakeData>(awakeConfigId) : nullptr;
    if (!awake || hero.Level() < awake->needLevel) return AwakeAnswer::no;
    if (heroStore().Gold() < awake->needGold) return AwakeAnswer::gold;
    bool checkCost = true;
    if (hero.CanAwakeByIndex(awakeConfigId % 100, checkCost, true)) return AwakeAnswer::yes;
    // After a refusal checkCost tells the reason: still true means the order, false means the
    // items.
    return checkCost ? AwakeAnswer::order : AwakeAnswer::items;
}

AwakeStat GetAwakeStat(const PartnerAwakeData& awake) {
    // Values that come out below 1 in shown units are passed over; if none is left, the result is
    // None with 0.
    for (const auto& [kind, value] : GameUtils::GetPropertyAttributeSet(awake.configID))
        if (const int shown = GameUtils::GetProperty(PropertyType(kind), value); shown >= 1)
            return {PropertyType(kind), shown};
    return {};
}

std::string AwakeStat::Icon() const {
    switch (kind) {
        case PropertyType::MaxHp:
        case PropertyType::YiChangDamageSubRate: return "ybjx-iconshengming";
        case PropertyType::PhysicalAttack:
        case PropertyType::PhysicalDefenseSubRate:
        case PropertyType::PhysicalDamageAdd:
        case PropertyType::MagicDefenseSubRate:
        case PropertyType::MagicDamageAdd:
        case PropertyType::Hit: return "ybjx-icongongji";
        case PropertyType::PhysicalDefense:
        case PropertyType::PhysicalDamageSub: return "ybjx-iconfangyu";
        case PropertyType::MagicDefense:
        case PropertyType::MagicDamageSub: return "ybjx-iconmokang";
        default: return {};
    }
}

}  // namespace game
