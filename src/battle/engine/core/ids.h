// Every enumeration of the battle with its numbers: servers, design tables and records know them.
#pragma once
#include <cstdint>

namespace Korvane {

// Their names change most, and few sources use them: effect_ids.h.
enum class AbilityType : int32_t;
enum class BuffType : int32_t;
enum class SkillType : int32_t;

// Stats. Those named Rate, and all from 25 on that scale a damage, are in points (10000 = 100 %).
enum class PropertyType : int32_t {
    None = 0,
    MaxHp = 1,
    MaxHpRate = 2,
    PhysicalAttack = 3,
    PhysicalAttackRate = 4,
    PhysicalDefense = 5,
    PhysicalDefenseRate = 6,
    PhysicalDefenseSubRate = 7,
    PhysicalDamageAdd = 8,
    PhysicalDamageSub = 9,
    MagicDefense = 10,
    MagicDefenseRate = 11,
    MagicDefenseSubRate = 12,
    MagicDamageAdd = 13,
    MagicDamageSub = 14,
    Dodge = 15,
    Hit = 17,
    Critical = 19,
    KangBao = 20,  // resistance to critical hits
    CriticalDamage = 21,
    CriticalDamageSub = 22,
    Speed = 23,
    SpeedRate = 24,
    DamageAdd = 25,
    DamageSub = 26,
    RoundRecoveryHp = 27,
    XiXueRate = 28,      // life steal
    FenLieRate = 29,     // split: what the two fighters beside the target take
    JianSheRate = 30,    // splash around the target
    HuiFuRate = 31,      // healing received
    ChunCuiDamage = 32,  // pure damage, added after all factors
    YiChangDamageSubRate = 33,
    YiChangDamageMaxValue = 34,
    HitYiChangDamageMaxValue = 35,
    ZhiLiaoRate = 36,  // healing done
    IgnoreYiChangDamageMaxValue = 37,
    HuDunHuiFuRate = 38,  // shield points gained
    AllDamageAdd = 39,
    AllDamageSub = 40,
    SkillRoundNum = 50,
    SkillRoundMp = 51,
    SkillExRoundMp = 52,
    SkillMaxMp = 53,
    ZhanShiAttackRate = 60,
    ZhanShiDefenseRate = 61,
    JianShiAttackRate = 62,
    JianShiDefenseRate = 63,
    SheShouAttackRate = 64,
    SheShouDefenseRate = 65,
    QiShiAttackRate = 66,
    QiShiDefenseRate = 67,
    CiKeAttackRate = 68,
    CiKeDefenseRate = 69,
    FaShiAttackRate = 70,
    FaShiDefenseRate = 71,
    MuShiAttackRate = 72,
    MuShiDefenseRate = 73,
    ShuShiAttackRate = 74,
    ShuShiDefenseRate = 75,
};
inline constexpr int32_t propertyTypeCount = 76;

// Parameters of effects and cells. Effects write them without the enumeration's name: cfg(rateParam).
enum class ParamType : int32_t {
    probabilityParam = 0,  // percent
    intParam = 1,
    rateParam = 2,  // percent
    countParam = 3,
    buffParam = 4,
    buffParamEx = 5,
    roundParam = 6,      // of a running buff: rounds left
    overlyingParam = 7,  // of a running buff: stacks; configured: the most it can have
    propertyParam = 8,   // id of a stat set
    rangeParam = 9,
    targetParam = 10,
    removeParam = 11,  // buffs with the same number drive each other out
    flagParam = 12,
    suodingParam = 13,  // rounds a card stays locked
    highestParam = 14,
    probabilityHelpParam = 15,
    awakeParam = 16,
};
inline constexpr int32_t paramTypeCount = 17;
using enum ParamType;

// A fighter's career, and after it its races.
enum class CareerRace : int32_t {
    None = 0,
    zhanshi = 1,       // warrior
    jianshi = 2,       // swordsman
    gongjianshou = 3,  // archer
    qishi = 4,         // knight
    cike = 5,          // assassin
    fashi = 6,         // mage
    mushi = 7,         // priest
    shushi = 8,        // warlock
    wuniang = 9,       // dancer
    cunming = 20,      // villager
    renlei = 101,      // human
    yeshou = 102,      // beast
    jingling = 103,    // elf
    shizhe = 104,      // envoy
    emo = 105,         // demon
    tianshi = 106,     // angel
    longzu = 107,      // dragon
    lingzhu = 108,     // lord
    zhujiao = 109,     // bishop
    guowang = 110,     // king
    gebulin = 111,     // goblin
    mohunzhe = 112,    // soul eater
    yuansu = 113,      // elemental
    chongzu = 114,     // insect
    machanics = 115,
    yiciyuan = 116,  // from another dimension
    shizu = 117,     // first born
    youhun = 118,    // wandering soul
    shubei = 119,
    kuilei = 120,  // puppet
};

enum class SoldierType : int32_t { partner = 0, mob = 1 };

enum class KorSoldierFlag : int32_t {
    boss = 1,
    summon = 2,
    qiangnu = 4,
    yanmo = 8,
    chong = 16,
    zhizhu = 32,
    clone = 64,
    elite = 128,
    obstacle = 256,
    substitutes = 1024,
};

// Which layers of a stat are asked for.
enum class SoldierPropertyType : int32_t {
    original = 1,  // the fighter itself, its abilities, its side
    ex = 2,        // buffs, lent cards, the cell
    all = 3,
};

enum class SoldierDirection : int32_t { ahead = 0, side = 1, rear = 2 };

// A camp as seen from a fighter or side.
enum class SoldierCamp : int32_t { team = 0, enemy = 1, all = 2 };

enum class KorSortType : int32_t { normal = 0, jump = 1 };

enum class PropertyAtkType : int32_t { Physical = 0, Magic = 1 };

enum class SkillNature : int32_t { normal = 0, fire = 1, ice = 2, thunder = 3 };

enum class SkillClass : int32_t { attack = 0, buff = 1, ability = 2, assist = 3 };

enum class SkillTargetType : int32_t {
    OwnSide_Career = 1,
    OwnSide = 2,
    OtherSide = 3,
    AllSide = 4,
    ByPositon = 5,
    EmptyPosition = 6,
    DirectRelease = 7,
    OwnSide_Career_EmptyPosition = 8,
};

// How the computer picks a card's target.
enum class SkillAiType : int32_t {
    atk_highest = 1,
    def_highest = 2,
    hp_highest = 3,
    atk_lower = 4,
    def_lower = 5,
    hp_lower = 6,
    be_attacker_most = 7,
    team_most = 8,
    enemy_most = 9,
    abnormal_most = 10,
    enemycamp_most = 11,
    soldier_most = 12,
    soldier_dir_most = 13,
    atk_enemy_highest = 14,
    atk_highest_needcard = 15,
    speed_highest = 16,
    originalatk_highest = 17,
    shortatk_highest = 18,
    be_attacker_mostAbility = 19,
    hasenemy_atk_highest = 20,
    soldier_enemybeattackmost = 21,
    soldier_hasZaiEsoldier = 22,
    atk_enemyAndTeam_highest = 23,
    maxhp_higher = 24,
    enemycamp_most_leastone = 25,
    team_mostteamers = 26,
    skillowner = 27,
    sp_most = 28,
    enemycamp_mostrangeone = 29,
    hp_highest_by_pos = 30,
};

enum class KorSkillFlag : int32_t {
    suoding = 1,       // locked
    xiaohuiByUse = 2,  // destroyed when played
    xiaohui = 4,       // destroyed
    backin = 8,
    xiaohuiExitRound = 16,
    specialactor = 32,
    topskill = 64,
    keepmpex = 128,
    firstGet = 256,     // dealt in round 1 whatever its cooldown
    firstGetUse = 512,  // played before round 1
};

enum class BuffClass : int32_t { state = 0, state_negative = 1, faculty = 2, buff_effect = 3 };

// What makes a buff's rounds count down.
enum class BuffRoundType : int32_t { turn = 0, hit = 1, hurt = 2, skill = 3, action = 4 };

// Passed along with an attack for the effects that ask for it.
enum class SkillLimit : int32_t { none = 0, gebulin = 1, baofu = 2, dodgeattack = 3, critattackagain = 4, qunmang = 5 };

enum class UseSkillFailedType : int32_t { LianXie = 0 };

enum class KorMapGirdType : int32_t {
    none = 0,
    duye = 1,  // poison
    fire = 2,
    miwu = 3,       // fog
    chongdong = 4,  // hole that insects come from
    oil = 5,
    eye = 6,
    ice = 7,
};

enum class KorMapBombGirdType : int32_t {
    none = 0,
    maifubomb = 1,     // buried
    xianjingbomb = 2,  // trap
    yinbaobomb = 3,    // delayed
};

enum class KorMapGirdExType : int32_t { jianzhen = 1, jianzhenshow = 2, bingzhen = 4, bingzhenshow = 8 };

enum class KorCombatSatge : int32_t { ready = 0, useSkill = 1, round = 2 };

enum class KorResult : int32_t {
    none = 0,
    alldie = 1,
    turnout = 2,  // round limit
    giveup = 3,
};

enum class CombatWinType : int32_t { normal = 0, killboss = 1, turnover = 2 };

enum class KorCombatFlag : int32_t { pve = 1 };

// The player attribute in MP records.
enum class AttributeName : int32_t { mp = 83 };

enum class KorRoundInfoType : int32_t { skillRound = 0, useSkill = 1, enterRound = 2, actionRound = 3, exitRound = 4 };

enum class KorActionType : int32_t { move = 0, attack = 1, ability = 2, create = 3 };

enum class KorMoveFlag : int32_t {
    move = 0,
    jump = 1,
    transfer = 2,
    jitui = 3,  // knocked back
    chongfeng = 4,
    jifei = 5,   // knocked flying
    chetui = 6,  // retreat
    chuantou = 7,
    changesoldier = 8,
    changepos = 9,
    nochangepos = 10,
    protect = 11,
    transferTwo = 12,
    youhunmove = 13,
    windMove = 14,
    justShow = 15,
};

enum class KorPropertyType : int32_t { attackRange = 0, changeModel = 1, modelID = 2, maxHP = 3, hp = 4, xueqiHp = 5 };

// How fighters came onto the grid.
enum class CreatType : int32_t { normal = 0, DieCreat = 1, fuhuo = 2, bansheng = 3, clone = 4, huanpeng = 5 };

enum class KorDamageFlag : int32_t {
    dodge = 1,
    crit = 2,
    fuhuo = 4,
    beici = 8,
    magic = 16,
    xixue = 32,
    liequ = 64,
    dalay = 128,
    liushi = 256,
    shares = 512,    // taken for another
    fenlie = 1024,   // split hit
    jianshe = 2048,  // splash
    fanshang = 4096,
    tonggui = 8192,
    sidou = 16384,
    busi = 65536,
    yichang = 131072,  // damage of a status
    zheyi = 262144,
    suming = 524288,
    gedang = 1048576,
    jiaohua = 2097152,
    chaofeng = 4194304,
    zheguang = 8388608,
    bianshen = 16777216,
    lianjie = 33554432,
    zhiliao = 67108864,
    daduan = 134217728,
    gebulin = 268435456,
    zhansha = 536870912,  // execution
    fanji = 1073741824,
};

enum class KorDamageFlag2 : int32_t {
    tunshi = 1,  // devoured
    lingti = 2,
    thunder = 4,
    mohun = 8,
    wufahuifu = 16,
    duofa = 32,
    lianhun = 64,
    useskillfail = 128,
    card = 256,
    dianqiu = 512,
    lianxie = 1024,
    daiding = 2048,
    shangzhi = 4096,
    shangzhi2 = 8192,
    yinbao = 16384,
    mianyi = 32768,
    normalAttack = 65536,
    xishou = 131072,
    noxishou = 131072,
    mojing = 262144,
    hudunzhi = 524288,
    floatflag = 1048576,
    ignoreSP = 2097152,
    dead = 4194304,
    zhongdu = 8388608,
    otherAttack = 16777216,
    putongAttack = 33554432,
    skillAttack = 67108864,
    abilityAttack = 134217728,
    ice = 268435456,
};

}  // namespace Korvane
