/*
 * Holds the heroes on the formation grid and lets the pointer drag them between cells. actorTab
 * owns those that stand, by cell; currActor owns the dragged one, which has left its cell, while
 * oldPos is where it returns and targetPos the cell under the pointer. UpdateMousePos must run
 * before a drag begins, since picking and dragging read its ray and position. DoDragEnd or
 * CancelDragActor ends the drag.
 */
#include "formation/grid/formation_preview.h"

#include "doors/formation.h"
#include "engine/physics/cast.h"
#include "figures/preview.h"
#include "formation/grid/formation_preview_actor.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_COMPONENT(FormationPreview)

static bool isCell(int cell) { return cell >= 0 && cell < FormationPreview::cells; }

FormationPreview::FormationPreview() = default;
FormationPreview::~FormationPreview() = default;

void FormationPreview::Init(FindHero findHero) {
    Clear();
    findHero_ = std::move(findHero);
}

void FormationPreview::Clear() {
    currActor = nullptr;
    for (Carried& actor : actorTab) actor = nullptr;
    SetHighLight(-1);
}

void Door::RecycleFormationPreview(engine::Object& set) {
    // An empty function also replaces findHero_, so a pooled set keeps nothing its last user
    // captured.
    if (auto* grid = set.get<FormationPreview>()) grid->Init({});
}

engine::Camera& FormationPreview::GetCamera() const { return *object().get<Preview>()->previewCamera; }

// ---- who stands where

FormationPreviewActor* FormationPreview::ActorOn(int cell) const {
    return isCell(cell) ? actorTab[std::size_t(cell)].get() : nullptr;
}

std::vector<FormationPreviewActor*> FormationPreview::Actors() const {
    std::vector<FormationPreviewActor*> all;
    for (const Carried& actor : actorTab)
        if (actor) all.push_back(actor.get());
    if (currActor) all.push_back(currActor.get());
    return all;
}

// Moves the actor out of its cell, or creates one if it stands on none. It doesn't look at
// currActor, so callers check that first, or a dragged hero would appear twice.
FormationPreview::Carried FormationPreview::GetActor(std::int64_t id) {
    for (Carried& actor : actorTab)
        if (actor && actor->ID == id) return std::move(actor);
    return FormationPreviewActor::Create(id, findHero_ ? findHero_(id) : nullptr);
}

// Takes the actor over in any case: with a cell outside the grid it ends here, and one already
// standing in the cell is replaced.
void FormationPreview::SetActor(int cell, Carried actor) {
    if (!actor || !isCell(cell)) return;
    actor->LastPos = cell;
    actor->SetParent(*trans.at(std::size_t(cell)));
    actorTab[std::size_t(cell)] = std::move(actor);
}

void FormationPreview::SetPartnerPos(std::int64_t id, int cell) {
    if (currActor && currActor->ID == id)
        oldPos = cell;
    else
        SetActor(cell, GetActor(id));
}

void FormationPreview::Arrange(const Positions& positions) {
    // Collected first and placed afterwards: if two heroes swap cells, placing the first at once
    // would overwrite the second before its turn.
    std::array<Carried, cells> wanted;
    // A dragged hero that positions doesn't name has no cell to return to.
    if (currActor) oldPos = -1;
    for (const NFMsg::MsgFormationPos& one : positions) {
        if (currActor && currActor->ID == one.partnerid)
            oldPos = one.pos;
        else if (isCell(one.pos))
            wanted[std::size_t(one.pos)] = GetActor(one.partnerid);
    }
    actorTab = {};
    for (int cell = 0; cell < cells; ++cell) SetActor(cell, std::move(wanted[std::size_t(cell)]));
}

Positions FormationPreview::GetCurrFormation() const {
    Positions all;
    // A dragged hero isn't in actorTab, so it is missing here until it is dropped.
    for (const Carried& actor : actorTab)
        if (actor) all.push_back({.pos = actor->LastPos, .partnerid = actor->ID});
    return all;
}

// ---- the pointer

void FormationPreview::UpdateMousePos(engine::Vec2 viewport) {
    selectRay = GetCamera().viewportRay(viewport);
    const auto distance = engine::Plane({0, 1, 0}, object().position()).cast(selectRay);
    // A ray that misses the grid's plane leaves selectPos and the dragged model where they were.
    if (!distance) return;
    selectPos = object().toLocal(selectRay.origin + selectRay.direction * *distance);
    DoDragUpdate();
}

int FormationPreview::GetIndex(bool checkUse) const {
    // Columns and rows count against the axes: x = 0.5, z = 0.7 gives column 1 and row 1.
    const float column = std::floor(2 - selectPos.x), row = std::floor(2.5f - selectPos.z);
    // Checked before the casts to int, and worded so that NaN fails too.
    if (!(row >= 0 && row < FormationInfo::rows && column >= 0 && column < FormationInfo::columns)) return -1;
    const int cell = FormationInfo::cell(int(row), int(column));
    return checkUse && ActorOn(cell) ? -1 : cell;
}

FormationPreviewActor* FormationPreview::GetClickActor() const {
    for (const engine::Hit& hit : engine::castRayAll(selectRay, 100)) {
        const Actor* model = hit.collider->object().getInParents<Actor>();
        const auto* actor = model ? dynamic_cast<const FormationPreviewActor*>(model->owner) : nullptr;
        // Accepts an actor only if it stands on this grid, which leaves out the dragged one. If no
        // model is hit, the cell under the pointer decides.
        if (actor && actor == ActorOn(actor->LastPos)) return ActorOn(actor->LastPos);
    }
    return ActorOn(GetIndex(false));
}

void FormationPreview::SetHighLight(int cell) {
    if (!isCell(cell)) return hightLight->setActive(false);
    const engine::Vec3 place = trans.at(std::size_t(cell))->localPosition() + engine::Vec3(0, 0.01f, 0);
    // Dragging calls this on each update, so the sound is tied to a change of cell.
    if (!hightLight->active() || hightLight->localPosition() != place) GameUtils::PlaySound("ui_formation");
    hightLight->setActive(true);
    hightLight->setLocalPosition(place);
}

// ---- dragging

void FormationPreview::OnActorDragBegin() {
    if (const FormationPreviewActor* actor = GetClickActor()) BeginDragActor(actor->ID);
}

void FormationPreview::BeginDragActor(std::int64_t id) {
    if (currActor && currActor->ID == id) return;
    CancelDragActor();
    currActor = GetActor(id);
    if (!currActor) return;
    oldPos = currActor->LastPos;
    // A hero from outside the grid has no cell, so it borrows the first anchor as its parent.
    if (oldPos == -1) currActor->SetParent(*trans.at(0));
    DoDragUpdate();
}

void FormationPreview::CancelDragActor() {
    // With oldPos at -1 SetActor refuses the cell, and a hero that came from outside is gone.
    SetActor(oldPos, std::move(currActor));
    SetHighLight(-1);
}

// The model snaps to free cells only, but it may be dropped on any.
void FormationPreview::DoDragUpdate() {
    if (!currActor) return;
    const int freeCell = GetIndex(true);
    const engine::Object& anchor = *trans.at(std::size_t(std::max(freeCell, 0)));
    // Over a taken cell or off the grid the model follows the pointer, with the rotation of cell
    // 0.
    currActor->StandAt(freeCell == -1 ? object().toWorld(selectPos) : anchor.position(), anchor.rotation());
    targetPos = GetIndex(false);
    SetHighLight(targetPos);
}

void FormationPreview::DoDragEnd(const std::function<bool(std::int64_t hero, int cell)>& mayDrop) {
    SetHighLight(-1);
    if (!currActor) return;
    if (targetPos != oldPos && mayDrop && !mayDrop(currActor->ID, targetPos)) return CancelDragActor();
    const int from = std::exchange(oldPos, -1), to = std::exchange(targetPos, -1);
    const std::int64_t dropped = currActor->ID;
    std::optional<std::int64_t> displaced;
    if (ActorOn(to)) {
        displaced = ActorOn(to)->ID;
        // Dragging from cell 4 onto a hero in cell 1 sends that hero to 4. If the dragged one came
        // from outside, from is -1 and the displaced hero leaves the grid.
        SetActor(from, std::move(actorTab[std::size_t(to)]));
    }
    if (from == -1) currActor->PlaySetAni();
    SetActor(to, std::move(currActor));
    // Reported after both moves, so a listener that reads GetCurrFormation gets the finished
    // formation. A cell of -1 means the hero is off the grid.
    if (displaced) OnFormationChange(*displaced, from);
    if (from != to) OnFormationChange(dropped, to);
}

}  // namespace game
