/*
 * Takes in the server's answers about the endless road and hands them on to listeners. Scores and
 * flags go into the team's attributes and are read back from there, while the progress of each
 * career lives in a map here. The answer to QueryMercenary rebuilds that map, and a reward answer
 * replaces a single career in it.
 */
#include "player/endless_state.h"

#include <algorithm>

#include "model/rows.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace game {

void EndlessState::Init() {
    messages_.Register(this, &EndlessState::OnQueryMercemaryAck, &EndlessState::OnMercenaryProgressRewardAck,
                       &EndlessState::OnEndlessRewardAck, &EndlessState::OnEndlessTimeAck,
                       &EndlessState::OnMercenaryLimitAck);
}
void EndlessState::Clear() {
    messages_.UnRegisterAll();
    EndlessProgressRewardList.clear();
}

int EndlessState::EndlessPartnerIdx() const {
    return std::max(team.GetTeamAttribute(AttributeName::endless_partner_idx), 1);
}
int EndlessState::EndlessMaxScore() const { return team.GetTeamAttribute(AttributeName::endless_max_score); }
int EndlessState::EndlessSumScore() const { return team.GetTeamAttribute(AttributeName::endless_score); }

int EndlessState::EndlessProgressLevel(int career) const {
    const auto found = EndlessProgressRewardList.find(career);
    return found == EndlessProgressRewardList.end() ? 0 : found->second.level;
}
// The stored reward is the highest level taken, and everything up to it counts as taken: with 3
// stored, levels 1 to 3 are taken and 4 isn't.
bool EndlessState::EndlessLevelRewardFlag(int level, int career) const {
    const auto found = EndlessProgressRewardList.find(career);
    return found != EndlessProgressRewardList.end() && found->second.reward >= level;
}
bool EndlessState::HasEndlessLevelReward(int& level, int career) const {
    // The first untaken row in table order decides, and level is set even if the result is false.
    // With rewards on rows 1 to 5 and 2 taken, level becomes 3; progress 4 gives true, progress 2
    // gives false.
    for (const auto& step : LoaderManager::Instance->GetAllConfigData<MercenaryUpgradeData>())
        if (step.firstReward > 0 && !EndlessLevelRewardFlag(step.id, career)) {
            level = step.id;
            return EndlessProgressLevel(career) >= step.id;
        }
    return false;
}

void EndlessState::CheckEndless(bool show) {
    // The invitation needs at least three raised fates and an endless level of at most 1;
    // otherwise it is taken away, whatever show says.
    if (team.RaisedFateCount() > 2 && team.EndlessLevel() <= 1)
        team.SetCityEvent(CityEventType::Endless, 0, 0, show);
    else
        team.RemoveCityEvent(CityEventType::Endless, 0);
}

// ---- requests

void EndlessState::QueryMercenary() { Send(NFMsg::QueryMercemaryReq{}); }
void EndlessState::MercenaryQueryLimit(int difficulty) { Send(NFMsg::MercenaryQueryLimitReq{.diff = difficulty}); }
void EndlessState::MercenarySetLimit(int difficulty, const std::vector<int>& partnerConfigs) {
    std::string list;
    // The server gets the kinds as one string: 7 and 12 become "7,12", and an empty choice becomes
    // an empty string.
    for (const int config : partnerConfigs) list += (list.empty() ? "" : ",") + std::to_string(config);
    Send(NFMsg::MercenarySetLimitReq{.diff = difficulty, .limits = list});
}
void EndlessState::MercenaryBuyKing() { Send(NFMsg::MercenaryBuyKingReq{}); }

// ---- answers

void EndlessState::OnQueryMercemaryAck(const NFMsg::QueryMercemaryAck& ack) {
    team.SetTeamAttribute(AttributeName::endless_partner_idx, ack.endless_partner_idx);
    team.SetTeamAttribute(AttributeName::endless_flag, ack.endless_flag);
    team.SetTeamAttribute(AttributeName::endless_money_flag, ack.endless_money_flag);
    EndLessTime = ack.endless_refresh_time;
    team.SetTeamAttribute(AttributeName::endless_max_score, ack.endless_max_score);
    team.SetTeamAttribute(AttributeName::endless_score, ack.endless_score);
    // Called directly, not through team.actionCaller like the one below. Its listeners find the
    // new attributes, but EndlessProgressRewardList still holds the previous progress.
    actionMercenaryRun(ack);
    EndlessProgressRewardList.clear();
    for (const NFMsg::MsgEndlessProgress& one : ack.endless_progress) EndlessProgressRewardList[one.career] = one;
    // The invitation is looked at again only outside an endless run; during one it stays as it is.
    const bool inEndlessRun = ack.mercenary_id >= 1 && ack.is_endless == 1;
    if (!inEndlessRun) CheckEndless(false);
    team.actionCaller.CallAction(actionQueryMercenary);
}
void EndlessState::OnMercenaryProgressRewardAck(const NFMsg::MercenaryProgressRewardAck& ack) {
    EndlessProgressRewardList[ack.progress->career] = *ack.progress;
    team.actionCaller.CallAction(actionMercenaryReward);
}
void EndlessState::OnEndlessRewardAck(const NFMsg::EndlessRewardAck& ack) { ShowPrize(ack.items); }
void EndlessState::OnMercenaryLimitAck(const NFMsg::MercenaryLimitAck& ack) {
    team.actionCaller.CallAction(actionQueryMercenaryLimit, ack.id, ack.partners);
}

}  // namespace game
