/*
 * Turns a buff's stacks into stats, and ties each buff type to the class that carries it out.
 */
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

void ShuXingBuffImpact::OnUpdateOverlying() {
    // The full stack count is handed over each time, not the change: going from 2 stacks to 3
    // passes 3. Without stacks there is no set to apply.
    propertySet.SetAttributeProtectSet(Overlying() == 0 ? nullptr : GetConfigPropertySet(), Overlying());
}

// The others act by their stats, or by being held: rules and effects ask for their types.
void addAttributeBuffs(Registry& r) {
    for (BuffType type : {BuffType::ShuXing, BuffType::ShareHp, BuffType::ShiKong, BuffType::YinBao, BuffType::JiLi,
                          BuffType::YouHun, BuffType::HunQing, BuffType::ZhanLingTwo, BuffType::KuangRe,
                          BuffType::MoFaHuDun, BuffType::AnMie, BuffType::ResetCardType})
        r.add<ShuXingBuffImpact>(type);
    // The plain base class leaves out the stat update above.
    for (BuffType type : {BuffType::YiZhi, BuffType::JianWu, BuffType::SheShouLingYu, BuffType::CanNotZhanSha,
                          BuffType::MoMianHuDun, BuffType::GeBuLinMoment, BuffType::DianQiu, BuffType::PoLing,
                          BuffType::HuDun, BuffType::AttackStillYinShen, BuffType::MagicWall, BuffType::AntiQunMang})
        r.add<KorBuffImpact>(type);
    r.add<LongJiBanBuffImpact>(BuffType::LongJiBan);
    r.add<LunHuiTeamBuffImpact>(BuffType::LunHuiTeam);
}

}  // namespace Korvane
