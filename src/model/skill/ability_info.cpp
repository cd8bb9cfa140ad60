#include "model/skill/ability_info.h"

#include "engine/base/log.h"
#include "model/hero/actor_info.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "schema/common.wire.h"
#include "schema/pair_run.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

AbilityPtr AbilityInfo::NewAbilityInfo(int configId, int level, ActorInfo* owner) {
    const auto* data = row<AbilityData>(configId);
    if (!data) {
        engine::error("Can not find AbilityInfo id = ", configId);
        return {};
    }
    const auto made = std::make_shared<AbilityInfo>(*data, level);
    // Its owner may still be in the making: what an extended ability adds comes with the next update.
    made->mActorInfo = owner;
    return made;
}
AbilityPtr AbilityInfo::NewAbilityInfo(const NFMsg::MsgAbility& msg, ActorInfo* owner) {
    AbilityPtr made = NewAbilityInfo(msg.configID, msg.level, owner);
    if (made) made->id = msg.id;
    return made;
}
AbilityPtr AbilityInfo::NewAbilityInfo(const NFMsg::PmAbility& msg) {
    AbilityPtr made = NewAbilityInfo(msg.configid, 1);
    if (made) {
        made->id = msg.id;
        made->SetActor(msg.partnerid, msg.index);
    }
    return made;
}
AbilityInfo::AbilityInfo(const AbilityData& data, int level) : mAbilityData(&data) { SetLevel(level); }

int AbilityInfo::ConfigId() const { return mAbilityData->id; }
int AbilityInfo::AssistAbilityID() const { return mAbilityData->assistAbilityID; }
int AbilityInfo::MaxLevel() const { return mAbilityData->maxLevel; }
AbilityType AbilityInfo::AbilityType() const { return game::AbilityType(mAbilityData->abilityType); }
std::string AbilityInfo::Icon() const { return mAbilityData->icon; }
const std::vector<int>& AbilityInfo::BuffLabel() const { return mAbilityData->buffLabelList; }
bool AbilityInfo::IsUnique() const { return mAbilityData->isUnique > 0; }
bool AbilityInfo::IsInitialAbility() const { return mAbilityData->isInitialAbility > 0; }
bool AbilityInfo::IsUpAbility() const { return mAbilityData->isUpAbility > 0; }

void AbilityInfo::SetLevel(int level) {
    constexpr int mostRanks = 100;  // the tables have room for so many; an ability goes through all up to its own
    level = std::clamp(level, 0, mostRanks - 1);
    if (level == mLevel) return;
    mLevel = level;
    mRankData = GetRankData(level);
    UpdateProperty();
}

const AbilityRankData* AbilityInfo::GetRankData(int level) const {
    const auto* found = row<AbilityRankData>(ConfigId() * 100 + level);
    if (!found) engine::error("Ability ID = ", ConfigId(), " Can not find the level = ", level);
    return found;
}
int AbilityInfo::NeedGold() const { return mRankData ? mRankData->needGold : 0; }
int AbilityInfo::NeedLevel() const { return mRankData ? mRankData->needLevel : 0; }
int AbilityInfo::Score() const { return mRankData ? mRankData->score : 0; }
int AbilityInfo::GetLevelUpNeedGold(int level) const {
    const auto* rank = GetRankData(level);
    return rank ? rank->needGold : 0;
}

void AbilityInfo::UpdateProperty() {
    mAttributeSet.SetAttributeProtectSet(GameUtils::GetPropertyAttributeSet(mRankData ? mRankData->propertyParam : 0));
    mRankExData = mRankData && mActorInfo && mActorInfo->HasExAability()
                      ? row<AbilityRankExData>(ConfigId() * 100 + mLevel)
                      : nullptr;
    if (mRankExData)
        mAttributeSet.AddAttributeProtectSet(GameUtils::GetPropertyAttributeSet(mRankExData->propertyParam));
}

AttributeProtectSet AbilityInfo::ParamSet() const {
    AttributeProtectSet all;
    if (mRankData) all.SetAttributeProtectSet(mRankData->protectSet);
    if (mRankExData) {
        all.AddAttributeProtectSet(mRankExData->protectSet);
        // An extended buff takes the place of the usual one.
        if (mRankExData->buffParam) all.SetAttributeValue(ParamType::buffParam, mRankExData->buffParam);
    }
    return all;
}
int AbilityInfo::GetParam(ParamType type) const { return ParamSet().GetAttributeValue(type); }

AbilityPtr AbilityInfo::AddProAbility() const {
    if (!mActorInfo) return {};
    for (const AbilityAoeData& aoe : LoaderManager::Instance->GetAllConfigData<AbilityAoeData>())
        if (aoe.abilityid == ConfigId()) return mActorInfo->AddProAbility();
    return {};
}

}  // namespace game
