// What a hero can do: abilities, skills, reach, and the card grid that grants more of them.
#include "battle/engine/core/effect_ids.h"
#include "content/hero_lookups.h"
#include "doors/fungame.h"
#include "doors/mercenary_lobby.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_suit.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

// ---- skills

static int endlessSkillLevel(const PartnerInfo& hero) {
    // The level in an endless run depends on the hero's level alone; without a row it is 1.
    const auto* levels = row<PartnerInfinityLevelData>(hero.Level());
    return levels ? levels->skill : 1;
}

SkillPtr PartnerInfo::GetSkillInfo(int config) const {
    // In an endless run each call makes a new skill object, so changes to one don't reach the
    // next. Elsewhere the skill comes from the hero store, which may have none.
    return inEndlessRun() ? SkillInfo::NewSkillInfo(config, endlessSkillLevel(*this))
                          : heroStore().GetSkillInfo(config);
}

std::vector<SkillPtr> PartnerInfo::GetSkillInfoList(bool includeAwake) const {
    std::vector<SkillPtr> all;
    const auto add = [&all](SkillPtr skill) {
        if (skill) all.push_back(std::move(skill));
    };
    const std::vector<int>& skills = mPartnerData->protectSkills;
    // The place decides the source. A pair mercenary's skills come whole from its door, and
    // fungame has its own list or the hero's skills at their highest level. The other two places
    // go on below the switch.
    switch (Place()) {
        case PartnerPlace::pair_mercenary: return Door::PairMercenarySkills(id);
        case PartnerPlace::fungame:
            all = Door::FunGameSkills(ConfigID());
            if (!all.empty()) return all;
            for (const int config : skills)
                if (SkillPtr skill = SkillInfo::NewSkillInfo(config, 1)) {
                    // The highest level is asked of the skill itself, so it is made at level 1
                    // first and raised afterwards.
                    skill->SetLevel(skill->MaxLevel());
                    add(std::move(skill));
                }
            return all;
        case PartnerPlace::mercenary:
        case PartnerPlace::normal: break;
    }
    for (const int config : skills) add(GetSkillInfo(config));
    constexpr int skillSlot = 2;
    // Mercenaries get no awakening skills, even when the caller asks for them.
    if (Place() == PartnerPlace::normal && includeAwake)
        for (int slot = 0; slot < awakeSlots; ++slot) {
            // Slot 2 of hero 1203 has row 120302. For a slot of the skill type, configID is the id
            // of the skill.
            const auto* awake = IsAwaken(slot) ? row<PartnerAwakeData>(ConfigID() * 100 + slot) : nullptr;
            if (awake && awake->type == skillSlot) add(SkillInfo::NewSkillInfo(awake->configID, 1));
        }
    return all;
}

// ---- abilities

// Of its row, the first two belong to the usual form, the next two to the transformed one.
static std::vector<int> formAbilities(const PartnerData& data, bool transformed) {
    const std::vector<int>& all = data.protectAbilitys;
    // Both ends are held to the list's size. With three entries the transformed form gets just the
    // third; with one entry it gets none.
    const std::size_t from = std::min<std::size_t>(transformed ? 2 : 0, all.size());
    return {all.begin() + std::ptrdiff_t(from), all.begin() + std::ptrdiff_t(std::min(from + 2, all.size()))};
}

std::vector<AbilityPtr> PartnerInfo::GetShowAbilityInfo(bool isChanged, bool showProgress) const {
    std::vector<AbilityPtr> all;
    for (const int config : formAbilities(*mPartnerData, isChanged)) {
        if (AbilityPtr ability = GetAbilityInfo(config))
            all.push_back(std::move(ability));
        else
            engine::warn("partner id = ", ConfigID(), " no ability id = ", config);
    }
    // The advancement abilities come after those of the form. One the hero lacks is left out
    // without a warning, or shown at level 1 if showProgress is set.
    for (const int config : {mPartnerData->upAbility, mPartnerData->up2Ability}) {
        if (config <= 0) continue;
        AbilityPtr ability = GetAbilityInfo(config);
        if (!ability && showProgress) ability = AbilityInfo::NewAbilityInfo(config, 1);
        if (ability) all.push_back(std::move(ability));
    }
    return all;
}
std::vector<int> PartnerInfo::GetAbilityConfigs(bool change) const {
    std::vector<int> all = formAbilities(*mPartnerData, change);
    // These ids go in unchecked, so the list can hold a 0 where the row has no such ability.
    all.insert(all.end(), {mPartnerData->upAbility, mPartnerData->up2Ability});
    return all;
}
int PartnerInfo::GetConfigAbilityPos(const AbilityInfo& ability) const {
    const auto found = std::ranges::find(InitAbility(), ability.ConfigId());
    return found == InitAbility().end() ? -1 : int(found - InitAbility().begin());
}

std::vector<AbilityPtr> PartnerInfo::GetEquipAbilitys() const {
    std::vector<AbilityPtr> all;
    // Goes in slot order, as the map is sorted. Every entry must hold an item, since it is
    // dereferenced without a check.
    for (const auto& [slot, equip] : mDicEquip)
        all.insert(all.end(), equip->Abilitys().begin(), equip->Abilitys().end());
    return all;
}
std::vector<AbilityPtr> PartnerInfo::GetRuneAbilitys() const {
    // Runes count only for a hero in the normal place with a positive id; all that builds on this
    // list, such as MoveRange, gets nothing from runes otherwise.
    if (Place() != PartnerPlace::normal || id < 1) return {};
    return GetRuneSuit(heroStore().GetRunesByPartner(id));
}

// What the next advancement grants: upAbility at step 0, up2Ability at step 1, and 0 when there is
// none.
int PartnerInfo::ProgressAbility() const {
    switch (PartnerProgress()) {
        case 0: return mPartnerData->upAbility;
        case 1: return mPartnerData->up2Ability;
        default: return 0;
    }
}
// The ability that the latest advancement granted, one step behind ProgressAbility: at step 1 this
// is upAbility, while the next is up2Ability.
int PartnerInfo::CurrentProgressAbility() const {
    switch (PartnerProgress()) {
        case 1: return mPartnerData->upAbility;
        case 2: return mPartnerData->up2Ability;
        default: return 0;
    }
}

static AbilityPtr firstOf(const std::vector<AbilityPtr>& abilities, AbilityType type) {
    const auto found = std::ranges::find(abilities, type, [](const AbilityPtr& one) { return one->AbilityType(); });
    return found == abilities.end() ? nullptr : *found;
}
bool PartnerInfo::HasExAability() const {
    // The hero's own abilities are asked first; the worn items are searched only if those have
    // none.
    return ActorInfo::HasExAability() || std::ranges::any_of(mDicEquip, [](const auto& worn) {
               return firstOf(worn.second->Abilitys(), AbilityType::AbilityEx) != nullptr;
           });
}
AbilityPtr PartnerInfo::AddProAbility() const { return firstOf(GetRuneAbilitys(), AbilityType::KuangWuSix); }

// ---- bonds

std::vector<FatePtr> PartnerInfo::GetFates() const {
    std::vector<FatePtr> all;
    // Bonds that the store doesn't know are dropped, so the result can be shorter than FateList.
    for (const int config : FateList())
        if (FatePtr fate = heroStore().GetPartnerFate(config)) all.push_back(std::move(fate));
    return all;
}
bool PartnerInfo::HasFate(int fateId) const { return std::ranges::count(FateList(), fateId) > 0; }

// ---- reach

static int sumOf(const std::vector<AbilityPtr>& abilities, AbilityType type) {
    int sum = 0;
    for (const AbilityPtr& ability : abilities)
        if (ability->AbilityType() == type) sum += ability->GetParam(ParamType::intParam);
    return sum;
}

int PartnerInfo::AttackRange() const {
    const int range = InitAttackRange();
    if (range < 2) return range;  // hand to hand it stays
    // A range of 3 with 1 from equipment and 1 from the hero's own abilities makes 5.
    return range + sumOf(GetEquipAbilitys(), AbilityType::AddAttackRange) +
           sumOf(GetAbilityInfoList(), AbilityType::FenJin);
}
int PartnerInfo::MoveRange() const { return InitMoveRange() + sumOf(GetRuneAbilitys(), AbilityType::JiFengTwo); }
// The reach in the changed form, from that form's model. Only equipment adds to it, not the
// abilities that AttackRange also counts; a missing model row gives 0.
int PartnerInfo::ChangeAttackRange() const {
    const auto* model = row<ModelData>(ChangeModel());
    if (!model) return 0;
    return model->attackRange < 2 ? model->attackRange
                                  : model->attackRange + sumOf(GetEquipAbilitys(), AbilityType::AddAttackRange);
}

// ---- cards

static const PartnerCardData* cardRow(int hero, int group) { return row<PartnerCardData>(hero * 100 + group + 1); }

static int cardAt(const std::map<int, int>& cards, int grid) {
    const auto found = cards.find(grid);
    return found == cards.end() ? 0 : found->second;
}

// Group 1 covers grids 3 to 5. All three must hold a card, and the weakest sets the level: values
// 3, 5 and 4 give level 3.
IntPair PartnerInfo::GetCardAbility(int group) const {
    int level = 0;
    for (int grid = group * 3; grid < group * 3 + 3; ++grid) {
        const int card = cardAt(mPartnerCard, grid);
        // One empty grid is enough for the whole group to grant nothing, returned as the pair 0,
        // 0.
        if (card <= 0) return {};
        const auto* item = row<BagItemData>(card);
        if (item) level = level ? std::min(level, item->value) : item->value;
    }
    const PartnerCardData* data = level > 0 ? cardRow(ConfigID(), group) : nullptr;
    return data ? IntPair{data->threeStarAbility, level} : IntPair{};
}
std::vector<IntPair> PartnerInfo::GetCardAbilitys() const {
    std::vector<IntPair> all;
    // Four groups of three make the 12 grids that GetCardCanUp goes through.
    for (int group = 0; group < 4; ++group)
        if (const IntPair ability = GetCardAbility(group); ability.first > 0 && ability.second >= 1)
            all.push_back(ability);
    return all;
}

void PartnerInfo::SetPartnerCard(int grid, int card) {
    // Has to be read before the map changes, or the ability that the old cards granted would be
    // lost and couldn't be removed.
    const int before = GetCardAbility(grid / 3).first;
    if (card > 0)
        mPartnerCard[grid] = card;
    else
        mPartnerCard.erase(grid);
    const auto [now, level] = GetCardAbility(grid / 3);
    // Removed only if the group now grants another ability or none. If the id stays the same, the
    // update below just brings the new level.
    if (before != now && before > 0) RemoveAbilityInfo(before);
    if (now > 0) UpdateAbility(now, level);
    // Comes last, so that the stats are worked out from the abilities as they are now.
    UpdatePropertyChange();
}

int PartnerInfo::GetCardID(int group, int position) const {
    const PartnerCardData* data = cardRow(ConfigID(), group);
    // A missing row or a position outside the list gives -1, which is also what GetCards then
    // looks up.
    const bool known = data && position >= 0 && position < int(data->NeedCardList.size());
    return known ? data->NeedCardList[std::size_t(position)] : -1;
}
std::vector<int> PartnerInfo::GetCards(int group, int position) const {
    const std::vector<int>* cards = GameUtils::FindCardIDs(GetCardID(group, position));
    return cards ? *cards : std::vector<int>();
}
std::string PartnerInfo::GetCardIcon(int group, int position) const {
    const std::vector<int> cards = GetCards(group, position);
    // Several cards can fit one position; the first one's icon stands for all of them.
    const auto* item = cards.empty() ? nullptr : row<BagItemData>(cards.front());
    return item ? item->icon : std::string();
}

bool PartnerInfo::GetCardCanUp() const {
    if (!heroStore().IsPartnerCardOpen()) return false;
    for (int grid = 0; grid < 12; ++grid)
        if (GetCardCanUpByGrid(grid)) return true;
    return false;
}
bool PartnerInfo::GetCardCanUpByGrid(int grid) const {
    // Each further group needs one more star: grid 4 lies in group 1 and opens at 3 stars, grid 0
    // at 2.
    if (id <= 0 || grid / 3 >= Star() - 1) return false;
    const std::vector<ItemInfoPtr> cards = heroStore().GetPartnerCards(GetCardID(grid / 3, grid % 3));
    const int held = cardAt(mPartnerCard, grid);
    // For an empty grid any fitting card is an improvement.
    if (held <= 0) return !cards.empty();
    const auto* old = row<BagItemData>(held);
    return old && std::ranges::any_of(cards, [old](const ItemInfoPtr& card) {
               const int quality = int(card->Quality()), stars = card->Value();
               // A better quality must not cost stars. Against a held card of quality 3 and value
               // 2, quality 4 with value 2 counts, but quality 4 with value 1 doesn't.
               return (quality == old->quality && stars > old->value) ||
                      (quality > old->quality && stars >= old->value);
           });
}

}  // namespace game
