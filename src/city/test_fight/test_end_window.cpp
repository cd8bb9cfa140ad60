#include "city/test_fight/test_end_window.h"

#include "battle/engine/api.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/battle_result.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// The server hears nothing of it.
class TestBattleResult final : public BattleResultLocal {
    void OnReqBattleResult(const Korvane::KorCombat& combat) override {
        CombatManager::Instance->SetResultCallback([win = combat.winTeamID == TeamManager::Instance->id] {
            UIManager::Instance()->OpenWindowByParam<TestEndWindow>({win});
        });
    }
};

const BattleKindEntry testFightKind{BattleType::test,
                                    [](BattleKind& kind) { kind.result = MakeResult<TestBattleResult>; }};

}  // namespace

DEFINE_VIEW(TestEndWindow)

void TestEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, false);
}

}  // namespace game
