#include "modes/fungame/fungame_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "doors/fungame.h"
#include "kit/arena/arena_wait_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/fungame/fights/fungame_end_window.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<FunGameManager> funGameEntry{"FunGameManager"};
const BattleKindEntry funGameKind{BattleType::fungame, [](BattleKind&) {}};  // a plain battle of the server

void showFunGameResult(const NFMsg::FunGameCombatEndAck& ack) {
    UIManager::Instance()->OpenWindowByParam<FunGameEndWindow>(ack);
}

}  // namespace

FunGameManager::~FunGameManager() {
    if (Instance == this) Instance = nullptr;
}

void FunGameManager::Init() {
    using M = FunGameManager;
    Instance = this;
    messages_.Register(this, &M::OnFunGameAck, &M::OnFunGameSignAck, &M::OnFunGameSignStageAck, &M::OnFunGameArrayAck,
                       &M::OnFunGameShopQueryAck, &M::OnFunGameShopBuyAck, &M::OnFunGameTrainQueryAck,
                       &M::OnFunGameTrainSelectAck, &M::OnFunGameUseAck, &M::OnFunGamePlayerQueryAck,
                       &M::OnFunGameAddChallengeCountAck, &M::OnFunGameCombatEndAck);
}

// The next sign-in makes a new one.
void FunGameManager::Clear() { messages_.UnRegisterAll(); }

// ---- the event

void FunGameManager::FunGameQuery() {
    constexpr float pause = 5;
    if (EndTime > 0 && asked_.IsFresh(pause)) {
        if (!IsUnderWay<NFMsg::FunGameReq>()) actionFunGameQuery();
        return;
    }
    asked_.Now();
    Send(NFMsg::FunGameReq{});
}

void FunGameManager::FunGameSign() { Send(NFMsg::FunGameSignReq{}); }
std::int64_t FunGameManager::StartDay() const { return (GameTime::CurrentTime() - StartTime) / GameTime::daySecond; }
bool FunGameManager::ChallengesAreOpen() const { return TodayOpenTime < GameTime::CurrentTime(); }

template <class Ack> void FunGameManager::readStanding(const Ack& ack) {
    StartTime = ack.start_time;
    EndTime = ack.end_time;
    standing = {ack.rank, ack.point, ack.win_count, ack.combat_count};
}

void FunGameManager::OnFunGameAck(const NFMsg::FunGameAck& ack) {
    constexpr int openingHour = 15;
    IsSign = true;
    readStanding(ack);
    ShopCount = ack.shop_count;
    ShopMoneyCount = ack.shop_money_count;
    setTrainCount(ack.train_count);
    mListParnter.clear();
    for (const NFMsg::MsgFunGameInfo& one : ack.partner_list) addPartner(one.config, one.idx);
    mListSkill.clear();
    for (const NFMsg::MsgFunGameInfo& one : ack.skill_list)
        mListSkill.push_back(std::make_shared<FunGameInfo>(one.config, FunGameInfoType::Skill, one.idx, one.used));
    defence_.Stored() = ack.defense;
    attack_.Stored() = ack.attack;
    TodayChallengeCount = ack.today_count;
    TodayOpenTime =
        GameTime::CurrentTime() / GameTime::daySecond * GameTime::daySecond + openingHour * GameTime::hourSecond;

    setDot(CityEventType::FunGameCombat, TodayChallengeCount >= 1 && ChallengesAreOpen());
    checkDefenceDot();
    setDot(CityEventType::FunGameShop, ShopCount > 0);
    actionFunGameQuery();
}

void FunGameManager::OnFunGameSignAck(const NFMsg::FunGameSignAck&) {
    IsSign = true;
    actionFunGameSign();
    Send(NFMsg::FunGameReq{});
}

void FunGameManager::OnFunGameSignStageAck(const NFMsg::FunGameSignStageAck& ack) {
    IsSign = ack.sign;
    readStanding(ack);
    actionFunGameQuery();
}

void FunGameManager::setDot(CityEventType dot, bool reason) const {
    TeamManager::Instance->OperaNewMsg(dot, reason && !IsEnd());
}

// ---- heroes

void FunGameManager::PartnerShopQuery() {
    if (mListShop.empty() || !shopAsked_.IsFresh()) return Send(NFMsg::FunGameShopQueryReq{});
    actionShopUpdate(0);
}

void FunGameManager::PartnerShopRefresh() { Send(NFMsg::FunGameShopRefreshReq{}); }
void FunGameManager::PartnerShopBuy(int config) { Send(NFMsg::FunGameShopBuyReq{.shopPos = config}); }
bool FunGameManager::HasRecruitedFromOffer() const { return std::ranges::count(mListShop, 0) > 0; }

void FunGameManager::OnFunGameShopQueryAck(const NFMsg::FunGameShopQueryAck& ack) {
    shopAsked_.Now();
    mListShop = ack.partners;
    ShopCount = ack.shop_count;
    ShopMoneyCount = ack.shop_money_count;
    setDot(CityEventType::FunGameShop, ShopCount > 0);
    actionShopUpdate(0);
}

void FunGameManager::OnFunGameShopBuyAck(const NFMsg::FunGameShopBuyAck& ack) {
    std::ranges::replace(mListShop, ack.partner, 0);
    if (!GetFPartner(ack.partner)) addPartner(ack.partner, 0);
    actionShopUpdate(ack.partner);
}

void FunGameManager::addPartner(int config, int index) {
    auto entry = std::make_shared<FunGameInfo>(config, FunGameInfoType::Partner, index);
    if (entry->mPartner) mListParnter.push_back(std::move(entry));
}

std::vector<FunGameInfoPtr> FunGameManager::GetPartnerList() const {
    std::vector<FunGameInfoPtr> all = mListParnter;
    std::ranges::sort(all, {}, [this](const FunGameInfoPtr& one) {
        return std::tuple(!IsUsed(*one), -one->mPartner->Quality(), one->Config);
    });
    return all;
}

FunGameInfoPtr FunGameManager::GetFPartner(std::int64_t config) const {
    const auto found = std::ranges::find(mListParnter, config, &FunGameInfo::Config);
    return found == mListParnter.end() ? nullptr : *found;
}

PartnerPtr FunGameManager::GetPartner(std::int64_t config) const {
    const FunGameInfoPtr entry = GetFPartner(config);
    return entry ? entry->mPartner : nullptr;
}

bool FunGameManager::IsUsed(const FunGameInfo& entry) const {
    if (entry.Type == FunGameInfoType::Skill) return entry.use;
    return std::ranges::count(*defence_, entry.Config, &NFMsg::MsgFormationPos::partnerid) > 0;
}

// ---- skills

void FunGameManager::TrainQuery() {
    if (mListTrain.empty() || !trainAsked_.IsFresh()) return Send(NFMsg::FunGameTrainQueryReq{});
    actionTrainUpdate(0);
}

void FunGameManager::TrainSelect(int config) { Send(NFMsg::FunGameTrainSelectReq{.config = config}); }

void FunGameManager::FunGameUseSkill(int config, bool use, int index) {
    Send(NFMsg::FunGameUseReq{.config = config, .isused = use, .idx = index});
}

void FunGameManager::setTrainCount(int left) {
    TrainCount = left;
    setDot(CityEventType::FunGameSkill, left > 0);
}

void FunGameManager::OnFunGameTrainQueryAck(const NFMsg::FunGameTrainQueryAck& ack) {
    trainAsked_.Now();
    mListTrain = ack.skill;
    setTrainCount(ack.train_count);
    actionTrainUpdate(0);
}

void FunGameManager::OnFunGameTrainSelectAck(const NFMsg::FunGameTrainSelectAck& ack) {
    mListTrain.clear();
    mListSkill.push_back(std::make_shared<FunGameInfo>(ack.skill, FunGameInfoType::Skill, ack.idx));
    setTrainCount(ack.train_count);
    actionTrainUpdate(ack.skill);
}

void FunGameManager::OnFunGameUseAck(const NFMsg::FunGameUseAck& ack) {
    const NFMsg::MsgFunGameInfo& thing = *ack.thing;
    for (const FunGameInfoPtr& skill : mListSkill)
        if (skill->Config == thing.config && skill->Index == thing.idx) skill->use = thing.used;
    actionUsedUpdate(thing.idx, thing.used);
}

std::vector<FunGameInfoPtr> FunGameManager::GetSkillList() const {
    std::vector<FunGameInfoPtr> all = mListSkill;
    std::ranges::stable_sort(all, {}, [](const FunGameInfoPtr& one) { return std::pair(!one->use, one->Index); });
    return all;
}

// ---- formations

void FunGameManager::SetArray(const Positions& positions, bool isAttack) {
    if (positions.empty()) return;
    Send(NFMsg::FunGameArrayReq{.attack = isAttack, .pos = positions});
    (isAttack ? attack_ : defence_).Sent(positions);
}

int FunGameManager::MaxFormationCount() const {
    const auto* today = row<FunCompetitionData>(int(StartDay() + 1));
    return today ? today->maxPartner : FormationInfo::maxPartners;
}

void FunGameManager::OnFunGameArrayAck(const NFMsg::FunGameArrayAck& ack) {
    (ack.attack ? attack_ : defence_).Stored() = ack.pos;
    if (!ack.attack) checkDefenceDot();
    actionFormationUpdate(ack.attack);
}

void FunGameManager::checkDefenceDot() const {
    setDot(CityEventType::FunGameArray,
           defence_->size() < mListParnter.size() && std::ssize(*defence_) < MaxFormationCount());
}

// ---- challenges

void FunGameManager::ChallengeQuery() {
    if (mListChallengePlayer.empty() || !opponentsAsked_.IsFresh()) return Send(NFMsg::FunGamePlayerQueryReq{});
    actionChallengeUpdate();
}

void FunGameManager::ChallengeRefresh() { Send(NFMsg::FunGamePlayerRefreshReq{}); }

void FunGameManager::ChallengePlayer(std::int64_t player) {
    constexpr int othersHaveCome = 3053;
    if (std::ranges::count(mListChallengePlayer, player, &FunGamePlayer::id) == 0)
        return GameNotice::ShowNotcie(othersHaveCome);
    const bool skip = GameSetting::SkipFunGameombat;
    if (skip)
        ArenaWaitWindow::Await(actionCombatEnd, showFunGameResult);
    else if (CombatManager::Instance)
        CombatManager::Instance->battleType = BattleType::fungame;
    Send(NFMsg::FunGameCombatReq{.player = player, .skip = skip});
}

void FunGameManager::OnFunGamePlayerQueryAck(const NFMsg::FunGamePlayerQueryAck& ack) {
    opponentsAsked_.Now();
    mListChallengePlayer = ack.players;
    std::ranges::stable_sort(mListChallengePlayer, std::greater(), &FunGamePlayer::point);
    ChallengeRefreshCount = ack.refresh_count;
    actionChallengeUpdate();
}

void FunGameManager::OnFunGameAddChallengeCountAck(const NFMsg::FunGameAddChallengeCountAck& ack) {
    TodayChallengeCount = ack.chalenge_count;
    actionChallengeUpdate();
}

void FunGameManager::OnFunGameCombatEndAck(const NFMsg::FunGameCombatEndAck& ack) {
    for (FunGamePlayer& opponent : mListChallengePlayer) opponent.hasChallenge |= ack.win && opponent.id == ack.id;
    Send(NFMsg::FunGameReq{});
    if (GetCurStageType() != StageType::CombatStage) return actionCombatEnd(ack);
    if (!CombatManager::Instance) return;
    CombatManager::Instance->SetResultCallback([ack] {
        Instance->combatflag = true;
        showFunGameResult(ack);
    });
}

// ---- doors

void Door::EnterFunGame() {
    AwaitAnswer(FunGameManager::Instance->actionFunGameQuery,
                [] { TeamManager::Instance->ChangeStage(StageType::FunGameStage); });
    FunGameManager::Instance->FunGameQuery();
}

std::vector<SkillPtr> Door::FunGameSkills(int partnerConfig) {
    const FunGameInfoPtr entry =
        FunGameManager::Instance ? FunGameManager::Instance->GetFPartner(partnerConfig) : nullptr;
    return entry ? entry->PartnerSkillList : std::vector<SkillPtr>();
}

}  // namespace game
