// The formation grid in a window: shows heroes on it, and turns fingers into drags. For any window with a grid:
//     UI(FormationUICtrl, mFormationUI)      // in layouts: {"bind": "mFormationUI", "copy": "FormationUICtrl"}
//     whileOpen += mFormationUI->OnFormationChange.add([this](std::int64_t hero, int cell) { ... });
//     mFormationUI->Show(positions);         // again after each change, and to undo a drop that is refused
//     mFormationUI->Hide();                  // when the window closes
// A hero is dragged in from any cell that is an IPartnerProvider.
#pragma once
#include "engine/ui/view.h"
#include "figures/preview_ctrl.h"
#include "formation/grid/array_ui_canvas.h"
#include "formation/grid/formation_preview.h"
#include "net/saved.h"

namespace game {

class IPartnerProvider {
public:
    virtual PartnerPtr GetPartner() const = 0;

protected:
    ~IPartnerProvider() = default;
};

class FormationUICtrl : public engine::ui::View {
public:
    DECLARE_VIEW(FormationUICtrl)
    UI(PreviewCtrl, mFormationPreview)
    UI(ArrayUICanvas, sceneUI)

    engine::Action<std::int64_t, int> OnFormationChange;  // see FormationPreview
    engine::Action<> actionBeginDrag;
    std::function<void(const PartnerPtr&)> actionClickPartner;
    // Asked before anybody has moved; none: always. A no leaves all where they are, also whoever stands on the cell.
    std::function<bool(std::int64_t hero, int cell)> mayDrop;
    // For modes that send every move to the server: what they hold now. It is shown once the server has answered the
    // last move, so a hero whom it refuses goes back.
    std::function<Positions()> stored;
    FindHero findHero;                   // for the ids in positions; the player's own heroes unless it is set
    bool CanDrag = true;                 // false: trying to move a placed hero gives a notice
    bool OnlyShown = false;              // nothing can be dragged, and nothing is said
    bool AllowFormationInGuide = true;   // placed heroes may be moved while the tutorial restricts taps
    engine::Handle<TouchArea> backdrop;  // of the window: the one area that stays on during a drag

    void Show(const Positions& positions);  // may be called from OnFormationChange
    void Hide();
    void SetPartnerPos(std::int64_t id, int cell);
    Positions GetCurrFormation() const;
    FormationPreview* GeFormationCtr() const { return formationCtr; }  // none while hidden

    // In the widget layer: a point of the preview set, and the middle of a cell.
    engine::Vec3 PointOf(engine::Vec3 inTheSet) const;
    engine::Vec3 PointOfCell(int cell) const;

    void onCreated() override;
    void onUpdate() override;

private:
    Picture& picture() const;
    void point(engine::Vec2 pixel);
    void OnClick();
    void OnDragStart();
    void OnDragOver(Node* dragged);
    void UpdateDrag();
    void beginDrag(Node* listCell);
    void DragEnd();
    void releaseWindow();
    void followServer();

    engine::Handle<FormationPreview> formationCtr;
    engine::Subscription reports_;
    std::optional<Positions> afterTheDrop_;
    bool dropping_ = false;
    Saved<bool> moveSent_;
    bool awaitsServer_ = false;
    int lastTouchIndex = -1;
    std::vector<engine::Handle<engine::Component>> switchedOff_;  // during a drag
};

}  // namespace game
