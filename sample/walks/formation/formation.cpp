#include "doors/formation.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "formation/lineups/lineup_belief_window.h"
#include "formation/lineups/lineup_window.h"
#include "formation/views/array_recommend_window.h"
#include "formation/views/formation_window.h"
#include "formation/window/array_window.h"
#include "kit/lineups/races_window.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_info.h"
#include "player/other_players.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/server/rivals.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "schema/formation.wire.h"
#include "schema/hero.wire.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

// A formation counts its columns from the front, the battlefield from the player's edge.
static int fieldCellOf(int cell) {
    return FormationInfo::cell(cell % FormationInfo::rows, FormationInfo::columns - 1 - cell / FormationInfo::rows);
}

WALK(FormationArrange) {
    TeamManager& team = *TeamManager::Instance;
    const std::int64_t knight = team.GetPartnerByConfigID(1015)->id;
    tap("scene:adventure");
    tap("AdventureMapWindow/1-1/point");
    tap("AdventureUI10101");
    tap("AdventurePageUI/fight");
    ArrayWindow& array = station<ArrayWindow>("three");
    const auto cell = [&](int index) { return sample::gridCell(*array.mFormationUI, index); };
    const std::int64_t first = array.Rules().Teams().HeroAt(1, 1);

    press("ArrayWindow/heroes/1015");
    moveTo(cell(12));
    snapshot("carried");
    release();
    MUST(array.mLabPartner->text().starts_with("4/"));
    press("goRace#0");
    MUST(station<RacesWindow>("tip").labInfos[1]->text().starts_with("[39e12f]"));
    release();
    UNTIL(!opened<RacesWindow>());

    drag(cell(12), cell(1));
    MUST_EQ(array.Rules().Teams().HeroAt(1, 1), knight);
    MUST_EQ(array.Rules().Teams().HeroAt(1, 12), first);

    const int gold = team.Gold();
    tap("ArrayFormationUI#3");
    confirm();
    UNTIL(team.ArrayPosCount() == 1);
    MUST_EQ(team.Gold(), gold - 20000);
    station("bought");

    tap(array.mTrChangeName);
    type("NameInputWindow/input", "Hammer");
    tap("NameInputWindow/ok");
    UNTIL(team.GetFormationByIndex(1)->name == "Hammer");

    const Positions arranged = array.mFormationUI->GetCurrFormation();
    MUST_EQ(arranged.size(), 4);
    tap("ArrayWindow/ok");
    const BattleFieldController& field = BattleFieldController::Inst();
    UNTIL(field.actorTab().size() > arranged.size());
    for (const NFMsg::MsgFormationPos& one : arranged) {
        const BattleActor* fighter = field.GetActorByPos(fieldCellOf(one.pos));
        MUST(fighter && fighter->mPartner);
        MUST_EQ(fighter->mPartner->id, team.GetPartner(one.partnerid)->ConfigID());
    }
    sample::fightToEnd(*this);
    tap("AdventureEndWindow/close");
    tap("AdventurePageUI/fight");
    MUST(FormationSet::Same(station<ArrayWindow>("kept").mFormationUI->GetCurrFormation(), arranged));
}

WALK(FormationLineups) {
    constexpr int warriors = 1, material = 3021;
    TeamManager& team = *TeamManager::Instance;
    const int gold = team.Gold(), materials = team.GetItemCountByConfigID(material);
    tap("MainWindow/lineup");
    LineupWindow& lineups = station<LineupWindow>("careers");
    tap("LineupWindow/preview");
    MUST_EQ(lineups.labNextLv->text(), "2");
    station("preview");
    tap("LineupWindow/levelUp");
    UNTIL(team.GetLineupInfo(warriors)->Level() == 2);
    MUST_EQ(team.GetItemCountByConfigID(material), materials - 6);
    MUST_EQ(team.Gold(), gold - 1500);

    receive(NFMsg::LineupAck{.lineup = NFMsg::MsgLineup{.configID = warriors, .level = 6}});
    tap(lineups.sprCountBtns[1]);
    MUST(!lineups.sprProgressedInfos[0]->grey() && lineups.sprProgressedInfos[1]->grey());
    station("advanced");
    tap("LineupWindow/mWdLeft/races");
    station("races");
    tap("LineupWindow/close");

    Door::OpenLineupBelief();
    MUST(station<LineupBeliefWindow>("belief").mLabDes->text().find("Archer") != std::string::npos);
}

WALK(FormationOfOthers) {
    TeamManager::Instance->otherPlayers->QueryPlayerFormatnion(sample::rival(2).id, 1);
    FormationWindow& shared = station<FormationWindow>("shared");
    MUST_EQ(shared.mFormationUI->GetCurrFormation().size(), sample::rival(2).heroes.size());
    tap("mListArrayPartnerUI#0");
    UNTIL(!sent<NFMsg::QueryPlayerPartnerReq>().empty());
    UIManager::Instance()->CloseAllWnd("MainWindow");

    Door::OpenRecommendedFormations(true);
    ArrayRecommendWindow& guide = station<ArrayRecommendWindow>("recommended");
    tap("ArrayRecommendUI#1");
    const Positions shown = guide.mFormationUI->GetCurrFormation();
    MUST_EQ(shown.front().partnerid, 1006);
    drag(sample::gridCell(*guide.mFormationUI, 0), sample::gridCell(*guide.mFormationUI, 7));
    MUST(FormationSet::Same(guide.mFormationUI->GetCurrFormation(), shown));
    station("second");
    tap("ArrayRecommendWindow/video");
    const BattleFieldController& field = BattleFieldController::Inst();
    UNTIL(field.actorTab().size() > shown.size());
    MUST_EQ(field.actorTab().front()->mPartner->id, 1006);
    seconds(2);
    station("replay");
    sample::fightToEnd(*this);
    MUST_EQ(station<ArrayRecommendWindow>("after").mFormationUI->GetCurrFormation().front().partnerid, 1006);
}

}  // namespace game
