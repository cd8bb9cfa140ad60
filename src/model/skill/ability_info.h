// A passive ability of a hero, a monster, an item or a rune suit.
#pragma once
#include <string>

#include "engine/base/handle.h"
#include "model/fwd.h"
#include "model/hero/attribute_sets.h"
#include "model/hero/stat_kinds.h"

namespace NFMsg {
struct MsgAbility;
struct PmAbility;
}  // namespace NFMsg

namespace game {

struct AbilityData;
struct AbilityRankData;
struct AbilityRankExData;

class AbilityInfo {
public:
    // None: there is no such ability. An owner may extend it, and its assisting abilities raise what it shows.
    static AbilityPtr NewAbilityInfo(int configId, int level, ActorInfo* owner = nullptr);
    static AbilityPtr NewAbilityInfo(const NFMsg::MsgAbility& msg, ActorInfo* owner);
    static AbilityPtr NewAbilityInfo(const NFMsg::PmAbility& msg);
    explicit AbilityInfo(const AbilityData& data, int level);

    std::int64_t id = 0;  // of the server; 0: made of a config id
    const AbilityData& Data() const { return *mAbilityData; }
    int ConfigId() const, AssistAbilityID() const, MaxLevel() const;
    game::AbilityType AbilityType() const;
    std::string Icon() const;
    const std::vector<int>& BuffLabel() const;
    bool IsUnique() const, IsInitialAbility() const, IsUpAbility() const;

    int Level() const { return mLevel; }
    void SetLevel(int level);
    bool IsMaxLevel() const { return Level() >= MaxLevel(); }
    const AbilityRankData* RankData() const { return mRankData; }  // of its level; none at level 0
    const AbilityRankData* GetRankData(int level) const;
    int NeedGold() const, NeedLevel() const, Score() const;  // for the next level; 0 without a row
    int GetLevelUpNeedGold(int level) const;
    bool IsAbilityEx() const { return mRankExData; }  // extended

    AttributeView attributeSet() const { return mAttributeSet; }  // what it gives its owner
    AttributeProtectSet ParamSet() const;                         // for battle
    int GetParam(ParamType type) const;                           // one of them
    void UpdateProperty();
    AbilityPtr AddProAbility() const;  // of its owner, when that raises this ability's chances

    std::string Name() const;
    std::string Des(std::string_view color = {}, std::string_view defaultColor = {}) const;
    std::string GetDes(const AbilityRankData& level, std::string_view color, std::string_view defaultColor = {}) const;
    std::string GetBuffLabel(int textId, std::string_view color, std::string_view defaultColor = {}) const;

    // ---- in the pair mercenary run
    void SetActor(std::int64_t partner, int place) { partnerID = partner, index = place; }
    std::int64_t PartnerID() const { return partnerID; }
    int Index() const { return index; }

private:
    friend struct AbilityFields;  // in its texts
    const AbilityData* mAbilityData;
    engine::Handle<ActorInfo> mActorInfo;
    const AbilityRankData* mRankData = nullptr;
    const AbilityRankExData* mRankExData = nullptr;
    AttributeProtectSet mAttributeSet;
    std::int64_t partnerID = 0;
    int index = 0, mLevel = 0;
};

}  // namespace game
