#include "formation/grid/formation_ui_ctrl.h"

#include "doors/tutorial.h"
#include "figures/preview.h"
#include "formation/grid/formation_preview_actor.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "ui/my_window.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(FormationUICtrl)

engine::ui::Picture& FormationUICtrl::picture() const { return *mFormationPreview->playerPreview; }

void FormationUICtrl::onCreated() {
    TouchListener& finger = TouchListener::of(picture().object());
    finger.click = [this](Node&) { OnClick(); };
    finger.dragStart = [this](Node&) { OnDragStart(); };
    finger.dragOver = [this](Node&, Node* dragged) { OnDragOver(dragged); };
    finger.dragEnd = [this](Node&) { DragEnd(); };
    finger.dragOut = [this](Node&, Node*) {
        UpdateDrag();
        DragEnd();
    };
}

// ---- what is shown

void FormationUICtrl::Show(const Positions& positions) {
    if (dropping_) {  // a second report of this drop may follow
        afterTheDrop_ = positions;
        return;
    }
    if (!formationCtr) {
        mFormationPreview->Previewormation(picture().width(), picture().height());
        const Preview* set = mFormationPreview->thePreview();
        formationCtr = set ? set->object().get<FormationPreview>() : nullptr;
        if (!formationCtr) return;
        formationCtr->Init(
            [this](std::int64_t id) { return findHero ? findHero(id) : TeamManager::Instance->GetPartner(id); });
        reports_ =
            formationCtr->OnFormationChange.add([this](std::int64_t id, int cell) { OnFormationChange(id, cell); });
    }
    formationCtr->Arrange(positions);
}

void FormationUICtrl::Hide() {
    releaseWindow();
    afterTheDrop_.reset();
    reports_.end();
    formationCtr = nullptr;
    sceneUI->Follow(*this);
    mFormationPreview->Recycle();
}

void FormationUICtrl::SetPartnerPos(std::int64_t id, int cell) {
    if (formationCtr) formationCtr->SetPartnerPos(id, cell);
}

Positions FormationUICtrl::GetCurrFormation() const {
    return formationCtr ? formationCtr->GetCurrFormation() : Positions();
}

engine::Vec3 FormationUICtrl::PointOf(engine::Vec3 inTheSet) const {
    const engine::Camera& camera = formationCtr->GetCamera();
    const engine::Vec2 share =
        engine::Vec2(camera.worldToScreen(inTheSet)) / engine::Vec2(camera.pixelWidth(), camera.pixelHeight());
    return picture().object().toWorld(engine::Vec3((share - 0.5f) * picture().size(), 0));
}

engine::Vec3 FormationUICtrl::PointOfCell(int cell) const {
    return PointOf(formationCtr->trans.at(std::size_t(cell))->position());
}

void FormationUICtrl::onUpdate() {
    UpdateDrag();
    followServer();
    sceneUI->Follow(*this);
}

void FormationUICtrl::followServer() {
    if (!awaitsServer_ || *moveSent_ || !formationCtr || formationCtr->IsDraging()) return;
    awaitsServer_ = false;
    if (const Positions now = stored(); !FormationSet::Same(now, GetCurrFormation())) Show(now);
}

// ---- fingers

void FormationUICtrl::point(engine::Vec2 pixel) {
    formationCtr->UpdateMousePos(engine::Vec2(engine::ui::screenToLocal(pixel, picture().object())) / picture().size() +
                                 0.5f);
}

void FormationUICtrl::OnClick() {
    const engine::ui::Touch* finger = engine::ui::currentTouch();
    if (!formationCtr || !finger || !actionClickPartner) return;
    point(finger->position);
    if (const FormationPreviewActor* actor = formationCtr->GetClickActor())
        actionClickPartner(PartnerPtr(actor->partner));
}

void FormationUICtrl::OnDragStart() {
    constexpr int teamIsAway = 3282;
    const engine::ui::Touch* finger = engine::ui::currentTouch();
    if (OnlyShown || !formationCtr || !finger) return;
    if (!CanDrag) return GameNotice::ShowNotcie(teamIsAway);
    if (!AllowFormationInGuide && Door::IsUIAllowModel()) return;
    point(finger->start);
    formationCtr->OnActorDragBegin();
    beginDrag(nullptr);
}

static PartnerPtr heroOfCell(const engine::Object* node) {
    for (; node; node = node->parent())
        if (const auto* provider = node->get<IPartnerProvider>()) return provider->GetPartner();
    return nullptr;
}

void FormationUICtrl::OnDragOver(Node* dragged) {
    const engine::ui::Touch* finger = engine::ui::currentTouch();
    const PartnerPtr hero = heroOfCell(dragged);
    if (OnlyShown || !formationCtr || !finger || !hero || !Door::IsAllowUI(*dragged)) return;
    point(finger->position);
    formationCtr->BeginDragActor(hero->id);
    beginDrag(dragged);
}

// Nothing else of the window reacts, and the list that the hero came from stands still.
void FormationUICtrl::beginDrag(Node* listCell) {
    if (!formationCtr->IsDraging()) return;
    lastTouchIndex = engine::ui::currentTouchId();
    const auto switchOff = [this](engine::Component* part) {
        if (!part || !part->enabled()) return;
        part->setEnabled(false);
        switchedOff_.push_back(part);
    };
    std::vector<TouchArea*> areas;
    if (const auto* window = object().getInParents<MyWindow>()) window->object().collect(areas);
    for (TouchArea* area : areas)
        if (area != backdrop && &area->object() != &picture().object()) switchOff(area);
    if (listCell) switchOff(listCell->getInChildren<engine::ui::DragForwarder>());
    actionBeginDrag();
}

void FormationUICtrl::releaseWindow() {
    for (const auto& part : std::exchange(switchedOff_, {}))
        if (part) part->setEnabled(true);
}

void FormationUICtrl::UpdateDrag() {
    if (!formationCtr || !formationCtr->IsDraging()) return;
    if (const engine::ui::Touch* finger = engine::ui::touch(lastTouchIndex)) return point(finger->position);
    formationCtr->CancelDragActor();  // the finger was taken away: nothing is dropped
    releaseWindow();
}

void FormationUICtrl::DragEnd() {
    releaseWindow();
    if (!formationCtr) return;
    {
        const auto ended = [](bool* flag) { *flag = false; };
        const std::unique_ptr<bool, decltype(ended)> drop(&(dropping_ = true));
        formationCtr->DoDragEnd(mayDrop);
    }
    if (const auto positions = std::exchange(afterTheDrop_, std::nullopt)) Show(*positions);
    if (!stored) return;
    awaitsServer_ = true;
    moveSent_.Sent(true);
}

}  // namespace game
