// The grid of 20 cells in its preview set: the heroes on it, and the one that a finger carries. FormationUICtrl is the
// window's side of it.
#pragma once
#include <array>

#include "engine/base/signal.h"
#include "engine/scene/visuals.h"
#include "model/formation/formation_set.h"

namespace game {

class FormationPreviewActor;

using FindHero = std::function<PartnerPtr(std::int64_t id)>;  // none: the hero is left out

class FormationPreview : public engine::Component {
public:
    DECLARE_COMPONENT(FormationPreview)
    static constexpr int cells = FormationInfo::rows * FormationInfo::columns;
    REF_LIST(engine::Object, trans)  // where a hero stands, a cell each
    REF(engine::Object, hightLight)
    FormationPreview();
    ~FormationPreview() override;

    // What a drop has changed: a hero and its new cell, -1 off the grid. A displaced hero is told first.
    engine::Action<std::int64_t, int> OnFormationChange;

    void Init(FindHero findHero);
    void Clear();  // ends a drag too

    // ---- who stands where
    void Arrange(const Positions& positions);  // heroes that stay keep their models, and a drag goes on
    void SetPartnerPos(std::int64_t id, int cell);
    Positions GetCurrFormation() const;  // by cell
    FormationPreviewActor* ActorOn(int cell) const;
    std::vector<FormationPreviewActor*> Actors() const;  // with the one that is carried
    engine::Camera& GetCamera() const;

    // ---- the pointer: 0 to 1 from the picture's lower left
    void UpdateMousePos(engine::Vec2 viewport);
    int GetIndex(bool checkUse) const;             // its cell or -1; checkUse: only a free one
    FormationPreviewActor* GetClickActor() const;  // the figure that it touches, else whoever stands on its cell

    // ---- dragging
    bool IsDraging() const { return bool(currActor); }
    void OnActorDragBegin();               // whoever is under the pointer
    void BeginDragActor(std::int64_t id);  // from its cell, or from outside
    void CancelDragActor();
    void DoDragEnd(const std::function<bool(std::int64_t hero, int cell)>& mayDrop = {});

private:
    using Carried = std::unique_ptr<FormationPreviewActor>;
    Carried GetActor(std::int64_t id);  // off its cell, or new
    void SetActor(int cell, Carried actor);
    void DoDragUpdate();
    void SetHighLight(int cell);

    FindHero findHero_;
    std::array<Carried, cells> actorTab;
    Carried currActor;
    int oldPos = -1, targetPos = -1;
    engine::Ray selectRay{};
    engine::Vec3 selectPos{100};  // where it meets the ground, in the set
};

}  // namespace game
