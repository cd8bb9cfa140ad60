// The player's cards in the running battle, and the choice of a target while one is dragged out of the hand.
// Why a card may not be played: hand/skill_use_rules.h.
#pragma once
#include <memory>

#include "battle/engine/core/ids.h"
#include "battle/play/screen/fwd.h"
#include "engine/base/handle.h"

namespace engine {
class Object;
}

namespace game {

struct BattleSkillInst {
    BattleSkillInst() = default;
    explicit BattleSkillInst(const NFMsg::MsgKorSkill& record);
    std::int64_t ID = 0;
    int ConfigID = 0;
    std::int64_t ActorID = 0;  // 0: a card of the side
    int State = 0;             // KorSkillFlag bits
    int MpEx = 0;              // added to its cost
    bool HasFlag(Korvane::KorSkillFlag flag) const { return State & int(flag); }
};

// What a card may be played on.
struct BattleSkillSelectInfo {
    enum class SelectType { None = 0, Actor = 1, Position = 2, Field = 3, ActorPosition = 4 };
    SelectType selectType = SelectType::None;
    std::vector<engine::Handle<BattleActor>> selectActors;
    std::vector<engine::Handle<engine::Object>> selectPos;  // the points of cells
    bool IsSelectPosition() const {
        return selectType == SelectType::Position || selectType == SelectType::ActorPosition;
    }
};

class BattleSkillCtr {
public:
    static BattleSkillCtr& GetInst();
    BattleSkillCtr();
    ~BattleSkillCtr();

    // ---- the cards, in the order they came
    BattleSkills Init(const std::vector<NFMsg::MsgKorSkill>& records);
    void AddSkill(const std::vector<NFMsg::MsgKorSkill>& records);  // a held one that goes back leaves the hand at once
    // The cards as they are now. One that is destroyed is told once more, and no longer held.
    BattleSkills ChangeSkillState(const std::vector<NFMsg::MsgKorSkill>& records);
    const BattleSkills& GetAllSkillInst() const { return allSkill; }
    const BattleSkillInst* GetSkillInst(std::int64_t id) const;
    bool RemoveSkill(std::int64_t id);
    bool RemoveSkill(std::int64_t id, BattleSkillInst& removed);
    void Clear();

    // ---- choosing a target
    void Select(const SkillData& skill, int career, std::int64_t actorID);
    void CancelSelect();
    void OnSelectActor(BattleActor* actor);  // the finger rests on it; none: on nobody
    bool OnSelectPosition(int pos);          // false: the card can't go there
    static bool ShowSkillPreviewArrow(const SkillData& skill);
    static BattleSkillSelectInfo FindSelect(Korvane::SkillTargetType targetType, const SkillData& skill);
    bool IsSelecting() const { return currSelect != nullptr; }

private:
    static void Highlight(const BattleSkillSelectInfo& info, bool on);
    BattleSkillInst& hold(const BattleSkillInst& card);

    std::unique_ptr<BattleSkillSelectInfo> currSelect;
    std::unique_ptr<BattleSkillPreviewBase> preview;
    BattleSkills allSkill;
};

}  // namespace game
