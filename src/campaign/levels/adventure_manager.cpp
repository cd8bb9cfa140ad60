#include "campaign/levels/adventure_manager.h"

#include "campaign/levels/adventure_helper.h"
#include "campaign/levels/adventure_loading_watcher.h"
#include "campaign/levels/level_fight.h"
#include "core/generator_type.h"
#include "core/new_day.h"
#include "doors/campaign.h"
#include "formation/window/array_window.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/campaign.wire.h"
#include "schema/tables/campaign_rows.wire.h"
#include "ui/ui_manager.h"

namespace game {

static const GameDataEntry<AdventureManager> adventureManagerEntry{"AdventureManager"};

AdventureManager::~AdventureManager() {
    if (Instance == this) Instance = nullptr;
}

void AdventureManager::Init() {
    Instance = this;
    messages_.Register(this, &AdventureManager::OnLoadChapterAck, &AdventureManager::OnLoadAdventureAck,
                       &AdventureManager::OnAdventureAck, &AdventureManager::OnAdventureSweepAck);
    messages_.Register<NFMsg::AdventureCombatAck>(
        [](const NFMsg::AdventureCombatAck& ack) { StartWithCampaignTeam(*ack.msgCombat); });
    attributes_ = TeamManager::Instance->actionAttributeWritten.add(
        [this](AttributeName name, int old, int now) { onAttribute(name, old, now); });
    events_.RegisterEvent(GeneratorType::ReConnectEnd, [this] { afterReconnection(); });
    events_.RegisterEvent(newServerDay, [this] {
        for (const AdventurePtr& level : levelsAsMade_)
            if (std::exchange(level->dayCount, 0) != 0) actionAdventureUpdate(level);
        actionLevelsChanged();
    });
}

void AdventureManager::Clear() {
    mListChapterInfo.clear();
    mDicAdventureInfo.clear();
    levelsAsMade_.clear();
    mHashQuery.clear();
    queryChapter = 0;
    LastAdventure.reset();
    goldGroup.reset();
    refreshDot = false;
    messages_.UnRegisterAll();
    attributes_.end();
    events_.UnRegisterAll();
    foughtLevel_ = 0;
    claimsIn_.reset();
    AdventureHelper::Delete();
}

// ---- chapters and levels

ChapterPtr AdventureManager::FindChapterInfo(int chapter) {
    const auto [found, isNew] = mListChapterInfo.try_emplace(chapter);
    if (isNew) found->second = AdventureChapterInfo::NewAdventureInfo(chapter);
    return found->second;
}

AdventurePtr AdventureManager::FindAdventureInfo(int id) {
    const auto [found, isNew] = mDicAdventureInfo.try_emplace(id);
    if (isNew && (found->second = AdventureInfo::NewAdventureInfo(id))) levelsAsMade_.push_back(found->second);
    return found->second;
}

std::string AdventureManager::ChapterName(int chapter) {
    const ChapterPtr found = FindChapterInfo(chapter);
    return found ? found->Name() : "";
}

bool AdventureManager::IsFinalAdventure(int id) { return !row<AdventureData>(id + 1); }

bool AdventureManager::HasPassed(int id) {
    return TeamManager::Instance->GetPassAdventure(int(LevelId::Mode(id))) >= id;
}

bool AdventureManager::HasOpenChapter(AdventureMode mode, int chapter) {
    if (mode != AdventureMode::normal) {
        const ChapterPtr own = row<AdventureChapterData>(chapter) ? FindChapterInfo(chapter) : nullptr;
        if (!own || !HasPassed(own->OpenAdventure(mode))) return false;
    }
    const TeamManager& team = *TeamManager::Instance;
    const int reached = team.GetChapterProcess(int(mode));
    if (chapter == 1 || chapter <= reached) return true;
    const auto* before = chapter == reached + 1 ? row<AdventureChapterData>(reached) : nullptr;
    return before && team.GetAdventureProcess(int(mode)) >= before->count;
}

bool AdventureManager::HasOpenAdventure(AdventureMode mode, int id) {
    const int passed = TeamManager::Instance->GetPassAdventure(int(mode)), number = LevelId::Number(id);
    if (id <= passed) return true;
    return HasOpenChapter(mode, LevelId::Chapter(id)) && (number == 1 || number == LevelId::Number(passed) + 1);
}

AdventurePtr AdventureManager::GetFarAdventure(AdventureMode mode) {
    AdventurePtr furthest;
    for (const AdventurePtr& level : levelsAsMade_) {
        if (level->Mode() != mode) continue;
        if (level->star == 0 && HasOpenAdventure(mode, level->ConfigID())) return level;
        if (!furthest || (level->ChapterID() >= furthest->ChapterID() && level->star > 0)) furthest = level;
    }
    return furthest;
}

// ---- star rewards

int AdventureManager::GetAdventureStar(AdventureMode mode) {
    const int chapters = LoaderManager::Instance->GetConfigDataCount<AdventureChapterData>();
    int stars = 0;
    for (int chapter = 1; chapter <= chapters; ++chapter)
        if (const ChapterPtr found = FindChapterInfo(chapter)) stars += found->GetPassStar(mode);
    return stars;
}

AttributeName AdventureManager::ClaimedAttribute(AdventureMode mode) {
    if (mode == AdventureMode::normal) return AttributeName::adventure_reward;
    return mode == AdventureMode::diff ? AttributeName::adventure_diff_reward : AttributeName::adventure_hell_reward;
}

std::optional<AdventureMode> AdventureManager::ModeOfClaimed(AttributeName attribute) {
    for (const auto mode : {AdventureMode::normal, AdventureMode::diff, AdventureMode::hell})
        if (ClaimedAttribute(mode) == attribute) return mode;
    return std::nullopt;
}

int AdventureManager::ClaimedStep(AdventureMode mode) {
    return TeamManager::Instance->GetTeamAttribute(ClaimedAttribute(mode));
}

int AdventureManager::RewardOfStep(const AdventureRewardData& step, AdventureMode mode) {
    if (mode == AdventureMode::normal) return step.rewardid;
    return mode == AdventureMode::diff ? step.diffRewardid : step.hellRewardid;
}

const AdventureRewardData* AdventureManager::NextStep(AdventureMode mode) {
    return row<AdventureRewardData>(ClaimedStep(mode) + 1);
}

// ---- requests

bool AdventureManager::QueuryChapter(AdventureMode mode) {
    const bool known = mHashQuery.contains(mode);
    known ? actionAdventureModeUpdate(mode) : Send(NFMsg::QueryChapterReq{.diff = int(mode)});
    return known;
}

void AdventureManager::QueuryAdventure(AdventureMode mode, const ChapterPtr& chapter) {
    if (!chapter) return;
    if (chapter->HasQuery(mode)) return actionChapterUpdate(mode, chapter);
    Send(NFMsg::QueryAdventureReq{.diff = int(mode), .chapter = chapter->ConfigID()});
}

void AdventureManager::StartCombat(int configID, int index, const std::vector<NFMsg::MsgFormationPos>* pos,
                                   std::int64_t partnerid) {
    AdventureHelper::Instance().RecordProgress();
    foughtLevel_ = configID;
    NFMsg::AdventureCombatReq request{.config = configID, .formation_index = index};
    if (pos) {
        request.pos = *pos;
        request.friend_partner_id = partnerid;
        request.isteacher = ArrayWindow::IsTeacher;
    }
    Send(request);
    UIManager::Instance()->CloseWindow<ArrayWindow>();
}

void AdventureManager::AdventureSweep(int adventureID, int count) {
    AdventureHelper::Instance().RecordProgress();
    foughtLevel_ = adventureID;
    Send(NFMsg::AdventureSweepReq{.configId = adventureID, .count = count});
}

void AdventureManager::SendAdventureStory(int dialogId) { Send(NFMsg::AdventureStoryReq{.id = dialogId}); }
void AdventureManager::AdventureReward(AdventureMode mode) {
    claimsIn_ = mode;
    Send(NFMsg::AdventureRewardReq{.diff = int(mode)});
}
void AdventureManager::DayGold() { Send(NFMsg::AdventureGoldReq{}); }

// ---- answers

void AdventureManager::OnLoadChapterAck(const NFMsg::LoadChapterAck& ack) {
    const auto mode = AdventureMode(ack.diff);
    goldGroup.reset();
    mHashQuery.insert(mode);
    for (const NFMsg::MsgChapter& told : ack.chapter)
        if (const ChapterPtr chapter = FindChapterInfo(told.config)) chapter->UpdateMsg(mode, told.star);

    TeamManager& team = *TeamManager::Instance;
    team.SetAdventureReward(ack.adventure_reward);
    team.SetAdventureDiffReward(ack.adventure_diff_reward);
    team.SetAdventureHellReward(ack.adventure_hell_reward);
    refreshDot = true;

    for (int id = 1; id <= lastQueriedChapter; ++id) {
        const ChapterPtr chapter = row<AdventureChapterData>(id) ? FindChapterInfo(id) : nullptr;
        if (!chapter || chapter->HasQuery(mode) || !chapter->HasOpen(mode)) continue;
        QueuryAdventure(mode, chapter);
        queryChapter = std::max(queryChapter, id);
    }
    actionAdventureModeUpdate(mode);
}

void AdventureManager::OnLoadAdventureAck(const NFMsg::LoadAdventureAck& ack) {
    const auto mode = AdventureMode(ack.diff);
    const ChapterPtr chapter = FindChapterInfo(ack.chapter);
    if (!chapter) return;
    chapter->SetQuery(mode);
    for (const NFMsg::MsgAdventure& told : ack.infos) {
        const AdventurePtr level = FindAdventureInfo(told.config);
        if (!level) continue;
        if (level->ConfigID() == foughtLevel_) noteFirstWin(level, told.star);
        level->dayCount = told.count;
        level->star = told.star;
    }
    if (refreshDot) TeamManager::Instance->CheckAdventureDot();
    actionChapterUpdate(mode, chapter);
    actionLevelsChanged();
}

void AdventureManager::OnAdventureAck(const NFMsg::AdventureAck& ack) {
    const AdventurePtr level = FindAdventureInfo(ack.info->config);
    if (!level) return;
    LastAdventure = level;
    noteFirstWin(level, ack.info->star);
    level->dayCount = ack.info->count;
    level->star = ack.info->star;
    if (refreshDot) TeamManager::Instance->CheckAdventureDot();
    actionAdventureUpdate(level);
    actionLevelsChanged();
}

void AdventureManager::onAttribute(AttributeName name, int old, int now) {
    if (claimsIn_ && name == ClaimedAttribute(*claimsIn_) && now > old) {
        const AdventureMode mode = *std::exchange(claimsIn_, {});
        if (const auto* step = row<AdventureRewardData>(now)) ShowPrize(Prizes{.rewards = {RewardOfStep(*step, mode)}});
    }
    if (name != AttributeName::adventure_gold || old == now) return;
    if (!refreshDot || GetCurStageType() != StageType::CombatStage) return;
    pendingGold().lastGold = old;
    pendingGold().nowGold = now;
}

void AdventureManager::noteFirstWin(const AdventurePtr& level, int stars) {
    if (LevelId::EndsPoint(level->ConfigID()) && level->star == 0 && stars > 0) pendingGold().adv = level;
}

// What the last fight or sweep has changed may have been told in vain.
void AdventureManager::afterReconnection() {
    if (foughtLevel_ != 0)
        Send(NFMsg::QueryAdventureReq{.diff = int(LevelId::Mode(foughtLevel_)),
                                      .chapter = LevelId::Chapter(foughtLevel_)});
}

// ---- loading

std::shared_ptr<AdventureLoadingWatcher> AdventureManager::GetAdventureLoadingProcess() {
    if (!mLoadingProcess) mLoadingProcess = std::make_shared<AdventureLoadingWatcher>(*this);
    return mLoadingProcess;
}

void AdventureManager::ClearLoadingProcess() {
    if (mLoadingProcess) std::exchange(mLoadingProcess, {})->Clear();
}

// ---- doors

LoadingWatcher Door::GetAdventureLoadingProcess() {
    return AdventureManager::Instance ? AdventureManager::Instance->GetAdventureLoadingProcess() : nullptr;
}

int Door::AdventureStars(int mode) {
    return AdventureManager::Instance ? AdventureManager::Instance->GetAdventureStar(AdventureMode(mode)) : 0;
}

std::optional<LevelSource> Door::FindLevelSource(int id) {
    AdventureManager* campaign = AdventureManager::Instance;
    const AdventurePtr level = campaign ? campaign->FindAdventureInfo(id) : nullptr;
    if (!level) return std::nullopt;
    return LevelSource{.id = id,
                       .name = level->Name(),
                       .open = campaign->HasOpenAdventure(level->Mode(), id),
                       .star = level->star,
                       .dayCount = level->dayCount,
                       .dayLimit = level->DayLimit(),
                       .needLevel = level->NeedLevel()};
}

void Door::QueryChapterOfLevel(int level) {
    AdventureManager& campaign = *AdventureManager::Instance;
    campaign.QueuryAdventure(LevelId::Mode(level), campaign.FindChapterInfo(LevelId::Chapter(level)));
}

engine::Subscription Door::OnLevelsChanged(std::function<void()> then) {
    AdventureManager* campaign = AdventureManager::Instance;
    return campaign ? campaign->actionLevelsChanged.add(std::move(then)) : engine::Subscription();
}

}  // namespace game
