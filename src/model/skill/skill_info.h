// A skill card and its level.
#pragma once
#include <cstdint>
#include <string>

#include "model/fwd.h"
#include "model/hero/attribute_sets.h"
#include "model/hero/stat_kinds.h"

namespace NFMsg {
struct MsgSkill;
struct PmSkill;
}  // namespace NFMsg

namespace game {

struct SkillData;
struct SkillRankData;

class SkillInfo {
public:
    static SkillPtr NewSkillInfo(int configId, int level);  // none: there is no such skill
    static SkillPtr NewSkillInfo(const NFMsg::MsgSkill& msg);
    static SkillPtr NewSkillInfo(const NFMsg::PmSkill& msg);
    explicit SkillInfo(const SkillData& data, int level);

    const game::SkillData& SkillData() const { return *mSkillData; }
    int ConfigID() const, AssistSkillID() const, Class() const, InitCD() const, CD() const, MaxLevel() const;
    game::SkillType SkillType() const;
    CareerRace Career() const;
    std::string Atlas() const, Icon() const;
    std::vector<BuffType> LimitBuffs() const;  // who has one of them can't be its target
    const std::vector<int>& BuffLabelList() const;

    int Level() const { return mLevel; }
    int SkillLevel() const { return mLevel; }
    void SetLevel(int level);
    bool IsMaxLevel() const { return IsMaxLevel(*mSkillData, mLevel); }
    static bool IsMaxLevel(const game::SkillData& data, int level);

    // ---- of its level; 0 and nothing when the level has no row
    int CostMp() const, NextCostMp() const, Score() const, NeedGold() const;
    const std::vector<IntPair>&NeedItems() const, &NeedCondition() const;  // items and counts; heroes and stars
    AttributeView GetParamSet() const;                                     // for battle, by ParamType

    std::string Name() const, ClassName() const, TargetStr() const;
    std::string Des() const { return GetDes({}); }
    std::string GetDes(std::string_view color, std::string_view defaultColor = {}) const;
    static std::string GetDes(const game::SkillData& data, int level, std::string_view color,
                              std::string_view defaultColor = {});
    std::string GetBuffLabel(int textId, std::string_view color, std::string_view defaultColor = {}) const;

    // ---- in the pair mercenary run, where each hero has its own
    std::int64_t id = 0;
    void SetActor(std::int64_t partner, int place) { partnerID = partner, index = place; }
    std::int64_t PartnerID() const { return partnerID; }
    int Index() const { return index; }

private:
    const game::SkillData* mSkillData;
    const SkillRankData* mSkillRankData;
    std::int64_t partnerID = 0;
    int index = 0, mLevel = 0;
};

}  // namespace game
