// Times, speeds, clips and effect rows that all of playback shares.
#pragma once

namespace game::BattleConst {

// Seconds
constexpr float DEFAULT_LOCK_NEXT_TIME = 0.5f;  // a started performance holds back the next one
constexpr float BATTLE_WIN_TIME = 1.5f;         // the victory pose
constexpr float HURT_TEXT_INTERVAL = 0.15f;     // between two texts on one fighter

// World units, and world units a second
constexpr float MOVE_SPEED = 4, DASH_SPEED = 10;
constexpr float JUMP_HEIGHT = 1.3f, JUMP_SPEED = 8;
constexpr float DEFAULT_BULLET_SPEED = 5, DEFAULT_PARABOLIC_HEIGHT = 0.5f;
constexpr float SELECT_ACTOR_FINGER_OFFSET = 0;

constexpr float DEFAULT_ANIM_SPEED = 1, DASH_ANIM_SPEED = 2;
constexpr float TEAM_HP_CHANGE_SPEED = 0.75f;  // of the two sides' bars
constexpr float BOSS_SIZE_SCALE = 1.5f;

// Clips
constexpr const char* DEFAULT_ATK_ANIM = "attack01";
constexpr const char* DEFAULT_DRILL_ANIM = "jump";    // into the ground
constexpr const char* DEFAULT_GEDANG_ANIM = "block";  // gedang: to parry
constexpr const char* DEFAULT_NONE_ANIM = "none";     // play nothing

constexpr const char* DEFAULT_BULLET_PATH = "Prefabs/Effect/eff_huojian_bullet";

// Effect rows on fighters
constexpr int DEFAULT_SIDOU_EFFECT = 38;  // fights on at death's door
constexpr int DEFAULT_FUHUO_EFFECT = 35;  // rebirth
constexpr int SUMMON_EFFECT_ID = 226;
constexpr int SUMMON_EFFECT_ID2 = 706;  // summoned by a death
constexpr int HUPENG_EFFECT_ID = 264;   // a friend is called in
constexpr int SWORD_EFFECT = 135, ICE_EFFECT = 333;

// Effect rows on cells; baozha: the explosion
constexpr int FIRE_EFFECT = 40, POISON_EFFECT = 41, FOG_EFFECT = 54, HOLE_EFFECT = 60, EYE_EFFECT = 150;
constexpr int OIL_EFFECT = 73, ICEMap_EFFECT = 82, ICEMapDamage_EFFECT = 83;
constexpr int MAIFUBOMB_EFFECT = 539, MAIFUBOMBBAOZHA_EFFECT = 544;                                     // buried bomb
constexpr int XIANJINGBOMBSHOW_EFFECT = 9, XIANJINGBOMB_EFFECT = 542, XIANJINGBOMBBAOZHA_EFFECT = 705;  // trap
constexpr int YINBAOBOMB_EFFECT = 543, YINBAOBOMBBAOZHA_EFFECT = 612;                                   // delayed bomb

}  // namespace game::BattleConst
