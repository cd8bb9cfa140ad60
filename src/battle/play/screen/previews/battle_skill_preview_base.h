// What the field shows while a card is dragged over it. A preview lives for one drag and only draws:
// InitSelect, SelectAll, then whom or what the finger rests on, and at last HideAll.
#pragma once

#include "battle/play/field/battle_field.h"
#include "battle/play/screen/battle_skill_ctr.h"
#include "battle/play/screen/indicators/arrow_renderers.h"

namespace game {

// The numbers stand in the rows of skill actions.
enum class SkillPreviewType {
    None = 0,
    DefaultTarget = 1,
    DefaultDefense = 2,
    AttackLine = 3,
    FarthestTarget = 4,
    LineFrist = 5,
    ThunderArea = 6,
    OtherCenterAndDefense = 7,
    LinkCenter = 8,
    ColumnCenter = 9,
    HealTarget = 10,
    RoundAttack = 11,
    AnyEnemy = 12,
    MinimumHP = 13,
    BackFarFromEnemy = 14,
    AttackLineHasSoldier = 15,
    FrontSoldierBackFarPos = 16,
    SoldierPosition = 17,
    Self = 100,
    OtherCenterPos = 101,
    OtherAllActor = 102,
    SectorTarget = 103,
    Position = 104,
    AttackTargetGrid = 105,
    TargetPosTargetActor = 106,
    JianRenPreview = 107,
    TargetEmptyPositionPreview = 108,
};

// By itself it shows only the ring under the fighter that the finger rests on.
class BattleSkillPreviewBase {
public:
    static std::unique_ptr<BattleSkillPreviewBase> Get(const SkillData& skill, int career, std::int64_t actorID);
    static SkillPreviewType GetSkillPreviewType(const SkillData& skill);
    static SkillPreviewType GetPreviewType(int skillType);  // where the action's row names none
    virtual ~BattleSkillPreviewBase() = default;

    void InitSelect(const BattleSkillSelectInfo& info) { selectInfo = info; }
    virtual void SelectAll() {}
    void OnSelectActor(BattleActor* actor);          // none: the finger has left it
    virtual bool OnSelectPos(int) { return false; }  // whether the card can go on this cell; -1: none
    void HideAll();                                  // takes off all that it has drawn

    // Who really plays the card, where that isn't the fighter it is dropped on.
    virtual BattleActor* RealUser() const { return nullptr; }
    static void ModifyActorArrowPoint(engine::Vec3& begin, engine::Vec3& end);

protected:
    using Ring = BattleField::FieldHLType;
    static constexpr Ring plain = Ring::eff_batring03, red = Ring::eff_batring03_red,
                          arrowRing = Ring::eff_batring_arrow01, square = Ring::eff_batring3x3_S1;

    virtual bool IsShowHover() const { return true; }
    virtual bool TellsWhoIsHovered() const { return true; }
    virtual void SelectActor(BattleActor&) {}
    virtual void UnSelectActor(BattleActor&) {}
    BattleActors candidatesOnField() const;
    bool isCandidateCell(int pos) const;

    // ---- rings. Whatever is no cell of the field is passed over.
    void ring(Ring kind, engine::Object* point, bool on);
    void ring(Ring kind, int pos, bool on = true);
    void swapRing(int pos, Ring from, Ring to);
    void ringsOff(Ring kind);

    // ---- arrows. They start red, and belong to a fighter whose hovering may colour them.
    void GetActorArrow(const BattleActor& of, const BattleActor& from, const BattleActor& to);
    void GetActorToPosArrow(const BattleActor& from, engine::Vec3 to);
    void GetFieldArrow(const BattleActor& from, engine::Vec3 direction);  // to the border
    void colorArrows(const BattleActor& of, bool hovered);
    void OrderArrow();  // the farther over the nearer
    void RevertArrows();

private:
    void addArrow(const BattleActor& of, engine::Vec3 begin, engine::Vec3 end);
    void hover(BattleActor& actor, bool on);

    BattleSkillSelectInfo selectInfo;
    engine::Handle<BattleActor> currSelect;
    std::vector<std::pair<Ring, engine::Handle<engine::Object>>> rings_;
    std::vector<std::pair<std::int64_t, engine::Handle<ArrowRendererCtrBase>>> indicatrixTab;  // by fighter
};

using SelfPreview = BattleSkillPreviewBase;

}  // namespace game
