/*
 * Tracks the fighter under the finger and the rings and arrows that a preview has put on the
 * field, so that they can be taken off again. OnSelectActor turns a change of fighter into an
 * UnSelectActor for the old one and a SelectActor for the new, and the previews answer through the
 * helpers below. Rings pass through ring() and arrows through addArrow(), which record them in the
 * lists that HideAll works from.
 */
#include "battle/play/screen/previews/battle_skill_preview_base.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "content/object_pool.h"
#include "core/event_bus.h"
#include "core/generator_type.h"

namespace game {

namespace {
constexpr const char* arrowPath = "Prefabs/arrow";
constexpr engine::Vec3 overTheGround{0, 0.1f, 0};
}  // namespace

// ---- the finger

void BattleSkillPreviewBase::OnSelectActor(BattleActor* actor) {
    if (currSelect == actor) return;
    // The old fighter is left before the new one is entered. The other way round, the event
    // without a fighter would come last and hide the name just shown.
    if (BattleActor* before = std::exchange(currSelect, actor)) {
        hover(*before, false);
        UnSelectActor(*before);
    }
    if (!actor) return;
    hover(*actor, true);
    SelectActor(*actor);
}

void BattleSkillPreviewBase::hover(BattleActor& actor, bool on) {
    if (IsShowHover()) actor.OnHover(on);
    if (TellsWhoIsHovered()) EventGenerator::FireEvent(GeneratorType::BattleSelectActor, on ? &actor : nullptr);
}

void BattleSkillPreviewBase::HideAll() {
    // Has to come first, because UnSelectActor may put red rings back in place of plain ones, and
    // the loop below must find those too.
    OnSelectActor(nullptr);
    for (const Ring kind : {plain, red, arrowRing, square}) ringsOff(kind);
    RevertArrows();
}

BattleActors BattleSkillPreviewBase::candidatesOnField() const {
    BattleActors standing;
    for (BattleActor* actor : selectInfo.selectActors)
        if (actor && actor->RawPos >= 0) standing.push_back(actor);
    return standing;
}

bool BattleSkillPreviewBase::isCandidateCell(int pos) const {
    engine::Object* point = BattleFieldController::Inst().GetFieldPos(pos);
    return point && std::count(selectInfo.selectPos.begin(), selectInfo.selectPos.end(), point) > 0;
}

// ---- rings

void BattleSkillPreviewBase::ring(Ring kind, engine::Object* point, bool on) {
    if (!point) return;
    // Keeps one entry per kind and cell, so rings are not counted: after two calls with `on`, a
    // single call without it takes the ring off.
    std::erase_if(rings_, [&](const auto& one) { return one.first == kind && one.second == point; });
    if (on) rings_.emplace_back(kind, point);
    BattleFieldController::Inst().Highlight(kind, point, on);
}

void BattleSkillPreviewBase::ring(Ring kind, int pos, bool on) {
    ring(kind, BattleFieldController::Inst().GetFieldPos(pos), on);
}

void BattleSkillPreviewBase::swapRing(int pos, Ring from, Ring to) {
    ring(from, pos, false);
    ring(to, pos, true);
}

void BattleSkillPreviewBase::ringsOff(Ring kind) {
    // Walks over a copy, because ring() erases from rings_ during the loop.
    for (const auto& [shown, point] : std::vector(rings_))
        if (shown == kind) ring(kind, point.get(), false);
}

// ---- arrows

void BattleSkillPreviewBase::ModifyActorArrowPoint(engine::Vec3& begin, engine::Vec3& end) {
    // Shortens the arrow at both ends. A length of 2 has the square 4, above 1.5, so it loses 0.2
    // at each end and keeps 1.6; a length of 1 loses 0.1 at each end and keeps 0.8.
    const engine::Vec3 way = end - begin, inset = engine::normalized(way) * (glm::dot(way, way) > 1.5f ? 0.2f : 0.1f);
    begin += overTheGround + inset;
    end += overTheGround - inset;
}

void BattleSkillPreviewBase::addArrow(const BattleActor& of, engine::Vec3 begin, engine::Vec3 end) {
    engine::Object* object = SceneObjectPool::Instance().GetObject(arrowPath);
    auto* arrow = object ? object->get<ArrowRendererCtrBase>() : nullptr;
    if (!arrow) return PoolCtrl::Revert(object);
    // An object from the pool may still have the placement of its last use.
    object->resetLocal();
    arrow->Set(begin, end, ArrowRendererCtrBase::red);
    indicatrixTab.emplace_back(of.ID, arrow);
}

void BattleSkillPreviewBase::GetActorArrow(const BattleActor& of, const BattleActor& from, const BattleActor& to) {
    engine::Vec3 begin = from.GetBasePostion(), end = to.GetBasePostion();
    ModifyActorArrowPoint(begin, end);
    addArrow(of, begin, end);
}

void BattleSkillPreviewBase::GetActorToPosArrow(const BattleActor& from, engine::Vec3 to) {
    engine::Vec3 begin = from.GetBasePostion();
    ModifyActorArrowPoint(begin, to);
    addArrow(from, begin, to);
}

void BattleSkillPreviewBase::GetFieldArrow(const BattleActor& from, engine::Vec3 direction) {
    const engine::Vec3 begin = from.GetBasePostion() + overTheGround;
    addArrow(from, begin, BattleFieldController::Inst().GetDirOutPoint(begin, direction));
}

void BattleSkillPreviewBase::colorArrows(const BattleActor& of, bool hovered) {
    for (const auto& [owner, arrow] : indicatrixTab)
        if (owner == of.ID && arrow) arrow->SetColor(hovered ? ArrowRendererCtrBase::green : ArrowRendererCtrBase::red);
}

void BattleSkillPreviewBase::OrderArrow() {
    // Ascending z: centres at 3, 1 and 2 get the orders 3, 1 and 2. Equal ones keep the order in
    // which they were added.
    std::ranges::stable_sort(indicatrixTab, {}, [](const auto& one) { return one.second->GetBoundCenter().z; });
    int order = 0;
    for (const auto& [owner, arrow] : indicatrixTab) arrow->GetOrderRender()->sortingOrder = ++order;
}

void BattleSkillPreviewBase::RevertArrows() {
    for (const auto& [owner, arrow] : std::exchange(indicatrixTab, {})) {
        if (!arrow) continue;
        SceneObjectPool::Instance().RevertObject(arrowPath, &arrow->object());
    }
}

}  // namespace game
