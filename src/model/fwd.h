// The models of heroes and of what belongs to them. Whoever keeps or shows one shares it.
#pragma once
#include <memory>

namespace game {

class ModelInfo;           // whatever has a character model
class ActorInfo;           // a fighter: hero or monster
class PartnerInfo;         // a hero
class PartnerFateInfo;     // a bond between heroes
class PartnerClothesInfo;  // a look of a hero
class AbilityInfo;         // a passive ability
class SkillInfo;           // a skill card
class BuffInfo;
class ItemInfo;       // a stack of items
class EquipItemInfo;  // a piece of equipment
class RuneItemInfo;
class RewardInfo;
class LineupInfo;  // a team bonus for heroes of one career or race
struct FormationInfo;

using ModelPtr = std::shared_ptr<ModelInfo>;
using PartnerPtr = std::shared_ptr<PartnerInfo>;
using FatePtr = std::shared_ptr<PartnerFateInfo>;
using ClothesPtr = std::shared_ptr<PartnerClothesInfo>;
using AbilityPtr = std::shared_ptr<AbilityInfo>;
using SkillPtr = std::shared_ptr<SkillInfo>;
using BuffPtr = std::shared_ptr<BuffInfo>;
using ItemInfoPtr = std::shared_ptr<ItemInfo>;
using EquipPtr = std::shared_ptr<EquipItemInfo>;
using RunePtr = std::shared_ptr<RuneItemInfo>;
using RewardPtr = std::shared_ptr<RewardInfo>;
using LineupPtr = std::shared_ptr<LineupInfo>;

}  // namespace game
