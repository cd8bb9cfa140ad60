/*
 * Turns records and config ids into heroes and keeps what depends on a hero's attributes in step
 * with them. A factory looks up the hero's row first, gives none without it, and then fills in
 * attributes and model. Attribute changes arrive in OnAttributeChange, which grants abilities,
 * swaps the model and has the stats worked out again. A full record is applied behind a flag and
 * followed by one update of the stats. Equipment is stored first, then counted in the stats, and
 * only then announced to listeners.
 */
#include "model/hero/partner_info.h"

#include "doors/mercenary.h"
#include "engine/base/log.h"
#include "model/hero/stat_texts.h"
#include "model/hero_store.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "schema/common.wire.h"
#include "schema/goddess.wire.h"
#include "schema/hero.wire.h"
#include "schema/mercenary.wire.h"
#include "schema/pair_run.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"

namespace game {

// ---- making one

static const PartnerData* heroRow(int configId) {
    // The error is logged here, so the factories need only return none.
    const auto* found = row<PartnerData>(configId);
    if (!found) engine::error("Can not find the PartnerData id = ", configId);
    return found;
}

// The row is kept by pointer, so the table must outlive the hero.
PartnerInfo::PartnerInfo(std::int64_t id, const PartnerData& data, PartnerPlace place)
    : mPartnerPlace(place), mPartnerData(&data) {
    this->id = id;
}

PartnerPtr PartnerInfo::NewPartnerInfo(std::int64_t id, int configId, PartnerPlace place) {
    const PartnerData* data = heroRow(configId);
    if (!data) return {};
    const auto made = std::make_shared<PartnerInfo>(id, *data, place);
    // Starts from the lowest level and star with the usual model; callers that want more, such as
    // GrownTo, raise it afterwards.
    made->SetLevel(1);
    made->SetStar(1);
    made->InitActorInfo(data->modelID);
    return made;
}
PartnerPtr PartnerInfo::NewPartnerInfo(const NFMsg::MsgPartner& msg, PartnerPlace place) {
    const PartnerData* data = heroRow(msg.configID);
    if (!data) return {};
    const auto made = std::make_shared<PartnerInfo>(msg.id, *data, place);
    // This also chooses the model by the look in the record, so InitActorInfo is not called here
    // again.
    made->UpdateMsg(msg);
    return made;
}
PartnerPtr PartnerInfo::NewPartnerInfo(const NFMsg::MsgFriendPartner& msg, PartnerPlace place) {
    const PartnerData* data = heroRow(msg.configID);
    if (!data) return {};
    const auto made = std::make_shared<PartnerInfo>(msg.id, *data, place);
    made->SetLevel(msg.level);
    // The level carries the advancement in its thousands: 2075 is level 75 after two steps.
    // Level() strips them, and the step is kept as an attribute of its own.
    made->SetPartnerProgress(msg.level / 1000);
    made->SetStar(msg.star);
    made->playerName = msg.playerName;
    made->canUse = !msg.canUse;
    made->SetCloth(msg.cloth);
    made->InitActorInfo(made->clothModel(msg.cloth));
    return made;
}
PartnerPtr PartnerInfo::NewPartnerInfo(const NFMsg::PmPartner& msg, PartnerPlace place) {
    const PartnerData* data = heroRow(msg.configid);
    if (!data) return {};
    const auto made = std::make_shared<PartnerInfo>(msg.id, *data, place);
    made->UpdateMsg(msg);
    // UpdateMsg for this kind of record does not call InitActorInfo, so it is done here, with the
    // usual model.
    made->InitActorInfo(data->modelID);
    return made;
}
PartnerPtr PartnerInfo::NewPartnerInfo(const NFMsg::MsgMercenaryParnter& msg) {
    const PartnerData* data = heroRow(msg.configID);
    if (!data) return {};
    // With id 0 the hero takes no part in growth: GetLevelCanUp and CanFateUp refuse it.
    const auto made = std::make_shared<PartnerInfo>(0, *data, PartnerPlace::normal);
    made->SetLevel(msg.level);
    // The look comes from the hero store and not from the record, and must be set before the model
    // is chosen by it.
    made->SetCloth(heroStore().GetParnterCloth(msg.configID));
    made->InitActorInfo(made->clothModel(made->Cloth()));
    for (const NFMsg::MsgEquip& equip : msg.equips)
        made->SetEquip(EquipItemInfo::NewEquipItemInfo(equip.configID), equip.pos);
    return made;
}
PartnerPtr PartnerInfo::NewConfigPartner(int configID, int star) {
    PartnerPtr made = NewPartnerInfo(0, configID);
    if (!made) return {};
    made->SetStar(star);
    made->MaxHp();  // works the stats out: they are shown without those of the abilities
    for (const int ability : made->InitAbility()) made->AddAbilityInfo(AbilityInfo::NewAbilityInfo(ability, 1));
    return made;
}
PartnerPtr PartnerInfo::GrownTo(int level, int progress) const {
    // Only the star is taken over from this hero; equipment, cards and look stay behind. The step
    // is passed separately because setting a level does not set it.
    PartnerPtr grown = NewPartnerInfo(0, ConfigID());
    grown->SetStar(Star());
    grown->SetLevel(level);
    grown->SetPartnerProgress(progress);
    return grown;
}

// ---- records

void PartnerInfo::UpdateMsg(const NFMsg::MsgPartner& msg) {
    {
        // Lowers the flag for this block and raises it again however the block is left, even by an
        // exception. Meanwhile OnAttributeChange opens no awakening slots, as the loop below goes
        // through all of them.
        struct Applying {
            bool& finished;
            explicit Applying(bool& flag) : finished(flag) { finished = false; }
            ~Applying() { finished = true; }
        } applying(mInitFinsh);

        SetExp(msg.exp);
        SetLevel(msg.level);  // before the step: what an advancement grants depends on the old one
        SetPartnerProgress(msg.level / 1000);
        SetStar(msg.star);
        SetFormation(msg.formation);
        SetExplore(msg.explore_team_count);
        LvRewardStates = msg.lv_reward;
        StarRewardStates = msg.star_reward;
        SetEndlessJourneyPos(msg.endless_journey_pos);
        SetAwakeFlag(msg.awake_flag);
        for (const NFMsg::MsgAbility& ability : msg.ability) UpdateAbilityMsg(ability);
        for (const NFMsg::MsgPartnerCard& card : msg.partnercards) SetPartnerCard(card.grid, card.configid);
        for (int slot = 0; slot < awakeSlots; ++slot)
            if (IsAwaken(slot)) OpenAwake(ConfigID() * 100 + slot);
        // In a run it looks like the player's own hero.
        SetCloth(Place() == PartnerPlace::mercenary ? heroStore().GetParnterCloth(ConfigID()) : msg.cloth);
        // Needs the look that was set just above.
        InitActorInfo(clothModel(Cloth()));
    }
    // Stands outside the block so that the flag is up again and the stats are worked out from the
    // complete record.
    UpdatePropertyChange();
}

// Grid levels are added or overwritten and never erased, so a place that the record leaves out
// keeps its earlier level.
void PartnerInfo::UpdateMsg(const NFMsg::PmPartner& msg) {
    SetLevel(msg.level);
    SetFormation(msg.pos);
    for (const NFMsg::PmAbilityGird& grid : msg.abilityGirds) mDicAbilityGrid[grid.index] = grid.level;
    for (const NFMsg::PmSkillGird& grid : msg.skillGirds) mDicSkillGrid[grid.index] = grid.level;
    // An unknown id is logged and leaves the old row and model as they were.
    if (const PartnerData* data = heroRow(msg.configid)) {  // the first upgrade makes it another hero
        mPartnerData = data;
        InitModelInfo(data->modelID);
    }
    UpdatePropertyChange();
}

void PartnerInfo::UpdateGoddess(const NFMsg::MsgGoddessPartner& msg) {
    SetGoddessHp(msg.HP);
    SetGoddessFlag(msg.flag);
    SetGoddessTeam(msg.team);
}

// The states replace the whole mask of one kind, so they must be the complete set and not just the
// newest bit. Another type changes nothing.
void PartnerInfo::UpdateRewardStates(const NFMsg::ReceivePartnerGrowRewardAck& msg) {
    if (msg.rewardType == int(PartnerGrowRewardPageType::star)) StarRewardStates = msg.adoptStates;
    if (msg.rewardType == int(PartnerGrowRewardPageType::level)) LvRewardStates = msg.adoptStates;
}

// ---- what it is

int PartnerInfo::ConfigID() const { return mPartnerData->id; }
int PartnerInfo::Quality() const { return mPartnerData->quality; }
int PartnerInfo::ChangeModel() const { return mPartnerData->changeModelID; }
int PartnerInfo::Contract() const { return mPartnerData->partnerContract; }
int PartnerInfo::ExploreHP() const { return mPartnerData->exploreHp; }
int PartnerInfo::StoryID() const { return mPartnerData->storyID; }
bool PartnerInfo::Ignore() const { return mPartnerData->ignore == 1; }
int PartnerInfo::CanQiyuan() const { return mPartnerData->canQiyuan; }
std::string PartnerInfo::TextureName() const { return mPartnerData->texture; }
std::string PartnerInfo::QualityIcon() const { return engine::join("txk-", Quality()); }
std::string PartnerInfo::UpQualityIcon() const {
    // The first step has no digit in its name: quality 4 gives jjpzk-04 at step 1 and jjpzk2-04 at
    // step 2.
    const int step = PartnerProgress();
    return step < 1 ? "" : engine::join(step == 1 ? "jjpzk" : engine::join("jjpzk", step), "-0", Quality());
}
const std::vector<int>& PartnerInfo::InitAbility() const { return mPartnerData->protectAbilitys; }
const std::vector<int>& PartnerInfo::FateList() const { return mPartnerData->protectFates; }
const std::vector<int>& PartnerInfo::StarProperty() const { return mPartnerData->protectStarProperty; }
const std::vector<int>& PartnerInfo::InitEquips() const { return mPartnerData->protectEquips; }
const std::vector<int>& PartnerInfo::ClothesList() const { return mPartnerData->protectClothes; }

int PartnerInfo::clothModel(int cloth) const {
    // Both an absent look and an unknown one end at the usual model, so callers need no test of
    // their own; only the unknown one is logged.
    if (cloth < 1) return mPartnerData->modelID;
    if (const auto* clothes = row<PartnerClothesData>(cloth)) return clothes->modelID;
    engine::error("can not find PartnerCloth id = ", cloth);
    return mPartnerData->modelID;
}

// ---- changes

void PartnerInfo::OnInit() {
    // The callback holds a plain pointer to this hero and must not run once the hero is gone.
    mAttributeFrameAction.mianAction = [this] { OnUpdateShowProperty(); };
}

void PartnerInfo::OnAttributeChange(AttributeName name, int old, int now) {
    switch (name) {
        case AttributeName::level: {
            // Here the level decides how strong the row's abilities are: positions 0, 2 and so on
            // take abilityf, positions 1, 3 and so on take abilitys. A level without a row leaves
            // them alone.
            if (inEndlessRun())
                if (const auto* levels = row<PartnerInfinityLevelData>(Level()))
                    for (std::size_t i = 0; i < InitAbility().size(); ++i)
                        UpdateAbility(InitAbility()[i], i % 2 ? levels->abilitys : levels->abilityf);
            // True only when exactly one step was taken: 60 to 1060 grants the ability at level 1,
            // and 1070 to 2070 at level 2. From 1061 to 1062 the thousands stay the same, so
            // nothing is granted. ProgressAbility() must still see the old step, so the level has
            // to change before the step does.
            const int step = now / 1000;
            if (old / 1000 == step - 1 && (step == 1 || step == 2) && ProgressAbility() > 0)
                UpdateAbility(ProgressAbility(), step);
            UpdatePropertyChange();
            break;
        }
        case AttributeName::awake_flag:
            // Picks the bits that have just been set: from 1 to 5 only bit 2 is new, so only slot
            // 2 is opened. A bit that is cleared takes no ability back here.
            for (int slot = 0; slot < awakeSlots && mInitFinsh; ++slot)
                if (now & ~old & 1 << slot) OpenAwake(ConfigID() * 100 + slot);
            UpdatePropertyChange();
            break;
        // The model is swapped first, then the stats are worked out as for a star or a step.
        case AttributeName::partner_cloth: InitModelInfo(clothModel(now)); [[fallthrough]];
        case AttributeName::star:
        case AttributeName::up_level: UpdatePropertyChange(); break;
        default: break;
    }
    // The base class is told of every attribute, also those that the switch passes over, and only
    // after the updates above.
    ActorInfo::OnAttributeChange(name, old, now);
}

// The place is tested too, so the player's own heroes keep their ability levels while an endless
// run is on.
bool PartnerInfo::inEndlessRun() const { return Place() == PartnerPlace::mercenary && Door::IsMercenaryRunEndless(); }

void PartnerInfo::OpenAwake(int awakeConfigId) {
    constexpr int ability = 1;  // stats and skills count by themselves
    // The key is the hero's config id times 100 plus the slot. A slot without a row, or of another
    // type, is passed over without an error.
    const auto* awake = row<PartnerAwakeData>(awakeConfigId);
    if (awake && awake->type == ability) UpdateAbility(awake->configID, 1);
}

// ---- equipment

EquipPtr PartnerInfo::GetEquip(int slot) const {
    const auto found = mDicEquip.find(slot);
    return found == mDicEquip.end() ? nullptr : found->second;
}
void PartnerInfo::SetEquip(const EquipPtr& item, int slot) {
    // This copy keeps the old item alive while its entry in the map is replaced.
    const EquipPtr old = GetEquip(slot);
    // Putting on what is already there costs no update and calls no listener.
    if (old == item) return;
    // The item may have moved to another hero by now; its link is cleared only if it still points
    // here, or that hero would lose it.
    if (old && old->partnerInfo == this) old->partnerInfo = nullptr;
    if (item) {
        item->partnerInfo = this;
        mDicEquip[slot] = item;
    } else {
        // An empty slot has no entry at all, so whoever walks GetEquips() meets no null items.
        mDicEquip.erase(slot);
    }
    // Must come before the listeners are called, so that they find the change already counted.
    UpdateEquipProperty();
    actionPartnerEquipChange(*this, slot);
}
void PartnerInfo::RemoveEquip(const EquipPtr& item, int slot) {
    // Asks for the very same item, so a late removal can't take off what has replaced it.
    if (item && GetEquip(slot) == item) SetEquip(nullptr, slot);
}
void PartnerInfo::UpdateEquipProperty() {
    UpdateAbilityProperty();
    UpdatePropertyChange();
}

// ---- the pair mercenary run

static int gridLevel(const std::map<int, int>& grids, int index, int hero, const char* what) {
    // A place that is not in the map is logged and counts as level 0; the lookup does not add it.
    const auto found = grids.find(index);
    if (found != grids.end()) return found->second;
    engine::error("!", what, ".ContainsKey(_index) partner = ", hero, " _index = ", index);
    return 0;
}
int PartnerInfo::GetPmAbilityLevel(int index) const {
    return gridLevel(mDicAbilityGrid, index, ConfigID(), "mDicAbility");
}
int PartnerInfo::GetPmSkillLevel(int index) const { return gridLevel(mDicSkillGrid, index, ConfigID(), "mDicSkill"); }

// Listeners hear of a place by an attribute that such heroes don't use.
void PartnerInfo::UpdatePmAbilityGird(const NFMsg::PmAbilityGird& msg) {
    mDicAbilityGrid[msg.index] = msg.level;
    // An ability's level counts in the stats, so they are updated before listeners hear of it; a
    // skill's level below needs no such update.
    UpdatePropertyChange();
    // Both values are the place and not hit points. The switch has no case for this name, so it
    // goes straight to the base class. Skills use mp, which lets listeners tell the two grids
    // apart.
    OnAttributeChange(AttributeName::hp, msg.index, msg.index);
}
void PartnerInfo::UpdatePmSkillGird(const NFMsg::PmSkillGird& msg) {
    mDicSkillGrid[msg.index] = msg.level;
    OnAttributeChange(AttributeName::mp, msg.index, msg.index);
}

int PartnerInfo::GetDropMercenaryCoin(const MercenaryData& run) const {
    // Starts at 1, so that a hero of level 1 still pays one share. The present level is left out
    // of the sum: with 10 and 20 in rows 1 and 2, a hero of level 3 comes to 31.
    int paid = 1;
    for (int level = 1; level < Level(); ++level)
        if (const auto* data = row<PartnerLevelData>(level)) paid += data->mercenaryExp;
    // The sum is multiplied by the run's currency entry for the hero's quality.
    return paid * byQuality(run.protectReturnTravelCurrency, run.wireType.id, run.id);
}

}  // namespace game
