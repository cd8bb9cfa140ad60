#include "modes/vortal/vortal_challenge_view.h"

#include "content/time_texts.h"
#include "core/game_time.h"
#include "engine/base/log.h"
#include "modes/vortal/vortal_war_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(VortalSeekBattleUI)

void VortalSeekBattleUI::Show(int type, const VortalBattleHistory* result) {
    battleId = result ? result->id : "";
    mLabType->setText(Vortal::GetBattleTypeName(type));
    mTraWait->setActive(!result);
    mTraVideo->setActive(result);
    mTraWin->setActive(result && result->iswin == 1);
    mTraFalse->setActive(result && result->iswin == 0);
}

void VortalSeekBattleUI::ClickUI() {
    GameUtils::PlaySound("click");
    VortalWarManager::WatchVideo(battleId);
}

DEFINE_VIEW(VortalChallengeView)

void VortalChallengeView::Show(const VortalWarTeamInfo& opponent) {
    const VortalWarManager& war = *VortalWarManager::Instance;
    const VortalWarTeamInfo own = war.GetMineSeekTeam();
    mTeamUI_Mine->SetInfo(&own, VortalWarTeamShowType::jifen);
    mTeamUI_Other->SetInfo(&opponent, VortalWarTeamShowType::jifen);

    const std::vector<int>& types = opponent.BattleHistoryRecord;
    int won = 0, lost = 0;
    for (std::size_t i = 0; i < mListBattleUI.size(); ++i) {
        mListBattleUI[i]->object().setActive(i < types.size());
        if (i >= types.size()) continue;
        const auto result = std::ranges::find(war.BattleResults(), types[i], &VortalBattleHistory::type);
        const bool over = result != war.BattleResults().end();
        mListBattleUI[i]->Show(types[i], over ? &*result : nullptr);
        if (over) ++(result->iswin == 1 ? won : lost);
    }
    mLabBiFen->setText(engine::join(won, ":", lost));
    ShowTimeLeft();
}

void VortalChallengeView::ShowTimeLeft() {
    constexpr int longestChallenge = 80;
    const std::int64_t begun = VortalWarManager::Instance->seektimer;
    const std::int64_t left = begun + longestChallenge - GameTime::CurrentTime();
    const bool runs = begun != 0 && left >= 0;
    mLabTimer->object().setActive(runs);
    if (runs) mLabTimer->setText(GameUtils::GetSimpleTime(int(left)));
}

}  // namespace game
