/*
 * Holds the player's progress in the tree and speaks to the server about it. Answers to queries,
 * fights and claims update mDicLevel, and the two actions then tell the open pages to redraw.
 * Stars and claimed chests are bit masks, and the rules for opening stages and chests are worked
 * out from them on each call. Fights and claims are only requested here; progress changes when the
 * answer arrives.
 */
#include "modes/origin/origin_manager.h"

#include <bit>

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "content/joined_words.h"
#include "content/loader_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "doors/origin.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "formation/window/array_window.h"
#include "model/rows.h"
#include "modes/origin/origin_end_window.h"
#include "modes/origin/origin_stage_rules.h"
#include "net/network_manager.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "social/ranks/rank_manager.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<OriginManager> originEntry{"OriginManager"};

// Names a fight by level and stage, so battle 307 ends in "3-7". An id without a stage row yields
// no name.
std::optional<std::string> originFightName(const CombatData& combat, bool) {
    if (!row<TreeRankData>(combat.battleID)) return std::nullopt;
    return GameUtils::JoinWords(OriginName(), engine::join(combat.battleID / 100, "-", combat.battleID % 100));
}

const BattleKindEntry originKind{BattleType::tree, [](BattleKind& kind) { kind.combatName = originFightName; }};

// The player's id is part of the key, so that players who share a device each keep their own
// level.
std::string originLevelKey() { return engine::join("TarnwickOriginLevel", TeamManager::Instance->id); }

}  // namespace

OriginManager::~OriginManager() {
    // A newer manager may already have taken Instance, and it must not be cleared then.
    if (Instance == this) Instance = nullptr;
}

void OriginManager::Init() {
    using M = OriginManager;
    Instance = this;
    messages_.Register(this, &M::OnQueryTreeAck, &M::OnTreeCombatEndAck, &M::OnTreeRewardAck);
    // OnQueryTreeAck only stores levels; the listeners are told here, once the query has ended.
    messages_.Register<NFMsg::QueryTreeEndAck>([this](const NFMsg::QueryTreeEndAck&) { actionQueryOrigin(); });
}

// The next sign-in makes a new one.
void OriginManager::Clear() { messages_.UnRegisterAll(); }

void OriginManager::QueryOrigin() { Send(NFMsg::QueryTreeReq{}); }

void OriginManager::OnQueryTreeAck(const NFMsg::QueryTreeAck& ack) {
    for (const NFMsg::MsgTreeInfo& level : ack.list) {
        // A level in the answer replaces all that was stored for it, while levels not in the
        // answer stay.
        OriginInfo& info = mDicLevel[level.level] = {.Reward = level.reward, .DicRankStar = {}};
        for (const NFMsg::MsgTreeLevelStar& stage : level.stars) info.DicRankStar[stage.idx] = stage.star;
    }
    // A saved level that has no row falls back to the last one. The row count serves as its id,
    // which relies on ids running from 1 without gaps.
    if (!row<TreeData>(NowLevel())) SelectLevel(MaxDataID());
    TeamManager::Instance->SetOriginFormationIndex(ack.formation_index);
}

int OriginManager::NowLevel() const { return GameSetting::Preference<int>(originLevelKey().c_str(), 1); }

void OriginManager::SelectLevel(int level) {
    if (level > 0) GameSetting::Preference<int>(originLevelKey().c_str(), 1) = level;
}

// ---- stages

int OriginManager::MaxDataID() const { return int(LoaderManager::Instance->GetAllConfigData<TreeData>().size()); }

int OriginManager::MaxLevel() const {
    int highest = 0;
    for (const auto& [level, info] : mDicLevel)
        if (!info.DicRankStar.empty()) highest = std::max(highest, level);
    return highest;
}

int OriginManager::GetLevelStar(int level) const {
    int stars = 0;
    // Counts bits, not values: a stage with mask 5 adds two stars. Only the lowest three bits
    // count, so ten stages give at most 30.
    for (int index = 1; index <= stagesInLevel; ++index)
        stars += std::popcount(unsigned(GetLevelRankStar(level, index)) & 0b111);
    return stars;
}

int OriginManager::GetLevelRankStar(int level, int index) const {
    const auto info = mDicLevel.find(level);
    // An unknown level or stage reads as 0, the same as one without stars.
    if (info == mDicLevel.end()) return 0;
    const auto stage = info->second.DicRankStar.find(index);
    return stage == info->second.DicRankStar.end() ? 0 : stage->second;
}

bool OriginManager::CanCombat(int level, int index) const {
    // A later stage needs just one star on the stage before it. The first stage of level 1 is open
    // from the start; that of a higher level needs enough stars in the level below and its stage
    // 10 won.
    if (index > 1) return GetLevelRankStar(level, index - 1) > 0;
    if (level <= 1) return level == 1;
    const auto* below = row<TreeData>(level - 1);
    return below && GetLevelStar(below->id) >= below->unlockNext && GetLevelRankStar(below->id, stagesInLevel) > 0;
}

void OriginManager::OriginCombat(int configid, const Positions& pos) {
    constexpr float gap = 3;
    const double now = engine::clock().time();
    // After a request at 10 seconds, one at 12.9 is dropped and one at 13 is sent. Zero means that
    // none was sent yet, so the first is not held back by a clock that has just started.
    if (combat_time > 0 && now - combat_time < gap) return;
    combat_time = now;
    Send(NFMsg::TreeCombatReq{configid, pos});
    UIManager::Instance()->CloseWindow<ArrayWindow>();
}

void OriginManager::OnTreeCombatEndAck(const NFMsg::TreeCombatEndAck& ack) {
    if (NowLevel() == 0) {
        QueryOrigin();
    } else {
        // Stars add up over fights: mask 1 from before and 4 from now make 5, so a weaker repeat
        // takes nothing away.
        mDicLevel[ack.level].DicRankStar[ack.idx] |= ack.star;
        RankManager::Instance->ClearRankQueryData(ServerRankType::Origin);
    }
    // The choice moves on only if the player still has the fought stage chosen. This comes after
    // the stars are stored, because CanCombat needs them to open the next stage, and before the
    // action, so that listeners draw the new choice.
    const bool chosen = NowLevel() == ack.level && SelectIndex == ack.idx;
    if (ack.isReward == 1 && chosen && SelectIndex < stagesInLevel && CanCombat(ack.level, SelectIndex + 1))
        ++SelectIndex;
    actionQueryOrigin();
    // The window is left to the combat manager's callback, which holds its own copy of the answer
    // because the reference may not outlive this handler.
    CombatManager::Instance->SetResultCallback(
        [ack] { UIManager::Instance()->OpenWindowByParam<OriginEndWindow>(ack, true); });
}

// ---- chests

int OriginManager::GetLevelReward(int level) const {
    const auto info = mDicLevel.find(level);
    return info == mDicLevel.end() ? 0 : info->second.Reward;
}

IntPair OriginManager::GetLevelRewardConfig(int level, int index) {
    const auto* data = row<TreeData>(level);
    // Chest 1 is the first list entry. A missing row or a number out of range gives a pair of
    // zeros.
    return data && index >= 1 && index <= std::ssize(data->RewardList) ? data->RewardList[std::size_t(index - 1)]
                                                                       : IntPair{};
}

bool OriginManager::CanRewardToReceive(int level, int index) const {
    const auto* data = row<TreeData>(level);
    // The range test matters: the zeros for an unknown chest would otherwise pass as a chest that
    // needs no stars.
    return data && mDicLevel.contains(level) && index >= 1 && index <= std::ssize(data->RewardList) &&
           !IsFlagTrue(GetLevelReward(level), index) && GetLevelRewardConfig(level, index).first <= GetLevelStar(level);
}

bool OriginManager::HasRewardToReceive(int level, int except) const {
    if (level == 0) {
        // Goes through the levels from 1 to the first id without a row. The inner call gets a
        // level above 0, so it checks that level's chests and goes no deeper.
        for (int one = 1; row<TreeData>(one); ++one)
            if (one != except && HasRewardToReceive(one)) return true;
        return false;
    }
    const auto* data = row<TreeData>(level);
    for (int index = 1; data && index <= std::ssize(data->RewardList); ++index)
        if (CanRewardToReceive(level, index)) return true;
    return false;
}

void OriginManager::OriginReward(int level, int flag) { Send(NFMsg::TreeRewardReq{level, flag}); }

void OriginManager::OnTreeRewardAck(const NFMsg::TreeRewardAck& ack) {
    // The server's mask replaces the stored one before the action runs, so that listeners already
    // see the chest as claimed.
    if (const auto info = mDicLevel.find(ack.level); info != mDicLevel.end()) info->second.Reward = ack.reward;
    ShowPrize(Prizes{.rewards = {ack.rewardid}});
    actionOriginReward(ack.level);
}

// ---- doors

bool Door::OriginRewardWaits() { return OriginManager::Instance->HasRewardToReceive(0); }

}  // namespace game
