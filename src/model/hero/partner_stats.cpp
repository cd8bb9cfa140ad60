// A hero's stats and power: what its row, its growth, its gear and the player's collections give together.
#include "battle/engine/core/effect_ids.h"
#include "doors/kingdom.h"
#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/hero_store.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/item/rune_suit.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace game {

namespace {

using Sum = Korvane::AttributeProtectSet;

void add(Sum& sum, AttributeView stats) {
    for (const auto& [kind, value] : stats) sum.AddAttributeValue(PropertyType(kind), value);
}
void add(Sum& sum, int propertyId) { add(sum, GameUtils::GetPropertyAttributeSet(propertyId)); }
// Scales each stat of the row by itself before adding it, so what the sum already holds isn't
// touched by the rate.
void addPercent(Sum& sum, int propertyId, int rate) {
    for (const auto& [kind, value] : GameUtils::GetPropertyAttributeSet(propertyId))
        sum.AddAttributeValue(PropertyType(kind), Korvane::percent(value, rate));
}

// Serves the hero's own abilities and those of rune suits, so both follow one rule about forms.
void addAbilities(Sum& sum, const std::vector<AbilityPtr>& abilities, PropertySetType form) {
    for (const AbilityPtr& ability : abilities) {
        const AbilityType type = ability->AbilityType();
        // The first gives its stats in some rounds of a battle only, the second to the transformed form.
        if (type == AbilityType::TurnProperty || (type == AbilityType::LongBao && form == PropertySetType::normal))
            continue;
        add(sum, ability->attributeSet());
    }
}

// The reached levels of the kingdom's technologies for a career.
template <class Use> void eachTechnology(int career, Use use) {
    // The ids below are built from the career, so one outside 1 to 19 has no technologies. Career
    // 3 walks 301 to 316.
    if (career < 1 || career > 19) return;
    for (int technology = career * 100 + 1; technology <= career * 100 + 16; ++technology) {
        const int level = Door::KingdomTechLevel(technology);
        // Technology 301 at level 5 reads row 30105. A level of 0 and a missing row are both
        // passed over silently.
        const auto* rank = level > 0 ? row<KingdomTechRankData>(technology * 100 + level) : nullptr;
        if (rank) use(*rank);
    }
}

// Stats and score both find awakenings through here, so they read the same rows. Hero 12 with slot
// 3 awakened reads row 1203.
template <class Use> void eachAwakening(const PartnerInfo& hero, Use use) {
    if (hero.AwakeFlag() <= 0) return;
    for (int slot = 0; slot < PartnerInfo::awakeSlots; ++slot)
        if (const auto* awake = hero.IsAwaken(slot) ? row<PartnerAwakeData>(hero.ConfigID() * 100 + slot) : nullptr)
            use(*awake);
}

}  // namespace

// Does nothing until mInitFinsh is set. After that the base class goes first, so listeners of
// mAttributeFrameAction run once its part is done.
void PartnerInfo::UpdatePropertyChange() {
    if (!mInitFinsh) return;
    ActorInfo::UpdatePropertyChange();
    mAttributeFrameAction.FireAction();
}

// Sorts every source into one of three sums: base for the row, growth, stars and steps, extra for
// what is added to the hero, cloth for its look. The place decides which sources count. It only
// adds, so whatever the sets hold on entry stays in the result.
void PartnerInfo::OnPropertyChange(PropertySetType form, ActorPropertySet& sets) const {
    // Bound by position: the order of the members in ActorPropertySet decides which sum is which.
    auto& [base, extra, cloth] = sets;
    const PartnerData& data = *mPartnerData;
    const PartnerPlace place = Place();
    const int level = Level(), step = PartnerProgress();

    // This place has its own row and growth and takes no stars, fates, cards, awakenings or
    // technologies. Abilities, gear and clothes further down still count.
    if (place == PartnerPlace::pair_mercenary) {
        add(base, data.pmPropertyID);
        if (level > 0)
            if (const auto* growth = expectedRow<PairMercenarySkillData>(level))
                addPercent(base, data.pmlevelProperty, growth->attrLevel);
    } else {
        add(base, data.propertyID);
        // The row alone is level 1, so growth counts the levels gained: level 31 gives a rate of
        // 30. A mercenary takes its rate from the row of the level below instead, level 10 from
        // row 9, and a missing row leaves it at 0.
        if (level > 1) {
            int growth = level - 1;
            if (place == PartnerPlace::mercenary) {
                const auto* before = expectedRow<PartnerLevelData>(level - 1);
                growth = before ? before->mercenaryUp : 0;
            }
            addPercent(base, data.levelProperty, growth);
        }
        if (!inEndlessRun()) {
            // Each star adds its own entry on top of the earlier ones. With 5 stars and a list of
            // 3, the three entries are added and the rest is ignored.
            for (int star = 0; star < std::min(Star(), int(data.protectStarProperty.size())); ++star)
                add(base, data.protectStarProperty[std::size_t(star)]);
            if (place != PartnerPlace::fungame)
                for (const FatePtr& fate : GetFates()) add(extra, fate->GetAttributeSet());
        }
        for (const auto& [grid, card] : mPartnerCard)
            if (const auto* item = row<BagItemData>(card)) add(extra, item->propertyID);
        // Only awakenings of type 0 give stats here, and their configID is then the id of a
        // property row. The capture makes a plain reference of the structured binding, which not
        // every compiler lets a lambda capture directly.
        eachAwakening(*this, [&extra = extra](const PartnerAwakeData& awake) {
            if (awake.type == 0) add(extra, awake.configID);
        });
        if (place == PartnerPlace::normal)
            eachTechnology(Career(), [&extra = extra](const KingdomTechRankData& rank) { add(extra, rank.property); });
    }

    addAbilities(extra, GetAbilityInfoList(), form);

    if (place == PartnerPlace::normal) {
        const int steps[] = {data.upProperty, data.up2Property, data.up3Property};
        // Steps add up: at step 2 both upProperty and up2Property count. The cap of 3 keeps the
        // index inside the array.
        for (int i = 0; i < std::min(step, 3); ++i) add(base, steps[i]);
        // Runes are looked up by the hero's own id, so a hero without one, below 1, skips the
        // store.
        if (id >= 1) {
            const std::vector<RunePtr> runes = heroStore().GetRunesByPartner(id);
            for (const RunePtr& rune : runes) add(extra, rune->PropertyList());
            addAbilities(extra, GetRuneSuit(runes), form);
        }
    } else if (place == PartnerPlace::fungame && step == 1) {
        add(base, data.upProperty);
    }

    // Filled for mercenaries only, with the config ids of the gear met so far. Of two equal pieces
    // the first in the order of mDicEquip counts, with its own levels.
    std::vector<int> counted;
    for (const auto& [slot, equip] : mDicEquip) {
        // In a run, a second piece of the same kind adds nothing.
        if (place == PartnerPlace::mercenary) {
            if (std::ranges::count(counted, equip->ConfigId())) continue;
            counted.push_back(equip->ConfigId());
        }
        // The piece keeps this sum ready, with its forge and up levels included, so nothing of
        // them may be added here again.
        add(extra, equip->GetProperty());
    }
    if (const auto* clothes = row<PartnerClothesData>(Cloth())) add(cloth, clothes->propertyID);
}

// Compares the stats that windows list with the values last announced, and reports each difference
// with its old and new value.
void PartnerInfo::OnUpdateShowProperty() {
    for (const PropertyNameData& stat : LoaderManager::Instance->GetAllConfigData<PropertyNameData>()) {
        if (stat.show <= 0) continue;
        const auto kind = PropertyType(stat.kind);
        const int old = mLastAttributeSet.GetAttributeValue(kind), now = GetProperty(kind);
        if (now == old) continue;
        // Stored before the action fires, so a listener that leads back here finds this stat up to
        // date and doesn't get the same change twice.
        mLastAttributeSet.SetAttributeValue(kind, now);
        actionPropertyChange(*this, kind, old, now);
    }
}

AttributeView PartnerInfo::GetGorwSet() const {
    return GameUtils::GetPropertyAttributeSet(mPartnerData->levelProperty);
}

// ---- power

int PartnerInfo::byQuality(const std::vector<int>& list, const char* table, int id) const {
    // Quality counts from 1 and the list from 0: quality 3 reads entry 2. A quality outside the
    // list is reported as a missing row and scores 0.
    const int index = Quality() - 1;
    if (index >= 0 && index < int(list.size())) return list[std::size_t(index)];
    missingRow(table, id);
    return 0;
}

// Adds up the score afresh on every call, from the same kinds of sources as the stats but from
// their score columns.
int PartnerInfo::GetScore() const {
    const PartnerData& data = *mPartnerData;
    const int step = PartnerProgress();
    int score = 0;
    // Generic because level and star rows are different types; both carry a list of scores by
    // quality. A missing row adds nothing.
    const auto grown = [&](const auto* row) {
        if (row) score += byQuality(row->protectScore, row->wireType.id, row->id);
    };
    grown(expectedRow<PartnerLevelData>(Level()));
    grown(expectedRow<PartnerStarData>(Star()));
    const int steps[] = {data.upScore, data.up2Score, data.up3Score};
    for (int i = 0; i < std::min(step, 3); ++i) score += steps[i];

    for (const auto& [grid, card] : mPartnerCard)
        if (const auto* item = row<BagItemData>(card)) score += item->score;

    // An ability named by the hero's row scores only if the hero has it, since GetAbilityInfo must
    // return one.
    const auto ability = [&](int configId) {
        if (const AbilityPtr held = configId > 0 ? GetAbilityInfo(configId) : nullptr) score += held->Score();
    };
    for (const int configId : data.protectAbilitys) ability(configId);
    if (step >= 1) ability(data.upAbility);
    if (step >= 2) ability(data.up2Ability);
    for (const int configId : data.protectSkills)
        if (const SkillPtr skill = heroStore().GetSkillInfo(configId)) score += skill->Score();

    for (const auto& [slot, equip] : mDicEquip) score += equip->GetScore();
    for (const FatePtr& fate : GetFates()) score += fate->GetScore();
    eachTechnology(Career(), [&score](const KingdomTechRankData& rank) { score += rank.score; });
    eachAwakening(*this, [&score](const PartnerAwakeData& awake) { score += awake.score; });
    return id < 1 ? score : score + GetRuneScore(heroStore().GetRunesByPartner(id));
}

}  // namespace game
