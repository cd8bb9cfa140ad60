#include "modes/trials/brave_manager.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "content/joined_words.h"
#include "content/loader_manager.h"
#include "content/time_texts.h"
#include "core/battle_type.h"
#include "core/new_day.h"
#include "doors/trials.h"
#include "formation/window/array_window.h"
#include "modes/trials/brave_end_window.h"
#include "net/network_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

const GameDataEntry<BraveManager> trialsEntry{"BraveManager"};

BravePtr heldOrShown(int trial) {
    const BravePtr held = BraveManager::Instance->GetBraveInfo(trial);
    return held ? held : BraveInfo::NewBraveInfo(trial);
}

std::optional<std::string> trialFightName(const CombatData& combat, bool) {
    const BravePtr trial = heldOrShown(combat.battleID / 100);
    if (!trial) return std::nullopt;
    return GameUtils::JoinWords(GameUtils::GetLevelString(combat.battleID % 100), trial->Name());
}

const BattleKindEntry trialKind{BattleType::brave, [](BattleKind& kind) { kind.combatName = trialFightName; }};

void updateCityEvent(const BraveInfo& trial, bool wasHeld) {
    TeamManager& team = *TeamManager::Instance;
    if (trial.LeftDayCount() < 1 || trial.IsOver()) return team.RemoveCityEvent(CityEventType::Brave, trial.ConfigID());
    const bool finished = std::ssize(trial.stars) == trial.MaxLevel() && trial.GetLevelStar(trial.MaxLevel()) >= 1;
    team.SetCityEvent(CityEventType::Brave, trial.ConfigID(), trial.MaturityTime(), !wasHeld && !finished);
}

}  // namespace

BraveManager::~BraveManager() {
    if (Instance == this) Instance = nullptr;
}

void BraveManager::Init() {
    using M = BraveManager;
    Instance = this;
    messages_.Register(this, &M::OnLoadBraveAck, &M::OnBraveAck, &M::OnBraveCombatResultAck);
    events_.RegisterEvent(newServerDay, [this] { asked_ = {}; });  // other trials run
    messages_.Register<NFMsg::BraveSweepAck>([this](const NFMsg::BraveSweepAck& ack) { actionBraveSweep(ack); });
}

// The next sign-in makes a new one.
void BraveManager::Clear() {
    messages_.UnRegisterAll();
    events_.UnRegisterAll();
}

// ---- the list

void BraveManager::SendQueryBrave() {
    asked_.Now();
    Send(NFMsg::BraveQueryReq{});
}

bool BraveManager::IsStale() const { return GetBraveInfoList().empty() || !asked_.IsFresh(60); }

BravePtr BraveManager::GetBraveInfo(int trial) const {
    const auto found = mDicBraveInfo.find(trial);
    return found == mDicBraveInfo.end() ? nullptr : found->second;
}

std::vector<BravePtr> BraveManager::GetBraveInfoList() const {
    std::vector<BravePtr> listed;
    for (const auto& [id, trial] : mDicBraveInfo)
        if (trial->ShowLevel() <= TeamManager::Instance->Level() && !trial->IsOver()) listed.push_back(trial);
    return listed;
}

std::vector<const BraveOpenDayData*> BraveManager::GetBraveOpenDay() {
    std::vector<const BraveOpenDayData*> days;
    for (const BraveOpenDayData& day : LoaderManager::Instance->GetAllConfigData<BraveOpenDayData>())
        days.push_back(&day);
    return days;
}

void BraveManager::OnLoadBraveAck(const NFMsg::LoadBraveAck& ack) {
    mDicBraveInfo.clear();
    for (const NFMsg::MsgBrave& one : ack.braves)
        if (BravePtr trial = BraveInfo::NewBraveInfo(one)) mDicBraveInfo[one.config] = std::move(trial);
    CheckBraveDot();
    actionLoadBrave();
}

void BraveManager::OnBraveAck(const NFMsg::BraveAck& ack) {
    if (const BravePtr trial = BraveInfo::NewBraveInfo(*ack.brave)) {
        const bool wasHeld = !mDicBraveInfo.insert_or_assign(trial->ConfigID(), trial).second;
        if (trial->IsLimit()) updateCityEvent(*trial, wasHeld);
        actionLoadBrave();
    }
    CheckBraveDot();
}

void BraveManager::CheckBraveDot() {
    const bool on = std::ranges::any_of(mDicBraveInfo, [](const auto& one) { return one.second->LightsDot(); });
    TeamManager::Instance->OperaNewMsg(CityEventType::Brave, on);
}

// ---- fights

void BraveManager::SendBraveCombatReq(int trial, int level, const Positions& positions) {
    NFMsg::BraveCombatReq request{.config = trial, .level = level, .pos = positions};
    const auto borrowed = std::ranges::find_if(
        positions, [](const NFMsg::MsgFormationPos& one) { return !TeamManager::Instance->GetPartner(one.partnerid); });
    if (borrowed != positions.end()) {
        request.friend_partner_id = borrowed->partnerid;
        request.isteacher = ArrayWindow::IsTeacher;
    }
    Send(request);
    CombatManager::Instance->battleType = BattleType::brave;
}

void BraveManager::OnBraveCombatResultAck(const NFMsg::BraveCombatResultAck& ack) {
    CombatManager::Instance->SetResultCallback(
        [ack] { UIManager::Instance()->OpenWindowByParam<BraveEndWindow>(ack, true); });
}

void BraveManager::BraveSweep(int trial, int level) { Send(NFMsg::BraveSweepReq{trial, level}); }

bool CheckTrialRuns(const BraveInfo& trial) {
    constexpr int over = 3045, noFightsLeft = 3034;
    if (trial.IsFree() && (IsUnderWay<NFMsg::BraveSweepReq>() || IsUnderWay<NFMsg::BraveCombatReq>()))
        return false;  // it may have been the last free one
    if (!trial.IsOver() && !trial.IsUsedUp()) return true;
    GameNotice::ShowNotcie(trial.IsOver() ? over : noFightsLeft);
    return false;
}

bool CheckTrialStamina(const BraveInfo& trial) {
    if (trial.IsFree() || TeamManager::Instance->Vp() >= trial.VP()) return true;
    GameUtils::OnCurrencyNotEnough(AttributeName::vp);
    return false;
}

void OpenTrialFormation(const BraveInfo& trial, int level, std::function<void(const FormationInfo&, int)> confirmed) {
    constexpr int challengeText = 52;
    ArrayWindow::Open({.battleType = BattleType::brave,
                       .challengeLanId = challengeText,
                       .callbackOK = std::move(confirmed),
                       .needCareers = trial.GetNeedCareerList(level),
                       .canUseFriendPartner = true,
                       .braveId = trial.LevelId(level)});
}

// ---- doors

void Door::QueryBrave() { BraveManager::Instance->SendQueryBrave(); }
bool Door::HoldsAnyTrial() { return !BraveManager::Instance->GetBraveInfoList().empty(); }
bool Door::HoldsTrial(int trial) { return BraveManager::Instance->GetBraveInfo(trial) != nullptr; }

void Door::RefreshTrials() {
    if (BraveManager::Instance->IsStale()) QueryBrave();
}

engine::Subscription Door::OnBraveLoaded(std::function<void()> then) {
    if (!BraveManager::Instance) return {};
    return BraveManager::Instance->actionLoadBrave.add(std::move(then));
}

std::optional<TrialSource> Door::FindTrialSource(int trial) {
    const BravePtr info = heldOrShown(trial);
    if (!info) return std::nullopt;
    return TrialSource{trial, info->Name(), HoldsTrial(trial), info->IsLimit(), info->ShowLevel()};
}

std::optional<TrialEntry> Door::FindTrialEntry(int trial) {
    const BravePtr info = heldOrShown(trial);
    if (!info) return std::nullopt;
    return TrialEntry{info->Name(), info->Icon(), std::max(info->MaturityTime(), 0)};
}

}  // namespace game
