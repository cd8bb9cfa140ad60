// Abilities that hear nothing by themselves: another effect finds them on its holder and calls them.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Entangles whom a curse has hit.
struct ChanShenAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::ChanShen;
    void ChanShen(KorSoldier* target, KorBaseInfo& info);
};

// Scatters poison around a burst.
struct DuSanAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::DuSan;
    void DuSan(KorSoldier* target, KorBaseInfo& info);
};

// Strikes the enemy with the least armour when summons come.
struct EnterCombatAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::EnterCombat;
    void EnterCombat(KorBaseInfo& info);
};

// Comforts those beside a fighter that has healed itself.
struct FuWeiAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::FuWei;
    void FuWei(KorSoldier* healed, KorBaseInfo& info);
};

// A soul that leaves its body cleanses it, and the most afflicted of its side.
struct HunLiAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::HunLi;
    void HunLi(KorDamage& wd, KorBaseInfo& info);
};

// A revived swordsman cuts down all around it.
struct HunZhanAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::HunZhan;
    void HunZhan(KorSoldier* revived, KorBaseInfo& info);
};

// Redemption: a released soul heals.
struct JiuShuAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::JiuShu;
    void JiuShu(KorSoldier* target, KorBaseInfo& info);
};

// Sends the strongest goblin to attack.
struct JuZhongAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::JuZhong;
    void JuZhong(KorBaseInfo& info);
};

// Blesses those among whom the holder arrives with its companion.
struct MoveAddBuffToFriendsAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::MoveAddBuffToFriends;
    void OnFollow(KorSoldier* companion, KorBaseInfo& info);
};

// A new ability cleanses the holder and strengthens the elves.
struct NewMoonAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::NewMoon;
    void OnGetAbility(KorBaseInfo& info);
};

// Daybreak: stacks that come with divine swords.
struct PoXiaoAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::PoXiao;
    void PoXiao(KorBaseInfo& info, int32_t count);
};

// Corrodes whom a dragon's breath has hit.
struct QinShiAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::QinShi;
    void QinShi(KorSoldier* attacker, const Soldiers& targets, KorBaseInfo& info);
};

// Swordsmen press on after a knock-back.
struct TuJinAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::TuJin;
    void TuJin(KorBaseInfo& info);
};

// Embers of an explosion.
struct YuJinAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::YuJin;
    void YuJin(const Soldiers& targets, KorBaseInfo& info, const Cells& cells);
};

// Awes whom a sweeping blow has hit.
struct ZhenSheAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::ZhenShe;
    void ZhenShe(const Soldiers& targets, KorBaseInfo& info);
};

// Poisons `count` different fighters of a pool, first those who are clean and neither summons nor clones.
// False: the pool ran out.
bool spreadPoison(PassiveAbility& by, Soldiers pool, int32_t count, KorBaseInfo& info);

}  // namespace Korvane
