#include "modes/mercenary/lobby/records/run_record_panel.h"

#include "core/game_time.h"
#include "doors/hero.h"
#include "kit/heroes/fill_grid.h"
#include "kit/heroes/hero_facts.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/results/run_summary.h"
#include "player/team_manager.h"
#include "schema/ranks.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RunRecordHeroUI)
DEFINE_VIEW(RunRecordPanel)

std::vector<PartnerPtr> HeroesOfRun(const NFMsg::MsgMercenaryHistory& run) {
    std::vector<PartnerPtr> heroes;
    for (const NFMsg::MsgHistoryPartner& one : run.partners) {
        const PartnerPtr hero =
            PartnerInfo::NewPartnerInfo(GameTime::CurrentTime(), one.configID, PartnerPlace::mercenary);
        if (!hero) continue;
        hero->SetLevel(one.level);
        hero->SetCloth(one.cloth);
        heroes.push_back(hero);
    }
    return heroes;
}

void ShowRunLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, TeamInfo& team) {
    const std::vector<IntPair> lineups = team.GetFormationLineups(heroes);
    strip.Fill(lineups.size(), [&](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(lineups[i].first, lineups[i].second, false);
    });
}

void RunRecordPanel::Show(const NFMsg::MsgMercenaryHistory& run) {
    const std::vector<std::string> lines =
        RunSummary{run.win,        run.teamLevel, run.hp,        run.totalTime, run.teamValue,  run.coin,
                   run.equipValue, run.winRound,  run.failRound, run.winSRound, run.failSRound, run.teamPoint}
            .Lines();
    for (std::size_t i = 0; i < std::min(labList.size(), lines.size()); ++i) labList[i]->setText(lines[i]);
    const std::vector<PartnerPtr> heroes = HeroesOfRun(run);
    FillGrid(*mGrid, *goPartner, partnerGoList, heroes.size(), [&](RunRecordHeroUI& cell, std::size_t i) {
        cell.icon->setSprite(heroes[i]->Icon());
        cell.rare->setSprite(heroes[i]->QualityIcon());
        cell.level->setText(heroes[i]->Level());
        engine::ui::TouchListener::of(cell.object()).click = [this, config = heroes[i]->ConfigID()](Node&) {
            OnClickPartner(config);
        };
    });
    ShowRunLineups(lineups_, heroes, *TeamManager::Instance);
}

void RunRecordPanel::OnClickPartner(int config) {
    GameUtils::PlaySound("page");
    Door::OpenPartner(OwnOrNewHero(config));
}

}  // namespace game
