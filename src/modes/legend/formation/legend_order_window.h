// Three teams above each other, to be put into another order. Confirming it saves them.
#pragma once
#include "kit/heroes/arena_formation_ui.h"
#include "modes/legend/legend_records.h"
#include "ui/my_window.h"

namespace game {

class LegendOrderWindow : public MyWindow {
public:
    DECLARE_VIEW(LegendOrderWindow)
    struct Param {
        bool isDef = false;
        LegendFormations list;
        std::function<void()> saved{};  // in another order
    };
    UI_LIST(Node, pans, {3})              // one for each team, in the order that they came in
    UI_LIST(ArenaFormationUI, uis, {30})  // ten on each
    UI_ON(OnClickDown)
    UI_ON(OnClickUp)
    UI_ON(OnClickDown2)
    UI_ON(OnClickUp2)
    UI_ON(OnClickConfirm)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { stopRoutines(); }

private:
    using Order = std::array<std::size_t, Legend::teams>;
    static constexpr Order unchanged{0, 1, 2};

    void swapWithNext(std::size_t slot);
    engine::Routine AnimSwitch();
    bool stepPanels();  // false: all have arrived

    Param param_;
    std::vector<Vec3> positions;  // of the slots, from the top
    Order indexes = unchanged;    // the team in each slot
    bool CanClickSwitch = true;
};

}  // namespace game
