#include "modes/legend/formation/legend_order_window.h"

#include "kit/heroes/team_view.h"
#include "modes/legend/legend_contest_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LegendOrderWindow)

void LegendOrderWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    for (const auto& panel : pans) positions.push_back(panel->localPosition());
}

void LegendOrderWindow::OnOpenWindow() {
    const std::size_t cells = uis.size() / Legend::teams;
    indexes = unchanged;
    CanClickSwitch = true;
    for (const std::size_t team : indexes) {
        pans[team]->setLocalPosition(positions[team]);
        ShowTeam(std::span(uis).subspan(team * cells, cells), LegendContestManager::GetMyMsgPartners(param_.list[team]),
                 0);
    }
}

void LegendOrderWindow::OnClickDown() { swapWithNext(0); }
void LegendOrderWindow::OnClickUp() { swapWithNext(0); }
void LegendOrderWindow::OnClickDown2() { swapWithNext(1); }
void LegendOrderWindow::OnClickUp2() { swapWithNext(1); }

void LegendOrderWindow::swapWithNext(std::size_t slot) {
    if (!CanClickSwitch) return;
    GameUtils::PlaySound("click");
    std::swap(indexes[slot], indexes[slot + 1]);
    CanClickSwitch = false;
    start(AnimSwitch());
}

engine::Routine LegendOrderWindow::AnimSwitch() {
    do co_await engine::NextFrame{};
    while (stepPanels());
    co_await engine::Seconds{0.2f};
    CanClickSwitch = true;
}

// Each goes half of the way that is left.
bool LegendOrderWindow::stepPanels() {
    bool moving = false;
    for (std::size_t slot = 0; slot < indexes.size(); ++slot) {
        Node& panel = *pans[indexes[slot]];
        const Vec3 next = (panel.localPosition() + positions[slot]) / 2.0f;
        const bool arrived = glm::distance(next, positions[slot]) < 1;
        panel.setLocalPosition(arrived ? positions[slot] : next);
        moving |= !arrived;
    }
    return moving;
}

void LegendOrderWindow::OnClickConfirm() {
    GameUtils::PlaySound("click");
    if (indexes != unchanged) {
        LegendFormations ordered;
        for (std::size_t slot = 0; slot < ordered.size(); ++slot) ordered[slot] = param_.list[indexes[slot]];
        if (LegendContestManager::Instance->ReqSaveFormationOrder(param_.isDef, ordered) && param_.saved)
            param_.saved();
    }
    Close();
}

void LegendOrderWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
