/*
 * Keeps health bars and names above the actors of the formation grid. Follow matches the heads in
 * uilist with the actors now present, opens views through display where needed, moves them, and
 * destroys those whose actor has left.
 */
#include "formation/grid/array_ui_canvas.h"

#include "engine/text/literal.h"
#include "formation/grid/formation_preview_actor.h"
#include "formation/grid/formation_ui_ctrl.h"
#include "model/hero/partner_info.h"
#include "ui/motion/curve.h"
#include "ui/ui_name.h"

namespace game {

DEFINE_VIEW(UIActorHp)
DEFINE_VIEW(ArrayUICanvas)

void UIActorHp::SetHPChange(int rate) {
    // Follow calls this again and again, so an unchanged rate must not start a new curve. A first
    // rate of 5000 sets the bar to 0.5 at once.
    const std::optional<int> before = std::exchange(rate_, rate);
    const float share = float(rate) / 10000;
    if (!before)
        hpBar->setValue(share);
    else if (rate != *before)
        Curve::StartCurve(&object(), Ease::Type::Linear, hpBar->value(), share, 0.5f,
                          [this](float now) { hpBar->setValue(now); });
}

template <class Display> Display& ArrayUICanvas::display(engine::Handle<Display>& kept) {
    if (!kept) kept = engine::ui::openView(Display::kind, &object())->template get<Display>();
    return *kept;
}

void ArrayUICanvas::Follow(const FormationUICtrl& grid) {
    std::map<std::int64_t, Head> gone = std::exchange(uilist, {});
    const FormationPreview* preview = grid.GeFormationCtr();
    for (const FormationPreviewActor* actor : preview ? preview->Actors() : std::vector<FormationPreviewActor*>()) {
        // Each actor takes its head out of gone and leaves an empty one, so the views still there
        // at the end belong to actors that have left.
        Head& head = uilist[actor->ID] = std::exchange(gone[actor->ID], {});
        if (hpRate) {
            display(head.bar).SetHPChange(hpRate(*actor->partner));
            head.bar->object().setPosition(grid.PointOf(actor->GetActor().GetPos(ActorPlace::ui)));
        }
        if (!actor->partner->IsFriend()) continue;
        // The text is set only when the view is opened; the position below is set on each call.
        if (!head.name) display(head.name).UpdateName(engine::literal(actor->partner->playerName), false, "");
        head.name->SetPos(grid.PointOf(actor->GetActor().GetPos(ActorPlace::top)));
    }
    for (const auto& [id, head] : gone) {
        engine::destroy(engine::ui::nodeOf(head.bar));
        engine::destroy(engine::ui::nodeOf(head.name));
    }
}

}  // namespace game
